/*
 * Shows one daily mission in its state and carries out the steps of its completion. SetData stores
 * the mission and its page and, if the object is active, sets the animator, the rewards and the
 * state objects. A mission that is Played then starts the Finish animation. The methods for the
 * completion reveal the rewards and hand over to the page for finishing the mission, sending the
 * skull and unlocking the next one.
 */
#include "game/menus/missions/DailyMission.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/presentation/modules/ObjectActiveState.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/motion/CircularAnimation.h"
#include "game/menus/missions/DailyMissionsPage.h"

namespace Olvex::Game {

using namespace Engine;
using enum DailyMissionState;

namespace {

constexpr float BusyTime = 3; // seconds
constexpr float ArrowSpeed = 0.05f;

void ShowAmount(Label& label, int amount) {
    label.setText(Framework::Format::ConvertPrice(amount));
    // Hides the label's parent if there is nothing to show. The slot that RevealSlotOf switches on
    // is one level higher, so a visible slot can be empty.
    label.object().parent()->setActive(amount > 0);
}

// Shows the label's slot. False if it was already visible.
bool RevealSlotOf(const Label& label) {
    Object& slot = *label.object().parent()->parent();
    if (slot.active()) return false;
    slot.setActive(true);
    return true;
}

} // namespace

void DailyMissionAnimator::CreateParameters() {
    finish = &CreateTriggerParameter("Finish");
    unlock = &CreateTriggerParameter("Unlock");
    state = &CreateIntegerParameter("State");
}

void DailyMissionProgress::SetState(DailyMissionState state) const {
    // A locked mission shows neither arrows nor fill.
    arrows->setActive(state == Open || state == Played);
    fill->setActive(state == Finished);
    const float speed = state == Finished ? 0 : ArrowSpeed;
    arrowAnimation->speed = Framework::Localization::isRightToLeft() ? -speed : speed;
}

void DailyMissionProgress::Complete() const {
    arrows->setActive(true);
    fill->setActive(true);
    arrowAnimation->speed = 0;
}

// ---- DailyMission ----

DailyMissionAnimator& DailyMission::animator() const { return object().Need<DailyMissionAnimator>(); }

void DailyMission::SetData(DailyMissionsPage& page, std::shared_ptr<Mission> mission, int number) {
    page_ = &page;
    mission_ = std::move(mission);
    number_ = number;
    // The data is kept, but nothing is drawn while the object is inactive, so SetData has to be
    // called again once it is active.
    if (!object().activeInTree()) return;

    animator().state->setValue(static_cast<int>(mission_->state()) + 1);
    animator().animator().Advance(1);
    ShowRewards();
    for (const Ref<Label>& label : numbers) label->setText(Framework::Format::Convert(number));
    UpdateProgressState();
    ShowState();
}

void DailyMission::ShowRewards() const {
    ShowAmount(*cashReward, mission_->cashReward());
    ShowAmount(*xpReward, mission_->xpReward());
    ShowAmount(*goldReward, mission_->goldReward());
    skullPlus->setActive(mission_->heroicReward() > 0);
}

void DailyMission::ShowState() {
    const DailyMissionState state = mission_->state();
    if (state == Locked) lockedState->Restore();
    // A played mission gets the open look first, as its completion is still to be animated.
    if (state == Open || state == Played) openState->Restore();
    if (state == Finished) completedState->Restore();
    if (state == Played) Animate(*animator().finish);
}

void DailyMission::Animate(Framework::TriggerParameter& trigger) {
    animator().animator().setEnabled(true);
    trigger.Set();
    busy_.Begin(BusyTime);
}

void DailyMission::Unlock() {
    Animate(*animator().unlock);
    UpdateProgressState();
}

void DailyMission::Play() {
    if (page_) page_->PlayMission(*this);
}

// ---- The completion ----

void DailyMission::ShowNRA() {
    // Each call reveals the next hidden slot and stops there if it has a reward; a slot with 0 is
    // revealed in passing. With cash 100, xp 0 and gold 5, the first call shows cash and the
    // second xp and gold. RevealSlotOf must stay the left operand, or a slot with 0 would not be
    // revealed.
    if (RevealSlotOf(*cashReward) && mission_->cashReward() != 0) return;
    if (RevealSlotOf(*xpReward) && mission_->xpReward() != 0) return;
    RevealSlotOf(*goldReward);
}

void DailyMission::FillProgress() {
    if (page_) page_->FinishMission(*this);
}

void DailyMission::SendSkull() {
    if (page_ && mission_->heroicReward() > 0) page_->SendSkull(*this);
}

void DailyMission::PlayCompleted() {
    Framework::Global::instance()->PlayOneShot(Find<SoundSource>(), completedSound, Framework::SoundCategory::FX);
}

void DailyMission::UnlockNext() {
    // Done even without a page, and before the page turns to the next mission.
    progress->Complete();
    if (page_) page_->UnlockNext(*this);
}

} // namespace Olvex::Game
