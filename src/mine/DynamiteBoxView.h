#pragma once
#include "engine/Ref.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "kit/BufferedValue.h"

class DynamiteBoxStockController;

// A ring on the floor before a dynamite box fills while the next stick is made. Seconds are counted in it as long as
// one has to wait for them.
class DynamiteBoxView final : public Component {
public:
    void Authored(Fields& field) override;

    void Show(const DynamiteBoxStockController& stock);

private:
    Ref<SceneObject> circle;
    Ref<Image> circleFill;
    Ref<Label> remainTimeText;
    BufferedValue<int> remainSeconds;
};
