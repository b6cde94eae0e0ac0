#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

// Makes the button beside it open a web page.
class LinkButton final : public Component {
public:
    void OnCreate() override;

    std::string _url;  // empty: it opens nothing

private:
    Subscription clicked;
};
