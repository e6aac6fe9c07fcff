// Tests what all units share: levels, warcards, reuse from the pool, and the choice of targets.
#include "engine/math/Plane.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using namespace Olvex::Framework;

namespace {

// Tests the behaviour that soldiers, vehicles and aircraft have in common. Levels, cards and
// missions are set first, because a unit takes its health, ability and weapon values from them
// when it is added or deployed. The first tests follow a unit through its life, up to its death
// and its reuse from the pool, and the later ones ask whom it targets, where it aims and which
// cover it takes. Where chance decides, a test compares the share of many draws with the expected
// one.
class Truck : public VehicleUnit {
public:
    UnitNames unitId() const override { return UnitNames::DefenderToyota; }
    UnitFightMode fightMode() const override { return UnitFightMode::Vehicle; }
    bool isAboutFiring() const override { return false; }
    void StopBattle() override {}
};

class Prey : public Engine::Component {
public:
    int letGo = 0;

    void Created() override { Find<Actor>()->targeted.Add(this, &Prey::OnTargeted); }

private:
    // Adds one when the target is let go and nothing when it is taken, so the count is of releases
    // alone.
    void OnTargeted(Actor&, bool isTargeted) { letGo += !isTargeted; }
};

class UnitActorTest : public Directed {
protected:
    // Replaces the owner's whole list with this one unit, so a second call for the same owner
    // drops the unit of the first.
    static void SetLevel(UserInfo& owner, UnitNames unit, uint8_t level) {
        UnitState state;
        state.id = static_cast<uint8_t>(unit);
        state.tier = 1;
        state.level = level;
        owner.units = std::vector{state};
    }
    static GameWeapon& WeaponOf(const WalkerUnit& soldier) { return *soldier.inventory()->equippedWeapon(); }

    // Waits until the body is inactive and then for the weapon, so that both can serve again in
    // the next deployment.
    void Bury(WalkerUnit& soldier) {
        soldier.health()->Kill();
        SecondsUntil([&] { return !soldier.object().activeInTree(); });
        Run(10); // longer than the weapon of a dead soldier stays on the ground
    }
    // The opponent's choice of units has to be recorded before the fight starts. The player's
    // commander is invincible so that the riflemen cannot end the battle by killing him.
    void FightWithRiflemen() {
        opponentRecord->selectedUnits = std::vector<uint8_t>{static_cast<uint8_t>(Rifleman)};
        Fight();
        hero->health()->invincible = true;
    }

    static Truck& AddTruck() {
        Object& object = Object::Make("truck");
        object.Add<EventManager>();
        object.Add<Health>();
        object.Add<VehicleInput>();
        // The locomotion is switched off so that the truck stays where it is, and its destination
        // can be read from its input alone.
        object.Add<VehicleLocomotion>().setEnabled(false);
        return object.Add<Truck>();
    }
};

} // namespace

// ---- A life ----

TEST_F(UnitActorTest, ItHasTheLevelOfItsOwnerOrOfTheMission) {
    SetLevel(info(), Gunner, 4);
    SetLevel(*opponentRecord->info, Gunner, 2);
    const Dummy& his = AddUnit(Gunner, false, {0, 0, 0.1f});
    const Dummy& mine = AddUnit(Gunner, true);
    EXPECT_EQ(std::pair(mine.info().level, his.info().level), std::pair(4, 2));
    EXPECT_EQ(his.health()->currentHealth(), his.entity()->GetInfo(2).health);
    EXPECT_EQ(std::pair(mine.fightDirection().z, his.fightDirection().z), std::pair(1.0f, -1.0f));

    const auto mission = std::make_shared<DailyMissionData::Mission>();
    mission->units = std::vector{uint8_t(Rifleman), uint8_t(Sniper), uint8_t(Tank)};
    // Levels belong to the units by position: the sniper is second and gets 9, while the tank is
    // third and finds no entry, which gives 0.
    mission->unitLevels = mission->unitAbLevels = std::vector<uint8_t>{7, 9};
    BattleManager::SetGameMode(mission, false);
    EXPECT_EQ(AddUnit(Sniper, false).info().level, 9);
    // A gunner outside the mission has the player's level 4 even on the other side, not the 2 from
    // the opponent's record.
    EXPECT_EQ(AddUnit(Gunner, false).info().level, 4) << "not of the mission";
    EXPECT_EQ(AddUnit(Tank, false).info().level, 0) << "the mission has no level for it";
}

TEST_F(UnitActorTest, ItsAbilityWorksWhereTheMenusSaySo) {
    const auto works = [&](bool player) { return !AddUnit(Gunner, player).abilityInfo().isLocked; };
    UnitEntity& gunner = *Units::instance()->GetUnit(Gunner);
    for (const int tier : {1, 2}) {
        gunner.setCount(tier);
        info().units = opponentRecord->info->units = std::vector{gunner.GetState()};
        EXPECT_EQ(works(true), !gunner.ability()->isLocked()) << tier;
        EXPECT_EQ(works(false), !gunner.ability()->isLocked()) << tier;
    }

    // The dialog of a mission names no ability for enemies whose ability has no level.
    const auto mission = std::make_shared<DailyMissionData::Mission>();
    mission->units = std::vector{uint8_t(Gunner)};
    mission->unitLevels = std::vector<uint8_t>{7};
    BattleManager::SetGameMode(mission, false);
    // Whether the player owns a gunner must make no difference here. The ability level of the
    // mission alone decides: 0 locks the ability and 5 opens it.
    for (const bool isOwned : {false, true}) {
        info().units = isOwned ? std::vector{gunner.GetState()} : std::vector<UnitState>();
        for (const uint8_t level : {0, 5}) {
            mission->unitAbLevels = std::vector{level};
            EXPECT_EQ(works(false), level > 0) << isOwned;
        }
    }
}

TEST_F(UnitActorTest, WarcardsChangeTheHealthOfOneKindOnOneSide) {
    using enum UnitFightMode;
    // Starts from a health of 100, so that the results read as percentages.
    const auto of100 = [](UnitFightMode mode, bool player) {
        return UnitActor::ApplyHealth(mode, player ? ActorType::PlayerFriend : ActorType::EnemyFriend, 100);
    };
    UnitActor::ModifyNextUnitHealths(true, true, 50);
    UnitActor::SetSuper(true, true, 20, 15);
    UnitActor::SetSuper(false, false, 10, 60);
    UnitActor::SetSuper(false, true, -10, 60);
    Pass(10);
    // The super of minus 10 has no effect: neither the player's machines nor the enemy's soldiers
    // lose anything.
    EXPECT_EQ(std::pair(of100(Mechanical, true), of100(Soldier, false)), std::pair(100.0f, 100.0f));
    // The 10 reaches the flying machine, but not a vehicle that isn't also mechanical.
    EXPECT_EQ(std::pair(of100(Mechanical | InAir, false), of100(Vehicle, false)), std::pair(110.0f, 100.0f));

    // The effects multiply: 100 * 1.5 * 1.2 = 180. The third request, at 14 seconds, finds only
    // the 20 left, and the fourth comes at 16 seconds, when the super of 15 seconds is over too.
    for (const float expected : {180, 180, 120, 100}) {
        EXPECT_FLOAT_EQ(of100(Soldier, true), expected);
        Pass(2);
    }
    // Unlike the super, this card also works downwards, and a unit that is really added gets half
    // its health.
    UnitActor::ModifyNextUnitHealths(true, true, -50);
    const Dummy& sick = AddUnit(Gunner, true);
    EXPECT_FLOAT_EQ(sick.health()->maxHealth, static_cast<float>(sick.info().health) / 2);
}

TEST_F(UnitActorTest, WhatCardsHaveCastEndsWithTheirBattle) {
    const auto health = [] { return UnitActor::ApplyHealth(UnitFightMode::Soldier, ActorType::PlayerFriend, 100); };
    UnitActor::ModifyNextUnitHealths(true, true, 50);
    UnitActor::SetSuper(true, true, 20, 60);
    CrateBlocker::Cast(true, 60);
    // Both timed cards have most of their 60 seconds left, so it is the event and not the clock
    // that has to clear them.
    GameEvents::RaisePrepareBattle();
    EXPECT_EQ(health(), 100);
    EXPECT_FALSE(CrateBlocker::isPlayerBlocked());
}

TEST_F(UnitActorTest, ASoldierComesFromThePoolAsNewWithAWeaponOfHisSide) {
    FightWithRiflemen();
    std::set<const Object*> bodies;
    std::set<const GameWeapon*> weapons;
    float pace = 0;
    for (int life = 0; life < 8; ++life) {
        // The first and the last life go without the card: the first gives the plain pace, and the
        // last shows that a reused weapon returns to it.
        const bool triggerHappy = life > 0 && life < 7;
        TriggerHappy::Cast(false, triggerHappy ? 2 : 0);
        WalkerUnit& soldier = DeployRifleman(false);
        GameWeapon& weapon = WeaponOf(soldier);
        const auto& slot = weapon.selectedProjectile();
        if (life == 0) pace = slot.fireInterval;
        // The factor must not pile up on a reused weapon. If it did, the pace would be 0.75 in one
        // life and 0.5625 in the next.
        EXPECT_FLOAT_EQ(slot.fireInterval, triggerHappy ? pace * 0.75f : pace) << life;
        EXPECT_EQ(std::pair(slot.clipAmmo(), slot.instantHitDamage), std::pair(slot.clipSize, soldier.info().damage));
        EXPECT_EQ(std::pair(weapon.source, slot.layerMask), std::pair(HitSource::EnemyFriend, Layers::EnemyWeapon));
        EXPECT_EQ(soldier.health()->currentHealth(), soldier.info().health);
        const HitEventArgs shot(nullptr, &weapon, HitType::Bullet, weapon.source, nullptr);
        // The shot names only the weapon, so the hitter is found through it and must be the
        // present bearer.
        EXPECT_EQ(Actor::FindHitter(&shot), &soldier);
        Run(0.125);
        EXPECT_EQ(soldier.object().layer(), Layer::Opponent);
        // The buried soldiers must have left the list, or it would grow with each life.
        EXPECT_EQ(ActorManager::EnemyFriends().size(), 1u);

        bodies.insert(&soldier.object());
        weapons.insert(&weapon);
        Bury(soldier);
    }
    // Sets keep each address once. Fewer than seven in eight lives means that at least two lives
    // used an old body, and at least two an old weapon.
    EXPECT_LT(std::max(bodies.size(), weapons.size()), 7u) << "some have served twice";
}

TEST_F(UnitActorTest, ASoldiersAnimatorFollowsHisFireUntilTheBattleEnds) {
    FightWithRiflemen();
    WalkerUnit& soldier = DeployRifleman(false);
    const auto& isFiring = soldier.walker().animatorManager().isFiring;
    // Waits for real fire first, so that the battle breaks off in the middle of it and both flags
    // have something to clear.
    SecondsUntil([&] { return WeaponOf(soldier).isFiring(); });
    EXPECT_TRUE(isFiring->value());
    director().BreakBattle();
    Run(1);
    EXPECT_FALSE(WeaponOf(soldier).isFiring() || isFiring->value());
}

TEST_F(UnitActorTest, FlamesAndBlastsSpareItsOwnSide) {
    BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, false, false);
    Dummy& unit = AddUnit(Grenadier, true);
    Object& object = Object::Make("weapon");
    object.setActive(false);
    auto& weapon = object.Add<GameWeapon>();
    weapon.damageFactor = 2;
    auto& slot = weapon.projectiles.emplace_back();
    slot.flameTrigger = &object.Add<Olvex::Framework::Weapons::WeaponDamageTrigger>();
    slot.explosionParams = &object.Add<Dynamics::ExplosionParams>();
    unit.ConfigWeapon(&weapon, 1);
    EXPECT_FALSE(slot.infinitClip);

    // Configures the same weapon again, now for level 0, and the checks below read the result of
    // this second call.
    unit.ConfigWeapon(&weapon, 0);
    // The two lists have opposite meanings: the flame names those it hurts, and the explosion
    // names those it leaves out.
    EXPECT_EQ(slot.flameTrigger->tags, std::vector<std::string>{"Opponent"});
    EXPECT_EQ(slot.explosionParams->ignoreExplosion, std::vector<std::string>{"Player"});
    EXPECT_EQ(slot.explosionParams->affectedLayer, Layers::PlayerExplosion);
    // The weapon's own damage factor of 2 multiplies the damage of the unit.
    EXPECT_EQ(slot.explosionParams->damage, 2 * unit.info().damage);
    EXPECT_EQ(slot.spread.x, unit.entity()->spread.max) << "at level 0";
    EXPECT_TRUE(slot.infinitAmmo) << "the host says when it reloads";
}

TEST_F(UnitActorTest, AVehicleFreesOnlyTheCoverThatIsStillItsOwn) {
    Truck& first = AddTruck();
    Truck& second = AddTruck();
    Pass(0);
    first.setCurrentCover(far.openBack.get());
    EXPECT_EQ(first.vehicle().input().destination(), far.openBack->place().position());
    // The second truck takes the cover over while the first still holds it as its own. The death
    // of the first must therefore leave the new entry alone.
    second.setCurrentCover(far.openBack.get());
    first.health()->Kill();
    EXPECT_EQ(far.openBack->actor.get(), &second);
    second.health()->Kill();
    EXPECT_FALSE(far.openBack->actor);
}

// ---- Targets ----

TEST_F(UnitActorTest, ATargetHearsWhenItIsLetGo) {
    Dummy& hunter = AddUnit(Sniper, true);
    Dummy& target = AddUnit(Gunner, false, {0, 0, 0.6f});
    const Prey& prey = target.object().Add<Prey>();
    hunter.setTargetActor(&target);
    // Setting the same target again is no release, so the count stays at zero.
    hunter.setTargetActor(&target);
    EXPECT_EQ(prey.letGo, 0);

    EXPECT_FALSE(hunter.isBehindOfTarget());
    hunter.place().setPosition({9, 0, 0.2f});
    EXPECT_TRUE(hunter.isBehindOfTarget());
    // A hunter's death lets the target go just as a new choice would.
    hunter.health()->Kill();
    EXPECT_EQ(prey.letGo, 1);
}

TEST_F(UnitActorTest, ItPicksTheNearestThatSuits) {
    using enum UnitFightMode;
    Dummy& hunter = AddUnit(Sniper, true);
    EXPECT_FALSE(hunter.HasTarget());
    // This one would be the nearest, but it is dead and must not get into the list of living foes.
    AddUnit(Gunner, false, {0, 0, 1}).health()->Kill();
    Actor* tank = &AddUnit(Tank, false, {0, 0, 9}, Vehicle | Mechanical);
    // Thirty up but only 2 ahead: it is still the nearest below, so height doesn't count in the
    // distance.
    Actor* drone = &AddUnit(Drone, false, {0, 30, 2}, InAir | Mechanical);
    Actor* soldier = &AddUnit(Gunner, false, {0, 0, 5});
    EXPECT_TRUE(hunter.HasTarget());

    const auto foes = ActorManager::EnemyFriendsAlive();
    EXPECT_EQ(hunter.SelectNearestTarget(foes), drone);
    EXPECT_EQ(hunter.SelectNearestTarget(foes, std::array{drone}), soldier);
    EXPECT_EQ(hunter.SelectNearestGroundTarget(foes, Mechanical), tank);
    // Without the tank only the drone is mechanical, and it flies, so nothing is left to choose.
    EXPECT_EQ(hunter.SelectNearestGroundTarget(foes, Mechanical, std::array{tank}), nullptr);
    EXPECT_EQ(UnitActor::SelectNearestTarget(hunter.place(), Soldier | Vehicle, foes), soldier);
    // From the plane the drone is 2 away, the soldier 5 and the tank 9. With a limit of 5 the tank
    // is chosen, so a distance equal to the limit is not enough.
    EXPECT_EQ(UnitActor::SelectNearestTarget(Engine::Plane(Vector3::Forward, Vector3::Zero), 5, foes), tank);
}

TEST_F(UnitActorTest, ItAimsAtTheHeadOfASoldierInCover) {
    FightWithRiflemen();
    WalkerUnit& soldier = DeployRifleman(false);
    Dummy& hunter = AddUnit(Sniper, true);
    hunter.setTargetActor(&soldier);
    EXPECT_EQ(hunter.PickBestTarget()->bone, HitBone::Chest);
    // Without a behaviour the soldier makes no decisions of his own that could take him away from
    // the cover he is sent to.
    soldier.setBehavior(nullptr);
    soldier.walker().input().setChangeCover(far.left.get());
    SecondsUntil([&] { return soldier.walker().bodyState().isInCover; });
    EXPECT_EQ(hunter.PickBestTarget()->bone, HitBone::Head);
    hunter.setTargetActor(opponent.get());
    // The opposing commander is aimed at in the chest, unlike the soldier in cover.
    EXPECT_EQ(hunter.PickBestTarget()->bone, HitBone::Chest);

    // With a factor of 0.8 the border between neck and chest lies between 0.59 and 0.61. The
    // commander gets the chest even at 0.
    hero->smartFactor = 0.8f;
    EXPECT_EQ(ActorHelper::GetNeckButChest(soldier, 0.59f)->bone, HitBone::Neck);
    EXPECT_EQ(ActorHelper::GetNeckButChest(soldier, 0.61f)->bone, HitBone::Chest);
    EXPECT_EQ(ActorHelper::GetNeckButChest(*opponent, 0)->bone, HitBone::Chest);
}

TEST_F(UnitActorTest, ASmartOneAimsWhereItsTargetWillShowHimself) {
    FightWithRiflemen();
    SetLevel(info(), Sniper, 60);
    Dummy& hunter = AddUnit(Sniper, true);
    hunter.setTargetActor(opponent.get());
    const Vector3 aim{7, 1.5f, 7};
    // The expected point has the place of the cover and the height of the aim. The aim itself lies
    // elsewhere, so the two cannot be confused.
    const Vector3 overCover = far.start->place().position() + Vector3::Up * aim.y;
    const float smart = hunter.info().smartFactor;
    // The shares below may be off by 0.1. A factor close to 0 or 1 would let a unit pass that
    // makes the same choice each time.
    ASSERT_TRUE(smart > 0.15f && smart < 0.85f) << smart;
    EXPECT_NEAR(ShareOf(400, [&] { return hunter.GetTargetCover(aim) == overCover; }), smart, 0.1);

    opponent->walker().input().setIsAim(true);
    // Once the commander rises to aim, the roles turn round: the smart share no longer aims low,
    // and the rest does.
    EXPECT_NEAR(ShareOf(400, [&] { return hunter.GetTargetCover(aim).y < 1.11f; }), 1 - smart, 0.1);
}

TEST_F(UnitActorTest, ASoldierRefusesAFarCoverAndCanBeDrivenFromHisOwn) {
    FightWithRiflemen();
    WalkerUnit& soldier = DeployRifleman(false);
    EXPECT_EQ(soldier.ValidateChangeCoverDistance(far.ahead.get()), far.ahead.get());
    EXPECT_EQ(soldier.ValidateChangeCoverDistance(far.openMiddle.get()), nullptr);

    SecondsUntil([&] { return WeaponOf(soldier).isFiring(); });
    soldier.ForceChangeCover();
    // The fire stops within the call itself, while the new state needs some time to begin.
    EXPECT_FALSE(soldier.walker().input().isFiring());
    Run(0.25);
    EXPECT_EQ(StateOf(soldier), "ChangeCover");
}

TEST_F(UnitActorTest, AHelicopterSharesACoverOnlyWhenNoneIsFree) {
    Dummy& helicopter = AddUnit(Drone, false);
    EXPECT_EQ(helicopter.SelectHeliCover(), nullptr);
    // The near cover is of the same kind but on the other side of the field, and the share of 1
    // below shows that it isn't chosen.
    far.openBack->ai = far.openMiddle->ai = near.openBack->ai = AIType::Helicopter;
    far.openBack->actor = &helicopter;
    EXPECT_EQ(ShareOf(20, [&] { return helicopter.SelectHeliCover() == far.openMiddle.get(); }), 1);
    far.openMiddle->actor = &helicopter;
    // With both far covers taken he draws between them, so each should come up in about half of
    // the 200 tries.
    EXPECT_NEAR(ShareOf(200, [&] { return helicopter.SelectHeliCover() == far.openBack.get(); }), 0.5, 0.15);
}
