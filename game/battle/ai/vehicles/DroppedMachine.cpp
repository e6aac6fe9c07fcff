/*
 * Brings a machine down from the sky, unfolds it and only then turns on its guns. A changed
 * destination starts the fall, and one routine waits for a cover, follows the descent, lands and
 * unfolds. The stage decides which events still count. Death and removal both end in Leave, which
 * stops the routine and frees the cover.
 */
#include "game/battle/ai/vehicles/DroppedMachine.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/presentation/sounds/MachineSounds.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;

namespace {

constexpr float DropHeight = 40; // metres
constexpr float DropTime = 1;    // seconds

// Indexes in its sound list.
constexpr int DescentSound = 0;
constexpr int LandingSound = 1;

} // namespace

GroundInput& DroppedMachine::input() const { return static_cast<GroundInput&>(firingInput()); }

// ---- A life ----

void DroppedMachine::GetReferences() {
    ArmedMachine::GetReferences();
    soundList_ = object().FindBelow<SoundList>();
}

void DroppedMachine::HookEvents() {
    ArmedMachine::HookEvents();
    object().Need<GroundInput>().destinationChanged.Add(this, &DroppedMachine::HandleDestinationChanged);
}

void DroppedMachine::Reboot() {
    ArmedMachine::Reboot();
    // Set before the destination, because HandleDestinationChanged ignores changes in the stage
    // Gone, and the fall would not begin.
    stage_ = Stage::New;
    EnableDirectors(false);
    input().setDestination(place().position());
}

void DroppedMachine::HandleDie(EventManager::Sender sender) {
    ArmedMachine::HandleDie(sender);
    Leave();
}

void DroppedMachine::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    ArmedMachine::HandleCached(sender, args);
    Leave();
}

void DroppedMachine::Destroyed() {
    ArmedMachine::Destroyed();
    setCurrentCover(nullptr);
}

void DroppedMachine::Leave() {
    // The exchange lets Leave run twice, as on death and then removal: the second call finds Gone
    // and leaves the sound alone.
    if (std::exchange(stage_, Stage::Gone) == Stage::Falling) soundList_->Stop();
    Stop(landing_);
    positionY_.End();
    EnableDirectors(false);
    input().setChangeCover(nullptr);
    setCurrentCover(nullptr);
}

// ---- Its cover ----

Cover* DroppedMachine::currentCover() const { return currentCover_.get(); }

void DroppedMachine::setCurrentCover(Cover* cover) {
    // Without this check, taking the held cover again would first leave it.
    if (cover == currentCover()) return;
    if (currentCover_) currentCover_->Leave(*this);
    currentCover_ = cover;
    if (!cover) return;
    cover->actor = this;
    // While the machine is new or falling, a change of destination also moves the fall over the
    // cover.
    input().setDestination(cover->place().position());
}

DroppedMachine::Result DroppedMachine::RequestFirstCover(Cover* cover) {
    // The input gets the cover too, since GroundAndEquipC accepts one from either place.
    input().setChangeCover(cover);
    setCurrentCover(cover);
    return cover ? Result::Success : Result::Running;
}

// ---- Coming down ----

void DroppedMachine::HandleDestinationChanged() {
    // A change during the fall starts it again from the top over the new point, but the routine is
    // started only once. For ground at height 3 the fall runs from 43 to 3. After landing, changes
    // no longer move the machine.
    if (stage_ != Stage::New && stage_ != Stage::Falling) return;
    const Vector3 ground = input().destination();
    place().setPosition(ground + Vector3::Up * DropHeight);
    positionY_.Begin(ground.y + DropHeight, ground.y, DropTime);
    if (std::exchange(stage_, Stage::Falling) == Stage::New) landing_ = Start(GroundAndEquipC());
}

void DroppedMachine::FollowDescent() {
    if (!positionY_.isEnabled()) return;
    const Vector3 ground = input().destination();
    place().setPosition({ground.x, positionY_.value(), ground.z});
    // Ended only after the last position is set, so the machine stands at ground height when the
    // loop in GroundAndEquipC stops.
    if (positionY_.isOver()) positionY_.End();
}

Routine DroppedMachine::GroundAndEquipC() {
    soundList_->PlayLoop(DescentSound);
    while (!currentCover_ && !input().changeCover()) co_await NextFrame();
    // This is the case where the cover came through the input and nobody has taken it yet.
    if (!currentCover_) setCurrentCover(input().changeCover());
    place().setEulerAngles({0, MathHelper::HorizontalAngle(-currentCover_->place().forward()), 0});

    for (FollowDescent(); positionY_.isEnabled(); FollowDescent()) co_await NextFrame();
    TouchDown();
    co_await Unfold();
    stage_ = Stage::Equipped;
    EnableDirectors(true);
}

void DroppedMachine::TouchDown() {
    stage_ = Stage::Unfolding;
    soundList_->Stop();
    soundList_->PlayOnShot(LandingSound);
    if (dust) CacheManager::Spawn(dust.get(), input().destination(), dust->place().rotation());
}

} // namespace Olvex::Game
