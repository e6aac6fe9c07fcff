/*
 * Shows what a pack costs, whether the player can have it, and what it contains.
 * CollectionPackItem finds its pack by product id, mixes the price table with the pack's own
 * values, and credits the purchase in a callback from Till. EntityPackItem relies on that
 * component to know its pack, and fills its slots with copies of a template each time it is
 * enabled. ValuePackItemView instead fills fixed places from the single value pack.
 */
#include "game/menus/store/ValuePacks.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/Utility.h"
#include "framework/text/Format.h"
#include "game/app/remote/PriceManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/ValuePackItems.h"
#include "game/menus/store/Till.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

namespace NumberText = Engine::NumberText;
using ServerControl::PriceManager;
namespace Format = Framework::Format;

namespace {

struct Terms {
    int price, prePrice, sale;
};

// The pack's own values hold for what the price table lacks.
Terms TodaysTerms(const CollectionPackEntity& pack) {
    const std::string& id = pack.productId;
    const bool hasOff = PriceManager::HasOff(id); // must come first: HasOff also ends an expired discount
    // A listed price of zero or less counts as missing. With 0 in the table and 500 in the pack,
    // 500 is shown.
    const auto priceOr = [&](int own, bool discounted) {
        const int listed = PriceManager::GetPrice(id, discounted);
        return listed > 0 ? listed : own;
    };
    return {priceOr(pack.price, true), priceOr(pack.prePrice, false),
            hasOff ? PriceManager::GetOffPercent(id) : pack.sale};
}

// The name to show. Soldiers and helmets have none of their own.
std::string CaptionOf(const WeaponEntity& weapon) { return weapon.uiName(); }
std::string CaptionOf(const SoldierEntity&) { return Texts::Character(); }
std::string CaptionOf(const HelmetEntity&) { return Texts::Helmet(); }

const Icon& PictureOf(const auto& item) { return item.icon; }
// Being no template, this overload wins for soldiers, who are shown by their bust. Weapons and
// helmets take the general one and their icon.
const Icon& PictureOf(const ValuePackSoldierEntity& soldier) { return soldier.bust; }

} // namespace

// ---- The price ----

void CollectionPackItem::Created() {
    // Both events lead to RefreshUI, so an open store follows changes that happen elsewhere.
    ValuePackEntity::refresh.Add(this, &CollectionPackItem::RefreshUI);
    GameEvents::lookAgain.Add(this, &CollectionPackItem::RefreshUI);
}

CollectionPackEntity* CollectionPackItem::entity() const {
    return GameDatabase::instance()->GetCollectionPack(productId);
}

// Looks the pack up without a test for none, so the product id must be known to the database.
bool CollectionPackItem::isOnOffer() const {
    return !entity()->isBought() && GameDatabase::instance()->rank() >= entity()->unlockRank;
}

void CollectionPackItem::RefreshUI() {
    const CollectionPackEntity& pack = *Engine::Ref(entity());
    unlockRank->setText(NumberText::Format(Texts::UnlockAtRankFormat(), "FFFFFF", Format::Convert(pack.unlockRank)));
    rankInfo->setActive(GameDatabase::instance()->rank() < pack.unlockRank);
    bought->setActive(pack.isBought());
    buyButton->setActive(isOnOffer());

    const Terms today = TodaysTerms(pack);
    price->setText(Format::ConvertMoney(today.price));
    prePrice->setText(Format::Convert(today.prePrice));
    offPercent->setText(TextFormat::GetPercent(today.sale));
    // With equal prices there is no discount to show, so both the old price and the sign around
    // the percentage are hidden.
    prePrice->object().setActive(today.price != today.prePrice);
    offPercent->object().parent()->setActive(today.price != today.prePrice);
}

void CollectionPackItem::Buy() {
    Till::Sell([item = Engine::Ref(this)] {
        // The callback holds a Ref and tests it first, because the item may be gone when the sale
        // completes. The offer and the room for the gold are checked here too, before anything is
        // credited.
        if (!item || !item->isOnOffer() || !Till::HasRoom(CurrencyType::Gold, item->entity()->gold())) return;
        item->entity()->OnBought();
        // Must follow OnBought, because it reads the bought state to hide the button.
        item->RefreshUI();
    });
}

// ---- The contents ----

void PackItem::Show(const Icon& picture, const std::string& text) const {
    icon->setSprite(picture.Load());
    name->setText(text);
}

// Goes through all entities of one type and keeps those whose pack is this very object, compared
// by address. Items beyond the last slot are left out without a message. With three slots, two
// soldiers and two weapons, the second weapon gets no tile.
template <class Item>
void EntityPackItem::AddTiles(const CollectionPackEntity& pack) {
    for (const Item* item : GameDatabase::instance()->object().FindAllBelow<Item>()) {
        if (&item->pack() != &pack || lastIndex_ == contents.size()) continue;
        // The tile becomes a child of the next free slot, and the index moves on with it. Enabled
        // counts on this to find the tiles again.
        Engine::Object& tile = itemPrefab->Copy(*contents[lastIndex_++]);
        Framework::Utility::FillToParent(tile.Need<Engine::CanvasRect>());
        tile.Need<PackItem>().Show(PictureOf(*item), CaptionOf(*item));
    }
}

// Creates the items anew each time, because the language may have changed.
void EntityPackItem::Enabled() {
    // Removes the last child of each filled slot, going backwards until the count is zero. This
    // works because each filled slot got exactly one tile, added after whatever the slot already
    // held.
    for (; lastIndex_ > 0; --lastIndex_) contents[lastIndex_ - 1]->children().back()->Destroy();
    if (contents.empty()) return;
    const auto& offer = object().Need<CollectionPackItem>();
    const CollectionPackEntity* pack = offer.entity();
    if (!pack) return Engine::Log::Warning("can not find CollectionEntityPack with Id: " + offer.productId);
    // The order matters when slots are short: soldiers come first, then weapons, and helmets get
    // what remains.
    AddTiles<ValuePackSoldierEntity>(*pack);
    AddTiles<ValuePackWeaponEntity>(*pack);
    AddTiles<ValuePackHelmetEntity>(*pack);
}

void ValuePackItemView::Enabled() {
    const ValuePackEntity& pack = *ValuePackEntity::instance();
    if (character) character->Show(pack.unlockingCharacter->bust, CaptionOf(*pack.unlockingCharacter));
    if (helmet) helmet->Show(pack.unlockingHelmet->icon, CaptionOf(*pack.unlockingHelmet));
    // Only the texts of these two are set, so their pictures stay as they are. Unlike the
    // character and the helmet they aren't tested, so both must be assigned.
    vip->name->setText(NumberText::Format(Texts::DaysOfVIP(), Format::Convert(pack.rewardVipDays)));
    golds->name->setText(TextFormat::InReadingOrder(Format::Convert(pack.rewardGold), Texts::Gold()));
}

} // namespace Olvex::Game
