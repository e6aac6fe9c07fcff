/*
 * Plays the whole game inside a test: it makes players, opens menus and battles, runs scripts in
 * forked processes, and stands between the game and its servers. StartServers sends the HTTP calls
 * through Answer, which notes the call, lets beforeCall act, and applies a cut line, a silence or
 * a queued mishap before it asks the service. A filled web_ also marks that the servers run in
 * this process, so InAnEarlierRun and InAnotherWorld must come before that. InAProcess brings a
 * script's text back through a file and its failures through the exit status.
 */
#include "tests/player/TestGame.h"

#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "content/catalogue/MadeUpArmies.h"
#include "content/startup/StartUp.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Relay.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/TextTable.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/Encoding.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/SceneLoader.h"
#include "game/app/startup/Lessons.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/tutorials/MainTutorial.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/net/InvasionCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveData.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/DBinaryReader.h"
#include "servers/Servers.h"
#include "tests/player/Invaded.h"
#include "tests/player/SecondTap.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

const DateTime Noon(2030, 5, 6, 12, 0, 0, 0, DateKind::Utc);
constexpr int LastTutorial = 7;

std::string NameOf(const Http::Question& question) {
    constexpr std::string_view Adverts = "/adverts/";
    const size_t advert = question.address.find(Adverts);
    if (!question.form && advert != std::string::npos) return question.address.substr(advert + Adverts.size());
    if (!question.form) return "Time";
    if (!question.form->file) return "Report";
    const size_t marker = GameSettings::instance().requestMarker().size();
    // The marker stands in front of the encoded data, so the content must be at least as long as
    // the marker.
    ServerEncoding::DBinaryReader reader(std::span<const uint8_t>(question.form->file->content).subspan(marker));
    reader.ReadString(); // skips the key
    const std::string method = reader.ReadString();
    // Tests name a call by the key of its row. A method that the table lacks keeps its own name.
    for (const TextTable::Row& row : Assets::Load<TextTable>("ZbMethods")->rows) {
        if (row.texts[0] == method) return row.key;
    }
    return method;
}

Http::Answer BrokenLine() { return {.status = 0, .error = "the line is broken"}; }

std::shared_ptr<UserData> MakeUp(const std::string& name, int rank) {
    // Static, because each MadeUpArmies makes a catalogue that is never removed.
    static const Content::MadeUpArmies armies;
    return armies.Make(name, rank, static_cast<uint32_t>(Random::Range(0, INT32_MAX)));
}

void LoadMap(BattleScene map) {
    SceneLoader::setBattleScene(map);
    Scenes::Load(std::string(BattleSceneNames[static_cast<size_t>(map)]));
}

void Greet(bool greets) {
    StartUpDialogs::firstTime = greets;
    StartUpDialogs::blackMarketDialogShowed = !greets;
}

void Equip(const Veteran& veteran) {
    Profile& profile = SaveGame::profile();
    GameDatabase& economy = *GameDatabase::instance();
    if (veteran.hasArmy) {
        const std::shared_ptr<UserData> record = MakeUp(profile.player()->playerName(), veteran.rank);
        record->serverVersion = profile.player()->serverVersion() + 1;
        SaveGame::myInstance()->LoadPlayerData(record);
    }
    // Fetched only after LoadPlayerData, so that the lines below write to the record that the
    // profile holds now, and the veteran's values win over the made-up ones.
    UserData& player = *profile.player();
    player.userId = profile.userId();
    if (!veteran.name.empty()) player.playerName = veteran.name;
    player.gameStartDate = Framework::UniversalTime::now().toBinary();
    // The first point above the previous rank's maximum: if rank 9 ends at 900, a veteran of rank
    // 10 gets 901.
    player.xp = static_cast<int64_t>(economy.MaxXpOfRank(veteran.rank - 1)) + 1;
    player.lastRankReward = static_cast<uint16_t>(veteran.rank);
    economy.SetCurrencyCount(CurrencyType::Cash, veteran.cash);
    economy.SetCurrencyCount(CurrencyType::Gold, veteran.gold);

    profile.acceptPrivacy = true;
    profile.bootcamp = BootcampState::None;
    Lessons::PassTutorials();
    for (int tutorial = 3; veteran.hasSeenTutorials && tutorial <= LastTutorial; ++tutorial) {
        profile.Unlock(MainTutorial::GetId(tutorial));
    }
}

// The files that the game has stored. A copy of the game changes them, and afterwards they are put back.
class KeptFiles {
public:
    KeptFiles() {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::persistentFolder())) {
            if (entry.is_regular_file()) contents_[entry.path()] = Files::ReadBytes(entry.path());
        }
    }
    // Writes into the same files, since the service has them open.
    ~KeptFiles() {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::persistentFolder())) {
            if (entry.is_regular_file() && !contents_.contains(entry.path())) std::filesystem::remove(entry.path());
        }
        for (const auto& [path, content] : contents_) {
            // Unchanged files aren't touched. A changed one is truncated and filled again, and a
            // deleted one is made anew.
            if (Files::Exists(path) && Files::ReadBytes(path) == content) continue;
            std::ofstream(path, std::ios::binary)
                .write(reinterpret_cast<const char*>(content.data()), std::ssize(content));
        }
    }

private:
    std::map<std::string, std::vector<uint8_t>> contents_;
};

} // namespace

std::shared_ptr<Profile> StoredProfile() {
    SaveData save;
    Framework::IO::SaveUtil::LoadXmlFromPlayerPrefs(save, SaveGame::UsualKey,
                                                    Plugins::GameSecrets::instance().saveSecretKey());
    return save.profiles().at(0);
}

TestGame::TestGame(Player& player, uint64_t seed) : player_(player) {
    player.clock.utc = Noon;
    Random::Seed(seed);
    Greet(true);
}

// The function given to Http holds a pointer to this object, so it must be taken out before the
// object goes.
TestGame::~TestGame() { Http::Replace({}); }

// The destructor of ScreenTest runs only after the member game is destroyed, which is too late for
// this. It still ends the world a second time.
GameTest::~GameTest() { World::Current().End(); }

GameTour::GameTour() : GameTest(GetParam()) {
    if (Sweeps()) player.beforeTap = [this](const std::string& name) { TapAllTwice(game, player, name); };
}

// ---- Starting it ----

// Starts the servers only when they are needed, because a database must not be open when a process forks.
void TestGame::StartServers() {
    if (web_ || hasOutsideServers) return;
    web_ = Servers::Use();
    Http::Replace([this](const Http::Question& question) { return Answer(question); });
}

// The order counts: Equip needs the loaded economy for ranks and currencies, and copies the id
// that SignUp has put into the profile. The upload follows them, so that the service gets the
// finished player.
void TestGame::Prepare(const Veteran& veteran) {
    StartServers();
    Scenes::Register("Preparation", &Content::BuildApplication);
    Scenes::Load("Preparation");
    SaveGame& save = *SaveGame::myInstance();
    // The comma calls LoadDatabase at each check and drops its value; only isDatabaseLoaded
    // decides.
    player_.WaitUntil([&] { return save.LoadDatabase(), save.isDatabaseLoaded(); }, "the economy is loaded");
    SignUp();
    Equip(veteran);
    Greet(greets);
    save.SaveToServer();
    player_.WaitUntil([&] { return !save.savingBusy(); }, "the prepared player is uploaded");
    Framework::FadeScreen::instance()->FullyTransparent();
}

void TestGame::SignUp() {
    ZubClient::RequestNewId id;
    player_.WaitUntil([&] { return id.done(); }, "the service names the player");
    SaveGame::profile().userId = id.result();
}

void TestGame::Open() {
    StartServers();
    Greet(true);
    Scenes::Load("Start");
}

void TestGame::OpenMenu() {
    constexpr double MenuOpening = 3.5; // in seconds
    StartServers();
    Greet(greets);
    Scenes::Load("InitGame");
    WaitForScene("MainMenu");
    player_.Wait(MenuOpening);
}

void TestGame::TapBattle() {
    player_.Tap("Main page/Battle");
    const GameMainMenu* menu = GameMainMenu::instance();
    if (menu && dynamic_cast<const AssignmentsDialog*>(menu->topDialog())) player_.Tap("Assignments dialog/Ok");
}

// Needs a loaded economy, as after Prepare, because the opponent gets the player's rank. Mode and
// opponent are set before the map loads.
void TestGame::OpenBattle(BattleScene map) {
    BattleManager::SetGameMode(GameMode::RankedBattle, 1, 2, false, false);
    GameBoard::setOpponent(MakeUp("Sparring partner", GameDatabase::instance()->rank()));
    LoadMap(map);
}

void TestGame::OpenMission(DailyMissionBattleType type) {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    const bool hasBoss = type == DailyMissionBattleType::SurviveWavesAndBoss;
    for (const auto& mission : hasBoss ? day.heroicMissions() : day.soloMissions()) {
        if (mission->battleType() != type) continue;
        BattleManager::SetGameMode(mission, false);
        return LoadMap(BattleScene::Village);
    }
    throw std::logic_error("the day has no such mission");
}

void TestGame::OpenInvasion() {
    BattleManager::gameMode = GameMode::RankedBattle;
    SaveGame::myInstance()->Start(ChooseInvasion(Zub::Service::InvadeType::ShooterRifle));
    player_.WaitUntil(&BattleManager::isInvasion, "the squad is invaded");
    LoadMap(BattleScene::Village);
}

void TestGame::OpenBootCamp(BootcampState camp) {
    // Equip sets the boot camp to None, so the camp is set only after Prepare. A camp with the
    // value 2 gets a player of rank 3.
    if (!web_) Prepare({.rank = static_cast<int>(camp) + 1});
    SaveGame::profile().bootcamp = camp;
    BattleManager::SetGameMode(GameMode::RankedBattle, 1, 2, false, false);
    GameBoard::ValidateOpponent();
    SceneLoader::setBattleScene(BattleScene::Village);
    Scenes::Load("Village");
}

void TestGame::WaitForScene(const std::string& name, double seconds) {
    const double patience = std::exchange(player_.patience, seconds);
    player_.WaitUntil([&] { return Scenes::active().name() == name; }, "the scene " + name + " is open");
    player_.patience = patience;
}

// The script's duration comes back as text and is added to the clock here. The child alone gets
// the new afterFrame, so the player in this process keeps his own.
void TestGame::InAnEarlierRun(const std::function<void()>& script, const std::function<bool()>& isKilled) {
    struct Killed {};
    ExpectNotYetRun();
    const DateTime start = player_.clock.utc;
    const std::string seconds = InAProcess([&] {
        player_.afterFrame = [&] {
            // Killed isn't a std::exception, so handlers for those let it through. The script ends
            // there, but its duration is still returned.
            if (isKilled && isKilled()) throw Killed();
        };
        try {
            script();
        } catch (const Killed&) {
        }
        return std::to_string((player_.clock.utc - start).totalSeconds());
    });
    player_.clock.Advance(std::stod(seconds));
    Preferences::Reload();
}

std::string TestGame::InAnotherWorld(const std::function<std::string()>& script) {
    ExpectNotYetRun();
    // InAProcess works out the path of the answer before it forks, so the answer stays in the
    // parent's folder although the script moves to this one.
    const std::string folder = Files::persistentFolder() + "/Another world";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    return InAProcess([&] {
        Files::setPersistentFolder(folder);
        Preferences::Reload();
        return script();
    });
}

// A copy has only the thread that makes it. So those that work on portraits have to end first.
std::string TestGame::InACopy(const std::function<std::string()>& script) {
    const auto countThreads = [] {
        return std::ranges::distance(std::filesystem::directory_iterator("/proc/self/task"));
    };
    while (countThreads() > 1) usleep(1'000);
    // Made before the fork and destroyed after the answer is read or an exception is thrown, so
    // the files are put back in both cases.
    const KeptFiles files;
    return InAProcess(script);
}

void TestGame::ExpectNotYetRun() const {
    if (web_) throw std::logic_error("the game has run in this process already");
}

// The script's process ends with _exit, so nothing is cleaned up, just as if it were killed.
std::string TestGame::InAProcess(const std::function<std::string()>& script) {
    const std::string answer = Files::persistentFolder() + "/Answer";
    // The child inherits output that is still in the buffers, and without this it would be printed
    // twice.
    std::fflush(nullptr);

    const pid_t child = fork();
    if (child == 0) {
        // The child also inherits the results so far, so only an increase counts: with 2 parts
        // before the script and 3 after it, the child exits with 1.
        const testing::TestResult& result = *testing::UnitTest::GetInstance()->current_test_info()->result();
        const int earlierFailures = result.total_part_count();
        try {
            const std::string text = script();
            std::ofstream(answer) << text;
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
        // _exit doesn't flush these buffers, so the script's messages would be lost.
        std::fflush(nullptr);
        _exit(result.total_part_count() > earlierFailures);
    }

    int status = 0;
    waitpid(child, &status, 0);
    // A child that was ended by a signal has a status other than 0 too, so a crash also arrives
    // here.
    if (status != 0) throw Stuck("the run in the other process has failed");
    std::ifstream file(answer);
    return {std::istreambuf_iterator<char>(file), {}};
}

// ---- Time ----

void TestGame::Sleep(double seconds) {
    World::Current().NotifyPause(true);
    // The clock jumps in one step while the game is paused, and the game meets the new time in the
    // frame after waking.
    player_.clock.Advance(seconds);
    World::Current().NotifyPause(false);
    player_.Frame();
}

// ---- The line ----

void TestGame::Fail(const std::string& call, int times) {
    // Mishaps of a call wait in line: after Fail with 2 times and then Delay, two calls fail and
    // the third is late.
    for (int i = 0; i < times; ++i) mishaps_[call].push_back({BrokenLine()});
}

void TestGame::Delay(const std::string& call, double seconds, int times) {
    // Without an answer of its own, the mishap lets the service carry out the call at once; only
    // the reply is held back.
    for (int i = 0; i < times; ++i) mishaps_[call].push_back({std::nullopt, seconds});
}

void TestGame::AnswerOnce(const std::string& call, std::span<const uint8_t> encodedRecord, double delay) {
    mishaps_[call].push_back({Http::Answer{.content = Framework::IO::ToBase64(encodedRecord)}, delay});
}

void TestGame::CutLine(bool cut) {
    isCut_ = cut;
    RelayServer::CutInMemory(cut);
}

void TestGame::DelayRelay(double seconds) { RelayServer::DelayInMemory(seconds); }

void TestGame::Silence(bool silent, bool hears) {
    isSilent_ = silent;
    hears_ = hears;
}

int TestGame::CountOf(const std::string& call) const { return static_cast<int>(std::ranges::count(calls_, call)); }

Http::Answer TestGame::Answer(const Http::Question& question) {
    const std::string& call = calls_.emplace_back(NameOf(question));
    // Runs before the queue is read, so a Fail or Delay made here can still meet this call.
    if (beforeCall) beforeCall(call);
    std::deque<Mishap>& waiting = mishaps_[call];
    // A cut goes before a silence, and both before the queue, whose mishaps stay for later calls.
    if (isCut_) return BrokenLine();
    // This answer stays unready even when the silence ends, and the service doesn't learn of the
    // call.
    if (isSilent_ && !hears_) return {.ready = [] { return false; }};
    if (isSilent_) {
        Http::Answer answer = web_(question);
        answer.ready = [this] { return !isSilent_; };
        return answer;
    }
    if (waiting.empty()) return web_(question);

    const Mishap mishap = waiting.front();
    waiting.pop_front();
    Http::Answer answer = mishap.answer ? *mishap.answer : web_(question);
    // Counted from the moment of the call: at 10 seconds, a delay of 2.5 makes the answer ready at
    // 12.5, and a delay of 0 at once.
    const double due = player_.clock.runningSeconds + mishap.delay;
    answer.ready = [this, due] { return player_.clock.runningSeconds >= due; };
    return answer;
}

} // namespace Olvex::Testing
