#include "tests/duel/Stories.h"

#include "engine/objects/World.h"
#include "game/battle/flow/GameBoard.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/Fighter.h"

namespace Olvex::Duel {

using namespace Game;
using Testing::Fighter;

namespace {

GameMainMenu& Menu() { return *GameMainMenu::instance(); }

// ---- In the menu ----

void Begin(Device& device, const std::string& name) {
    device.game.Prepare({.rank = 12, .hasArmy = true, .name = name});
    device.game.OpenMenu();
    device.player.Wait(5); // none is invited before
}

void OpenFriends(Device& device) {
    device.player.Tap("Main page/Friends");
    device.player.WaitUntil(
        [] { return Menu().isAtRestOn(Menu().playWithFriends.get()) && !Menu().playWithFriends->loading->active(); },
        "the friends are listed");
}

void BecomeFriends(Device& device) {
    device.Say(SaveGame::profile().userId());
    const std::string other = device.Hear();
    ZubClient::MakeFriends call(other, SaveGame::profile().userId());
    device.player.WaitUntil([&] { return call.done(); }, "they are friends");
}

// ---- Into a battle, and through it ----

void Invite(Device& device) {
    OpenFriends(device);
    device.player.Tap("Friends page/Play");
    device.player.Tap("Battle invitation/Accept");
}

void AcceptInvitation(Device& device) {
    device.player.Tap(Texts::MoreDetails());
    device.player.Tap("Battle invitation/Accept");
}

void Fight(Device& device, bool isHost) {
    device.player.patience = 90;
    Fighter fighter(device.player);
    fighter.Fight();
    device.player.WaitUntil([] { return GameBoard::instance(); }, "the board is there");
    const bool won = GameBoard::instance()->results.isLocalPlayerWon;
    device.Compare("who has won", won == isHost ? "the host" : "the guest");
    device.game.WaitForScene("MainMenu");
}

const std::vector<Story> Stories = {
    {"battle",
     {[](Device& ann) {
         Begin(ann, "Ann");
         BecomeFriends(ann);
         Invite(ann);
         Fight(ann, true);
     }},
     {[](Device& ben) {
         Begin(ben, "Ben");
         BecomeFriends(ben);
         AcceptInvitation(ben);
         Fight(ben, false);
     }}},
};

} // namespace

const std::vector<Story>& AllStories() { return Stories; }

} // namespace Olvex::Duel
