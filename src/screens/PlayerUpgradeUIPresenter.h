#pragma once
#include <functional>

#include "screens/UpgradePopupPresenter.h"

enum class PlayerUpgradeType;

struct PlayerUpgradeUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupPlayerUpgradeUI; }

    std::function<bool(PlayerUpgradeType)> TryPlayerUpgrade;  // true: bought
    int UnlockSlot = -1;                                      // the row whose lock breaks at once
};

class PlayerUpgradeUIView final : public UpgradePopupView {
public:
    void Authored(Fields& field) override;
};

// The popup in which the miner becomes better.
class PlayerUpgradeUIPresenter final : public UpgradePopupPresenter {
public:
    UIType Type() const override { return UIType::PopupPlayerUpgradeUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

    // Celebrates that this one can be bought now, as soon as the player sees it.
    void UnlockPlayerUpgradeSlot(int id);

private:
    Task<> WaitAndUnlock(int id);

    std::shared_ptr<PlayerUpgradeUIModel> model;  // while open
};
