// olvex-battles: the scripted commander plays seeded battles of Practice.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <thread>

#include "content/practice/Practice.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/drawing/Window.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/PictureFile.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "game/battle/flow/BattleManager.h"
#include "tests/battle/PlayedBattle.h"

using namespace Engine;

namespace {

constexpr const char* Help = R"(olvex-battles FIRST [LAST] [OPTION]...
Plays the seeds from FIRST to LAST, each in a process of its own, and prints a line for each.
  --rank N           of both sides; else each seed has its own, from 3 to 70
  --window           shows the battle
  --pictures FOLDER  writes a picture of it in every second
)";

struct Options {
    uint32_t first = 0;
    uint32_t last = 0;
    int rank = 0;
    bool window = false;
    std::string pictures;
};

Options Parse(std::span<char* const> arguments) {
    Options options;
    std::vector<uint32_t> seeds;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string word = arguments[i];
        const bool hasValue = i + 1 < arguments.size();
        if (word == "--window") {
            options.window = true;
        } else if (word == "--rank" && hasValue) {
            options.rank = std::stoi(arguments[++i]);
        } else if (word == "--pictures" && hasValue) {
            options.pictures = arguments[++i];
        } else {
            seeds.push_back(static_cast<uint32_t>(std::stoul(word)));
        }
    }
    options.first = seeds.at(0);
    options.last = seeds.back();
    return options;
}

// The next frame is drawn when a second is full.
void Photograph(GlPainter& painter, const std::string& folder) {
    const uint64_t frame = Time::frame();
    if (painter.drawsScreen) {
        std::vector<ByteColor> pixels(size_t(Display::width()) * size_t(Display::height()));
        painter.ReadScreen(pixels);
        Files::Write(folder + "/" + std::to_string(1000 + frame / 60).substr(1) + ".png",
                     PictureFile::EncodePng(pixels, Display::width(), Display::height(), false));
    }
    painter.drawsScreen = frame % 60 == 59;
}

bool Play(uint32_t seed, const Options& options) {
    const int rank = options.rank > 0 ? options.rank : 3 + static_cast<int>(seed * 29 % 68);
    std::optional<Window> window;
    std::optional<OffScreen> offScreen;
    Olvex::Content::Practice::map = static_cast<Olvex::Game::BattleScene>(1 + seed % 6);
    PlayedBattle battle(seed, rank);
    if (options.window) {
        window.emplace("Olvex");
        battle.afterFrame = [&] { window->Show(); };
    } else if (!options.pictures.empty()) {
        std::filesystem::create_directories(options.pictures);
        offScreen.emplace().painter().drawsScreen = false;
        battle.afterFrame = [&] { Photograph(offScreen->painter(), options.pictures); };
    }

    battle.WaitForStart();
    const bool isFarEnd = Olvex::Game::BattleManager::switchSide;
    const std::optional<std::string> result = battle.Finish();
    const Referee& referee = battle.referee;
    std::ostringstream line;
    line << "seed " << seed << ", rank " << rank << (isFarEnd ? ", far end, " : ", near end, ")
         << std::lround(referee.battleSeconds()) << " s" << (referee.sawOvertime() ? " with overtime" : "") << ", sum "
         << std::hex << referee.checksum() << std::dec << ". " << result.value_or("FAULT: it never ended");
    if (referee.hitsToKill()) line << ". A rifleman takes " << *referee.hitsToKill() << " hits";
    line << "\n";
    for (const std::string& fault : referee.faults()) line << "  FAULT in seed " << seed << ": " << fault << "\n";
    std::cout << line.str() << std::flush;
    return result && referee.faults().empty();
}

int PlayInAFolderOfItsOwn(uint32_t seed, const Options& options) {
    std::string folder = std::filesystem::temp_directory_path() / "olvex-battle-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    Files::setPersistentFolder(folder);
    Files::setDocumentsFolder(folder + "/Documents");
    const bool isClean = Play(seed, options);
    std::filesystem::remove_all(folder);
    return isClean ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) {
    Options options;
    try {
        options = Parse({arguments + 1, arguments + count});
    } catch (const std::exception&) {
        std::cerr << Help;
        return 2;
    }
    if (options.first == options.last) return PlayInAFolderOfItsOwn(options.first, options);

    std::map<pid_t, uint32_t> running;
    int failures = 0;
    for (uint32_t next = options.first; next <= options.last || !running.empty();) {
        if (next <= options.last && running.size() < std::thread::hardware_concurrency()) {
            const pid_t child = fork();
            if (child == 0) return PlayInAFolderOfItsOwn(next, options);
            running[child] = next++;
            continue;
        }
        int status = 0;
        const uint32_t seed = running.extract(wait(&status)).mapped();
        if (WIFSIGNALED(status)) std::cout << "  FAULT in seed " << seed << ": it crashed" << std::endl;
        failures += status != 0;
    }
    std::cout << failures << " with faults" << std::endl;
    return failures > 0;
}
