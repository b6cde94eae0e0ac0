#include "screens/TitleUIPresenter.h"

static const Registered<TitleUIView> registeredView;
static const Registered<TitleUIPresenter> registeredPresenter;

void TitleUIView::Authored(Fields& field) { field("LoadingBehavior", loadingBehavior, Required); }

void TitleUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    Object().Need<TitleUIView>().loadingBehavior->StartProgress();
}
