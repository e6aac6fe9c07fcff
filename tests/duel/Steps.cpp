#include "tests/duel/Steps.h"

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
    device.Say(SaveGame::profile().userId());
    const std::string other = device.Hear();
    ZubClient::MakeFriends call(other, SaveGame::profile().userId());
    device.player.WaitUntil([&] { return call.done(); }, "they are friends");
}

} // namespace

void BeginAsFriends(Device& device, const std::string& name) {
    Begin(device, name);
    BecomeFriends(device);
}

void GoHome(Device& device) {
    while (!Menu().isAtRestOn(Menu().startPage.get())) {
        device.player.PressBack();
        device.player.Wait(0.5);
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

// ---- Into a battle, and through it ----

void SendInvitation(Device& device, bool equalSettings) {
    device.player.Tap("Friends page/Play");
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

} // namespace Olvex::Duel
