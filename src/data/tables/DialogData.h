#pragma once
#include <string>

#include "engine/FieldNeeds.h"

// One line of a dialogue.
struct DialogData {
    int ID = 0;  // the dialogue
    int Order = 0;
    std::string NameKey;  // the text with the speaker's name
    std::string TextKey;
    std::string PortraitKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Order", Order);
        column("NameKey", NameKey, Required, AText);
        column("TextKey", TextKey, Required, AText);
        column("PortraitKey", PortraitKey, Required, AnAsset);
    }
};
