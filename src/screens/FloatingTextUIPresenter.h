#pragma once
#include "contract/FloatingTextItemParams.h"
#include "screens/FloatingTextPool.h"
#include "services/UIPresenterBase.h"

// A layer of short texts that pop up over places in the world.
class FloatingTextUIPresenter : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Open(std::shared_ptr<UIModelBase>) override { Object().SetActive(true); }
    void Close() override;

protected:
    void Show(Vector3 worldPosition, const std::string& message, float duration, PixelColour colour);

private:
    Ref<SceneObject> container;
    float worldOffsetY = 1.2f;  // m
    float spreadRadius = 24;    // by chance, so that texts don't cover each other
    FloatingTextPool texts;
};

struct DamageTextUIModel final : UIModelBase {
    UIType Type() const override { return UIType::DamageTextUI; }
};

struct FloatingRewardUIModel final : UIModelBase {
    UIType Type() const override { return UIType::FloatingRewardUI; }
};

// How much a hit has taken.
class DamageTextUIPresenter final : public FloatingTextUIPresenter {
public:
    UIType Type() const override { return UIType::DamageTextUI; }

    void Show(Vector3 worldPosition, const DamageTextItemParam& param) {
        FloatingTextUIPresenter::Show(worldPosition, param.message, param.duration, param.color);
    }
};

// What the miner gains.
class FloatingRewardUIPresenter final : public FloatingTextUIPresenter {
public:
    UIType Type() const override { return UIType::FloatingRewardUI; }

    void Show(Vector3 worldPosition, const FloatingRewardItemParam& param) {
        FloatingTextUIPresenter::Show(worldPosition, param.message, param.duration, param.color);
    }
};
