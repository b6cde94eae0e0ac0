/*
 * Opens the intro screen, adds up frame times until two seconds are full, and then changes to the
 * title.
 */
#include "phases/IntroPhase.h"

#include "phases/TitlePhase.h"
#include "services/UIService.h"

static constexpr float duration = 2;  // s

void IntroPhase::Enter() {
    // The machine keeps its phases, so a second visit would otherwise begin with the old count.
    elapsed = 0;
    Machine.Get<UIService>().Open(std::make_shared<IntroUIModel>());
}

void IntroPhase::Update(float deltaTime) {
    elapsed += deltaTime;
    if (elapsed >= duration) Machine.ChangePhase<TitlePhase>();
}

void IntroPhase::Exit() { Machine.Get<UIService>().Close(UIType::IntroUI); }
