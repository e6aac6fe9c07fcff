/*
 * Decides which assignments are on offer. During the starters' time the points are the index into
 * the sorted starters. Afterwards each slot keeps the id of a regular assignment and a counter of
 * today's turns, both as attributes. A claim or skip passes through Skip, which fills the slot,
 * counts the turn, raises the event and activates what is now on offer. Questions about a slot go
 * through GetNumberOfAvailableInSlot, which first begins a new day if one is due.
 */
#include "game/database/goals/assignments/Assignments.h"

#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/values/PredefinedColors.h"
#include "framework/text/Format.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::DateTime;
using Engine::TimeSpan;
using Framework::UniversalTime;

namespace {

constexpr int TurnsADay = 2; // claims or skips in each slot
constexpr int NoAssignment = -1;

constexpr std::string_view ReferenceTimeAttribute = "ASSRFT";
constexpr std::array<std::string_view, Assignments::SlotCount> CounterAttributes = {"ASSSL0", "ASSSL1", "ASSSL2"};
constexpr std::array<std::string_view, Assignments::SlotCount> IdAttributes = {"ASS0", "ASS1", "ASS2"};

size_t PlaceOf(int slot) {
    if (slot < 0 || slot >= Assignments::SlotCount) throw Engine::OutOfRange("there is no such slot for assignments");
    return static_cast<size_t>(slot);
}

int Points() { return SaveGame::profile().assignmentPoints(); }

TimeSpan TimeSinceGameStart() { return UniversalTime::now() - SaveGame::profile().gameStartDate(); }

// Makes the orders consecutive, since the screens show a starter's order as its number.
void PutInOrder(std::vector<Engine::Ref<AssignmentEntity>>& list) {
    // Assignments with equal orders keep the sequence in which they were found. The first order is
    // kept and the rest follow it: 1, 3, 3, 7 becomes 1, 2, 3, 4.
    std::ranges::stable_sort(list, AssignmentEntityOrderComparer());
    for (size_t i = 1; i < list.size(); ++i) list[i]->order = list[i - 1]->order + 1;
}

} // namespace

void Assignments::Created() {
    Entity::Created();
    Claim(*this);
}

void Assignments::Started() {
    for (AssignmentEntity* assignment : object().FindAllBelow<AssignmentEntity>()) {
        if (assignment->starter) assignment->assignPoints = 1; // the points are also the position in the chain
        (assignment->starter ? starters_ : regulars_).push_back(assignment);
    }
    PutInOrder(starters_);
    PutInOrder(regulars_);
    GameEvents::menuMainPage.Add(this, &Assignments::LookAgain);
    GameEvents::lookAgain.Add(this, &Assignments::LookAgain);
}

AssignmentEntity* Assignments::GetAssignment(int id) const {
    return dynamic_cast<AssignmentEntity*>(GetEntityInChildren(id));
}

void Assignments::ActivateAssignments() {
    // This still holds after the last starter is claimed, until the reward for all is taken or the
    // time is over. Until then no slots are activated here.
    if (isStarter()) {
        ActiveStarter();
        return;
    }
    for (int slot = 0; slot < SlotCount; ++slot) Activate(slot);
}

// The slots may have opened again, and the time of the starters may be over.
void Assignments::LookAgain() {
    ActivateAssignments();
    if (isStarter()) {
        if (AssignmentEntity* starter = ActiveStarter()) starter->Recheck();
        return;
    }
    for (int slot = 0; slot < SlotCount; ++slot) {
        if (AssignmentEntity* assignment = GetActive(slot)) assignment->Recheck();
    }
}

// A skipped assignment stays active, so it may have made progress when its turn comes again.
void Assignments::Skip(AssignmentEntity* assignment) {
    if (!assignment) return;
    if (!assignment->starter) {
        if (const int slot = GetIndexOfActive(assignment->id); slot >= 0) {
            // The successor must be found before the turn is counted. On the last turn of the day
            // AddClaimedSlot closes the slot, GetActive would then give none, and the search would
            // start again at the first assignment instead of after the current one. The search
            // also begins a new day if needed, so the turn is counted in the right day.
            Put(slot, GetNextAssignment(slot));
            AddClaimedSlot(slot);
        }
        // It may go on listening, so its next turn has to begin from 0. Starters are not reset
        // here, as Claim has done that, and without new points a starter keeps its place.
        assignment->setCount(0);
    }
    // Raised after the slot has changed, so listeners already find the successor in it.
    GameEvents::RaiseAssignmentChanged(*assignment);
    ActivateAssignments();
}

// ---- The starters ----

float Assignments::starterTimeLeft() const {
    const TimeSpan left = TimeSpan::FromDays(StarterDuration) - TimeSinceGameStart();
    // After one and a half days 2.5 days are left, which gives 216000 seconds. Once the time is
    // over the result stays 0.
    return std::max(0.0f, static_cast<float>(left.totalSeconds()));
}

bool Assignments::isInStartetTime() const { return TimeSinceGameStart().totalDays() < StarterDuration; }

bool Assignments::isStarter() const { return isInStartetTime() && !SaveGame::profile().playerInfo()->starterClaimed(); }

bool Assignments::isStarterCompleted() const { return isInStartetTime() && Points() >= starterTotalCount(); }

AssignmentEntity* Assignments::ActiveStarter() {
    const int place = Points();
    // With five starters, 0 points give the first, 4 points the last and 5 points none.
    if (place < 0 || place >= starterTotalCount()) return nullptr;
    AssignmentEntity& starter = *starters_[static_cast<size_t>(place)];
    if (!starter.isActive()) starter.Activate();
    return &starter;
}

// ---- The slots ----

AssignmentEntity* Assignments::GetActive(int slot) {
    // A closed slot keeps its saved id, so the same assignment comes back when the slot opens.
    if (GetNumberOfAvailableInSlot(slot) < 1) return nullptr;
    if (const int id = GetActiveAssignmentId(slot); id >= 0) return GetAssignment(id);
    AssignmentEntity* first = FirstFree();
    // Saved at once, so that the other slots pass over this assignment when they choose. If none
    // is free, the slot stays empty and the next call tries again.
    Put(slot, first);
    return first;
}

AssignmentEntity* Assignments::GetNextAssignment(int slot) {
    const AssignmentEntity* current = GetActive(slot);
    // The slot still holds the current one, so the search passes over it. If the slots hold the
    // orders 2, 3 and 6 out of 1 to 6, then 3 is followed by 4, and 6 finds nothing later and
    // wraps around to 1.
    AssignmentEntity* later = current ? FirstFree(current->order) : nullptr;
    return later ? later : FirstFree();
}

AssignmentEntity* Assignments::FirstFree(int fromOrder) const {
    const auto found = std::ranges::find_if(
        regulars_, [&](const auto& assignment) { return assignment->order >= fromOrder && !IsActive(assignment->id); });
    return found == regulars_.end() ? nullptr : found->get();
}

void Assignments::Put(int slot, AssignmentEntity* assignment) {
    SetActiveAssignmentId(slot, assignment ? assignment->id : NoAssignment);
}

void Assignments::Activate(int slot) {
    AssignmentEntity* assignment = GetActive(slot);
    // A second activation would subscribe the handlers twice, and a skipped assignment may come
    // back while still active.
    if (assignment && !assignment->isActive()) assignment->Activate();
}

bool Assignments::IsReadyToClaim(int slot) {
    // This can fill an empty slot as a side effect. A closed slot is never ready, even if its
    // assignment has reached the target.
    const AssignmentEntity* assignment = GetActive(slot);
    return assignment && assignment->isCompleted();
}

bool Assignments::IsAnyAssignmentReadyToClaim() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        if (IsReadyToClaim(slot)) return true;
    }
    return false;
}

// Uses the saved ids, since a slot that was closed when the game began has no active assignment yet.
int Assignments::GetIndexOfActive(int id) const {
    // Empty slots store -1, so without this check a search for -1 would find one of them.
    if (id < 0) return -1;
    for (int slot = 0; slot < SlotCount; ++slot) {
        if (GetActiveAssignmentId(slot) == id) return slot;
    }
    return -1;
}

int Assignments::GetActiveAssignmentId(int slot) const {
    return GetAttributeAsInt(IdAttributes[PlaceOf(slot)], NoAssignment);
}

void Assignments::SetActiveAssignmentId(int slot, int id) { SetAttribute(IdAttributes[PlaceOf(slot)], id); }

// ---- Their day ----

int Assignments::GetNumberOfAvailableInSlot(int slot) {
    // Must come first, or yesterday's turns would keep the slot closed.
    TurnDay();
    return std::max(0, TurnsADay - GetAttributeAsInt(CounterAttributes[PlaceOf(slot)], 0));
}

void Assignments::TurnDay() {
    const DateTime today = UniversalTime::now().date();
    // Whole days are compared. With a reference of Monday at midnight, Monday at 23:00 gives 0
    // days and changes nothing, while any time on Tuesday gives 1 day and resets the counters of
    // all slots.
    if (today - GetSlotsReferenceTime() < TimeSpan::FromDays(1)) return;
    setSlotsReferenceTime(today.toBinary());
    for (const std::string_view counter : CounterAttributes) SetAttribute(counter, 0);
}

void Assignments::AddClaimedSlot(int slot) {
    const std::string_view counter = CounterAttributes[PlaceOf(slot)];
    SetAttribute(counter, GetAttributeAsInt(counter, 0) + 1);
}

DateTime Assignments::GetSlotsReferenceTime() {
    const TimeSpan twoDays = TimeSpan::FromDays(2);
    const DateTime now = UniversalTime::now();
    const std::optional<DateTime> stored = ReadDate(slotsReferenceTime());
    // Any date in the past is accepted, however old, and TurnDay then replaces it.
    if (stored && *stored - now <= twoDays) return *stored;

    // Without a stored date the slots' day counts as over. A date that a wrong clock has set far ahead is limited to
    // two days.
    const DateTime reference = stored ? now + twoDays : now.date() - twoDays;
    // Storing the limited date fixes it. Otherwise it would be worked out from the current time at
    // each call and stay two days ahead, so the day would not turn.
    setSlotsReferenceTime(reference.toBinary());
    return reference;
}

// All slots share one day, so the slot makes no difference.
DateTime Assignments::GetNextAccessTime(int /*slot*/) { return GetSlotsReferenceTime() + TimeSpan::FromDays(1); }

// ---- The mega reward ----

float Assignments::claimProgress() const {
    // Also covers a required number of 0, which would otherwise be a divisor below. With 20 of 50
    // points the progress is 0.4.
    if (Points() >= megaRewardPoints) return 1;
    return Points() > 0 ? static_cast<float>(Points()) / static_cast<float>(megaRewardPoints) : 0;
}

std::string Assignments::GetStateString() const {
    using namespace Framework;
    // Points beyond the goal are not shown: 63 points appear as 50 of 50.
    return Format::Convert(std::min(Points(), megaRewardPoints)) + "/" +
           Format::FormatColored(Format::Convert(megaRewardPoints), PredefinedColors::Gold);
}

// ---- In the player's record ----

int64_t Assignments::slotsReferenceTime() const { return GetAttributeAsLong(ReferenceTimeAttribute, 0); }

void Assignments::setSlotsReferenceTime(int64_t time) { SetAttribute(ReferenceTimeAttribute, time); }

std::vector<int32_t> Assignments::GetState() const {
    std::vector<int32_t> state(2 * SlotCount);
    for (size_t slot = 0; slot < SlotCount; ++slot) {
        state[slot] = GetAttributeAsInt(CounterAttributes[slot], 0);
        // The default here is 0 and not -1, and LoadState turns both into an empty slot.
        state[SlotCount + slot] = GetAttributeAsInt(IdAttributes[slot], 0);
    }
    return state;
}

void Assignments::LoadState(std::span<const int32_t> data) {
    if (data.size() != 2 * SlotCount) return;
    for (size_t slot = 0; slot < SlotCount; ++slot) {
        SetAttribute(CounterAttributes[slot], data[slot]);
        // 0 stands for a slot that was never filled, and that has to choose an assignment.
        const AssignmentEntity* assignment = GetAssignment(data[SlotCount + slot]);
        // Slots hold regular assignments only, so the id of a starter or of an unknown assignment
        // empties the slot, and GetActive then chooses a new one.
        SetAttribute(IdAttributes[slot], assignment && !assignment->starter ? assignment->id : NoAssignment);
    }
}

} // namespace Olvex::Game
