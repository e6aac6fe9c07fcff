/*
 * Lists the black market's offers as rows, sells them for gold, and exchanges a rich player's cash
 * for gold. RefreshUI validates the market, clears the old rows, copies a template per stored
 * offer and adds the exchange row last. A row keeps its offer and the entity found by its id. Its
 * sale runs from Buy through a question by Till to Purchase, which checks again, takes the gold,
 * hands over the item and rebuilds the tab. The exchange row works out its amount when enabled,
 * then asks, checks again and pays in the same way.
 */
#include "game/menus/store/BlackMarketTab.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/offers/BlackMarket.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/player/PlayerWidgets.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;

namespace {

constexpr Color UnitTint{0x12 / 255.0f, 0x4D / 255.0f, 0x1A / 255.0f, 1};
constexpr Color WeaponTint{0x24 / 255.0f, 0x5E / 255.0f, 0x84 / 255.0f, 1};
constexpr float GlowAlpha = 0.15f;

constexpr int LeastFactor = 50'000; // cash for one gold; if the rate is lower, the exchange isn't offered

// The player's cash, expressed in the gold that it would buy.
constexpr int LeastWealth = 700;  // with less he gets no offer
constexpr int LeftToPlayer = 200; // the part that he keeps
constexpr int TooLittle = 500;    // the exchange has to be for more gold than this

GameDatabase& database() { return *GameDatabase::instance(); }
bool IsOpen() { return BlackMarket::instance()->timeLeftToFinish() > 0; }

} // namespace

// ---- The tab ----

void BlackMarketTab::RefreshUI() {
    BlackMarket& market = *BlackMarket::instance();
    // Has to run before hasSuggestion and blackItems are read below, so that the rows are built
    // from validated offers.
    market.ValidateItems();
    restockTimer->format = "{0}";
    restockTimer->setElapsedTime(market.timeLeftToFinish());
    // Walks a copy of the child list, because destroying a row may change the list itself.
    for (Object* row : std::vector(content->children().begin(), content->children().end())) row->Destroy();

    // With nothing to offer the flag stays false, which keeps FrameStep from rebuilding an empty
    // tab in each frame once the timer has run out.
    checkForFinish_ = market.hasSuggestion();
    if (!checkForFinish_) return;
    for (const BlackMarketOffer& offer : SaveGame::profile().blackItems()) {
        prefab->Copy(*content).Need<BlackMarketItem>().SetData(offer);
    }
    // Added without a check of the player's cash: the row decides that itself in Enabled and
    // destroys its object if he has too little.
    exchangePrefab->Copy(*content);
}

void BlackMarketTab::FrameStep() {
    if (checkForFinish_ && restockTimer->elapsedTime() <= 0) RefreshUI();
}

void BlackMarketTabButton::Enabled() {
    BlackMarket::instance()->ValidateItems();
    if (!BlackMarket::instance()->hasSuggestion()) Hide();
}

void BlackMarketTabButton::FrameStep() {
    if (!IsOpen()) Hide();
}

void BlackMarketTabButton::Hide() {
    object().setActive(false);
    StorePage& store = *GameMainMenu::instance()->store;
    // The store is moved only if the tab that disappears is the selected one; a player on another
    // tab isn't disturbed.
    if (store.tabs->selectedTab() == StorePage::BlackMarketTab) store.SetTab(StorePage::GoldTab);
}

// ---- An offer ----

void BlackMarketItem::SetData(const BlackMarketOffer& item) {
    // Must be set first, since goldPrice and ShowItem read the price and level from it.
    item_ = item;
    Entity* entity = database().GetEntityInChildren(item.id());
    unit_ = dynamic_cast<UnitEntity*>(entity);
    weapon_ = dynamic_cast<WeaponEntity*>(entity);
    // An id without an entity leaves both references null. The row then keeps the template's look,
    // and Purchase refuses it.
    if (!entity) return;

    // Repeated here because Enabled may have judged the button before the row had its offer.
    ShowWhetherAffordable();
    Till::ShowPrice(*price, goldPrice());
    unitDetail->setActive(bool(unit_));
    weaponDetail->setActive(bool(weapon_));
    if (unit_) {
        ShowItem(*unit_, UnitTint);
        unitName->setText(unit_->uiName());
        unitStars->SetCount(item.tier());
        levelTitle->setText(Texts::UnitLevel());
        typeIcon->setSprite(IconHost::GetUnitTypeIcon(unit_->category));
        typeText->setText(unit_->uiTypeName());
    } else if (weapon_) {
        ShowItem(*weapon_, WeaponTint);
        weaponName->setText(weapon_->uiName());
        levelTitle->setText(Texts::WeaponLevel());
        typeIcon->setSprite(IconHost::GetWPClassIcon(weapon_->weaponClass().type));
        typeText->setText(Framework::Localization::GetText(NameOf(weapon_->type)));
    } else {
        Tint({0, 0, 0, 0});
    }
}

template <class Item>
void BlackMarketItem::ShowItem(const Item& item, const Color& tint) {
    icon->setSprite(item.icon.Load());
    // Shows the offered level against the number of levels: level 3 of an item with 10 levels
    // gives "3/10".
    level->setText(Format::Convert(item_.level()) + "/" + Format::Convert(item.upgrade().levelCount()));
    power->setText(Format::Convert(item.GetInfo(item_.level()).power));
    Tint(tint);
}

void BlackMarketItem::Tint(const Color& tint) {
    backColor->setColor(tint);
    glow->setColor(tint.withAlpha(GlowAlpha));
}

void BlackMarketItem::ShowWhetherAffordable() { buyButton->setInteractable(database().CanBuy(goldPrice())); }

std::string BlackMarketItem::GetBuyTitle() const {
    if (unit_) return unit_->uiName();
    return weapon_ ? weapon_->uiName() : Texts::Buy();
}

void BlackMarketItem::Buy() {
    if (!database().CanBuy(goldPrice())) return;
    // The row is destroyed if the market closes before the player has answered.
    Till::Ask(GetBuyTitle(), Till::QuestionWhetherToBuy(GetBuyTitle(), item_.price()), [row = Ref(this)] {
        if (row) row->Purchase();
    });
}

void BlackMarketItem::Purchase() {
    // Payment stands last in the condition, so no gold is taken if the market has closed in the
    // meantime or the row has no item.
    if (!IsOpen() || (!unit_ && !weapon_) || !Till::Pay(goldPrice())) return;
    if (unit_) {
        database().Buy(unit_->id);
        Units::instance()->ValidateActiveUnits(); // puts the new unit into a free slot
    } else {
        weapon_->Add(1);
    }
    // Comes after the item has been handed over, and sets its upgrade to the level that was
    // offered and paid for.
    database().SetUpgradeLevel((unit_ ? unit_->upgrade() : weapon_->upgrade()).id, item_.level());
    ActionCountNotifier::UpdateAll();
    // Rebuilding the tab destroys this row too, so nothing that uses its members may follow.
    if (auto* tab = object().FindAbove<BlackMarketTab>()) tab->RefreshUI();
}

// ---- The exchange ----

void BlackMarketExchangeItem::Enabled() {
    const int factor = SaveGame::profile().exchangeFactor();
    const int64_t cash = database().GetCurrencyCount(CurrencyType::Cash);
    // The product is computed in 64 bits, as 700 times the factor can exceed an int. The lower
    // bound on the factor also rules out a division by zero below.
    if (factor < LeastFactor || cash < int64_t{factor} * LeastWealth) return object().Destroy();

    // At a factor of 60,000, cash of 50,000,000 is worth 833 gold; less the 200 he keeps, 633 gold
    // is offered for 37,980,000 cash. Capping the cash at the largest int keeps that price within
    // an int.
    gold_ = static_cast<int>(std::min<int64_t>(cash, std::numeric_limits<int32_t>::max()) / factor) - LeftToPlayer;
    price_ = {gold_ * factor, CurrencyType::Cash};
    Till::ShowPrice(*cach, price_, Format::ConvertPrice);
    golds->setText(Format::Convert(gold_));
}

// The amount is fixed when the row is enabled, but the market may close and the cash may be spent
// later, so both are checked at each call.
bool BlackMarketExchangeItem::canExchange() const { return gold_ > TooLittle && IsOpen() && database().CanBuy(price_); }

void BlackMarketExchangeItem::Buy() {
    if (!canExchange() || !Till::HasRoom(CurrencyType::Gold, gold_)) return;
    const std::string question =
        NumberText::Format(Texts::ExchangeAsk(), Format::ConvertPrice(price_.count), Format::ConvertPrice(gold_));
    Till::Ask(Texts::Exchange(), question, [row = Ref(this)] {
        // The row may be gone, or the exchange no longer possible, by the time the player answers.
        if (row && row->canExchange()) row->Exchange();
    });
}

void BlackMarketExchangeItem::Exchange() {
    if (!Till::Pay(price_)) return;
    // Clearing the amount makes canExchange false, so a further answer can't exchange again before
    // the object is gone.
    const int gold = std::exchange(gold_, 0);
    database().AddCurrency(CurrencyType::Gold, gold);
    if (MainMenu::current) MainMenu::current->ShowTransaction(CurrencyType::Gold, gold, {});
    // Saves after both currencies have changed, so the record holds the payment together with the
    // gold.
    GameSaver::SaveNow(true);
    object().Destroy();
}

} // namespace Olvex::Game
