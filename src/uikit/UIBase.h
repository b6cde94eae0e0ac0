#pragma once
#include "engine/ui/Button.h"

// A view that hears of each press on one of its buttons.
class UIBase : public Component {
public:
    void OnCreate() override;
    virtual void OnButtonEvent(const Button& /*button*/) {}

private:
    std::vector<Subscription> clicks;
};
