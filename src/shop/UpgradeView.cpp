#include "shop/UpgradeView.h"

static const Registered<UpgradeView> registeredUpgradeView;

void UpgradeView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("upgradeButton", upgradeButton, Required);
}
