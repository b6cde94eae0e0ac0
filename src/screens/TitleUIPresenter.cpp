#include "screens/TitleUIPresenter.h"

static const Registered<TitleUIView> registeredTitleUIView;
static const Registered<TitleUIPresenter> registeredTitleUIPresenter;

void TitleUIView::Authored(Fields& field) { field("LoadingBehavior", loadingBehavior, Required); }

void TitleUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    Object().Need<TitleUIView>().loadingBehavior->StartProgress();
}
