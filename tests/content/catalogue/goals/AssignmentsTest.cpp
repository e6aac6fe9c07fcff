// Tests the assignments' slots: how they are filled, claimed and skipped.
#include "game/database/goals/assignments/Assignments.h"

#include "content/catalogue/Ids.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Engine::TimeSpan;
using Olvex::Content::DatabaseId;
using Olvex::Content::Kind;

namespace {

// Moves the three slots and the starter assignments through claims, skips, restarts and passing
// days, and compares which assignments are shown and which ones listen. Both are written as lists
// of order numbers, because the two can differ: a skipped assignment leaves its slot but goes on
// listening. The tests move the device's clock themselves, and a slot gets new turns when that
// clock reaches midnight. The starter tests use a fixture of their own that dates the player's
// start to the present moment.
class AssignmentsTest : public NewPlayer {
protected:
    using Orders = std::vector<int>;

    static Assignments& all() { return *Assignments::instance(); }
    // Use this only for a filled slot: GetActive gives null for an empty one, which is why Shown
    // asks it first.
    static AssignmentEntity& InSlot(int slot) { return *Engine::Ref(all().GetActive(slot)); }

    // The order of the assignments in the slots; 0 for an empty one.
    static Orders Shown() {
        Orders orders;
        for (int slot = 0; slot < 3; ++slot) orders.push_back(all().GetActive(slot) ? InSlot(slot).order : 0);
        return orders;
    }

    // Searches the whole list and not the slots, so it also finds assignments that listen without
    // being shown.
    static Orders Listening(bool starters) {
        Orders orders;
        for (const AssignmentEntity* each : all().object().FindAllBelow<AssignmentEntity>()) {
            if (each->starter == starters && each->isActive()) orders.push_back(each->order);
        }
        return orders;
    }
};

class StarterAssignmentsTest : public AssignmentsTest {
protected:
    // The starter days are counted from this date, so a new test begins with the full time left.
    StarterAssignmentsTest() { player().gameStartDate = device.utc.toBinary(); }
};

} // namespace

// ---- The slots ----

TEST_F(AssignmentsTest, ASlotAllowsTwoTurnsEachDay) {
    all().ActivateAssignments();
    EXPECT_EQ(Shown(), (Orders{1, 2, 3}));
    all().Skip(&InSlot(1));
    EXPECT_EQ(Shown(), (Orders{1, 4, 3}));
    // The skip was the first turn of this slot and the claim is the second, so nothing follows
    // until the next day and Shown gives 0.
    InSlot(1).Claim();
    EXPECT_EQ(Shown(), (Orders{1, 0, 3}));
    EXPECT_FALSE(all().SkipAvailable(1));
    EXPECT_EQ(all().GetNumberOfAvailableInSlot(0), 2);
    EXPECT_EQ(Listening(false), (Orders{1, 2, 3})) << "the one that was skipped goes on, the one that waits does not";

    const Engine::DateTime midnight = device.utc.date() + TimeSpan::FromDays(1);
    EXPECT_EQ(all().GetNextAccessTime(1), midnight);
    // Restarts one second before midnight, when the slot must still be closed. The single second
    // passed below lands on midnight itself, which already opens it with 5 and two new turns.
    Restart((midnight - device.utc).totalSeconds() - 1);
    EXPECT_EQ(Shown(), (Orders{1, 0, 3}));
    Pass(1);
    EXPECT_EQ(Shown(), (Orders{1, 5, 3}));
    EXPECT_EQ(all().GetNumberOfAvailableInSlot(1), 2);
}

TEST_F(AssignmentsTest, ASlotGoesRoundAllThatNoOtherHolds) {
    const int count = static_cast<int>(all().GetEntities().size()) - all().starterTotalCount();
    // The result is dropped: the call makes the slots take 1, 2 and 3 before the first skip.
    Shown();
    for (int order = 4; order <= count; ++order) {
        // One skip a day keeps the slot within its two turns, so it is never closed on the way
        // round.
        all().Skip(&InSlot(1));
        PassDays(1);
        ASSERT_EQ(Shown(), (Orders{1, order, 3}));
    }
    // After the last order the slot starts again at the front. It takes 2, because 1 and 3 are
    // held by its neighbours.
    all().Skip(&InSlot(1));
    EXPECT_EQ(Shown(), (Orders{1, 2, 3}));
}

TEST_F(AssignmentsTest, WhatWaitsInAClosedSlotIsNotGivenToAnotherAfterARestart) {
    Shown();
    all().Skip(&InSlot(1));
    all().Skip(&InSlot(2));
    EXPECT_EQ(Shown(), (Orders{1, 4, 5}));
    // With the skip before it, this uses up the second turn of slot 2, so 5 now waits in a closed
    // slot. The next day slot 1 must pass over it and take 6.
    all().AddClaimedSlot(2);
    Restart();
    all().Skip(&InSlot(1));
    PassDays(1);
    EXPECT_EQ(Shown(), (Orders{1, 6, 5}));
}

TEST_F(AssignmentsTest, AClaimPaysAndRaisesTheTargetUpToTheLast) {
    OpenMenu();
    SetMoney(0);
    all().ActivateAssignments();
    AssignmentEntity& assignment = InSlot(0);
    // Two targets make two levels: a count of 1 is below the first target of 2, and after the
    // claim the target is 5.
    assignment.conditions = {2, 5};
    assignment.assignPoints = 3;
    assignment.setCount(1);
    EXPECT_FALSE(all().IsAnyAssignmentReadyToClaim());
    assignment.setCount(2);
    EXPECT_TRUE(all().IsAnyAssignmentReadyToClaim());

    assignment.Claim();
    EXPECT_EQ(cash(), 1500u);
    EXPECT_EQ(menu->TakeShown(), "1500 cash; ");
    EXPECT_EQ(profile().assignmentPoints(), 3);
    EXPECT_EQ(assignment.GetState(), (AssignmentState{assignment.id, 0}));
    EXPECT_EQ(assignment.conditionCount(), 5);
    // The claimed assignment stops listening and 4 takes its place in slot 0.
    EXPECT_EQ(Listening(false), (Orders{2, 3, 4}));

    // With the menu closed the claim must still pay, another 1500. The level stays at 1, the index
    // of the last target, and the slot loses no further turn because it holds another assignment
    // by now.
    CloseMenu();
    assignment.Claim();
    EXPECT_EQ(cash(), 3000u) << "also when nobody shows it";
    EXPECT_EQ(assignment.level(), 1);
    EXPECT_EQ(all().GetNumberOfAvailableInSlot(0), 1) << "no slot held it";
}

TEST_F(AssignmentsTest, SkippingLosesTheProgressAndPaysNothing) {
    AssignmentEntity& assignment = InSlot(0);
    assignment.setCount(1);
    all().Skip(&assignment);
    // Null is accepted and changes nothing.
    all().Skip(nullptr);
    EXPECT_EQ(assignment.count(), 0);
    EXPECT_EQ(assignment.level(), 0);
    EXPECT_EQ(profile().assignmentPoints(), 0);
}

TEST_F(AssignmentsTest, ADayThatMakesNoSenseIsSetRight) {
    // A day too far ahead is pulled back to two days from now.
    all().setSlotsReferenceTime((device.utc + TimeSpan::FromDays(400)).toBinary());
    EXPECT_EQ(all().GetSlotsReferenceTime(), device.utc + TimeSpan::FromDays(2));

    // Uses up a turn first, so that the two turns found below prove that the reset gave it back. A
    // number that is no usable date sets the day to today.
    all().AddClaimedSlot(0);
    all().setSlotsReferenceTime(INT64_MAX);
    EXPECT_EQ(all().GetNumberOfAvailableInSlot(0), 2);
    EXPECT_EQ(all().GetSlotsReferenceTime(), device.utc.date());
}

TEST_F(AssignmentsTest, SlotsTravelWithThePlayersRecord) {
    const int seventh = DatabaseId(Kind::Assignment, 7);
    const int starter = DatabaseId(Kind::StarterAssignment, 1);
    all().setSlotsReferenceTime(device.utc.date().toBinary());
    const std::vector<int32_t> untouched = all().GetState();
    // The six numbers are the turns used in each of the three slots, followed by the id of the
    // assignment each one holds.
    EXPECT_EQ(untouched, std::vector<int32_t>(6));
    // Lists with five and with seven numbers are refused as a whole, so not even their first
    // values are taken over.
    all().LoadState(std::vector{2, 2, 2, seventh, seventh});
    all().LoadState(std::vector{2, 2, 2, seventh, seventh, seventh, 0});
    EXPECT_EQ(all().GetState(), untouched);

    // The 0 and the starter's id are no assignments for a slot and become -1, while the seventh
    // stays. Slot 0 is then filled with 1, and slot 2 shows nothing because its two turns are
    // used.
    all().LoadState(std::vector{1, 0, 2, 0, seventh, starter});
    EXPECT_EQ(all().GetState(), (std::vector{1, 0, 2, -1, seventh, -1}));
    EXPECT_EQ(Shown(), (Orders{1, 7, 0}));
}

TEST_F(AssignmentsTest, TellOfThemselvesInThePlayersLanguage) {
    AssignmentEntity& assignment = *all().GetAssignment(DatabaseId(Kind::Assignment, 12));
    assignment.conditions = {4};
    assignment.setCount(3);
    EXPECT_EQ(assignment.description(),
              "Have Defender, Explosive and Rusher units on the field at the same time (3/4)");
    // The text is looked up by the object's name, so renaming it brings another text with the same
    // target of 4. A name without a text gives an empty one.
    assignment.object().name = "StarterReachPlayerRank";
    EXPECT_EQ(assignment.GetDescription(0), "Reach rank <color=#00A7FF>4</color>");
    assignment.object().name = "Unheard of";
    EXPECT_EQ(assignment.description(), "");

    // Progress is measured against 50 points: 20 of them are 0.4. The 53 below are capped, both in
    // the progress and in the text.
    profile().assignmentPoints = 20;
    EXPECT_FLOAT_EQ(all().claimProgress(), 0.4f);
    profile().assignmentPoints = 53;
    EXPECT_EQ(all().claimProgress(), 1);
    EXPECT_EQ(all().GetStateString(), "50/<color=#FFCC00>50</color>");
    // The numbers change to the digits of the language, but those inside the colour tag must stay
    // as they are.
    Olvex::Framework::Localization::setSelectedLanguage(Olvex::Framework::Language::Persian);
    EXPECT_EQ(all().GetStateString(), "٥٠/<color=#FFCC00>٥٠</color>");
}

// ---- The starters ----

TEST_F(StarterAssignmentsTest, ComeOneAtATimeAndBeforeAllOthers) {
    all().ActivateAssignments();
    // Each claim hands over to the next starter, and exactly one may listen at a time.
    for (int order = 1; order <= 9; ++order) {
        EXPECT_FALSE(all().isStarterCompleted());
        ASSERT_EQ(Listening(true), Orders{order});
        all().ActiveStarter()->Claim();
    }
    EXPECT_TRUE(all().isStarterCompleted());
    EXPECT_EQ(all().ActiveStarter(), nullptr);
    EXPECT_EQ(Listening(true), Orders{});
    EXPECT_EQ(Listening(false), Orders{});

    // The daily assignments stay silent after the ninth starter. They begin only when the starters
    // are marked as claimed and the assignments are activated again.
    info().starterClaimed = true;
    all().ActivateAssignments();
    EXPECT_EQ(Listening(false), (Orders{1, 2, 3}));
}

TEST_F(StarterAssignmentsTest, LastFourDays) {
    // Four days are 96 hours, so one hour is left after 95. At exactly 96 hours the time is over,
    // and a second later the time left is 0 and not negative.
    Pass(95 * 3600);
    EXPECT_TRUE(all().isStarter());
    EXPECT_EQ(all().starterTimeLeft(), 3600);
    Pass(3600);
    EXPECT_FALSE(all().isStarter());
    Pass(1);
    EXPECT_EQ(all().starterTimeLeft(), 0);
    all().ActivateAssignments();
    EXPECT_EQ(Listening(true), Orders{});
}

TEST_F(StarterAssignmentsTest, TheMainPageLooksAtTheCurrentOneAgain) {
    // The rank is set before the rank starter's turn comes, so it must find the 4 when the claims
    // below reach it.
    SetRank(4);
    while (all().ActiveStarter()->object().name != "StarterReachPlayerRank") all().ActiveStarter()->Claim();
    EXPECT_EQ(all().ActiveStarter()->count(), 4);
    SetRank(5);
    // Opening the main page makes the current starter read the rank again, so 5 shows without a
    // battle.
    GameEvents::RaiseMenuMainPage();
    EXPECT_EQ(all().ActiveStarter()->count(), 5);
}
