/*
 * Plays the start page by tapping its buttons and then checks the units, the cash and the texts
 * that result. The fixture opens the real content with the local web service, and a clock moved by
 * hand lets hours or seconds pass without waiting. Taps find their button by its path in the page
 * and then run a moment of the game, so that the next check sees the effect. A restart ends the
 * world and reloads the preferences, which leaves just what was saved by then.
 */
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/start/StartPage.h"
#include "content/start/UnitRow.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/Button.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Preferences.h"
#include "engine/time/ManualClock.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "servers/Servers.h"
#include "tests/engine/canvas/Finger.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Content::StartPage;

namespace {

// The game as a player starts it, with the local web service.
class Start : public testing::Test {
protected:
    Start() {
        Log::setEcho(false);
        Log::Listen([](const LogEntry& entry) {
            // Fails the test also for exceptions that were caught and logged on the way, which no
            // expectation would notice.
            if (entry.kind == LogKind::Exception) ADD_FAILURE() << entry.message << entry.stack;
        });
        Olvex::Content::Register();
        Olvex::Servers::Use();
        Open();
    }
    ~Start() override {
        // The world ends while the listener is still in place, so an exception during the end
        // fails the test as well.
        World::Current().End();
        Log::Listen(nullptr);
    }

    void Play(double seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) {
            // The device's clock and the game advance by the same tenth of a second, so trainings
            // timed by either stay in step.
            device.Advance(0.1);
            World::Current().RunFrame(0.1);
        }
    }
    void Open() {
        Scenes::Load("Start");
        Play(2);
    }
    // Without a goodbye: only what was saved by then stays.
    void Restart(double secondsClosed) {
        World::Current().End();
        Preferences::Reload();
        device.Advance(secondsClosed);
        Open();
    }

    // Looked up anew at each use, because loading a scene replaces the page and a kept reference
    // would dangle.
    static StartPage& page() { return *World::Current().Find<StartPage>(); }
    void Tap(const std::string& path) {
        Object& button = *page().page->FindPath(path);
        ASSERT_TRUE(button.active()) << path;
        Finger::Tap(button.Need<Button>());
        Play(0.1);
    }
    void TapUnit(int id, const std::string& button) { Tap("Body/Units/Unit " + std::to_string(id) + "/" + button); }

    static UnitEntity& unit(uint8_t id) { return *Units::instance()->GetUnit(id); }
    static uint32_t cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

    static constexpr uint8_t Gunner = 1, Rifleman = 9, Rusher = 25;
    ManualClock device;
};

} // namespace

TEST_F(Start, ATrainingEndsWhileTheGameIsClosed) {
    TapUnit(Rifleman, "Buy");
    TapUnit(Rifleman, "Train");
    const uint32_t left = cash();
    // Buying and training are paid at once: 5000 - 1600 - 620 leaves 2780. The sum must still be
    // the same after two restarts.
    EXPECT_EQ(left, 5'000u - 1'600 - 620);

    Restart(1);
    EXPECT_EQ(page().units[0]->state(), Olvex::Content::UnitRow::State::Training);
    Restart(60);
    TapUnit(Rifleman, "Activate");
    EXPECT_EQ(unit(Rifleman).currentLevel(), 1);
    EXPECT_TRUE(unit(Rifleman).isEquipped());
    EXPECT_EQ(cash(), left) << "only a new player is welcomed with cash";
}

TEST_F(Start, TrainsOneUnitAtATimeAndUpToItsTier) {
    Tap("TopBar/Inside/Cash");
    TapUnit(Gunner, "Train");
    TapUnit(Rifleman, "Buy");
    // The same purchase succeeds in the test above. Here the training of the other unit is still
    // running.
    EXPECT_FALSE(unit(Rifleman).isBought());

    for (int level = 1; level <= 5; ++level) {
        // The first training was already started before the loop, so the first round just waits
        // for its end and activates it.
        if (level > 1) TapUnit(Gunner, "Train");
        Play(25);
        TapUnit(Gunner, "Activate");
    }
    EXPECT_EQ(page().units[1]->face(Olvex::Content::UnitRow::State::Locked).value->text(), "Rank 5");
    Tap("Body/Column/Rank");
    Tap("Body/Column/Rank");
    TapUnit(Gunner, "Promote");
    EXPECT_EQ(unit(Gunner).tier(), 2);
    TapUnit(Rusher, "Buy");
    EXPECT_TRUE(unit(Rusher).isBought());
}

TEST_F(Start, ShowsTheLeagueAndKeepsThePlayerThroughAnotherScene) {
    EXPECT_EQ(page().leagueName->text(), "Rookie III");
    TapUnit(Rifleman, "Buy");
    Tap("Body/Column/Kit");
    EXPECT_EQ(Scenes::active().name(), "Kit");

    Input::Press(KeyCode::Escape);
    Play(1);
    ASSERT_EQ(Scenes::active().name(), "Start");
    // The page is a new one after the way back, and must show the league and know the bought unit
    // again.
    EXPECT_TRUE(page().league->active());
    TapUnit(Rifleman, "Train");
    EXPECT_TRUE(unit(Rifleman).GetUpgradeTask());
}
