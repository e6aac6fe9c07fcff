/*
 * Runs the daily missions from display to payment, working on the record in the player's profile
 * that day() returns. A refresh renews the missions if the day is over and then binds them to the
 * rows. A won mission waits in the state Played until its row calls UnlockNext, which pays it,
 * opens the next row and saves; FinishMission adds the larger reward after the last solo or heroic
 * row. While a payment runs, isPaying() holds back refreshes, renewal and leaving, because each of
 * them could disturb it.
 */
#include "game/menus/missions/DailyMissionsPage.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/offers/VIPData.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/missions/DailyMissionDialog.h"
#include "game/menus/missions/RewardDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;
using Framework::Format::Convert;
using Framework::Format::ConvertPrice;

namespace {

// Seconds.
constexpr double Day = 86'400;
constexpr float Hour = 3'600;
constexpr float HeldAfterReturn = 2;
constexpr float BeforeSoloReward = 1.5f;
constexpr float BetweenPasses = 0.3f;

// Both the price of entering the heroic chain and the upper limit of the counter.
constexpr int MaxPoints = DailyMissionData::MaxHeroicPoints;
// Shared by the label of the solo reward and the pack that is opened for it, so the two can't
// disagree.
constexpr int RewardedCards = 3;

// A reference into the profile, so assignments through it change the record that is saved.
DailyMissionData& day() { return SaveGame::profile().dailyMissions; }
double SecondsSince(const DateTime& time) { return (UniversalTime::now() - time).totalSeconds(); }
bool IsUnlocked() { return GameDatabase::instance()->rank() >= DailyMission::UnlockRank; }

// Finds the row by its address. The result is an iterator into `rows`, or its end if the row
// belongs to another list, which is how callers tell the lists apart.
auto FindIn(const DailyMissionsPage::Rows& rows, const DailyMission& row) {
    return std::ranges::find(rows, &row, &Ref<DailyMission>::get);
}

void Grant(CurrencyType currency, int count) {
    if (count > 0) GameDatabase::instance()->AddCurrency(currency, count);
}

// Returns the amount and removes it from the record, so that it can't be paid twice.
int Take(Saved<int32_t>& amount) {
    // Read before it is cleared: a record of 50 returns 50 and holds 0, and a second call returns
    // 0.
    const int taken = amount();
    amount = 0;
    return taken;
}

// Has no effect if the mission was already paid.
void Pay(DailyMissionData::Mission& mission) {
    // Ends the state Played, which blocks both leaving the page and renewing the missions. A
    // second call sets the same state again and finds all amounts at zero.
    mission.state = DailyMissionState::Finished;
    Grant(CurrencyType::Cash, Take(mission.cashReward));
    Grant(CurrencyType::Gold, Take(mission.goldReward));
    if (mission.xpReward() > 0) SaveGame::profile().AddXp(Take(mission.xpReward));
}

// `value` is an amount for cash, gold and XP, and a number of hours for VIP, so 2 becomes 7200
// seconds. Cards ignore it and use RewardedCards.
void GrantSoloReward(RewardType type, int value) {
    GameMainMenu& menu = *GameMainMenu::instance();
    if (type == RewardType::Cash || type == RewardType::Gold) {
        Till::Reward(type == RewardType::Cash ? CurrencyType::Cash : CurrencyType::Gold, value);
    } else if (type == RewardType::XP) {
        SaveGame::profile().AddXp(value);
        menu.transaction->ShowReward(type, static_cast<float>(value));
    } else if (type == RewardType::Warcard) {
        CardPack bronze;
        bronze.count = bronze.primaryCount = RewardedCards;
        menu.ShowCardpack(Texts::Reward(), Warcards::instance()->OpenPack(bronze));
    } else if (type == RewardType::VIP) {
        GameDatabase::instance()->BuyVIP(static_cast<float>(value) * Hour);
    }
}

// Turns pixels counted from the top left into anchors, which run from 0 to 1 and count from the
// bottom. On a screen of 1000 × 500, a rect at x 100, y 50 with size 200 × 100 gets anchorMin
// (0.1, 0.7) and anchorMax (0.3, 0.9). The lower edge of the rect, yMax, therefore gives the
// minimum.
Framework::RectTransformData OnScreen(const Rect& pixels) {
    const Vector2 screen = Display::area().size();
    Framework::RectTransformData place;
    place.pivot = {0.5f, 0.5f};
    place.anchorMin = {pixels.x / screen.x, 1 - pixels.yMax() / screen.y};
    place.anchorMax = {pixels.xMax() / screen.x, 1 - pixels.y / screen.y};
    return place;
}

} // namespace

// ---- Showing ----

DailyMissionsPage* DailyMissionsPage::instance() {
    return GameMainMenu::instance() ? GameMainMenu::instance()->dailyMissions.get() : nullptr;
}

void DailyMissionsPage::Show(bool wasInStack) {
    // The flag is only consumed on a return. If the page is opened anew, the request stays pending
    // for a later return.
    if (wasInStack && std::exchange(delayStartUp_, false)) delayBack_.Begin(HeldAfterReturn);
    FadePage::Show(wasInStack);
    // A dialog may open and close during a payment. A refresh would repeat the payment or cut it short.
    if (!std::exchange(skipNextShow, false) && !isPaying()) RefreshUI();
}

// A new day may begin while the page is open. The dialog is then about a mission that is gone.
void DailyMissionsPage::FrameStep() {
    FadePage::FrameStep();
    // A renewal that has to wait isn't lost: the condition stays true and is tested again in the
    // next frame.
    if (!isRenewalDue() || isPaying() || dailyDialog->isStarting()) return;
    if (menu->topDialog() == dailyDialog.get()) dailyDialog->Close(Framework::DialogResult::Cancel);
    // With another page or a dialog in front, the refresh is left to a later frame or to the next
    // Show.
    if (GameMainMenu::instance()->isAtRestOn(this)) RefreshUI();
}

void DailyMissionsPage::RefreshUI() {
    heroicPanel->setActive(false);
    panel->setActive(true);
    // Has to come before the rows are filled, as it may replace the missions that they would
    // otherwise keep showing.
    RefreshMissions();
    MissionGenerator::ValidateMissions(day());
    const bool isPastFirstDay = SecondsSince(SaveGame::profile().checkFirstDailyGenTime()) >= Day;
    for (const Ref<Object>& content : contents) content->setActive(isPastFirstDay);
    floatingSkull->object().setActive(false);

    Fill(solo, day().soloMissions());
    Fill(coop, day().coopMissions());
    soloDescription->setText(
        NumberText::Format(Texts::Complete3DM(), Convert(day().completeSolo()), Convert(3), "00A7FF"));
    RefreshHeroicInfo();
    ShowSoloReward(day().rewardGetted());
}

// If a mission was won just before the end of the day, it is paid first. New missions would delete its reward.
bool DailyMissionsPage::isRenewalDue() {
    // A running heroic chain and any won but unpaid mission postpone the renewal, however long the
    // day has been over.
    const bool isOver = SecondsSince(day().startTime()) > Day;
    return isOver && !day().heroicEnable() && !IsInPlayedState(day().soloMissions()) &&
           !IsInPlayedState(day().coopMissions());
}

void DailyMissionsPage::RefreshMissions() {
    // During the heroic chain the missions stay as they are, and the timer isn't set again.
    if (day().heroicEnable()) return;
    if (isRenewalDue() || day().needRegenerate()) MissionGenerator::RegenerateMissions(day());
    // If the day began 72,000 seconds ago, 14,400 are left. The lower limit of 0 matters when a
    // won mission holds back the renewal past the end of the day.
    remainTime->setElapsedTime(static_cast<float>(std::max(Day - SecondsSince(day().startTime()), 0.0)));
}

// Needs a mission for every row, because at() is called with each row's index. The numbers shown
// start at 1, so index 0 becomes mission 1.
void DailyMissionsPage::Fill(const Rows& rows, const DailyMissionData::Missions& missions) {
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(*this, missions.at(i), static_cast<int>(i) + 1);
}

void DailyMissionsPage::ShowSoloReward(bool isTaken) const {
    soloReward->object().setActive(!isTaken);
    soloRewardIcon->object().setActive(!isTaken);
    soloRewardSign->setActive(isTaken);
    // Once the reward is taken, its label and icon are hidden, so there is no need to fill them.
    if (isTaken) return;

    const auto show = [&](const std::string& amount, const Ref<Sprite>& picture) {
        soloReward->setText(amount);
        soloRewardIcon->setSprite(picture);
    };
    const int value = day().soloReward();
    const RewardType type = day().soloRewardType();
    unknownCard->setActive(type == RewardType::Warcard);
    if (type == RewardType::Cash) show(ConvertPrice(value), IconHost::GetCurrencyIcon(CurrencyType::Cash));
    if (type == RewardType::Gold) show(Convert(value), IconHost::GetCurrencyIcon(CurrencyType::Gold));
    if (type == RewardType::XP) show(ConvertPrice(value), IconHost::instance()->xp);
    if (type == RewardType::Warcard) show("×" + Convert(RewardedCards), Warcards::instance()->smallBronze.Load());
    if (type == RewardType::VIP) show(TextFormat::GetHours(value), GameDatabase::instance()->vip->smallIcon.Load());
}

// ---- Leaving ----

bool DailyMissionsPage::isPaying() const {
    const auto isBusy = [](const Rows& rows) {
        return std::ranges::any_of(rows, [](const Ref<DailyMission>& row) { return row->isBusy(); });
    };
    return rewarding_ || isBusy(solo) || isBusy(coop) || isBusy(heroic);
}

bool DailyMissionsPage::IsInPlayedState(const DailyMissionData::Missions& missions) {
    return std::ranges::any_of(
        missions, [](const auto& mission) { return mission && mission->state() == DailyMissionState::Played; });
}

bool DailyMissionsPage::AllowBack() {
    if (isPaying() || delayBack_.isEnabledButNotOver()) return false;
    // Looks only at the lists that are being played: in the heroic chain a won solo or coop
    // mission doesn't hold the player here, and outside it a heroic one doesn't.
    const bool isWaiting = day().heroicEnable()
                               ? IsInPlayedState(day().heroicMissions())
                               : IsInPlayedState(day().soloMissions()) || IsInPlayedState(day().coopMissions());
    return !isWaiting && FadePage::AllowBack();
}

// Another page would deactivate this one and so interrupt a payment. Dialogs leave it active.
bool DailyMissionsPage::AllowHideBy(const BasePage& howerPage) {
    return !isPaying() || dynamic_cast<const Framework::Dialog*>(&howerPage);
}

// ---- A mission ----

void DailyMissionsPage::PlayMission(const DailyMission& row) const {
    // Locked, won and paid missions ignore the button, so a reward can't be earned again by
    // replaying.
    if (row.mission()->state() != DailyMissionState::Open) return;
    const bool isCoop = FindIn(coop, row) != coop.end();
    // Concerns only missions with a friend; solo and heroic ones can be played without the update.
    if (isCoop && ServerControl::AppVersionManager::HasNewVersion()) {
        using Framework::InfoDialog;
        return InfoDialog::Show(Texts::VersionMissmatch(), Texts::PleaseUpgradeGame(), InfoDialog::DialogSize::Small);
    }
    dailyDialog->ShowDialog(row.mission(), row.number(), isCoop);
}

void DailyMissionsPage::FinishMission(const DailyMission& row) {
    if (&row == solo.back().get()) {
        // The sign appears at once, while the reward itself follows after BeforeSoloReward. The
        // last coop row has no such extra reward.
        ShowSoloReward(true);
        Start(GetSoloRewardCoroutine());
    } else if (day().heroicEnable() && &row == heroic.back().get()) {
        Start(GetHeroicRewardCoroutine());
    }
}

void DailyMissionsPage::UnlockNext(const DailyMission& row) const {
    // Paying comes first, and one save then covers both the payment and the newly opened mission.
    // The row is in one of the three lists, and the calls for the other two do nothing.
    Pay(*row.mission());
    for (const Rows* rows : {&solo, &coop, &heroic}) UnlockNextMissionUI(row, *rows);
    GameSaver::SaveNow(false);
}

void DailyMissionsPage::UnlockNextMissionUI(const DailyMission& row, const Rows& rows) {
    auto next = FindIn(rows, row);
    // Returns if the row isn't in this list or is its last one. The increment is reached only
    // after the first test, so the end is never advanced.
    if (next == rows.end() || ++next == rows.end()) return;
    (*next)->mission()->state = DailyMissionState::Open;
    (*next)->Unlock();
}

Routine DailyMissionsPage::GetSoloRewardCoroutine() {
    rewarding_ = true;
    co_await Seconds(BeforeSoloReward);
    // Tested after the wait, so that a reward taken in the meantime isn't granted twice. The flag
    // is set before granting for the same reason.
    if (!day().rewardGetted()) {
        day().rewardGetted = true;
        GrantSoloReward(day().soloRewardType(), day().soloReward());
    }
    rewarding_ = false;
    GameSaver::SaveNow(false);
}

// ---- The heroic chain ----

void DailyMissionsPage::RefreshHeroicInfo() const {
    const int points = day().heroicPoint();
    heroicLock->setActive(points < MaxPoints);
    heroicPlay->setActive(points >= MaxPoints);
    // Converted to float before dividing, since an integer division would give 0 until the counter
    // is full.
    heroicFill->setFillAmount(std::clamp(static_cast<float>(points) / MaxPoints, 0.0f, 1.0f));
    heroicPoint->setText(Convert(points) + " / " + Convert(MaxPoints));
}

// Not during a payment: hiding the panel would interrupt the paying row.
void DailyMissionsPage::EnterHeroicMissions() {
    if (day().heroicPoint() < MaxPoints || isPaying()) return;
    heroicPanel->setActive(true);
    panel->setActive(false);
    // Reaching this point doesn't use up the points. They are only taken by GrantHeroicReward, so
    // the player can come back between the battles of the chain.
    Fill(heroic, day().heroicMissions());
    day().heroicEnable = true;
}

Routine DailyMissionsPage::GetHeroicRewardCoroutine() {
    rewarding_ = true;
    // The ticks appear 0.3 seconds apart and the reward follows the last pause: with three ticks
    // it is granted after 0.9 seconds.
    for (const Ref<Object>& pass : heroicRewardPass) {
        pass->setActive(true);
        co_await Seconds(BetweenPasses);
    }
    GrantHeroicReward();
    rewarding_ = false;
}

// Takes away the points, without which the player can't return to the heroic missions. So the last mission is paid
// here, too, in case the game ends before its row has done that.
void DailyMissionsPage::GrantHeroicReward() const {
    day().heroicEnable = false;
    day().heroicPoint = 0;
    Pay(*day().heroicMissions().back());
    // The amounts are kept in locals because Take clears the record, and the dialogs below still
    // have to show them.
    const int gold = Take(day().heroicGoldReward);
    const int boxes = Take(day().heroicLootboxReward);
    const WarcardType tier = day().heroicWarcardReward();
    const Warcards::Cards cards = Warcards::instance()->OpenPack(Warcards::instance()->GetPack(tier));
    Grant(CurrencyType::Gold, gold);
    PrefsData::boughtLootBoxes = PrefsData::boughtLootBoxes() + boxes;
    // Saved before anything is queued, so the granted gold and boxes don't depend on the player
    // watching the dialogs.
    SaveGame::myInstance()->Save(false);

    RewardDialog& queue = *RewardDialog::instance();
    // Relies on the pack rewards following BronzeWarcardPack in the same order as WarcardType: a
    // tier of 0 gives the bronze pack, 1 the entry after it.
    const auto pack = static_cast<RewardType>(static_cast<int>(RewardType::BronzeWarcardPack) + static_cast<int>(tier));
    queue.Add(RewardType::Gold, static_cast<float>(gold));
    queue.Add(pack, 1, cards);
    queue.Add(RewardType::Lootbox, static_cast<float>(boxes));
}

void DailyMissionsPage::SendSkull(const DailyMission&) const { floatingSkull->object().setActive(false); }

Routine DailyMissionsPage::SendSkullCoroutine(Rect from, Rect to) {
    floatingSkull->object().setActive(true);
    const Ref<Framework::InOutTransform> flight = &floatingSkull->object().Need<Framework::InOutTransform>();
    // "In" is the end of the flight and "out" its start. OutNow puts the skull at the start before
    // In moves it to the counter; both places must be set by then.
    flight->inData = OnScreen(to);
    flight->outData = OnScreen(from);
    flight->OutNow();
    flight->In();
    co_await Seconds(flight->fading()->fadeInTime);
    floatingSkull->object().setActive(false);
    // Switching it off and on restarts the pulse even if the object is still active from an
    // earlier point.
    destSkullScale->setActive(false);
    destSkullScale->setActive(true);
    AddSkull();
}

void DailyMissionsPage::AddSkull() {
    // Adds one without passing the limit: a full counter is first lowered to MaxPoints - 1 and so
    // ends at MaxPoints again.
    day().heroicPoint = std::min(day().heroicPoint(), MaxPoints - 1) + 1;
    RefreshHeroicInfo();
}

// ---- DailyMissionsButton ----

void DailyMissionsButton::Follow() {
    // The rank is read anew on each call, here and in Click, so a click follows the current rank
    // even if the button's look hasn't been updated yet.
    button->setActive(IsUnlocked());
    lock->setActive(!IsUnlocked());
    if (!IsUnlocked()) lockTitle->setText(TextFormat::GetUnlockAtRank(DailyMission::UnlockRank));
}

void DailyMissionsButton::Click() {
    if (IsUnlocked()) page->menu->Show(page.get());
}

} // namespace Olvex::Game
