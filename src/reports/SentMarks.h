#pragma once
#include "save/PersistentValue.h"

// What this installation has told already, and must not tell again.
using SentMarks = PersistentDictionary<std::string, int>;
