/*
 * Chooses the mode of the coming battles by storing a function in Practice::chooseMode. Nothing is
 * created at that moment: Practice calls the function while it opens each battle, after it has set
 * up a ranked one, and the routine then replaces the mode. Solo and heroic missions are therefore
 * generated anew for each battle. Choose maps a name and a seed to one of these settings.
 */
#include "tests/battle/Modes.h"

#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/battle/Practice.h"
#include "tests/player/Invaded.h"

namespace Modes {

using namespace Olvex::Game;
using Engine::Routine;
using Olvex::Content::Practice;
using Zub::Service::InvadeType;

namespace {

constexpr uint32_t SoloMissions = 3, HeroicMissions = 5, Invaders = 8;
constexpr auto FirstBoss = static_cast<uint32_t>(UnitNames::MinBoss);
constexpr uint32_t Bosses = static_cast<uint32_t>(UnitNames::MaxBoss) - FirstBoss + 1;

DailyMissionData& NewDay() {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    return day;
}

// If no mission of the day has this type, the ranked mode set by Practice remains.
Routine OpenSolo(DailyMissionBattleType type) {
    for (const auto& mission : NewDay().soloMissions()) {
        if (mission->battleType() == type) BattleManager::SetGameMode(mission, false);
    }
    co_return;
}

Routine OpenHeroic(size_t number, std::optional<UnitNames> boss) {
    // The day is generated first, since the boss and the unit count are written into its record.
    DailyMissionData& day = NewDay();
    if (boss) {
        day.heroicBoss = *boss;
        day.heroicMissions().at(number)->unitCount = 1;
    }
    BattleManager::SetGameMode(day.heroicMissions().at(number), false);
    co_return;
}

} // namespace

void Solo(DailyMissionBattleType type) {
    // The closure only passes its copy on as a parameter, which the coroutine keeps in its own
    // frame. If the closure were the coroutine, its captures could vanish when chooseMode is
    // replaced.
    Practice::chooseMode = [type] { return OpenSolo(type); };
}

void Heroic(size_t number) {
    Practice::chooseMode = [number] { return OpenHeroic(number, std::nullopt); };
}

void Boss(UnitNames boss) {
    Practice::chooseMode = [boss] { return OpenHeroic(HeroicMissions - 1, boss); };
}

void Invasion(InvadeType invader) {
    Practice::chooseMode = [invader] { return Olvex::Testing::ChooseInvasion(invader); };
}

std::string Choose(const std::string& name, uint32_t seed) {
    // Five entries: the length must have no common factor with the other cycles.
    constexpr const char* Mix[] = {"ranked", "solo", "ranked", "invasion", "ranked"};
    // Seed 6 gives Mix[1], "solo", and then 6 % 3 = 0, so "solo 0". Mix doesn't contain "any", so
    // this recurs only once.
    if (name == "any") return Choose(Mix[seed % std::size(Mix)], seed);
    if (name == "ranked") {
        // An empty function leaves the ranked mode in place.
        Practice::chooseMode = nullptr;
        return name;
    }

    uint32_t number = 0;
    if (name == "solo") {
        Solo(static_cast<DailyMissionBattleType>(number = seed % SoloMissions));
    } else if (name == "heroic") {
        Heroic(number = seed % HeroicMissions);
    } else if (name == "boss") {
        Boss(static_cast<UnitNames>(number = FirstBoss + seed % Bosses));
    } else if (name == "invasion") {
        Invasion(static_cast<InvadeType>(number = seed % Invaders));
    } else {
        throw Engine::ArgumentError("no such mode: " + name);
    }
    return name + " " + std::to_string(number);
}

} // namespace Modes
