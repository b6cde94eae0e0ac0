#pragma once
#include <set>

#include "data/names/UIEventType.h"
#include "guide/OnboardingStepData.h"

// Whether the steps of the journey lead a player by the hand, and let go of him again. A line, an arrow or a hand must
// go with the step that shows it: else it stays until he restarts, and while a hand points at a button, he can press
// nothing else. A restart begins with any step that doesn't forbid it, so each of them shows by itself what it needs.
class GuidanceCheck {
public:
    struct Step {
        std::string place;  // for messages
        const OnboardingStepData* data;
    };
    using Row = std::vector<Step>;  // in the order in which they come
    struct Hand;
    using TellFault = std::function<void(const Step&, const std::string&)>;

    // The first row is the one that leads everybody. Pads and others have commands, too.
    GuidanceCheck(const std::vector<Row>& rows, const std::vector<NextCommand>& others, TellFault tell);
    void Run();

private:
    void CheckUse(const Step& step) const;
    void CheckEnd(const Step& step) const;
    void CheckHand(const Step& step, const Hand*& hand);
    void CheckShown(const Row& row) const;

    const std::vector<Row>& rows;
    TellFault tell;
    std::multiset<std::string> begun, ended;  // by anybody, however often
    std::optional<UIEventType> openMenu;      // by the opening of which one knows it
};
