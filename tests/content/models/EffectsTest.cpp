// Tests the visual effects: their length, their reuse and their cost.
#include "content/models/effects/Effects.h"

#include <gtest/gtest.h>

#include "content/models/effects/Lines.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/painting/Studio.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "tests/Allocations.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

class KitEffects : public testing::Test {
protected:
    ~KitEffects() override { World::Current().End(); }

    static void Wait(float seconds) {
        // Only whole frames are run, so the time is rounded up: a wait of 0.05 seconds takes three
        // frames, which is 0.06 seconds.
        for (float gone = 0; gone < seconds; gone += 0.02f) World::Current().RunFrame(0.02);
    }

    static size_t CountOf(const Object& effect) {
        size_t count = 0;
        for (const ParticleSystem* system : effect.FindAll<ParticleSystem>()) count += system->particles().size();
        return count;
    }
};

TEST_F(KitEffects, ThoseThatEndAreSeenAtOnceEndInTimeAndBeginAnew) {
    using enum Effect;
    for (const Effect id : {MuzzleFlash, CannonFlash, LaunchSmoke, SmallBlast, LargeBlast, Debris, Dust, CrateBurst,
                            HitGround, HitStone, HitWood, HitMetal, HitBody}) {
        Object& effect = Effects::Add(Object::Make(), id).CopyAsleep();
        // The second round shows that the same object starts its effect again after it was
        // switched off.
        for (int round = 0; round < 2; ++round) {
            effect.setActive(true);
            // No frame has run since the effect was activated, so its first particles must exist
            // at once.
            EXPECT_GT(CountOf(effect), 0u) << effect.name;
            Wait(Effects::Duration(id) + 0.05f);
            EXPECT_EQ(CountOf(effect), 0u) << effect.name;
            effect.setActive(false);
        }
    }
}

TEST_F(KitEffects, NoneDrawsFromTheGamesChance) {
    int draws = 0;
    Random::Use([&] { return ++draws; });
    Object& mover = Object::Make();
    for (const Effect id : Effects::Ids()) Effects::Add(mover, id);
    Wait(0.2f);
    // The way in between covers what an effect does only when its object moves.
    mover.place().Move({0, 0, 3});
    Wait(0.2f);
    // The random source refers to the local counter, so it must be taken out before the counter is
    // gone.
    Random::Use(nullptr);
    EXPECT_EQ(draws, 0);
}

TEST_F(KitEffects, ABlastThatIsUsedAgainAllocatesNothingAndStandsUpright) {
    Object& blast = Object::Make();
    Object& effect = Effects::Add(blast, Effect::LargeBlast);
    const auto burst = [&] {
        blast.setActive(false);
        blast.place().Turn({70, 30, 0});
        blast.setActive(true);
        Wait(2.5f);
    };
    // The first two bursts may still allocate, and only the third is measured.
    burst();
    burst();
    const size_t before = allocations();
    burst();
    EXPECT_EQ(allocations(), before);
    // The blast is turned by 70 and 30 degrees, yet the effect's forward axis must point straight
    // up.
    EXPECT_NEAR(effect.place().forward().y, 1, 1e-4f);
}

TEST_F(KitEffects, ADropOfRainCloseToTheCameraIsNoBroadBand) {
    constexpr int Side = 256;
    const OffScreen device;
    const Bitmap picture = Studio::Photograph(Side, Side, [](Camera&) {
        auto& rain = Effects::Add(Object::Make(), Effect::Rain).Need<ParticleSystem>();
        rain.Emit({.position = {0, 0, 0.7f}, .velocity = {0, -17, 0}});
    });
    int lit = 0, widest = 0;
    for (int y = 0; y < Side; ++y) {
        int width = 0;
        // A pixel is lit if its alpha is above zero, and width counts the lit pixels of one row.
        for (int x = 0; x < Side; ++x) width += picture.at(x, y).a > 0;
        lit += width;
        widest = std::max(widest, width);
    }
    EXPECT_GT(lit, 20) << "it must still be seen";
    EXPECT_LE(widest, 3);
}

TEST_F(KitEffects, ATracerNeverReachesBackBeyondItsMuzzle) {
    Object& bullet = Object::Make();
    const Object& tracer = Effects::AddTracer(bullet);
    for (const float start : {0.0f, 50.0f}) {
        // The bullet is moved to its new start while it is inactive, so in the second round the
        // jump from about 0.8 to 50 must not lengthen the tracer.
        bullet.setActive(false);
        bullet.place().setPosition({0, 0, start});
        bullet.setActive(true);
        bullet.place().Move({0, 0, 0.8f});
        Wait(0.03f);
        EXPECT_NEAR(tracer.place().localScale().z, 0.8f, 1e-3f);
    }
}

} // namespace
} // namespace Olvex::Content
