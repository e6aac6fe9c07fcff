/*
 * Keeps objects in step with a posed skeleton. Link copying and target following both hang on the
 * posed event of a BodyPoser above them, so they read transforms that already hold the new pose.
 * The finder does no copying itself and only fills the list that LinkTransform works through.
 * BipedIkModifier goes the other way and feeds a value into the poser.
 */
#include "game/presentation/bodies/BoneLinks.h"

#include "engine/animation/BodyPoser.h"
#include "engine/objects/Object.h"

namespace Olvex::Game {

using namespace Engine;

// ---- LinkTransform ----

void LinkTransform::Started() {
    poser_ = object().FindAbove<BodyPoser>();
    if (poser_) poser_->posed.Add(this, &LinkTransform::UpdateLinks);
}

void LinkTransform::LateStep() {
    if (!poser_) UpdateLinks();
}

void LinkTransform::UpdateLinks() {
    for (const auto& [source, destination] : links) {
        if (!source || !destination) continue;
        // Local values are copied, so the two skeletons may stand in different places and still
        // share a pose.
        destination->place().setLocalPosition(source->place().localPosition());
        destination->place().setLocalRotation(source->place().localRotation());
        destination->place().setLocalScale(source->place().localScale());
    }
}

void LinkTransformFinder::Started() {
    const Object* sourceRoot = object().parent() ? object().parent()->Child(rootName) : nullptr;
    const Object* ownRoot = object().Child(rootName);
    auto* linker = Find<LinkTransform>();
    if (!sourceRoot || !ownRoot || !linker) return;
    // The old links are dropped only once both roots and the linker are found; after an early
    // return they remain.
    linker->links.clear();
    for (const std::string& path : childPath) {
        const LinkTransform::Link link{sourceRoot->FindPath(path), ownRoot->FindPath(path)};
        if (link.source && link.destination) linker->links.push_back(link);
    }
}

// ---- BippedIkSyncPosition ----

void BippedIkSyncPosition::Created() { firstParent_ = object().parent(); }

void BippedIkSyncPosition::Resync() {
    auto* poser = object().FindAbove<BodyPoser>();
    if (!poser) return;
    poser_ = poser;
    poser_->posed.Add(this, &BippedIkSyncPosition::Sync);
    events_ = poser_->Find<Framework::EventManager>();
    if (events_) {
        events_->die.Add(this, &BippedIkSyncPosition::HandleDie);
        events_->cached.Add(this, &BippedIkSyncPosition::HandleCached);
    }
    object().setParent(nullptr);
}

void BippedIkSyncPosition::Sync() {
    if (target) place().Set(target->place().position(), target->place().rotation());
}

void BippedIkSyncPosition::Release() {
    if (poser_) poser_->posed.Remove(this, &BippedIkSyncPosition::Sync);
    events_->die.Remove(this, &BippedIkSyncPosition::HandleDie);
    events_->cached.Remove(this, &BippedIkSyncPosition::HandleCached);
    poser_ = nullptr;
    events_ = nullptr;
    // A parent here means that the object was attached elsewhere since Resync, and that is left
    // alone. Otherwise it returns to its first parent with no offset or rotation.
    if (object().parent()) return;
    object().SetParent(firstParent_.get(), false);
    place().setLocalPosition(Vector3::Zero);
    place().setLocalRotation(Quaternion::Identity);
}

// ---- BipedIkModifier ----

void BipedIkModifier::Created() { poser_ = Find<BodyPoser>(); }

void BipedIkModifier::FrameStep() {
    if (poser_ && poser_->look.spine.size() > 1) poser_->look.spine[1].forward = lookAtSpine1Axis;
}

} // namespace Olvex::Game
