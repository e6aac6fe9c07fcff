// The whole game with both of its servers, for the scripted player.
//
//     TEST_F(ShopTest, SellsGold) {
//         game.Prepare({.rank = 10, .cash = 5'000});
//         game.OpenMenu();
//         game.Fail("SavePlayerData");
//         player.Tap("Store");
//     }
//
// It begins at a fixed noon with a fixed seed: the same script gives the same run, frame for frame.
#pragma once

#include <cstdlib>
#include <map>

#include "engine/outside/Http.h"
#include "game/state/BattleScene.h"
#include "tests/player/Tour.h"

namespace Olvex::Game {
class Profile;
class UserData;
enum class BootcampState : int32_t;
enum class DailyMissionBattleType : int32_t;
} // namespace Olvex::Game

namespace Olvex::Testing {

// Under ./test --sweep the long tests play all their cases, else a sample.
inline bool Sweeps() { return std::getenv("OLVEX_SWEEP"); }

// A player who has the boot camp behind him, and is known to the service.
struct Veteran {
    int rank = 3;
    uint32_t cash = 0;
    uint32_t gold = 0;
    bool hasArmy = false;         // the units, weapons and cards that a regular player has at that rank
    bool hasSeenTutorials = true; // all of the menu's; else only the boot camp's two
    std::string name;             // empty: the one that new players get
};

// What the next start of the game will find. A save must be there.
std::shared_ptr<Game::Profile> StoredProfile();

class TestGame {
public:
    explicit TestGame(Player& player, uint64_t seed = 1);
    ~TestGame();

    // ---- Starting it ----

    // Whether a prepared player, and one for whom the menu is opened, gets the dialogs of a run's first menu: daily
    // rewards, gifts and offers. Who is started by Open always does.
    bool greets = false;

    // The settings name servers that run outside. Then nothing on the line can fail, be late or be cut.
    bool hasOutsideServers = false;

    void Prepare(const Veteran& veteran = {}); // in place of a new player; no scene but an empty one is open then
    void Open();                               // as the program does, with the splash
    void OpenMenu();                           // by the start-up of a prepared or earlier player, until the menu rests
    // Straight into a ranked battle against a made-up player of the same rank.
    void OpenBattle(Game::BattleScene map = Game::BattleScene::Village);
    void OpenMission(Game::DailyMissionBattleType type); // the first of that type on a new day
    void OpenInvasion();                                 // of a squad that he founds for it
    void OpenBootCamp(Game::BootcampState camp);         // one of its battles; he is prepared if need be
    void TapBattle(); // on the main page; he closes the assignments if they come in between
    void WaitForScene(const std::string& name, double seconds = 60);

    // Runs a script in a process of its own, which is killed at its end: only what was saved by then stays. The clock
    // goes on from there. The game must not have been opened or prepared here before.
    // With a condition it is killed sooner, after the first frame in which that holds.
    void InAnEarlierRun(const std::function<void()>& script, const std::function<bool()>& isKilled = {});

    // Runs a script in a process of its own, on a new phone and with new servers. Nothing of it stays but its answer.
    std::string InAnotherWorld(const std::function<std::string()>& script);

    // ---- Time ----

    void Sleep(double seconds); // the phone does, and wakes; the servers' clock goes with it

    // ---- The line. Calls are named as the rows of ZbMethods; the question for the time is "Time", a report on
    // advertisements is "Report", and their films and pictures are named as their files ----

    void Fail(const std::string& call, int times = 1);                  // before it reaches the service
    void Delay(const std::string& call, double seconds, int times = 1); // its answer
    void CutLine(bool cut);                                             // to both servers
    static void DelayRelay(double seconds); // each message takes so long to the relay, and as long from there
    // From now on the service takes each call, and says nothing until the silence ends. What it has not heard, it never
    // answers.
    void Silence(bool silent, bool hears = true);
    // The next call gets this record, and doesn't reach the service.
    void AnswerOnce(const std::string& call, std::span<const uint8_t> encodedRecord, double delay = 0);

    std::function<void(const std::string& call)> beforeCall; // in time to make it fail or late

    const std::vector<std::string>& calls() const { return calls_; } // all so far, also those that failed
    int CountOf(const std::string& call) const;

private:
    struct Mishap {
        std::optional<Engine::Http::Answer> answer; // none: the service's
        double delay = 0;
    };

    void StartServers();
    std::string InAProcess(const std::function<std::string()>& script);
    Engine::Http::Answer Answer(const Engine::Http::Question& question);
    void SignUp();

    Player& player_;
    std::function<Engine::Http::Answer(const Engine::Http::Question&)> web_;
    std::map<std::string, std::deque<Mishap>> mishaps_;
    std::vector<std::string> calls_;
    bool isCut_ = false;
    bool isSilent_ = false;
    bool hears_ = true;
};

class GameTest : public ScreenTest {
protected:
    using ScreenTest::ScreenTest;
    ~GameTest() override; // ends the world while the servers are still there

    TestGame game{player};
};

class GameTour : public testing::WithParamInterface<Outing>, public GameTest {
protected:
    GameTour() : GameTest(GetParam()) {}
};

} // namespace Olvex::Testing
