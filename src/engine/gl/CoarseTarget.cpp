#include "engine/gl/CoarseTarget.h"

#include <GLES3/gl3.h>

#include <initializer_list>

static unsigned MakeTexture(GLenum format, int width, int height, GLenum place, GLenum filter) {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
    for (const GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, size, filter);
    for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, place, GL_TEXTURE_2D, texture, 0);
    return texture;
}

CoarseTarget::CoarseTarget(int width, int height) : width(width), height(height) {
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    colours = MakeTexture(GL_RGBA8, width, height, GL_COLOR_ATTACHMENT0, GL_LINEAR);
    depths = MakeTexture(GL_DEPTH_COMPONENT24, width, height, GL_DEPTH_ATTACHMENT, GL_NEAREST);
}

CoarseTarget::~CoarseTarget() {
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteTextures(1, &colours);
    glDeleteTextures(1, &depths);
}

void CoarseTarget::DrawInto() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

void CoarseTarget::BindTextures() const {
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, depths);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, colours);
}
