// In Warcards.tsv, "Abundance" is a card's weight in draws; buddies are never drawn. A pack of CardPacks.tsv has so
// many cards "OfTier"; each of the rest is of one of the two other tiers that it names.
#include "game/battle/flow/cards/Warcards.h"

#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;

namespace {

constexpr std::span<const std::string_view> TierNames = std::span(WarcardTypeNames).first(3);
constexpr int MostCardsInAPack = 9; // that its dialog has room for

WarcardEntity& MakeCard(Object& object, WarcardNames cardId, WarcardType type) {
    if (type == WarcardType::Player) return object.Add<PlayerBuddyCardEntity>();
    if (type == WarcardType::Buddy) return object.Add<BuddyCardEntity>();
    if (cardId == WarcardNames::Buddy) return object.Add<Buddy>();
    return object.Add<WarcardEntity>();
}

void AddCard(Object& warcards, const Table::Row& row) {
    const auto id = row.Get<uint8_t>("Id");
    const auto cardId = static_cast<WarcardNames>(id);
    const auto type = row.OneOf<WarcardType>("Type", WarcardTypeNames);
    WarcardEntity& card = MakeCard(warcards.MakeChild(row.Get<std::string>("Name")), cardId, type);
    card.id = DatabaseId(Kind::Warcard, id);
    card.cardId = cardId;
    card.type = type;
    card.icon = IconOf(Kind::Warcard, id);
    if (!card.isOrdinary()) return;
    card.abundance = row.Get<int>("Abundance");
    if (card.abundance < 1) row.Refuse("Abundance", "the card would never be drawn");
}

Warcards::CardPack ReadPack(const Table::Row& row) {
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
    if (pack.primaryCount > pack.count) row.Refuse("OfTier", "more than the pack holds");
    return pack;
}

} // namespace

void BuildWarcards(Object& database) {
    auto& warcards = AddItem<Warcards>(database, "Warcards", DatabaseId(Single::Warcards));
    for (const Table::Row& row : Table("Warcards")) AddCard(warcards.object(), row);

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
