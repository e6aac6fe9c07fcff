/*
 * Finds taps that do harm when repeated, by playing the same moment in two copies of the game,
 * with one tap and with two, and comparing what the player owns in the end. TapAllTwice chooses
 * the controls and points, After plays a script in a copy, and Own counts there. The copy hands
 * its counts back as text, in the order of Names, so a new count needs the same place in Names and
 * in Own.
 */
#include "tests/player/SecondTap.h"

#include <set>
#include <sstream>

#include <gtest/gtest.h>

#include "engine/canvas/controls/Selectable.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

constexpr double Pauses[] = {0.15, 0.5}; // in seconds, between the two taps
constexpr double Aftermath = 3;          // in seconds, until all that the taps have begun is over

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
    // Yields 0 or -1, because a loss has to lower the count like any other belonging: 0 after one
    // tap and -1 after two make a cost of 1. Without a menu or board, that part counts as no loss.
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

// What he owns after the script, which runs in a copy of the game.
Belongings After(TestGame& game, const std::function<void()>& script) {
    std::istringstream answer(game.InACopy([&] {
        script();
        std::ostringstream text;
        for (const int64_t each : Own()) text << each << " ";
        return text.str();
    }));
    // Counts that the answer lacks stay 0.
    Belongings owned{};
    for (int64_t& each : owned) answer >> each;
    return owned;
}

} // namespace

void TapAllTwice(TestGame& game, Player& player, const std::string& name) {
    // Lives as long as the process, so a control tried in one call is left out in later ones.
    static std::set<std::string> tried;
    for (const Selectable* control : Shown<Selectable>()) {
        const std::string path = PathOf(control->object());
        const Rect area = AreaOf(control->object());
        const Graphic* foremost = Canvas::PickFromAll(area.center());
        // Skips a control if its centre belongs to something else, such as a dialog in front,
        // which would get the tap instead.
        if (!control->usable() || !foremost || foremost->object().FindAbove<Selectable>() != control) continue;
        // The path is noted even if the name matches. An empty name ends every path, so it would
        // let each control through again.
        if (!tried.insert(path).second && !path.ends_with(name)) continue;

        for (const float place : {0.5f, 0.88f}) { // the middle, and a price at the end
            // A button of 300 by 80 is also tapped 264 pixels from its left side; one of 200 by 80
            // is too short for that.
            if (place > 0.5f && area.width < 3 * area.height) continue;
            const Vector2 point(area.x + place * area.width, area.center().y);
            for (const double pause : Pauses) {
                // Both scripts wait equally long, so what changes by time alone doesn't look like
                // a cost of the second tap.
                const auto ownedAfter = [&](bool tapsAgain) {
                    return After(game, [&] {
                        player.TapAt(point);
                        player.Wait(pause);
                        if (tapsAgain) player.TapAt(point);
                        player.Wait(Aftermath);
                    });
                };
                const Belongings once = ownedAfter(false), twice = ownedAfter(true);
                for (size_t i = 0; i < std::size(Names); ++i) {
                    const int64_t cost = once[i] - twice[i];
                    if (cost <= 0) continue;
                    ADD_FAILURE() << "A second tap on " << path << " after " << pause << " s costs " << cost << " "
                                  << Names[i] << " (" << name << ")";
                }
            }
        }
    }
}

} // namespace Olvex::Testing
