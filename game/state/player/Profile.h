// All saved data of the player at this device. Fields whose names end in L hold dates in their stored form; the
// operations without the L return them (see DateOrNow).
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/io/ISaveData.h"
#include "game/state/StoredDate.h"
#include "game/state/player/DailyMissionData.h"
#include "game/state/player/InventoryStates.h"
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
    static std::shared_ptr<Profile> CreateProfile(); // a valid new profile

    Saved<uint32_t> version;

    // What the player owns, as a text that the game's database writes and reads (see LiveState).
    Saved<std::string> database;

    // The player's public record and his inventory, which is also `player()->info`.
    Saved<std::shared_ptr<UserData>> player;
    Saved<std::shared_ptr<UserInfo>> playerInfo;
    static std::shared_ptr<UserData> CreateDefaultPlayerData();
    // False until the service has given an id.
    bool isValidUserId() const { return !userId().empty() && userId() != "User1"; }
    Engine::DateTime gameStartDate() const;
    void AddXp(int64_t xp);
    void AddXp(int64_t xp, const Engine::Vector3&) { AddXp(xp); } // the position is ignored

    // ---- Cloud save ----

    Saved<std::string> saveToken; // this, email and marketId identify the player in the cloud
    Saved<std::string> email;
    Saved<std::string> marketId; // the player's account at the store
    bool isCloudSaveEnable() const { return !saveToken().empty() || !email().empty() || !marketId().empty(); }

    // ---- Progress ----

    Saved<BootcampState> bootcamp;
    // Ids of things that the player has seen; a tutorial of the menu has the id 20000 + its number.
    Saved<std::vector<int32_t>> unlocks;
    void Unlock(int id);
    void Lock(int id); // removes one entry if the id was unlocked several times
    bool IsUnlocked(int id) const;

    Saved<std::vector<AchievementState>> assignments; // how far each of them is, for another device
    DailyMissionData dailyMissions;
    Saved<int32_t> assignmentPoints;
    Saved<bool> continuousDR = true; // whether the daily rewards were taken without a break
    Saved<float> extraSmartFactor;   // makes opponents led by the computer cleverer, 0 to 1
    Saved<int32_t> battleCounter;    // counts battles for the loot boxes

    // ---- The winning streak in ranked battles ----

    Saved<int64_t> winstreakTimeL;        // the beginning of the time in which the streak must be continued
    Saved<int32_t> maxWinStreakBug = 100; // set by the service; only stored here
    // streakFailes[n] is how many wins the n-th loss takes from the streak; later losses are like the last one in the
    // list. streakFailes[0] is how many wins make up for one loss.
    Saved<std::vector<int32_t>> streakFailes;
    Engine::DateTime winstreakTime() { return DateOrLongAgo(winstreakTimeL); }
    bool isWinstreakEnable() const;
    bool isWinstreakOver();    // whether the streak's time is over; never with a subscription card
    float winstreakTimeLeft(); // seconds
    // Call it when a battle was lost or left. Shortens the streak. Returns true if the absolute streak has ended, too:
    // the first loss doesn't end it, unless `force` is set.
    bool WinStreakLost(bool force);

    // ---- Boosts and offers ----

    Saved<std::vector<PowerBand>> powers; // for health, damage and reloading
    const PowerBand& healthPW() const { return powers().at(0); }
    const PowerBand& damagePW() const { return powers().at(1); }
    const PowerBand& reloadPW() const { return powers().at(2); }

    void AddHealthPower(float hours, int percent) { powers.Edit().at(0).Add(hours, percent); }
    void AddDamagePower(float hours, int percent) { powers.Edit().at(1).Add(hours, percent); }
    void AddReloadPower(float hours, int percent) { powers.Edit().at(2).Add(hours, percent); }

    Saved<std::vector<BlackMarketOffer>> blackItems;
    Saved<int64_t> blackMarketStartTime;
    Saved<int32_t> exchangeFactor; // the cash to pay for one gold at the black market

    // ---- When the next one is due ----

    Saved<int64_t> nextDogtagTimeL;
    Saved<int64_t> nextInvasionDogtagTimeL;
    Saved<int64_t> nextSkirmishTimeL;
    Engine::DateTime nextDogtagTime() { return DueDate(nextDogtagTimeL); }
    Engine::DateTime nextInvasionDogtagTime() { return DueDate(nextInvasionDogtagTimeL); }
    Engine::DateTime nextSkirmishTime() { return DueDate(nextSkirmishTimeL); }

    // ---- When the last one was ----

    Saved<int64_t> freeDogtagTimeL;
    Saved<int64_t> lastRandomWarcardL;
    Saved<int64_t> lastCardWithdrawTimeL;   // when the player last took a card from the squad's pool
    Saved<int64_t> lastUpdateActivityTimeL; // the last upgrade of any kind
    Saved<int64_t> lastReduceMovieTimeL;    // the last video that has shortened an upgrade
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

    // For a record without memory: nothing is due before its whole time has passed once more.
    void RestartTimes();

    // Dates from the inventory.
    Engine::DateTime warcardCraftStartTime();
    Engine::DateTime drClaimedTime();
    Engine::DateTime buddyCardDonateTime();
    Engine::DateTime checkFirstDailyGenTime();

    // ---- The slots for crafting warcards ----

    static constexpr size_t CraftSlots = 3;

    uint8_t GetWarcardCraftSlot(size_t index) const;     // the id of the card, or 0
    std::array<uint8_t, 4> GetWarcardCraftSlots() const; // also returns the fourth slot, which is stored but not used
    void SetWarcardCraftSlot(size_t index, uint8_t card);
    int GetCraftSlotCount(uint8_t card) const;
    int GetFirstEmptyWarcardSlot() const; // -1 if all are full
    bool HasEmptyCraftSlot() const { return GetCraftSlotCount(0) > 0; }
    bool IsCraftSlotsEmpty() const { return GetCraftSlotCount(0) == CraftSlots; }

    // ---- Squad and friends ----

    Saved<std::string> joinRequestedSquadId; // the squad that the player has asked to join
    Saved<std::string> joinRequestedSquadName;
    Saved<uint8_t> lastSqDegree;                 // the player's last known degree in the squad
    Saved<std::vector<std::string>> lastBattles; // friends of the last battles, by user id; the last added first
    void RegisterBattle(const std::string& friendId);
    void UnregisterBattle(const std::string& friendId);
    Saved<bool> restoreBattles = true; // true until the last battles were restored with the relay's help

    // ---- Choices and dialogs ----

    Saved<BattleScene> preferedBattleScene;
    Saved<uint8_t> maxChangeNameCounter = 250; // the highest factor for the price of a new name; set by the service
    Saved<bool> acceptPrivacy;
    Saved<bool> getInvitationCode; // whether the dialog for an invitation code was shown
    Saved<bool> rated;             // whether the player has chosen not to be asked for a rating again
    Saved<int32_t> rateIndex;      // the next of the messages that ask for a rating

    // ---- Another device ----

    // All that the player's record has no fields for, such as times, missions, boosts and offers. It goes along in his
    // inventory, so that another device goes on where this one has stopped. New fields of the profile belong to it
    // unless KeepOwn names them.
    std::string GetMemory() const;
    void SetMemory(std::string_view memory);

    double totalPlayTime() const override;
    void setTotalPlayTime(double seconds) override;

    void Validate() override;

    static const RecordTable& recordTable();

private:
    void KeepOwn(const Profile& device);
};

} // namespace Olvex::Game
