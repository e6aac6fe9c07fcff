#include "tests/soak/Bookkeeper.h"

#include <iostream>

#include "engine/canvas/text/Label.h"
#include "framework/ui/pages/Dialog.h"
#include "game/battle/flow/BattleManager.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/menus/welcome/WelcomeDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/TestGame.h"

namespace Olvex::Soak {

using namespace Game;

void Bookkeeper::Look() {
    if (!SaveGame::myInstance() || !SaveGame::myInstance()->isDatabaseLoaded()) return;
    const Holdings now = Holdings::Now();
    const double played = SaveGame::profile().playerInfo()->stats.timePlayed();
    const bool hasSaved = std::exchange(lastSave_, played) != played;
    if (!std::exchange(hasBegun_, true)) return Compare(now);

    if (tells_ && now != last_) std::cout << "    " << now.DifferenceFrom(last_) << std::endl;
    if (tells_ && hasSaved) std::cout << "    (saved)" << std::endl;
    ReadGifts();
    ReadBoxes(now);
    last_ = now;
    // In a battle, each hit gives experience, but the game doesn't save for that. It is saved with the result.
    const bool hasNothingToSave = !GameSaver::isDirty() && !BattleManager::instance();
    // In the frame in which a battle is saved, soldiers may still hit each other afterwards. This experience isn't in
    // the save yet.
    const bool isBattleSaved = hasSaved && BattleManager::instance();
    const int64_t later = isBattleSaved ? now["XP"] - Testing::StoredProfile()->player()->xp() : 0;
    book.Look(now.With({{"XP", -later}}), hasSaved || hasNothingToSave);
}

void Bookkeeper::Compare(const Holdings& now) {
    const std::string fault = book.isOpen() ? book.FaultIn(now) : "";
    if (!fault.empty()) throw Testing::Stuck("The book says otherwise than this start. " + fault);
    if (!book.isSharing()) book.Open(now);
    found_ = last_ = now;
}

// The gifts of the welcome dialogs are given when the dialog is asked to open, even if it has to wait for another one.
void Bookkeeper::ReadGifts() {
    const GameMainMenu* menu = GameMainMenu::instance();
    if (!menu) return;
    const auto hasOpened = [this](const Framework::Dialog& dialog) {
        if (!dialog.isBusy()) read_.erase(dialog.id());
        return dialog.isBusy() && read_.insert(dialog.id()).second;
    };
    const WelcomBackDialog& welcome = *menu->startUpDialogs->welcomBack;
    if (hasOpened(welcome)) {
        book.Name("the welcome gift",
                  {{"gold", NumberIn(welcome.gold->text())}, {"cash", NumberIn(welcome.cash->text())}});
        book.Confirm();
    }
    if (hasOpened(*menu->dailyVIPWarcards)) {
        book.Name("the day's cards", {{"cards", std::ssize(menu->dailyVIPWarcards->cards)}});
        book.Confirm();
    }
}

// A box counts as the player's until he has the part from it, or the cash if he didn't need the part.
void Bookkeeper::ReadBoxes(const Holdings& now) {
    const int64_t taken = last_["boxes"] - now["boxes"];
    if (taken <= 0 || book.isDealing()) return;
    book.Name("a loot box", {{"boxes", -taken}, {"parts", taken}, {"cash", now.CashForParts(last_)}});
    book.Confirm();
}

} // namespace Olvex::Soak
