// All that is saved of the player at this phone. Fields that end in L hold dates as they are stored; the operations
// without the L read them (see DateOrNow).
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "framework/io/ISaveData.h"
#include "game/state/StoredDate.h"
#include "game/state/player/DailyMissionData.h"
#include "game/state/player/ProfileStates.h"

namespace Engine {
struct Vector3;
}

namespace Olvex::Game {

class UserData;
class UserInfo;
enum class BootcampState : int32_t;

class Profile : public SavedRecord<Profile, Framework::IO::IProfile> {
public:
    static std::shared_ptr<Profile> CreateProfile(); // validated

    Saved<uint32_t> version;

    // The economy database's own text.
    Saved<std::string> database;

    // The player as others see one, and the inventory, which is also the player's `info`.
    Saved<std::shared_ptr<UserData>> player;
    Saved<std::shared_ptr<UserInfo>> playerInfo;
    static std::shared_ptr<UserData> CreateDefaultPlayerData();
    bool isValidUserId() const { return !userId().empty() && userId() != "User1"; } // the service has given it
    Engine::DateTime gameStartDate() const;
    void AddXp(int64_t xp);
    void AddXp(int64_t xp, const Engine::Vector3&) { AddXp(xp); } // where it was earned makes no difference

    // ---- The copy in the cloud ----

    Saved<std::string> saveToken; // what identifies it, as do the next two
    Saved<std::string> email;
    Saved<std::string> marketId; // the account at the store
    bool isCloudSaveEnable() const { return !saveToken().empty() || !email().empty() || !marketId().empty(); }

    // ---- Progress ----

    Saved<BootcampState> bootcamp;
    Saved<std::vector<int32_t>> unlocks; // ids of what was seen; a menu's tutorial has 20000 and its number
    void Unlock(int id);
    void Lock(int id); // once, if it was unlocked several times
    bool IsUnlocked(int id) const;

    DailyMissionData dailyMissions;
    Saved<int32_t> assignmentPoints;
    Saved<bool> continuousDR = true; // the daily rewards were claimed without a break
    Saved<float> extraSmartFactor;   // makes computer-led opponents cleverer, 0 to 1
    Saved<int32_t> battleCounter;    // for the loot boxes

    // ---- The streak of ranked battles won ----

    Saved<int64_t> winstreakTimeL;            // when the streak's time began
    Saved<int32_t> maxWinStreakBug = 100;     // losses in a row, set by the service
    Saved<std::vector<int32_t>> streakFailes; // what a loss takes from the streak, by losses in a row
    Engine::DateTime winstreakTime() { return DateOrLongAgo(winstreakTimeL); }
    bool isWinstreakEnable() const;
    bool isWinstreakOver();    // its time is; with a subscription card it never ends
    float winstreakTimeLeft(); // seconds
    // After a lost battle, or one that the player left. True when the streak is lost for the rankings, too: the first
    // loss is forgiven there, unless forced.
    bool WinStreakLost(bool force);

    // ---- Boosts and offers ----

    Saved<std::vector<PowerBand>> powers; // health, damage and reloading
    PowerBand& healthPW() { return powers.Edit().at(0); }
    PowerBand& damagePW() { return powers.Edit().at(1); }
    PowerBand& reloadPW() { return powers.Edit().at(2); }

    void AddHealthPower(float hours, int percent) { healthPW().Add(hours, percent); }
    void AddDamagePower(float hours, int percent) { damagePW().Add(hours, percent); }
    void AddReloadPower(float hours, int percent) { reloadPW().Add(hours, percent); }

    Saved<std::vector<BlackMarketOffer>> blackItems;
    Saved<int64_t> blackMarketStartTime;
    Saved<int32_t> exchangeFactor; // cash for a gold at the black market

    // ---- Times of the next refill ----

    Saved<int64_t> nextDogtagTimeL;
    Saved<int64_t> nextInvasionDogtagTimeL;
    Saved<int64_t> nextSkirmishTimeL;
    Engine::DateTime nextDogtagTime() { return DueDate(nextDogtagTimeL); }
    Engine::DateTime nextInvasionDogtagTime() { return DueDate(nextInvasionDogtagTimeL); }
    Engine::DateTime nextSkirmishTime() { return DueDate(nextSkirmishTimeL); }

    // ---- Times of the last one ----

    Saved<int64_t> freeDogtagTimeL;
    Saved<int64_t> lastRandomWarcardL;
    Saved<int64_t> lastCardWithdrawTimeL;   // from the squad's cards
    Saved<int64_t> lastUpdateActivityTimeL; // upgrade of anything
    Saved<int64_t> lastReduceMovieTimeL;    // advertisement that shortened an upgrade
    Saved<int64_t> lastGoldenBoxTimeL;
    Saved<int64_t> lastChangeNameL;
    Saved<int64_t> lastSquadChangeNameL;
    Saved<int64_t> lastSquadChangeDescL;
    Engine::DateTime freeDogtagTime() { return DateOrLongAgo(freeDogtagTimeL); }
    Engine::DateTime lastRandomWarcard() { return DateOrNow(lastRandomWarcardL); }
    Engine::DateTime lastCardWithdrawTime() { return DateOrNow(lastCardWithdrawTimeL); }
    Engine::DateTime lastUpdateActivityTime() { return DateOrNow(lastUpdateActivityTimeL); }
    Engine::DateTime lastReduceMovieTime() { return DateOrNow(lastReduceMovieTimeL); }
    Engine::DateTime lastGoldenBoxTime() { return DateOrNow(lastGoldenBoxTimeL); }
    Engine::DateTime lastChangeName() { return DateOrNow(lastChangeNameL); }
    Engine::DateTime lastSquadChangeName() { return DateOrNow(lastSquadChangeNameL); }
    Engine::DateTime lastSquadChangeDesc() { return DateOrNow(lastSquadChangeDescL); }

    void RestartTimes(); // all that the player waits for begins now

    // Of the inventory.
    Engine::DateTime warcardCraftStartTime();
    Engine::DateTime drClaimedTime();
    Engine::DateTime buddyCardDonateTime();
    Engine::DateTime checkFirstDailyGenTime();

    // ---- The slots in which warcards are crafted ----

    static constexpr size_t CraftSlots = 3;

    uint8_t GetWarcardCraftSlot(size_t index) const;     // the card's id, or 0
    std::array<uint8_t, 4> GetWarcardCraftSlots() const; // with a fourth that is only carried along
    void SetWarcardCraftSlot(size_t index, uint8_t card);
    int GetCraftSlotCount(uint8_t card) const;
    int GetFirstEmptyWarcardSlot() const; // or -1
    bool HasEmptyCraftSlot() const { return GetCraftSlotCount(0) > 0; }
    bool IsCraftSlotsEmpty() const { return GetCraftSlotCount(0) == CraftSlots; }

    // ---- Squad and friends ----

    Saved<std::string> joinRequestedSquadId; // the squad that the player asked to join
    Saved<std::string> joinRequestedSquadName;
    Saved<uint8_t> lastSqDegree;                 // the squad's degree when it was last looked at
    Saved<std::vector<std::string>> lastBattles; // user ids of friends, the latest first
    void RegisterBattle(const std::string& friendId);
    void UnregisterBattle(const std::string& friendId);
    Saved<bool> restoreBattles = true; // they are still to be asked for at the relay

    // ---- Choices and dialogs ----

    Saved<BattleScene> preferedBattleScene;
    Saved<uint8_t> maxChangeNameCounter = 250; // set by the service
    Saved<bool> acceptPrivacy;
    Saved<bool> getInvitationCode; // its dialog was shown
    Saved<bool> rated;             // and does not want to be asked again
    Saved<int32_t> rateIndex;      // of the next message that asks for it

    double totalPlayTime() const override;
    void setTotalPlayTime(double seconds) override;

    void Validate() override;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
