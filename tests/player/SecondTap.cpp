#include "tests/player/SecondTap.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iostream>

#include <gtest/gtest.h>

#include "engine/canvas/controls/Selectable.h"
#include "engine/storage/Files.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/player/Player.h"
#include "tests/player/Sight.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

constexpr double Pauses[] = {0.15, 0.5}; // in seconds, between the two taps
constexpr double Aftermath = 3;           // in seconds, until all that the taps have begun is over

constexpr const char* Names[] = {"cash", "gold", "dogtags", "invasion dogtags", "skirmishes", "cards", "battles"};
using Belongings = std::array<int64_t, std::size(Names)>;

int64_t CountCards() { // with those in the deck
    const Warcards& cards = *Warcards::instance();
    int64_t count = cards.deckCount();
    for (const Ref<WarcardEntity>& card : cards.allCards()) count += card->count();
    return count;
}

// A search for an opponent or a battle that was given up counts as a lost battle.
int64_t CountBattles() {
    const GameMainMenu* menu = GameMainMenu::instance();
    const GameBoard* board = GameBoard::instance();
    return -((menu && menu->findOpponent->isInStack()) || (board && board->battleStatus == BattleStatus::Forfeit));
}

Belongings Own() {
    const GameDatabase& economy = *GameDatabase::instance();
    return {economy.GetCurrencyCount(CurrencyType::Cash),
            economy.GetCurrencyCount(CurrencyType::Gold),
            Dogtags::instance()->count(),
            InvasionDogtags::instance()->count(),
            Skirmishes::instance()->count(),
            CountCards(),
            CountBattles()};
}

// The files that the game has stored. A copy of the game changes them.
class KeptFiles {
public:
    KeptFiles() {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::persistentFolder())) {
            if (entry.is_regular_file()) contents_[entry.path()] = Files::ReadBytes(entry.path());
        }
    }
    // Writes into the same files, since the service has them open.
    void PutBack() const {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::persistentFolder())) {
            if (entry.is_regular_file() && !contents_.contains(entry.path())) std::filesystem::remove(entry.path());
        }
        for (const auto& [path, content] : contents_) {
            if (Files::Exists(path) && Files::ReadBytes(path) == content) continue;
            std::ofstream(path, std::ios::binary)
                .write(reinterpret_cast<const char*>(content.data()), std::ssize(content));
        }
    }

private:
    std::map<std::string, std::vector<uint8_t>> contents_;
};

// Runs a script in a copy of the game. None if it fails there.
std::optional<Belongings> After(const std::function<void()>& script) {
    static auto& answer = *static_cast<Belongings*>(
        mmap(nullptr, sizeof(Belongings), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    const KeptFiles files;
    std::fflush(nullptr);
    const pid_t copy = fork();
    if (copy == 0) {
        try {
            script();
            answer = Own();
        } catch (const std::exception& error) {
            std::cout << error.what() << std::endl;
            _exit(1);
        }
        _exit(0);
    }
    int status = 0;
    waitpid(copy, &status, 0);
    files.PutBack();
    return status == 0 ? std::optional(answer) : std::nullopt;
}

} // namespace

void TapAllTwice(Player& player, const std::string& name) {
    static std::set<std::string> tried;
    for (const Selectable* control : Shown<Selectable>()) {
        const std::string path = PathOf(control->object());
        const Rect area = AreaOf(control->object());
        const Graphic* foremost = Canvas::PickFromAll(area.center());
        if (!control->usable() || !foremost || foremost->object().FindAbove<Selectable>() != control) continue;
        if (!tried.insert(path).second && !path.ends_with(name)) continue;

        for (const float place : {0.5f, 0.88f}) { // the middle, and a price at the end
            if (place > 0.5f && area.width < 3 * area.height) continue;
            const Vector2 point(area.x + place * area.width, area.center().y);
            const std::optional<Belongings> once = After([&] {
                player.TapAt(point);
                player.Wait(Aftermath);
            });
            for (const double pause : Pauses) {
                const std::optional<Belongings> twice = After([&] {
                    player.TapAt(point);
                    player.Wait(pause);
                    player.TapAt(point);
                    player.Wait(Aftermath);
                });
                for (size_t i = 0; once && twice && i < std::size(Names); ++i) {
                    const int64_t cost = (*once)[i] - (*twice)[i];
                    if (cost <= 0) continue;
                    ADD_FAILURE() << "A second tap on " << path << " after " << pause << " s costs " << cost << " "
                                  << Names[i] << " (" << name << ")";
                }
            }
        }
    }
}

} // namespace Olvex::Testing
