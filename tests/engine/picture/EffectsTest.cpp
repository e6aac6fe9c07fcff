// Tests particles, trails and lines.
#include <gtest/gtest.h>

#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/time/Random.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

class EffectsTest : public testing::Test {
protected:
    // Ends the world even after a failed test, so no objects reach the next one.
    ~EffectsTest() override { World::Current().End(); }
};

TEST_F(EffectsTest, ParticlesComeGoAndStayWithinTheirLimit) {
    auto& smoke = Object::Make("smoke").Add<ParticleSystem>();
    smoke.rate = 25;
    smoke.lifeTime = 2;
    smoke.speed = 1;
    RunFrames(10); // one second
    EXPECT_EQ(smoke.particles().size(), 25u);
    RunFrames(40);
    // After 5 seconds births and deaths balance: 25 a second, each living 2 seconds, make about
    // 50. The tolerance covers those that are due just at a frame's edge.
    EXPECT_NEAR(static_cast<double>(smoke.particles().size()), 50, 3);
    smoke.limit = 55;
    smoke.Emit(100);
    // Emit adds only as many as the limit leaves room for.
    EXPECT_EQ(smoke.particles().size(), 55u);

    smoke.emitting = false;
    // 2.1 seconds, just longer than the life of the youngest particle.
    RunFrames(21);
    EXPECT_TRUE(smoke.particles().empty());
    smoke.Emit(3); // possible even if it doesn't emit automatically
    RunFrames(1);
    EXPECT_EQ(smoke.particles().size(), 3u);
    // A particle emitted before the frame moves for all of it: 0.1 s at a speed of 1, along z.
    EXPECT_NEAR(smoke.particles()[0].position.z, 0.1f, 1e-5f);
    smoke.Clear();
    EXPECT_TRUE(smoke.particles().empty());
}

TEST_F(EffectsTest, AnExplosionEndsAndBeginsAnewWithItsObject) {
    auto& blast = Object::Make("blast").Add<ParticleSystem>();
    blast.rate = 0;
    blast.loops = false;
    blast.duration = 0.5f;
    // 20 at once and 5 more after 0.3 seconds, so 20 are seen at 0.2 and 25 at 0.4.
    blast.bursts = {{0, 20}, {0.3f, 5}};
    blast.lifeTime = 1;
    blast.angle = 180;
    for (int round = 0; round < 2; ++round) {
        RunFrames(2);
        EXPECT_EQ(blast.particles().size(), 20u);
        RunFrames(2);
        EXPECT_EQ(blast.particles().size(), 25u);
        RunFrames(4);
        // At 0.8 seconds the duration of 0.5 is over, but particles still live. The second burst
        // lasts until about 1.3, so at 1.6 all are gone.
        EXPECT_FALSE(blast.playing());
        EXPECT_TRUE(blast.alive());
        RunFrames(8);
        EXPECT_FALSE(blast.alive());
        // Switching the object off and on starts the effect from its beginning, bursts included.
        blast.object().setActive(false);
        blast.object().setActive(true);
    }
}

TEST_F(EffectsTest, ParticlesAreLaidEvenlyAlongTheWayButNotAcrossAJump) {
    auto& trail = Object::Make("trail").Add<ParticleSystem>();
    trail.rate = 0;
    trail.speed = 0;
    trail.perMetre = 2;
    trail.inWorld = true;
    // Two per metre means one every 0.5 m. The first 0.2 m give none but are carried over, the way
    // to 1.7 gives those at 0.5, 1 and 1.5, and the way to 2.1 the one at 2. The jump to 5000
    // gives none.
    for (const float z : {0.0f, 0.2f, 1.7f, 2.1f, 5000.0f}) {
        trail.place().setPosition({0, 0, z});
        trail.Advance(0.1f);
    }
    ASSERT_EQ(trail.particles().size(), 4u);
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(trail.particles()[i].position.z, 0.5f * (i + 1), 1e-4f);
}

TEST_F(EffectsTest, ASingleParticleGoesWhereItIsSentInTheWorld) {
    for (const bool inWorld : {false, true}) {
        auto& sparks = Object::Make("sparks").Add<ParticleSystem>();
        sparks.emitting = false;
        sparks.inWorld = inWorld;
        sparks.place().setPosition({10, 0, 0});
        sparks.place().setEulerAngles({0, 90, 0});
        RunFrames(1);
        // Position and velocity are meant in the world in both cases. The object is moved and
        // turned, so a mix-up of the spaces would show.
        sparks.Emit({{10, 5, 0}, {0, 0, 2}, 10});
        RunFrames(1);
        const Vector3& position = sparks.particles()[0].position;
        // Without inWorld the particle is kept in the space of its object and has to be converted.
        // In 0.1 s it has moved 0.2 along z.
        EXPECT_EQ(inWorld ? position : sparks.place().PointToWorld(position), Vector3(10, 5, 0.2f));
        EXPECT_TRUE(sparks.bounds()->Contains({10, 5, 0.2f}));
    }
}

TEST_F(EffectsTest, TheSameSeedGivesTheSameSnow) {
    const auto snow = [] {
        Random::Seed(7);
        auto& system = Object::Make("snow").Add<ParticleSystem>();
        system.area = {10, 1, 10};
        system.driftMin = {-0.5f, 0, 0};
        system.driftMax = {0.5f, 0, 0};
        system.size = {1, 2};
        RunFrames(20);
        std::vector<float> numbers;
        for (const Particle& each : system.particles()) {
            numbers.insert(numbers.end(), {each.position.x, each.position.y, each.position.z, each.size});
        }
        // The first system has to be gone before the second run begins.
        system.object().Destroy();
        RunFrames(1);
        return numbers;
    };
    const std::vector<float> first = snow();
    // Four numbers for each particle, so more than ten of them. Otherwise two empty lists would
    // pass as equal.
    EXPECT_GT(first.size(), 40u);
    EXPECT_EQ(first, snow());
}

TEST_F(EffectsTest, ParticlesLeaveTheGamesChanceAlone) {
    Random::Seed(7);
    const float first = Random::value();
    Random::Seed(7);
    EXPECT_NE((ParticleSystem::Spread{0, 1}.Draw()), first);
    // The value is still the first one after the seed, so the draw above took none from the game's
    // sequence.
    EXPECT_EQ(Random::value(), first);
}

TEST_F(EffectsTest, ATrailFollowsFadesAndBeginsAnew) {
    auto& trail = Object::Make("bullet").Add<TrailRenderer>();
    // Lies between two frames, so rounding can't decide whether a point is still young enough.
    trail.lifeTime = 0.55f;
    trail.step = 1;
    const auto fly = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            trail.place().Move({2, 0, 0});
            RunFrames(1);
        }
    };
    fly(20);
    // The ages are 0 to 0.5 seconds in steps of 0.1. At 2 m a frame the oldest is 10 m behind.
    ASSERT_EQ(trail.points().size(), 6u); // the head, and the points younger than 0.55 seconds
    EXPECT_EQ(trail.points().back().position, trail.place().position());
    EXPECT_EQ(trail.points().front().position, trail.place().position() - Vector3(10, 0, 0));

    trail.emitting = false;
    fly(2);
    trail.emitting = true;
    fly(2);
    const auto begins = [](const TrailRenderer::Point& point) { return point.begins; };
    // The pause leaves a gap instead of a line across it. The old part has lost its own first
    // point by now, so only the new beginning is counted.
    EXPECT_EQ(std::ranges::count_if(trail.points(), begins), 1);
    EXPECT_EQ(trail.points().back().position, trail.place().position());
    RunFrames(10); // without movement
    EXPECT_LE(trail.points().size(), 3u);
    trail.emitting = false;
    RunFrames(6);
    EXPECT_TRUE(trail.points().empty());
}

TEST_F(EffectsTest, ALineLiesInItsObjectsSpaceOrInTheWorld) {
    auto& line = Object::Make("laser").Add<LineRenderer>();
    line.startWidth = 0.2f;
    line.place().setPosition({5, 0, 0});
    // A line has two points from the start, and the first lies at the origin.
    line.setPoint(1, {0, 0, 8});
    // The box is wider than the points by half the width, 0.1, on each side, also at the ends.
    EXPECT_EQ(line.bounds(), Box::FromCorners({4.9f, -0.1f, -0.1f}, {5.1f, 0.1f, 8.1f}));
    line.inWorld = true;
    // The points now count as they are, without the object's position at x = 5.
    EXPECT_EQ(line.bounds()->center, Vector3(0, 0, 4));
    EXPECT_THROW(line.setPoint(2, {}), IndexError);
}

} // namespace
