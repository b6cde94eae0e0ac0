#pragma once
#include <string>

#include "engine/Log.h"

// Whole numbers of any length, as players read them: three digits, and a letter for each power of a thousand. 12345 is
// "12.3A", a million is "1.00B", and after Z comes AA.
std::string ToUnitString(const std::string& digits);

// Back to all digits: "12.3A" is 12300. What makes no sense is a warning, and 0.
std::string ParseFromUnitString(const Log& log, const std::string& text);
