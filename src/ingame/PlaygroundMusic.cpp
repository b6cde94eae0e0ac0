/*
 * Reads the town's and the mine's music, both required.
 */
#include "ingame/PlaygroundMusic.h"

static const Registered<PlaygroundMusic> registeredPlaygroundMusic;

void PlaygroundMusic::Authored(Fields& field) {
    field("town", town, Required);
    field("mine", mine, Required);
}
