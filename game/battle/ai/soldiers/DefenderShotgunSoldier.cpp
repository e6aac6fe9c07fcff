/*
 * Runs a foot soldier who guards his side's commander by attacking the most pressing enemy unit
 * from a cover close to it. His tree repeats a loop that checks for targets, ammunition, his
 * position and a better cover before each burst. NeedChangeCover does double duty there: it
 * selects the target again and may leave a better cover in betterCover_, which SelectCover then
 * uses up. Steer aims at the current target, and each shot chooses the ammunition of the next.
 */
#include "game/battle/ai/soldiers/DefenderShotgunSoldier.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using Engine::Vector3;

namespace {

constexpr int EnoughToGoOn = 2;  // shells in the clip with which he doesn't reload
constexpr float LeastGap = 0.3f; // smallest distance of his cover from his target's line, in metres
constexpr Framework::MinMaxInt LookAroundInterval{8, 16}; // seconds

class DefenderShotgunSoldierBTree : public UnitBTree<DefenderShotgunSoldier> {
public:
    std::string_view name() const override { return "DefenderShotgunSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // The order of the checks matters. IsBehindOfTarget still judges the target of the last burst,
    // and NeedChangeCover then replaces it before he locks on. ChangeCover has no second branch
    // for a failed search, so both checks that lead there from the loop first make sure that a
    // cover exists.
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Loop("FireTargeLoop").Of({
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                    If("IsBehindOfTarget", &My::IsBehindOfTarget).NeverFails().Then(GoTo(ChangeCoverState)),
                    If("NeedChangeCover", &My::NeedChangeCover).NeverFails().Then(Sequence("PrepareChangeCover").Of({
                        Do("StopLockingTarget", &My::StopLockingTarget),
                        GoTo(ChangeCoverState),
                    })),
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                    Do("Fire", &My::Fire),
                    Again("StopLockingTarget"),
                    Do("WaitFireInterval", &My::WaitFireInterval),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Reload").AtLeast(1).Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    GoTo("Idle"),
                }),
            }),
        };
        // clang-format on
    }
};

// An extra unit counts as a rusher through the subcategory of its entity. An actor that is no
// unit, or a null reference, gives false.
bool IsRusher(const Engine::Ref<Actor>& actor) {
    const auto* unit = dynamic_cast<const UnitActor*>(actor.get());
    if (!unit) return false;
    return unit->IsOf(UnitCategory::Rusher) ||
           (unit->IsOf(UnitCategory::Extra) && unit->entity()->subCategory == UnitCategory::Rusher);
}

float DistanceBetween(const Cover& cover, const Actor& actor) {
    return Framework::MathHelper::HorizontalDistance(cover.place().position(), actor.place().position());
}

} // namespace

DefenderShotgunSoldier::Tree DefenderShotgunSoldier::TakeTree() {
    return TreePool<DefenderShotgunSoldierBTree>::Create(*this);
}

// A cover found in an earlier life must not survive, or SelectCover would send him there without a
// search.
void DefenderShotgunSoldier::Reboot() {
    FootSoldier::Reboot();
    neckChance_ = 0;
    betterCover_ = nullptr;
    lookAroundWatch_.End();
}

// ---- Targets ----

DefenderShotgunSoldier::Result DefenderShotgunSoldier::SelectTarget() {
    // This is his own commander, the one to protect, while the targets come from Foes.
    const Actor* commander = GameActorManager::CommanderOf(playerSide());
    Actor* target = commander ? FindThreatTo(*commander) : nullptr;
    if (!target) {
        // He gets here if his commander is missing or there are no enemy units. In the first case
        // he takes a random unit if there is one, otherwise a random enemy commander. Only here is
        // a new neck chance drawn, which Steer uses until the next draw.
        target =
            Foes::Units(playerSide()).empty() ? Foes::RandomCommander(playerSide()) : Foes::RandomUnit(playerSide());
        neckChance_ = Engine::Random::value();
    }
    setTargetActor(target);
    return Result::Success;
}

Actor* DefenderShotgunSoldier::FindThreatTo(const Actor& commander) const {
    AliveActors units = Foes::Units(playerSide());
    const auto threat = std::ranges::min_element(units, {}, [&](const Engine::Ref<Actor>& unit) {
        const float distance =
            Framework::MathHelper::HorizontalDistance(unit->place().position(), commander.place().position());
        // Pairs compare their first part first, and false sorts before true. A rusher 20 metres
        // away gives (false, 20) and so beats another unit at 5 metres with (true, 5). Distance
        // decides only within the same group.
        return std::pair(!IsRusher(unit), distance);
    });
    // An empty list gives end(), which must not be dereferenced.
    return threat == units.end() ? nullptr : threat->get();
}

// Enemy units don't matter here: while a commander lives, SelectTarget has somebody to fall back
// on.
bool DefenderShotgunSoldier::NoTarget() const { return Foes::Commanders(playerSide()).empty(); }

void DefenderShotgunSoldier::Steer() {
    const ActorTarget* point = targetActor() ? ActorHelper::GetNeckButChest(*targetActor(), neckChance_) : nullptr;
    // Without a point to aim at, the input keeps its last target.
    if (point) input().setTarget(point->position());
}

// ---- Covers ----

DefenderShotgunSoldier::Result DefenderShotgunSoldier::SelectCover() {
    // The tree starts with this state, before any target has been selected, and FindBestCover
    // finds nothing without one.
    if (!isTargetAlive()) SelectTarget();
    // The exchange empties betterCover_, so that a cover found during the fight is used once and
    // the next visit searches afresh.
    Cover* found = std::exchange(betterCover_, nullptr).get();
    return GoTo(found ? found : FindBestCover());
}

Cover* DefenderShotgunSoldier::FindBestCover() const {
    if (!targetActor()) return nullptr;
    const Vector3 target = targetActor()->place().position();
    // If the target has a cover, the line is drawn from that cover and not from where the target
    // stands now.
    const Cover* goal = targetWalkerLocomotion() ? targetWalkerLocomotion()->currentCover() : nullptr;
    // The line is a plane across the enemy direction, moved along it by LeastGap. With a direction
    // of (0, 0, 1) and a goal at z = 10, it passes through z = 10.3.
    const Engine::Plane line(enemyDirection(),
                             (goal ? goal->place().position() : target) + enemyDirection() * LeastGap);
    // The middle row is searched only when the back row has nothing suitable.
    for (const CoverPosition row : {CoverPosition::Back, CoverPosition::Middle}) {
        Cover* cover = CoverHost::GetNearestCoveredToTarget(playerSide(), walker().currentCover(), line, target, {row});
        if (cover) return cover;
    }
    return nullptr;
}

// Without a cover to go to he would search again and again, and never fire or choose another target.
bool DefenderShotgunSoldier::IsBehindOfTarget() const {
    // The search for a cover comes last, so it runs only when he really is behind a living target.
    return isTargetAlive() && isBehindOfTarget() && FindBestCover();
}

// Also looks for the worst threat again, since the tree asks this before each burst.
bool DefenderShotgunSoldier::NeedChangeCover() {
    SelectTarget();
    // Whatever an earlier look found was meant for the earlier target.
    betterCover_ = nullptr;
    const Actor* target = targetActor();
    if (!target || !lookAroundWatch_.isOver()) return false;
    // The watch starts before the search, so even a search without result holds off the next one
    // for 8 to 16 seconds. Target selection above isn't held back by it.
    lookAroundWatch_.Begin(static_cast<float>(LookAroundInterval.Random()));

    Cover* best = FindBestCover();
    const Cover* current = walker().currentCover();
    // The new cover must be strictly nearer to the target. With his present one at 6 metres, a
    // cover at 4 makes him move and another at 6 doesn't, which also keeps him from changing
    // between equal ones. Without a present cover, any result will do.
    if (!best || (current && DistanceBetween(*best, *target) >= DistanceBetween(*current, *target))) return false;
    betterCover_ = best;
    return true;
}

// ---- Firing ----

void DefenderShotgunSoldier::SetUp(GameWeapon& shotgun) {
    PrepareStrongShots(shotgun);
    // A smart factor of 1 gives 0.7 seconds between shots, 0.5 gives 0.85 and 0 gives 1.
    for (auto& slot : shotgun.projectiles) slot.fireInterval = fireRate.Lerp(1 - info().smartFactor);
}

// Each shot chooses the next one. Between two devices, the last burst may have ended with different ones.
void DefenderShotgunSoldier::OnFireStarted(GameWeapon& shotgun) {
    if (BattleManager::isMultiplayer() && isFirstShot()) ChooseNextShot(shotgun);
}

void DefenderShotgunSoldier::OnShot(GameWeapon& shotgun) { ChooseNextShot(shotgun); }

DefenderShotgunSoldier::Result DefenderShotgunSoldier::Fire(bool begin) {
    // The length is drawn only in the first call of a burst; later calls carry on with it.
    return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();
}

DefenderShotgunSoldier::Result DefenderShotgunSoldier::WaitFireInterval(bool begin) {
    return begin ? BeginPause(fireInterval.Random()) : ContinuePause();
}

// With 2 shells he goes on, with 1 he reloads.
bool DefenderShotgunSoldier::NeedReload() const { return clipAmmo() < EnoughToGoOn; }

} // namespace Olvex::Game
