/*
 * Describes packs of warcards in the store and sells them. A WarcardPackButton knows just the type
 * of its pack; the pack itself is looked up in Warcards on each click and each time the store item
 * writes its texts. The dialog keeps a copy of the pack between ShowPack and the answer, then
 * takes the payment, opens the pack and passes the cards to the result dialog.
 */
#include "game/menus/warcards/CardPacks.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/menus/store/Till.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using Engine::NumberText::Format;
using Framework::DialogResult;
using Framework::Format::Convert;
using Framework::Format::ConvertPrice;

namespace {

// Handed to the description as its last argument, after the three numbers.
constexpr const char* NumbersColor = "00A7FF";

// Whatever is neither gold nor silver counts as bronze.
template <class T>
const T& ByTier(WarcardType tier, const T& bronze, const T& silver, const T& gold) {
    // Returns one of its arguments by reference. A caller that keeps the result needs arguments
    // that outlive the call.
    if (tier == WarcardType::Gold) return gold;
    return tier == WarcardType::Silver ? silver : bronze;
}

const std::string& NameOf(WarcardType tier) {
    return ByTier(tier, Texts::Bronze(), Texts::Silver(), Texts::GoldenWC());
}

} // namespace

void CardpackDialog::ShowPack(const CardPack& pack) {
    // Must come before pack_ is set. Otherwise a click behind the open dialog would change what
    // its OK buys.
    if (isBusy()) return;
    pack_ = pack;
    Till::ShowPrice(*price, pack.price, ConvertPrice);
    priceIcon->setSprite(IconHost::GetCurrencyIcon(pack.price.currency));
    button->setText(Format(Texts::PurchaseCardpack(), TextFormat::GetWarcardType(pack.primaryType)));

    const std::string& text =
        ByTier(pack.primaryType, Texts::CardpackDescBronze(), Texts::CardpackDescSilver(), Texts::CardpackDescGold());
    // A pack of 5 cards with 2 of its primary type leaves 3 others.
    const int others = pack.count - pack.primaryCount;
    std::string contents = Format(text, Convert(pack.count), Convert(pack.primaryCount), Convert(others), NumbersColor);
    // The pack can be bought below this rank too; the player is just told when warcards unlock.
    if (GameDatabase::instance()->rank() < Warcards::UnlockAtRank) {
        contents += '\n' + Format(Texts::WarcardsUnlockAtRank(), Convert(Warcards::UnlockAtRank));
    }
    ShowDialog(pack.uiName(), contents, pack.icon.Load(), {this, &CardpackDialog::Buy});
}

void CardpackDialog::Buy(DialogResult answer) {
    // The payment comes before the pack is opened, so a failed one gives no cards. The price is
    // that of the copy, the same pack that the dialog described.
    if (answer != DialogResult::OK || !Till::Pay(pack_.price, "WarcardPack")) return;
    result->ShowCards(pack_.uiName(), Warcards::instance()->OpenPack(pack_));
}

void WarcardPackButton::Click() { dialog->ShowPack(Warcards::instance()->GetPack(packType)); }

// Writes all texts again, since both the words and the names in them depend on the language. The
// button on the same object is required.
void WarcardPackStoreItem::Follow() {
    const CardPack& pack = Warcards::instance()->GetPack(object().Need<WarcardPackButton>().packType);
    // The wording for the certain cards follows the pack's primary type; the number is filled in
    // below.
    const std::string& sure =
        ByTier(pack.primaryType, Texts::NumBronzeWarcards(), Texts::NumSilverWarcards(), Texts::NumGoldWarcards());
    title->setText(pack.uiName());
    Till::ShowPrice(*price, pack.price, ConvertPrice);
    priceIcon->setSprite(IconHost::GetCurrencyIcon(pack.price.currency));
    contains->setText(Format(Texts::ContainsWarcards(), Convert(pack.count)));
    cards1->setText(Format(sure, Convert(pack.primaryCount)));
    cards2->setText(Format(Texts::NumRandomWarcards(), Convert(pack.count - pack.primaryCount)));
    // Names the two other types that the random cards may have, without giving odds.
    chance->setText(Format(Texts::WithAChanceForWarcards(), NameOf(pack.secondType), NameOf(pack.thirdType)));
}

} // namespace Olvex::Game
