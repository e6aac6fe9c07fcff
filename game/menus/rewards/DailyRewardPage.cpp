/*
 * Fills the page of daily rewards and the store's offer of daily gold. On its first showing the
 * page copies one tile per reward, and from then on RefreshItems redraws the tiles, the claim
 * button and the timer from DailyRewards and the profile. A claim sets isLeaving_, which keeps the
 * button hidden until the page is disabled, and starts the routine that closes the page. The gold
 * offer keeps no state here: it reads DailyGoldEntity at each refresh and sells through its dialog
 * and Till.
 */
#include "game/menus/rewards/DailyRewardPage.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/VIPData.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

namespace {

// Has to agree with the columns in which the tiles are laid out, because ScrollToActive turns a
// day into a row with it.
constexpr int TilesInARow = 5;

int ClaimedDay() { return SaveGame::profile().playerInfo()->claimedDayR(); }

// Texts left out stay empty. ShowReward writes both of them every time, so a redrawn tile keeps
// nothing of an earlier reward.
struct Look {
    Ref<Sprite> picture;
    std::string amount = {};
    std::string strength = {};
};

// The meaning of the values depends on the type. A band with value1 = 20 and value2 = 3 gets the
// hours of 3 as its amount and the percentage of 20 as its strength, while VIP has its hours in
// value1.
Look LookOf(const DailyRewards::DailyReward& reward) {
    using enum DailyRewards::DailyRewardType;
    const IconHost& icons = *IconHost::instance();
    const Warcards& cards = *Warcards::instance();
    const auto band = [&](const Ref<Sprite>& picture) {
        return Look{picture, TextFormat::GetHours(reward.value2), TextFormat::GetPercent(reward.value1)};
    };
    switch (reward.type) {
        case Cash:
            return {IconHost::GetCurrencyIcon(CurrencyType::Cash), Convert(reward.value1)};
        case Gold:
            return {IconHost::GetCurrencyIcon(CurrencyType::Gold), Convert(reward.value1)};
        case VIP:
            return {GameDatabase::instance()->vip->bigIcon.Load(), TextFormat::GetHours(reward.value1)};
        case Warcard:
            return {reward.warcard->icon.Load(), reward.warcard->uiName()};
        case HealthPower:
            return band(icons.healthPowerBand);
        case DamagePower:
            return band(icons.damagePowerBand);
        case ReloadPower:
            return band(icons.reloadPowerBand);
        case BronzePack:
            return {cards.bronzePack.icon.Load(), cards.bronzePack.uiName()};
        case SilverPack:
            return {cards.silverPack.icon.Load(), cards.silverPack.uiName()};
        case GoldPack:
            return {cards.goldPack.icon.Load(), cards.goldPack.uiName()};
    }
    // Reached only by a type without a case above; its tile then has neither picture nor texts.
    return {};
}

const Icon& FrameOf(WarcardType tier) {
    const Warcards& cards = *Warcards::instance();
    if (tier == WarcardType::Gold) return cards.smallGolden;
    return tier == WarcardType::Silver ? cards.smallSilver : cards.smallBronze;
}

} // namespace

// ---- One day ----

void DailyRewardItem::setDay(int day) {
    day_ = day;
    // With day 3 claimed and day 4 waiting, both 4 and 5 pass: 4 by the first test, 5 by the
    // second. That does no harm to day 4, whose label ShowState hides as today's. The limit of 2
    // keeps day 1 from passing the second test when activeRewardToday() is 0.
    const bool isNext = day == ClaimedDay() + 1 || (day >= 2 && day == DailyRewards::activeRewardToday() + 1);
    dayText->setText(isNext ? Texts::Tomorrow() : TextFormat::GetDay(day));
    ShowReward();
    ShowState();
}

void DailyRewardItem::ShowReward() const {
    using Doubling = DailyRewards::DoubleType;
    const DailyRewards::DailyReward& reward = DailyRewards::GetReward(day_);
    doubleObject->setActive(reward.doubleType != Doubling::None);
    doubleIcon->setSprite(reward.doubleType == Doubling::GooglePlay ? IconHost::instance()->googlePlay
                                                                    : GameDatabase::instance()->vip->smallIcon.Load());
    const Look look = LookOf(reward);
    icon->setSprite(look.picture);
    value1->setText(look.amount);
    value2->setText(look.strength);
    // The frame's switch also guards the next line, which reads the warcard of the reward only for
    // that type.
    backIcon->setEnabled(reward.type == DailyRewards::DailyRewardType::Warcard);
    if (backIcon->enabled()) backIcon->setSprite(FrameOf(reward.warcard->type).Load());
}

// The three states exclude one another, tested in the order lost, claimed, today. A day with none
// of them is still to come, and only then is its label shown.
void DailyRewardItem::ShowState() const {
    // Puts the last days out of reach once the player's row of visits is broken. With 30 rewards
    // and 5 such days, these would be days 26 to 30, since 26 is the first above 25.
    const bool isLost =
        day_ > DailyRewards::rewardCount() - DailyRewards::DaysForTheFaithful && !SaveGame::profile().continuousDR();
    const bool isClaimed = !isLost && day_ <= ClaimedDay();
    const bool isToday = !isLost && !isClaimed && day_ == DailyRewards::activeRewardToday();
    disableClaim->setActive(isLost);
    claimedSign->setActive(isClaimed);
    activeToClaim->setActive(isToday);
    dayText->setEnabled(!isLost && !isClaimed && !isToday);
    // Claimed days and today share the sign's colour. Its alpha is set to 1, so a translucent sign
    // doesn't make the background translucent.
    const Color tint = isClaimed || isToday ? claimedSign->Need<Image>().color().withAlpha(1) : Color::White;
    background->setColor(isLost ? Color(1, 0, 0) : tint);
}

// ---- The page ----

void DailyRewardPage::Created() {
    FadePage::Created();
    GameEvents::lookAgain.Add(this, &DailyRewardPage::RefreshItems);
}

void DailyRewardPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    // The tiles are kept for later visits, so their number is settled at the first showing.
    if (items_.empty()) CreateItems();
    RefreshItems();
    Start(ScrollToActive());
}

// The order in items_ matters more than the names: RefreshItems gives each tile its day by its
// position.
void DailyRewardPage::CreateItems() {
    for (int day = 1; day <= DailyRewards::rewardCount(); ++day) {
        Object& tile = itemPrefab->Copy(*content);
        tile.name = "Day " + std::to_string(day);
        items_.emplace_back(&tile.Need<DailyRewardItem>());
    }
}

void DailyRewardPage::RefreshItems() {
    for (int day = 0; const Ref<DailyRewardItem>& tile : items_) tile->setDay(++day);
    // isLeaving_ counts as well, so the button stays hidden during the closing second even if
    // DailyRewards already had another reward to give.
    const bool canClaim = !isLeaving_ && DailyRewards::activeRewardToday() > 0;
    const int wait = canClaim ? 0 : DailyRewards::timeToNextReward();
    claimButton->setActive(canClaim);
    claimed->setActive(!canClaim);
    timer->object().setActive(wait > 0);
    // One more second, so that the next day has really begun.
    if (wait > 0) timer->setElapsedTime(static_cast<float>(wait + 1));
    infoText->setText(NumberText::Format(Texts::MayRewardsClimed(), "00A7FF", Convert(ClaimedDay()),
                                         Convert(DailyRewards::rewardCount())));
}

// Waits for the end of the frame, as the tiles may have been created in this very frame. The
// position falls from 1 by one share per row: with 30 rewards there are 6 rows, day 13 lies in row
// 2, and the result is 1 - 2/6, about 0.67.
Routine DailyRewardPage::ScrollToActive() {
    co_await EndOfFrame();
    const int rows = DailyRewards::rewardCount() / TilesInARow, today = DailyRewards::activeRewardToday();
    // Fewer than five rewards give 0 rows, by which the last line would divide. With nothing to
    // claim the list stays where it is.
    if (rows == 0 || today < 1) co_return;
    const int row = (today - 1) / TilesInARow;
    scrollRect->SetScrollPosition(Axis::Vertical, 1 - static_cast<float>(row) / static_cast<float>(rows));
}

void DailyRewardPage::Claim() {
    if (isLeaving_ || DailyRewards::activeRewardToday() < 1) return;
    // Set before the reward is handed out, so that neither a second tap nor a refresh during the
    // claim can offer it again.
    isLeaving_ = true;
    DailyRewards::ClaimTodayReward();
    RefreshItems();
    Start(Leave());
}

// Looks once a second and leaves only when no dialog is open, so one that appeared with the reward
// can be read first. If it is closed after 2.5 seconds, the page goes at 3.
Routine DailyRewardPage::Leave() {
    do {
        co_await Seconds(1);
    } while (menu->topDialog());
    Back();
}

// ---- Daily gold ----

void DailyGoldPackDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    const DailyGoldEntity& offer = *DailyGoldEntity::instance();
    hint1->setText(NumberText::Format(Texts::CollectGoldEveryDay(), Convert(DailyGoldEntity::GoldPerDay),
                                      Convert(offer.maxDay())));
    hint2->setText(NumberText::Format(Texts::SaveOnGold(), Convert(DailyGoldEntity::OffPercent)));
    price->setText(Framework::Format::ConvertMoney(offer.price()));
    percent->setText(TextFormat::GetPercent(DailyGoldEntity::OffPercent));
}

// Bound to creation and not to enabling, because Refresh can switch off this very object. Only the
// event can then show it again, as Enabled isn't called while it is off.
void DailyGoldItem::Created() { DailyGoldEntity::refresh.Add(this, &DailyGoldItem::Refresh); }

void DailyGoldItem::Refresh() {
    const DailyGoldEntity& offer = *DailyGoldEntity::instance();
    object().setActive(offer.isAvailable());
    offPercent->setText(TextFormat::GetPercent(DailyGoldEntity::OffPercent));
    // Hides the label's parent, so that what surrounds the percentage goes with it.
    offPercent->object().parent()->setActive(!offer.isActive());
    active->setActive(offer.isActive());
    fill->setFillAmount(offer.progress());
    textFill->setText(Convert(offer.claimedDay()) + " / " + Convert(offer.maxDay()));
    title->setText(offer.isActive()
                       ? Texts::DailyGoldActive()
                       : NumberText::Format(Texts::CollectGoldEveryDayTitle(), Convert(DailyGoldEntity::GoldPerDay),
                                            Convert(offer.maxDay())));
}

void DailyGoldItem::Buy() {
    const DailyGoldEntity& offer = *DailyGoldEntity::instance();
    if (!offer.isAvailable() || offer.isActive() || dialog->isBusy()) return;
    // Asked before the dialog opens, and for the gold of one day, not of the whole pack.
    if (!Till::HasRoom(CurrencyType::Gold, DailyGoldEntity::GoldPerDay)) return;
    // Neither function captures anything, so the answer and the sale don't depend on this item
    // still being there.
    dialog->ShowDialog([](Framework::DialogResult answer) {
        if (answer != Framework::DialogResult::Yes) return;
        Till::Sell([] { DailyGoldEntity::instance()->Bought(); });
    });
}

} // namespace Olvex::Game
