// The whole game with both of its servers, for the scripted player.
//
//     TEST_F(ShopTest, SellsGold) {
//         game.Prepare({.rank = 10, .cash = 5'000});
//         game.OpenMenu();
//         game.Fail("SavePlayerData");
//         player.Tap("Store");
//     }
//
// The clock starts at a fixed noon and the random numbers with a fixed seed, so the same script always gives the same
// run, frame for frame.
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

// With ./test --sweep, the long tests play all their cases, otherwise only a sample.
inline bool Sweeps() { return std::getenv("OLVEX_SWEEP"); }

// A player who has finished the boot camp and is known to the service.
struct Veteran {
    int rank = 3;
    uint32_t cash = 0;
    uint32_t gold = 0;
    bool hasArmy = false;         // whether he has the units, weapons and cards that a player of this rank usually has
    bool hasSeenTutorials = true; // all tutorials of the menu; if false, only the two of the boot camp
    std::string name;             // empty: the name that new players get
};

// The profile that the next start of the game will load. There must be a save.
std::shared_ptr<Game::Profile> StoredProfile();

class TestGame {
public:
    explicit TestGame(Player& player, uint64_t seed = 1);
    ~TestGame();

    // ---- Starting it ----

    // Whether the dialogs of the first menu after a start are shown (daily rewards, gifts and offers), if the game is
    // started by Prepare or OpenMenu. Open always shows them.
    bool greets = false;

    // Whether the settings name servers outside the test. Then calls can't be made to fail, to be late or to be cut
    // off.
    bool hasOutsideServers = false;

    void Prepare(const Veteran& veteran = {}); // makes a player without playing; an empty scene is open afterwards
    void Open();                               // starts as the program does, with the splash
    void OpenMenu(); // starts with the prepared or saved player, and waits until the menu rests
    // Starts a ranked battle at once, against a made-up player of the same rank.
    void OpenBattle(Game::BattleScene map = Game::BattleScene::Village);
    void OpenMission(Game::DailyMissionBattleType type); // the first mission of that type on a new day
    void OpenInvasion(); // founds a squad for the player if he has none, and lets it be invaded
    // Opens one of the boot camp's battles, and calls Prepare first if necessary.
    void OpenBootCamp(Game::BootcampState camp);
    void TapBattle(); // on the main page; closes the assignments dialog if it appears first
    void WaitForScene(const std::string& name, double seconds = 60);

    // Runs a script in another process and kills it at the end, so that only what was saved remains. The clock here
    // then moves on by the time that the script took. Must be called before the game is opened or prepared in this
    // process.
    // With `isKilled`, the process is killed earlier: after the first frame in which it returns true.
    void InAnEarlierRun(const std::function<void()>& script, const std::function<bool()>& isKilled = {});

    // Runs a script in another process, with an empty device and new servers. Only the returned text remains.
    std::string InAnotherWorld(const std::function<std::string()>& script);

    // Runs a script in a copy of the running game, which goes on here as if nothing had happened. Only the returned
    // text remains.
    std::string InACopy(const std::function<std::string()>& script);

    // ---- Time ----

    void Sleep(double seconds); // the device sleeps for this time and wakes up; the servers' clock moves too

    // ---- The connection. Calls have the names of the rows in ZbMethods. The request for the time is "Time", a report
    // on advertisements is "Report", and their films and pictures have the names of their files ----

    void Fail(const std::string& call, int times = 1);                  // the call doesn't reach the service
    void Delay(const std::string& call, double seconds, int times = 1); // the answer comes later
    void CutLine(bool cut);                                             // the connection to both servers
    // Each message takes so long to the relay, and as long from there to the receiver.
    static void DelayRelay(double seconds);
    // From now on no call is answered before the silence ends. With `hears`, the service still carries the calls out
    // and answers them then. Without it, calls from the time of the silence are never answered.
    void Silence(bool silent, bool hears = true);
    // The next such call gets this record as its answer, and doesn't reach the service.
    void AnswerOnce(const std::string& call, std::span<const uint8_t> encodedRecord, double delay = 0);

    std::function<void(const std::string& call)> beforeCall; // may call Fail or Delay for this call

    const std::vector<std::string>& calls() const { return calls_; } // all calls so far, with those that failed
    int CountOf(const std::string& call) const;

private:
    struct Mishap {
        std::optional<Engine::Http::Answer> answer; // if empty, the service answers
        double delay = 0;
    };

    void StartServers();
    void ExpectNotYetRun() const;
    static std::string InAProcess(const std::function<std::string()>& script);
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
    ~GameTest() override; // ends the world here, because the servers are destroyed right after this

    TestGame game{player};
};

class GameTour : public testing::WithParamInterface<Outing>, public GameTest {
protected:
    GameTour(); // with ./test --sweep, he also taps all that he looks at twice
};

} // namespace Olvex::Testing
