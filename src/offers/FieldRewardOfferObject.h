#pragma once
#include "engine/Fields.h"
#include "engine/Tasks.h"
#include "kit/BufferedValue.h"
#include "offers/FieldRewardOfferTexts.h"

class FieldRewardOfferController;
class FieldRewardOfferView;
struct FieldRewardOfferData;
struct FieldRewardOfferObjectConfig;

// A gift that lies beside the way: on a plinth with a ring, green for buffs and blue for all else. It only shows
// itself. The controller takes it from the pool, and knows what it is about.
class FieldRewardOfferObject final : public Component {
public:
    void Authored(Fields& field) override;

    void Initialize(FieldRewardOfferController& newController, const FieldRewardOfferData& newData,
                    const FieldRewardOfferTexts& texts, bool isInMine);
    void ShowReward(const FieldRewardOfferTexts& texts, int newAmount);  // over it
    void SetRemainTime(float seconds);
    void Reposition(Vector3 position);
    void PlayHide(std::function<void()> onComplete);
    void Clear();  // before it goes back to the pool

    bool Interact();  // the miner stands in it; false: not now

private:
    FieldRewardOfferView& View() const;
    const FieldRewardOfferObjectConfig& Config() const;
    void PlayShow();
    void SetVisualScale(float scale);
    Task<> Show();
    Task<> Hide(std::function<void()> onComplete);

    Ref<SceneObject> visualRoot;
    Ref<SceneObject> modelRoot;
    Ref<SceneObject> greenEffectArea;
    Ref<SceneObject> blueEffectArea;

    FieldRewardOfferController* controller = nullptr;
    const FieldRewardOfferData* data = nullptr;
    SceneObject* model = nullptr;  // from a pool of its own
    BufferedValue<int> amount;
    float size = 1;
    Running motion;
};
