#include "shop/UpgradeView.h"

static const Registered<UpgradeView> registered;

void UpgradeView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("upgradeButton", upgradeButton, Required);
}
