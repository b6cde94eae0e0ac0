#include "beacons/UnlockBeaconVisual.h"

static const Registered<UnlockBeaconVisual> registered;

void UnlockBeaconVisual::Authored(Fields& field) {
    field("canvas", canvas, Required);
    field("titleText", titleText, Required);
    field("imageIcon", imageIcon, Required);
    field("remainText", remainText, Required);
    field("payIcon", payIcon, Required);
}

void UnlockBeaconVisual::SetPayment(const UnlockPayment& payment) {
    const OreType ore = payment.GetOreType();
    payIcon->icon = ore != OreType::None                            ? "OreIcon/" + ToText(ore)
                    : payment.type == UnlockPaymentType::SpecialOre ? "Icon_SpecialOre"
                                                                    : "Icon_Gold";
    payIcon->Object().SetActive(payment.amount > 0);
}
