/*
 * Collects the behaviours, colliders and body below `root` once, then switches them together as
 * the renderer comes into view or leaves it. Created stores the body's own settings before its
 * first Switch(false), because that call overwrites them.
 */
#include "framework/presentation/modules/Activation.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework::Modules {

void ActiveOnVisible::Created() {
    StaticBehaviour::Created();
    if (!root) return;
    Engine::Object& tree = root->object();
    for (StaticBehaviour* each : tree.FindAllBelow<StaticBehaviour>()) {
        // Leaves itself out, so that Switch can't disable the component that has to switch the
        // others on again.
        if (each != this) behaviours_.push_back(each);
    }
    for (Engine::Collider* each : tree.FindAllBelow<Engine::Collider>()) colliders_.push_back(each);
    if (!physicsBody()) ReplacePhysicsBody(tree.FindBelow<Engine::Body>());
    if (physicsBody()) {
        isKinematic_ = physicsBody()->kinematic();
        useGravity_ = physicsBody()->gravity();
    }
    Switch(false);
}

void ActiveOnVisible::Switch(bool on) {
    if (!root || isDestroyed()) return;
    for (const auto& each : colliders_) {
        if (each) each->setEnabled(on);
    }
    if (physicsBody()) {
        // Switched off, the body is kinematic whatever its setting; switched on, it gets back the
        // stored one.
        Utility::SetKinematic(physicsBody(), !on || isKinematic_);
        physicsBody()->setGravity(on && useGravity_);
    }
    for (const auto& each : behaviours_) {
        if (each && !each->isDestroyed()) each->setEnabled(on);
    }
}

void ActiveOnVisible::BecameVisible() {
    if (isActivated_) return;
    Switch(true);
    isActivated_ = true;
}

void ActiveOnVisible::BecameInvisible() {
    // With `deactive` false, isActivated_ stays true after the first sight, so BecameVisible also
    // returns early from then on.
    if (!isActivated_ || !deactive) return;
    Switch(false);
    isActivated_ = false;
}

void LinkActivation::Follow() const { Utility::Activate(links, object().active() != inverse); }

void EditorObject::Created() { object().setActive(false); }

} // namespace Olvex::Framework::Modules
