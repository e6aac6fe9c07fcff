/*
 * Runs the dialog in which the player follows, skips and claims assignments and takes the large
 * reward for the starter series or for enough points. Refresh draws a whole view from the current
 * data; claims and skips change only that data, and the views follow through the events to which
 * AssignmentView subscribes them. For the large reward, GetReward records it as taken and grants
 * it, and FinishReward tells the views and opens a card pack. Hide also calls GetReward, so
 * closing the dialog takes a reward that is due.
 */
#include "game/menus/rewards/AssignmentsDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/values/Fills.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::InfoDialog;
using Framework::Localization;
namespace Format = Framework::Format;

namespace {

constexpr float ReplaceDelay = 0.15f; // seconds before the next assignment appears

Assignments& All() { return *Assignments::instance(); }

void Grant(CurrencyType currency, int count) { GameDatabase::instance()->AddCurrency(currency, count); }

// Deactivating first makes the animation begin again even if its object is still active from the
// last time. A view may have no animation.
void Play(const Ref<Object>& animation) {
    if (!animation) return;
    animation->setActive(false);
    animation->setActive(true);
}

// Colours the count in a text such as "Win 5 battles (3/5)" red. None if the text has no count.
std::optional<std::string> WithRedCount(std::string text) {
    const size_t open = text.rfind('('), slash = text.rfind('/');
    if (slash == text.npos || open > slash) return {};
    // The later position is filled first, so the earlier one stays valid. In the example the
    // bracket is at 14 and the slash at 16: the closing tag goes in at 16, then the opening one at
    // 15, and they enclose the 3.
    return text.insert(slash, "</color>").insert(open + 1, "<color=#FF0000>");
}

} // namespace

// ---- A slot ----

void AssignmentItem::SetData(int slot) {
    slot_ = slot;
    entity_ = All().GetActive(slot);
    valid->setActive(bool(entity_));
    skipButton->setActive(entity_ && !entity_->isCompleted() && All().SkipAvailable(slot));
    if (!entity_) return ShowWaiting();

    timer->object().setActive(false);
    icon->setSprite(entity_->icon.Load());
    description->setText(entity_->description());
    questionButton->setActive(!entity_->extraDesc.empty());
    assignmentReward->setText(Format::Convert(entity_->assignPoints));
    reward->setText(Format::ConvertPrice(entity_->reward2()));
    rewardIcon->setCurrency(entity_->reward.currency);
    claimButton->setActive(entity_->isCompleted());
    // Each refresh empties and hides the bar. SetProgressState shows it again, so it has to be
    // called after SetData.
    barFill->Reset(0);
    barObject->setActive(false);
}

void AssignmentItem::ShowWaiting() {
    const double left = (All().GetNextAccessTime(slot_) - Framework::UniversalTime::now()).totalSeconds();
    timer->object().setActive(left > 0);
    if (left <= 0) return;
    // The coloured {0} stays in the text as a placeholder, which the timer fills with the
    // remaining time.
    timer->format =
        NumberText::Format(Texts::NewAssignmentIn(), Format::FormatColored("{0}", Colors::PlayerColor.normal));
    timer->setElapsedTime(static_cast<float>(left));
}

void AssignmentItem::FrameStep() {
    // When the wait ends, the slot is read anew: SetData finds an assignment, sets the timer again
    // or hides it, so this doesn't repeat in each frame.
    if (timer->object().active() && timer->elapsedTime() < 0.0001f) SetData(slot_);
}

void AssignmentItem::SetProgressState(const AssignmentState& pre, const AssignmentState& now) {
    // The slot may hold another assignment than at the end of the battle, and that one has no
    // progress to show.
    const bool isShown = entity_ && entity_->id == now.assignmentId;
    barObject->setActive(isShown);
    if (!isShown) return;
    barFill->setValue(std::min(static_cast<float>(now.count) / static_cast<float>(entity_->conditionCount()), 1.0f));
    barFill->setColor(now.count == pre.count
                          ? Color::White
                          : (now.count > pre.count ? Colors::PlayerColor : Colors::EnemyColor).normal);
    // Progress can also be lost. Then the description shows the old count in red: after a fall
    // from 3 to 0 of 5, the 3 is red and the bar is empty.
    if (now.count >= pre.count) return;
    if (const auto lost = WithRedCount(entity_->GetDescription(pre.count))) description->setText(*lost);
}

void AssignmentItem::Claim() {
    if (entity_ && entity_->isCompleted()) Start(Replace(true));
}

void AssignmentItem::Skip() {
    AskBefore(Texts::SkipAssignment(), Texts::DoYouWantToSkipAssignment(), [item = Ref(this)] {
        // The player may answer when the item is gone or hidden, so both are checked before the
        // routine starts.
        if (item && item->object().activeInTree()) item->Start(item->Replace(false));
    });
}

// After a double tap only the first one finds the assignment still in its slot.
Routine AssignmentItem::Replace(bool claims) {
    // Remembers which assignment was meant, because the slot can change during the delay.
    const Ref<AssignmentEntity> meant = entity_;
    Play(skipAnimation);
    co_await Seconds(ReplaceDelay);
    if (!meant || meant != entity_) co_return;
    if (!claims) {
        All().Skip(meant.get());
    } else if (meant->isCompleted()) {
        meant->Claim();
    }
}

void AssignmentItem::ShowMoreInfo() {
    if (!entity_) return;
    InfoDialog::Show(Texts::Assignments(), Localization::GetText(entity_->extraDesc, Localization::ItemTexts),
                     InfoDialog::DialogSize::Medium);
}

void AssignmentItem::Pass() {
    if (entity_) entity_->setCount(entity_->conditionCount());
    SetData(slot_);
}

// ---- The mega reward ----

void AssignmentsWithReward::ShowWhetherDue() const {
    if (okButton) okButton->setText(isRewardDue() ? Texts::Get() : Texts::ImOnIt());
    if (getRewardButton) getRewardButton->setActive(isRewardDue());
    if (allDone) allDone->setActive(isRewardDue());
}

void AssignmentsWithReward::FinishReward() {
    // The caller has to clear what made the reward due before this, as the event refreshes the
    // active views and they would offer it again.
    Assignments::rewardTaken();
    const CardPack& pack = Warcards::instance()->goldPack;
    GameMainMenu::instance()->ShowCardpack(pack.uiName(), Warcards::instance()->OpenPack(pack));
}

// ---- Regular assignments ----

bool NormalAssignments::isRewardDue() const { return SaveGame::profile().assignmentPoints() >= All().megaRewardPoints; }

void NormalAssignments::Enabled() {
    // Refresh comes first because its SetData hides the bars that the loop below shows.
    Refresh();
    if (!progress) return;
    const auto &before = GameBoard::instance()->preState.assignmentStates,
               &after = GameBoard::instance()->currentState.assignmentStates;
    // The three lists may differ in length. Only slots found in all of them are compared, so none
    // is if one list is empty.
    for (size_t i = 0; i < std::min({items.size(), before.size(), after.size()}); ++i) {
        items[i]->SetProgressState(before[i], after[i]);
    }
}

void NormalAssignments::Refresh() {
    state->setText(All().GetStateString());
    fill->setFillAmount(All().claimProgress());
    for (int slot = 0; const auto& item : items) item->SetData(slot++);
    ShowWhetherDue();
    if (rewards) rewards->setActive(isRewardDue());
    if (!isRewardDue()) return;

    // Drawn even if this view doesn't show the amounts, because GetReward pays these members. Each
    // refresh while the reward is due draws new ones and shows them, so the sum paid is the last
    // one shown.
    cashRewards_ = Random::Range(70'000, 120'000);
    goldRewards_ = Random::Range(101, 151);
    if (!rewards) return;
    cashRewards->setText(Format::ConvertPrice(cashRewards_));
    goldRewards->setText(Format::ConvertPrice(goldRewards_));
    vipRewards->setText(Format::TimeShort(TimeSpan::FromDays(1)));
}

// Keeps the reward that was promised, and the progress in the last battle. A refresh would draw one and hide the other.
void NormalAssignments::LookAgain() {
    if (!progress && !isRewardDue()) RefreshIfShown();
}

void NormalAssignments::GetReward() {
    if (!isRewardDue()) return;
    // Set to zero, not reduced by the points needed: if 100 are needed, 105 also leave 0. Doing it
    // first makes a second call find nothing due.
    SaveGame::profile().assignmentPoints = 0;
    Grant(CurrencyType::Cash, cashRewards_);
    Grant(CurrencyType::Gold, goldRewards_);
    GameDatabase::instance()->BuyVIP(static_cast<float>(TimeSpan::FromDays(1).totalSeconds()));
    FinishReward();
}

void NormalAssignments::Add() {
    SaveGame::profile().assignmentPoints = SaveGame::profile().assignmentPoints() + 5;
    Assignments::rewardTaken();
}

// ---- Starter assignments ----

bool StarterAssignments::isRewardDue() const { return All().isStarter() && All().isStarterCompleted(); }

void StarterAssignments::Refresh() {
    const AssignmentEntity* starter = All().ActiveStarter();
    claimButton->setActive(starter && starter->isCompleted());
    // Only the image is switched off here, as ShowCompleted has no currency to set.
    rewardCurrency->image().setEnabled(starter);
    if (starter) {
        ShowActive(*starter);
    } else {
        ShowCompleted();
    }
    ShowWhetherDue();
    AssignmentBarPart::ValidateParts(parts);
    ShowRewards();
}

void StarterAssignments::ShowActive(const AssignmentEntity& starter) const {
    const std::string time = TextFormat::ColoredText(Colors::PlayerColor.normal,
                                                     Format::TimeShort(TimeSpan::FromSeconds(All().starterTimeLeft())));
    completeDescription->setText(
        NumberText::Format(Texts::GetRewardsForStarterAssignments(), Format::Convert(All().starterTotalCount()), time));
    completeTime->setText(TextFormat::InReadingOrder(time, Texts::ToComplete()));
    activeNumber->setText(Format::Convert(starter.order));
    description->setText(starter.description());
    rewardCount->setText(Format::ConvertPrice(starter.reward2()));
    rewardCurrency->setCurrency(starter.reward.currency);
}

void StarterAssignments::ShowCompleted() const {
    const std::string total = Format::Convert(All().starterTotalCount());
    completeDescription->setText(NumberText::Format(Texts::CongratsYCompletedStartetAss(), total));
    completeTime->setText("");
    activeNumber->setText(total);
    description->setText(Texts::Completed());
    rewardCount->setText("");
}

void StarterAssignments::AssignmentReward::Show(const Ref<Sprite>& picture, const std::string& text) const {
    icon->setSprite(picture);
    name->setText(text);
}

// These are the five things that GetReward grants, the card pack through FinishReward. A change to
// one needs a change to the other.
void StarterAssignments::ShowRewards() const {
    const Assignments& all = All();
    rewards[0].Show(all.starterRewardWeapon->icon.Load(), all.starterRewardWeapon->uiName());
    rewards[1].Show(all.starterRewardHelmet->icon.Load(), Texts::Helmet());
    rewards[2].Show(IconHost::GetCurrencyIcon(CurrencyType::Cash), Format::ConvertPrice(all.starterRewardMoney));
    const CardPack& pack = Warcards::instance()->goldPack;
    rewards[3].Show(pack.icon.Load(), pack.uiName());
    rewards[4].Show(
        IconHost::instance()->healthPowerBand,
        NumberText::Format(Texts::StarterAssHWReward(), Format::Convert(all.starterRewardPowerHealth), Texts::Day()));
}

void StarterAssignments::Claim() {
    AssignmentEntity* starter = All().ActiveStarter();
    if (starter && starter->isCompleted()) Start(Claiming(starter));
}

Routine StarterAssignments::Claiming(Ref<AssignmentEntity> starter) {
    Play(skipAnimation);
    co_await Seconds(ReplaceDelay);
    // After a double tap the second routine finds another starter assignment active, or none, and
    // claims nothing.
    if (starter == All().ActiveStarter() && starter->isCompleted()) starter->Claim();
}

void StarterAssignments::GetReward() {
    if (!isRewardDue()) return;
    const Assignments& all = All();
    SaveGame::profile().playerInfo()->starterClaimed = true;
    all.starterRewardWeapon->Add(1);
    // Raises the count to a full set but never lowers it: with 10 parts, 4 owned become 10, and 12
    // stay 12.
    all.starterRewardHelmet->setCount(std::max(all.starterRewardHelmet->count(), all.starterRewardHelmet->parts()));
    Grant(CurrencyType::Cash, all.starterRewardMoney);
    // The reward is kept in days, as ShowRewards labels it, and handed over in hours: 3 days
    // become 72.
    SaveGame::profile().AddHealthPower(static_cast<float>(all.starterRewardPowerHealth * 24),
                                       RewardGenerator::BandPercent);
    // Comes before FinishReward, so that the views it refreshes already find the regular
    // assignments.
    All().ActivateAssignments();
    FinishReward();
}

// ---- The dialog ----

bool AssignmentsDialog::isEmpty() const {
    // While the starter assignments run, or the mega reward is due, the dialog has something to
    // show even if all slots are empty.
    if (All().isStarter() || normal->isRewardDue()) return false;
    for (int slot = 0; slot < Assignments::SlotCount; ++slot) {
        if (All().GetActive(slot)) return false;
    }
    return true;
}

// Doesn't show `nextPage` if a reward is due. The search for an opponent can't be covered by the dialog with the cards,
// and would go on behind it.
void AssignmentsDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    if (pushToStack) return;
    // Cleared in any case, so that a page left out because of a reward doesn't open after a later
    // closing.
    const Ref<Framework::MenuPage> next = std::exchange(nextPage, nullptr);
    // The cast gives both branches their common base type. The view that is active decides whether
    // a reward is due.
    AssignmentsWithReward& view = normal->object().active() ? static_cast<AssignmentsWithReward&>(*normal) : *starter;
    if (view.isRewardDue()) return view.GetReward();
    menu->Show(next.get());
}

} // namespace Olvex::Game
