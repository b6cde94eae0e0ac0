/*
 * Shows the title screen while loading runs. Open ignores its model, activates the object and
 * starts the progress of the LoadingBehavior; NotifyLoadingComplete later tells that same
 * LoadingBehavior to finish, and Close deactivates the object. The view binds the LoadingBehavior
 * as a required field, so both calls use it without a null check.
 */
#include "phases/TitlePhase.h"
#include "screens/LoadingBehavior.h"

class TitleUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<LoadingBehavior> loadingBehavior;
};

// The game's name, while everything is made ready behind it.
class TitleUIPresenter final : public UIPresenterBase, public ILoadingUI {
public:
    UIType Type() const override { return UIType::TitleUI; }
    void Open(std::shared_ptr<UIModelBase> model) override;
    void Close() override { Object().SetActive(false); }

    void NotifyLoadingComplete() override { Object().Need<TitleUIView>().loadingBehavior->Complete(); }
};

static const Registered<TitleUIView> registeredTitleUIView;
static const Registered<TitleUIPresenter> registeredTitleUIPresenter;

void TitleUIView::Authored(Fields& field) { field("LoadingBehavior", loadingBehavior, Required); }

void TitleUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    Object().Need<TitleUIView>().loadingBehavior->StartProgress();
}
