// Tests how walking figures fight: firing from covers, reloading, aiming and throwing grenades.
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/DirectWalkerLocomotion.h"
#include "tests/content/battle/Yard.h"

namespace Walking {
namespace {

using Framework::Weapons::WeaponState;
using WalkerCombat = Yard;

// Makes an object count as the player's commander. It also serves as a plain target that can be
// placed anywhere.
struct Commander : Actor {
    ActorType actorType() const override { return ActorType::Player; }
};

// A unit that reports no wish to fire and doesn't fight from covers, which leaves the facing of
// the walker to its target alone.
struct Rusher : WalkerUnit {
    UnitNames unitId() const override { return UnitNames::DefenderRifleSoldier; }
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier; }
    bool isAboutFiring() const override { return false; }
    bool coverFight() const override { return false; }
};

// Only gives the orders. The shots come in later frames, once the walker has taken aim, and both
// orders stand until something clears them.
void OpenFire(const Figure& figure) {
    figure.input.setIsAim(true);
    figure.input.setIsFiring(true);
}

TEST_F(WalkerCombat, FromEachCoverHeFiresOnlyOnceHisWeaponPointsPastIt) {
    // Pairs each cover with the pose that he has to fire from: over the low one and in the open
    // straight ahead, at the high one leaning out to the right.
    const std::pair<Cover*, const char*> cases[] = {{low, "Aim"}, {high, "AimRight"}, {open, "Aim"}};
    for (const auto& [cover, state] : cases) {
        SCOPED_TRACE(cover->place().position().x);
        const Figure figure = MakeFigureIn(*cover);
        const Vector3 target = cover->place().position() + Vector3(1, 1.3f, 15);
        figure.input.setTarget(target);
        OpenFire(figure);
        // A full clip holds 5, so fewer than that means that the first shot has just left. The
        // checks below look at the pose of that moment.
        ASSERT_TRUE(Within(1.5f, [&] { return figure.slot().clipAmmo() < 5; }));
        EXPECT_TRUE(figure.Shows(state));

        const Place& muzzle = figure.slot().spawnPoint->place();
        // Nothing solid may lie between muzzle and target, and the barrel may be off by less than
        // 2 degrees, or he would shoot into his own cover.
        EXPECT_FALSE(Physics::CastLine(muzzle.position(), target, Game::Layers::Collision));
        EXPECT_LT(Vector3::Angle(muzzle.forward(), target - muzzle.position()), 2);
        const Vector3 grip = figure.weapon.Find<Framework::Weapons::WeaponItem>()->leftHandTarget->place().position();
        EXPECT_LT(Vector3::Distance(figure[Bone::LeftHand].position(), grip), 0.05f);

        // Only the aim is withdrawn while the order to fire still stands, so this shows that he
        // doesn't fire from behind the cover.
        figure.input.setIsAim(false);
        EXPECT_TRUE(Within(1, [&] { return figure.body().isInCover; }));
        EXPECT_FALSE(figure.weapon.isFiring());
    }
}

TEST_F(WalkerCombat, WithAnEmptyClipHeDucksAndReloads) {
    const Figure figure = MakeFigureIn(*low);
    OpenFire(figure);
    ASSERT_TRUE(Within(2, [&] { return figure.slot().clipAmmo() == 0; }));
    ASSERT_TRUE(Within(1.5f, [&] { return figure.Shows("DuckReload"); }));
    EXPECT_EQ(figure.weapon.state(), WeaponState::Reloading);
    // The reload clears the order to aim, so he stays down with a full clip until the order is
    // given again below. The order to fire still holds, which is why aiming is then enough.
    EXPECT_FALSE(figure.input.isAim());
    ASSERT_TRUE(Within(2, [&] { return figure.Shows("Duck"); }));
    EXPECT_EQ(figure.slot().clipAmmo(), 5);

    figure.input.setIsAim(true);
    EXPECT_TRUE(Within(1.5f, [&] { return figure.slot().clipAmmo() < 5; }));
}

TEST_F(WalkerCombat, WithoutAutoReloadHeWaitsForTheOrder) {
    const Figure figure = MakeFigureIn(*high);
    figure.walker.autoReload = false;
    figure.input.setReload(true);
    EXPECT_FALSE(Within(1, [&] { return figure.body().isReloading; })) << "with a full clip";
    // The order is taken back, so that the wait below shows what an empty clip does without one.
    figure.input.setReload(false);

    figure.slot().setClipAmmo(0);
    figure.input.setIsAim(true);
    // With an empty clip and no order he neither reloads nor rises to aim, though he is told to
    // aim.
    EXPECT_FALSE(Within(2, [&] { return figure.body().isReloading || figure.body().isAim; }));
    figure.input.setReload(true);
    EXPECT_TRUE(Within(1, [&] { return figure.Shows("StandReload"); }));
    // Starting the reload uses up the order, so it isn't repeated when the clip is full.
    EXPECT_FALSE(figure.input.reload());
}

TEST_F(WalkerCombat, AChangeOfCoverCutsAReloadShort) {
    const Figure figure = MakeFigureIn(*low);
    figure.slot().setClipAmmo(0);
    // Three seconds leave room to interrupt: he has to run within 2, before the reload could end
    // by itself.
    figure.slot().completeReloadTime = 3;
    ASSERT_TRUE(Within(1, [&] { return figure.body().isReloading; }));
    figure.input.setChangeCover(open);
    EXPECT_TRUE(Within(2, [&] { return figure.body().isRun; }));
    EXPECT_TRUE(Within(4, [&] { return figure.Shows("Stand"); }));
}

TEST_F(WalkerCombat, TheOrderToAimWinsOverAReloadThatHasNotBegun) {
    const Figure figure = MakeFigureIn(*low);
    // Two rounds are left, so the clip is neither full, which would void the order to reload, nor
    // empty, which would prevent the aiming.
    figure.slot().setClipAmmo(2);
    figure.input.setReload(true);
    figure.input.setIsAim(true);
    EXPECT_TRUE(Within(3, [&] { return figure.body().isAim; }));
}

TEST_F(WalkerCombat, AnIgnoredReloadPlaysNothingButTheNextDoes) {
    const Figure figure = MakeFigureIn(*low);
    figure.walker.IgnoreNextReload();
    figure.slot().setClipAmmo(0);
    EXPECT_FALSE(Within(0.5f, [&] { return figure.body().isReloading; }));
    // The clip is filled although no reload was shown. The request to ignore is used up by this,
    // so the explicit Reload() below plays, even with a full clip.
    EXPECT_EQ(figure.slot().clipAmmo(), 5);
    figure.walker.Reload();
    EXPECT_TRUE(Within(0.5f, [&] { return figure.body().isReloading; }));
}

TEST_F(WalkerCombat, OnTheMoveHeFiresOnlyOnTheWayIntoTheOpen) {
    for (Cover* cover : {low, open}) {
        // He starts 8 behind the cover and walks, so after 1.2 seconds he is still on his way. By
        // then the clip is empty if he heads for the open, and untouched if he heads for the low
        // cover.
        const Figure figure = MakeFigure(cover->place().position() + Vector3(0, 0, -8));
        figure.walker.animatorManager().startMode->setValue(false);
        figure.input.setRunMode(false);
        figure.input.setChangeCover(cover);
        figure.input.setIsFiring(true);
        Play(1.2f);
        EXPECT_TRUE(figure.Shows("Walk"));
        EXPECT_EQ(figure.slot().clipAmmo(), cover == open ? 0 : 5);
    }
}

TEST_F(WalkerCombat, OnlyAtANarrowHighCoverDoesTheLeanFollowTheAim) {
    const Figure figure = MakeFigureIn(*high);
    // Lets him return to cover for 1.5 seconds before he aims again, because the side is chosen as
    // he leans out.
    const auto leansOut = [&](float aim, const char* state) {
        figure.input.setIsAim(false);
        figure.input.setAimH(aim);
        Play(1.5f);
        figure.input.setIsAim(true);
        return Within(1, [&] { return figure.Shows(state); });
    };
    EXPECT_TRUE(leansOut(-20, "AimRight"));
    // While the cover is not narrow, an aim of -20 still leans right. From here the side follows
    // the aim: -10 turns it left, and 8 is too near the middle to turn it back.
    high->centerCover = true;
    EXPECT_TRUE(leansOut(-10, "AimLeft"));
    EXPECT_TRUE(leansOut(8, "AimLeft")) << "near the middle it stays";
}

TEST_F(WalkerCombat, ALaserAndAnArcShowOnlyWhileHeAims) {
    const Figure figure = MakeFigureIn(*low);
    // Loops over the addresses of the two fields, so that the weapon itself gets the new objects.
    // They start hidden, and only the walker can switch them on.
    for (Ref<Object>* aid : {&figure.weapon.laserSight, &figure.weapon.curve}) {
        *aid = &figure.weapon.object().MakeChild();
        (*aid)->setActive(false);
    }
    figure.walker.AimInput();
    Play(1);
    EXPECT_TRUE(figure.weapon.laserSight->active() && figure.weapon.curve->active());
    figure.input.setChangeCover(open);
    Play(1);
    EXPECT_FALSE(figure.weapon.laserSight->active() || figure.weapon.curve->active());

    figure.object.setTag("Opponent");
    figure.walker.EnableCurve(true);
    EXPECT_FALSE(figure.weapon.curve->active()) << "the enemy's throw is not given away";

    figure.object.setTag("Player");
    figure.walker.EnableCurve(true);
    // Holds the arc itself, so that it can be checked after death whatever becomes of the weapon's
    // field.
    const Ref<Object> curve = figure.weapon.curve;
    figure.walker.health()->Kill();
    EXPECT_FALSE(curve->active()) << "it would stay with the dropped weapon";
}

TEST_F(WalkerCombat, AGrenadeLeavesTheHandWhenTheClipThrowsIt) {
    const Figure figure = MakeFigureIn(*low);
    figure.animator.setController(Content::WalkerStatesOf(Stance::Grenade));
    // The shot now waits for the moment in the animation, so the clip's time is compared as soon
    // as the ammunition drops.
    figure.weapon.fireByAnimation = true;
    figure.slot().automatic = 1;
    OpenFire(figure);
    ASSERT_TRUE(Within(2, [&] { return figure.slot().clipAmmo() < 5; }));
    EXPECT_NEAR(figure.animator.state().time * 1.6f, Content::Moments::Throw, 0.06f);
    Play(1);
    // The order to fire still stands a second later, but only one grenade has gone.
    EXPECT_EQ(figure.slot().clipAmmo(), 4);
}

TEST_F(WalkerCombat, TheClipKeepsPaceWithTheWeapon) {
    const Figure figure = MakeFigureIn(*open);
    // An override of 2 is taken as the speed itself, while 0.05 is not. An interval of 0 must not
    // lead to a division by zero: it gives 0.75, the same as 0.1.
    const struct {
        float interval, override, speed;
    } cases[] = {{0.1f, 0, 0.75f}, {0.2f, 0.05f, 0.625f}, {0.5f, 0, 1}, {0, 0, 0.75f}, {0.1f, 2, 2}};
    for (const auto& each : cases) {
        figure.slot().fireInterval = each.interval;
        figure.weapon.overrideFireSpeed = each.override;
        figure.walker.StartFire();
        figure.walker.StopFire();
        EXPECT_FLOAT_EQ(figure.animator.number("FireSpeed"), each.speed) << each.interval;
    }
}

TEST_F(WalkerCombat, TheBodyDoesNotTurnToItsTargetOutsideTheBattleOrWhileItIsForbidden) {
    const Figure figure = MakeFigureIn(*open);
    figure.input.setTarget(figure.position() + Vector3(10, 1.3f, 10));
    figure.input.setIsAim(true);
    const auto yaw = [&](float after) {
        Play(after);
        // Brings the angle into the range around 0, so that a yaw of 359 reads as -1 and passes as
        // looking ahead.
        return Math::DeltaAngle(0, figure[Bone::Weapon].eulerAngles().y);
    };
    // The target lies 10 to the side and 10 ahead, thus at 45 degrees. The ban of 0.5 seconds
    // covers the check at 0.3 but not the one at 0.6, when he has turned back.
    EXPECT_NEAR(yaw(1), 45, 3);
    figure.walker.DisableAim(0.5f);
    EXPECT_NEAR(yaw(0.3f), 0, 3);
    EXPECT_NEAR(yaw(0.3f), 45, 3);
    BattleManager::battleEnable = false;
    EXPECT_NEAR(yaw(0.1f), 0, 3);
}

TEST_F(WalkerCombat, ThePlayersScopeHidesHisBodyUnlessAFriendWatches) {
    const Figure figure = MakeFigureIn(*low);
    figure.object.Add<Commander>(); // after the figure was created, as in a battle
    const auto rifle = [] { Object::Make().Add<WeaponEntity>().type = WeaponType::SniperRifle; };
    // The walker reads the weapon's type from its entity, so a template with nothing but the type
    // is enough to make this a sniper rifle.
    figure.weapon.entity = Templates::Make(rifle).Find<WeaponEntity>();
    figure.input.setIsAim(true);
    Play(1);
    EXPECT_FALSE(figure.animator.boolean("Visible"));
    // He goes on aiming, so the change of mode alone brings the body back.
    BattleManager::gameMode = GameMode::FriendBattle;
    Play(0.5f);
    EXPECT_TRUE(figure.animator.boolean("Visible"));
}

TEST_F(WalkerCombat, InTheOpenADirectWalkerFacesItsTarget) {
    using Content::WalkerParts;
    const auto build = [] {
        Object& figure = Object::Make();
        const auto& model = Content::FigureModel::Of(UnitNames::DefenderRifleSoldier);
        WalkerParts::Make<Framework::Health, WalkerInventory, DirectWalkerLocomotion>(figure, model);
        // The unit is added disabled, so that it supplies the target without giving orders of its
        // own.
        figure.Add<Rusher>().setEnabled(false);
    };
    Object& figure = Templates::Make(build).Copy(open->place().position(), {});
    figure.Need<WalkerInput>().setChangeCover(open);
    auto& target = Object::Make().Add<Commander>();
    // The target is 5 to the right and 3 up. The figure must face exactly right, so the height may
    // not tilt it.
    target.place().setPosition(open->place().position() + Vector3(5, 3, 0));
    figure.Need<Rusher>().setTargetActor(&target);
    Play(1);
    EXPECT_LT(Vector3::Angle(figure.place().forward(), Vector3::Right), 1);
    figure.Need<Rusher>().setTargetActor(nullptr);
    Play(1);
    EXPECT_LT(Vector3::Angle(figure.place().forward(), Vector3::Forward), 1);
}

TEST_F(WalkerCombat, NoMuddleOfOrdersLeavesHimStuck) {
    // A fixed seed repeats the same orders in each run, so that a round that fails can be played
    // again.
    Random::Seed(1);
    Cover* const covers[] = {low, high, open, behindLong, beyondLong};
    const Figure figure = MakeFigureIn(*low);
    // With endless ammunition, an empty clip can't be the reason why he doesn't fire.
    figure.slot().infinitClip = true;
    WalkerInput& input = figure.input;
    const auto toss = [] { return Random::value() < 0.5f; };
    // Each order may come at any moment and contradict the last one. A pause is ordered with a
    // chance of one in four, the other switches with one in two.
    const std::function<void()> orders[] = {
        [&] { input.setChangeCover(covers[Random::Range(0, 5)]); },
        [&] { input.setIsAim(toss()); },
        [&] { input.setIsFiring(toss()); },
        [&] { input.setReload(true); },
        [&] { input.setRunMode(toss()); },
        [&] { input.setIsPaused(toss() && toss()); },
        [&] { input.setForcePosture(Posture(Random::Range(0, 3))); },
        [&] { figure.animator.setController(Content::WalkerStatesOf(toss() ? Stance::Rifle : Stance::Pistol)); },
    };
    for (int round = 0; round < 100; ++round) {
        SCOPED_TRACE(round);
        for (int i = 0; i < 20; ++i) {
            orders[Random::Range(0, static_cast<int>(std::size(orders)))]();
            Play(Random::Range(0.0f, 0.5f));
        }
        // Only pause, fire and aim are withdrawn. Cover, posture, pace and a pending reload stay
        // as the muddle left them, and he must still reach the cover he was last sent to.
        input.setIsPaused(false);
        input.setIsFiring(false);
        input.setIsAim(false);
        const auto settled = [&] { return figure.body().isInCover && figure.distanceTo(*input.changeCover()) < 0.6f; };
        ASSERT_TRUE(Within(12, settled)) << figure.task();

        Play(0.5f);
        input.setIsFiring(true);
        ASSERT_TRUE(Within(6, [&] {
            // The order is repeated at each check, because a reload that is still due would clear
            // it.
            input.setIsAim(true);
            return figure.weapon.isFiring();
        })) << figure.task();
    }
}

TEST_F(WalkerCombat, AShotInTheHeadCountsByHalfMoreAndAWallHidesWhoDucks) {
    const Figure hidden = MakeFigureIn(*low);
    const Figure figure = MakeFigureIn(*open, [](const Content::WalkerParts& parts) { parts.AddRagdoll(); });
    // Shoots from 3 in front of the given point and returns the health lost. If the ray misses, or
    // strikes something without an event manager such as a wall, no hit is raised and the result
    // is 0.
    const auto damage = [](const Figure& victim, Bone point) {
        const float before = victim.walker.health()->currentHealth();
        const Vector3 at = victim[point].position();
        const auto hit = Physics::CastLine(at + Vector3::Forward * 3, at, Game::Layers::EnemyWeapon);
        Framework::HitEventArgs args(nullptr, nullptr, Framework::HitType::Raycast, Framework::HitSource::Enemy,
                                     nullptr);
        args.setDamage(10);
        if (auto* events = hit ? hit->collider->Find<Framework::EventManager>() : nullptr)
            events->RaiseHit(nullptr, args);
        return before - victim.walker.health()->currentHealth();
    };
    // The hit is worth 10: the head counts 1.5 times and gives 15, the chest gives 10. Behind the
    // low cover the same shot at the head takes nothing.
    EXPECT_EQ(damage(figure, Bone::HeadPoint), 15);
    EXPECT_EQ(damage(figure, Bone::ChestPoint), 10);
    EXPECT_EQ(damage(hidden, Bone::HeadPoint), 0);
}

} // namespace
} // namespace Walking
