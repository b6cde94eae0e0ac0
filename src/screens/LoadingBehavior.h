#pragma once
#include "engine/ui/Image.h"
#include "uikit/UIFade.h"

// The bar under the title. It measures nothing: it hurries to 90 %, creeps on, and is full when somebody says so.
class LoadingBehavior final : public Component {
public:
    void Authored(Fields& field) override;

    void StartProgress();
    void Complete() { isComplete = true; }

private:
    Task<> Progress();
    void UpdateBar(float share);

    Ref<Image> filler;
    Ref<Widget> fillerIcon;  // rides on the end of the bar
    Ref<UIFade> fillerHolder;
    Ref<UIFade> loadingHolder;
    bool isComplete = false;
    Running progress;
};
