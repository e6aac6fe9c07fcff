// The program olvex-faults: starts the game while one of its file operations fails.
#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <map>
#include <thread>

#include "app/DataFolder.h"
#include "content/Content.h"
#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/ScratchFolder.h"
#include "framework/text/Localization.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "servers/Servers.h"
#include "tests/Program.h"
#include "tests/SharedValues.h"
#include "tests/faults/Disk.h"
#include "tests/player/FirstHour.h"
#include "tests/player/StoredValues.h"

using namespace Olvex;
using namespace Olvex::Faults;
using Game::GameSaver;
using Game::SaveGame;
namespace fs = std::filesystem;

namespace {

constexpr const char* Help = R"(olvex-faults [OPTION]...
A game starts with its servers, as ./play does, until it and the web service have saved the player: one of rank 30, and
one who is new. In each start another operation on their files fails, the disk is full from there on, or all is killed.
Then the next start must have all that he owned.
  --every N    only each N-th operation
  --jobs N     so many games at once; else one for each core
  --only KIND  "error", "full" or "kill"
  --at N       only this operation; what the game logs is shown
With OLVEX_SWEEP set (./test --sweep) it is each operation, on all cores.
)";

struct Options {
    int every = 1;
    int at = -1;
    size_t jobs = std::thread::hardware_concurrency();
    std::vector<Mishap> kinds = {Mishap::Error, Mishap::Full, Mishap::Kill};
};

Options Parse(Testing::Words& words) {
    Options options;
    for (std::string word; words.Take(word);) {
        if (word == "--every") {
            options.every = std::stoi(words.TakeValue());
        } else if (word == "--jobs") {
            options.jobs = std::stoul(words.TakeValue());
        } else if (word == "--at") {
            options.at = std::stoi(words.TakeValue());
        } else if (word == "--only") {
            const std::string kind = words.TakeValue();
            const auto name =
                std::ranges::find_if(MishapNames, [&](std::string_view each) { return each.find(kind) != each.npos; });
            if (name == std::end(MishapNames)) throw Engine::ArgumentError("no such fault");
            options.kinds = {static_cast<Mishap>(name - std::begin(MishapNames))};
        } else {
            throw Engine::ArgumentError("no such option");
        }
    }
    if (Testing::Sweeps()) options.every = Options{}.every, options.jobs = Options{}.jobs;
    return options;
}

// ---- One start, in a process of its own ----

struct Outcome {
    bool isDone = false;                         // whether the game and the servers have saved
    int operations[std::size(MishapNames)] = {}; // at which each fault makes a difference
    char words[400] = "";                        // the error message, if the start was given up
};

// Starts the game and its servers like the program does. Answers over the network would take real time, so the game
// then asks the same web service within the process. If nothing can be saved, the player is asked again and again.
void Start(Outcome& outcome, double hours) {
    constexpr double Longest = 200; // seconds of game time
    App::DataFolder folder;
    Servers::Running();
    folder.EndSetUp();
    Testing::Player player;
    Testing::TestGame game(player);
    player.clock.utc += Engine::TimeSpan::FromHours(hours);
    bool isLate = false;
    player.afterFrame = [&] {
        if (isLate || player.clock.runningSeconds < Longest) return;
        isLate = true;
        player.patience = 0;
        player.WaitUntil([] { return false; }, "all is saved"); // throws with a description of the screen
    };
    Testing::FirstHour(game, player).StartUp();

    GameSaver::SaveNow(true);
    player.WaitUntil([] { return !GameSaver::isDirty() && !SaveGame::myInstance()->savingBusy(); }, "all is saved");
    outcome.isDone = true;
    for (size_t kind = 0; kind < std::size(MishapNames); ++kind) {
        outcome.operations[kind] = Disk::CountOf(static_cast<Mishap>(kind));
    }
    Disk::Mend();
    Engine::World::Current().End();
}

void Prepare(Outcome& outcome) {
    Servers::Running(); // makes the keys
    Testing::Player player;
    Testing::TestGame game(player);
    game.Prepare({.rank = 30, .cash = 12'345, .gold = 678, .hasArmy = true});
    game.OpenMenu();
    GameSaver::SaveNow(true);
    player.WaitUntil([] { return !GameSaver::isDirty() && !SaveGame::myInstance()->savingBusy(); }, "all is saved");
    outcome.isDone = true;
    Engine::World::Current().End();
}

void Describe(Outcome& outcome, const std::string& words) {
    outcome.words[words.copy(outcome.words, sizeof outcome.words - 1)] = 0;
}

pid_t Fork(const std::string& folder, bool isSilent, Outcome& outcome, const std::function<void()>& run) {
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child != 0) return child;
    if (isSilent) {
        const int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDOUT_FILENO);
        dup2(nowhere, STDERR_FILENO);
    }
    setenv("GAME_DATA", folder.c_str(), 1);
    Engine::Files::setDocumentsFolder(folder + "/Documents");
    Engine::Display::SetSize(1280, 720);
    Framework::Localization::setSelectedLanguage(Framework::Language::English);
    try {
        run();
    } catch (const std::exception& error) {
        Describe(outcome, error.what());
    }
    std::fflush(nullptr);
    _exit(0);
}

// The player's money and experience, and the levels of his units and weapons.
std::map<std::string, int64_t> OwnedIn(const std::string& folder) {
    Engine::Files::setPersistentFolder(folder);
    Engine::Preferences::Reload();
    std::map<std::string, int64_t> owned;
    for (const auto& [place, value] : Testing::StoredValues()) {
        const bool isOwned = std::ranges::any_of(std::array{"/XP", "PUI/Cash", "PUI/Golds", "/Tier", "Level"},
                                                 [&](const char* end) { return place.ends_with(end); });
        if (isOwned) owned[place] = std::stoll(value);
    }
    return owned;
}

std::string LossIn(const std::string& before, const std::string& now) {
    std::string loss;
    const std::map<std::string, int64_t> old = OwnedIn(before);
    std::map<std::string, int64_t> owned = OwnedIn(now);
    for (const auto& [place, value] : old) {
        if (owned[place] < value) loss += place + " ";
    }
    return loss;
}

// ---- All of them ----

struct Trial {
    bool isNew = false; // whether the player is new
    Mishap mishap = Mishap::None;
    int at = 0;
    Outcome* outcomes = nullptr; // the results of the start with the fault, and of the next one
    std::string folder;
    bool hadFault = false;
};

class Trials {
public:
    explicit Trials(const Options& options) : options_(options) {}

    bool RunAll() {
        const std::string veteran = folder_.path() + "/Veteran", nobody = folder_.path() + "/Nobody";
        fs::create_directories(veteran);
        fs::create_directories(nobody);
        Outcome& prepared = Testing::MakeSharedValues<Outcome>(1).front();
        Await(Fork(veteran, false, prepared, [&] { Prepare(prepared); }));
        if (!prepared.isDone) throw Engine::InvalidOperation(std::string("no player: ") + prepared.words);
        for (const bool isNew : {false, true}) Add(isNew, CountOperations(isNew));
        while (!running_.empty() || next_ < trials_.size()) {
            if (next_ < trials_.size() && running_.size() < options_.jobs) {
                Begin(trials_[next_++]);
            } else {
                End();
            }
        }
        PrintSum();
        return isFine_;
    }

private:
    static int Await(pid_t child) {
        int status = 0;
        waitpid(child, &status, 0);
        return status;
    }

    std::string MakeFolder(bool isNew) {
        const std::string folder = folder_.path() + "/" + std::to_string(1'000'000 + ++folders_);
        fs::copy(folder_.path() + (isNew ? "/Nobody" : "/Veteran"), folder, fs::copy_options::recursive);
        return folder;
    }

    const Outcome& CountOperations(bool isNew) {
        Outcome& outcome = Testing::MakeSharedValues<Outcome>(1).front();
        const std::string folder = MakeFolder(isNew);
        Await(Fork(folder, false, outcome, [&] {
            Disk::Watch(folder);
            Start(outcome, 1);
        }));
        if (!outcome.isDone) throw Engine::InvalidOperation(std::string("no start: ") + outcome.words);
        std::cout << (isNew ? "A new player" : "A player of rank 30") << ": " << outcome.operations[0]
                  << " operations on files from the start to the first save" << std::endl;
        return outcome;
    }

    void Add(bool isNew, const Outcome& sound) {
        for (const Mishap mishap : options_.kinds) {
            const int operations = sound.operations[static_cast<size_t>(mishap)];
            for (int at = std::max(options_.at, 0); at < operations; at += options_.every) {
                trials_.push_back({isNew, mishap, at});
                if (options_.at >= 0) break;
            }
        }
    }

    void Begin(Trial& trial) {
        const bool isFirst = !trial.outcomes;
        if (isFirst) {
            trial.outcomes = Testing::MakeSharedValues<Outcome>(2).data();
            trial.folder = MakeFolder(trial.isNew);
        }
        const bool isSilent = options_.at < 0;
        running_[Fork(trial.folder, isSilent, trial.outcomes[isFirst ? 0 : 1], [&] {
            if (isFirst) {
                Disk::Watch(trial.folder, trial.mishap, trial.at);
                Start(trial.outcomes[0], 1);
            } else {
                Return(trial);
            }
        })] = &trial;
    }

    // Checks the save that the player finds, and the one made after that.
    void Return(Trial& trial) const {
        const auto check = [&] {
            const std::string loss = trial.isNew ? "" : LossIn(folder_.path() + "/Veteran", trial.folder);
            if (!loss.empty()) throw Testing::Stuck("he has less than before: " + loss);
        };
        check();
        Start(trial.outcomes[1], 2);
        trial.outcomes[1].isDone = false;
        check();
        trial.outcomes[1].isDone = true;
    }

    void End() {
        int status = 0;
        Trial& trial = *running_.extract(wait(&status)).mapped();
        if (!trial.hadFault) {
            trial.hadFault = true;
            NoteFault(trial, status);
            return Begin(trial);
        }
        fs::remove_all(trial.folder);
        if (trial.outcomes[1].isDone && status == 0) return;
        Tell(trial, "the next start has not got him: " + std::string(trial.outcomes[1].words));
    }

    void NoteFault(const Trial& trial, int status) {
        const bool wasKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (status != 0 && !(wasKilled && trial.mishap == Mishap::Kill)) Tell(trial, "the game has crashed");
        std::string words = trial.outcomes[0].words;
        for (size_t at; (at = words.find(trial.folder)) != words.npos;) words.erase(at, trial.folder.size() + 1);
        const std::string outcome = trial.outcomes[0].isDone ? "went on" : wasKilled ? "was killed" : words;
        ++outcomes_[std::string(MishapNames[static_cast<size_t>(trial.mishap)]) + ": " + outcome];
    }

    void Tell(const Trial& trial, const std::string& what) {
        isFine_ = false;
        std::cout << "FAULT: after " << MishapNames[static_cast<size_t>(trial.mishap)] << " at operation " << trial.at
                  << " of a " << (trial.isNew ? "new" : "known") << " player " << what << std::endl;
    }

    void PrintSum() const {
        std::cout << trials_.size() << " starts with a fault, each with another one behind it:\n";
        for (const auto& [outcome, count] : outcomes_) std::cout << "  " << count << " x " << outcome << "\n";
        std::cout << std::flush;
    }

    const Options& options_;
    const Engine::ScratchFolder folder_{"olvex-faults"};
    int folders_ = 0;
    std::vector<Trial> trials_;
    size_t next_ = 0;
    std::map<pid_t, Trial*> running_;
    std::map<std::string, int> outcomes_;
    bool isFine_ = true;
};

} // namespace

int main(int count, char** arguments) {
    return Testing::RunProgram(count, arguments, Help, &Parse, [](const Options& options) {
        Content::Register();
        return Trials(options).RunAll();
    });
}
