/*
 * Sells currency for real money, cash for another currency, and loot boxes for gold. Items find
 * their package by index in the market definition and show its amounts and price. Currency
 * packages are overlaid with the figures of PriceManager and sold through Till, or sent to another
 * player. Both kinds of currency sale end in Grant, while loot boxes are paid for and added
 * directly.
 */
#include "game/menus/store/Packages.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/app/Analytics.h"
#include "game/app/remote/PriceManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/Till.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using ServerControl::PriceManager;
namespace Format = Framework::Format;

namespace {

// The common end of a currency sale: it adds the amount, shows it and reports it. Payment must be
// settled before the call, as nothing is checked here.
void Grant(const std::string& productId, CurrencyType currency, int credits, GameDatabase::CurrencyChangeType kind) {
    GameDatabase::instance()->AddCurrency(currency, credits, kind);
    GameMainMenu::instance()->ShowTransaction(currency, credits, {});
    Analytics::BuyPackage(productId);
}

} // namespace

// ---- For real money ----

void CurrencyPackageItem::Created() { GameEvents::lookAgain.Add(this, &CurrencyPackageItem::Refresh); }

void CurrencyPackageItem::Refresh() {
    // Works on a copy, so that today's amounts below don't change the definition. An index out of
    // range throws.
    package_ = MyIAPMarketDefinition::instance()->packages.at(packageIndex);
    const std::string& id = package_.productId;
    if (const auto* today = PriceManager::GetPackage(id)) {
        package_.credits = today->credits();
        package_.extra = today->extra();
    }
    const auto priceOf = [&](bool discounted) {
        const int listed = PriceManager::GetPrice(id, discounted);
        // A listed price of 0 stands for none, and the package's own price is used instead.
        return listed != 0 ? listed : package_.price;
    };
    count->setText(Format::ConvertPrice(package_.credits));
    extra->setText(package_.extra > 0 ? Format::GetExtra(package_.extra) : "");

    const bool hasOff = PriceManager::HasOff(id); // must come first: HasOff also ends an expired discount
    price->setText(Format::ConvertMoney(priceOf(true)));
    offSign->setActive(hasOff);
    prePriceSign->setActive(hasOff);
    if (!hasOff) return;
    offPercent->setText(TextFormat::GetPercent(PriceManager::GetOffPercent(id)));
    prePrice->setText(Format::ConvertPrice(priceOf(false)));
}

void CurrencyPackageItem::Buy() {
    // The extra is part of what he gets: 1,000 credits with an extra of 200 grant 1,200.
    const int credits = package_.credits + package_.extra;
    // What he gives to another player can't be lost with this device's record, so it needn't wait.
    if (StorePage::SendPackage(package_.currency, credits)) return Analytics::BuyPackage(package_.productId);
    // The package is captured by value, so a later Refresh can't alter what this sale grants.
    Till::Sell([package = package_, credits] {
        if (!Till::HasRoom(package.currency, credits)) return;
        Grant(package.productId, package.currency, credits, GameDatabase::CurrencyChangeType::Purchase);
    });
}

// ---- For gold ----

const MyIAPMarketDefinition::ExchangeOffer& ExchangePackageItem::package() const {
    // Returns a reference into the shared definition, looked up anew at each call; code that runs
    // later needs its own copy.
    return MyIAPMarketDefinition::instance()->changes.at(packageIndex);
}

void ExchangePackageItem::Enabled() {
    extraPercent->setText("+" + TextFormat::GetPercent(package().extraPercent));
    offSign->setActive(package().extraPercent > 0);
}

void ChangeCurrencyPackageItem::Enabled() {
    // Has to come first, because the amounts shown below are read from the packs that it updates.
    MyIAPMarketDefinition::instance()->UpdateCoinPacks();
    ExchangePackageItem::Enabled();
    Till::ShowPrice(*golds, {package().sourceCredits, package().source}, Format::ConvertPrice);
    coins->setText(Format::ConvertPrice(package().destCredits));
}

void ChangeCurrencyPackageItem::Buy() {
    // Checked before the question, so the player isn't asked to pay for an amount that he has no
    // room for.
    if (!Till::HasRoom(package().dest, package().destCredits)) return;
    const std::string title = TextFormat::InReadingOrder(Texts::Buy(), Texts::Cash_Currency());
    const std::string question =
        Till::QuestionWhetherToBuy(Format::ConvertPrice(package().destCredits), package().sourceCredits);
    // The offer is copied into the lambda, so what is granted matches what was asked even if the
    // packs are updated before the answer.
    Till::AskAndPay({package().sourceCredits, package().source}, "Cash", title, question, [offer = package()] {
        Grant(offer.productId, offer.dest, offer.destCredits, GameDatabase::CurrencyChangeType::Application);
    });
}

void LootBoxPackageItem::Enabled() {
    ExchangePackageItem::Enabled();
    count->setText(Format::ConvertPrice(package().destCredits));
    Till::ShowPrice(*price, {package().sourceCredits, CurrencyType::Gold});
}

void LootBoxPackageItem::Buy() {
    // Charges gold whatever source the package names, in line with the price shown in Enabled.
    // Boxes are added only once the payment has succeeded.
    if (!Till::Pay({package().sourceCredits, CurrencyType::Gold}, "Lootbox")) return;
    GameMainMenu::instance()->AddLootBoxes(package().destCredits);
}

} // namespace Olvex::Game
