// Tests the chats: with one other player, and in the squad.
#include "content/menus/Screens.h"
#include "content/menus/chat/Chat.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/text/Text.h"
#include "framework/text/persian/Persian.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/chat/ChatMessageItem.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::MPServer;

namespace {

std::string OwnId() { return SaveGame::profile().userId(); }
GameMainMenu& Menu() { return *GameMainMenu::instance(); }

// A page with nothing but a chat.
template <class Base>
class Talking : public Base {
protected:
    using Base::game;
    using Base::player;

    // Has to run first in each test, because it sets the peer on which room() and the Say methods
    // rely. The service gives out the second id before the menu opens, and that id is then used to
    // join as Ann.
    void Open() {
        game.Prepare({.rank = 12});
        ZubClient::RequestNewId other;
        player.WaitUntil([&] { return other.done(); }, "the service names her");
        game.OpenMenu();
        player.patience = 20;
        ann = &Peer::Join(other.result());
        player.Wait(0.5);
    }

    // Keeps the new page in the field so that ShowPage and LeavePage act on the same one, and
    // hands back its body for the chat to go into.
    Object& MakePage() {
        auto [made, body] = Content::Menus::AddMenuPage(Menu(), "Chat page");
        page = &made;
        return body;
    }
    void ShowPage() {
        Menu().Show(page.get());
        player.Wait(1);
    }
    // The page stays in the field after the step back, so a later ShowPage brings up the same page
    // with the same chat.
    void LeavePage() {
        page->Back();
        player.Wait(1);
    }
    // The room is added before the page is shown, so the chat has a room from its first frame.
    void OpenChatWithAnn() {
        chat = &Content::Menus::AddUserChat(MakePage(), {});
        chat->AddRoom(room());
        ShowPage();
    }

    // Starts from the main page, so a test that is on another page has to go back before calling
    // it. It leaves the chat field unset, so Rows can't be used on this chat.
    std::string OpenSquadsChat() { // founds a squad; returns its id
        ZubClient::CreateNewSquad squad("Night Owls", 17, 0, false, "");
        player.WaitUntil([&] { return squad.done(); }, "the squad is founded");
        // The id is written into the profile here by hand, and this has to come before the reload,
        // which is to load the squad that was just founded.
        SaveGame::profile().player()->squadId = squad.result().squadId;
        LeagueManager::squad()->Reload();
        player.WaitUntil([] { return LeagueManager::squad()->isLoaded(); }, "it is loaded");
        player.Tap("Main page/Squad");
        player.Tap("Discuss");
        player.Wait(1);
        return squad.result().squadId;
    }

    // The id is built from both players' ids, so it can only be asked for after Open has set the
    // peer.
    std::string room() const { return TextMessageMSG::GetUserRoomId(OwnId(), ann->id); }

    void Say(const std::string& text) { Say(text, room(), RoomType::User); }
    // Sends over Ann's own line, not through the player's ClientManager. That is why the tests can
    // let her go on talking while the player is disconnected.
    void Say(const std::string& text, const std::string& roomId, RoomType type) {
        ann->Send(TextMessageMSG{.roomType = type, .senderName = "Ann", .roomId = roomId, .message = text});
        player.Wait(0.1);
    }
    // Both ends are included: 6 to 25 makes twenty messages, from "6!" to "25!".
    void SayNumbers(int from, int to) {
        for (int i = from; i <= to; ++i) Say(std::to_string(i) + "!");
    }

    // Every message is followed by a space, the last one too, so expected texts end with a space
    // and an empty chat gives an empty string. Rows that are inactive or doomed are still
    // children, but they don't count.
    std::string Rows() const { // the messages of all rows that exist, from the top
        std::string texts;
        for (const Object* row : chat->content->object().children()) {
            if (row->active() && !row->doomed()) texts += row->template Need<ChatMessageItem>().message().message + " ";
        }
        return texts;
    }
    // Screen heights grow upwards, so this pulls the list down by 300 pixels and brings older
    // messages into view. The wait leaves time for more of them to be fetched.
    void ScrollUp() {
        player.Drag({640, 550}, {640, 250});
        player.Wait(1.5);
    }

    Ref<Peer> ann;
    Ref<Framework::MenuPage> page;
    Ref<ChatHandler> chat;
};

using ChatTour = Talking<GameTour>;
using Chat = Talking<GameTest>;
TOUR(ChatTour);

} // namespace

TEST_P(ChatTour, TwoPlayersAndASquad) {
    Open();
    // Applied to the texts that are sent directly. The text that is typed into the field further
    // down is handed over as it stands.
    const auto persian = [](const char* text) { return Framework::Persian::Convert(text); };
    ZubClient::MakeFriends friends(OwnId(), ann->id);
    player.WaitUntil([&] { return friends.done(); }, "they are friends");
    player.Tap("Friends");
    player.Wait(2);
    // Five messages in turn, three from Ann and two from the player, short and long ones in both
    // scripts. The player's go straight through ClientManager, so the input field plays no part in
    // them.
    const auto talk = [&](const std::string& roomId, RoomType type) {
        Say("Hello! Shall we try the port tonight?", roomId, type);
        ClientManager::instance()->SendTextMessage(roomId, type,
                                                   persian("سلام! بله، ساعت نه آماده‌ام."));
        player.Wait(0.1);
        Say(persian("من تانک را می‌آورم و تو با تک‌تیراندازها از پشت "
                    "سنگرها پوشش بده؛ اگر فرمانده دشمن به سمت چپ دوید، "
                    "موشک‌اندازها را همان‌جا مستقر کن."),
            roomId, type);
        ClientManager::instance()->SendTextMessage(
            roomId, type,
            "Good. I keep my snipers behind the containers until his helicopter is down, and then we push on the left "
            "with everything that we have.");
        player.Wait(0.1);
        Say("See you there.", roomId, type);
        player.Wait(0.5);
    };
    talk(room(), RoomType::User);
    player.Tap("Chat/Text");
    player.Type(
        "و کارت‌ها را هم بیاور، چون بدون آن‌ها نمی‌توانیم از پل "
        "بگذریم!");
    player.Look("Friends");
    player.Tap("Chat/Text");
    player.Wait(0.5);
    player.Look("Typing");
    // OpenSquadsChat taps a button of the main page, so the friends page has to be left first.
    player.Tap("Friends page/Back");

    // The argument is evaluated before the first message is sent, so the squad's chat is already
    // open when the talk begins.
    talk(OpenSquadsChat(), RoomType::Squad);
    player.Look("Squad");
    game.CutLine(true);
    // The client takes a while to notice the cut. Only after that does opening the chat again show
    // how it looks without a line.
    player.WaitUntil([] { return !ClientManager::instance()->isConnected(); }, "the line is noticed to be cut");
    player.Tap("Members");
    player.Tap("Discuss");
    player.Tap(Texts::Ok());
    player.Look("Closed");
}

TEST_F(Chat, ThePlayerPagesBackThroughAllThatWasSaid) {
    Open();
    OpenChatWithAnn();
    SayNumbers(1, 5);
    LeavePage();
    ClientManager::instance()->Disconnect();
    player.Wait(1);
    // These twenty are said while the player is away, so his chat can only get them from the
    // service later.
    SayNumbers(6, 25);
    ClientManager::instance()->Connect();
    player.Wait(1);
    ShowPage();
    EXPECT_TRUE(player.Sees("25!"));
    // Only the newest ten are fetched at first: of 25 messages, those from 16 on.
    EXPECT_EQ(Rows(), "16! 17! 18! 19! 20! 21! 22! 23! 24! 25! ");

    // Stops as soon as the oldest loaded message is in view. Reaching it fetches ten more, so the
    // rows then begin at 16 - 10 = 6.
    for (int i = 0; i < 5 && !player.Sees("16!"); ++i) ScrollUp();
    EXPECT_TRUE(player.Sees("16!")) << "it stays in view when older ones come";
    EXPECT_TRUE(Rows().starts_with("6! ")) << Rows();
    for (int i = 0; i < 10 && !player.Sees("1!"); ++i) ScrollUp();
    // In the end each number must be there once and in order. This covers the seam between 1 to 5,
    // which came in while the page was open, and the later ones, which were fetched.
    std::string all;
    for (int i = 1; i <= 25; ++i) all += std::to_string(i) + "! ";
    EXPECT_EQ(Rows(), all);
}

TEST_F(Chat, WhatComesIntoAnotherRoomHidesNothingBeforeIt) {
    Open();
    SayNumbers(1, 12);
    // A second room in which nothing is said. It is the one on show while messages arrive in Ann's
    // room.
    const std::string silent = TextMessageMSG::GetUserRoomId(OwnId(), "1000199");
    chat = &Content::Menus::AddUserChat(MakePage(), {});
    chat->AddRoom(silent);
    chat->AddRoom(room());
    ShowPage();
    Say("13!");
    chat->setSelectedRoom(room());
    player.Wait(2);
    // Message 13 came in live and doesn't use up a place among the ten that are fetched, so the
    // rows reach back to 3 and not just to 4.
    EXPECT_TRUE(Rows().starts_with("3! ")) << Rows();

    chat->setSelectedRoom(silent);
    ClientManager::instance()->Disconnect();
    player.Wait(1);
    // 14 and 15 are missed, but 16 arrives live after the line is back. The chat must not take 16
    // as the direct successor of 13, or the two between them would be lost.
    SayNumbers(14, 15);
    ClientManager::instance()->Connect();
    player.Wait(1);
    Say("16!");
    chat->setSelectedRoom(room());
    player.Wait(2);
    EXPECT_TRUE(Rows().ends_with("13! 14! 15! 16! ")) << Rows();
}

// The chat stays open throughout, so "two", which was said during the break, has to appear without
// the page being shown again.
TEST_F(Chat, AnOpenSquadChatGoesOnWhenTheLineIsBack) {
    Open();
    const std::string squad = OpenSquadsChat();
    const auto say = [&](const char* text) { Say(text, squad, RoomType::Squad); };
    say("one");
    ClientManager::instance()->Disconnect();
    player.Wait(1);
    say("two");
    ClientManager::instance()->Connect();
    player.Wait(1);
    EXPECT_TRUE(player.Sees("one") && player.Sees("two"));
    say("three");
    EXPECT_TRUE(player.Sees("three"));
}

TEST_F(Chat, WhoIsRemovedFromTheSquadNoLongerReadsItsChat) {
    Open();
    Say("See you at the port", OpenSquadsChat(), RoomType::Squad);
    // From here on each attempt to load the squad fails, as if the service were down.
    game.beforeCall = [this](const std::string& call) {
        if (call == "LoadDivision") game.Fail(call);
    };
    const int loads = game.CountOf("LoadDivision");
    player.Wait(60);
    EXPECT_TRUE(player.Sees("See you at the port")) << "the service may be out of reach";
    // Six calls in 60 seconds at most, so a failing service isn't flooded with new attempts.
    EXPECT_LE(game.CountOf("LoadDivision"), loads + 6);

    game.beforeCall = nullptr;
    // The change is made straight in the service's store and nobody tells the client, which has to
    // find out by itself within the 30 seconds below.
    Store().Run("UPDATE players SET squad = '' WHERE id = ?", {OwnId()});
    player.Wait(30);
    EXPECT_FALSE(player.Sees("See you at the port"));
    EXPECT_TRUE(player.Sees("No squad"));
}

TEST_F(Chat, DeletionsReachBothSides) {
    Open();
    OpenChatWithAnn();
    Say("one");
    player.Tap("Delete");
    player.Tap(Texts::Yes());
    player.Wait(0.5);
    EXPECT_EQ(Rows(), "");
    // The first message of the room has the id 1. It was Ann who wrote it, and she hears that the
    // player deleted it.
    EXPECT_EQ(ann->Last<DeleteMessageMSG>().messageId, 1u);

    Say("two");
    EXPECT_EQ(Rows(), "two ");
    // Ids go on counting after a deletion, so "two" is message 2 although it is the only one left.
    ann->Send(DeleteMessageMSG{.messageId = 2, .roomId = room()});
    player.Wait(0.5);
    EXPECT_EQ(Rows(), "");
}

TEST_F(Chat, AScoreArrivesAsItWasTyped) {
    Open();
    OpenChatWithAnn();
    // The same score in Latin and in Persian digits. Text that runs from right to left could
    // easily turn it into 3 - 5, so the order is checked as Ann receives it.
    for (const char* typed : {"5 - 3", "۵ - ۳"}) {
        player.Tap("Chat/Text");
        player.Type(typed);
        player.Tap("Send");
        player.Wait(0.5);
        EXPECT_EQ(WithLatinDigits(ann->Last<TextMessageMSG>().message), "5 - 3");
    }
}

TEST_F(Chat, WhatCannotBeSentStaysInTheField) {
    Open();
    OpenChatWithAnn();
    game.CutLine(true);
    player.WaitUntil([] { return !ClientManager::instance()->isConnected(); }, "the line is noticed to be cut");
    player.Tap("Chat/Text");
    player.Type("  Are you there? ");
    player.Tap("Send");
    // A failed attempt leaves the text just as it was typed, with its outer spaces. They are cut
    // off only in the message that is really sent.
    EXPECT_EQ(chat->input->text(), "  Are you there? ");

    game.CutLine(false);
    ClientManager::instance()->Connect();
    player.WaitUntil([] { return ClientManager::instance()->isConnected(); }, "it is connected again");
    player.Wait(1);
    player.Tap("Send");
    player.Wait(0.5);
    EXPECT_EQ(chat->input->text(), "");
    EXPECT_EQ(Rows(), "Are you there? ");
    player.Tap("Chat/Text");
    // Nothing but spaces counts as no message: the field is emptied, and no row is added.
    player.Type("   ");
    player.Tap("Send");
    player.Wait(0.5);
    EXPECT_EQ(chat->input->text(), "");
    EXPECT_EQ(Rows(), "Are you there? ");
}

} // namespace Olvex::Testing
