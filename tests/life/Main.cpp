// The program olvex-life: plays the career of a typical player through the screens, beginning with an empty data
// folder.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iostream>

#include "app/career/Career.h"
#include "content/Content.h"
#include "content/catalogue/Pace.h"
#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/text/NumberText.h"
#include "framework/text/Localization.h"
#include "game/app/startup/Lessons.h"
#include "game/database/GameDatabase.h"
#include "game/net/AccountCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/Program.h"
#include "tests/SharedValues.h"
#include "tests/life/OwnServers.h"
#include "tests/life/Regular.h"
#include "tests/player/TestGame.h"

using namespace Olvex;
using namespace Olvex::Life;
using Engine::NumberText::Format;
namespace fs = std::filesystem;

namespace {

constexpr const char* Help = R"(olvex-life [SEED] [OPTION]...
A regular player begins with an empty data folder, and plays through the screens, day after day. After each evening it
prints where he stands, and (in brackets) what Pace.tsv plans for his rank. It ends with the first fault: an error or
a warning in the log, money that no screen has told of, or a save, a service and screens that disagree.
  --rank N       until he has this rank; else 18
  --from N       begins in the morning after he has reached this rank. Until then no battle is played, but each brings
                 what is planned
  --days N       no longer than that
  --open         never closes the game: between two sittings he puts the phone away
  --compare      plays his life twice, without and with --open: he has to own the same after each sitting. For that
                 each battle is won at once, chance depends only on the hour, and no start brings gifts
  --devices      takes phone and tablet by turns. With --compare, the other life is played on one phone: all that the
                 game has saved must be the same, apart from a short list, and starts bring gifts
  --battles      also prints each ranked battle and mission, and how far his assignments are
  --servers      runs the servers as the game's program does, the web service on a thread of its own
  --data FOLDER  goes on from the last fine run there, and keeps each that follows; a faulty one is played again
)";

// Game time is measured in seconds from the first start, which is at noon on day 1; the three
// values below are hours of the day.
constexpr double Hour = 3600;
constexpr double FirstStart = 12;
constexpr double Morning = 8, Evening = 19;

struct Options {
    uint64_t seed = 1;
    int rank = 18;
    int firstRank = 0; // 0: begins as a new player
    int days = 1000;
    bool staysOpen = false;
    bool hasTwoDevices = false;
    bool compares = false;
    bool comparesDevices = false; // and not a closed game with an open one
    bool tellsBattles = false;
    bool hasOwnServers = false;
    std::string data; // empty: a folder that is deleted at the end
};

// A word that is no option is read as the seed, so a mistyped option ends in an exception of
// std::stoull.
Options Parse(Testing::Words& words) {
    Options options;
    for (std::string word; words.Take(word);) {
        if (word == "--rank") {
            options.rank = std::stoi(words.TakeValue());
        } else if (word == "--from") {
            options.firstRank = std::stoi(words.TakeValue());
        } else if (word == "--days") {
            options.days = std::stoi(words.TakeValue());
        } else if (word == "--open") {
            options.staysOpen = true;
        } else if (word == "--devices") {
            options.hasTwoDevices = true;
        } else if (word == "--compare") {
            options.compares = true;
        } else if (word == "--battles") {
            options.tellsBattles = true;
        } else if (word == "--servers") {
            options.hasOwnServers = true;
        } else if (word == "--data") {
            options.data = words.TakeValue();
        } else {
            options.seed = std::stoull(word);
        }
    }
    return options;
}

// ---- The data folder. A run is played in a copy, which takes its place when all went well ----

class DataFolder {
public:
    // Kept is created at once, though empty, because BeginRun copies it before anything was ever
    // kept.
    explicit DataFolder(const std::string& path) : path_(path) {
        if (path.empty()) path_ = scratch_.emplace("olvex-life").path();
        fs::create_directories(path_ / "Kept");
    }

    // Throws away what a faulty run has left, so each run starts from the last fine one. IsFine
    // calls this before the fork, and the child inherits the folders set here.
    void BeginRun() const {
        fs::remove_all(path_ / "Run");
        fs::copy(path_ / "Kept", path_ / "Run", fs::copy_options::recursive);
        Engine::Files::setPersistentFolder(path_ / "Run");
        Engine::Files::setDocumentsFolder(path_ / "Run/Documents");
    }
    // Within a run, before the game starts. The first time, the other device knows what this one does. The service's
    // files stay.
    static void ChangeDevice() {
        const fs::path own = Engine::Preferences::file(), other = own.string() + "_Other";
        const bool isFirst = !fs::exists(other);
        if (isFirst) fs::copy(own, other);
        // Three renames swap the two files: the current one steps aside, the other takes its name,
        // and the first then becomes the other.
        fs::rename(own, own.string() + "_");
        fs::rename(other, own);
        fs::rename(own.string() + "_", other);
        Engine::Preferences::Reload();
        // Comes after the swap, so the new device loses the copied ID while the old one's file
        // keeps it.
        if (isFirst) Engine::Preferences::Delete("DEVICEID");
    }
    // The diary is written as its plain bytes, so it may hold no strings, pointers or containers
    // that own memory. It goes into Run first, so that the rename brings the diary and the game's
    // files into Kept together.
    void Keep(const Diary& diary) const {
        std::ofstream(path_ / "Run/Diary", std::ios::binary).write(reinterpret_cast<const char*>(&diary), sizeof diary);
        fs::remove_all(path_ / "Kept");
        fs::rename(path_ / "Run", path_ / "Kept");
    }
    // Without a file the diary stays as it is, which means a new career. The bytes make sense only
    // in the same layout, so a file of another size is refused.
    void Read(Diary& diary) const {
        const fs::path file = path_ / "Kept/Diary";
        if (!fs::exists(file)) return;
        if (fs::file_size(file) != sizeof diary) throw Engine::InvalidOperation("another version has played there");
        std::ifstream(file, std::ios::binary).read(reinterpret_cast<char*>(&diary), sizeof diary);
    }

    std::vector<std::string> goods() const { // what NoteGoods has written
        std::ifstream file(path_ / "Kept/Goods");
        std::vector<std::string> lines;
        for (std::string line; std::getline(file, line);) lines.push_back(line);
        return lines;
    }

private:
    std::optional<Engine::ScratchFolder> scratch_; // used if no folder was given
    fs::path path_;
};

// ---- His sittings ----

using Play = void (Regular::*)();

// Day 1 at 12 gives 0. Day 2 at 8 gives (24 + 8 - 12) * 3600 = 72,000 seconds, and day 2 at 19
// gives 111,600.
double StartOf(int day, double hour) { return ((day - 1) * 24 + hour - FirstStart) * Hour; }

// On the first day he plays once, on all others twice.
bool IsDayOver(const Diary& diary) { return diary.sittings % 2 == 1; }

// Passes the phone's time until the service has given him an ID. SkipTo needs this because he
// never plays the first day, which includes the boot camp.
void SignUp(App::Phone& phone) {
    ZubClient::RequestNewId call;
    while (!call.done()) phone.Pass(1);
    Game::Profile& profile = Game::SaveGame::profile();
    profile.userId = profile.player()->userId = call.result();
    Game::Lessons::PassBootCamp();
}

// Leaves him with all that he has earned and bought until then, and with the day's two sittings behind him.
void SkipTo(int rank, Diary& diary) {
    App::Career career(rank, diary.seed);
    const Content::Pace& reached = career.At(rank);
    diary.firstRank = diary.rank = rank;
    diary.day = static_cast<int>(reached.day);
    diary.battles = static_cast<int>(reached.battles);
    // An odd number means that the day is over: day 5 gives 9 sittings, and BeginNext goes on with
    // the morning of day 6.
    diary.sittings = 2 * diary.day - 1;
    // Regular::NoteRanks counts down to the first rank that has a day. This entry stops it here,
    // so the ranks below don't get a wrong date.
    diary.ranks.at(static_cast<size_t>(rank)).day = diary.day;
    // The next sitting's Purse starts from these amounts. If they differed from the game's, it
    // would see a change that no screen has told of.
    diary.cash = Game::GameDatabase::instance()->GetCurrencyCount(Game::CurrencyType::Cash);
    diary.gold = Game::GameDatabase::instance()->GetCurrencyCount(Game::CurrencyType::Gold);
    SignUp(career.phone());
    career.phone().CloseGame();
}

struct Sitting {
    Play play;
    double start; // the earliest, in seconds since the game was first opened
};

// Sets the diary's day for the sitting that follows, and depends on the number of sittings alone:
// 1 gives the morning of day 2, 2 its evening, 3 the morning of day 3. The page of the day is
// cleared only in the morning, as the evening adds to it.
Sitting BeginNext(Diary& diary) {
    if (diary.sittings == 0) return {&Regular::PlayFirstDay, 0};
    const bool isMorning = IsDayOver(diary);
    if (isMorning) diary.today = {};
    diary.day = 1 + (diary.sittings + 1) / 2;
    if (isMorning) return {&Regular::PlayMorning, StartOf(diary.day, Morning)};
    return {&Regular::PlayEvening, StartOf(diary.day, Evening)};
}

// ---- One run of the game, in a process of its own ----

class Run {
public:
    // Chance differs from run to run, but is the same when a faulty run is repeated: seed 3 after
    // 7 sittings gives 3007.
    explicit Run(Diary& diary)
        : diary_(diary), game_(player_, diary.seed * 1'000 + static_cast<uint64_t>(diary.sittings)) {
        player_.mindsWarnings = true;
        player_.clock.utc += Engine::TimeSpan::FromSeconds(diary.seconds);
        if (!diary.hasOwnServers) return;
        game_.hasOutsideServers = true;
        servers_.emplace(player_.clock);
    }

    void Sit(Play play) {
        Regular regular(game_, player_, diary_);
        if (servers_) {
            // Regular has set its own hook when it was made. That one is copied and still called
            // first; then the frame waits for the web service.
            player_.afterFrame = [this, usual = player_.afterFrame] {
                usual();
                servers_->AwaitAnswer();
            };
        }
        (regular.*play)();
        // The hook points to the Regular, which is destroyed at the end of this method.
        player_.afterFrame = {};
    }
    // The start counts from the first opening of the game, so the earlier runs and the time of
    // this one are taken off. If the last sitting ran past it, the next follows at once.
    void SleepUntil(double start) {
        const double seconds = start - diary_.seconds - player_.clock.runningSeconds;
        if (seconds > 0) game_.Sleep(seconds);
    }
    // The child process leaves through _exit, so the preferences have to be written here. The time
    // is added once, at the end, because until then the clock counts it.
    void End() {
        Engine::World::Current().End();
        Engine::Preferences::Flush();
        diary_.seconds += player_.clock.runningSeconds;
    }

private:
    Diary& diary_;
    Testing::Player player_;
    Testing::TestGame game_;
    // Declared last and so destroyed first, while the clock that it reads still exists.
    std::optional<OwnServers> servers_;
};

// Plays in a child process, so that each run gets fresh globals and a crash doesn't take this
// program along. The child's changes to the diary arrive here because PlayCareer puts it in shared
// memory.
bool IsFine(Diary& diary, const DataFolder& data, const std::function<void()>& play) {
    data.BeginRun();
    // Text still in a buffer would be copied by the fork and printed twice.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        GTEST_FLAG_SET(throw_on_failure, true);
        bool isFine = true;
        try {
            Engine::Display::SetSize(1280, 720);
            Framework::Localization::setSelectedLanguage(Framework::Language::English);
            play();
        } catch (const std::exception& fault) {
            std::cout << "FAULT on day " << diary.day << ": " << fault.what() << std::endl;
            isFine = false;
        }
        std::fflush(nullptr);
        // Leaves without the exit handlers and static destructors inherited from the parent. That
        // also skips the usual flush, hence the one before.
        _exit(isFine ? 0 : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status)) std::cout << "FAULT on day " << diary.day << ": the game has crashed" << std::endl;
    // Both a crash and a fault that the child has reported end here, and Kept remains as it was.
    if (status != 0) return false;
    data.Keep(diary);
    return true;
}

// ---- What is printed ----

void PrintHead() {
    std::printf("%4s %6s %9s %5s %6s %10s %10s %8s %3s %12s %11s %7s %9s %11s\n", "day", "rank", "cash", "gold",
                "medals", "weapon", "units", "battles", "won", "XP", "cash", "length", "missions", "assignments");
}

void PrintDay(const Diary& diary, const Content::Pace& plan) {
    const Diary::Page& today = diary.today;
    const auto beside = [](double value, double planned) { return Format("{0:F0} ({1:F0})", value, planned); };
    // At least 1, so a day without battles shows averages of 0 and doesn't divide by zero.
    const double battles = std::max(today.battles, 1);
    std::printf("%4d %6d %9ld %5ld %6d %10s %10s %8d %3d %12s %11s %5.0f s %7d/%d %11d\n", diary.day, diary.rank,
                diary.cash, diary.gold, diary.medals, beside(diary.mainWeapon, plan.mainWeapon).c_str(),
                beside(diary.unitLevel, plan.unitLevel).c_str(), today.battles, today.wins,
                beside(today.battleXp / battles, plan.xp).c_str(),
                beside(today.battleCash / battles, plan.cash).c_str(), today.battleSeconds / battles, today.missionWins,
                today.missions, today.assignments);
    std::fflush(stdout);
}

void PrintMilestones(const Diary& diary, const Content::PaceTable& plan) {
    for (const Content::Pace& planned : plan.milestones()) {
        if (planned.rank <= static_cast<float>(diary.firstRank)) continue;
        const Diary::Milestone& reached = diary.ranks.at(static_cast<size_t>(planned.rank));
        // Day 0 marks a rank that he hasn't reached. Ending here relies on a plan that lists its
        // ranks in rising order.
        if (reached.day == 0) break;
        const std::string when = planned.minute > 0 ? Format("minute {0} ({1:F0})", reached.minute, planned.minute)
                                                    : Format("day {0} ({1:F0})", reached.day, planned.day);
        std::printf("Rank %.0f: %s, after %d battles (%.0f)\n", planned.rank, when.c_str(), reached.battles,
                    planned.battles);
    }
}

// Prints how often each thing was done. False if a full career lacks one of them.
bool PrintDeeds(const Diary& diary, bool isFull) {
    bool isFine = true;
    std::printf("On his way:");
    for (size_t i = 0; i < diary.deeds.size(); ++i) {
        std::printf(" %d %s%s", diary.deeds[i], DeedNames[i], i + 1 < diary.deeds.size() ? "," : "\n");
        isFine &= diary.deeds[i] > 0 || !isFull;
    }
    if (!isFine) std::printf("FAULT: something has never come\n");
    return isFine;
}

bool PlayCareer(const Options& options, const DataFolder& data) {
    const Content::PaceTable plan;
    Diary& diary = Testing::MakeSharedValues<Diary>(1).front();
    diary.seed = options.seed;
    // Reading replaces the whole diary, so a continued career keeps the seed it began with. The
    // options are set afterwards, since otherwise the kept ones would win.
    data.Read(diary);
    diary.tellsBattles = options.tellsBattles;
    diary.hasOwnServers = options.hasOwnServers;
    diary.staysOpen = options.staysOpen;
    diary.isCompared = options.compares;
    diary.getsGifts = options.comparesDevices;

    PrintHead();
    // The first day has one sitting and the others two, so 3 days are over after 5.
    const auto isOver = [&] { return diary.sittings >= 2 * options.days - 1 || diary.rank >= options.rank; };
    const auto sit = [&](Run& run, Play play) {
        run.Sit(play);
        ++diary.sittings;
        if (IsDayOver(diary)) PrintDay(diary, plan.At(diary.rank));
    };
    // With the game left open, all sittings share one process. Leave doesn't close the game then,
    // so it is closed here, and the folder is kept once for the whole career.
    const auto playOn = [&] {
        Run run(diary);
        while (!isOver()) {
            const Sitting next = BeginNext(diary);
            run.SleepUntil(next.start);
            sit(run, next.play);
        }
        run.Sit(&Regular::CloseGame);
        run.End();
    };
    bool isFine = true;
    if (options.firstRank > 0 && diary.sittings == 0) {
        isFine = IsFine(diary, data, [&] { SkipTo(options.firstRank, diary); });
    }
    if (isFine && diary.staysOpen) isFine = IsFine(diary, data, playOn);
    while (isFine && !isOver()) {
        const Sitting next = BeginNext(diary);
        // The game is closed in between, so time simply jumps. If the last sitting ran past the
        // start, the later time stays.
        diary.seconds = std::max(diary.seconds, next.start);
        isFine = IsFine(diary, data, [&] {
            // Before the first sitting there are no preferences to copy.
            if (options.hasTwoDevices && diary.sittings > 0) DataFolder::ChangeDevice();
            Run run(diary);
            sit(run, next.play);
            run.End();
        });
    }
    PrintMilestones(diary, plan);
    // PrintDeeds stands first so that the deeds are printed even after a fault. All of them are
    // demanded only from a career played from the beginning up to rank 18.
    return PrintDeeds(diary, isFine && diary.firstRank == 0 && diary.rank >= 18) && isFine;
}

// Whether both are dates of the same minute. A start takes a little longer on a device that has to catch up.
bool AreAlmostEqual(const std::string& one, const std::string& two) {
    constexpr int64_t Oldest =
        5'200'000'000'000'000'000; // a number this large is a date, as DateTime::toBinary gives it
    const auto first = Engine::NumberText::TryParse<int64_t>(one), second = Engine::NumberText::TryParse<int64_t>(two);
    return first && second && std::min(*first, *second) > Oldest &&
           std::abs(*first - *second) < Engine::TimeSpan::FromMinutes(1).ticks();
}

// Each line is a name, a tab and a value, or only a name.
bool AreAlike(const std::vector<std::string>& usual, const std::vector<std::string>& other) {
    // A multimap, because a name may occur more than once. Gold, a tab and 50 become the name Gold
    // with the value 50; a line without a tab gets an empty value.
    const auto sort = [](const std::vector<std::string>& lines) {
        std::multimap<std::string, std::string> values;
        for (const std::string& line : lines) {
            const size_t end = std::min(line.find('\t'), line.size());
            values.emplace(line.substr(0, end), line.substr(std::min(end + 1, line.size())));
        }
        return values;
    };
    constexpr int MostLines = 60; // all others may follow from these
    // Starts at 1 if the usual life has written nothing, since two empty lists would otherwise
    // pass as alike.
    int differences = usual.empty();
    const auto tell = [&](const char* who, const auto& line) {
        if (++differences <= MostLines) std::printf("  only %s: %s %s\n", who, line.first.c_str(), line.second.c_str());
    };
    const auto one = sort(usual), two = sort(other);
    auto a = one.begin(), b = two.begin();
    // Walks through both sorted lists at once. If the names differ, the smaller one is missing on
    // the other side, and only its list moves on. With equal names and different values, both
    // lines are told and both lists move on.
    while (a != one.end() || b != two.end()) {
        const bool isSame = a != one.end() && b != two.end() && a->first == b->first;
        if (isSame && (a->second == b->second || AreAlmostEqual(a->second, b->second))) {
            ++a, ++b;
            continue;
        }
        const bool isFirst = b == two.end() || (a != one.end() && a->first <= b->first);
        const bool isSecond = a == one.end() || (b != two.end() && b->first <= a->first);
        if (isFirst) tell("usually", *a++);
        if (isSecond) tell("here   ", *b++);
    }
    if (differences > 0) std::printf("FAULT: he doesn't own the same\n");
    return differences == 0;
}

bool PlayAll(const Options& options) {
    Content::Register();
    if (!options.compares) return PlayCareer(options, DataFolder(options.data));
    Options usual = options, other = options;
    if (Testing::Sweeps()) usual.days = other.days = options.days + 9;
    // If two devices were asked for, the usual life loses them, and both lives are marked as a
    // comparison of devices. Otherwise the other life differs by staying open.
    usual.comparesDevices = other.comparesDevices = std::exchange(usual.hasTwoDevices, false);
    other.staysOpen = !other.hasTwoDevices;
    const DataFolder first(""), second("");
    return PlayCareer(usual, first) && PlayCareer(other, second) && AreAlike(first.goods(), second.goods());
}

} // namespace

int main(int count, char** arguments) { return Testing::RunProgram(count, arguments, Help, &Parse, &PlayAll); }
