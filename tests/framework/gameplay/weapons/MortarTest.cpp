// Tests mortars, whose shells come from above.
#include "framework/gameplay/weapons/Mortar.h"

#include <gtest/gtest.h>

#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/presentation/effects/ExplosionIndicator.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Fires a pooled mortar and follows its shell, its warning ring and the blast through time, then
// checks the ring alone. The mortar spawns shell and ring, moves the shell towards its own
// position and sets off the explosion there. The classes here mark the spawned objects, so that
// Active can find them.
class Shell : public Component {};

// Writes down the order in which the base class calls its hooks: S for the start, E for the end
// and a dot for an update.
class Ring : public Effects::ExplosionIndicator {
public:
    std::string steps;

protected:
    void StartIndicator() override { steps += "S"; }
    void EndIndicator() override { steps += "E"; }
    void UpdateIndicator() override { steps += "."; }
};

} // namespace

TEST(Mortar, BringsItsShellInAlongItsAxisAndBurstsAsTheWhistleEnds) {
    const Ref<SoundClip> whistle = Assets::Create<SoundClip>(2.05);
    Object& shell = Pooled([](Object& object) { object.Add<Shell>(); });
    Object& ring = Pooled([](Object& object) { object.Add<Ring>().selfDestroy = true; });
    Object& blast = Blast();
    Object& mortars = Pooled([&](Object& object) {
        object.Add<SoundSource>();
        object.Add<ExplosionParams>().damage = 33;
        Mortar& mortar = object.Add<Mortar>();
        mortar.bulletPrefab = &shell;
        mortar.indicatorPrefab = &ring;
        mortar.explosionPrefab = &blast;
        mortar.incomingSounds = {whistle};
        mortar.source = HitSource::Enemy;
    });
    Target& target = MakeTarget({10, 0, 0});
    // The mortar stands where the shell is to land, on the target. Its forward axis, tilted up by
    // 60 degrees, is the line on which the shell comes in.
    Object& mortar = *CacheManager::Spawn(&mortars, {10, 0, 0}, Quaternion::Euler(-60, 0, 0));
    mortar.Need<Mortar>().Fire();
    EXPECT_EQ(Sound::oneShots().back().clip, whistle);
    Play(1);
    const Place& flying = Active<Shell>().at(0)->place();
    // One second before the burst the shell is 25 m out along the axis: 25 * sin 60 = 21.65 up and
    // 25 * cos 60 = 12.5 ahead.
    EXPECT_LT(Vector3::Distance(flying.position(), {10, 21.65f, 12.5f}), 0.02);
    EXPECT_NEAR(Active<Ring>().at(0)->percent(), 0.5, 0.001);
    // Now 1.98 s have passed, and the ring stood at half after 1 s, so the burst is due at 2 s,
    // one frame away.
    Play(0.98);
    EXPECT_TRUE(target.hits.empty());

    // Counted as flight, this 0.1 s would bring the burst. Paused time must not count, so the hit
    // comes only with the frame after the pause.
    Global::isGamePaused = true;
    Play(0.1);
    EXPECT_TRUE(target.hits.empty());
    Global::isGamePaused = false;
    Steps();
    ASSERT_EQ(target.hits.size(), 1u);
    EXPECT_EQ(std::tuple(target.hits[0].damage(), target.hits[0].source, target.hits[0].hitter.get()),
              std::tuple(33.0f, HitSource::Enemy, &mortar));
    // Shell, ring and mortar all came from pools, and none of them may stay active after the
    // burst.
    EXPECT_TRUE(Active<Shell>().empty() && Active<Ring>().empty() && Active<Mortar>().empty());
}

TEST(Mortar, WithoutASoundDoesNotFire) {
    Mortar& mortar = Object::Make().Add<Mortar>();
    mortar.bulletPrefab = &Pooled([](Object& object) { object.Add<Shell>(); });
    // The mortar has a shell but no incoming sound. Fire must give up before it spawns anything.
    mortar.Fire();
    EXPECT_EQ(TakeLog(), "Invalid Mortar parameters\n");
    EXPECT_TRUE(Active<Shell>().empty());
}

TEST(ExplosionIndicator, FollowsUntilItEndsAndIsUpdatedInEveryOtherFrame) {
    Object& followed = Object::Make();
    Ring& ring = Object::Make().Add<Ring>([&](Ring& made) {
        made.lifeTime = 0.07f;
        made.showOnAwake = true;
        made.stickOffset = Vector3::Up;
        made.StickTo(&followed);
    });
    for (int frame = 1; frame <= 6; ++frame) {
        followed.place().Move(Vector3::Right);
        Steps();
    }
    // After the start come three updates, the end in the fourth frame, in place of an update, and
    // two more updates. A life of 0.07 s lies between three and four frames of 0.02 s.
    EXPECT_EQ(ring.steps, "S...E..");
    // The followed object goes on to x = 6, but the ring stays where it was in its last frame
    // before the end, at x = 3 and one up.
    EXPECT_EQ(ring.place().position(), Vector3(3, 1, 0));
}
