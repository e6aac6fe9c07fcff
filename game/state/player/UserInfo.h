// A player's inventory and statistics. It is sent together with the public record (see UserData), and filled anew
// before every save.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/state/player/InventoryStates.h"
#include "game/state/player/Statistics.h"

namespace Olvex::Game {

class DieHardFinish;
class ServerRewards;

class UserInfo : public SavedRecord<UserInfo> {
public:
    using LootStates = std::vector<LootState>;

    static std::shared_ptr<UserInfo> CreateUserInfo(); // a valid new record

    Saved<uint8_t> version;
    Saved<uint32_t> cash;
    Saved<uint32_t> golds;

    // The lists of outfits contain all items that loot boxes can bring, even if the player has no part of them. The
    // others contain only what he has.
    Saved<LootStates> characters;
    Saved<LootStates> helmets;
    Saved<LootStates> glasses;
    Saved<LootStates> beards; // not used
    Saved<LootStates> accessories;
    Saved<std::vector<UnitState>> units;
    Saved<std::vector<uint8_t>> skins; // those that he has chosen for his units, by the unit's id
    Saved<std::vector<WeaponState>> weapons;
    Saved<std::vector<bool>> packs; // which collection packs were bought, by index
    Saved<bool> valuePack;          // whether the value pack was bought
    Saved<PiggyBankState> piggyBank;
    Saved<int64_t> piggyBankFullSince; // 0 while it isn't full
    Saved<DailyGoldState> dailyGold;
    Saved<VIPState> vip;
    Saved<int64_t> subsEndTime; // the end of the subscription card
    Saved<uint8_t> dogtags = 5;
    Saved<uint8_t> invasionDogtags = 3;
    Saved<uint8_t> skirmishes;   // filled slots of the shooting range
    Saved<int32_t> transferGold; // gold that was bought and not spent yet

    Statistics stats;
    Saved<std::vector<AchievementState>> achievements;
    Saved<int64_t> assignmentReferenceTime; // the day for which the assignments' counters are valid
    Saved<uint8_t> assignmentPoints;        // at most 255
    Saved<std::vector<int32_t>> assState;   // the state of the assignments
    Saved<bool> starterClaimed;             // whether the reward for the starter assignments was taken
    Saved<DailyMissionPoints> dailyMission;
    Saved<LeagueInfo> activeLeague;
    Saved<int32_t> winstreakBug; // lost ranked battles that no wins have made up for yet: see Profile::streakFailes

    Saved<std::vector<std::shared_ptr<TaskData>>> tasks;

    Saved<int64_t> deckCode; // the ids of the cards in the deck's eight slots, one byte each, the lowest byte first
    Saved<int64_t> warcardCraftStartTime;
    Saved<int32_t> warcardCraftSlots;   // the ids of four cards, one byte each, the lowest byte first
    Saved<int64_t> dailyWarcardsTime;   // when a VIP last got his daily cards
    Saved<int64_t> firstDailyGenTime;   // the first start; missions for two and heroic ones open a day later
    Saved<int64_t> buddyCardDonateTime; // when the player last lent his own figure

    Saved<uint8_t> claimedDayR;   // the last day of the daily rewards that was taken; 0 after the last day of a cycle
    Saved<int64_t> drClaimedTime; // when that reward was taken
    Saved<std::shared_ptr<ServerRewards>> rewards;
    Saved<std::shared_ptr<DieHardFinish>> absDieHard; // the reward for the ranking of absolute streaks, or none

    Saved<bool> smartCover;
    Saved<uint8_t> changeNameCounter; // the last price factor for a new name; 0 while the first change is free
    Saved<std::string> typedName;     // the player's name as he has typed it, before it was shaped for display

    Saved<std::string> memory; // what another device needs of the profile: see Profile::GetMemory

    // Items that aren't in the list count as locked: level 0 and, for units, tier 1.
    UnitState GetUnit(uint8_t id) const;
    WeaponState GetWeapon(uint8_t id) const;
    static LootState GetLootState(const LootStates& states, uint8_t id);
    LootState GetSoldier(uint8_t id) const { return GetLootState(characters(), id); }
    LootState GetHelmet(uint8_t id) const { return GetLootState(helmets(), id); }
    LootState GetGlasses(uint8_t id) const { return GetLootState(glasses(), id); }
    LootState GetBeard(uint8_t id) const { return GetLootState(beards(), id); }
    LootState GetAccessory(uint8_t id) const { return GetLootState(accessories(), id); }

    void SetWeapon(uint8_t id, uint8_t level); // does nothing if the player doesn't have the weapon
    void RemoveWeapon(uint8_t id);
    void MakePackSize(int index); // makes the list long enough for this pack

    // For ranked battles. Without any loss, the ratio of wins to losses is the number of wins.
    int totalWins() const;
    float totalWL() const;
    int leagueWins() const;
    float leagueWL() const;

    void Validate();
    UserInfo CloneCopy() const; // the copy shares the rewards and tasks

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
