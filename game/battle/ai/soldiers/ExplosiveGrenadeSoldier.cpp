/*
 * Runs a foot soldier who throws single grenades from a cover, with a pause before each throw and
 * a new choice of target after it. SetUp must come first, since it stores the grenade that the
 * throw works on. Fire starts a throw and then waits for thrownWatch_, which OnShot starts when
 * the weapon reports the shot; thus the throw ends a moment after the release and not at a fixed
 * time. After that, chance decides whether he looks for another cover.
 */
#include "game/battle/ai/soldiers/ExplosiveGrenadeSoldier.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using enum Framework::AI::BehaviorResult;

namespace {

constexpr float CommanderChance = 0.4f; // chance that he ignores all units
constexpr float SafeDistance = 5;       // metres in front of him; he throws at no soldier who is nearer

// Seconds.
constexpr float FirstPause = 1;
constexpr float FollowThrough = 0.5f;

class ExplosiveGrenadeSoldierBTree : public UnitBTree<ExplosiveGrenadeSoldier> {
public:
    std::string_view name() const override { return "ExplosiveGrenadeSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
                GoTo("FireTarget"),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Loop("FireTargeLoop").Of({
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        Do("WaitFireInterval", &My::WaitFireInterval),
                        Do("Fire", &My::Fire),
                        // If he stays, the state fails and begins again, so that each throw gets a new target.
                        If("NeedChangeCover", &My::NeedChangeCover).Then(GoTo(ChangeCoverState)),
                    }),
                }),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

ExplosiveGrenadeSoldier::Tree ExplosiveGrenadeSoldier::TakeTree() {
    return TreePool<ExplosiveGrenadeSoldierBTree>::Create(*this);
}

// ---- Covers ----

ExplosiveGrenadeSoldier::Result ExplosiveGrenadeSoldier::SelectCover() {
    if (const Cover* current = walker().currentCover()) {
        // Only covers up to HighGround are asked for, here and in the search by rows below.
        Cover* neighbour = current->GetRandomNearCovered(HighGround);
        if (!neighbour) return Failure;
        // If the neighbour is a visible one, he stays where he is. Success still takes the
        // sequence on to the next throw.
        return neighbour->isVisible() ? Success : GoTo(neighbour);
    }
    const auto inRow = [&](CoverPosition row) {
        return CoverHost::GetRandomCovered(playerSide(), nullptr, {.position = row, .maxY = HighGround});
    };
    // With no cover yet, he takes a random one from the middle row and turns to the back row only
    // if that has none.
    Cover* cover = inRow(CoverPosition::Middle);
    return GoTo(cover ? cover : inRow(CoverPosition::Back));
}

bool ExplosiveGrenadeSoldier::NeedChangeCover() const { return Engine::Random::value() < changeCoverFactor; }

// ---- Targets ----

ExplosiveGrenadeSoldier::Result ExplosiveGrenadeSoldier::SelectTarget() {
    const Cover* cover = walker().currentCover();
    // The search for units needs the cover's back plane. Without a cover he keeps the target he
    // has, and Success lets the tree go on.
    if (!cover) return Success;
    // A draw of 0.39 sends him straight to the commanders, while 0.4 makes him look for a unit
    // first. He also ends up with a commander if no unit qualifies.
    Actor* target = Engine::Random::value() < CommanderChance ? nullptr : FindUnitBefore(*cover);
    // On the player's side he takes the nearest commander, on the other side a random one.
    if (!target) target = playerSide() ? SelectNearestTarget(Foes::Commanders(true)) : Foes::RandomCommander(false);
    setTargetActor(target);
    return Success;
}

Actor* ExplosiveGrenadeSoldier::FindUnitBefore(const Cover& cover) const {
    // A machine comes before all soldiers, and the safe distance isn't applied to it.
    if (Actor* machine = NearestFoeMachine()) return machine;
    // The plane has the direction of the cover but goes through his own position, so the safe
    // distance is measured from him.
    const Engine::Plane line(cover.backPlane().normal, place().position());
    return SelectNearestTarget(line, SafeDistance, Foes::Units(playerSide()));
}

// With attacks disabled he goes to Idle even though enemies are alive.
bool ExplosiveGrenadeSoldier::NoTarget() const { return disableAttack || !Foes::AnybodyAlive(playerSide()); }

// ---- Throwing ----

void ExplosiveGrenadeSoldier::SetUp(GameWeapon& weapon) {
    grenade_ = &weapon.object().Need<GrenadeWeapon>();
    // A larger ability share burns the fuse down sooner: 0.25 gives a factor of 0.75.
    grenade_->fuseFactor = 1 - abilityShare();
    // The grenade is live on a drop only between BeginThrow and OnShot.
    grenade_->shootOnDrop = false;
    thrownWatch_.End();
}

ExplosiveGrenadeSoldier::Result ExplosiveGrenadeSoldier::WaitFireInterval(bool begin) {
    if (!begin) return ContinuePause();
    // The exchange returns the old flag and clears it, so the first pause lasts 1 second and later
    // ones 3 to 5.
    return BeginPause(std::exchange(isFirstThrow_, false) ? FirstPause : fireInterval.Random());
}

ExplosiveGrenadeSoldier::Result ExplosiveGrenadeSoldier::Fire(bool begin) {
    if (begin) BeginThrow();
    if (!thrownWatch_.isEnabled()) input().setIsAim(true); // sending the walker to another cover resets this
    // A watch that was ended doesn't count as over here. He therefore keeps running until OnShot
    // has started it and its half second has passed.
    if (!thrownWatch_.isEnabledAndOver()) return Running;
    thrownWatch_.End();
    input().setIsFiring(false);
    input().setIsAim(false);
    return Success;
}

void ExplosiveGrenadeSoldier::BeginThrow() {
    Say(HumanSoundType::StartFire);
    input().setIsFiring(true);
    // A watch left from an earlier throw would let Fire finish before this grenade is gone.
    thrownWatch_.End();
    grenade_->shootOnDrop = true;
    // The lifetime is matched to the fuse, so it has to be set again for each throw.
    if (auto* lying = grenade_->Find<Framework::CacheLifeTime>()) lying->lifeTime = grenade_->currentFuseTime();
    // Steer does nothing for him, so this point stays fixed during the throw, and a target that
    // walks on isn't followed.
    if (targetActor()) input().setTarget(targetActor()->GetTargetPosition(Framework::HitBone::Chest));
}

void ExplosiveGrenadeSoldier::OnShot(GameWeapon&) {
    // This also makes isAboutFiring true until the watch is over.
    thrownWatch_.Begin(FollowThrough);
    grenade_->shootOnDrop = false;
}

} // namespace Olvex::Game
