#pragma once
#include "screens/UnlockPopupPresenter.h"

enum class ContentsUnlockPopupType;

class ContentsUnlockUIModel final : public UnlockPopupModel {
public:
    explicit ContentsUnlockUIModel(ContentsUnlockPopupType type);
    UIType Type() const override { return UIType::PopupContentsUnlockUI; }
};

class ContentsUnlockUIView final : public UnlockPopupView {};

// There is a new part of the game, a mine for example.
class ContentsUnlockUIPresenter final : public UnlockPopupPresenter {
public:
    UIType Type() const override { return UIType::PopupContentsUnlockUI; }
};
