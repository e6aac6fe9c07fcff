/*
 * Turns a press, a drag and a release into a change of cover. Open plays the panel's animations
 * and Close reverses them. FollowDrag highlights the sector under the drag, and that highlight is
 * the only record of the choice, so Close reads it before clearing it. Meanwhile FrameStep
 * refreshes the icons once a second and turns the wheel with the commander's aim; FollowDrag uses
 * the same rotation to find the sector.
 */
#include "game/hud/controls/CoverSelectPlayerInput.h"

#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/hud/controls/CoverBlock.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Ref;
using Engine::Vector2;

namespace {

constexpr float RefreshInterval = 1; // seconds

// Null while there is no player, for instance before he has been found; callers check this or ask
// MayChangeCover first.
WalkerLocomotion* Commander() {
    const PlayerController* player = GameActorManager::player();
    return player ? &player->walker() : nullptr;
}

// The covers around the commander's own one, or none.
const CoverLink* Neighbours() {
    const Cover* cover = Commander() ? Commander()->currentCover() : nullptr;
    return cover ? cover->link() : nullptr;
}

// Also asked of a wheel that is open already: a card may freeze the commander while the player still chooses.
bool MayChangeCover() { return Commander() && !Freeze::isPlayerFreezed() && Commander()->input().zoomLevel() <= 1; }

// If a soldier holds the cover, he is only told to leave it, and the commander stays where he is.
void SendCommanderTo(Cover* cover) {
    // Covers not meant for the player are ignored, as is a sector without any cover.
    if (!cover || !cover->playerCover) return;
    if (!cover->actor) return Commander()->input().setChangeCover(cover);
    if (auto* soldier = cover->actor->Find<WalkerUnit>()) soldier->ForceChangeCover();
}

} // namespace

void CoverSelectPlayerInput::Created() {
    openButton->object().setActive(!GlobalSettings::smartCover());
    if (GlobalSettings::smartCover()) return object().setActive(false);

    for (ComponentAnimation* animation : panel->FindAll<ComponentAnimation>()) {
        animations_.emplace_back(animation);
        // Leaves the animations stopped at their first moment, so that the wheel begins closed.
        animation->setEnabled(false);
        animation->SetTime(0);
    }
    // FollowDrag uses the sector's index as a position in this list, so the blocks have to be in
    // order and their indices have to run from 0 without gaps.
    std::ranges::sort(coverBlocks, {}, [](const Ref<CoverBlock>& block) { return block->index; });
    ClearHighlights();
    openButton->pressed.Add(this, &CoverSelectPlayerInput::OnPressed);
    openButton->released.Add(this, &CoverSelectPlayerInput::OnReleased);
}

// ---- Opening and closing ----

bool CoverSelectPlayerInput::isUsable() const {
    // An open wheel counts as usable even if the commander can no longer change cover.
    return isOpen_ || (MayChangeCover() && !Commander()->isGoingToCover());
}

void CoverSelectPlayerInput::OnPressed(IO::JoyButton&) {
    if (MayChangeCover()) Open(false);
}

void CoverSelectPlayerInput::Open(bool force) {
    // A wheel that is already open keeps its mode: a forced call doesn't turn one held by a finger
    // into a forced one.
    if (isOpen_ || (Commander() && Commander()->isGoingToCover())) return;
    isOpen_ = true;
    isForced_ = force;
    // Drags are measured from the button's centre and not from the point where the finger came
    // down.
    startDragPosition_ = openButton->position.center();
    for (const Ref<ComponentAnimation>& animation : animations_) {
        const float time = animation->currentTime(); // enabling the animation rewinds it
        animation->setEnabled(true);
        // A wheel reopened while it is still closing goes on from its present position instead of
        // jumping back to the start.
        animation->Replay(time);
    }
    ClearHighlights();
    // Refreshes at once, or the wheel could open with icons up to a second old.
    RefreshBlocks();
    refreshWatch_.Begin(RefreshInterval, true);
}

void CoverSelectPlayerInput::Close() {
    // Both the release of the button and FrameStep may close the wheel; the later call ends here
    // and can't send the commander twice.
    if (!isOpen_) return;
    isOpen_ = isForced_ = false;
    for (const Ref<ComponentAnimation>& animation : animations_) animation->Reverse(animation->currentTime());

    const auto lit =
        std::ranges::find_if(coverBlocks, [](const Ref<CoverBlock>& each) { return each->isHighlighted(); });
    // The conditions are asked again because they may have changed since the drag. If they fail,
    // the wheel still closes but the choice is dropped.
    if (lit != coverBlocks.end() && MayChangeCover() && Neighbours()) {
        SendCommanderTo(Neighbours()->GetLink((*lit)->index).covered.get());
    }
    ClearHighlights();
}

// ---- Each frame ----

void CoverSelectPlayerInput::FrameStep() {
    if (refreshWatch_.isOver()) {
        refreshWatch_.Begin(RefreshInterval);
        RefreshBlocks();
    }
    if (isOpen_) {
        const IO::TouchState* finger = openButton->touch();
        // The highlight is worked out only when the finger moves. While it rests, the same block
        // stays lit even if the view turns.
        if (finger && finger->deltaPosition != Vector2::Zero) FollowDrag(finger->position);
        // Without force the wheel needs both a finger on the button and a commander who may change
        // cover.
        if (!isForced_ && !(finger && MayChangeCover())) Close();
    }
    FollowView();
}

void CoverSelectPlayerInput::RefreshBlocks() {
    const CoverLink* neighbours = Neighbours();
    // Out of cover the blocks keep what they showed last.
    if (!neighbours) return;
    for (const Ref<CoverBlock>& block : coverBlocks) {
        const Cover* cover = neighbours->GetLink(block->index).covered.get();
        block->setHasCover(cover && cover->playerCover);
        block->setEmptyCover(cover && !cover->actor);
    }
}

void CoverSelectPlayerInput::ClearHighlights() {
    for (const Ref<CoverBlock>& block : coverBlocks) block->setIsHighlighted(false);
}

void CoverSelectPlayerInput::FollowDrag(const Vector2& finger) {
    ClearHighlights();
    const Vector2 way = finger - startDragPosition_;
    // The highlight is already cleared here, so dragging back towards the centre takes the choice
    // back. With an offset of 0.25 and a display 2000 wide, the drag has to be at least 500 long.
    if (way.length() < selectionStartOffset * Engine::Display::area().width) return;
    // The wheel is turned by rotation_, so the finger's angle on the screen needs the same amount
    // added to name a sector: 30 degrees on a wheel turned by 40 gives 70.
    const float heading = MathHelper::HorizontalAngle(way.x, way.y) + rotation_;
    coverBlocks.at(static_cast<size_t>(CoverLink::GetIndex(heading)))->setIsHighlighted(true);
}

void CoverSelectPlayerInput::FollowView() {
    // Without a commander the wheel keeps its last angle.
    const float yaw = Commander() ? Commander()->animatorManager().aimH->value() : rotation_;
    if (yaw == rotation_) return;
    rotation_ = yaw;
    const Engine::Vector3 angles = panel->place().localEulerAngles();
    panel->place().setLocalEulerAngles({angles.x, angles.y, rotation_});
}

} // namespace Olvex::Game
