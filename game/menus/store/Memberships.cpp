/*
 * Fills the VIP widgets and the subscription item, and starts their purchases. Packages and
 * benefits are looked up by index in the VIP settings, while the widgets for the player's own time
 * read his VIP state. Some of these poll at an interval through VIPWatcher, others compare the
 * state in each frame. The subscription item redraws when enabled, on the card's refresh event
 * and, once a purchase was begun, at intervals.
 */
#include "game/menus/store/Memberships.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;
namespace Format = Framework::Format;

namespace {

constexpr int HoursADay = 24;
constexpr float RefreshInterval = 1; // seconds

const VIPData& settings() { return *GameDatabase::instance()->vip; }
const VIPState& state() { return SaveGame::profile().playerInfo()->vip(); }

std::string DurationText(int hours) {
    // Exactly 24 hours is still given in hours. Above that the division drops the rest: 72 hours
    // become 3 days, and 60 hours become 2.
    return hours > HoursADay ? TextFormat::GetDays(hours / HoursADay) : TextFormat::GetHours(hours);
}

} // namespace

// ---- Prices and benefits ----

const VIPData::Package* VIPPackageItem::package() const {
    // Returns null for an index past the end, so each caller has to check before it uses the
    // package.
    return index < settings().packages.size() ? &settings().packages[index] : nullptr;
}

void VIPPackageItem::Rebuild() {
    if (!package()) return;
    savePercent->setText(NumberText::Format(Texts::VIPSaveFormat(), Format::Convert(package()->savePercent)));
    Till::ShowPrice(*goldsPrice, package()->price, Format::ConvertPrice);
    duration->setText(DurationText(package()->duration));
}

void VIPPackageItem::Buy() {
    if (!package()) return;
    const Price price{package()->pp, package()->price.currency};
    const auto seconds = static_cast<float>(TimeSpan::FromHours(package()->duration).totalSeconds());
    if (!Till::Afford(price)) return;
    const std::string question = Till::QuestionWhetherToBuy(DurationText(package()->duration), price.count);
    // The lambda copies the seconds and the price, because it runs after this method has returned.
    Till::Ask(Texts::GetVIP(), question, [=] { GameDatabase::instance()->BuyVIP(seconds, price); });
}

void VIPBenefitItem::Rebuild() {
    if (index >= settings().benefits.size()) return;
    const VIPData::Benefit& benefit = settings().benefits[index];
    rank->setText(TextFormat::GetRank(benefit.unlockRank));
    // A player whose rank equals the unlock rank already has the benefit; the lock shows only
    // below it.
    lock->setActive(GameDatabase::instance()->rank() < benefit.unlockRank);
    description->setText(Framework::Localization::GetText(benefit.descriptionKey));
}

// ---- The player's VIP time ----

void VIPWatcher::Enabled() {
    watch_.Begin(interval_);
    Refresh();
}

void VIPWatcher::FrameStep() {
    // Enabled restarts the watch as well as refreshing, which keeps the interval going.
    if (watch_.isOver()) Enabled();
}

void VIPButton::Click() {
    // Does nothing while a dialog is on top or the page is already in the stack, so repeated
    // clicks don't stack it twice.
    if (!page->menu->topDialog() && !page->isInStack()) page->menu->Show(page.get());
}

void VIPButton::Refresh() { activeSign->setActive(state().enable()); }

void VIPExpireTimer::Refresh() {
    ui->setActive(state().enable());
    if (!state().enable()) return;
    // Clamped to zero, so that an end time already passed can't give a negative time or a fill
    // above 1.
    const TimeSpan left = std::max(state().endTime() - UniversalTime::now(), TimeSpan());
    // The bar shows the time used up: of 86,400 seconds with 21,600 left, it is filled to 0.75.
    // The lower bound of 1 avoids a division by zero.
    fill->setFillAmount(1 - static_cast<float>(left.totalSeconds()) / std::max(state().duration(), 1.0f));
    timer->setText(Format::TimeShort(left));
}

void VIPHeader::UpdateText() {
    isVIPEnable_ = state().enable();
    object().Need<Label>().setText(isVIPEnable_ ? Texts::ProlongVIP() : Texts::BecomeAVIP());
}

void VIPHeader::FrameStep() {
    // The text is set again only when the state flips, not in each frame.
    if (isVIPEnable_ != state().enable()) UpdateText();
}

// Compares the ends of the VIP time. The duration can't be used: a purchase restarts it, so it may even become shorter.
void VIPUpgradeAnimation::Started() { preEnd_ = state().enable() ? state().endTime() : UniversalTime::now(); }

void VIPUpgradeAnimation::FrameStep() {
    // An end that moved by a second or less doesn't count as a purchase. For a player without VIP
    // the comparison starts from the time stored in Started, so his first purchase counts too.
    if (!state().enable() || (state().endTime() - preEnd_).totalSeconds() <= 1) return;
    // Remembering the new end makes the animation start once per prolongation.
    preEnd_ = state().endTime();
    object().children().front()->setActive(true);
}

// ---- The subscription ----

void SubscriptionItem::Created() { SubscriptionCardEntity::refresh.Add(this, &SubscriptionItem::RefreshIfShown); }

void SubscriptionItem::Enabled() {
    SubscriptionCardEntity::instance()->Check();
    Refresh();
    refreshWatch_.End();
}

void SubscriptionItem::FrameStep() {
    if (!refreshWatch_.isEnabledAndOver()) return;
    refreshWatch_.Begin(RefreshInterval);
    Refresh();
}

void SubscriptionItem::RefreshIfShown() {
    // The event also reaches items that aren't visible; they can skip it, since Enabled refreshes
    // them when they are shown.
    if (object().activeInTree()) Refresh();
}

void SubscriptionItem::Refresh() {
    const SubscriptionCardEntity& card = *SubscriptionCardEntity::instance();
    const bool runs = SubscriptionCardEntity::isTimeEnable();
    // While the player buys for somebody else, his own membership must not fill the title or the
    // timer.
    const bool showsOwn = runs && !StorePage::IsForAnother();
    title->setText(showsOwn ? Texts::YoArePremiumMember() : Texts::BecomeAPremiumMember());
    title->setColor(runs ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1});
    upgradeDesc->setText(NumberText::Format(Texts::MemberShipHint1(), TextFormat::GetPercent(card.upgradeSpeed)));
    winstreaksDesc->setText(Texts::MemberShipHint2());
    dogtagDesc->setText(NumberText::Format(Texts::MemberShipHint3(), TextFormat::GetPercent(card.dogtagSpeed)));
    warcardDesc->setText(Texts::MemberShipHint4());
    priceDesc->setText(NumberText::Format(Texts::MemberShipHint5(), Format::ConvertMoney(card.price)));
    buyDesc->setText(runs ? Texts::SubscriptionRenewal() : Texts::Subscribe());
    timer->setElapsedTime(showsOwn ? static_cast<float>((card.endTime() - UniversalTime::now()).totalSeconds()) : 0);
}

void SubscriptionItem::Buy() {
    // A true result means that the package was sent to another player, so the player's own card is
    // left alone.
    if (StorePage::SendPackage(CurrencyType::Loyalty, SubscriptionCardEntity::Days)) return;
    const SubscriptionCardEntity& card = *SubscriptionCardEntity::instance();
    const int days = card.daysToGain();
    // Stops a purchase that would gain less than a day, or one made while a card is still on its
    // way.
    if (days < 1 || MessageManager::isCardComing()) {
        return Framework::InfoDialog::Show(Texts::Subscription(), Texts::YoArePremiumMember());
    }
    // Starts the regular refresh, which FrameStep then keeps going, so the item follows the
    // purchase without being reopened.
    refreshWatch_.Begin(RefreshInterval);
    const auto sell = [] { Till::Sell([] { SubscriptionCardEntity::instance()->Bought(); }); };
    // Without room for the full time the player is first told how many days he would gain, and the
    // sale starts only if he agrees.
    if (card.hasRoom()) return sell();
    const std::string& question = Framework::Localization::GetText("FewDaysCountMSG");
    Till::Ask(Texts::SubscriptionRenewal(), NumberText::Format(question, Format::Convert(days)), sell);
}

} // namespace Olvex::Game
