/*
 * Drives a vehicle at its target and destroys it on contact, or after a fuse has burnt down close
 * by. Reboot prepares each life: it configures the explosion, sets the speed, ends the old fuse
 * and shows one randomly drawn load. From then on the tree repeats GoForKill, which finds a target
 * if needed, steers through Approach and finally calls SelfDestruct. Approach shares fuseWatch_
 * with it, so a vehicle stuck just short of its target still goes off.
 */
#include "game/battle/ai/rushers/RusherWheely.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/Hierarchy.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/ai/rushers/SelfDestruct.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Ref;

namespace {

// Metres from its target.
constexpr float FuseDistance = 2.5f;
constexpr float BurstDistance = 1.5f;

constexpr float FuseTime = 3; // seconds

class RusherWheelyBTree : public UnitBTree<RusherWheely> {
public:
    std::string_view name() const override { return "RusherWheelyBTree"; }
    std::string_view defaultState() const override { return "KillYourself"; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State("KillYourself").AtLeast(1).Of({
                Do("GoForKill", &My::GoForKill).UntilSuccess(),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("KillYourself")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

// ---- A load ----

void WheelyExplosiveStuff::Show(bool show) {
    object().setActive(show);
    for (const Ref<Engine::Object>& part : subObjects) part->setActive(show);
}

// Rebuilds the load from its saved hierarchy. The XML is read completely into a temporary before
// the paste, so data that fails to load leaves the root as it was and only causes a log entry.
void WheelyExplosiveStuff::Restore() {
    if (hData.empty()) return;
    try {
        Hierarchy built;
        IO::SaveUtil::LoadFromXmlContent(built, hData);
        built.Paste(*root);
    } catch (const std::exception&) {
        Engine::Log::Plain("Invalid Hierarchy Data", this);
    }
}

// ---- A life ----

RusherWheely::Tree RusherWheely::TakeTree() { return TreePool<RusherWheelyBTree>::Create(*this); }

void RusherWheely::GetReferences() {
    TreeUnit::GetReferences();
    const std::vector<WheelyExplosiveStuff*> loads = object().FindAllBelow<WheelyExplosiveStuff>(true);
    stuffs_.assign(loads.begin(), loads.end());
    // Reads the built speed before Reboot changes it on the controller.
    maxSpeed_ = object().Need<TankController>().maxSpeed;
}

void RusherWheely::Reboot() {
    TreeUnit::Reboot();
    ConfigExplosion(Find<Dynamics::ExplosionParams>(), 1);
    // Calculated from the stored speed, not the current one, so bonuses don't pile up over several
    // lives. A built speed of 8 and a share of 0.25 give 10 each time.
    object().Need<TankController>().maxSpeed = maxSpeed_ * (1 + abilityShare());
    vehicle().input().setIsFiring(false);
    fuseWatch_.End();
    DrawLoad();
}

void RusherWheely::DrawLoad() {
    // Without loads there is nothing to draw from, and the vehicle simply shows none.
    if (stuffs_.empty()) return;
    const Ref<WheelyExplosiveStuff> drawn = Utility::Random(stuffs_);
    for (const Ref<WheelyExplosiveStuff>& load : stuffs_) load->Show(load == drawn);
    drawn->Restore();
}

void RusherWheely::StopBattle() {
    vehicle().input().setIsFiring(false);
    // Its own position as destination leaves it nowhere to drive.
    vehicle().input().setDestination(place().position());
}

// ---- Its one way ----

void RusherWheely::Steer() {
    if (targetActor()) vehicle().input().setTarget(targetActor()->GetTargetPosition(HitBone::Chest));
}

bool RusherWheely::Approach(const Actor& target) {
    vehicle().input().setDestination(target.place().position());
    const float distance = HorizontalDistanceTo(&target);
    // The fuse is lit once, at less than 2.5 m, and isn't restarted while it runs. A vehicle held
    // at 2 m goes off after 3 s, one that gets to 1.4 m at once. Drawing away again doesn't stop
    // the fuse.
    if (distance < FuseDistance && !fuseWatch_.isEnabled()) fuseWatch_.Begin(FuseTime);
    return distance < BurstDistance;
}

RusherWheely::Result RusherWheely::GoForKill() {
    // The target is replaced only once it is no longer alive. If none is found, the vehicle keeps
    // running this step and tries again.
    if (!isTargetAlive()) setTargetActor(RandomCommanderOrUnit());
    const bool isThere = targetActor() && Approach(*targetActor());
    if (!isThere && !fuseWatch_.isEnabledAndOver()) return Result::Running;
    // The hit deals current health plus kevlar plus 1, for example 151 for 100 and 50, and is
    // credited to the other side's commander.
    SelfDestruct(*this, CommanderSource(!playerSide()), "Bullet");
    return Result::Success;
}

} // namespace Olvex::Game
