/*
 * Holds the steps that the duel tests share: getting a device into the menu, making friends, going
 * from there into a battle, and reading its outcome. The menu steps build on each other, from
 * Begin through friendship to an invitation, and each expects the page on which the one before it
 * ended. Where a step takes isHost, both devices call it and it picks the half for their role, or
 * turns the local view into one that reads the same on both.
 */
#include "tests/duel/Steps.h"

#include "engine/objects/Scene.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/flow/GameBoard.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Duel {

using namespace Game;

// ---- In the menu ----

void Begin(Device& device, const std::string& name) {
    device.game.Prepare({.rank = 12, .hasArmy = true, .name = name});
    device.game.OpenMenu();
    device.player.Wait(5); // invitations are accepted only after some seconds
}

namespace {

void BecomeFriends(Device& device) {
    // Both devices speak before they listen, so neither waits for an id that the other hasn't sent
    // yet.
    device.Say(SaveGame::profile().userId());
    const std::string other = device.Hear();
    ZubClient::MakeFriends call(other, SaveGame::profile().userId());
    // The call is answered while the game runs on, and it must live until then, since the
    // condition refers to it.
    device.player.WaitUntil([&] { return call.done(); }, "they are friends");
}

} // namespace

void BeginAsFriends(Device& device, const std::string& name) {
    Begin(device, name);
    BecomeFriends(device);
}

// After a battle the friends' page opens by itself, so the main page must have been at rest for a while.
void GoHome(Device& device) {
    // Five quiet looks in a row are needed, 2.5 seconds at 0.5 each; a single disturbed one starts
    // the count again.
    constexpr double Pause = 0.5, Rest = 2.5, Longest = 100; // seconds
    double rested = 0;
    for (double waited = 0; rested < Rest; waited += Pause) {
        if (waited > Longest) throw Testing::Stuck("He doesn't come home");
        // Outside the main menu's scene its pages aren't asked and nothing is pressed: the loop
        // just waits for the battle to end.
        const bool isInMenu = Engine::Scenes::active().name() == "MainMenu";
        rested = isInMenu && Menu().isAtRestOn(Menu().startPage.get()) ? rested + Pause : 0;
        // Closes whatever covers the main page: a message by its button if there is one, and
        // otherwise a page by going back.
        if (isInMenu && rested == 0) device.player.CanTap("Ok") ? device.player.Tap("Ok") : device.player.PressBack();
        device.player.Wait(Pause);
    }
}

void WaitForFriends(Device& device) {
    const auto isThere = [&] {
        // The message about the last battle's reward.
        if (device.player.CanTap("Transaction/Ok")) device.player.Tap("Transaction/Ok");
        return Menu().isAtRestOn(&Friends()) && !Friends().loading->active();
    };
    device.player.WaitUntil(isThere, "the friends are listed");
}

void OpenFriends(Device& device) {
    device.player.Tap("Main page/Friends");
    WaitForFriends(device);
}

// ---- Into a battle ----

void SendInvitation(Device& device, bool equalSettings) {
    device.player.Tap("Friends page/Play");
    // The switch is expected to be on when the dialog opens, so it is tapped only for unequal
    // settings.
    if (!equalSettings) device.player.Tap("Battle invitation/Equality");
    device.player.Tap("Battle invitation/Accept");
}

void Invite(Device& device, bool equalSettings) {
    OpenFriends(device);
    SendInvitation(device, equalSettings);
}

void AcceptInvitation(Device& device) {
    device.player.Tap(Texts::MoreDetails());
    device.player.Tap("Battle invitation/Accept");
}

// Both devices call this at the same time. The settings matter only on the host, as the guest just
// accepts what is offered.
void InviteToABattle(Device& device, bool isHost, bool equalSettings) {
    BeginAsFriends(device, isHost ? "Ann" : "Ben");
    isHost ? Invite(device, equalSettings) : AcceptInvitation(device);
}

void WaitForSearch(Device& device) {
    device.player.WaitUntil([] { return Menu().findOpponent->isInStack(); }, "the battle is prepared");
}

void LeaveTheSearch(Device& device) {
    device.player.PressBack();
    device.player.Tap("Leave the search/Yes");
}

// ---- In a battle, and after it ----

void Strike(Actor& victim, float damage) {
    // The damage goes through the victim's hit event, as a bullet from the player, instead of
    // changing the health directly.
    Framework::HitEventArgs hit(nullptr, nullptr, Framework::HitType::Bullet, Framework::HitSource::Player, nullptr);
    hit.setDamage(damage);
    victim.events()->RaiseHit(nullptr, hit);
}

std::string CommandersHealth(bool isHost) {
    const auto of = [&](bool host) {
        // CommanderOf takes whether the commander is this device's own. The host's is that only on
        // the host, so both devices put the host's health first and their texts can be compared.
        return std::to_string(std::lround(GameActorManager::CommanderOf(host == isHost)->health()->currentHealth()));
    };
    return of(true) + " and " + of(false);
}

std::string WhoWon(bool isHost) {
    const GameBoardResults& results = GameBoard::instance()->results;
    // Equal flags mean that both or neither have won.
    if (results.isLocalPlayerWon == results.isOpponentWon) return "nobody";
    // On the guest isHost is false, so a lost battle there gives false == false and names the
    // host, just as a won one does on the host.
    return results.isLocalPlayerWon == isHost ? "the host" : "the guest";
}

} // namespace Olvex::Duel
