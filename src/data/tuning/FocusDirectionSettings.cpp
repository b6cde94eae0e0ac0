#include "data/tuning/FocusDirectionSettings.h"

static const Registered<FocusDirectionSettings> registeredFocusDirectionSettings;

void FocusDirectionSettings::Authored(Fields& field) {
    field("TrainingCenter", TrainingCenter);
    field("OreStand", OreStand);
    field("Shop", Shop);
    field("GuideQuest", GuideQuest);
}
