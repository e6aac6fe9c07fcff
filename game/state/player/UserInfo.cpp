/*
 * Lists the inventory's fields under their stored numbers, looks items up by id and derives the
 * win figures from the counted battles. Lookups go through Find and give a copy, with a locked
 * state standing in for an item that isn't in the list, so callers needn't check for absence.
 * Changes to the lists go through Edit instead. Validate sets up what other code expects to exist,
 * such as the rewards and plausible dates, and serves both new records and the table.
 */
#include "game/state/player/UserInfo.h"

#include "framework/core/UniversalTime.h"
#include "framework/io/RecordTable.h"
#include "game/state/StoredDate.h"
#include "game/state/player/ServerRewards.h"

namespace Olvex::Game {
namespace {

using namespace Framework::IO;

constexpr int FirstYear = 3; // dates before this year count as not set

// Gives the first entry with this id, or null. The pointer leads into the list itself, so it is
// valid only until the list is resized or loses entries.
template <class State>
const State* Find(const std::vector<State>& states, uint8_t id) {
    const auto found = std::ranges::find_if(states, [&](const State& state) { return state.id() == id; });
    return found == states.end() ? nullptr : &*found;
}

// Takes 64-bit numbers so that the subtraction can't overflow for 32-bit counters. Inconsistent
// counters can't give negative wins: 3 battles with 5 losses count as 0.
int Wins(int64_t battles, int64_t loses) {
    return static_cast<int>(std::clamp<int64_t>(battles - loses, 0, std::numeric_limits<int>::max()));
}

// 10 wins and 4 losses give 2.5. Without losses a division would fail to give a usable number, so
// 7 wins give 7.
float Ratio(int wins, int loses) {
    return loses > 0 ? static_cast<float>(wins) / static_cast<float>(loses) : static_cast<float>(wins);
}

} // namespace

const RecordTable& UserInfo::recordTable() {
    static const RecordTableOf<UserInfo, Framing::Exchanged, &UserInfo::Validate> table({
        {1, "Version", &UserInfo::version},
        {2, "Cash", &UserInfo::cash},
        {3, "Golds", &UserInfo::golds},
        {4, "Characters", &UserInfo::characters},
        {5, "Helmets", &UserInfo::helmets},
        {6, "Glasses", &UserInfo::glasses},
        {7, "Beards", &UserInfo::beards},
        {8, "Accessories", &UserInfo::accessories},
        {9, "Units", &UserInfo::units},
        {10, "Weapons", &UserInfo::weapons},
        {11, "Stats", &UserInfo::stats},
        {12, "AssignmentReferenceTime", &UserInfo::assignmentReferenceTime},
        {13, "PiggyBank", &UserInfo::piggyBank},
        {14, "DailyGold", &UserInfo::dailyGold},
        {15, "AssignmentPoints", &UserInfo::assignmentPoints},
        {16, "DailyMission", &UserInfo::dailyMission},
        {17, "VIP", &UserInfo::vip},
        {18, "SmartCover", &UserInfo::smartCover},
        {19, "ValuePack", &UserInfo::valuePack},
        {20, "Achievements", &UserInfo::achievements},
        {21, "Dogtags", &UserInfo::dogtags},
        {22, "ClaimedDayR", &UserInfo::claimedDayR},
        {23, "DRClaimedTime", &UserInfo::drClaimedTime},
        {24, "ASSState", &UserInfo::assState},
        {25, "InvasionDogtags", &UserInfo::invasionDogtags},
        {26, "Tasks", &UserInfo::tasks},
        {27, "DeckCode", &UserInfo::deckCode},
        {28, "WarcardCraftStartTime", &UserInfo::warcardCraftStartTime},
        {29, "WarcardCraftSlots", &UserInfo::warcardCraftSlots},
        {30, "ChangeNameCounter", &UserInfo::changeNameCounter},
        {31, "SubsEndTime", &UserInfo::subsEndTime},
        {32, "DailyWarcardsTime", &UserInfo::dailyWarcardsTime},
        {33, "TransferGold", &UserInfo::transferGold},
        {34, "Packs", &UserInfo::packs},
        {35, "Rewards", &UserInfo::rewards},
        {36, "StarterClaimed", &UserInfo::starterClaimed},
        {37, "FirstDailyGenTime", &UserInfo::firstDailyGenTime},
        {38, "BuddyCardDonateTime", &UserInfo::buddyCardDonateTime},
        {39, "ActiveLeague", &UserInfo::activeLeague},
        {40, "WinstreakBug", &UserInfo::winstreakBug},
        {41, "AbsDieHard", &UserInfo::absDieHard},
        {42, "Memory", &UserInfo::memory},
        {43, "Skirmishes", &UserInfo::skirmishes},
        {44, "PiggyBankFullSince", &UserInfo::piggyBankFullSince},
        {45, "TypedName", &UserInfo::typedName, CData},
        {46, "Skins", &UserInfo::skins},
    });
    return table;
}

std::shared_ptr<UserInfo> UserInfo::CreateUserInfo() {
    auto info = std::make_shared<UserInfo>();
    info->Validate();
    return info;
}

// The result is a copy: changing it doesn't change the inventory, and a locked unit isn't added to
// the list.
UnitState UserInfo::GetUnit(uint8_t id) const {
    if (const UnitState* unit = Find(units(), id)) return *unit;
    UnitState locked;
    locked.id = id;
    locked.tier = 1;
    locked.abilityTier = 1;
    return locked;
}

WeaponState UserInfo::GetWeapon(uint8_t id) const {
    if (const WeaponState* weapon = Find(weapons(), id)) return *weapon;
    WeaponState locked;
    locked.id = id;
    return locked;
}

LootState UserInfo::GetLootState(const LootStates& states, uint8_t id) {
    if (const LootState* state = Find(states, id)) return *state;
    LootState locked;
    locked.id = id;
    return locked;
}

void UserInfo::SetWeapon(uint8_t id, uint8_t level) {
    for (WeaponState& weapon : weapons.Edit()) {
        if (weapon.id() != id) continue;
        weapon.upgradeLevel = level;
        return;
    }
}

void UserInfo::RemoveWeapon(uint8_t id) {
    if (const WeaponState* weapon = Find(weapons(), id)) {
        // Find gives a pointer but erase needs an iterator, so the distance from the start of the
        // data serves as the index: 2 for the third weapon. The pointer must not be used after
        // this.
        weapons.Edit().erase(weapons().begin() + (weapon - weapons().data()));
    }
}

// Pack 4 needs five entries. A negative index gives size 0 and so changes nothing; without the
// lower limit, the conversion to size_t could turn it into a huge size. The list never shrinks,
// and new entries are false, meaning not bought.
void UserInfo::MakePackSize(int index) {
    const size_t size = static_cast<size_t>(std::max(index, -1) + 1);
    if (packs().size() < size) packs.Edit().resize(size);
}

int UserInfo::totalWins() const { return Wins(stats.totalBattles(), stats.totalLoses()); }
float UserInfo::totalWL() const { return Ratio(totalWins(), stats.totalLoses()); }
int UserInfo::leagueWins() const { return Wins(stats.leagueBattles(), stats.leagueLoses()); }
float UserInfo::leagueWL() const { return Ratio(leagueWins(), stats.leagueLoses()); }

void UserInfo::Validate() {
    version = 1;
    // Has to come before the call of rewards()->Validate() below, which needs the object.
    if (!rewards()) rewards = std::make_shared<ServerRewards>();
    if (!vip().enable()) vip.Edit().startTime = 0;
    // A record without this date is treated as if the daily cards had been received just now.
    if (!ReadDate(dailyWarcardsTime(), FirstYear)) dailyWarcardsTime = Framework::UniversalTime::now().toBinary();
    // The substitute lies in the distant past but after FirstYear, so the next Validate accepts it
    // and leaves it alone.
    if (!ReadDate(activeLeague().endTime(), FirstYear)) {
        activeLeague.Edit().endTime = Engine::DateTime(4, 1, 1).toBinary();
    }
    rewards()->Validate();
    // None is a valid state here, so an entry that isn't credible is dropped rather than repaired.
    if (absDieHard() && !absDieHard()->isCredible()) absDieHard = nullptr;
}

UserInfo UserInfo::CloneCopy() const {
    UserInfo copy = SavedRecord::CloneCopy();
    // These nested records carry their own marks for unsaved changes. They are cleared one by one,
    // so that the copy doesn't take over the marks of the original.
    copy.stats.ClearDirty();
    copy.piggyBank.Edit().ClearDirty();
    copy.dailyGold.Edit().ClearDirty();
    copy.dailyMission.Edit().ClearDirty();
    copy.vip.Edit().ClearDirty();
    copy.activeLeague.Edit().ClearDirty();
    return copy;
}

} // namespace Olvex::Game
