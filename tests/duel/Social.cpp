/*
 * Plays two users through the menus: they become friends, chat, share a squad, and one gives the
 * other gold. Ann's part runs in one go, while Ben's is split: he quits after the friendship and
 * comes back once she has finished writing, so he has to load her messages. Every Say has its
 * Await on the other device, so a step that is moved or left out on one side leaves the other
 * waiting.
 */
#include "tests/duel/Social.h"

#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/objects/World.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/chat/ChatMessageItem.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/text/Texts.h"
#include "tests/duel/Steps.h"

namespace Olvex::Duel::Social {

using namespace Game;

namespace {

// All letters differ, so a message that is missing, doubled or out of order shows in the joined
// text.
const std::string Messages = "abcdefghijklmnopqrstuvwxy"; // 25 single letters: more messages than a room shows at once

// Replaces the text of the field.
void Enter(Device& device, const std::string& field, const std::string& text) {
    device.player.Tap(field);
    for (auto* each : Engine::World::Current().FindAll<Engine::InputField>()) {
        // Tapping the field starts the editing, and only the field being edited is emptied.
        // Otherwise the typed text would join what is already there.
        if (each->editing()) each->setText("");
    }
    device.player.Type(text);
}

void WaitForMessage(Device& device) {
    // The inbox is loaded again first, since the message was sent from the other device.
    MessageManager::instance()->Reload();
    device.player.WaitUntil([] { return MessageManager::instance()->count() > 0; }, "a message has come");
}

// ---- Friendship ----

void AskForFriendship(Device& device, const std::string& name) {
    OpenFriends(device);
    device.player.Tap("Find a friend");
    Enter(device, "Friend search/Wanted", name);
    device.player.Tap("Friend search/Search");
    device.player.Tap("Friend search/Invite");
    device.player.Wait(2); // the request is on its way
    device.player.Tap("Friend search/Close");
    // Said only after the invitation has had time to go out, because Ben looks for it as soon as
    // he hears this.
    device.Say("be my friend");
    device.Await("yes");
    // Refreshed twice: the first time brings up the answer, which has to be closed, and the second
    // time loads the list that is counted below.
    device.player.Tap("Friends page/Refresh");
    device.player.Tap(Texts::Ok()); // closes the message with the answer
    device.player.Wait(5);
    device.player.Tap("Friends page/Refresh");
    WaitForFriends(device);
    EXPECT_EQ(Friends().friends->count(), 1);
}

void AcceptFriendship(Device& device) {
    device.Await("be my friend");
    device.player.Tap("Main page/Friends");
    device.player.Tap(Texts::Accept());
    device.player.Wait(5);
    device.player.Tap("Friends page/Refresh");
    WaitForFriends(device);
    EXPECT_EQ(Friends().friends->count(), 1);
    // Said only when his own list shows the friendship, so Ann's refresh comes after it is
    // settled.
    device.Say("yes");
}

// ---- Talk ----

void Talk(Device& device) {
    // Each letter is sent as a message of its own, in alphabetical order, which PageBack expects.
    for (const char message : Messages) {
        device.player.Tap("Chat/Text");
        device.player.Type({message});
        device.player.Tap("Chat/Send");
    }
    device.player.Wait(1);
    device.Say("that is all");
}

std::string HeardMessages() {
    std::string texts;
    for (const Engine::Object* row : Friends().chat->content->object().children()) {
        // Rows that are hidden or about to be destroyed are left out, so the text holds only what
        // the list currently shows.
        if (row->active() && !row->doomed()) texts += row->Need<ChatMessageItem>().message().message;
    }
    return texts;
}

void PageBack(Device& device) {
    OpenFriends(device);
    device.player.WaitUntil([] { return !HeardMessages().empty(); }, "the latest messages come");
    // At first only the last 10 of the 25 messages are there: the text from index 15 on,
    // "pqrstuvwxy".
    EXPECT_EQ(HeardMessages(), Messages.substr(Messages.size() - 10));
    // Each drag may bring in older messages, and the pause gives them time to load. After 15 drags
    // it gives up, and the expectation below shows how far it got.
    for (int i = 0; i < 15 && HeardMessages() != Messages; ++i) {
        device.player.Drag({960, 450}, {960, 250});
        device.player.Wait(1.5);
    }
    EXPECT_EQ(HeardMessages(), Messages);
}

// ---- A squad, and a gift ----

void WaitForMembers(Device& device, int count) {
    const auto isComplete = [=] {
        // The members are counted only once the squad is loaded.
        return LeagueManager::squad()->isLoaded() && LeagueManager::squad()->members() == count;
    };
    device.player.WaitUntil(isComplete, std::to_string(count) + " are in the squad");
}

void FoundSquad(Device& device, const std::string& friendsName) {
    GoHome(device);
    device.player.Tap("Main page/Squad");
    device.player.Tap("CreateSquad");
    Enter(device, "New squad name", "Duellists");
    device.player.Tap("Found");
    // The squad must exist with its founder before anybody can be invited to it.
    WaitForMembers(device, 1);
    device.player.Tap("Head/Invite");
    Enter(device, "Invite player/Wanted", friendsName);
    device.player.Tap("Invite player/Search");
    device.player.Tap("Invite player/Invite");
    device.player.Wait(2);
    device.player.Tap("Invite player/Close");
    device.Say("join us");
    device.Await("I am in");
    // Ben has joined on his own device, so the squad is loaded afresh before two members are
    // awaited.
    LeagueManager::squad()->Reload();
    WaitForMembers(device, 2);
}

void JoinSquad(Device& device) {
    device.Await("join us");
    GoHome(device);
    // The invitation may arrive later than the word that it was sent, so the inbox is opened only
    // once it holds something.
    WaitForMessage(device);
    device.player.Tap("Main page/Inbox");
    device.player.Tap("Squad invitation/Accept");
    WaitForMembers(device, 2);
    device.Say("I am in");
}

void GiveGold(Device& device, const std::string& friendsName) {
    // Goes on from the squad's page, where FoundSquad has ended, and taps the friend among its
    // members.
    device.player.Tap(friendsName);
    device.player.Tap("User info/Gift");
    device.player.Tap("Gold2/Buy");
    device.player.Tap("Ok");
    device.player.Wait(2);
    device.Say("for you");
    device.Await("thanks");
}

void TakeGold(Device& device) {
    device.Await("for you");
    // Read before the gift is accepted, so that the check below sees only the gain: 500 would have
    // to become 660.
    const uint32_t before = GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold);
    WaitForMessage(device);
    device.player.Tap("Gift/Accept");
    device.player.Tap(Texts::Continue());
    EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold), before + 160);
    device.Say("thanks");
}

} // namespace

void MeetBen(Device& ann) {
    Begin(ann, "Ann Duellist");
    AskForFriendship(ann, "Ben Duellist");
    Talk(ann);
    FoundSquad(ann, "Ben Duellist");
    GiveGold(ann, "Ben Duellist");
}

void MeetAnn(Device& ben) {
    Begin(ben, "Ben Duellist");
    AcceptFriendship(ben);
    // He leaves right after the friendship, so that Ann writes while his game is closed.
    ben.Quit();
}

void ComeBackToAnn(Device& ben) {
    ben.Await("that is all");
    // Opens the menu without Begin, which would prepare his profile anew.
    ben.game.OpenMenu();
    PageBack(ben);
    JoinSquad(ben);
    TakeGold(ben);
}

} // namespace Olvex::Duel::Social
