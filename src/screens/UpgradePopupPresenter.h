#pragma once
#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "services/UIPresenterBase.h"

class UpgradeSlot;

// What every popup with upgrades consists of.
class UpgradePopupView : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Button> btnClose;
    Ref<Button> btnDimmed;  // the dark around the popup closes it, too
    Ref<ListView> list;     // none in a popup with a single slot
};

// A popup that sells upgrades. It slides in and out, and as long as it is open, its slots keep up with what the player
// has and can pay. It only shows and asks: the game decides and takes the price.
class UpgradePopupPresenter : public UIPresenterBase {
public:
    void OnCreate() override;
    void OnDestroy() override { changes.clear(); }

    // Fills the slots anew; while it is closed, nothing.
    virtual void RefreshUI();

    // The tutorial points at the slot of this upgrade, see UpgradeSlot::ID, as soon as the list shows it.
    void FocusUpgradeSlot(int id);

protected:
    void SlideIn();
    void SlideOut();
    ListView& List() const { return *Object().Need<UpgradePopupView>().list; }
    UpgradeSlot* FindSlot(int id) const;  // nullptr while it can't be seen

private:
    bool IsOpen() const { return !changes.empty(); }  // it listens as long as it is
    Task<> SlideOutAndHide();
    void ShowPrices();
    Task<> PointAtSlot(int id);

    std::vector<Subscription> presses;
    std::vector<Subscription> changes;  // of what the player owns, while open
    Running slide;
    Running pointing;
};
