// Turns the next battles of Practice into missions or invasions. Each setting stays until the next one.
#pragma once

#include <cstdint>
#include <string>

#include "game/state/UnitNames.h"
#include "game/state/player/DailyMissionData.h"

namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Modes {

// Uses missions as the game creates them for a player's day.
void Solo(Olvex::Game::DailyMissionBattleType type); // any type except the one with a boss
void Heroic(size_t number);                          // 0 to 4
void Boss(Olvex::Game::UnitNames boss);              // the last heroic mission, with the shortest waves before the boss

// An invasion by another squad, through the local web service. The player's squad has no other members.
void Invasion(Zub::Service::InvadeType invader);

// Chooses a mode by name: "ranked", "solo", "heroic", "boss", "invasion", or "any" for a mix of ranked, solo and
// invasion. Consecutive seeds go through all variants. Returns a description such as "boss 37". Throws ArgumentError
// for an unknown name.
std::string Choose(const std::string& name, uint32_t seed);

} // namespace Modes
