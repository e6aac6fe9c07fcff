// Tests the accolades that a side gets for hits and deaths.
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using enum AccoladParameter;

namespace {

using Feats = std::vector<AccoladParameter>;

// Sorts the announced feats by side and keeps them in order of arrival, so a test can compare
// whole sequences and not just totals.
class Announcer : public Engine::Component {
public:
    Feats player;
    Feats enemy;

    void Created() override { GameEvents::accolad.Add(this, &Announcer::Hear); }

private:
    // The conditional picks one of the two lists itself, not a copy, so the feat lands in the
    // member.
    void Hear(bool players, AccoladParameter feat) { (players ? player : enemy).push_back(feat); }
};

class AccoladesTest : public Directed {
protected:
    static constexpr float Deadly = 1e6f;
    static constexpr auto Kill = AccoladParameter::Kill; // hides the base class's operation of the same name

    // The listener in heard is a member initializer, so it is added before this body runs.
    AccoladesTest() { OpenForHandlers(); }

    // Returns the accolades of one side; the other one must have none.
    Feats TakeFeats(bool player = true) {
        Run(0.125);
        EXPECT_EQ(player ? heard.enemy : heard.player, Feats());
        // The exchange empties the list, so each call returns only what was heard since the one
        // before.
        return std::exchange(player ? heard.player : heard.enemy, {});
    }

    Announcer& heard = Object::Make("Announcer").Add<Announcer>();
};

} // namespace

TEST_F(AccoladesTest, OnlyAnImmediateRepeatIsDropped) {
    AccoladsState side(true);
    // The second Kill repeats its direct predecessor and is dropped; the last one follows Runner,
    // so three of the four are announced.
    for (const AccoladParameter feat : {Kill, Kill, Runner, Kill}) side.Add(feat);
    EXPECT_EQ(TakeFeats(), Feats({Kill, Runner, Kill}));
    side.Add(Kill, 3);
    side.Remove(Runner, 5);
    EXPECT_EQ(side.score(), 100);
}

TEST_F(AccoladesTest, ADeathCountsByWhoCausedItAndHow) {
    // Even with the head as the hit bone, this explosion on a tank yields no Headshot.
    Strike(AddUnit(Tank, false), {Deadly, HitSource::Player, HitType::Explosion, HitBone::Head, hero});
    EXPECT_EQ(TakeFeats(), Feats({ExplosiveKill, VehicleDestroyed, Kill, OneHitKill}));
    EXPECT_EQ(board().factors().playerAccolads.score(), 56);

    Actor& distant = AddUnit(Rifleman, false, {0, 0, 2});
    // This weaker hit leaves the unit alive, so the deadly one is its second and brings no
    // OneHitKill.
    Strike(distant, {.by = hero});
    Strike(distant, {.damage = Deadly, .bone = HitBone::Head, .by = hero});
    EXPECT_EQ(TakeFeats(), Feats({Headshot, Kill, Longshot}));

    Strike(AddUnit(Rifleman, false), {Deadly, HitSource::PlayerFriend, HitType::Bullet, HitBone::Head});
    EXPECT_EQ(TakeFeats(), Feats{ArmyKill});
    Strike(AddUnit(Rifleman, true), {.damage = Deadly, .source = HitSource::Enemy, .by = opponent});
    EXPECT_EQ(TakeFeats(false), Feats({Kill, OneHitKill}));
    // Death without a strike has nobody to credit, so neither side gets a feat.
    AddUnit(Rifleman, false).health()->Kill();
    EXPECT_EQ(TakeFeats(), Feats());
}

TEST_F(AccoladesTest, ACorpseEarnsNoMoreHeadshots) {
    Actor& unit = AddUnit(Rifleman, false);
    Strike(unit, {.damage = Deadly, .bone = HitBone::Head});
    // Discards the feats of the killing hit, which would otherwise show up in the next check.
    TakeFeats();
    Strike(unit, {.source = HitSource::PlayerFriend});
    EXPECT_EQ(TakeFeats(), Feats());
}

TEST_F(AccoladesTest, WhoKillsHisLastAttackerHasHisRevenge) {
    Actor& earlier = AddUnit(Rifleman, false);
    Actor& last = AddUnit(Rifleman, false);
    // The order matters: the second unit becomes the last attacker. Two hits in a row leave a
    // single ArmyPlayerHit.
    for (Actor* unit : {&earlier, &last}) Strike(*hero, {.source = HitSource::EnemyFriend, .by = unit});
    EXPECT_EQ(TakeFeats(false), Feats{ArmyPlayerHit});

    // The earlier attacker dies first, showing that his death neither counts as revenge nor uses
    // up the one still due.
    Strike(earlier, {.damage = Deadly, .by = hero});
    EXPECT_EQ(TakeFeats(), Feats({Kill, OneHitKill}));
    Strike(last, {.damage = Deadly, .by = hero});
    EXPECT_EQ(TakeFeats(), Feats({Kill, OneHitKill, RevengeKill}));
}

TEST_F(AccoladesTest, AHitOnACommanderCountsMoreWhileHeRuns) {
    Strike(*opponent, {.bone = HitBone::Head});
    EXPECT_EQ(TakeFeats(), Feats({EnemyPlayerHit, Headshot}));
    Strike(*opponent, {.source = HitSource::Environment});
    Strike(*opponent, {.type = HitType::Explosion, .bone = HitBone::Head});
    EXPECT_EQ(TakeFeats(), Feats());

    hero->walker().input().setChangeCover(near.left.get());
    // A strike before the run has begun would not test OnTheMove.
    SecondsUntil([&] { return hero->walker().bodyState().isRun; });
    Strike(*hero, {.source = HitSource::Enemy});
    EXPECT_EQ(TakeFeats(false), Feats({OnTheMove, EnemyPlayerHit}));
}

TEST_F(AccoladesTest, ASoldierIsCaughtRunning) {
    WalkerUnit& soldier = DeployRifleman(false);
    SecondsUntil([&] { return soldier.walker().bodyState().isRun; });
    Strike(soldier, {.damage = Deadly});
    EXPECT_EQ(TakeFeats(), Feats({Kill, Runner, OneHitKill}));
}
