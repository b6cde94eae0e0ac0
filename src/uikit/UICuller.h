#pragma once
#include "engine/ui/Widget.h"

// An item of a strip that switches off what it shows while it lies outside of a window. It begins unseen, and is told
// of changes alone.
class UICuller : public Component {
public:
    void OnLateFrame(float) override {
        const bool isInside = !Object().Need<Widget>().Place().Overlap(Viewport().Place()).IsEmpty();
        if (std::exchange(isVisible, isInside) != isInside) OnChangeVisible(isInside);
    }

protected:
    virtual const Widget& Viewport() const = 0;
    virtual void OnChangeVisible(bool isNowVisible) = 0;

private:
    bool isVisible = false;
};
