#pragma once
#include "engine/Component.h"
#include "engine/OrderedMap.h"
#include "engine/Ref.h"

class Label;

// Lines in the upper left corner of the screen, over everything else. Each has a key, in front of its text.
class ScreenLogPrinter final : public Component {
public:
    void Print(const std::string& key, const std::string& text);
    void UseDebugLogScreen(bool isUsed);  // off: none of them is seen

private:
    OrderedMap<std::string, Ref<Label>> lines;
};
