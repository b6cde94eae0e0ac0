#pragma once
#include "engine/EnumNames.h"
#include "engine/Log.h"
#include "engine/Task.h"

NAMED_ENUM(ECountry, Unknown = 0, UnitedStates = 1, Korea = 2, Japan = 3, China = 4, UnitedKingdom = 5, France = 6,
           Germany = 7, Italy = 8, Spain = 9, Russia = 10, Brazil = 11, Mexico = 12, Canada = 13, Australia = 14,
           Singapore = 15, Malaysia = 16, Indonesia = 17, Thailand = 18, Vietnam = 19, Philippines = 20, HongKong = 21,
           Taiwan = 22, India = 23, Pakistan = 24, Bangladesh = 25, Nepal = 26, SriLanka = 27, Myanmar = 28, Iran = 29,
           Iraq = 30, SaudiArabia = 31, UnitedArabEmirates = 32, Oman = 33, Qatar = 34, Bahrain = 35, Kuwait = 36,
           Lebanon = 37, Israel = 38, Egypt = 39, Nigeria = 40, Kenya = 41, SouthAfrica = 42, Turkey = 43, Greece = 44);

// By two letters, large or small. No letters are the United States, and any others that aren't known are Unknown.
ECountry ParseCountryCode(std::string code);

// Where this machine is, as a service sees it in the network. Without an address, nobody is asked.
Task<ECountry> GetCurrentCountry(const Log& log, std::string service);
