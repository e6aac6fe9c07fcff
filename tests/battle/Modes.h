// Makes the battles of Practice missions or invasions. Each call stands until the next one.
#pragma once

#include <cstdint>
#include <string>

#include "game/state/UnitNames.h"
#include "game/state/player/DailyMissionData.h"

namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Modes {

// Of the missions that the game makes up for the player's day.
void Solo(Olvex::Game::DailyMissionBattleType type); // any but the boss's
void Heroic(size_t number);                          // 0 to 4
void Boss(Olvex::Game::UnitNames boss);              // the last heroic one, with the shortest waves before him

// Another squad sends him through the local service, against one that has only the player.
void Invasion(Zub::Service::InvadeType invader);

// By a name: "ranked", "solo", "heroic", "boss", "invasion", or "any" of the ranked, solo and invasion ones. Seeds in a
// row go through all that the name stands for. Answers what it is: "boss 37". Another name is an ArgumentError.
std::string Choose(const std::string& name, uint32_t seed);

} // namespace Modes
