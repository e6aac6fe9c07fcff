/*
 * Holds the rules of the player's main record: its stored fields, the repair of missing parts, the
 * winning streak, the restart of waiting times, the exchange with another device and the slots for
 * crafting warcards. Validate has to run before most other methods, since they use player() and
 * playerInfo() without a null check. It also makes both lead to the same UserInfo, so it doesn't
 * matter through which of them a method changes it. GetMemory and SetMemory are a pair that moves
 * progress between devices and leaves out what KeepOwn lists.
 */
#include "game/state/player/Profile.h"

#include "engine/base/Errors.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"
#include "game/state/BootcampState.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/LiveState.h"

namespace Olvex::Game {

using namespace Framework::IO;
namespace ArrayUtil = Framework::ArrayUtil;

namespace {

constexpr float StreakTime = 600; // seconds in which the player has to continue his streak

// Without a live state there is no working card, so the streak then follows the clock.
bool SubscriptionCardWorks() { return LiveState::current && LiveState::current->isSubscriptionCardWorking(); }

float SecondsSince(const Engine::DateTime& time) {
    return static_cast<float>((Framework::UniversalTime::now() - time).totalSeconds());
}

// Gives the position of a slot's lowest bit in the packed number: slot 2 begins at bit 16. Slot 4
// would need a shift by 32, which is undefined for a 32-bit number, so it throws.
size_t ShiftOf(size_t slot) {
    if (slot >= sizeof(int32_t)) throw Engine::OutOfRange("there is no such slot for crafting warcards");
    return slot * 8;
}

} // namespace

const RecordTable& Profile::recordTable() {
    static const RecordTableOf<Profile, Framing::Tagged, &Profile::Validate> table({
        // The numbers 12 and 53 must stay free: stored records may have other values under them.
        {1, "Vr", "Version", &Profile::version},
        {2, "UI", "UserId", &Profile::userId, EmptyIsNone},
        {3, "GI", "GoogleId", &Profile::googleId, EmptyIsNone},
        {4, "LsGt", "LastSaveGameTime", &Profile::lastSaveGameTime},
        {5, "LsDt", "LastSaveDateTime", &Profile::lastSaveDateTime},
        {6, "Uls", "Unlocks", &Profile::unlocks},
        {8, "DT", "Database", &Profile::database, CData},
        {10, "PUD", "Player", &Profile::player},
        {11, "PUI", "PlayerInfo", &Profile::playerInfo},
        {30, "CDR", "ContinuousDR", &Profile::continuousDR},
        {63, "NDTL", "NextDogtagTimeL", &Profile::nextDogtagTimeL},
        {64, "NIDTL", "NextInvasionDogtagTimeL", &Profile::nextInvasionDogtagTimeL},
        {65, "NSTL", "NextSkirmishTimeL", &Profile::nextSkirmishTimeL},
        {18, "JRSI", "JoinRequestedSquadId", &Profile::joinRequestedSquadId, EmptyIsNone},
        {19, "JRSN", "JoinRequestedSquadName", &Profile::joinRequestedSquadName, EmptyIsNone},
        {67, "LRWL", "LastRandomWarcardL", &Profile::lastRandomWarcardL},
        {25, "Rt", "Rated", &Profile::rated},
        {26, "Ri", "RateIndex", &Profile::rateIndex},
        {28, "Pws", "Powers", &Profile::powers},
        {29, "APs", "AssignmentPoints", &Profile::assignmentPoints},
        {31, "BCS", "Bootcamp", &Profile::bootcamp},
        {32, "STn", "SaveToken", &Profile::saveToken, EmptyIsNone},
        {47, "MId", "MarketId", &Profile::marketId, EmptyIsNone},
        {68, "LUATL", "LastUpdateActivityTimeL", &Profile::lastUpdateActivityTimeL},
        {35, "DMs", "DailyMissions", &Profile::dailyMissions},
        {36, "PBS", "PreferedBattleScene", &Profile::preferedBattleScene},
        {69, "LRMTL", "LastReduceMovieTimeL", &Profile::lastReduceMovieTimeL},
        {70, "LBGTL", "LastGoldenBoxTimeL", &Profile::lastGoldenBoxTimeL},
        {71, "WSTL", "WinstreakTimeL", &Profile::winstreakTimeL},
        {41, "GIC", "GetInvitationCode", &Profile::getInvitationCode},
        {42, "ESF", "ExtraSmartFactor", &Profile::extraSmartFactor},
        {43, "BC", "BattleCounter", &Profile::battleCounter},
        {44, "EM", "Email", &Profile::email, EmptyIsNone},
        {45, "LBs", "LastBattles", &Profile::lastBattles},
        {73, "LCWL", "LastCardWithdrawTimeL", &Profile::lastCardWithdrawTimeL},
        {48, "BITs", "BlackItems", &Profile::blackItems},
        {49, "BMST", "BlackMarketStartTime", &Profile::blackMarketStartTime},
        {51, "RBTs", "RestoreBattles", &Profile::restoreBattles},
        {52, "MCNC", "MaxChangeNameCounter", &Profile::maxChangeNameCounter},
        {54, "AP", "AcceptPrivacy", &Profile::acceptPrivacy},
        {75, "FDTL", "FreeDogtagTimeL", &Profile::freeDogtagTimeL},
        {59, "EF", "ExchangeFactor", &Profile::exchangeFactor},
        {60, "MWSB", "MaxWinStreakBug", &Profile::maxWinStreakBug},
        {76, "LCNL", "LastChangeNameL", &Profile::lastChangeNameL},
        {77, "LSQC", "LastSquadChangeNameL", &Profile::lastSquadChangeNameL},
        {78, "LSD", "LastSqDegree", &Profile::lastSqDegree},
        {79, "LSQDC", "LastSquadChangeDescL", &Profile::lastSquadChangeDescL},
        {80, "SFS", "StreakFailes", &Profile::streakFailes},
        {81, "ASs", "Assignments", &Profile::assignments},
    });
    return table;
}

std::shared_ptr<Profile> Profile::CreateProfile() {
    auto profile = std::make_shared<Profile>();
    // Creates the player, his info and the starting values, which the constructor alone doesn't
    // guarantee.
    profile->Validate();
    return profile;
}

std::shared_ptr<UserData> Profile::CreateDefaultPlayerData() {
    auto player = std::make_shared<UserData>();
    player->userId = "user";
    player->rank = 1;
    // Must exist before the cash and gold below are set. Profile::Validate later takes this same
    // object as playerInfo if the profile has none.
    player->info = std::make_shared<UserInfo>();
    player->info->cash = 2000;
    player->info->golds = 30;
    player->Validate();
    return player;
}

// Gives 0 while there is no player or info, and the setter then does nothing, so both can be
// called before Validate.
double Profile::totalPlayTime() const { return player() && player()->info ? player()->info->stats.timePlayed() : 0; }

void Profile::setTotalPlayTime(double seconds) {
    if (player() && player()->info) player()->info->stats.timePlayed = seconds;
}

void Profile::Validate() {
    version = 1;
    if (lastSaveDateTime().year() < 1) lastSaveDateTime = DateTime::CreateDateTime();
    dailyMissions.Validate();

    // A list that is too short is replaced whole, not filled up; a longer one stays.
    if (powers().size() < 3) powers = std::vector<PowerBand>(3);
    for (PowerBand& band : powers.Edit()) {
        if (band.endTime().year() < 1) band.End(); // a band that was never set
    }

    // The order matters from here on: the player comes first, because a missing playerInfo is
    // taken from him.
    if (!player()) player = CreateDefaultPlayerData();
    if (!playerInfo()) playerInfo = player()->info ? player()->info : std::make_shared<UserInfo>();
    // If the player and the profile came with different infos, that of the profile wins. Without
    // this line, setTotalPlayTime would write to one object and WinStreakLost to another.
    player()->info = playerInfo();
    playerInfo()->Validate();

    // 0 counts as not set yet. This reads the stats, so playerInfo has to be in place by now.
    if (battleCounter() == 0) battleCounter = playerInfo()->stats.totalBattles();
    // Drawn only while it is 0, so a profile keeps its factor through later calls.
    if (exchangeFactor() == 0) exchangeFactor = Engine::Random::Range(98'457, 129'093);
}

// ---- Progress ----

Engine::DateTime Profile::gameStartDate() const {
    // The substitute is not stored, unlike with DateOrNow, so until a valid date is set each call
    // returns a later moment.
    return Engine::DateTime::TryFromBinary(player()->gameStartDate()).value_or(Engine::DeviceClock::utcNow());
}

void Profile::AddXp(int64_t xp) { player()->xp = player()->xp() + xp; }

void Profile::Unlock(int id) { unlocks.Edit().push_back(id); }

void Profile::Lock(int id) { ArrayUtil::Remove(unlocks.Edit(), id); }

bool Profile::IsUnlocked(int id) const { return ArrayUtil::Contains(unlocks(), id); }

void Profile::RegisterBattle(const std::string& friendId) {
    constexpr size_t MaxBattles = 10;
    std::vector<std::string>& battles = lastBattles.Edit();
    // The newest friend stands first. One who is already in the list keeps his place, and an
    // eleventh pushes out the last.
    if (!ArrayUtil::Contains(battles, friendId)) battles.insert(battles.begin(), friendId);
    if (battles.size() > MaxBattles) battles.resize(MaxBattles);
}

void Profile::UnregisterBattle(const std::string& friendId) { ArrayUtil::Remove(lastBattles.Edit(), friendId); }

// ---- The winning streak in ranked battles ----

bool Profile::isWinstreakEnable() const { return player()->winstreak() > 0; }

// Exactly 600 seconds still count as in time. With a working subscription card the streak doesn't
// run out.
bool Profile::isWinstreakOver() { return !SubscriptionCardWorks() && SecondsSince(winstreakTime()) > StreakTime; }

float Profile::winstreakTimeLeft() {
    // After 450 seconds 150 are left, and after 700 the result is 0, not negative. With the card
    // the full time is shown at every call.
    return SubscriptionCardWorks() ? StreakTime : std::max(0.0f, StreakTime - SecondsSince(winstreakTime()));
}

bool Profile::WinStreakLost(bool force) {
    UserData& data = *player();
    Saved<int32_t>& losses = playerInfo()->winstreakBug;
    // Counts this loss before the penalty is chosen, so the count is at least 1; a negative stored
    // value starts from 0. Nothing in this method sets it back.
    losses = std::max(losses(), 0) + 1;

    const std::vector<int32_t>& penalties = streakFailes();
    // Wraps around for an empty list, but is used only if there are at least two entries.
    const size_t last = penalties.size() - 1;
    // The entry at index 0 is never used. With the penalties 0, 2, 5 the first loss costs 2, the
    // second 5, and later ones stay at 5. A list with fewer than two entries gives 10.
    const int32_t penalty = penalties.size() > 1 ? penalties[std::min<size_t>(losses(), last)] : 10;
    data.winstreak = std::max(data.winstreak() - penalty, 0);

    // The first loss is forgiven unless `force` is set: it lowers the streak but returns false.
    const bool isLost = force || losses() > 1;
    // Needs the streak already reduced above. With a streak of 8, an absolute one of 7 and a
    // penalty of 2, a forgiven loss leaves 6 for both.
    data.absWinstreak = isLost ? 0 : std::min(data.absWinstreak(), data.winstreak());
    return isLost;
}

// ---- Times ----

void Profile::RestartTimes() {
    // Read once, so that the times below are exactly equal. The daily missions also get the
    // present moment here, not midnight as in startTime.
    const int64_t now = Framework::UniversalTime::now().toBinary();
    for (Saved<int64_t>* time :
         {&lastReduceMovieTimeL, &lastRandomWarcardL, &lastCardWithdrawTimeL, &lastChangeNameL, &lastSquadChangeNameL,
          &lastSquadChangeDescL, &lastUpdateActivityTimeL, &lastGoldenBoxTimeL, &dailyMissions.startTimeL}) {
        *time = now;
    }
    // These hold the next due time and not the last event, so they go back to 0, the mark of a
    // date that was never set.
    for (Saved<int64_t>* time : {&nextDogtagTimeL, &nextInvasionDogtagTimeL, &nextSkirmishTimeL}) *time = 0;
}

// These four may write: an unusable date is replaced in playerInfo. Crafting then counts as long
// begun, while the other three start at the present.
Engine::DateTime Profile::warcardCraftStartTime() { return DateOrLongAgo(playerInfo()->warcardCraftStartTime); }
Engine::DateTime Profile::drClaimedTime() { return DateOrNow(playerInfo()->drClaimedTime); }
Engine::DateTime Profile::buddyCardDonateTime() { return DateOrNow(playerInfo()->buddyCardDonateTime); }
Engine::DateTime Profile::checkFirstDailyGenTime() { return DateOrNow(playerInfo()->firstDailyGenTime); }

// ---- Another device ----

// What belongs to the device, to the account or to the record itself.
void Profile::KeepOwn(const Profile& device) {
    // Both directions depend on this list: GetMemory uses it to blank the fields, SetMemory to put
    // back those of this device. A new field that isn't listed here travels with the progress and
    // replaces the value on the other device.
    player = device.player;
    playerInfo = device.playerInfo;
    database = device.database;
    userId = device.userId;
    googleId = device.googleId;
    saveToken = device.saveToken;
    email = device.email;
    marketId = device.marketId;
    acceptPrivacy = device.acceptPrivacy;
    lastBattles = device.lastBattles;
    restoreBattles = device.restoreBattles;
    lastSaveGameTime = device.lastSaveGameTime;
}

std::string Profile::GetMemory() const {
    Profile memory = *this;
    // Works on the copy, so this profile keeps its player and account while the packed one has the
    // values of a new Profile.
    memory.KeepOwn(Profile());
    return SaveUtil::CompressBytes(memory);
}

// Reads into a separate profile and assigns it last, so an exception on the way leaves this one
// unchanged. A device already past BootcampState::Completed brings in only Completed; a higher
// state must come from the record.
void Profile::SetMemory(std::string_view stored) {
    Profile memory;
    SaveUtil::DecompressBytes(stored, memory);
    memory.KeepOwn(*this);
    // Nobody goes back into the boot camp. But whether he has won a battle since, only the record knows.
    memory.bootcamp = std::max(memory.bootcamp(), std::min(bootcamp(), BootcampState::Completed));
    *this = memory;
}

// ---- The slots for crafting warcards ----

uint8_t Profile::GetWarcardCraftSlot(size_t index) const {
    // Shifts the number as unsigned, so the sign bit isn't dragged along, and the cast keeps the
    // lowest byte. Card 12 in slot 1 is stored as 3072, and 3072 >> 8 gives 12 again.
    return static_cast<uint8_t>(static_cast<uint32_t>(playerInfo()->warcardCraftSlots()) >> ShiftOf(index));
}

std::array<uint8_t, 4> Profile::GetWarcardCraftSlots() const {
    return {GetWarcardCraftSlot(0), GetWarcardCraftSlot(1), GetWarcardCraftSlot(2), GetWarcardCraftSlot(3)};
}

void Profile::SetWarcardCraftSlot(size_t index, uint8_t card) {
    const size_t shift = ShiftOf(index);
    // Clears the byte of this slot and keeps the other three. Putting card 5 into slot 0 of 3072
    // gives 3077; putting 0 there empties the slot.
    const uint32_t others = static_cast<uint32_t>(playerInfo()->warcardCraftSlots()) & ~(0xFFu << shift);
    playerInfo()->warcardCraftSlots = static_cast<int32_t>(others | uint32_t{card} << shift);
}

// For card 0 this counts the empty slots.
int Profile::GetCraftSlotCount(uint8_t card) const {
    int count = 0;
    for (size_t i = 0; i < CraftSlots; ++i) count += GetWarcardCraftSlot(i) == card;
    return count;
}

// Returns -1 if no slot is empty, so the result must be tested before it is used as an index: as a
// size_t it would make ShiftOf throw.
int Profile::GetFirstEmptyWarcardSlot() const {
    for (size_t i = 0; i < CraftSlots; ++i) {
        if (GetWarcardCraftSlot(i) == 0) return static_cast<int>(i);
    }
    return -1;
}

} // namespace Olvex::Game
