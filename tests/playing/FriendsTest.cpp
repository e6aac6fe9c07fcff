#include "engine/objects/World.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::MPServer;

namespace {

std::string OwnId() { return SaveGame::profile().userId(); }

// The player has some friends and last opponents among the made-up players. One friend, Ann, is at the relay.
template <class Base>
class AmongFriends : public Base {
protected:
    Ref<Peer> ann;

    void Open(int friends = 7, int opponents = 3) {
        this->game.Prepare({.rank = 12, .hasArmy = true});
        ZubClient::SearchPlayer everybody("", 0, false, 0);
        WaitFor(everybody);
        for (const auto& each : everybody.result().users) {
            if (each.userId != OwnId()) others_.push_back(each.userId);
        }
        for (int i = 0; i < friends; ++i) {
            ZubClient::MakeFriends call(Id(i), OwnId());
            WaitFor(call);
        }
        for (int i = 0; i < opponents; ++i) SaveGame::profile().RegisterBattle(Id(friends + i));
        ann = &Peer::Join(Id(0));
        this->game.OpenMenu();
        this->player.Wait(5); // none is invited before
    }
    void OpenPage() {
        this->player.Tap("Friends");
        WaitForPage();
    }
    void WaitForPage() {
        this->player.WaitUntil([&] { return Menu().isAtRestOn(&Page()) && !Page().loading->active(); },
                               "the lists are there");
    }

    const std::string& Id(int index) const { return others_.at(static_cast<size_t>(index)); }
    static GameMainMenu& Menu() { return *GameMainMenu::instance(); }
    static PlayWithFriendsPage& Page() { return *Menu().playWithFriends; }

    void AnnInvites(InviteBattleMode mode = InviteBattleMode::FriendBattle) {
        ann->Send(InviteToBattleMSG{{.inviterId = Id(0),
                                     .invitedId = OwnId(),
                                     .inviterName = "Ann",
                                     .equalSettings = true,
                                     .battleMode = mode,
                                     .sceneId = BattleScene::Port},
                                    ServerControl::AppVersionManager::currentVersion()});
    }
    void AnnAnswers(InviteBattleAnswerMSG::InvittationResult result) {
        ann->Send(InviteBattleAnswerMSG{ann->Last<InviteToBattleMSG>(), result});
    }

private:
    template <class Call>
    void WaitFor(Call& call) {
        this->player.WaitUntil([&] { return call.done(); }, "the service has answered");
    }

    std::vector<std::string> others_;
};

using FriendsTour = AmongFriends<GameTour>;
using FriendsTest = AmongFriends<GameTest>;

} // namespace

TOUR(FriendsTour);

TEST_P(FriendsTour, ThePageAndItsDialogs) {
    Open();
    player.Look("Way");
    OpenPage();
    player.Look("Friends");
    player.Tap("LastBattles");
    player.Look("Last battles");
    player.Tap("Friends page/Friends");
    player.Tap("Friends page/Play");
    player.Look("Inviting");
    player.Tap("Battle invitation/Accept");
    player.WaitUntil([&] { return player.CanTap("Waiting for an answer/Cancel"); }, "the invitation is under way");
    player.Look("Waiting");
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Rejected);
    player.WaitUntil([&] { return player.CanTap(Texts::Ok()); }, "he hears of it");
    player.Look("Rejected");
    player.Tap(Texts::Ok());
    AnnInvites();
    player.WaitUntil([&] { return player.CanTap("Battle invitation/Accept"); }, "he is asked");
    player.Look("Invited");
}

} // namespace Olvex::Testing
