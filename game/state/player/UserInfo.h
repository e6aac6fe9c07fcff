// What a player owns and has done. It travels beside the player's public record (see UserData) and is written anew
// before every save.
#pragma once

#include <memory>
#include <vector>

#include "game/state/player/InventoryStates.h"
#include "game/state/player/Statistics.h"

namespace Olvex::Game {

class DieHardFinish;
class ServerRewards;

class UserInfo : public SavedRecord<UserInfo> {
public:
    using LootStates = std::vector<LootState>;

    static std::shared_ptr<UserInfo> CreateUserInfo(); // validated

    Saved<uint8_t> version;
    Saved<uint32_t> cash;
    Saved<uint32_t> golds;

    // The first five lists hold the whole catalogue, the others only what the player has.
    Saved<LootStates> characters;
    Saved<LootStates> helmets;
    Saved<LootStates> glasses;
    Saved<LootStates> beards; // nothing fills it
    Saved<LootStates> accessories;
    Saved<std::vector<UnitState>> units;
    Saved<std::vector<WeaponState>> weapons;
    Saved<std::vector<bool>> packs; // the collection packs that were bought, by index
    Saved<bool> valuePack;          // was bought
    Saved<PiggyBankState> piggyBank;
    Saved<DailyGoldState> dailyGold;
    Saved<VIPState> vip;
    Saved<int64_t> subsEndTime; // of the subscription card
    Saved<uint8_t> dogtags = 5;
    Saved<uint8_t> invasionDogtags = 3;
    Saved<int32_t> transferGold; // bought and not spent yet

    Statistics stats;
    Saved<std::vector<AchievementState>> achievements;
    Saved<int64_t> assignmentReferenceTime; // the day to which the assignments' counters belong
    Saved<uint8_t> assignmentPoints;        // 255 at most
    Saved<std::vector<int32_t>> assState;   // of the assignments
    Saved<bool> starterClaimed;             // the reward of the first assignments was taken
    Saved<DailyMissionPoints> dailyMission;
    Saved<LeagueInfo> activeLeague;
    Saved<int32_t> winstreakBug; // ranked battles lost in a row

    Saved<std::vector<std::shared_ptr<TaskData>>> tasks;

    Saved<int64_t> deckCode; // the card ids of the deck's eight slots, from the lowest byte on
    Saved<int64_t> warcardCraftStartTime;
    Saved<int32_t> warcardCraftSlots;   // four card ids, from the lowest byte on
    Saved<int64_t> dailyWarcardsTime;   // the last gift to a VIP
    Saved<int64_t> firstDailyGenTime;   // of the daily warcards
    Saved<int64_t> buddyCardDonateTime; // the last one

    Saved<uint8_t> claimedDayR;   // of the daily rewards; 0 after a cycle's last day
    Saved<int64_t> drClaimedTime; // when that was
    Saved<std::shared_ptr<ServerRewards>> rewards;
    Saved<std::shared_ptr<DieHardFinish>> absDieHard; // the reward for a place in the ranking of all times, or none

    Saved<bool> smartCover;
    Saved<uint8_t> changeNameCounter; // changes that were paid

    // What is not there counts as locked: of level 0 and, for units, tier 1.
    UnitState GetUnit(uint8_t id) const;
    WeaponState GetWeapon(uint8_t id) const;
    static LootState GetLootState(const LootStates& states, uint8_t id);
    LootState GetSoldier(uint8_t id) const { return GetLootState(characters(), id); }
    LootState GetHelmet(uint8_t id) const { return GetLootState(helmets(), id); }
    LootState GetGlasses(uint8_t id) const { return GetLootState(glasses(), id); }
    LootState GetBeard(uint8_t id) const { return GetLootState(beards(), id); }
    LootState GetAccessory(uint8_t id) const { return GetLootState(accessories(), id); }

    void SetWeapon(uint8_t id, uint8_t level); // if it is there
    void RemoveWeapon(uint8_t id);
    void MakePackSize(int index); // makes room for the pack

    // Of ranked battles; the ratio of wins to losses is the wins themselves as long as there is no loss.
    int totalWins() const;
    float totalWL() const;
    int leagueWins() const;
    float leagueWL() const;

    void Validate();
    UserInfo CloneCopy() const; // shares rewards and tasks

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
