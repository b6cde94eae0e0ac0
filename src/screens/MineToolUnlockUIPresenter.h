/*
 * Gives the shared unlock popup its own model, view and presenter types for tools; model and
 * presenter return the same UIType, and the view adds nothing to its base.
 */
#pragma once
#include "screens/UnlockPopupPresenter.h"

enum class MineToolType;

class MineToolUnlockUIModel final : public UnlockPopupModel {
public:
    explicit MineToolUnlockUIModel(MineToolType type);
    UIType Type() const override { return UIType::PopupMineToolUnlockUI; }
};

class MineToolUnlockUIView final : public UnlockPopupView {};

// The miner has found or bought a tool.
class MineToolUnlockUIPresenter final : public UnlockPopupPresenter {
public:
    UIType Type() const override { return UIType::PopupMineToolUnlockUI; }
};
