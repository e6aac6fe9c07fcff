/*
 * Builds the shop part of the catalogue from tables. BuildOffers makes one offers object under the
 * database, puts the store on it and lets the helpers add offers as child objects and products to
 * the store's lists. Single settings come from the table "Offers", which is read once and shared,
 * while lists of packs have tables of their own. The store must exist before the helpers that fill
 * it run. A malformed table or a broken rule throws and ends the build there.
 */
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "engine/math/Round.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/BlackMarket.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/SyncCurrency.h"
#include "game/database/offers/VIPData.h"
#include "game/database/offers/ValuePackItems.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Store = MyIAPMarketDefinition;

namespace {

// How much more a package gives for its price than the smallest one, in percent.
int PercentMore(double worth, double smallestWorth) {
    // Less worth gives a negative result: 8 against 10 is -20. Callers that compare prices flip
    // the sign to get a discount.
    return Engine::Round::HalfAway(100 * (worth / smallestWorth - 1));
}

// ---- The store ----

void AddCoinPacks(Store& store) {
    const Table table("CoinPacks");
    for (const Table::Row& row : table) {
        // Refuse needs a row to point at, so the count is checked inside the loop. A wrong count
        // fails at the first row, before a pack is added.
        if (table.size() != Store::CoinPacks) row.Refuse("ProductId", "the store has six packs of cash");
        store.changes.push_back({.productId = row.id(),
                                 .sourceCredits = row.Get<int>("Gold"),
                                 .extraPercent = row.Get<int>("ExtraPercent")});
    }
}

void AddLootBoxes(Store& store) {
    // The first row is the yardstick, so the table must begin with the smallest pack, which gets 0
    // percent. With 1 box for 100 gold and then 12 for 1000, the worths are 0.01 and 0.012, so the
    // second pack gets 20 percent.
    std::optional<double> smallest;
    for (const Table::Row& row : Table("LootBoxPacks")) {
        const int gold = row.Get<int>("Gold");
        const int boxes = row.Get<int>("Boxes");
        const double worth = static_cast<double>(boxes) / gold;
        if (!smallest) smallest = worth;
        store.changes.push_back({.productId = row.id(),
                                 .sourceCredits = gold,
                                 .dest = CurrencyType::None,
                                 .destCredits = boxes,
                                 .extraPercent = PercentMore(worth, *smallest)});
    }
}

void AddGoldPacks(Store& store) {
    for (const Table::Row& row : Table("GoldPacks")) {
        store.packages.push_back({.productId = row.id(),
                                  .credits = row.Get<int>("Gold"),
                                  .extra = row.Get<int>("Extra"),
                                  .price = row.Get<int>("Price")});
    }
}

// Reads one price for each level of an offer.
std::vector<int> PricesOfLevels(const Table& settings, std::string_view name, int levels) {
    std::vector<int> prices = settings.at(name).List<int>("Value");
    // The callers number the levels by counting prices. A missing price would leave a level
    // without a product, and a surplus one would make a product for a level that does not exist.
    if (std::ssize(prices) != levels) settings.at(name).Refuse("Value", "each level needs one price");
    return prices;
}

void AddPiggyBank(Object& offers, Store& store, const Table& settings) {
    AddItem<PiggyBankEntity>(offers, "PiggyBank", DatabaseId(Single::PiggyBank));
    size_t index = 0;
    for (const int price : PricesOfLevels(settings, "PiggyBankPrices", PiggyBankEntity::MaxLevel)) {
        // The index moves on before the product id is made, so the first price goes with Steps[0]
        // but PiggyBankId(1).
        const int capacity = settings.Value<int>("PiggyBankWins") * PiggyBankEntity::Steps[index++];
        store.packages.push_back(
            {.productId = Store::PiggyBankId(static_cast<int>(index)), .credits = capacity, .price = price});
    }
}

void AddDailyGold(Object& offers, Store& store, const Table& settings) {
    auto& offer = AddItem<DailyGoldEntity>(offers, "DailyGold", DatabaseId(Single::DailyGold));
    offer.days = settings.at("DailyGoldDays").List<int>("Value");
    // Rises before each use, so these product ids count from 1 too.
    int level = 0;
    for (const int price : PricesOfLevels(settings, "DailyGoldPrices", offer.maxLevel())) {
        store.packages.push_back(
            {.productId = Store::DailyGoldId(++level), .credits = DailyGoldEntity::GoldPerDay, .price = price});
    }
}

void AddBlackMarket(Object& offers, const Table& settings) {
    auto& market = AddItem<BlackMarket>(offers, "BlackMarket", DatabaseId(Single::BlackMarket));
    market.interval = settings.Value<int>("BlackMarketInterval");
    market.payDuration = settings.Value<int>("BlackMarketDuration");
}

// ---- Memberships and packs ----

VIPData& AddVIP(Object& offers, const Table& settings) {
    auto& vip = offers.MakeChild("VIP").Add<VIPData>();
    vip.rewardFactor = settings.Value<float>("VIPRewardFactor");
    vip.smallIcon = IconOf("VIP");
    vip.bigIcon = IconOf("BigVIP");
    for (const Table::Row& row : Table("VIPBenefits")) {
        vip.benefits.push_back({row.id(), row.Get<int>("UnlockRank"), row.Get<std::string>("Text")});
    }
    std::optional<double> shortest;
    for (const Table::Row& row : Table("VIPPacks")) {
        const int days = row.Get<int>("Days");
        const auto price = row.Get<Price>("Price");
        // The cast keeps the fraction that an integer division would drop. A cheaper day makes
        // PercentMore negative, hence the flipped sign below: 70 for 7 days and 240 for 30 days
        // are 10 and 8 a day, a discount of 20 percent. Only the counts are compared, so the
        // prices should share a currency.
        const double dayPrice = static_cast<double>(price.count) / days;
        if (!shortest) shortest = dayPrice;
        vip.packages.push_back({row.id(), -PercentMore(dayPrice, *shortest), days * 24, price, price.count});
    }
    return vip;
}

void AddSubscriptionCard(Object& offers, const Table& settings) {
    auto& card = AddItem<SubscriptionCardEntity>(offers, "SubscriptionCard", DatabaseId(Single::SubscriptionCard));
    card.upgradeSpeed = settings.Value<int>("CardUpgradeSpeed");
    card.dogtagSpeed = settings.Value<int>("CardDogtagSpeed");
    card.price = settings.Value<int>("CardPrice");
}

// Must be called after soldiers, helmets and weapons are built: their tables say which of them are in the value pack.
void AddValuePack(Object& offers, const Table& settings) {
    auto& pack = AddItem<ValuePackEntity>(offers, "ValuePack", DatabaseId(Kind::Pack, 1));
    pack.productId = "ValuePack";
    pack.price = settings.Value<int>("ValuePackPrice");
    pack.prePrice = settings.Value<int>("ValuePackFullPrice");
    // A price of 60 against a full price of 100 gives -40, so the sale is 40 percent.
    pack.sale = -PercentMore(pack.price, pack.prePrice);
    pack.rewardVipDays = settings.Value<int>("ValuePackVIPDays");
    pack.rewardGold = settings.Value<int>("ValuePackGold");
    pack.unlockingCharacter = offers.root().FindBelow<ValuePackSoldierEntity>();
    pack.unlockingHelmet = offers.root().FindBelow<ValuePackHelmetEntity>();
    const auto* weapon = offers.root().FindBelow<ValuePackWeaponEntity>();
    // The three come from other tables, so no row here is at fault and the error points to the
    // price's row instead. The check must stay ahead of the use of the weapon below.
    if (!pack.unlockingCharacter || !pack.unlockingHelmet || !weapon) {
        settings.at("ValuePackPrice").Refuse("Name", "the value pack needs a soldier, a helmet and a weapon");
    }
    pack.unlockRank = weapon->unlockRank;
}

} // namespace

void BuildOffers(Object& database) {
    const Table settings("Offers");
    Object& offers = AddItem<Entity>(database, "Offers", DatabaseId(Single::Offers)).object();
    offers.Add<SyncCurrency>();

    auto& store = offers.Add<Store>();
    AddCoinPacks(store);
    AddLootBoxes(store);
    AddGoldPacks(store);
    AddPiggyBank(offers, store, settings);
    AddDailyGold(offers, store, settings);
    AddBlackMarket(offers, settings);

    // AddVIP returns the component that it made, so that the database can refer to it directly.
    database.Need<GameDatabase>().vip = &AddVIP(offers, settings);
    AddSubscriptionCard(offers, settings);
    AddValuePack(offers, settings);
}

} // namespace Olvex::Content
