// A small game with an economy, for tests.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/time/ManualClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/Task.h"

using namespace Olvex::Framework::Managers;
using enum CurrencyType;
using enum Database::TaskAction;
using enum Database::TaskPriceMode;
using ChangeType = Database::CurrencyChangeType;
using TaskPtr = std::shared_ptr<Database::Task>;

// Records the events of the database.
class Bookkeeper : public Engine::Component {
public:
    // Handlers append to one string, so a test checks what happened and in which order with a
    // single comparison.
    std::string trace;

    // Binds to one database, so Open calls it anew for each database it makes.
    void Watch(Database& database) {
        database.currencyChanged.Add(this, &Bookkeeper::CurrencyChanged);
        database.entityCountChanged.Add(this, &Bookkeeper::EntityCountChanged);
        database.entityUpgraded.Add(this, &Bookkeeper::EntityUpgraded);
        database.taskCompleted.Add(this, &Bookkeeper::TaskCompleted);
    }
    // Not bound by Watch, because completion is an event of a single task; TaskTest::Start adds it
    // to each task it creates.
    void TaskIsComplete(Database::Task& task) { trace += task.name() + " complete; "; }

private:
    void CurrencyChanged(Database&, CurrencyType type, int64_t delta, ChangeType) {
        trace += (type == Cash ? "cash " : "gold ") + std::to_string(delta) + "; ";
    }
    void EntityCountChanged(Database& database, int id) {
        // The count is read from the database when the event arrives, so the trace also shows that
        // the new count is already in place.
        trace += "count " + std::to_string(database.GetEntityCount(id)) + "; ";
    }
    void EntityUpgraded(int) { trace += "upgraded; "; }
    void TaskCompleted(Database&, Database::Task& task) { trace += task.name() + " removed; "; }
};

constexpr int RifleId = 7;
constexpr int RifleUpgradeId = 3;

class Economy : public testing::Test {
protected:
    Economy() {
        Engine::Log::setEcho(false);
        // Replaced before Open makes the clock. The lambda reads serverTime at each request, so a
        // test that moves serverTime changes the next answer.
        Engine::Http::Replace([this](const Engine::Http::Question&) {
            return Engine::Http::Answer{200, "", {{"date", serverTime.ToText(Engine::DateTime::HttpPattern)}}};
        });
        Open();
    }
    // The replacement holds this fixture's address and must be gone before the fixture is.
    ~Economy() override { Engine::Http::Replace(nullptr); }

    // Can be called again after Close to imitate a restart of the game: the objects are new, while
    // serverTime and device live on in the fixture.
    void Open() {
        using Olvex::Framework::UniversalTime;
        Engine::Object::Make("clock").Add<UniversalTime>(
            [](UniversalTime& clock) { clock.servers = {{"", UniversalTime::ServerType::Header, "time"}}; });

        Engine::Object& root = Engine::Object::Make("Database");
        Engine::Object& weapons = root.MakeChild("Weapons");
        Engine::Object& rifle = weapons.MakeChild("Rifle");
        rifle.MakeChild("Upgrade").Add<EntityUpgrade>([](EntityUpgrade& upgrade) {
            upgrade.id = RifleUpgradeId;
            upgrade.levels = {{60, {100, Cash}, {}}, {3600, {200, Cash}, {5, Gold}}};
        });
        rifle.Add<Entity>().id = RifleId;
        weapons.Add<Entity>().id = 1;
        database = &root.Add<Database>();
        bookkeeper = &Engine::Object::Make("bookkeeper").Add<Bookkeeper>();
        bookkeeper->Watch(*database);
    }
    void Close() { Engine::World::Current().End(); }

    // The clock is synchronised in the first frame that begins at least 0.1 seconds after the start.
    void Pass(double seconds) {
        // Both clocks move before the frame runs, so the frame already sees the new time. Tests
        // change one of them directly to make the two disagree.
        serverTime += Engine::TimeSpan::FromSeconds(seconds);
        device.Advance(seconds);
        Engine::World::Current().RunFrame(seconds);
    }

    std::string TakeTrace() { return std::exchange(bookkeeper->trace, ""); }
    uint32_t cash() const { return database->GetCurrencyCount(Cash); }
    EntityUpgrade& upgrade() const { return *database->GetUpgradeInChildren(RifleUpgradeId); }

    // Members are made before the constructor's body runs, so Open finds the device clock and
    // serverTime ready.
    Engine::ManualClock device;
    Engine::DateTime serverTime = Engine::DateTime(2030, 5, 6, Engine::DateKind::Utc);
    Engine::Ref<Database> database;
    Engine::Ref<Bookkeeper> bookkeeper;
};
