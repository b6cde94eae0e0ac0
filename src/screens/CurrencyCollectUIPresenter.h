#pragma once
#include "engine/ui/Widget.h"
#include "screens/CurrencyCollectInfoTable.h"
#include "screens/FloatingTextPool.h"
#include "services/UIPresenterBase.h"

// One flight of icons, from where a reward is shown to the icon of the counter that has already counted it.
struct CurrencyCollectInfo {
    Ref<Widget> sourceAnchor;
    Ref<Widget> destinationAnchor;
    int amount = 0;  // shown when the last one has arrived
    std::string iconKey;
    float durationScale = 1;
    bool playSound = false;
};

struct CurrencyCollectUIModel final : UIModelBase {
    explicit CurrencyCollectUIModel(std::vector<CurrencyCollectInfo> infos) : infos(std::move(infos)) {}
    UIType Type() const override { return UIType::CurrencyCollectUI; }
    std::vector<CurrencyCollectInfo> infos;
};

// The layer in which icons of money fly into the counters of the HUD. Several flights can be on their way.
class CurrencyCollectUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::CurrencyCollectUI; }
    void Open(std::shared_ptr<UIModelBase> model) override;
    void Close() override {
        amounts.HideAll();
        Object().SetActive(false);
    }

private:
    Task<> Play(CurrencyCollectInfo info);
    void PlaySound(const SoundEffectData& sound);

    Ref<SceneObject> container;
    Ref<CurrencyEffector> icons;
    FloatingTextPool amounts;
};
