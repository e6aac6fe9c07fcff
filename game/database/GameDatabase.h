// The root of the game's catalogue, with the rules that hold for all of it.
#pragma once

#include <string_view>
#include <vector>

#include "engine/math/Curve.h"
#include "framework/core/Singleton.h"
#include "framework/managers/Database.h"
#include "game/database/Economy.h"
#include "game/state/saving/LiveState.h"

namespace Olvex::Framework {
enum class HitBone : int32_t;
}
namespace Olvex::Framework::Modules {
class LinearCurve;
}

namespace Olvex::Game {

class Actor;
class CollectionPackEntity;
class MultipartEntity;
class TimeToGoldConvertor;
class UserInfo;
class VIPData;
enum class ActorType : uint8_t;

// All items are objects below it. Its tasks are paused until the main menu has been loaded once.
class GameDatabase : public Framework::Managers::Database, public LiveState, public Framework::Singleton<GameDatabase> {
public:
    static constexpr int MaxRank = 70;

    // Medals for a ranked battle.
    static constexpr int RookieWinMedalReward = 10;
    static constexpr int LeagueWinMedalReward = 10;
    static constexpr int LeagueLoseMedalReward = 8;

    int lootBoxBattleCount = 4;  // ranked battles for each loot box
    int battleDuration = 3;      // minutes
    int inviteFrinedReward = 15; // gold

    // Waiting times, in hours.
    int randomWarcardInvertal = 4;
    int warcardCraftInvertal = 4;
    int warcardWithdrawInvertal = 4; // from the squad's cards
    int goldenSuitcaseInvertal = 4;

    // Curves by which rewards grow with the rank factor.
    Engine::Curve scoreCurve;
    Engine::Curve dailyMissionScoreCurve;

    Engine::Ref<VIPData> vip;
    Engine::Ref<Framework::Modules::LinearCurve> rankXP;    // the experience that ends each rank
    Engine::Ref<Framework::Modules::LinearCurve> rankPower; // the power that each rank adds to the army's

    // ---- Ranks ----

    int rank() const; // the player's, by experience
    int RankOfXp(int64_t xp) const;
    int RankOfXp(int64_t xp, float& percent) const; // `percent`: the earned part of the rank, 0 to 1
    double MaxXpOfRank(int rank) const;
    int GetRankPower() const;
    int GetRewardRankGolds() const { return GetRewardRankGolds(rank()); }
    static int GetRewardRankGolds(int rank) { return rank + 2; }

    // The scale of difficulty and rewards, 0 to 1. Without a database rank 25 is assumed, without an opponent rank 15.
    static float GetRankFactor(int rank);
    static float rankFactor();
    static float opponentRankFactor();

    // ---- What is bought and given ----

    int TimeToGolds(float seconds) const; // the price of skipping this wait
    // Extends the player's VIP time. False, and nothing happens, if he can't pay the price.
    bool BuyVIP(float seconds, const Price& price = {});

    MultipartEntity* GetLootbox() const;                  // draws the item for which a loot box has a part
    static int GetLootboxDuplicateReward(int duplicates); // cash for parts that are not needed

    CollectionPackEntity* GetCollectionPack(std::string_view productId) const; // or none
    bool CollectionPackBought(std::string_view productId);                     // false if no pack has this id
    void LoadPackStates(const UserInfo& info);
    void SavePackStates(UserInfo& info) const;

    // ---- Hits ----

    static float GetBoneFactor(ActorType, Framework::HitBone bone); // a factor for damage; equal for all actors
    static void ValidateBoneFactors(Actor&) {}

    // ---- Saving and loading: see LiveState ----

    void BeginNewPlayer(int dogtags) override;
    bool LoadEconomy(const std::string& text) override { return Load(text); }
    void RebuildEconomy(const UserData& player) override;
    std::string SaveEconomy() override { return Save(); }
    bool isEconomyChanged() const override { return isChanged() || areAttributesChanged(); }
    bool areGoodsChanged() const override { return isChanged(); }
    void ValidateActiveUnits() override;
    void Collect(Profile& profile) const override;
    void Adopt(const UserData& received) override;
    bool isSubscriptionCardWorking() const override;

    void Created() override;
    void FrameStep() override;

protected:
    void OnCurrencyChanged(CurrencyType type, int64_t delta, CurrencyChangeType changeType) override;
    void OnEntityUpgraded(int upgradeId) override;
    void OnLoaded() override;

private:
    Engine::Ref<TimeToGoldConvertor> timeToGoldConvertor_;
    std::vector<Engine::Ref<CollectionPackEntity>> collectionPacks_;
    bool isGameInitialized_ = false; // the main menu has been loaded once
    mutable int rank_ = 0;
    mutable int64_t preXP_ = 0; // the experience to which `rank_` belongs
};

} // namespace Olvex::Game
