// olvex-soak tests the game with players who tap at random. Their connection breaks again and again, and their games
// are killed and started again.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <fstream>
#include <iostream>
#include <thread>

#include "content/Content.h"
#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/ScratchFolder.h"
#include "framework/text/Localization.h"
#include "tests/Program.h"
#include "tests/SharedValues.h"
#include "tests/soak/Run.h"

using namespace Olvex;
using namespace Olvex::Soak;

namespace {

constexpr const char* Help = R"(olvex-soak FIRST [LAST] [OPTION]...
Each seed from FIRST to LAST is a prepared player of rank 10, 30, 70 or 1, who taps, swipes and presses back at random,
in the menus and in battles of all kinds. Meanwhile the line to the service is cut, slowed and mended, and the game is
killed, mostly while he buys, is given or lends something; days may pass until he starts it again. It ends with the
first fault: a crash, an error in the log, a screen without a way on, a start that doesn't lead to the main page or has
something else than the book allows, which notes beside the game what he was told to have paid and got.
  --deeds N  of each player; else 2,000
  --kills N  of his game; else 5
  --hours N  he plays so long by the game's clock, with a good line and unkilled; the memory that the game has at the
             end is held against that at half-time
  --jobs N   so many players at once; else one for each core
  --tell     prints each deed before it is done, and what he has by it
)";

struct Options {
    uint32_t first = 0;
    uint32_t last = 0;
    // The standard library may return 0 here if it can't tell the number of cores. Parse() then
    // throws, unless --jobs gives another number.
    size_t jobs = std::thread::hardware_concurrency();
    Plan plan;
};

Options Parse(Testing::Words& words) {
    Options options;
    std::vector<uint32_t> seeds;
    for (std::string word; words.Take(word);) {
        if (word == "--deeds") {
            options.plan.deeds = std::stoi(words.TakeValue());
        } else if (word == "--kills") {
            options.plan.kills = std::stoi(words.TakeValue());
        } else if (word == "--hours") {
            options.plan.hours = std::stod(words.TakeValue());
        } else if (word == "--jobs") {
            options.jobs = std::stoul(words.TakeValue());
        } else if (word == "--tell") {
            options.plan.tells = true;
        } else {
            // Whatever isn't a known option is taken for a seed, so a mistyped option makes stoul
            // throw.
            seeds.push_back(static_cast<uint32_t>(std::stoul(word)));
        }
    }
    // With a single seed, first and last are the same. Without one, at() throws.
    options.first = seeds.at(0);
    options.last = seeds.back();
    // Each kill gets an equal part of the deeds, 400 for 2,000 deeds and 5 kills, and its moment
    // is drawn with a modulo by that part. With fewer deeds than kills the part would be 0.
    if (options.last < options.first || options.jobs == 0 || options.plan.deeds < options.plan.kills) {
        throw Engine::ArgumentError("nothing to do");
    }
    return options;
}

// ---- One run of one player's game ----

void PlayRun(const Plan& plan, Life& life) {
    Engine::Display::SetSize(1280, 720);
    Framework::Localization::setSelectedLanguage(Framework::Language::English);
    Testing::Player player;
    // Each start has its own seed, such as 7002 for the third start of player 7, so that it
    // doesn't repeat the previous one but can itself be repeated.
    Testing::TestGame game(player, life.seed * 1'000 + static_cast<uint32_t>(life.runs));
    // Takes up the calendar where the last start left it, with the absence since then.
    player.clock.utc += Engine::TimeSpan::FromSeconds(life.seconds);
    Run run(plan, life, player, game);
    plan.hours > 0 ? run.MeasureMemory() : run.Play();
    // A run that is killed or throws doesn't get here. The next start then finds the files as they
    // were at that moment.
    Engine::World::Current().End();
    Engine::Preferences::Flush();
}

// Each run gets a process of its own, so that it can be killed like a real game. Only the parent
// returns from here. What the child writes into `life` must reach the parent, so it has to lie in
// shared memory.
pid_t StartRun(const Plan& plan, Life& life, const std::string& folder) {
    // Text still in the buffer would be copied into the child and printed twice.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child != 0) return child;
    Engine::Files::setPersistentFolder(folder);
    Engine::Files::setDocumentsFolder(folder + "/Documents");
    bool isFine = true;
    try {
        // An exception must not leave this function in the child, because it would go on into the
        // child's copy of the parent's loop.
        PlayRun(plan, life);
    } catch (const std::exception& fault) {
        std::cout << "FAULT: " << fault.what() << std::endl;
        isFine = false;
    }
    isFine &= !testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed();
    std::fflush(nullptr);
    // The child holds copies of the parent's objects, such as the scratch folder, and must not run
    // their destructors. _exit doesn't flush either, hence the call before it.
    _exit(isFine ? 0 : 1);
}

// ---- All players ----

// The seconds until the player starts the game again. Half of the times this is at once, otherwise within ten days.
// While a deal with the web service is open, it is always at once.
double Absence(const Life& life) {
    if (life.isWaiting) return 0;
    constexpr uint32_t Longest = 10 * 24 * 3'600;
    // The count of starts has already gone up for the run that has just ended. The same seed thus
    // always gives the same absences.
    std::mt19937 chance(life.seed * 1'000 + static_cast<uint32_t>(life.runs));
    return chance() % 2 == 0 ? 0 : chance() % Longest;
}

// A life is taken from waiting_ into running_ while its process lives. AwaitRun() then puts it
// back, or drops it when the player is done or has failed.
class Players {
public:
    explicit Players(const Options& options) : options_(options), plan_(options.plan) {
        plan_.screens = folder_.path() + "/Screens";
        uint32_t seed = options.first;
        for (Life& life : lives_) {
            life.seed = seed++;
            waiting_.push_back(&life);
        }
    }

    // After a fault no more runs are started.
    bool PlayAll() {
        // After a fault the loop goes on only until the runs still under way have ended.
        while (!running_.empty() || (isFine_ && !waiting_.empty())) {
            if (isFine_ && !waiting_.empty() && running_.size() < options_.jobs) {
                Life& next = *waiting_.front();
                waiting_.pop_front();
                // The folder is named after the seed alone, so that the next start of this player
                // finds his save and his book.
                running_[StartRun(plan_, next, folder_.path() + "/" + std::to_string(next.seed))] = &next;
            } else {
                AwaitRun();
            }
        }
        PrintSum();
        return isFine_;
    }

private:
    void AwaitRun() {
        int status = 0;
        // There must be a running child here, or wait() would fail. PlayAll() sees to that: it
        // comes here only if nobody may be started or all jobs, at least one, are taken.
        Life& life = *running_.extract(wait(&status)).mapped();
        ++life.runs;
        life.seconds += Absence(life);
        // Run::Kill() raises SIGKILL, so this signal is a planned end, while any other one is a
        // crash. The kill is counted here, because the child can do nothing after it.
        const bool wasKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (wasKilled) ++life.kills;
        if (status != 0 && !wasKilled) {
            isFine_ = false;
            PrintFault(life, WIFSIGNALED(status));
        } else if (life.isOver) {
            PrintLife(life);
        } else {
            // He was killed, or his game has quit before all deeds were done. He goes to the
            // front, so that players already begun are finished before new ones start.
            waiting_.push_front(&life);
        }
    }

    void PrintFault(const Life& life, bool hasCrashed) const {
        std::cout << "That was seed " << life.seed << " in start " << life.runs << " after " << life.deeds << " deeds"
                  << (hasCrashed ? ": the game has crashed" : "") << ". To see it again:\n  olvex-soak " << life.seed
                  << " --deeds " << plan_.deeds << " --kills " << plan_.kills;
        if (plan_.hours > 0) std::cout << " --hours " << plan_.hours;
        std::cout << " --tell" << std::endl;
    }

    static void PrintLife(const Life& life) {
        std::cout << "Seed " << life.seed << ", rank " << life.rank() << ": " << life.deeds << " deeds in "
                  << std::lround(life.seconds / 86'400) << " days, " << life.battles << " battles, " << life.runs
                  << " starts, " << life.kills << " kills" << std::endl;
    }

    void PrintSum() const {
        // Each run notes a screen when it first sees it, so the file names many screens
        // repeatedly.
        std::set<std::string> screens;
        std::ifstream file(plan_.screens);
        for (std::string screen; std::getline(file, screen);) screens.insert(screen);
        int64_t deeds = 0, kills = 0;
        for (const Life& life : lives_) {
            deeds += life.deeds;
            kills += life.kills;
        }
        std::cout << deeds << " deeds and " << kills << " kills on " << screens.size() << " screens:";
        for (const std::string& screen : screens) std::cout << "\n  " << screen;
        std::cout << std::endl;
    }

    const Options& options_;
    Plan plan_;
    const Engine::ScratchFolder folder_{"olvex-soak"}; // contains a folder for each player's game
    // Both ends count, so seeds 5 to 8 make 4 lives. The difference is widened before 1 is added,
    // so that the full range of seeds doesn't overflow to 0.
    const std::span<Life> lives_ = Testing::MakeSharedValues<Life>(size_t{options_.last - options_.first} + 1);
    std::deque<Life*> waiting_;
    std::map<pid_t, Life*> running_;
    bool isFine_ = true;
};

} // namespace

int main(int count, char** arguments) {
    return Testing::RunProgram(count, arguments, Help, &Parse, [](const Options& options) {
        // Done once before the first fork, so that each child inherits it.
        Content::Register();
        return Players(options).PlayAll();
    });
}
