/*
 * Invents complete player records for a given rank. MadeUpArmies holds on to a catalogue; for each
 * player, Make creates empty records and lets an Outfitter fill them with experience, units,
 * weapons, looks and cards that the rank allows. Levels follow the Pace of that rank with a little
 * scatter. All chance comes from one generator started with the seed, so one more or one fewer
 * draw changes everything chosen after it. GiveUnits and GiveWeapons also add up the powers from
 * which Make gets the total.
 */
#include "content/catalogue/MadeUpArmies.h"

#include <random>

#include "content/catalogue/Catalogue.h"
#include "engine/math/Math.h"
#include "engine/objects/Scene.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/levels/LinearCurve.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/EntityCurves.h"
#include "game/database/GameDatabase.h"
#include "game/database/LevelValues.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Round::HalfAway;

namespace {

constexpr float Scatter = 0.1f; // random variation of the levels
constexpr float ShareOfLosses = 0.4f;
constexpr int RanksForABetterLook = 8; // after which items of the next type are worn
constexpr int RanksForABetterCard = 6; // after which cards of the next tier are owned
constexpr int RanksForAnotherCard = 15;
constexpr int FewestCards = 3;

// Needs an upgrade with the name "Upgrade" on the item.
int LevelCountOf(const Entity& item) { return item.GetUpgrade("Upgrade")->levelCount(); }

template <class Item>
int PowerOf(const Item& item, int level) {
    // The curve comes from the nearest EntityCurves found from the item upwards, so items of one
    // branch can share it. It turns the share of levels reached into a place within the item's own
    // range of power.
    const Engine::Curve& curve = item.object().template FindAbove<EntityCurves>()->defaultCurve;
    return ValueAt(item.power, curve.at(ShareOfLevels(level, 0, LevelCountOf(item))));
}

int HighestTierAt(int rank) {
    // Counts the tiers that have started by this rank, for which the start ranks must ascend. If
    // tiers started at ranks 1, 5 and 10, rank 5 would give 2 and rank 4 would give 1.
    return static_cast<int>(std::ranges::upper_bound(Units::TierStartRanks, rank) - Units::TierStartRanks.begin());
}

// Fills the records of one player.
class Outfitter {
public:
    // Needs a player whose info exists already, since info_ is bound to it here.
    Outfitter(const GameDatabase& catalogue, int rank, const Pace& pace, uint32_t seed, UserData& player)
        : catalogue_(catalogue), rank_(rank), pace_(pace), chance_(seed), player_(player), info_(*player.info) {}

    void GiveRank() {
        // Keeps the experience within the rank. If the rank before ended at 1000 and this one at
        // 2000, it would start at 1001, and a share of 0.5 would give 1500.
        const double first = catalogue_.MaxXpOfRank(rank_ - 1) + 1;
        player_.xp = static_cast<int64_t>(first + Share() * (catalogue_.MaxXpOfRank(rank_) - first));
        player_.rank = CappedByte(rank_);
        player_.lastRankReward = static_cast<uint16_t>(rank_);
        // Both numbers are scattered separately, yet losses cannot exceed battles: a pace of 100
        // gives 90 to 110 battles and 36 to 44 losses.
        info_.stats.totalBattles = HalfAway(Scattered(pace_.battles));
        info_.stats.totalLoses = HalfAway(Scattered(pace_.battles * ShareOfLosses));
    }

    void GiveUnits() {
        // Counted across all categories, because the limit for mechanical units applies to the
        // whole army.
        int machines = 0;
        for (const UnitCategory category : ArmyCategories) {
            for (uint8_t& slot : Units::SlotsOf(player_, category)) {
                const UnitEntity* unit = Pick<UnitEntity>(catalogue_, [&](const UnitEntity& each) {
                    return each.category == category && each.unlockRank <= rank_ &&
                           std::ranges::count(player_.selectedUnits(), each.unitId) == 0 &&
                           (!each.isMechanical || machines < Units::MaxActiveMechanical);
                });
                // Leaves only this category; its other slots stay as they were, and the next
                // category goes on.
                if (!unit) break;
                // Writes into the player's record through the reference, so the next Pick already
                // sees this unit as selected and cannot choose it twice.
                slot = unit->unitId;
                machines += unit->isMechanical;
                const UnitState& state = info_.units.Edit().emplace_back(StateOf(*unit));
                info_.stats.unitsPower.Edit() += state.power();
            }
        }
        // Needs at least one unit, since Below takes the remainder by this size.
        info_.stats.favoriteUnit = info_.units()[Below(info_.units().size())].id();
    }

    void GiveWeapons() {
        for (const WeaponClass* weaponClass : catalogue_.object().FindAllBelow<WeaponClass>()) {
            const WeaponEntity* weapon = Pick<WeaponEntity>(*weaponClass, [&](const WeaponEntity& each) {
                return each.unlockRank <= rank_ && !each.onlyUseByAI && !each.isValuePack();
            });
            // Takes the first weapon of the class, whatever its unlock rank.
            if (!weapon) weapon = weaponClass->object().FindBelow<WeaponEntity>(); // everybody has one of each class
            *Weapons::SlotOf(player_, weaponClass->type) = weapon->weaponId;
            const WeaponState& state = info_.weapons.Edit().emplace_back(StateOf(*weapon));
            info_.stats.weaponsPower.Edit() += state.power();
        }
        info_.stats.favoriteWeapon = player_.primaryWeapon();
    }

    void GiveLooks() {
        player_.selectedCharacter = Wear<Soldiers>(info_.characters).localId;
        player_.selectedHelmet = Wear<Helmets>(info_.helmets).localId;
        if (Below(2) == 0) player_.selectedGlasses = Wear<Glasses>(info_.glasses).localId;
        const MultipartEntity& accessory = Wear<Accessories>(info_.accessories);
        AccessoryEntity::PlaceOf(player_, accessory.wearingSlot) = accessory.localId;
    }

    // Gives him one to three cards of some kinds. The first kinds are in his deck. They are of all tiers in turn, since
    // a deck with hardly any but golden ones wins nearly every battle.
    void GiveCards() {
        if (rank_ < Warcards::UnlockAtRank) return;
        WarcardDeckData& owned = *player_.warcardDeck();
        // One tier from the unlock rank on, two from 6 ranks later and three from 12 ranks later.
        // With three tiers, the cards below are of tiers 0, 1, 2, 0, 1 and so on.
        const int tiers = std::min((rank_ - Warcards::UnlockAtRank) / RanksForABetterCard + 1, 3);
        for (int i = 0; i < FewestCards + rank_ / RanksForAnotherCard; ++i) {
            const auto tier = static_cast<WarcardType>(i % tiers);
            const WarcardEntity* card = Pick<WarcardEntity>(catalogue_, [&](const WarcardEntity& each) {
                return each.isOrdinary() && each.type == tier && owned.GetCount(each.cardNumber()) == 0;
            });
            if (!card) break;
            owned.Add(card->cardNumber());
            owned.SetCount(card->cardNumber(), static_cast<uint8_t>(1 + Below(3)));
            // Packs one card number into each byte, the first into the lowest: cards 5 and 9 give
            // 5 + 9 * 256 = 2309. The number is widened before the shift, as an int would be too
            // narrow for later cards. Cards from VIPCardIndex on are only owned.
            if (i < Warcards::VIPCardIndex) info_.deckCode.Edit() |= int64_t{card->cardNumber()} << (8 * i);
            if (i == 0) info_.stats.favoriteWarcard = card->cardNumber();
        }
    }

private:
    UnitState StateOf(const UnitEntity& unit) {
        const int highestTier = std::max(unit.baseTier, HighestTierAt(rank_));
        // The level lies between the last one of the tier below the unit's base tier and the last
        // one of the highest tier open at this rank. Taking at least baseTier for the latter keeps
        // the bounds in order, as std::clamp demands.
        const int level =
            std::clamp(HalfAway(Scattered(pace_.unitLevel)), Units::GetUnitMaxUpgradeInTier(unit.baseTier - 1),
                       Units::GetUnitMaxUpgradeInTier(highestTier));
        const int tier = std::max(unit.baseTier, Units::GetUnitUpgradeLevelTier(level));

        // From the tier that opens it, the ability has the same share of its levels as the unit.
        const UnitAbilityEntity& ability = *unit.ability();
        const int best = LevelCountOf(ability) - 1;
        // Multiplies before dividing, because whole numbers would otherwise give 0 nearly always.
        // Unit level 20 of 40 with an ability of 10 levels gives 20 * 9 / 40 = 4.
        const int inStep = tier < ability.baseTier() ? 0 : level * best / LevelCountOf(unit);
        const int abilityLevel = std::max(inStep, Units::GetAbilityMaxUpgradeInTier(unit.baseTier - 2));

        UnitState state;
        state.id = unit.unitId;
        state.level = CappedByte(level);
        state.tier = CappedByte(tier);
        state.abilityLevel = CappedByte(abilityLevel);
        state.abilityTier = CappedByte(std::max(ability.baseTier(), Units::GetAbilityUpgradeLevelTier(abilityLevel)));
        state.power = PowerOf(unit, level);
        return state;
    }

    // All weapons have levels for the same rank, since players upgrade first what lags most.
    WeaponState StateOf(const WeaponEntity& weapon) {
        constexpr float LastRank = GameDatabase::MaxRank;
        const float standsFor = Scattered(pace_.mainWeapon);
        // The share of the way from the weapon's unlock rank to the last rank. If that were 60, a
        // weapon unlocked at 10 that stands for rank 35 would get half of its levels.
        const float share = Engine::Math::InverseLerp(static_cast<float>(weapon.unlockRank), LastRank, standsFor);
        const int level = HalfAway(share * static_cast<float>(LevelCountOf(weapon)));

        WeaponState state;
        state.id = weapon.weaponId;
        state.upgradeLevel = CappedByte(level);
        state.power = PowerOf(weapon, level);
        return state;
    }

    template <class Container>
    const MultipartEntity& Wear(Saved<UserInfo::LootStates>& owned) {
        const Container& container = *catalogue_.object().template FindBelow<Container>();
        // The highest type allowed is 1 below rank 8, 2 from rank 8 and 3 from rank 16. The result
        // is used unchecked, so each container needs a fitting item even for the lowest rank.
        const MultipartEntity& item = *Pick<MultipartEntity>(container, [&](const MultipartEntity& each) {
            return static_cast<int>(each.type) <= 1 + rank_ / RanksForABetterLook && !each.onlyUseByAI &&
                   !each.isValuePack();
        });
        // An item with the id 0 is worn without a record of owning it.
        if (item.localId == 0) return item;
        LootState& state = owned.Edit().emplace_back();
        state.id = item.localId;
        state.unlockedParts = CappedByte(item.parts());
        return item;
    }

    // A random item below this entity that fits, or none.
    template <class Item, class Condition>
    const Item* Pick(const Entity& branch, const Condition& fits) {
        std::vector<Item*> items = branch.object().FindAllBelow<Item>();
        std::erase_if(items, [&](const Item* item) { return !fits(*item); });
        // Draws a random number only if something fits.
        return items.empty() ? nullptr : items[Below(items.size())];
    }

    // Uses its own random numbers. With those of the game, a run would go differently as soon as it also starts the web
    // service, which makes up players.
    size_t Below(size_t count) { return chance_() % count; }
    float Share() { return static_cast<float>(Below(1000)) / 1000; }
    // Share stays below 1, so a value of 20 becomes at least 18 and a little less than 22.
    float Scattered(float value) { return value * Engine::Math::Lerp(1 - Scatter, 1 + Scatter, Share()); }

    const GameDatabase& catalogue_;
    const int rank_;
    // A copy, so that the constructor may be given a temporary.
    const Pace pace_;
    std::mt19937 chance_;
    UserData& player_;
    UserInfo& info_;
};

} // namespace

MadeUpArmies::MadeUpArmies() : catalogue_(&Engine::Templates::Make(&BuildCatalogue).Need<GameDatabase>()) {}

std::shared_ptr<UserData> MadeUpArmies::Make(const std::string& name, int rank, uint32_t seed) const {
    const auto player = std::make_shared<UserData>();
    player->playerName = name;
    player->Validate();
    player->info = UserInfo::CreateUserInfo();

    Outfitter outfitter(*catalogue_, rank, pace_.At(rank), seed, *player);
    // The order of these calls decides which random numbers each one gets, so swapping them would
    // give other players for the same seeds.
    outfitter.GiveRank();
    outfitter.GiveUnits();
    outfitter.GiveWeapons();
    outfitter.GiveLooks();
    outfitter.GiveCards();

    // Read only after the units and weapons are given, since their powers are summed up there.
    const Statistics& stats = player->info->stats;
    const int ofRank = Engine::Round::TowardsZero(catalogue_->rankPower->MaxValueOfLevel(rank));
    player->allPower = ofRank + stats.weaponsPower() + stats.unitsPower();
    return player;
}

} // namespace Olvex::Content
