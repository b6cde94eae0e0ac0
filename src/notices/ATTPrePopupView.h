#pragma once
#include "notices/NoticeView.h"

// Why it is worthwhile to allow what the next question asks for.
class ATTPrePopupView final : public NoticeView {
public:
    void Authored(Fields& field) override;
};
