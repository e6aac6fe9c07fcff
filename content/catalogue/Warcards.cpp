// In Warcards.tsv, "Abundance" is a card's weight in draws; buddies are never drawn. "Percent" and "Seconds" are values
// for the first and the last rank (the plague's for the last and the first), or a single value for all ranks. "Hits" is
// a shell's damage as a multiple of a rifle's hit, and "Sign" the effect that is shown on those whom the card affects.
//
// In CardPacks.tsv, "OfTier" is how many cards are sure to be of the pack's tier. Each further card is drawn from the
// tier in "Others" or from that in "OrOthers", with equal chances.
#include "game/battle/flow/cards/Warcards.h"

#include "content/arsenal/Blasts.h"
#include "content/battle/cards/Cards.h"
#include "content/battle/cards/Signs.h"
#include "content/catalogue/Balance.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "content/sounds/Sounds.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/cards/CrateCards.h"
#include "game/battle/flow/cards/DeceptionCards.h"
#include "game/battle/flow/cards/HealthCards.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/UnitCards.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Framework::MinMax;
using Framework::MinMaxInt;

namespace {

// Packs draw only from these, so their three tier columns are matched against this shorter list.
// It relies on the tiers standing first in WarcardTypeNames.
constexpr std::span<const std::string_view> TierNames = std::span(WarcardTypeNames).first(3);
constexpr int MostCardsInAPack = 9; // as many as its dialog can show

// ---- The values of each kind ----

using Row = Table::Row;

// Keeps the order of the cell: 10 and 30 give min 10 and max 30, while 30 and 10 give min 30. So
// min is the first value, not the smaller one. A single value is refused: cards with one value for
// all ranks must read it with Get.
MinMaxInt ReadRange(const Row& row, std::string_view column) {
    const std::vector<int> ends = row.List<int>(column);
    if (ends.size() != 2) row.Refuse(column, "this card needs a value for the first rank and one for the last");
    return {ends[0], ends[1]};
}

MinMax Scaled(const MinMaxInt& range, float factor) {
    return {static_cast<float>(range.min) * factor, static_cast<float>(range.max) * factor};
}

// For cards that hold a share of 1: 25 in the table becomes 0.25. PercentCard and BoobyTrap take
// the whole percents instead.
MinMax ReadShare(const Row& row) { return Scaled(ReadRange(row, "Percent"), 0.01f); }

// Make calls Tune with the card's own class, so the overload for the closest base wins. This one
// takes the cards that match nothing closer, and reads no values for them. A new overload must
// stand above Make, which looks the name up where it is defined.
void Tune(WarcardEntity&, const Row&) {}
// An exact match beats an overload for a base class, so neither "Percent" nor "Seconds" is read
// for this card, whatever it derives from.
void Tune(CrateBlocker&, const Row&) {}
void Tune(PercentCard& card, const Row& row) { card.percent = ReadRange(row, "Percent"); }
void Tune(BoobyTrap& card, const Row& row) { card.damagePercent = ReadRange(row, "Percent"); }
void Tune(TimedCard& card, const Row& row) { card.duration = ReadRange(row, "Seconds"); }
void Tune(BulletSponge& card, const Row& row) { card.spongeChance = ReadShare(row); }
void Tune(RandomKevlar& card, const Row& row) { card.kevlarPercent = ReadShare(row); }
// The plague's cell starts with the last rank's value, and ReadShare keeps that order, so here min
// belongs to the last rank.
void Tune(Plague& card, const Row& row) { card.poisonFactor = ReadShare(row); }
void Tune(ParalyzeThese& card, const Row& row) { card.paralyzeDuration = Scaled(ReadRange(row, "Seconds"), 1); }
void Tune(ClusterGrenade& card, const Row&) { card.weaponPrefab = Cards::GrenadeThrower; }

// Here "Percent" is a pair, but "Seconds" is one number for all ranks, unlike in the overload for
// VehicleUpgrade below.
void Tune(Supersoldiers& card, const Row& row) {
    card.percent = ReadRange(row, "Percent");
    card.duration = row.Get<int>("Seconds");
}

void Tune(VehicleUpgrade& card, const Row& row) {
    card.percent = ReadRange(row, "Percent");
    card.duration = ReadRange(row, "Seconds");
}

void Tune(Decoy& card, const Row& row) {
    card.duration = ReadRange(row, "Seconds");
    card.decoyPrefab = Cards::Decoy;
}

// Each side has its own values, since its explosions hurt only the other side.
void AddBlasts(auto& card) {
    // `player` decides the child's tag, the argument of Validate and the field that is set, so the
    // three can't disagree about whose blast it is.
    for (const bool player : {true, false}) {
        auto& blast = Arsenal::AddBlastParams(card.object().MakeChild(TagOfSide(player)), 0);
        LayerValidator::Validate(blast, player);
        (player ? card.playerParams : card.opponentParams) = &blast;
    }
}

void Tune(ExplosivePistol& card, const Row&) {
    card.bulletPrefab = Cards::ExplosiveRound;
    AddBlasts(card);
}

void Tune(Airstrike& card, const Row& row) {
    card.clip = Sounds::Of("Flight/Jet");
    card.mortarPrefab = Cards::Mortar;
    // Both ends of the range are multiplied: if a hit ran from 10 to 40, "Hits" of 2.5 would give
    // 25 to 100.
    card.damage = Scaled(Balance::Range(Balance::Hit), row.Get<float>("Hits"));
    AddBlasts(card);
}

// ---- The class of each card ----

template <class Card>
WarcardEntity& Make(Object& object, const Row& row) {
    // The exact class is known only here. The caller gets a plain WarcardEntity, for which Tune
    // would read nothing, so the values must be read before the return.
    Card& card = object.Add<Card>();
    Tune(card, row);
    return card;
}

using Maker = WarcardEntity& (*)(Object&, const Row&);

// clang-format off
constexpr std::pair<std::string_view, Maker> Kinds[] = {
    {"RaTaTaTa",             Make<UnitCards::RaTaTaTa>},
    {"RocketTurret",         Make<UnitCards::RocketTurret>},
    {"VeteranParatroopers",  Make<UnitCards::VeteranParatroopers>},
    {"VeteranSnipers",       Make<UnitCards::VeteranSnipers>},
    {"VeteranSWATTeam",      Make<UnitCards::VeteranSWATTeam>},
    {"Flamable",             Make<UnitCards::Flamable>},
    {"GreatGrenadier",       Make<UnitCards::GreatGrenadier>},
    {"HeavyDrone",           Make<UnitCards::HeavyDrone>},
    {"HeavyTurret",          Make<UnitCards::HeavyTurret>},
    {"MrBigRocket",          Make<UnitCards::MrBigRocket>},

    {"AmmoCrate",            Make<AmmoCrate>},
    {"HealthCrate",          Make<HealthCrate>},
    {"KevlarCrate",          Make<KevlarCrate>},
    {"BuddyCrate",           Make<BuddyCrate>},
    {"TurretCrate",          Make<TurretCrate>},
    {"BoobyTrap",            Make<BoobyTrap>},

    {"Freeze",               Make<Freeze>},
    {"Disarmed",             Make<Disarmed>},
    {"HeadsUp",              Make<HeadsUp>},
    {"HeadshotInsurance",    Make<HeadshotInsurance>},
    {"TriggerHappy",         Make<TriggerHappy>},
    {"SwiftImmortality",     Make<SwiftImmortality>},
    {"CrateBlocker",         Make<CrateBlocker>},
    {"BulletSponge",         Make<BulletSponge>},

    {"SmallMedikit",         Make<Medikit>},
    {"Medikit",              Make<Medikit>},
    {"BigMedikit",           Make<Medikit>},
    {"HealthierMyself",      Make<HealthierMyself>},
    {"KevlarUp",             Make<KevlarUp>},
    {"RandomKevlar",         Make<RandomKevlar>},
    {"HealingStorm",         Make<HealingStorm>},
    {"Plague",               Make<Plague>},
    {"Sickness",             Make<Sickness>},
    {"Meatheads",            Make<Meatheads>},
    {"HealthyUnit",          Make<HealthyUnit>},
    {"Supersoldiers",        Make<Supersoldiers>},
    {"VehicleUpgrade",       Make<VehicleUpgrade>},

    {"Airstrike",            Make<Airstrike>},
    {"ClusterGrenade",       Make<ClusterGrenade>},
    {"Backstab",             Make<Backstab>},
    {"Sabotage",             Make<Sabotage>},
    {"ParalyzeThese",        Make<ParalyzeThese>},

    {"AmmoBox",              Make<AmmoBox>},
    {"AmmoThief",            Make<AmmoThief>},
    {"EmptyMag",             Make<EmptyMag>},
    {"ExplosivePistol",      Make<ExplosivePistol>},
    {"ExplosiveTiming",      Make<ExplosiveTiming>},

    {"Copycat",              Make<Copycat>},
    {"Decoy",                Make<Decoy>},
    {"Buddy",                Make<Buddy>},
};
// clang-format on

WarcardEntity& MakeCard(Object& object, const Row& row, WarcardType type) {
    // These two types get their class from "Type" alone, so their names needn't be in Kinds, and
    // Tune isn't run for them. The "Buddy" entry in Kinds is reached only by a card of another
    // type.
    if (type == WarcardType::Player) return object.Add<PlayerBuddyCardEntity>();
    if (type == WarcardType::Buddy) return object.Add<BuddyCardEntity>();
    // Names may share a class: the three medikits differ only in their rows.
    return row.OneOf<Maker>("Name", Kinds)(object, row);
}

void AddCard(Object& warcards, const Row& row) {
    const auto id = row.Get<uint8_t>("Id");
    // The same number serves for the database id, the icon and the enum, and the cast doesn't
    // check it. So "Id" must be the card's number in WarcardNames.
    const auto cardId = static_cast<WarcardNames>(id);
    const auto type = row.OneOf<WarcardType>("Type", WarcardTypeNames);
    WarcardEntity& card = MakeCard(warcards.MakeChild(row.Get<std::string>("Name")), row, type);
    card.id = DatabaseId(Kind::Warcard, id);
    card.cardId = cardId;
    card.type = type;
    card.icon = IconOf(Kind::Warcard, id);
    if (const auto sign = row.Find<std::string>("Sign")) {
        if (!Signs::Has(*sign)) row.Refuse("Sign", "there is no such sign");
        card.sign = Signs::TemplateOf(*sign);
    }
    // The other cards keep their default abundance, and their cell isn't read. So nothing that all
    // cards need may be set below this line.
    if (!card.isOrdinary()) return;
    card.abundance = row.Get<int>("Abundance");
    // Weights are relative: of two cards with 1 and 3, the second is drawn three times as often.
    // With 0, a card would have no share at all.
    if (card.abundance < 1) row.Refuse("Abundance", "the card would never be drawn");
}

Warcards::CardPack ReadPack(const Row& row) {
    const Warcards::CardPack pack{
        .count = row.Get<int>("Cards"),
        .primaryType = row.OneOf<WarcardType>("Tier", TierNames),
        .secondType = row.OneOf<WarcardType>("Others", TierNames),
        .thirdType = row.OneOf<WarcardType>("OrOthers", TierNames),
        .primaryCount = row.Get<int>("OfTier"),
        .price = row.Get<Price>("Price"),
        .icon = IconOf(row.id() + "Pack"),
    };
    if (pack.count > MostCardsInAPack) row.Refuse("Cards", "a pack holds nine cards at most");
    // The other tiers fill what is left: with 5 cards, 2 of them sure, 3 are drawn from "Others"
    // or "OrOthers". Equal numbers are allowed and leave no such draw.
    if (pack.primaryCount > pack.count) row.Refuse("OfTier", "more than the pack holds");
    return pack;
}

} // namespace

void BuildWarcards(Object& database) {
    auto& warcards = AddItem<Warcards>(database, "Warcards", DatabaseId(Single::Warcards));
    // The cards become children of the Warcards object, so it has to exist first. The temporary
    // table lives until the loop ends.
    for (const Row& row : Table("Warcards")) AddCard(warcards.object(), row);

    const Table packs("CardPacks");
    warcards.bronzePack = ReadPack(packs.at("Bronze"));
    warcards.silverPack = ReadPack(packs.at("Silver"));
    warcards.goldPack = ReadPack(packs.at("Gold"));

    warcards.bigBronze = IconOf("BigBronze");
    warcards.bigSilver = IconOf("BigSilver");
    warcards.bigGolden = IconOf("BigGolden");
    warcards.smallBronze = IconOf("SmallBronze");
    warcards.smallSilver = IconOf("SmallSilver");
    warcards.smallGolden = IconOf("SmallGolden");
}

} // namespace Olvex::Content
