// Each reward that the tables let a player win must be something that he owns from then on, or make him stronger in his
// next ranked battle.
#include <gtest/gtest.h>

#include "content/catalogue/Goals.h"
#include "engine/objects/Object.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/state/saving/PrefsData.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/battle/Practice.h"
#include "tests/content/catalogue/Holdings.h"

using namespace Olvex::Game;
using Olvex::Content::Practice;

namespace {

constexpr auto Medikit = static_cast<uint8_t>(WarcardNames::Medikit);

// Whether the health, damage and reload bands are on, in this order. BandsThatCount and the list
// of won bands in WinAll use the same order.
std::vector<bool> Bands() {
    const Profile& profile = SaveGame::profile();
    return {profile.healthPW().enable(), profile.damagePW().enable(), profile.reloadPW().enable()};
}

// The same bands, as far as the player's commander feels them.
std::vector<bool> BandsThatCount() {
    const HumanControllerBase& commander = *GameActorManager::CommanderOf(true);
    const GameWeapon& gun = *commander.inventory()->GetWeapon(WeaponClassType::Primary);
    const auto& slot = gun.projectiles.front();
    const int level = SaveGame::profile().playerInfo()->GetWeapon(gun.entity->weaponId).upgradeLevel();
    // The plain values are taken at the upgrade level of his own gun, so a better value in his
    // hands can't be explained by the upgrade.
    const WeaponEntity::WeaponInfo plain = gun.entity->GetInfo(level);
    // More health and damage are better, but a shorter reload time is, hence the reversed
    // comparison.
    return {commander.health()->maxHealth > PlayerEntity::instance()->playerHealth(),
            slot.instantHitDamage > plain.damage, slot.reloadTime < plain.reloadTime};
}

void ExpectToGet(const std::string& name, const std::function<void()>& reward) {
    // Starts from three empty bands, so that a band from an earlier reward can't pass for the
    // effect of this one.
    SaveGame::profile().powers = std::vector<PowerBand>(3);
    // Joins the holdings and the number of bought loot boxes into one text; any difference after
    // the reward counts as a gain.
    const auto owned = [] { return Holdings() + std::to_string(PrefsData::boughtLootBoxes()); };
    const std::string before = owned();
    reward();
    EXPECT_TRUE(owned() != before || Bands() != std::vector<bool>(3)) << name << " brings nothing";
}

void WinAll() {
    std::vector<bool> won(3);
    const auto win = [&](const std::string& name, const std::function<void()>& reward) {
        ExpectToGet(name, reward);
        // Has to be noted at once, because the next ExpectToGet clears the bands again.
        for (size_t i = 0; i < won.size(); ++i) won[i] = won[i] || Bands()[i];
    };
    for (const char* table : {"GoldenCaseRewards", "SkirmishRewards"}) {
        const auto rows = Olvex::Content::AddRewardGenerator(Engine::Object::Make(table), table).definitions;
        for (const auto& row : rows)
            win(row.name, [&] { RewardGenerator::ApplyReward({row.type, row.max, 0, {Medikit}}); });
    }
    // Days count from 1, and the last one is included.
    for (int day = 1; day <= DailyRewards::rewardCount(); ++day) {
        win("day " + std::to_string(day), [&] {
            // Makes this day's reward the active one before it is claimed.
            DailyRewards::setActiveRewardToday(day);
            DailyRewards::ClaimTodayReward();
        });
    }
    // At this point only the bands of the last reward are left. Each one is emptied and then
    // switched on if any reward has brought it, so the battle is played with all that can be won.
    std::vector<PowerBand>& bands = SaveGame::profile().powers.Edit();
    for (size_t i = 0; i < won.size(); ++i) {
        bands[i] = {};
        if (won[i]) bands[i].Add(1, 15);
    }
}

} // namespace

TEST(Promises, WhatCanBeWonIsOwnedOrCountsInTheNextRankedBattle) {
    // Set before the battle is made, because Practice calls it before it loads the battle's scene.
    // The commander is thus created when the bands are already in the profile.
    Practice::prepare = [](UserData&, UserData&) { WinAll(); };
    PlayedBattle battle(3, 20);
    ASSERT_TRUE(battle.WaitForStart());
    // Compares band by band, so a band that is on without any effect fails, and so does an effect
    // without a band.
    EXPECT_EQ(BandsThatCount(), Bands()) << "health, damage, reloading";
}
