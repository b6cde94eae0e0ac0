#pragma once
#include <functional>
#include <string>

// Hears of everything in the sheets that is wrong.
using SheetLog = std::function<void(const std::string& line)>;
