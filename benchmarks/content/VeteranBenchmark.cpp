// A player at the last rank who owns everything: what it takes to collect him for a save, and to ask whether he needs
// one, and each frame while he waits.
#include <benchmark/benchmark.h>

#include "app/career/UnseenMenu.h"
#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/catalogue/Catalogue.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/time/ManualClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/app/remote/RemoteTable.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/Allocations.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::UniversalTime;
using namespace Olvex::Testing;

namespace {

// The constructor does all the preparation, so a benchmark that makes one before its loop does not
// time it. The folder and the clock are members, so they exist before the constructor's body runs
// and outlast the end of the world in the destructor.
class Veteran {
public:
    Veteran() {
        // Every request gets status 200, an empty body and the manual clock's present time as its
        // date, so the answers move on with the simulated frames and not with real time.
        Http::Replace([this](const Http::Question&) {
            return Http::Answer{200, "", {{"date", device_.utc.ToText(DateTime::HttpPattern)}}};
        });
        Scenes::Register("Lasting objects", &Olvex::Content::BuildLastingObjects);
        Scenes::Load("Lasting objects");
        // Replaces the whole list by one server of the header type, to match the answer above,
        // which carries its time in a header and nothing in its body.
        UniversalTime::instance()->servers = {{"", UniversalTime::ServerType::Header, "time"}};
        UniversalTime::instance()->syncInterval = INT32_MAX; // asking for the time is not what is measured
        for (auto* table : World::Current().FindAll<Olvex::ServerControl::RemoteTable>()) table->setEnabled(false);
        Play(1);
        SaveGame::myInstance()->LoadDatabase();
        Object::Make("Menu").Add<Olvex::App::UnseenMenu>();
        BuyEverything();
        Play(10); // until all has opened, and is saved
    }
    ~Veteran() { World::Current().End(); }

    // Clock and world move by the same step, the clock first, so the frame already finds the new
    // time.
    void RunFrame() {
        device_.Advance(1.0 / FramesASecond);
        World::Current().RunFrame(1.0 / FramesASecond);
    }

private:
    static constexpr int FramesASecond = 60;

    // Whole frames without real waiting: 10 seconds are 600 calls of RunFrame.
    void Play(int seconds) {
        for (int i = 0; i < seconds * FramesASecond; ++i) RunFrame();
    }

    static void BuyEverything() {
        GameDatabase& database = *GameDatabase::instance();
        SaveGame::profile().player()->xp = static_cast<int64_t>(database.MaxXpOfRank(GameDatabase::MaxRank));
        for (const Ref<UnitEntity>& unit : *Units::instance()) {
            database.Buy(unit->id);
            // Buying comes first, then the count is raised to the highest tier.
            unit->setCount(Units::MaxTier);
        }
        for (const Ref<WeaponEntity>& weapon : *Weapons::instance()) weapon->Add(1);
        for (const Ref<WarcardEntity>& card : Warcards::instance()->allCards()) card->Add(5);
        for (const EntityUpgrade* upgrade : database.object().FindAllBelow<EntityUpgrade>()) {
            // Levels count from zero, so the last of 5 is level 4.
            database.SetUpgradeLevel(upgrade->id, upgrade->levelCount() - 1);
        }
        database.ValidateActiveUnits();
        // One unit and one weapon get an upgrade task, after all levels have been set above.
        Units::instance()->GetFavorite()->CreateUpgradeTask();
        Weapons::instance()->primary().CreateUpgradeTask();
    }

    const OwnFolder folder_;
    ManualClock device_;
};

void Collect(benchmark::State& state) {
    // No frame runs between the iterations, so each one collects the same player into the same
    // profile.
    const Veteran veteran;
    for (auto _ : state) GameDatabase::instance()->Collect(SaveGame::profile());
    LimitTime(state, 1000);
}
BENCHMARK(Collect)->Unit(benchmark::kMicrosecond);

// Is asked every three seconds, in battles, too.
void HasChanged(benchmark::State& state) {
    const Veteran veteran;
    // The answer is used for nothing else, so it has to be kept from being optimised away.
    for (auto _ : state) benchmark::DoNotOptimize(SaveGame::myInstance()->isChanged());
    LimitTime(state, 50);
}
BENCHMARK(HasChanged)->Unit(benchmark::kMicrosecond);

// Five minutes, in which nothing becomes due.
void IdleFrame(benchmark::State& state) {
    Veteran veteran;
    // Read after the veteran is complete, so the allocations of his preparation are left out. The
    // report is the sum over all frames, not a mean: a single allocation in the whole run shows as
    // 1.
    const size_t before = allocations();
    for (auto _ : state) veteran.RunFrame();
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    LimitTime(state, 5);
}
// The number is fixed because simulated time depends on it: 18,000 frames at 60 a second are 300
// seconds.
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond)->Iterations(18'000);

} // namespace
