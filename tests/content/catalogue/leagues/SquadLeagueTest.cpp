// Tests the player's squad and its division: members, changes and buddy cards.
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/assignments/ResultAssignments.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/text/Texts.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/SingleValues.h"
#include "tests/content/catalogue/leagues/InALeague.h"

using namespace Olvex::Game;
using namespace Zub::Service;
using Engine::DateTime;
using ServerEncoding::BooleanData;

namespace {

// Loads a division with the player's squad and checks how the answer is merged with what the game
// already knows. The fixture holds the whole answer in one record; a test changes that record or
// its members and calls LoadSquad to send it again. Of the members, one has an upload that cannot
// be read, so the tests also show what is known from the service's entry alone. Settings,
// inventories and cards are then fetched or sent on top of the loaded squad.
class SquadLeagueTest : public InALeague {
protected:
    // The player leads the second one of three squads.
    SquadLeagueTest() {
        player().squadId = "ours";
        division.playerSquad = {.squadId = "ours", .name = "Foxes", .leaderUserId = "me"};
        division.playerSquad.coAuthority = CoLeaderAuthority::All;
        members() = {{.userId = "me", .points = 20, .degree = SquadDegree::Leader},
                     {.userId = "broken", .data = Unreadable, .hostageEndTime = InHours(1), .lastOnTime = InHours(-5)},
                     {.userId = "mate", .points = 50, .isOnline = true, .damage = 700}};
        members()[2].data = Uploaded([](UserData& mate) { mate.playerName = "Mina"; });
        division.squads = {
            {.squadId = "ours", .points = 70}, {.squadId = "last", .points = 5}, {.squadId = "best", .points = 90}};
    }

    std::vector<SquadUserData>& members() { return division.playerSquad.members; }
    void LoadSquad() { Load(squad(), division); }

    DivisionData division{.id = DivisionId::Division8, .endTime = InHours(3), .isEnabled = true};
};

} // namespace

TEST_F(SquadLeagueTest, RanksSquadsAndMembersAndSharesTheReward) {
    LoadSquad();
    EXPECT_EQ(squad().squads().front()->data.squadId, "best");
    // The squads have 90, 70 and 5 points, so the player's is second.
    EXPECT_EQ(squad().playerSquadOrder(), 2);
    EXPECT_FLOAT_EQ(squad().position(), 2.f / 3);
    EXPECT_EQ(squad().playerSquadReward(), 208);
    EXPECT_EQ(squad().rewards().front().reward, 26);
    // The mate's 50 points put her before the player with 20.
    EXPECT_EQ(squad().rewards().front().users.front()->data->playerName(), "Mina");
    EXPECT_EQ(squad().player()->order, 2);
    EXPECT_EQ(squad().player()->data, profile().player());
    EXPECT_EQ(player().squadPoints(), 20);
    EXPECT_EQ(squad().timeToEnd(), 3 * 3'600);

    division.isEnabled = false;
    // Places are still worked out for a division that isn't enabled, but there are no rewards, and
    // the end that was sent is ignored.
    division.endTime = InHours(-1);
    LoadSquad();
    EXPECT_EQ(squad().advancements().size(), 1u);
    EXPECT_EQ(std::tuple(squad().playerSquadOrder(), squad().playerSquadReward(), squad().rewards().front().reward),
              std::tuple(2, 0, 0));
    EXPECT_EQ(squad().endTime(), DateTime::Min);
}

TEST_F(SquadLeagueTest, PointsThatTheServiceHasNotHeardOfStayUntilTheirSeasonEnds) {
    // The upload known to the service has version 1 and the player's record version 2, so the
    // service's 20 points are out of date. The local 60 stay and put him before the 50 of his
    // mate.
    members()[0].data = Uploaded([](UserData& own) { own.serverVersion = 1; });
    player().serverVersion = 2;
    player().squadPoints = 60;
    LoadSquad();
    EXPECT_EQ(player().squadPoints(), 60);
    EXPECT_EQ(squad().player()->order, 1) << "he is before his mate, who has 50";

    // Goes past the season's end, three hours after the start. The versions still differ, but from
    // now on the service's points count.
    Pass(4 * 3'600);
    members()[0].points = 0;
    LoadSquad();
    EXPECT_EQ(player().squadPoints(), 0);
}

TEST_F(SquadLeagueTest, AnAnswerWithoutSquadsEmptiesOnlyADivision) {
    LoadSquad();
    division.squads.clear();
    // Without a division the missing squads say nothing, so the three loaded before stay. With a
    // division given, the same empty list clears them.
    division.id = DivisionId::None;
    LoadSquad();
    EXPECT_EQ(squad().squads().size(), 3u);

    division.id = DivisionId::Division7;
    LoadSquad();
    EXPECT_TRUE(squad().squads().empty() && squad().advancements().empty());
    EXPECT_EQ(squad().playerSquadReward(), 0);
}

TEST_F(SquadLeagueTest, KnowsItsMembers) {
    // Looking up a member before the first load gives null.
    EXPECT_EQ(squad().GetUser("mate"), nullptr);
    LoadSquad();
    EXPECT_EQ(squad().GetUserDamage("mate"), 700);
    EXPECT_EQ(squad().GetUserDegree("me"), SquadDegree::Leader);
    EXPECT_EQ(squad().GetUserDegree("stranger"), SquadDegree::Private);

    // Has no points and so comes last. His id, ransom time and last visit come from the service's
    // entry, since his upload can't be read.
    const auto& broken = *squad().users().back();
    EXPECT_EQ(broken.data->userId(), "broken");
    EXPECT_EQ(broken.timeLeftToFree(), 3'600);
    EXPECT_EQ(broken.lastOnTime.toBinary(), InHours(-5));
    EXPECT_FALSE(squad().player()->isHostaged());
    EXPECT_EQ(squad().player()->lastOnTime, device.utc);

    EXPECT_EQ(relay->asked, "mate; ");
    // The relay overrules the service: the mate, who was sent as online, is now offline. "me" has
    // no state in the list and isn't counted.
    Relay::playersState({"mate", "broken", "me"}, {false, true});
    EXPECT_EQ(squad().GetOnlineUsers(), std::vector<std::string>{"broken"});
    EXPECT_FALSE(squad().GetUser("mate")->isOnline());
}

TEST_F(SquadLeagueTest, AnAnswerWithoutHisSquadEndsThePlayersMembership) {
    for (const char* answered : {"", "theirs"}) {
        // Has to be set again in each round, because the round before has cleared it.
        player().squadId = "ours";
        division.playerSquad.squadId = answered;
        LoadSquad();
        EXPECT_TRUE(squad().notFound() && !squad().isLoaded());
        EXPECT_EQ(player().squadId(), "");
    }
}

TEST_F(SquadLeagueTest, ASquadThatHeJoinsDuringALoadStaysHis) {
    // Set first, so that LoadSquad returns with its answer still on the way and the player can
    // change squads meanwhile. The late answer for "ours" is then dropped, and must not count as a
    // squad that wasn't found, since that would end the new membership.
    holdsBack = true;
    LoadSquad();
    player().squadId = "new";
    holdsBack = false;
    Pass(0);
    EXPECT_FALSE(squad().isBusy() || squad().isLoaded() || squad().notFound());
    EXPECT_EQ(player().squadId(), "new");
}

TEST_F(SquadLeagueTest, ANewDegreeStartsTheWaitForRenamingAnew) {
    LoadSquad();
    const DateTime promotion = device.utc;
    Pass(100);
    LoadSquad();
    // The first load set this time. A second one with the same degree must not move it.
    EXPECT_EQ(profile().lastSquadChangeName(), promotion);

    members()[0].degree = SquadDegree::CoLeader;
    LoadSquad();
    EXPECT_EQ(profile().lastSquadChangeName(), device.utc);
    EXPECT_EQ(profile().lastSquadChangeDesc(), device.utc);
}

TEST_F(SquadLeagueTest, BuddyCardsComeAndGoWithTheirOwners) {
    Warcards& cards = *Warcards::instance();
    BuddyCardEntity& card = *cards.buddyCards().front();
    card.setUserId("mate");
    card.setCount(1);
    BuddyCardEntity& inDeck = *cards.buddyCards().back(); // cards in the deck have a count of 0
    inDeck.setUserId("mate");
    cards.SetDeckBuddycard(inDeck.cardNumber());
    EXPECT_EQ(card.uiName(), "");

    // Makes the unreadable member readable and puts the player's card in his deck, which is what
    // marks that card as in use.
    members()[1].data =
        Uploaded([](UserData& user) { user.warcardDeck()->buddyCards = std::vector<std::string>{"me"}; });
    LoadSquad();
    EXPECT_EQ(card.uiName(), "Mina");
    EXPECT_EQ(card.count(), 1);
    EXPECT_TRUE(cards.IsInDeck(inDeck));
    EXPECT_TRUE(cards.playerCard()->isInUse);

    // Leaves the player alone in the squad. The mate's card loses its count, her other card leaves
    // the deck, and nobody uses the player's card any more.
    members().resize(1);
    LoadSquad();
    EXPECT_EQ(card.count(), 0);
    EXPECT_TRUE(cards.isDeckBuddycardEmpty());
    EXPECT_FALSE(cards.playerCard()->isInUse);
}

TEST_F(SquadLeagueTest, SquadPointsCountForTheStarterOnlyWithALoadedSquad) {
    auto& starter = *Assignments::instance()->object().FindBelow<ASS_JoinOrCrearteSquad>();
    // Makes this starter the active one; the assertion below stops the test if that fails, as the
    // counts would then mean nothing.
    profile().assignmentPoints = starter.order - 1;
    ASSERT_EQ(Assignments::instance()->ActiveStarter(), &starter);
    Begin();
    End({.squadPoints = 2});
    EXPECT_EQ(starter.count(), 0);

    LoadSquad();
    Begin();
    End({.squadPoints = 2});
    EXPECT_EQ(starter.count(), 2);
}

// ---- Settings ----

TEST_F(SquadLeagueTest, OnlyTheLeadersChangesAreSent) {
    LoadSquad();
    // Sends nothing because nothing has changed. The second save has a change, but the player no
    // longer leads, so the two questions are those of the loads.
    squad().SaveSquadSettings();
    division.playerSquad.leaderUserId = "mate";
    LoadSquad();
    squad().setIcon(3);
    squad().SaveSquadSettings();
    Pass(0);
    EXPECT_EQ(questions.size(), 2u);
}

TEST_F(SquadLeagueTest, ChangesWaitUntilTheServiceHasTakenThem) {
    OpenMenu();
    LoadSquad();
    squad().setCoLeaderCanRaiseMembers(false);
    menu->TakeShown();
    Answer(BooleanData{false});
    holdsBack = true;
    squad().SaveSquadSettings();
    // Comes while the first save is still running and must not open a second dialog.
    squad().SaveSquadSettings();
    holdsBack = false;
    Pass(0);
    const std::string dialog = "loading " + Texts::SaveChanges() + "; loaded; ";
    EXPECT_EQ(menu->TakeShown(), dialog + "info " + Texts::ConnectionError() + ": " + Texts::FailedCServer() + "; ");
    // The change is kept after a refusal, so that it can be sent again below.
    EXPECT_TRUE(squad().isSettingsChanged());

    ServerEncoding::DBinaryReader request(std::span<const uint8_t>(questions.back().form->file->content).subspan(4));
    // The strings must be read in the order in which they were written, before the bytes of the
    // input can be reached.
    request.ReadString(); // skips the key
    request.ReadString(); // skips the method's name
    EXPECT_EQ(ServerEncoding::Encoder::Decode<ModifySquadInput>(request.ReadBytes()).coAuthority,
              CoLeaderAuthority{13});

    Answer(BooleanData{true});
    holdsBack = true;
    squad().SaveSquadSettings();
    division.playerSquad.name = "As reloaded";
    // The save has already been given its true, so this answer serves the reload that follows it.
    // The new name proves that the reload took place, and with it the settings count as unchanged.
    Answer(division);
    holdsBack = false;
    Play(2);
    EXPECT_EQ(menu->TakeShown(), dialog);
    EXPECT_EQ(squad().name(), "As reloaded");
    EXPECT_FALSE(squad().isSettingsChanged());
}

// ---- What is loaded later ----

TEST_F(SquadLeagueTest, InventoriesAreAskedForUntilTheyHaveCome) {
    LoadSquad();
    answer = {503};
    squad().LoadUserInfoes();
    Pass(0);
    EXPECT_FALSE(squad().isUserInfoLoaded());

    const auto inventory = UserInfo::CreateUserInfo();
    inventory->cash = 77;
    const Bytes saved = Olvex::Framework::IO::SaveUtil::SaveToBinaryContent(inventory);
    Answer(SquadInfoData{"ours", {{"broken", Unreadable}, {"mate", saved}, {"me", saved}}});
    // The first round gets the inventories, and the second must not ask again. With the squad's
    // load and the failed try that makes three questions.
    for (int i = 0; i < 2; ++i) {
        squad().LoadUserInfoes();
        Pass(0);
    }
    EXPECT_EQ(questions.size(), 3u);
    EXPECT_EQ(squad().GetUser("mate")->info->cash(), 77u);
    EXPECT_EQ(squad().GetUser("broken")->info, nullptr);
    // The player keeps his own inventory, although the answer has one for him too.
    EXPECT_EQ(player().info, profile().playerInfo());

    // A new load of the squad drops the inventories, so they have to be asked for again.
    LoadSquad();
    EXPECT_FALSE(squad().isUserInfoLoaded());
}

TEST_F(SquadLeagueTest, RefreshesWhatThePlayerLends) {
    LoadSquad();
    Answer(WarcardData{.userId = "me", .reputation = 4});
    holdsBack = true;
    squad().UpdateMyWarcards();
    // Is ignored while the first update runs; the two questions are the squad's load and one
    // update.
    squad().UpdateMyWarcards();
    holdsBack = false;
    Pass(0);
    EXPECT_EQ(questions.size(), 2u);
    EXPECT_FALSE(squad().isUpdatingWarcards());
    EXPECT_EQ(squad().GetWarcards("me").reputation, 4);
    // A member without loaded cards gives an empty record.
    EXPECT_EQ(squad().GetWarcards("mate").reputation, 0);
}
