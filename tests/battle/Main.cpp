// The program olvex-battles: the scripted commander plays battles with given seeds.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <random>
#include <thread>

#include "content/models/scenery/Scenery.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/drawing/Window.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/PictureFile.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/SoundMixer.h"
#include "engine/storage/Files.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "tests/Program.h"
#include "tests/SharedValues.h"
#include "tests/battle/Modes.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/battle/Practice.h"
#include "tests/battle/Tally.h"
#include "tests/battle/Trial.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Content::Practice;

namespace {

constexpr const char* Help = R"(olvex-battles FIRST [LAST] [OPTION]...
Plays the seeds from FIRST to LAST, each in a process of its own, and prints a line for each and the figures of all.
A seed decides the armies and decks, the end of the map, and what no option says.
  --rank N           of both sides; else from 3 to 70, and what is won is also told for each five ranks
  --map NAME         one of those below
  --mode NAME        ranked, as without it; solo, heroic, boss or invasion; or any
  --unit ID          both sides have one army, but one has this unit for a sibling: its wins are counted
  --tolls            tells what each kind of enemy unit does to the player's commander
  --sitting N        so many battles in a row for each seed, with the streaks that come of them
  --jobs N           so many seeds at once; else one for each core
  --window           shows the battle
  --pictures FOLDER  writes a picture of it in every second
  --sound FOLDER     writes what is heard of each seed into a WAV file
The maps: )";

// Some defaults mean that nothing was asked for: with rank 0 or BattleScene::Random, Play derives
// the value from the seed, and with unit 0 no unit is on trial.
struct Options {
    uint32_t first = 0;
    uint32_t last = 0;
    int rank = 0;
    BattleScene map = BattleScene::Random;
    std::string mode = "ranked";
    uint8_t unit = 0;
    size_t sitting = 1;
    size_t jobs = std::thread::hardware_concurrency();
    bool window = false;
    bool tolls = false;
    std::string pictures;
    std::string sound;
};

// The position of the name becomes the value of the enum, so BattleSceneNames and BattleScene must
// keep the same order.
BattleScene MapNamed(const std::string& name) {
    const auto found = std::ranges::find(BattleSceneNames, name);
    if (found == std::end(BattleSceneNames)) throw ArgumentError("no such map: " + name);
    return static_cast<BattleScene>(found - BattleSceneNames);
}

void Set(Options& options, const std::string& name, const std::string& value) {
    if (name == "--rank") {
        options.rank = std::stoi(value);
    } else if (name == "--map") {
        options.map = MapNamed(value);
    } else if (name == "--mode") {
        Modes::Choose(options.mode = value, 0); // throws for an unknown mode
    } else if (name == "--unit") {
        options.unit = static_cast<uint8_t>(std::stoi(value));
    } else if (name == "--sitting") {
        options.sitting = std::stoul(value);
    } else if (name == "--jobs") {
        options.jobs = std::stoul(value);
    } else if (name == "--pictures") {
        options.pictures = value;
    } else if (name == "--sound") {
        options.sound = value;
    } else {
        throw ArgumentError("no such option: " + name);
    }
}

Options Parse(Olvex::Testing::Words& words) {
    Options options;
    std::vector<uint32_t> seeds;
    for (std::string word; words.Take(word);) {
        if (word == "--window") {
            options.window = true;
        } else if (word == "--tolls") {
            options.tolls = true;
        } else if (word.starts_with("--")) {
            Set(options, word, words.TakeValue());
        } else {
            seeds.push_back(static_cast<uint32_t>(std::stoul(word)));
        }
    }
    // A single seed is both first and last. Of more than two only the outer ones count, so 1 5 9
    // plays the seeds from 1 to 9. Without any seed, at throws.
    options.first = seeds.at(0);
    options.last = seeds.back();
    // PlayAll relies on this: with no jobs it would wait for a child that it never started, and
    // with a sitting of 0 a crashed seed would have no outcome to mark.
    if (options.last < options.first || options.jobs == 0 || options.sitting == 0)
        throw ArgumentError("nothing to play");
    return options;
}

// ---- One seed ----

// The game draws its next frame when a full second has passed.
void Photograph(GlPainter& painter, const std::string& folder) {
    const uint64_t frame = Time::frame();
    if (painter.drawsScreen) {
        std::vector<ByteColor> pixels(size_t(Display::width()) * size_t(Display::height()));
        painter.ReadScreen(pixels);
        // Adding 1000 and cutting off the first digit pads the number with zeros: frame 120 gives
        // 1002 and so 002.png, and the files sort by time.
        Files::Write(folder + "/" + std::to_string(1000 + frame / 60).substr(1) + ".png",
                     PictureFile::EncodePng(pixels, Display::width(), Display::height(), false));
    }
    // Set one frame ahead: the call at frame 59 asks for the screen, and the one at frame 60 reads
    // it, writes 001.png and clears the flag again.
    painter.drawsScreen = frame % 60 == 59;
}

// Records the sounds of a battle as the player hears them.
class Recorder {
public:
    Recorder() { Sound::setAudible(true); }
    ~Recorder() { Sound::setAudible(false); }

    void Frame() {
        const auto frames = static_cast<size_t>(Sound::outputRate() * PlayedBattle::FrameSeconds);
        stretch_.assign(2 * frames, 0);
        mixer_.Listen();
        mixer_.Mix(stretch_);
        // Stretches the range from -1 to 1 over 16 bits: 0.5 gives 16383.5, which is rounded to
        // 16384.
        for (const float value : stretch_) heard_.values.push_back(static_cast<int16_t>(std::lround(value * 32'767)));
    }

    void Write(const std::string& file) const { SoundFile::Write(file, heard_); }

private:
    SoundMixer mixer_{Sound::outputRate()};
    std::vector<float> stretch_;
    Samples heard_{.channels = 2, .rate = Sound::outputRate()};
};

// Chosen at random. Modes and ranks follow from the seed in cycles, and would always meet the same maps otherwise.
BattleScene MapOf(uint32_t seed) {
    const std::vector<BattleScene> maps = Olvex::Content::Scenery::Maps();
    // A new generator for each call makes the map depend on the seed alone, not on what was drawn
    // before.
    return maps[std::mt19937(seed)() % maps.size()];
}

// Invasion is asked first, so a battle that is both counts as Invasion. Fight reads dailyMission
// only if the answer is Mission.
Outcome::Kind KindOfBattle() {
    using enum Outcome::Kind;
    return BattleManager::isInvasion() ? Invasion : BattleManager::isDailyMission() ? Mission : Ranked;
}

// Plays the next battle and prints a line about it.
Outcome Fight(PlayedBattle& battle, const std::string& title) {
    const Referee& referee = battle.referee;
    battle.WaitForStart();
    Outcome outcome{.kind = KindOfBattle(), .rank = Practice::rank, .isFarEnd = BattleManager::switchSide};
    if (outcome.kind == Outcome::Kind::Mission) outcome.mission = BattleManager::dailyMission->battleType();
    const std::optional<std::string> result = battle.Finish();

    const GameBoard& board = *GameBoard::instance();
    // Without a result the battle never ended, which makes it unclean even if the referee found no
    // fault.
    outcome.isClean = result && referee.faults().empty();
    outcome.isWon = board.results.isLocalPlayerWon;
    outcome.sawOvertime = referee.sawOvertime();
    outcome.seconds = referee.battleSeconds();
    outcome.xp = static_cast<float>(board.currentState.xp - board.preState.xp);
    outcome.cash = static_cast<float>(board.results.totalCashReward());
    outcome.hitsToKill = referee.hitsToKill().value_or(0);

    // The text is put together first and written in one go, because several processes may be
    // printing to the same output.
    std::ostringstream lines;
    lines << title << (outcome.isFarEnd ? ", far end, " : ", near end, ") << std::lround(outcome.seconds) << " s"
          << (outcome.sawOvertime ? " with overtime" : "") << ", sum " << std::hex << referee.checksum() << ". "
          << result.value_or("FAULT: it never ended") << "\n";
    for (const std::string& fault : referee.faults()) lines << "  FAULT in " << title << ": " << fault << "\n";
    std::cout << lines.str() << std::flush;
    return outcome;
}

// Plays one battle for each entry in `outcomes`.
void Play(uint32_t seed, const Options& options, std::span<Outcome> outcomes) {
    // Seeds 0, 1, 2 and 3 get the ranks 3, 32, 61 and 22. As 29 and 68 have no common factor, the
    // seeds from 0 to 67 meet each rank from 3 to 70 once.
    const int rank = options.rank > 0 ? options.rank : 3 + static_cast<int>(seed * 29 % 68);
    Practice::map = options.map == BattleScene::Random ? MapOf(seed) : options.map;
    const std::string mode = Modes::Choose(options.mode, seed);
    const bool countsOpponentsWins = options.unit != 0 && !PutOnTrial(options.unit, seed);

    std::optional<Window> window;
    std::optional<OffScreen> offScreen;
    PlayedBattle battle(seed, rank, PlayedBattle::Armies::MadeUp);
    std::optional<TollKeeper> keeper;
    if (options.window) {
        window.emplace("Olvex");
        battle.afterFrame = [&] { window->Show(); };
    } else if (!options.pictures.empty()) {
        std::filesystem::create_directories(options.pictures);
        offScreen.emplace().painter().drawsScreen = false;
        battle.afterFrame = [&] { Photograph(offScreen->painter(), options.pictures); };
    }

    std::optional<Recorder> recorder;
    if (!options.sound.empty()) {
        recorder.emplace();
        // show is a copy of the earlier callback, taken before the assignment replaces it. Calling
        // battle.afterFrame from in here instead would never end. The copy is empty if there is
        // neither a window nor a folder for pictures.
        battle.afterFrame = [&, show = battle.afterFrame] {
            if (show) show();
            recorder->Frame();
        };
    }

    const std::string title = "seed " + std::to_string(seed) + ", " + mode + ", rank " + std::to_string(rank) + ", " +
                              std::string(BattleSceneNames[static_cast<size_t>(Practice::map)]);
    // The last link of the chain: a frame is shown or photographed, then recorded, then watched.
    // keeper is captured by reference, so the frame goes to the one that the loop below has put in
    // place.
    battle.afterFrame = [&, others = battle.afterFrame] {
        if (others) others();
        keeper->Watch();
    };
    for (Outcome& outcome : outcomes) {
        // Must come before Fight, whose frames use keeper. A new one for each battle keeps the
        // tolls of a sitting apart.
        keeper.emplace();
        outcome = Fight(battle, title);
        outcome.tolls = keeper->tolls();
        // If the opponent's wins are counted, a battle lost by the player becomes a win: false ^
        // true is true. Otherwise the value stays as it is.
        outcome.isWon ^= countsOpponentsWins;
        battle.referee.TurnPage();
    }
    // The recorder isn't renewed between battles, so one file holds the whole sitting.
    if (recorder) {
        std::filesystem::create_directories(options.sound);
        recorder->Write(options.sound + "/" + std::to_string(seed) + ".wav");
    }
}

void PlayInAFolderOfItsOwn(uint32_t seed, const Options& options, std::span<Outcome> outcomes) {
    const ScratchFolder folder("olvex-battle");
    folder.Use();
    Play(seed, options, outcomes);
}

bool AreClean(std::span<const Outcome> outcomes) { return std::ranges::all_of(outcomes, &Outcome::isClean); }

// ---- Many ----

bool PlayAll(const Options& options) {
    const size_t seeds = size_t{options.last - options.first} + 1;
    // The children fill this after the fork and the parent reads it when they have ended. In
    // ordinary memory each child would write to a copy of its own, and the results would be lost.
    const std::span<Outcome> outcomes = Olvex::Testing::MakeSharedValues<Outcome>(seeds * options.sitting);
    // With a sitting of 3, index 2 has the outcomes 6 to 8, so no two children write to the same
    // ones.
    const auto outcomesOf = [&](uint32_t index) { return outcomes.subspan(index * options.sitting, options.sitting); };

    std::map<pid_t, uint32_t> running; // a process's id -> the index of its seed
    // Starts children until as many run as there are jobs, then waits for one to end before it
    // starts another. It is over when every seed has been started and no child is left.
    for (uint32_t next = 0; next < seeds || !running.empty();) {
        if (next < seeds && running.size() < options.jobs) {
            const pid_t child = fork();
            if (child == 0) {
                // The child must return here, or it would go on with the loop and fork children of
                // its own. It returns true even after faults, because those reach the parent
                // through isClean; any status but 0 is taken for a crash.
                PlayInAFolderOfItsOwn(options.first + next, options, outcomesOf(next));
                return true;
            }
            running[child] = next++;
            continue;
        }
        int status = 0;
        // wait returns whichever child ends first, and taking it out of running frees its place
        // for the next seed.
        const uint32_t index = running.extract(wait(&status)).mapped();
        if (status == 0) continue;
        // One unclean outcome is enough to make AreClean fail for the whole run, so marking the
        // last of the sitting will do.
        outcomesOf(index).back().isClean = false;
        std::cout << "  FAULT in seed " << options.first + index << ": it crashed" << std::endl;
    }
    PrintTally(std::cout, outcomes);
    if (options.tolls) {
        std::vector<Tolls> tolls;
        std::ranges::transform(outcomes, std::back_inserter(tolls), &Outcome::tolls);
        PrintTolls(std::cout, tolls);
    }
    return AreClean(outcomes);
}

bool PlayOne(const Options& options) {
    std::vector<Outcome> outcomes(options.sitting);
    PlayInAFolderOfItsOwn(options.first, options, outcomes);
    return AreClean(outcomes);
}

} // namespace

int main(int count, char** arguments) {
    const std::string help = Help + Join({std::begin(BattleSceneNames) + 1, std::end(BattleSceneNames)}, ", ") + "\n";
    return Olvex::Testing::RunProgram(count, arguments, help, &Parse, [](const Options& options) {
        // A single seed is played in this process, without a fork and without a tally.
        return options.first == options.last ? PlayOne(options) : PlayAll(options);
    });
}
