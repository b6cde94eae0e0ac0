#pragma once
#include <sys/fsuid.h>

// The administrator may do all on a disk, so that no folder refuses him anything. With this, he is somebody else.
class Nobody {
public:
    Nobody() : user(setfsuid(65534)) {}
    Nobody(const Nobody&) = delete;
    ~Nobody() { setfsuid(user); }

private:
    const int user;
};
