/*
 * Gives a commander his references, his place and his side. GetReferences collects the components
 * that the other methods use, HookEvents ties the laser to the end of the battle, and Started
 * moves him to his start cover before the Actor's own start runs. JoinSide isn't called here; it
 * is left to the derived class, which knows the side.
 */
#include "game/battle/actors/commanders/HumanControllerBase.h"

#include "framework/managers/InventoryItem.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/HumanTargets.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/FireAnimation.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Framework;

float HumanControllerBase::distanceToPlayer() const { return HorizontalDistanceTo(ActorManager::mainPlayer()); }

Engine::Vector3 HumanControllerBase::velocity() const { return walker().desiredVelocity(); }

void HumanControllerBase::GetReferences() {
    Actor::GetReferences();
    inventory_ = Find<PlayerInventory>();
    walker_ = Find<WalkerLocomotion>();
    walker().DisableCoverOffset();
    AssignTargets();
    FireAnimation::AddTo(object());
}

void HumanControllerBase::HookEvents() {
    Actor::HookEvents();
    GameEvents::battleEnded.Add(this, &HumanControllerBase::PutOutLaser);
}

// Else the survivor's laser would cross the view of the dead commander.
void HumanControllerBase::PutOutLaser() { walker().input().setWeaponLaser(false); }

void HumanControllerBase::AssignTargets() {
    HumanTargets* bones = Find<HumanTargets>();
    // Without a HumanTargets component the targets stay as they are.
    if (!bones) return;
    // The call to middleNeck() creates that point, and only from then on does HumanTargets move it
    // each frame.
    targets = {{bones->chest, HitBone::Chest}, {bones->head, HitBone::Head}, {&bones->middleNeck(), HitBone::Neck}};
}

void HumanControllerBase::Started() {
    walker().setRecoverIfStuck(false);
    // The cover's forward axis points away from the enemy, so he stands 1.5 m behind it and looks
    // back over it. Without a start cover he stays where he was spawned.
    if (Cover* cover = startCover()) {
        walker().input().setChangeCover(cover);
        const Engine::Vector3 rear = cover->place().forward();
        place().Set(cover->place().position() + rear * 1.5f, Engine::Quaternion::LookRotation(-rear));
    }
    Actor::Started();
    walker().SetAvoidancePriority(1);
}

// Weapons may hang outside the figure's tree, so each one gets its tag here.
void HumanControllerBase::JoinSide(bool player) {
    LayerValidator::Validate(object(), player);
    // A figure without an inventory is complete at this point, and empty slots are skipped below.
    if (!inventory_) return;
    for (const Managers::InventoryGroup& group : inventory_->groups) {
        for (const Engine::Ref<Managers::InventoryItem>& item : group.items()) {
            if (item) item->object().setTag(TagOfSide(player));
        }
    }
}

} // namespace Olvex::Game
