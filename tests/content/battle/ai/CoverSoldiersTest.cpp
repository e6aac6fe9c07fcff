// Tests the soldiers who fight from covers: gunners, snipers, cyborgs and others.
#include "content/battle/units/UnitRows.h"
#include "engine/objects/Scene.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/Utility.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/actors/weapons/WeaponKinds.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/soldiers/DefenderArcher.h"
#include "game/battle/ai/soldiers/DefenderShotgunSoldier.h"
#include "game/battle/ai/soldiers/ExplosiveGrenadeSoldier.h"
#include "game/battle/ai/soldiers/ExplosiveRocketSoldier.h"
#include "game/battle/ai/soldiers/ShooterSniperSoldier.h"
#include "game/database/army/Units.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/content/catalogue/army/BestAbility.h"

using namespace Duelling;
using Olvex::Framework::CacheManager;
using Olvex::Framework::Utility;

namespace {

// Sends soldiers to the near side one after another and checks which cover they take, whom they
// aim at and how long each step of their routine lasts. Train sets the level and ability for those
// sent later, so it has to come before Send. The time helpers measure from the moment they are
// called, and calls made in a row measure spans that follow each other and can be added. Bury
// waits until body and weapon are back in their pools, so the next soldier of that kind shows
// whether anything was left over from the life before.
constexpr UnitNames Cyborg = UnitNames::ShooterCyborg;
constexpr UnitNames Bodyguard = UnitNames::DefenderShotgunSoldier;
constexpr UnitNames Archer = UnitNames::DefenderArcher;
constexpr UnitNames Rocketeer = UnitNames::ExplosiveRpgSoldier;
constexpr UnitNames Missileer = UnitNames::ExplosiveRocketSoldier;

constexpr float Frame = 1 / 60.0f;
// Larger than any time limit in use, so a result below it means that the thing did happen. A limit
// must stay under it.
constexpr float Never = 1'000;

// The soldiers fight on the player's side. The opponent's commander stays behind his cover and can't be hurt.
class CoverSoldiersTest : public Duel {
protected:
    enum class Ability { Locked, Best }; // Best means 50 percent

    CoverSoldiersTest() {
        OpenForHandlers();
        opponent->health()->invincible = true;
        pools_->object().setTag(PlayerTag);
    }

    // For units spawned from now on. `level`: a share of the highest level.
    void Train(UnitNames kind, float level, Ability ability = Ability::Locked) {
        const int levels = Units::instance()->GetUnit(kind)->upgrade().levelCount();
        UnitState state = WithBestAbility(kind);
        // The cast drops the fraction: half of 25 levels would be level 12.
        state.level = static_cast<uint8_t>(level * static_cast<float>(levels));
        // Tier 0 is what locks the ability. The level isn't touched by it.
        if (ability == Ability::Locked) state.tier = 0;
        // Replaces the whole list, so training a second kind forgets the first.
        trained_ = {state};
    }

    template <class Kind = FootSoldier>
    Kind& Send(UnitNames kind, const Vector3& from = {-6, 0, -13}) {
        Object& model = Engine::Templates::at("Units/Game/" + Olvex::Content::UnitRows().at(kind));
        Object& weapon = *model.Need<WalkerUnit>().weaponPrefab;
        for (Object* each : {&model, &weapon}) {
            // Each template is added once. A kind that is sent again gets the body and weapon that
            // came back from its earlier life, which several tests count on.
            if (pools_->Holds(*each)) continue;
            pools_->Add(*each, 1);
            Play(0.1f);
        }
        info().units = trained_; // set again, because each save replaces the list
        Object& object = *CacheManager::Spawn(&model, from, {}, PlayerTag);
        // Gives the soldier a moment to set himself up, because the tests read his weapon and
        // level as soon as they have him.
        Play(0.1f);
        return object.Need<Kind>();
    }

    // Waits until the soldier and his weapon have returned to their pools.
    static void Bury(FootSoldier& soldier) {
        // The soldier may be dead already, as in the test of the dropped grenade.
        if (!soldier.isDead()) soldier.health()->Kill();
        const Ref<FootSoldier> body = &soldier;
        Play(4.2f);
        EXPECT_TRUE(Within(10, [&] { return !body->object().activeInTree(); }));
    }

    static WalkerInput& InputOf(const FootSoldier& soldier) { return soldier.walker().input(); }
    static GameWeapon& WeaponOf(const FootSoldier& soldier) { return *soldier.inventory()->equippedWeapon(); }
    static Cover* CoverOf(const FootSoldier& soldier) { return soldier.walker().currentCover(); }

    // In seconds, or Never.
    static float TimeUntil(const std::function<bool()>& done, float limit = 30) {
        const float start = Engine::Time::now();
        return Within(limit, done) ? Engine::Time::now() - start : Never;
    }
    static float TimeUntilAim(const FootSoldier& soldier, bool aims = true) {
        return TimeUntil([&] { return InputOf(soldier).isAim() == aims; });
    }
    static float TimeUntilTrigger(const FootSoldier& soldier, bool pulled = true) {
        return TimeUntil([&] { return InputOf(soldier).isFiring() == pulled; });
    }
    static float TimeUntilShot(const FootSoldier& soldier, float limit = 30) {
        int rounds = RoundsOf(soldier);
        // Looks for a fall in the number of loaded rounds since the last look. From 30 to 29 is a
        // shot. From 0 to 30 is a reload, which only updates the number to compare with.
        return TimeUntil([&] { return std::exchange(rounds, RoundsOf(soldier)) > RoundsOf(soldier); }, limit);
    }

    // Compares with tolerance: a behaviour tree notices the end of a wait only at its next update.
    static testing::AssertionResult Lasts(float measured, float seconds, int passes = 1) {
        // A wait may end a little early and up to 0.55 s late for each pass through the tree. Two
        // seconds may measure 1.95 to 2.55 in one pass, or up to 3.1 in two. Never falls outside,
        // so a wait that timed out fails here too.
        if (measured > seconds - 0.05f && measured < seconds + 0.55f * static_cast<float>(passes)) {
            return testing::AssertionSuccess();
        }
        return testing::AssertionFailure() << measured << " s, not " << seconds;
    }

    void TakeAllCovers() {
        for (const auto* covers : {&CoverHost::GetCovereds(true), &CoverHost::GetVisibles(true)}) {
            for (const Ref<Cover>& cover : *covers) {
                // Fills only the free covers, so that a real occupant isn't overwritten. The
                // commander merely lends his name and stays where he is.
                if (!cover->actor) cover->actor = opponent.get();
            }
        }
    }

    Dummy& AddMachine(const Vector3& position) {
        Dummy& machine = AddDummy(Tank, position, false);
        // The mode is what makes soldiers treat this dummy as a machine.
        machine.mode = UnitFightMode::Vehicle;
        return machine;
    }

private:
    // Adds up all kinds of projectile in the weapon, so that a switch from one kind to another
    // isn't taken for a shot.
    static int RoundsOf(const FootSoldier& soldier) {
        int rounds = 0;
        for (const auto& slot : WeaponOf(soldier).projectiles) rounds += slot.clipAmmo();
        return rounds;
    }

    Ref<Olvex::Framework::CacheGroup> pools_ = &Object::Make("pools").Add<Olvex::Framework::CacheGroup>();
    std::vector<UnitState> trained_;
};

// ---- All of them ----

TEST_F(CoverSoldiersTest, WhoFindsNoCoverTakesTheFirstThatIsLeft) {
    for (const UnitNames kind : {Gunner, Sniper, Cyborg, Bodyguard, Archer, Grenadier, Rocketeer, Missileer}) {
        SCOPED_TRACE(static_cast<int>(kind));
        // Has to be done again for each kind, because the round before freed a cover.
        TakeAllCovers();
        FootSoldier& soldier = Send(kind);
        Play(3);
        EXPECT_EQ(CoverOf(soldier), nullptr);
        EXPECT_FALSE(InputOf(soldier).isAim());

        // The kinds differ in the covers they use: gunners and missileers want the one in the
        // open, the others the left one.
        Cover* left = (kind == Gunner || kind == Missileer ? near.openMiddle : near.left).get();
        left->actor = nullptr;
        EXPECT_TRUE(Within(1, [&] { return CoverOf(soldier) == left; }));
        EXPECT_LT(TimeUntilShot(soldier), 12);
        soldier.DestroySelf();
    }
}

TEST_F(CoverSoldiersTest, WhoIsMadeToForgetHisAimStillFires) {
    for (const UnitNames kind : {Gunner, Cyborg, Grenadier}) {
        SCOPED_TRACE(static_cast<int>(kind));
        FootSoldier& soldier = Send(kind);
        // Takes his aim away at each look until he pulls the trigger, so he comes to fire with his
        // aim down. He must raise it again by himself and get the shot off.
        const auto forgetsUntilHeIsToFire = [&] {
            InputOf(soldier).setIsAim(false);
            return InputOf(soldier).isFiring();
        };
        ASSERT_TRUE(Within(15, forgetsUntilHeIsToFire));
        EXPECT_LT(TimeUntilShot(soldier), 2.5f);
        soldier.DestroySelf();
    }
}

TEST_F(CoverSoldiersTest, ABodyIsHeardWhenItFalls) {
    FootSoldier& soldier = Send(Gunner);
    const auto& thud = Ref(soldier.object().FindNamed("Hips"))->Need<Engine::SoundSource>();
    EXPECT_FALSE(Within(3, [&] { return thud.playing(); }));
    soldier.health()->Kill();
    EXPECT_TRUE(Within(2, [&] { return thud.playing(); }));
}

TEST_F(CoverSoldiersTest, AVeteranHasTheLevelOfHisBaseKindAndAnInvaderHisOwn) {
    using enum UnitNames;
    const std::tuple<UnitNames, UnitNames, bool> cases[] = {
        {GreateGrenader, Grenadier, true},
        {RaTaTaTa, Gunner, true},
        {VeteranSniper, Sniper, true},
        {ISISDefenderRifleSoldier, Rifleman, false},
        {ISISExplosiveGrenadeSoldier, Grenadier, false},
        {ISISExplosiveRpgSoldier, Rocketeer, false},
        {ISISShooterLMGSoldier, Gunner, false},
        {ISISShooterSniperSoldier, Sniper, false},
    };
    for (const auto& [kind, base, inherits] : cases) {
        SCOPED_TRACE(static_cast<int>(kind));
        // Only the base kind is trained. A level above 50 and an unlocked ability in the soldier
        // who is sent must therefore have come from it.
        Train(base, 0.8f, Ability::Best);
        FootSoldier& soldier = Send(kind);
        EXPECT_EQ(soldier.unitId(), kind);
        EXPECT_EQ(soldier.info().level > 50, inherits);
        EXPECT_EQ(soldier.abilityInfo().isLocked, !inherits);
        // These two answers follow the base kind even where the level doesn't.
        EXPECT_EQ(soldier.isSniper(), base == Sniper);
        EXPECT_EQ(soldier.timeToFireRocket().has_value(), base == Rocketeer);
        soldier.DestroySelf();
    }
}

// ---- Machine gunner ----

TEST_F(CoverSoldiersTest, TheGunnerKeepsTheCommanderUnderFireAndMovesOnAfterAReload) {
    // Stands in the open before the gunner as a bait. He must fire at the commander all the same.
    AddDummy(Rusher, {-6, 0, 0}, false);
    for (const auto& [ability, pause] : {std::pair(Ability::Locked, 2.0f), {Ability::Best, 1.0f}}) {
        Train(Gunner, 0, ability);
        FootSoldier& gunner = Send(Gunner);
        ASSERT_LT(TimeUntilTrigger(gunner), Never);
        EXPECT_EQ(gunner.targetActor(), opponent.get());
        EXPECT_EQ(CoverOf(gunner), near.openMiddle.get());

        TimeUntilTrigger(gunner, false);
        const float warning = TimeUntil([&] { return gunner.isAboutFiring(); });
        // The warning comes in the last quarter of the pause: after 1.5 of 2 seconds, or after
        // 0.75 of 1.
        EXPECT_GT(warning, 0.75f * pause);
        EXPECT_TRUE(InputOf(gunner).isAim() && !InputOf(gunner).isFiring());
        // The trigger is timed from the warning on, so the two spans add up to the whole pause
        // between bursts.
        EXPECT_TRUE(Lasts(warning + TimeUntilTrigger(gunner), pause, 2));

        // He leaves for the next cover with a full clip, so the reload came before the move.
        ASSERT_TRUE(Within(40, [&] { return CoverOf(gunner) == near.openBack.get(); }));
        EXPECT_TRUE(gunner.walker().isClipFull());
        gunner.DestroySelf();
    }
}

// ---- Cyborg ----

TEST_F(CoverSoldiersTest, TheCyborgFiresOnceFromEachCoverAndDashesOnlyByHisAbility) {
    for (const Ability ability : {Ability::Locked, Ability::Best}) {
        Train(Cyborg, 0.5f, ability);
        FootSoldier& cyborg = Send(Cyborg);
        Vector3 position = cyborg.place().position();
        float longestStep = 0;
        const auto& cell = WeaponOf(cyborg).selectedProjectile();
        int clip = cell.clipAmmo(), shots = 0;
        // Does more than answer: each call also counts a shot if the clip has shrunk and records
        // the longest step since the call before. So it has to be the condition of both waits
        // below.
        const auto fires = [&] {
            shots += std::exchange(clip, cell.clipAmmo()) > cell.clipAmmo();
            const Vector3 before = std::exchange(position, cyborg.place().position());
            longestStep = std::max(longestStep, Vector3::Distance(before, position));
            return InputOf(cyborg).isFiring();
        };
        const Cover* last = nullptr;
        for (int burst = 0; burst < 8; ++burst) {
            ASSERT_TRUE(Within(15, fires));
            // Compares the cover of this burst with the one before and remembers it for the next.
            // The first burst is compared with nullptr, so it also proves that he has a cover.
            EXPECT_NE(std::exchange(last, CoverOf(cyborg)), CoverOf(cyborg));
            // std::not_fn copies the lambda, but the captures are references, so shots and steps
            // go into the same counters.
            ASSERT_TRUE(Within(4, std::not_fn(fires)));
        }
        EXPECT_GT(shots, cell.clipSize) << "he reloads while he hides";
        // A step divided by the frame time is his speed. More than 15 units a second means a step
        // of over a quarter of a unit in a single frame.
        EXPECT_EQ(longestStep / Frame > 15, ability == Ability::Best) << longestStep;
        cyborg.DestroySelf();
    }
}

TEST_F(CoverSoldiersTest, ADeadCyborgDoesNotDash) {
    Train(Cyborg, 0.5f, Ability::Best);
    // The ability works half of the time, so a single life might prove nothing. The chance that he
    // would dash in none of six is 1 in 64.
    for (int life = 0; life < 6; ++life) {
        FootSoldier& cyborg = Send(Cyborg, {-12, 0, -20});
        ASSERT_TRUE(Within(2, [&] { return CoverOf(cyborg); }));
        Play(2 * Frame); // he is about to dash
        const Vector3 fallen = cyborg.place().position();
        cyborg.health()->Kill();
        Play(1.5f);
        // A dash that went on after his death would carry the body well beyond this.
        EXPECT_LT(Vector3::Distance(cyborg.place().position(), fallen), 2);
        cyborg.DestroySelf();
    }
}

// ---- Sniper ----

TEST_F(CoverSoldiersTest, TheSniperWarnsByHisLaserAndIsQuickerAtAHigherLevel) {
    for (const auto& [level, aiming, hiding] : {std::tuple(0.0f, 4.0f, 6.0f), {1.0f, 2.0f, 4.0f}}) {
        Train(Sniper, level);
        FootSoldier& sniper = Send(Sniper);
        const Object& laser = *WeaponOf(sniper).laserSight;
        ASSERT_LT(TimeUntilAim(sniper), Never);
        EXPECT_EQ(opponent->Find<OpponentSensor>()->GetHunter(&UnitActor::isSniper), &sniper);

        const float dark = TimeUntil([&] { return laser.activeInTree(); });
        EXPECT_TRUE(Lasts(dark, 0.7f));
        // The laser isn't the warning that isAboutFiring gives: it comes on well before that.
        EXPECT_FALSE(sniper.isAboutFiring());
        // The laser is lit 0.7 s after he takes aim, and the rest of the aiming follows it. At the
        // lowest level that makes 0.7 + 3.3 = 4 seconds.
        EXPECT_TRUE(Lasts(dark + TimeUntilTrigger(sniper), aiming));
        EXPECT_FALSE(laser.activeInTree());
        EXPECT_LT(TimeUntilShot(sniper), 0.5f);

        // He fires one shot each time he rises, and so nothing may follow at once.
        EXPECT_EQ(TimeUntilShot(sniper, 1.5f), Never);
        TimeUntilAim(sniper, false);
        EXPECT_TRUE(Lasts(TimeUntilAim(sniper), hiding));
        sniper.DestroySelf();
    }
}

TEST_F(CoverSoldiersTest, TheSnipersAbilityTakesHisAimToTheHead) {
    for (const auto& [ability, share] : {std::pair(Ability::Best, 0.5f), {Ability::Locked, 0.0f}}) {
        Train(Sniper, 1, ability);
        auto& sniper = Send<ShooterSniperSoldier>(Sniper);
        // Sixty times a frame of 1/60 s makes 1, so his aim can reach the chosen point within the
        // one frame that is played. The distance then shows the choice and not a slow swing
        // towards it.
        sniper.targetSmoothing = {1 / Frame, 1 / Frame};
        // Leaves SelectTarget to the test, so that each try is one choice.
        sniper.setBehavior(nullptr);
        const auto aimsAtTheHead = [&] {
            sniper.SelectTarget();
            Play(Frame);
            return Vector3::Distance(InputOf(sniper).target(), opponent->GetTargetPosition(HitBone::Head)) < 0.03f;
        };
        // In 100 tries at even chances, 0.15 is three standard deviations.
        EXPECT_NEAR(ShareOf(100, aimsAtTheHead), share, 0.15f);
        sniper.DestroySelf();
    }
}

TEST_F(CoverSoldiersTest, TheSniperHitsACommanderWhoStaysUp) {
    // Takes back what the constructor set, because here he is meant to be hurt.
    opponent->health()->invincible = false;
    opponent->walker().input().setTarget({0, 1.3f, -11});
    opponent->walker().input().setIsAim(true);
    FootSoldier& sniper = Send(Sniper);
    EXPECT_TRUE(Within(60, [&] { return Actor::FindHitter(opponent->health()->lastHit()) == &sniper; }));
}

TEST_F(CoverSoldiersTest, ASnipersCoverIsForWhoComesFromAboveOrWithAnRpgAndIsNeverLeft) {
    near.right->ai = AIType::Sniper;
    // Calls SelectCover by hand from a chosen height and returns the goal that it set. His present
    // cover is cleared first, so that he chooses like a newcomer.
    const auto firstCover = [&](UnitNames kind, float height) {
        FootSoldier& soldier = Send(kind);
        soldier.walker().setCurrentCover(nullptr);
        soldier.place().setPosition({-6, height, -13});
        auto* sniper = dynamic_cast<ShooterSniperSoldier*>(&soldier);
        // The second cast holds because the helper is used for these two kinds alone. Another kind
        // would need its own branch.
        sniper ? sniper->SelectCover() : static_cast<ExplosiveRpgSoldier&>(soldier).SelectCover();
        Cover* cover = InputOf(soldier).changeCover();
        soldier.DestroySelf();
        return cover;
    };
    EXPECT_EQ(firstCover(Sniper, 0), near.left.get());
    EXPECT_EQ(firstCover(Sniper, 1.4f), near.right.get());
    EXPECT_EQ(firstCover(Rocketeer, 0), near.right.get());

    auto& sniper = Send<ShooterSniperSoldier>(Sniper);
    auto& rocketeer = Send<ExplosiveRpgSoldier>(Rocketeer);
    // In the cover marked for snipers the chance to move on is nil, elsewhere it is 0.3. With 300
    // tries, a tolerance of 0.09 is more than three standard deviations.
    for (const auto& [cover, chance] : {std::pair(near.right.get(), 0.0f), {near.left.get(), 0.3f}}) {
        sniper.walker().setCurrentCover(cover);
        rocketeer.walker().setCurrentCover(cover);
        EXPECT_NEAR(ShareOf(300, [&] { return sniper.NeedChangeTarget(); }), chance, 0.09f);
        EXPECT_NEAR(ShareOf(300, [&] { return rocketeer.NeedChangeTarget(); }), chance, 0.09f);
    }
}

// ---- Bodyguard ----

TEST_F(CoverSoldiersTest, TheBodyguardGoesForRushersThenForWhoIsNearestToHisCommander) {
    Dummy& nearHim = AddDummy(Gunner, {-12, 0, -4}, false);
    Dummy& nearCommander = AddDummy(Gunner, {2, 0, -2}, false);
    Dummy& veteranRusher = AddDummy(UnitNames::VeteranSWAT, {0, 0, 15}, false);
    Dummy& rusher = AddDummy(Rusher, {0, 0, 8}, false);
    FootSoldier& guard = Send(Bodyguard);
    // The expected order, one target per kill: both rushers first, though one is a veteran, and
    // only then the gunners. The one nearer to the commander goes before the one nearer to the
    // guard.
    for (Actor* next : std::initializer_list<Actor*>{&rusher, &veteranRusher, &nearCommander, &nearHim}) {
        // Waits for a living target, because for a moment he may still be firing at the body of
        // the last.
        ASSERT_TRUE(Within(12, [&] { return InputOf(guard).isFiring() && !guard.targetActor()->isDead(); }));
        ASSERT_EQ(guard.targetActor(), next);
        next->health()->Kill();
    }
    EXPECT_TRUE(Within(6, [&] { return guard.targetActor() == opponent.get(); }));
}

TEST_F(CoverSoldiersTest, TheBodyguardKeepsHisTargetBeforeHimAndFightsOnWhereHeCannot) {
    // With both side covers taken, he has to go to the one ahead.
    near.right->actor = near.left->actor = opponent.get();
    Dummy& rusher = AddDummy(Rusher, {6, 0, 4}, false);
    FootSoldier& guard = Send(Bodyguard);
    ASSERT_LT(TimeUntilShot(guard), Never);
    EXPECT_EQ(CoverOf(guard), near.ahead.get());

    near.right->actor = near.left->actor = nullptr;
    // The rusher has passed to the near side, so the cover ahead no longer has it in front. The
    // free one at the back does.
    rusher.place().setPosition({6, 0, -5});
    EXPECT_TRUE(Within(6, [&] { return CoverOf(guard) == near.right.get(); })) << "he steps back";

    rusher.place().setPosition({-6, 0, 0});
    EXPECT_TRUE(Within(22, [&] { return CoverOf(guard) == near.left.get(); })) << "and follows it sideways";

    Play(4);
    // Now the target is behind the side covers as well. He must still fire, not search for a cover
    // for ever.
    rusher.place().setPosition({-6, 0, -18});
    Play(5);
    EXPECT_LT(TimeUntilShot(guard), 10);
}

TEST_F(CoverSoldiersTest, TheBodyguardsAbilityLoadsStrongerShellsInEachLife) {
    for (const auto& [ability, level, share, interval] :
         {std::tuple(Ability::Best, 1.0f, 0.5f, 0.7f), {Ability::Locked, 0.0f, 0.0f, 1.0f}}) {
        Train(Bodyguard, level, ability);
        FootSoldier& guard = Send(Bodyguard);
        GameWeapon& shotgun = WeaponOf(guard);
        EXPECT_FLOAT_EQ(shotgun.projectiles[0].instantHitDamage, guard.info().damage);
        EXPECT_FLOAT_EQ(shotgun.projectiles[1].instantHitDamage, 1.5f * guard.info().damage);
        EXPECT_NEAR(shotgun.projectiles[0].fireInterval, interval, 0.01f);

        const auto firesAStrongOne = [&] {
            EXPECT_LT(TimeUntilShot(guard), Never);
            return shotgun.selectedProjectileIndex() == 1;
        };
        // The tolerance shrinks with the share: 0.25 for a share of 0.5, and 0 for a share of 0.
        // Without the ability not one of the six shots may be a strong one.
        EXPECT_NEAR(ShareOf(ability == Ability::Best ? 30 : 6, firesAStrongOne), share, 0.25f * 2 * share);
        // Leaves the strong shells selected when he dies. The next guard gets the same gun and
        // must start with ordinary ones.
        shotgun.ChangeProjectile(1);
        Bury(guard);
    }
}

// ---- Archer ----

TEST_F(CoverSoldiersTest, TheArcherDrawsAnArrowAndIsQuickerByHisAbility) {
    for (const auto& [ability, draw, wait] : {std::tuple(Ability::Locked, 0.9f, 3.0f), {Ability::Best, 0.6f, 1.0f}}) {
        Train(Archer, 1, ability);
        auto& archer = Send<DefenderArcher>(Archer);
        // Keeps him from moving on by chance, so that no run adds to the times measured below.
        archer.changeCoverFactor = 0;
        const Engine::Place& nock = WeaponOf(archer).object().FindNamed("L1")->place();
        const Vector3 rest = nock.localPosition();
        ASSERT_LT(TimeUntilAim(archer), Never);
        EXPECT_FALSE(archer.arrowPreview->activeInTree());
        EXPECT_TRUE(Lasts(TimeUntilTrigger(archer), 2));

        const float pulling = TimeUntil([&] { return Vector3::Distance(nock.localPosition(), rest) > 0.15f; });
        EXPECT_TRUE(archer.arrowPreview->activeInTree());
        // The draw has two parts, until the nock has visibly moved and from there to the shot.
        // Together they make 0.9 s, or 0.6 with the ability.
        EXPECT_NEAR(pulling + TimeUntilShot(archer), draw, 0.1f);
        EXPECT_FALSE(archer.arrowPreview->activeInTree());
        EXPECT_EQ(nock.localPosition(), rest);

        EXPECT_TRUE(Lasts(TimeUntilAim(archer, false), 0.5f));
        EXPECT_TRUE(Lasts(TimeUntilAim(archer), wait, 2));

        // Waits until the next draw has begun and kills him in it. The bow goes back to its pool
        // and must be at rest for whoever gets it next.
        TimeUntil([&] { return nock.localPosition() != rest; });
        Bury(archer);
        EXPECT_EQ(nock.localPosition(), rest) << "killed in the midst of a draw";
    }
}

TEST_F(CoverSoldiersTest, TheArcherTakesOnlyLowCoversAndLeavesAHighOne) {
    near.left->posture = Posture::Standing;
    auto& archer = Send<DefenderArcher>(Archer);
    archer.changeCoverFactor = 0;
    ASSERT_LT(TimeUntilShot(archer), Never);
    EXPECT_EQ(CoverOf(archer), near.right.get());

    // Makes his own cover the high one while he is in it. With changeCoverFactor at 0, that is
    // what makes him leave.
    std::swap(near.left->posture, near.right->posture);
    EXPECT_TRUE(Within(8, [&] { return CoverOf(archer) == near.left.get(); }));
}

// ---- Grenadier ----

TEST_F(CoverSoldiersTest, TheGrenadierThrowsAtMachinesThenAtWhoIsWellBeforeHimOrAtTheCommander) {
    FootSoldier& grenadier = Send(Grenadier);
    ASSERT_LT(TimeUntilShot(grenadier), Never);
    ASSERT_EQ(CoverOf(grenadier), near.ahead.get());
    const auto shareOf = [&](const Actor& target) {
        // The comma makes a fresh choice first and then looks at it, so each try counts one new
        // decision.
        return ShareOf(300, [&] { return grenadier.SelectTarget(), grenadier.targetActor() == &target; });
    };
    const float z = grenadier.place().position().z;
    // At 4.9 units before him this rusher is too near to be chosen: all throws still go to the
    // commander. The one at 6 below is far enough.
    AddDummy(Rusher, {3, 0, z + 4.9f}, false);
    EXPECT_EQ(shareOf(*opponent), 1);
    AddDummy(Rusher, {3, 0, z + 7}, false);
    // The dummy is added before the 300 tries begin. It is nearer than the one at 7 and takes that
    // one's place, with six throws in ten.
    EXPECT_NEAR(shareOf(AddDummy(Rusher, {-12, 0, z + 6}, false)), 0.6f, 0.1f);
    // A machine takes over the same share, although it is much farther off than the rushers.
    EXPECT_NEAR(shareOf(AddMachine({0, 0, 25})), 0.6f, 0.1f);
    EXPECT_NEAR(shareOf(*opponent), 0.4f, 0.1f);

    grenadier.disableAttack = true;
    // He may finish what he has begun. The 8 seconds without a shot count only once he is idle.
    ASSERT_TRUE(Within(12, [&] { return StateOf(grenadier) == "Idle"; }));
    EXPECT_EQ(TimeUntilShot(grenadier, 8), Never);
}

TEST_F(CoverSoldiersTest, OnlyAGrenadierKilledInTheMidstOfAThrowDropsALiveGrenade) {
    const auto dropsOne = [](FootSoldier& grenadier) {
        const auto liveGrenades = [] {
            // Grenades that wait in a pool are found too, so only the active ones are counted.
            return std::ranges::count_if(Utility::FindObjectsOfTypeAll<GrenadeBullet>(),
                                         [](const GrenadeBullet* each) { return each->object().activeInTree(); });
        };
        const auto before = liveGrenades();
        grenadier.health()->Kill();
        // Counted before any time passes, so a grenade that has just been dropped can't have gone
        // off yet.
        const bool drops = liveGrenades() > before;
        Bury(grenadier);
        return drops;
    };
    Train(Grenadier, 0, Ability::Best);
    FootSoldier& grenadier = Send(Grenadier);
    auto& grenade = static_cast<GrenadeWeapon&>(WeaponOf(grenadier));
    EXPECT_FLOAT_EQ(grenade.currentFuseTime(), grenade.fuseTime.Lerp(0.48f));
    TimeUntilTrigger(grenadier);
    EXPECT_TRUE(dropsOne(grenadier));

    Train(Grenadier, 0);
    // The pools hand out the same body and weapon again. That is why the old reference to the
    // grenadier can still be used below, and why the longer fuse shows that nothing is left of the
    // first life.
    ASSERT_EQ(&WeaponOf(Send(Grenadier)), &grenade);
    EXPECT_FLOAT_EQ(grenade.currentFuseTime(), grenade.fuseTime.max);
    EXPECT_FALSE(dropsOne(grenadier)) << "on his way";

    ASSERT_LT(TimeUntilShot(Send(Grenadier)), Never);
    EXPECT_FALSE(dropsOne(grenadier)) << "after the throw";
}

// ---- Rockets ----

TEST_F(CoverSoldiersTest, TheRocketeerPrefersMachinesAndWaitsAWhileForThemToStop) {
    AddDummy(Gunner, {-5, 0, 0}, false);
    Dummy& machine = AddMachine({0, 0, 20});
    Train(Rocketeer, 1);
    auto& rocketeer = Send<ExplosiveRpgSoldier>(Rocketeer);
    rocketeer.changeCoverFactor = 0;
    // A machine at 0.6 is slow enough for a shot after the usual 2 seconds. At 3 he waits for it
    // to stop, but gives up after 6 and fires anyway.
    for (const auto& [speed, aiming] : {std::pair(0.6f, 2.0f), {3.0f, 6.0f}}) {
        machine.speed = {speed, 0, 0};
        ASSERT_LT(TimeUntilAim(rocketeer), Never);
        EXPECT_EQ(rocketeer.targetActor(), &machine);
        EXPECT_NEAR(*rocketeer.timeToFireRocket(), 2, 0.05f);
        EXPECT_TRUE(WeaponOf(rocketeer).laserSight->activeInTree());
        // The machine stands at x 0, so he aims as far ahead as it would go in one second: 0.6 or
        // 3. The weapon's own target stays on its chest.
        EXPECT_NEAR(InputOf(rocketeer).target().x, speed, 0.1f) << "he leads it";
        EXPECT_EQ(WeaponOf(rocketeer).target, machine.GetTargetPosition(HitBone::Chest));

        EXPECT_TRUE(Lasts(TimeUntilTrigger(rocketeer), aiming));
        EXPECT_LT(TimeUntilShot(rocketeer), 0.5f);
        // Waits until he is down and reloading, so that the next round measures a new aim and not
        // the end of this one.
        ASSERT_TRUE(Within(5, [&] { return StateOf(rocketeer) == "Reload" && !InputOf(rocketeer).isAim(); }));
    }
}

TEST_F(CoverSoldiersTest, ARocketIsAsFastAsTheAbilityOfWhoHoldsTheTubeNow) {
    // The trained one comes first, so the second gets a tube that was set to 0.52 and must find it
    // back at 0.
    for (const auto& [ability, factor] : {std::pair(Ability::Best, 0.52f), {Ability::Locked, 0.0f}}) {
        Train(Rocketeer, 0, ability);
        auto& rocketeer = Send<ExplosiveRpgSoldier>(Rocketeer);
        const auto& tube = static_cast<RpgWeapon&>(WeaponOf(rocketeer));
        EXPECT_FLOAT_EQ(tube.initialSpeedFactor, factor);
        // With the ability the rocket is faster by 52 percent: a speed of 20 would become 30.4.
        EXPECT_FLOAT_EQ(tube.selectedProjectile().initialSpeed, rocketeer.initialRocketSpeed * (1 + factor));
        Bury(rocketeer);
    }
}

TEST_F(CoverSoldiersTest, AMarkerHoversOverTheTargetOfAGuidedRocketAndGoesOutWithItsSoldier) {
    Dummy& machine = AddMachine({7, 0, 20});
    for (const auto& [level, delay] : {std::pair(0.0f, 1.0f), {1.0f, 0.5f}}) {
        Train(Missileer, level);
        FootSoldier& soldier = Send(Missileer);
        EXPECT_NEAR(static_cast<JavelinWeapon&>(WeaponOf(soldier)).delay, delay, 0.01f);
        auto markers = Utility::FindObjectsOfTypeAll<RocketDirectionalTarget>();
        // Still one in the second round, so a new life doesn't leave another marker behind.
        ASSERT_EQ(markers.size(), 1u);
        const auto isShown = [marker = markers[0]] { return marker->indicator->activeInTree(); };
        EXPECT_FALSE(isShown());

        ASSERT_LT(TimeUntilAim(soldier), Never);
        EXPECT_TRUE(isShown());
        // The marker hangs 10 units above the machine, which stands at x 7 and z 20.
        EXPECT_LT(Vector3::Distance(markers[0]->place().position(), {7, 10, 20}), 0.1f);
        ASSERT_LT(TimeUntilShot(soldier), Never);
        EXPECT_EQ(WeaponOf(soldier).target, machine.GetTargetPosition(HitBone::Chest));
        Play(1.5f);
        EXPECT_FALSE(isShown());

        // Lets it light up for the next rocket, so that he dies while it is shown.
        ASSERT_LT(TimeUntil(isShown), Never);
        Bury(soldier);
        EXPECT_FALSE(isShown());
    }
}

TEST_F(CoverSoldiersTest, TheRocketSoldiersAbilityTakesHimBehindAWallForOneShot) {
    Train(Missileer, 0, Ability::Best);
    auto& soldier = Send<ExplosiveRocketSoldier>(Missileer);
    // Rules out a move by chance. A yes from NeedChangeTarget then has the wall as its reason.
    soldier.changeCoverFactor = 0;
    soldier.NeedChangeTarget();
    const auto findsAWall = [&] {
        soldier.SelectCover();
        const bool isWall = !InputOf(soldier).changeCover()->isVisible();
        // Behind a wall he wants to move on after one shot, elsewhere he stays. The answer is
        // checked on each of the 200 tries, while the share of walls is only counted.
        EXPECT_EQ(soldier.NeedChangeTarget(), isWall);
        return isWall;
    };
    EXPECT_NEAR(ShareOf(200, findsAWall), 0.5f, 0.12f);
}

} // namespace
