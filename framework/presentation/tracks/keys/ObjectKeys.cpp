/*
 * Carries out the keys that act on objects, using only what the key itself holds; apart from
 * ToggleObject, each checks its references first and does nothing if a required one is missing.
 */
#include "framework/presentation/tracks/keys/ObjectKeys.h"

#include "framework/core/Utility.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework::Sequence {

void AttachToParent::FireEvent() {
    // Only the child is required, since a missing parent means the scene's root.
    if (!Require(child != nullptr, "You must specify Child object for AttachToParent event")) return;
    child->setParent(parent.get());
}

void WarpToObject::FireEvent() {
    if (!Require(wrappingObject && objectToWarpTo,
                 "You must specify WrappingObject and ObjectToWarpTo for WarpToObject event")) {
        return;
    }
    wrappingObject->place().setPosition(objectToWarpTo->place().position());
    // Without this option the moved object keeps its own rotation.
    if (useObjectRotation) wrappingObject->place().setRotation(objectToWarpTo->place().rotation());
}

void ToggleObject::FireEvent() { Utility::Activate(objects, active); }

void SpawnPrefab::FireEvent() {
    if (!Require(prefab && position, "You must specify a valid Prefab and Position for SpawnPrefab event")) return;
    // The new object isn't remembered, so this key can't remove it later.
    CacheManager::Spawn(prefab.get(), position->place().position(), position->place().rotation());
}

void PlayAnimationEvent::FireEvent() {
    if (!Require(animation && !animationName.empty(), "Invalid PlayAnimationEvent data")) return;
    animation->CrossFade(animationName, fadeLength, playMode);
}

} // namespace Olvex::Framework::Sequence
