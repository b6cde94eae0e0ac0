#pragma once
#include "notices/NoticeView.h"

// Asks the player whether ads may use what the game knows of him. Only the two answers close it.
class ConsentForm final : public NoticeView {
public:
    void Authored(Fields& field) override;

    static Task<bool> Ask(Scene& scene);  // true: they may
};
