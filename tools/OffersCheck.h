#pragma once
#include <string>
#include <vector>

// What a player is offered must be what he gets: lessons, gifts, quests.
std::vector<std::string> FindOfferFaults();
