// The leagues of players and the divisions of squads. Higher values are higher leagues and divisions.
#pragma once

#include <cstdint>
#include <string_view>

namespace Zub::Service {

enum class LeagueId : uint8_t {
    None,
    Rookie3,
    Rookie2,
    Rookie1,
    Bronze3,
    Bronze2,
    Bronze1,
    Silver3,
    Silver2,
    Silver1,
    Gold3,
    Gold2,
    Gold1,
    Elite3,
    Elite2,
    Elite1,
    Master3,
    Master2,
    Master1,
    Champion,
};

// Indexed by LeagueId; also used as text keys.
inline constexpr std::string_view LeagueIdNames[] = {
    "None",  "Rookie3", "Rookie2", "Rookie1", "Bronze3", "Bronze2", "Bronze1", "Silver3", "Silver2", "Silver1",
    "Gold3", "Gold2",   "Gold1",   "Elite3",  "Elite2",  "Elite1",  "Master3", "Master2", "Master1", "Champion"};

enum class DivisionId : uint8_t {
    None,
    Division8,
    Division7,
    Division6,
    Division5,
    Division4,
    Division3,
    Division2,
    Division1,
};

enum class LeagueAdvancement : uint8_t { Fixed, Relative };

} // namespace Zub::Service
