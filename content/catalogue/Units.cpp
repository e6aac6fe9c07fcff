// Units.tsv has the units of the players' armies. "Health" is a multiple of a rifleman's health, and "Hits" the damage
// of a shot as a multiple of an assault rifle's hit. "Spread" is in degrees, at the last level and the first. "Ability"
// is a percentage without training and at the best level (for the transport helicopter, the seconds between two
// soldiers). It has fewer levels than there are whole numbers between the two, so that each level changes something.
// Units that are unlocked late begin in the middle: the helicopters at the levels 15 and 20.
//
// ExtraUnits.tsv has the units of cards, crates, missions and invasions. A unit with a "Base" is like that unit, with
// its health and hits multiplied by the row's values. A unit without one has all values in its row.
#include "game/database/army/Units.h"

#include <map>

#include "content/catalogue/Balance.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/EntityCurves.h"
#include "game/database/army/UnitAbilityEntity.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;

namespace {

constexpr int BaseTierRanks[] = {5, 8, 17, 28, 42}; // units unlocked from these ranks on begin in tier 2, 3 and so on

enum class Body { Soldier, Machine, Vehicle };
constexpr std::string_view BodyNames[] = {"Soldier", "Machine", "Vehicle"};

// Values that a unit passes on to those that have it as their "Base".
struct Traits {
    UnitCategory role = UnitCategory::Shooter;
    Body body = Body::Soldier;
    double health = 1;
    double hits = 1;
    Framework::MinMax spread{0.5f, 1.8f};
    Framework::MinMaxInt ability{10, 52};
    Icon abilityIcon = {};

    void ReadKind(const Table::Row& row) {
        role = row.OneOf<UnitCategory>("Category", std::span(UnitCategoryNames).first(std::size(ArmyCategories)));
        body = row.OneOf<Body>("Body", BodyNames);
    }
    void Multiply(const Table::Row& row) {
        health *= row.Get<float>("Health");
        hits *= row.Get<float>("Hits");
    }
};

template <class Range>
Range ReadRange(const Table::Row& row, std::string_view column) {
    const auto ends = row.List<decltype(Range::min)>(column);
    if (ends.size() != 2) row.Refuse(column, "a range has two ends");
    return {ends[0], ends[1]};
}

class UnitsBuilder {
public:
    explicit UnitsBuilder(Object& units) : units_(units) {}

    void AddNormal(const Table::Row& row) {
        Traits traits{.spread = ReadRange<Framework::MinMax>(row, "Spread"),
                      .ability = ReadRange<Framework::MinMaxInt>(row, "Ability"),
                      .abilityIcon = IconOf(Kind::Ability, row.Get<uint8_t>("Id"))};
        traits.ReadKind(row);
        traits.Multiply(row);
        const int rank = row.Get<int>("Rank");
        const int energy = row.Get<int>("Energy");
        const auto currency = row.OneOf<CurrencyType>(
            "Sold", {{"Owned", CurrencyType::None}, {"Cash", CurrencyType::Cash}, {"Gold", CurrencyType::Gold}});

        UnitEntity& unit = Add(row, traits, rank, energy);
        unit.category = traits.role;
        unit.maxAlive = std::max(4 - energy, 1);
        if (currency != CurrencyType::None) unit.buyPrice = Balance::BuyPrice(rank, currency);
    }

    void AddExtra(const Table::Row& row) {
        Traits traits;
        if (const auto base = row.Find<uint8_t>("Base")) {
            if (!known_.contains(*base)) row.Refuse("Base", "no unit before this one has that id");
            traits = known_.at(*base);
        } else {
            traits.ReadKind(row);
            traits.abilityIcon = IconOf(Kind::Unit, row.Get<uint8_t>("Id")); // its ability has no picture of its own
        }
        traits.Multiply(row);

        UnitEntity& unit = Add(row, traits, 0, 0);
        unit.category = UnitCategory::Extra;
        unit.maxAlive = row.Get<int>("MaxAlive");
    }

private:
    UnitEntity& Add(const Table::Row& row, const Traits& traits, int rank, int energy) {
        const auto id = row.Get<uint8_t>("Id");
        if (!known_.emplace(id, traits).second) row.Refuse("Id", "the other table of units has it already");

        auto& unit = AddItem<UnitEntity>(units_, row.Get<std::string>("Name"), DatabaseId(Kind::Unit, id));
        unit.unitId = id;
        unit.icon = IconOf(Kind::Unit, id);
        unit.subCategory = traits.role;
        unit.isMechanical = traits.body != Body::Soldier;
        unit.isVehicle = traits.body == Body::Vehicle;
        unit.upgradeModeName = unit.isMechanical ? UpgradeModeName::Upgrade : UpgradeModeName::Train;
        unit.unlockRank = rank;
        unit.baseTier = 1 + static_cast<int>(std::ranges::upper_bound(BaseTierRanks, rank) - BaseTierRanks);
        unit.energyCost = energy;
        unit.cooldown = energy + 1;

        const double quality = Balance::Quality(rank);
        unit.attack = Balance::Range(Balance::Hit * traits.hits * quality * Balance::AttackPerDamage);
        unit.damageFactor = Balance::AttackPerDamage;
        unit.health = Balance::Range(Balance::RiflemanHealth * traits.health * quality);
        unit.power = Balance::Range(Balance::Power * quality);
        unit.spread = traits.spread;
        AddItem<EntityUpgrade>(unit.object(), "Upgrade", unit.id).levels = unitSteps_;

        auto& ability = AddItem<UnitAbilityEntity>(unit.object(), "Ability", DatabaseId(Kind::Ability, id));
        ability.icon = traits.abilityIcon;
        ability.percent = traits.ability;
        AddItem<EntityUpgrade>(ability.object(), "Upgrade", ability.id).levels = AbilitySteps(traits.ability);
        return unit;
    }

    static std::vector<EntityUpgrade::UpgradeLevel> AbilitySteps(const Framework::MinMaxInt& range) {
        auto steps = Balance::Steps(Units::AbilityTierUpgradeLevels.back());
        steps.resize(std::min(steps.size(), static_cast<size_t>(std::abs(range.max - range.min) - 1)));
        steps.push_back(steps.back()); // the one after the best level, which is never sold
        return steps;
    }

    Object& units_;
    std::map<uint8_t, Traits> known_;
    const std::vector<EntityUpgrade::UpgradeLevel> unitSteps_ = Balance::Steps(Units::UnitTierUpgradeLevels.back());
};

} // namespace

void BuildUnits(Object& database) {
    Object& units = AddItem<Units>(database, "Units", DatabaseId(Single::Units)).object();
    units.Add<EntityCurves>();
    UnitsBuilder builder(units);
    for (const Table::Row& row : Table("Units")) builder.AddNormal(row);
    for (const Table::Row& row : Table("ExtraUnits")) builder.AddExtra(row);
}

} // namespace Olvex::Content
