/*
 * Fills the dialog that presents money, rewards and purchases, one amount and one picture at a
 * time. The public functions turn what was received into a caption, a text and a sprite and hand
 * these to ShowDialog. When the dialog appears, Show starts a routine that recognises a power band
 * by its picture and explains its effect. Cards and loot boxes are opened from the callback that
 * runs when the dialog is answered.
 */
#include "game/menus/store/TransactionDialog.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/offers/VIPData.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using enum RewardType;

namespace {

struct Look {
    std::string amount;
    Ref<Sprite> picture;
};

// Chooses how a reward is presented. Money, XP and packs show a whole number, power bands and VIP
// a length of time.
Look LookOf(RewardType reward, float value) {
    const IconHost& icons = *IconHost::instance();
    const Warcards& cards = *Warcards::instance();
    // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    const int whole = Round::HalfToEven(value);
    const std::string time = TransactionDialog::GetTime(value);
    switch (reward) {
        case Cash:
            return {Format::ConvertPrice(whole), IconHost::GetCurrencyIcon(CurrencyType::Cash)};
        case Gold:
            return {Format::ConvertPrice(whole), IconHost::GetCurrencyIcon(CurrencyType::Gold)};
        case XP:
            return {Format::ConvertPrice(whole), icons.xp};
        case HealthPowerBand:
            return {time, icons.healthPowerBand};
        case DamagePowerband:
            return {time, icons.damagePowerBand};
        case ReloadPowerband:
            return {time, icons.reloadPowerBand};
        case VIP:
            return {time, GameDatabase::instance()->vip->bigIcon.Load()};
        case Lootbox:
            return {Format::Convert(whole), icons.lootbox};
        case BronzeWarcardPack:
            return {Format::Convert(whole), cards.smallBronze.Load()};
        case SilverWarcardPack:
            return {Format::Convert(whole), cards.smallSilver.Load()};
        case GoldWarcardPack:
            return {Format::Convert(whole), cards.smallGolden.Load()};
        default:
            // The caller gets an empty look, so the dialog still opens, but without amount and
            // picture.
            Log::Warning("Does not support type: " + (reward == Warcard ? "Warcard" : Format::Convert(int(reward))));
            return {};
    }
}

} // namespace

std::string TransactionDialog::GetTime(float hours) {
    // Rounds down in either unit: 2.5 hours are shown as 2 hours and 0.75 as 45 minutes. Exactly 1
    // isn't above the bound and is shown as 60 minutes.
    return hours > 1 ? Format::TimeHours(Round::Down(hours)) : Format::TimeMinutes(Round::Down(hours * 60));
}

void TransactionDialog::ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption) {
    ShowMoney(currency, count, caption.value_or(Texts::TransactionSuccess()), Texts::Continue());
}

void TransactionDialog::ShowReward(CurrencyType currency, int count) {
    ShowMoney(currency, count, Texts::YourReward(), Texts::Thanks());
}

void TransactionDialog::ShowMoney(CurrencyType currency, int count, std::string caption, std::string button) {
    ShowDialog(std::move(caption), Format::ConvertPrice(count),
               IconHost::GetCurrencyIcon(currency == CurrencyType::Cash ? currency : CurrencyType::Gold), {},
               {{std::move(button), DialogResult::OK}});
}

void TransactionDialog::ShowReward(RewardType reward, float value, std::vector<Ref<WarcardEntity>> cards) {
    // Keeps its own copy of the cards, since the dialog may be answered long after this function
    // has returned. The answer itself doesn't matter. It needs the menu to exist at that time.
    const auto unwrap = [reward, cards = std::move(cards)](DialogResult) {
        GameMainMenu& menu = *GameMainMenu::instance();
        if (!cards.empty()) menu.ShowCardpack(Texts::YourReward(), cards);
        if (reward == Lootbox) menu.ShowLootBoxes();
    };
    auto [amount, picture] = LookOf(reward, value);
    ShowDialog(Texts::YourReward(), std::move(amount), picture, unwrap, {{Texts::Thanks(), DialogResult::OK}});
}

// Explains a power band. Rewards may wait until earlier ones were shown, so only the dialog's picture tells which
// reward is shown now. The picture is set right after Show, so this waits for a frame.
Routine TransactionDialog::ShowEffect() {
    co_await NextFrame();
    const Ref<Sprite> picture = icon->sprite();
    const IconHost& icons = *IconHost::instance();
    // Captures by reference, which is fine as long as it is called only within this routine, whose
    // locals it uses.
    const auto show = [&](const Ref<Sprite>& effect, const std::string& name) {
        info->setActive(true);
        infoIcon->setSprite(effect);
        infoPercent->setText(TextFormat::GetPercent(RewardGenerator::BandPercent));
        infoName->setText(name);
    };
    // Hidden first, because the panel may still be on from an earlier power band and no line below
    // switches it off.
    info->setActive(false);
    // Compares with the same sprites that LookOf hands out for the bands. If one of them is
    // changed there, it has to be changed here too, or the explanation stays away. The sprite
    // shown in the panel is a different one, that of the improved value.
    if (picture == icons.healthPowerBand) show(icons.health, Texts::Health());
    if (picture == icons.damagePowerBand) show(icons.damage, Texts::Damage());
    if (picture == icons.reloadPowerBand) show(icons.reload, Texts::Reload());
}

void TransactionDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // Hide and OnOut switch the button off, so each Show has to switch it on again.
    takeButton->setInteractable(true);
    Start(ShowEffect());
}

void TransactionDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    // The button must not take another press once the dialog is on its way out.
    takeButton->setInteractable(false);
}

void TransactionDialog::OnOut() {
    FadeDialog::OnOut();
    // Repeated here for the case that the dialog goes out without a call of Hide.
    takeButton->setInteractable(false);
}

} // namespace Olvex::Game
