#pragma once
#include "engine/EnumNames.h"

// Devices keep these numbers, so they never change.
NAMED_ENUM(SystemLanguage, Afrikaans = 0, Arabic = 1, Czech = 2, Dutch = 3, French = 4, German = 5, Greek = 6,
           Hebrew = 7, Hindi = 8, Hungarian = 9, English = 10, Indonesian = 11, Italian = 12, Japanese = 13,
           Korean = 14, Polish = 15, Portuguese = 16, Romanian = 17, Russian = 18, Spanish = 19, Swedish = 20,
           Thai = 21, Turkish = 22, Ukrainian = 23, Vietnamese = 24, ChineseSimplified = 25, ChineseTraditional = 26,
           Unknown = 43);
