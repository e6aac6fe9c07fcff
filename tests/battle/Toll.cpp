/*
 * Charges the commander's losses of health to the types of enemy units that caused them, and
 * prints the sums. Watch compares his health with that of the previous call, so it must run after
 * each frame; PrintTolls later adds up the tolls of many battles. Ids of units index the tolls,
 * and at() throws for an id of 64 or more.
 */
#include "tests/battle/Toll.h"

#include <iomanip>

#include "content/catalogue/Table.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/army/UnitEntity.h"

using namespace Olvex::Game;

void TollKeeper::Watch() {
    const Actor* me = ActorManager::mainPlayer();
    // Goes on after the end of the battle if he is dead, so that the fatal loss is still counted.
    if (!me || (!BattleManager::battleEnable && !me->isDead())) return;
    CountLives();
    // Stored before any return, so that a loss from another cause isn't charged to the next unit
    // that hits him. At the first call the old value is 0, which can't look like a loss.
    const float before = std::exchange(health_, me->health()->currentHealth());
    const auto* hit = me->health()->lastHit();
    const auto* unit = hit ? dynamic_cast<const UnitEntity*>(hit->userData.get()) : nullptr;
    if (!unit || health_ >= before) return;
    UnitToll& toll = tolls_.at(unit->unitId);
    // A fall from 800 to 750 with a maximum of 1000 adds 0.05. The whole loss since the last call
    // goes to the last hit.
    toll.taken += (before - health_) / me->health()->maxHealth;
    toll.isLast = me->isDead();
}

void TollKeeper::CountLives() {
    for (const UnitActor* unit : ActorManager::GetEnemyFriends<UnitActor>(true)) {
        UnitToll& toll = tolls_.at(unit->entity()->unitId);
        // Adds 1 only when the id is new.
        toll.lives += seen_.insert(unit->controllerId).second;
        // Adds up over units: two that live for 10 seconds give 20.
        toll.seconds += Engine::Time::frameTime();
    }
}

void PrintTolls(std::ostream& out, std::span<const Tolls> battles) {
    struct Line {
        std::string name;
        float taken, seconds;
        int lives, deaths;
    };
    std::vector<Line> lines;
    for (const char* table : {"Units", "ExtraUnits"}) {
        for (const auto& row : Olvex::Content::Table(table)) {
            Line line{.name = row.Get<std::string>("Name")};
            for (const Tolls& tolls : battles) {
                const UnitToll& toll = tolls.at(row.Get<uint8_t>("Id"));
                line.lives += toll.lives;
                line.seconds += toll.seconds;
                line.taken += toll.taken;
                line.deaths += toll.isLast;
            }
            // Also keeps the divisions by lives below from dividing by zero.
            if (line.lives > 0) lines.push_back(line);
        }
    }
    std::ranges::sort(lines, std::greater(), [](const Line& line) { return line.taken / float(line.lives); });

    out << "enemy units: what a life takes of the commander's health, and how often he fell to one\n"
        << std::fixed << std::setprecision(1);
    for (const Line& line : lines) {
        const auto lives = static_cast<float>(line.lives);
        out << "  " << std::left << std::setw(28) << line.name << std::right << std::setw(5) << 100 * line.taken / lives
            << " % in " << std::setw(4) << line.seconds / lives << " s, " << line.lives << " lives, fell "
            << line.deaths << " times\n";
    }
}
