#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "screens/UpgradeSlot.h"

enum class ConditionType;

// One step of an upgrade that has levels.
struct LevelUpgradeOffer {
    std::string nameKey;
    std::string descKey;
    std::string icon;
    int level = 1;
    std::string now;                  // its value at this level
    std::optional<std::string> next;  // and at the next; nothing: this is the last
    int gold = 0;                     // the price of the next level
    int specialOre = 0;
};

// The texts of an upgrade whose table has none.
struct UpgradeTexts {
    std::string Name;
    std::string Desc = {};
};

// A slot that shows an upgrade with its level, what the next one brings, and a price in gold, special ore or both.
class LevelUpgradeSlot : public UpgradeSlot {
public:
    void Authored(Fields& field) override;
    void ShowPrices() override;
    Widget& GuideTarget() const override { return *buttonRect; }

    // Its lock shakes and shrinks away. If it still locks, it is back in the end.
    void OnUnlockSlotOpen();

protected:
    // Locked as long as the condition doesn't hold; then its lock lies over the button.
    void SetLockState(ConditionType condition, int value);

    // With rows of the upgrade's own tables: this level, nullptr if content has no such level, and the next, nullptr if
    // there is none.
    template <class Upgrade, class Level, class Write>
    void SetOpenState(const Upgrade& upgrade, std::string icon, const Level* now, const Level* next, Write write) {
        SetKnown(now);
        if (!now) return;
        LevelUpgradeOffer offer{upgrade.Name,      upgrade.Desc, std::move(icon), now->Level,
                                write(now->Value), {},           now->Cost,       now->CostSP};
        if (next) offer.next = write(next->Value);
        Show(offer);
    }

private:
    void Show(const LevelUpgradeOffer& offer);
    void SetNumberState(const LevelUpgradeOffer& offer);
    void SetButtonState(int costGold, int costSP);
    Task<> BreakLock();

    Ref<Widget> buttonRect;
    Ref<Image> imgIcon;
    Ref<Label> textName;
    Ref<Label> textDesc;  // only if such upgrades have descriptions
    Ref<Label> textLevel;
    Ref<Label> textNowValue;
    Ref<Label> textNextValue;
    Ref<Label> textMaxValue;
    Ref<SceneObject> goNextArrow;
    Ref<SceneObject> goFrameFree;

    // The first stands alone; the other two share the button.
    struct Price {
        Ref<SceneObject> group;
        Ref<Image> icon;
        Ref<Label> text;
    };
    Price single;
    Price inGold;
    Price inSpecialOre;
    std::string goldCostIcon;
    std::string specialOreCostIcon;

    // Some upgrades are never locked.
    Ref<SceneObject> goLock;
    Ref<Label> textLock;
    Running lockBreaking;

    int gold = 0;
    int specialOre = 0;
};
