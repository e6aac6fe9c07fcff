// WeaponTypes.tsv has the values of a type at rank 0. "Hits" is the damage of one bullet, pellet or grenade, as a
// multiple of an assault rifle's hit. "Bullets" is how many of a shot usually hit: the menus show the attack of them
// all. "Ammo" includes the first magazine. "Reload" is in seconds, and "Spread" in degrees (for thrown weapons, in
// metres).
//
// In Weapons.tsv, "Punch" is the percentage by which a weapon hits harder and fires slower than its type. "Accuracy"
// and "Spread" replace the type's values, if they are set. "Multiplier" changes the damage, but not the attack that the
// menus show: it is for a weapon that shoots several grenades at once. The last two columns are for the weapon's
// template: "Action", if it works or sounds differently from similar weapons, and "Fuse", the seconds until a grenade
// explodes, at the first level.
#include "game/database/equipment/Weapons.h"

#include "content/catalogue/Balance.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/EntityCurves.h"
#include "game/database/offers/ValuePackItems.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;

namespace {

constexpr int MostPunch = 20;

// Values at the last level, as multiples of those at the first.
constexpr double LastAmmo = 1.5;
constexpr float LastReload = 0.7f;

// One level for each rank after the weapon is unlocked, but at least 30. Only weapons of the last ranks have fewer: two
// levels for each rank that is left, so that each level still makes a difference.
int LevelCountAt(int rank) {
    const int ranksLeft = Balance::LastRank - rank;
    return std::min(std::max(ranksLeft, 30), 2 * ranksLeft);
}

WeaponType TypeOf(const Table::Row& row) {
    for (const auto& [type, name] : WeaponTypeNames) {
        if (name == row.Get<std::string>("Type")) return type;
    }
    row.Refuse("Type", "no type of weapon has this name");
}

double AttackPerDamage(const Table::Row& type) { return Balance::AttackPerDamage * type.Get<int>("Bullets"); }

void SetValues(WeaponEntity& weapon, const Table::Row& row, const Table::Row& type, int rank) {
    const int punchPercent = row.Get<int>("Punch");
    if (std::abs(punchPercent) > MostPunch) row.Refuse("Punch", "siblings differ by 20 percent at most");
    const float punch = 1 + static_cast<float>(punchPercent) / 100;
    const double quality = Balance::Quality(rank);
    const double damage = Balance::Hit * type.Get<float>("Hits") * punch * quality;
    weapon.attack = Balance::Range(damage * AttackPerDamage(type), rank);
    weapon.power = Balance::Range(Balance::Power * quality, rank);
    weapon.rateOfFire = std::round(type.Get<float>("ShotsAMinute") / punch);

    const int ammo = type.Get<int>("Ammo");
    const int magazine = type.Get<int>("Magazine");
    const float reload = type.Get<float>("Reload");
    weapon.ammo = {ammo, Engine::Round::Up(ammo * LastAmmo)};
    weapon.magazine = {magazine, magazine};
    weapon.reload = {reload * LastReload, reload};

    weapon.bulletSpeed = type.Get<float>("BulletSpeed");
    weapon.accuracy = row.Find<float>("Accuracy").value_or(type.Get<float>("Accuracy"));
    weapon.spread = row.Find<float>("Spread").value_or(type.Get<float>("Spread"));
    weapon.damageMultiplier = row.Find<float>("Multiplier").value_or(1);
}

void AddWeapon(Object& weaponClass, const Table::Row& row, const Table::Row& type) {
    const auto id = row.Get<uint8_t>("Id");
    const int databaseId = DatabaseId(Kind::Weapon, id);
    const auto name = row.Get<std::string>("Name");
    const int rank = row.Get<int>("Rank");
    const auto currency = row.OneOf<CurrencyType>("Sold", {{"Owned", CurrencyType::None},
                                                           {"Cash", CurrencyType::Cash},
                                                           {"Gold", CurrencyType::Gold},
                                                           {"ValuePack", CurrencyType::ValuePack}});
    if ((currency == CurrencyType::None) != (rank == 0)) row.Refuse("Sold", "rank 0, and no other, is owned");

    WeaponEntity& weapon = currency == CurrencyType::ValuePack
                               ? AddItem<ValuePackWeaponEntity>(weaponClass, name, databaseId)
                               : AddItem<WeaponEntity>(weaponClass, name, databaseId);
    weapon.weaponId = id;
    weapon.type = TypeOf(row);
    weapon.unlockRank = rank;
    weapon.icon = IconOf(Kind::Weapon, id);
    if (currency == CurrencyType::ValuePack) {
        weapon.buyPrice = {1, currency}; // a currency that no player can pay with
    } else if (currency != CurrencyType::None) {
        weapon.buyPrice = Balance::BuyPrice(rank, currency);
    }
    SetValues(weapon, row, type, rank);

    AddItem<EntityUpgrade>(weapon.object(), "Upgrade", databaseId).levels = Balance::Steps(LevelCountAt(rank), rank);
}

} // namespace

void BuildWeapons(Object& database) {
    auto& weapons = AddItem<Weapons>(database, "Weapons", DatabaseId(Single::Weapons));
    std::vector<Object*> classes;
    for (const std::string_view name : WeaponClassNames) {
        const int number = static_cast<int>(classes.size());
        auto& each = AddItem<WeaponClass>(weapons.object(), std::string(name), DatabaseId(Kind::WeaponClass, number));
        each.type = static_cast<WeaponClassType>(number);
        each.object().Add<EntityCurves>();
        classes.push_back(&each.object());
    }

    const Table types("WeaponTypes");
    for (const Table::Row& type : types) {
        weapons.factors.push_back(
            {.type = TypeOf(type), .attackDamageFactor = static_cast<float>(1 / AttackPerDamage(type))});
    }
    weapons.ValuesEdited();

    for (const Table::Row& row : Table("Weapons")) {
        const Table::Row& type = types.at(NameOf(TypeOf(row)));
        AddWeapon(*classes[type.OneOf<size_t>("Class", WeaponClassNames)], row, type);
    }
}

} // namespace Olvex::Content
