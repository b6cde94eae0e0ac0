#pragma once
#include <cstdint>
#include <map>
#include <string>

struct Game;

// All that a player would miss if it were not there the next time, or would wonder at if it were there twice.
using Belongings = std::map<std::string, std::int64_t>;

Belongings BelongingsIn(const Game& game);

// Fails the test for each thing that is lost or doubled.
void ExpectSame(const Belongings& before, const Belongings& after, const std::string& when);
