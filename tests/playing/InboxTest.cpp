// Tests the messages between players: how they come from the service into the inbox, and what the buttons of each row
// do. Also tests the news of the game's makers.
#include "ads/news/NotificationManager.h"
#include "engine/outside/Device.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using Advertisement::NotificationManager;
using Framework::UniversalTime;
using Framework::Managers::CurrencyType;

namespace {

// Asks the service for the messages that wait for any player.
struct InboxOf : ZubClient::ServiceCall<ZubClient::TextData, Zub::Service::MessageCollectionData> {
    explicit InboxOf(std::string userId) : ServiceCall("GetMessages", {std::move(userId)}) {}
};

UserData& Own() { return *SaveGame::profile().player(); }
std::string OwnId() { return SaveGame::profile().userId(); }
uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
MessageManager& Manager() { return *MessageManager::instance(); }

// The base is a parameter so that the tours (GameTour) and the plain tests (GameTest) share these
// helpers. Since it depends on the template argument, the compiler doesn't look into it for plain
// names; without the using declarations below, game and player would not be found.
template <class Base>
class WithAnInbox : public Base {
protected:
    using Base::game;
    using Base::player;

    // Has to come before Receive, notice and SentToFriend, which all use friendId. The friend is a
    // real second account at the service, made here while the player's own game is still without a
    // menu.
    void Open() {
        game.Prepare({.rank = 12});
        ZubClient::RequestNewId other;
        Wait(other);
        friendId = other.result();
        game.OpenMenu();
        player.patience = 20;
    }

    // Sends the message as a friend's game would.
    void Receive(Zub::Service::MessageType type, std::vector<uint8_t> data) {
        ZubClient::SendMessage call(OwnId(), type, std::move(data));
        // The sender is replaced before Wait lets the game run on, so the service records the
        // friend and not the player as the one who wrote.
        call.request.senderId = friendId;
        Wait(call);
    }
    // The message is packed into its type and bytes, so the game under test must decode it again
    // as it would one from another phone.
    void Receive(const GameMessage& message) { Receive(message.type(), message.GetBinaryData()); }

    // Receive only leaves a message at the service. This makes the manager ask for it, and half a
    // second gives the answer time to come and the rows time to change.
    void Reload() {
        Manager().Reload();
        player.Wait(0.5);
    }
    void OpenInbox() {
        player.Tap("Inbox");
        player.Wait(1);
    }

    // The messages sent to the friend, such as "5 a b1 ": each with its type and its content. Waits until all have been
    // sent.
    std::string SentToFriend() {
        player.Wait(1);
        InboxOf inbox(friendId);
        Wait(inbox);
        std::string all;
        // Only the number of the type is written, with a space after it: a 5 and then a 9 give "5
        // 9 ", and no message at all gives an empty string. The order is that of the service's
        // answer.
        for (const auto& message : inbox.result().messages) all += std::to_string(static_cast<int>(message.type)) + " ";
        return all;
    }
    // Each use makes a new call and waits for its answer. It can therefore be the condition of a
    // WaitUntil, which then waits inside a wait.
    bool IsReported() { // whether the service has no unread message for the player
        InboxOf inbox(OwnId());
        Wait(inbox);
        return inbox.result().messages.empty();
    }

    // Takes any call that has done(). The caller keeps the call and reads result() from it
    // afterwards, so it is passed by reference and must not be a temporary.
    template <class Call>
    void Wait(Call& call) {
        player.WaitUntil([&] { return call.done(); }, "the service has answered");
    }

    // Names the friend by the same id that Receive gives as the sender. The two must agree,
    // because a message that names somebody else than its sender is skipped.
    PlayersNotice notice() const { return {friendId, "Sara"}; }

    std::string friendId;
};

using InboxTour = WithAnInbox<GameTour>;
using Inbox = WithAnInbox<GameTest>;
TOUR(InboxTour);

} // namespace

TEST_P(InboxTour, OneOfEachKind) {
    Open();
    const std::string arash = Framework::Persian::Convert("آرش");
    const std::string eagles = Framework::Persian::Convert("عقاب‌های سیاه");
    player.Tap("Inbox");
    player.Look("News");

    // The inbox page is already open, so the rows come into a list that is being shown. The names
    // are partly Persian and partly Latin, to have both scripts in the same kinds of sentences.
    Receive(InvitedToSquadMessage({17, "squad", eagles, arash}));
    Receive(RequestFriendshipMessage({friendId, "Sara"}));
    Receive(SendCurrencyMessage({arash, CurrencyType::Gold, 1'250}));
    Receive(JoinRequestAnsweredMessage({140, "Night Owls", JoinSquadState::Joined}));
    Receive(JoinRequestAnsweredMessage({63, eagles, JoinSquadState::SquadIsFull}));
    Receive(FriendshipRequestAnsweredMessage({friendId, arash, true}));
    Receive(SendCurrencyMessage({"Commander 1000107", CurrencyType::Loyalty, 30}));
    Receive(FriendshipCanceledMessage({friendId, "Sara"}));
    Receive(LastBattleCanceledMessage({friendId, arash}));
    Reload();
    Receive(FriendshipBlockMessage({friendId, "Sara"}));
    Reload();
    player.Look("Full");
    // The finger moves 450 along y and not at all along x, which scrolls the list between the two
    // looks.
    player.Drag({400, 150}, {400, 600});
    player.Look("End");
    PrefsData::autoRejectInvites = true;
    player.Tap("Inbox page/Back");
    player.Wait(1.5);
    player.Look("Unread");
}

TEST_P(InboxTour, NothingIsInIt) {
    game.Prepare({.rank = 12});
    // News for another app is not for this inbox. Changing the ids before the menu opens empties
    // the page, as no message waits for the new player either.
    for (const auto& note : NotificationManager::instance()->GetNotifications()) note->appId = "another";
    game.OpenMenu();
    player.Tap("Inbox");
    player.Look("Empty");
}

// ---- News ----

TEST_F(Inbox, NewsStayRead) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12});
        game.OpenMenu();
        player.WaitUntil([&] { return player.Sees("Inbox/Badge"); }, "there are news");
        // No message has been sent, so the 2 counts news alone.
        EXPECT_EQ(player.Read("Main page/Inbox"), "2");
        player.Tap("Inbox");
        player.Tap("See More");
        EXPECT_TRUE(Engine::Device::requests().opened.back().ends_with("Frostline.jpg"));
        player.Tap("Inbox page/Back");
        player.Wait(2);
        // Only one of the two was opened with "See More", yet the whole badge must go once he has
        // left the page.
        EXPECT_FALSE(player.Sees("Inbox/Badge"));
    });
    // There is no Prepare in this second run: it has to know from what the first run saved that
    // the news were read.
    game.OpenMenu();
    // The badge appeared only after a wait in the first run. Looking for its absence at once would
    // prove nothing, so it gets three seconds to turn up.
    player.Wait(3);
    EXPECT_FALSE(player.Sees("Inbox/Badge"));
    player.Tap("Inbox");
    player.WaitUntil([&] { return player.Sees("Frostline is out"); }, "it is still there");
}

TEST_F(Inbox, ForcedNewsOpenItUntilTheyAreRead) {
    game.Prepare({.rank = 12});
    player.WaitUntil([] { return !NotificationManager::instance()->GetNotifications().empty(); }, "there are news");
    // Set before the menu opens, since it is the opening menu that must bring up the inbox.
    NotificationManager::instance()->GetNotifications().back()->forceShow = true;
    game.OpenMenu();
    player.WaitUntil([&] { return player.Sees("Frostline is out"); }, "the inbox opens by itself");
    // The news still has forceShow, but it has been shown by now. That "Battle" can be tapped
    // after five seconds proves that no inbox has opened over the main page.
    game.OpenMenu();
    player.Wait(5);
    EXPECT_TRUE(player.CanTap("Main page/Battle"));
}

TEST_F(Inbox, AGiftIsPaidOnceWhenTheServiceKnowsThatItWasTaken) {
    Open();
    Receive(SendCurrencyMessage({"Sara", CurrencyType::Gold, 40}));
    Reload();
    OpenInbox();
    const uint32_t before = Gold();
    // The first report that the gift was taken gets lost. Its row goes at once, but the gold must
    // wait for a successful report: if it were paid now, the service would still hold the message
    // as unread and could deliver it for a second payment.
    game.Fail("ReadMessages");
    player.Tap("Gift/Accept");
    EXPECT_FALSE(player.Sees("Gift"));
    player.WaitUntil([&] { return game.CountOf("ReadMessages") == 1; }, "the service is told in vain");
    player.Wait(1);
    EXPECT_EQ(Gold(), before);

    // "Continue" on the notice about the failure repeats the report, and this time its success
    // brings the 40.
    player.Tap(Texts::Continue());
    EXPECT_EQ(Gold(), before + 40);
    Reload();
    // Ten seconds after another load give a second payment the time to show itself.
    player.Wait(10);
    EXPECT_EQ(Gold(), before + 40);
    EXPECT_EQ(Manager().count(), 0);
    EXPECT_TRUE(IsReported());

    // Neither gift may change the gold, yet both must be reported as read, or they would come back
    // with each load. If the -40 were simply added, the player would be back at the amount he had
    // before the first gift.
    for (const Gift& worthless : {Gift{"Sara", CurrencyType::Gold, -40}, Gift{"Sara", CurrencyType::Cash, 40}}) {
        Receive(SendCurrencyMessage(worthless));
        Reload();
        player.Tap("Gift/Accept");
        player.WaitUntil([&] { return IsReported(); }, "it is reported as read");
        EXPECT_EQ(Gold(), before + 40);
    }
    // A gift of Loyalty is counted in days of the subscription card and not in coins: 30 must put
    // the end of the card thirty days from now.
    Receive(SendCurrencyMessage({"Sara", CurrencyType::Loyalty, 30}));
    Reload();
    player.Tap("Gift/Accept");
    player.WaitUntil(&SubscriptionCardEntity::isTimeEnable, "the card has been renewed");
    EXPECT_EQ((SubscriptionCardEntity::instance()->endTime() - UniversalTime::now()).days(), 30);
}

TEST_F(Inbox, AGiftWaitsForRoomInThePurse) {
    Open();
    Receive(SendCurrencyMessage({"Sara", CurrencyType::Gold, 40}));
    Reload();
    OpenInbox();
    const uint32_t before = Gold();
    // Leaves room for 39 of the 40. The gift must be refused as a whole, not cut down to 39, and
    // its row must stay. One more unit of room makes it fit exactly, and the same row can be
    // accepted.
    GameDatabase::instance()->SetMaxCurrencyLimit(CurrencyType::Gold, before + 39);
    player.Tap("Gift/Accept");
    player.Tap("Ok");
    EXPECT_EQ(Gold(), before);
    GameDatabase::instance()->SetMaxCurrencyLimit(CurrencyType::Gold, before + 40);
    player.Tap("Gift/Accept");
    player.WaitUntil([&] { return Gold() == before + 40; }, "he has all of it");
}

TEST_F(Inbox, ASubscriptionCardWaitsUntilAllItsDaysCount) {
    Open();
    OpenInbox();
    // Taps "Accept" right after loading, so the inbox page must be open already.
    const auto receiveCard = [&] {
        Receive(SendCurrencyMessage({"Sara", CurrencyType::Loyalty, 30}));
        Reload();
        player.Tap("Gift/Accept");
    };
    const auto awaitRefusal = [&] {
        player.WaitUntil([&] { return player.Sees(Framework::Localization::GetText("CardWaitsMSG")); }, "it waits");
        player.Tap("Ok");
    };
    SubscriptionCardEntity& card = *SubscriptionCardEntity::instance();
    const auto daysLeft = [&] { return (card.endTime() - UniversalTime::now()).totalDays(); };
    // With the answer five seconds late, the first card is accepted but not yet in force when the
    // second is tapped. The refusal must therefore also count a card that is still on its way.
    game.Delay("ReadMessages", 5);
    receiveCard();
    receiveCard();
    awaitRefusal(); // though he doesn't have the first one yet
    EXPECT_FALSE(SubscriptionCardEntity::isTimeEnable());
    player.WaitUntil([&] { return player.Sees(Texts::SubscriptionRenewal()); }, "he has the first one");
    player.Tap("Ok");
    // The refused card has kept its row, so it can be tapped again. Now the first one has its full
    // 30 days left, and the second is refused once more.
    player.Tap("Gift/Accept");
    awaitRefusal();
    // The tolerance is in days: 0.01 is a little over 14 minutes, enough for the time the test
    // itself takes.
    EXPECT_NEAR(daysLeft(), 30, 0.01);

    // With 3.5 days left the second card is taken, and all its days count: 3.5 + 30 = 33.5. The
    // bound of 32 tells this from a card that merely starts anew, which would give 30.
    card.setEndTime(UniversalTime::now() + Engine::TimeSpan::FromDays(3.5));
    player.Tap("Gift/Accept");
    player.WaitUntil([&] { return daysLeft() > 32; }, "he has the second one");
}

TEST_F(Inbox, AGiftIsPaidOnceWheneverTheGameIsKilled) {
    // The condition of the first case, no report so far, is already true when its run begins. This
    // flag keeps the run from ending before the gift has been accepted.
    bool isAccepted = false;
    // A case ends the run as soon as hasCome is true. isListedAgain says whether the next run must
    // find the gift in the inbox, and reachesTheService whether the report is delayed or fails.
    const struct {
        const char* moment;
        std::function<bool()> hasCome;
        bool isListedAgain;
        bool reachesTheService = true;
    } cases[] = {{"before the service is told", [&] { return game.CountOf("ReadMessages") == 0; }, true},
                 {"when it could not be told", [&] { return game.CountOf("ReadMessages") == 1; }, true, false},
                 {"before its answer has come", [&] { return game.CountOf("ReadMessages") == 1; }, false},
                 {"after it", [&] { return Gold() > 0; }, false}};
    for (const auto& [moment, hasCome, isListedAgain, reachesTheService] : cases) {
        SCOPED_TRACE(moment);
        game.InAnEarlierRun(
            [&] {
                Open();
                Receive(SendCurrencyMessage({"Sara", CurrencyType::Gold, 40}));
                Reload();
                OpenInbox();
                // This alone separates the second case from the third, which both end at the first
                // report. A failed report leaves the gift at the service, so it is listed again. A
                // delayed one has reached the service, so the gift is gone from the list, and the
                // next run must pay it from what the game itself has saved.
                reachesTheService ? game.Delay("ReadMessages", 2) : game.Fail("ReadMessages");
                player.Tap("Gift/Accept");
                isAccepted = true;
                // Longer than any of the moments takes to come; whoever gets past it has not been
                // stopped.
                player.Wait(20);
                FAIL() << "the moment never came";
            },
            [&] { return isAccepted && hasCome(); });
        // Two runs follow each end. The first may still have to accept the gift, and the second
        // must find nothing left to accept or to pay.
        for (const bool isFirst : {true, false}) {
            game.InAnEarlierRun([&] {
                game.OpenMenu();
                player.Wait(6);
                // The start may have brought up a dialog, which would cover the button of the
                // inbox.
                if (GameMainMenu::instance()->topDialog()) player.PressBack();
                // The bool is compared as a number: one message if the gift is listed again,
                // otherwise none.
                EXPECT_EQ(Manager().count(), isFirst && isListedAgain);
                if (isFirst && isListedAgain) {
                    OpenInbox();
                    player.Tap("Gift/Accept");
                }
                player.Wait(8);
                // The account begins without gold, which is why any gold at all marks the payment
                // in the last case. A 0 here would be a lost gift and an 80 one paid twice.
                EXPECT_EQ(Gold(), 40);
            });
        }
    }
}

TEST_F(Inbox, FriendsAreAnswered) {
    Open();
    const auto receive = [&] {
        Receive(RequestFriendshipMessage(notice()));
        Reload();
    };
    OpenInbox();
    const auto areFriends = [&] {
        ZubClient::IsFriends friends(OwnId(), friendId);
        Wait(friends);
        return friends.result();
    };
    receive();
    // Makes the first attempt fail. The request must keep its row, because the same "Accept" is
    // tapped again below.
    game.Fail("MakeFriends");
    player.Tap("Friend request/Accept");
    EXPECT_EQ(SentToFriend(), "") << "nobody is told of what has failed";
    player.PressBack(); // closes the notice about the failure
    player.Tap("Friend request/Accept");
    EXPECT_EQ(SentToFriend(), "5 ");
    EXPECT_TRUE(areFriends());

    receive();
    player.Tap("Friend request/RejectForever");
    // Nobody reads the friend's messages, so they add up: the acceptance left the first 5, and the
    // lasting rejection adds a 5 and a 9.
    EXPECT_EQ(SentToFriend(), "5 5 9 ");
    EXPECT_FALSE(areFriends());
    receive();
    EXPECT_FALSE(player.Sees("Friend request"));

    // Gives the profile a battle with the friend, so that the notice is about one it knows.
    SaveGame::profile().RegisterBattle(friendId);
    Receive(LastBattleCanceledMessage(notice()));
    Reload();
    player.Tap("Last battle gone/Ok");
    EXPECT_FALSE(player.Sees("Last battle gone"));
    player.WaitUntil([&] { return IsReported(); }, "all is reported as read");
}

TEST_F(Inbox, NamesArriveAsOthersAreShownThem) {
    Open();
    // A name of this form travels with its number first and is shown the other way round: "734512
    // " and the word for a fighter become "Fighter 734512". The "<" in the squad's name must be
    // shown as it is and not be taken for the start of a tag.
    Receive(InvitedToSquadMessage({17, "squad", "We <3 Tanks", "734512 " + UserData::Fighter()}));
    Receive(JoinRequestAnsweredMessage({140, "We <3 Tanks", JoinSquadState::SquadIsFull}));
    Reload();
    OpenInbox();
    EXPECT_TRUE(player.Sees("Fighter 734512 invites you to join the squad We <3 Tanks."));
    EXPECT_TRUE(player.Sees("You asked to join We <3 Tanks.\n" + Texts::SquadFull()));
}

TEST_F(Inbox, NoticesGoWhenTheyHaveBeenRead) {
    Open();
    Receive(JoinRequestAnsweredMessage({140, "Owls", JoinSquadState::AlreadyJoined}));
    Receive(FriendshipRequestAnsweredMessage({friendId, "Sara", false}));
    Receive(FriendshipCanceledMessage(notice()));
    Receive(FriendshipBlockMessage(notice()));
    Reload();
    OpenInbox();
    int left = 4;
    // The rows are answered in another order than they were sent, so each button must remove its
    // own message. The count goes 3, 2, 1, 0.
    for (const std::string row : {"Friend gone", "Squad answer", "Friend blocked", "Friend answer"}) {
        player.Tap(row + "/Ok");
        EXPECT_FALSE(player.Sees(row));
        EXPECT_EQ(Manager().count(), --left);
    }
    player.WaitUntil([&] { return IsReported(); }, "all is reported as read");
}

TEST_F(Inbox, ARequestFromABlockedPlayerIsAnsweredUnseen) {
    Open();
    // The block is made at the service directly, without the inbox.
    ZubClient::CancelFriendship block(OwnId(), friendId, true);
    Wait(block);
    Receive(RequestFriendshipMessage(notice()));
    Reload();
    EXPECT_EQ(Manager().count(), 0);
    // He is told with a single 9. A rejection by hand in FriendsAreAnswered sends a 5 as well.
    EXPECT_EQ(SentToFriend(), "9 ");
}

TEST_F(Inbox, WhatCannotBeReadOrNamesAnotherSenderIsSkipped) {
    Open();
    // Three messages that must be skipped: bytes that can't be decoded, a request that names the
    // player himself though the friend has sent it, and one without content. The good one comes
    // last, so a bad one must not end the reading of the rest.
    Receive(MessageType::RequestFriendship, {200, 'a'});
    Receive(RequestFriendshipMessage({OwnId(), "somebody else"}));
    Receive(MessageType::Notification, {});
    Receive(FriendshipCanceledMessage(notice()));
    Reload();
    ASSERT_EQ(Manager().count(), 1);
    EXPECT_EQ(Manager().messages()[0]->type(), MessageType::FriendshipCanceled);
    player.WaitUntil([&] { return game.CountOf("ReadMessages") == 1; }, "the bad ones are reported as read");

    // With no senderId there is nothing to compare the id in the letter with, so the message is
    // accepted.
    const RequestFriendshipMessage letter(notice());
    EXPECT_TRUE(Manager().Create({.messageId = 99, .type = letter.type(), .data = letter.GetBinaryData()}))
        << "the service doesn't name a sender";
}

TEST_F(Inbox, AnInvitationLeadsIntoTheSquad) {
    Open();
    ZubClient::CreateNewSquad founding("Owls", 17, 0, false, "");
    // Makes the friend the leader, so that the player isn't a member of the squad he is invited
    // to.
    founding.request.leaderUserId = friendId;
    Wait(founding);
    Receive(InvitedToSquadMessage({17, founding.result().squadId, "Owls", "Sara"}));
    Reload();
    Own().squadId = "another"; // he was removed from it, and his game hasn't heard of that yet
    OpenInbox();
    player.Wait(2);
    Own().squadId = "another"; // and once more while he reads
    // The first attempt meets the outdated squad id and ends in a notice. The test doesn't correct
    // the id, so the second can succeed only because the game has learned meanwhile that he is in
    // no squad.
    player.Tap("Squad invitation/Accept");
    player.Tap("Ok");
    player.Tap("Squad invitation/Accept");
    player.WaitUntil([&] { return Own().squadId() == founding.result().squadId; }, "he is a member");
    EXPECT_EQ(Manager().count(), 0);
}

TEST_F(Inbox, WhoWantsNoInvitationsToSquadsGetsNone) {
    Open();
    Receive(InvitedToSquadMessage({17, "nowhere", "Owls", "Sara"}));
    Receive(FriendshipCanceledMessage(notice()));
    Reload();
    EXPECT_EQ(player.Read("Main page/Inbox"), "4"); // these two, and two news
    OpenInbox();
    ZubClient::CreateNewSquad founding("Hawks", 17, 0, false, "");
    Wait(founding);
    // Puts him into a squad in his own data only, which is all that the refusal below may depend
    // on.
    Own().squadId = founding.result().squadId;
    game.Silence(true);
    player.Tap("Squad invitation/Accept");
    player.Wait(1);
    EXPECT_TRUE(player.Sees(Texts::YouAlreadyMember())) << "he needs no line to be told why not";
    game.Silence(false);
    player.Tap(Texts::Ok());
    Own().squadId = "";
    // The refusal was decided on the phone, and no request to join was sent.
    EXPECT_EQ(game.CountOf("JoinSquad"), 0);

    player.Tap("Invitations"); // from now on he refuses invitations
    EXPECT_TRUE(PrefsData::autoRejectInvites());
    player.WaitUntil([&] { return !player.Sees("Squad invitation"); }, "it has gone");
    EXPECT_TRUE(player.Sees("Friend gone"));
    player.Tap("Inbox page/Back");
    player.Wait(2);
    // Of the 4, the two news have been read and the invitation is refused. The notice about the
    // friend still counts, since seeing a message is not enough: it must be answered.
    EXPECT_EQ(player.Read("Main page/Inbox"), "1");
}

} // namespace Olvex::Testing
