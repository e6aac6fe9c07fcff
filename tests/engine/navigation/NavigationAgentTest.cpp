// Tests how agents walk on the navigation mesh and avoid each other.
#include "engine/navigation/NavigationAgent.h"

#include <gtest/gtest.h>

#include "engine/navigation/NavigationObstacle.h"
#include "tests/Allocations.h"
#include "tests/engine/navigation/Field.h"

using namespace Engine;

namespace {

TEST(NavigationAgent, ComesToAStandAtItsDestination) {
    Field field({30, 0, 30});
    // The wall covers x from -3 to 3 across the straight line from start to goal, so the agent has
    // to walk round one of its ends.
    field.AddBox({0, 1, 0}, {6, 2, 0.5f});
    NavigationAgent& agent = MakeAgent({0, 0, -5});
    agent.setDestination({0, 0, 5});
    Pass(1);
    EXPECT_NEAR(agent.desiredVelocity().length(), agent.speed, 0.01f);
    const Vector3 forward = agent.place().forward();
    EXPECT_LT(Vector3::Angle(forward, agent.desiredVelocity()), 10);
    Pass(5);
    const Vector3 end = agent.place().position();
    EXPECT_LT(Vector3::Distance(end, {0, 0, 5}), 0.25f);
    // Both comparisons from here on are exact. An agent that has arrived must want no velocity at
    // all, and a further second must not shift it by even a rounding error.
    EXPECT_EQ(agent.desiredVelocity(), Vector3::Zero);
    Pass(1);
    EXPECT_EQ(agent.place().position(), end);
}

TEST(NavigationAgent, DoesNotCircleADestinationBesideItsWay) {
    Field field({30, 0, 30});
    NavigationAgent& agent = MakeAgent({0, 0, -5});
    agent.setDestination({0, 0, 5});
    Pass(1.5);
    // The new goal is half a metre aside and one metre ahead of an agent that is already walking.
    // An agent that keeps its speed and turns too slowly would orbit such a point.
    const Vector3 beside = agent.place().position() + Vector3(0.5f, 0, 1);
    agent.setDestination(beside);
    const auto away = [&] { return Vector3::Distance(agent.place().position(), beside); };
    float nearest = away();
    for (int i = 0; i < 90; ++i) {
        Pass(1 / 60.0);
        nearest = std::min(nearest, away());
        // The smallest distance so far is updated first, then the present one may exceed it by 5
        // cm at most. Circling would show up as a distance that grows again, even if the agent
        // arrived in the end.
        EXPECT_LT(away(), nearest + 0.05f);
    }
    EXPECT_LT(nearest, 0.15f);
}

TEST(NavigationAgent, StopsAndGoesOn) {
    Field field({30, 0, 30});
    NavigationAgent& agent = MakeAgent({0, 0, -5});
    // The goal lies diagonally ahead, so an agent that turned would not keep the identity rotation
    // that is expected at the end.
    agent.turns = false;
    agent.setDestination({3, 0, 5});
    // Stopping comes after the destination is set and before a frame has run. The agent must not
    // take a single step, yet it keeps the destination for Resume.
    agent.Stop();
    Pass(1);
    EXPECT_EQ(agent.place().position(), Vector3(0, 0, -5));
    agent.Resume();
    Pass(1);
    agent.Stop();
    Pass(1);
    // The place is read a second after Stop, so that any slowing down is over before it is
    // compared exactly with the place one second later.
    const Vector3 halt = agent.place().position();
    EXPECT_GT(halt.z, -4);
    Pass(1);
    EXPECT_EQ(agent.place().position(), halt);
    EXPECT_EQ(agent.destination(), Vector3(3, 0, 5));
    agent.Resume();
    Pass(0.5);
    // Unlike Stop, ResetPath gives up the goal: the destination then equals the agent's own
    // position. The agent has to end short of z = 4, although its goal was at z = 5.
    agent.ResetPath();
    Pass(2);
    EXPECT_LT(agent.place().position().z, 4);
    EXPECT_EQ(agent.destination(), agent.place().position());
    EXPECT_EQ(agent.place().rotation(), Quaternion::Identity);
}

TEST(NavigationAgent, GoesOnFromWhereOthersPutIt) {
    Field field({30, 0, 30});
    // At a height of 30 m there is no mesh within reach. The agent accepts a destination there,
    // but stays exactly where it is and reports that it is not on the mesh.
    NavigationAgent& agent = MakeAgent({0, 30, 0});
    agent.setDestination({0, 0, 5});
    Pass(1);
    EXPECT_FALSE(agent.onMesh());
    EXPECT_EQ(agent.place().position(), Vector3(0, 30, 0));
    // Other code sets the agent down 10 cm above the ground. Within 6 frames it must be on the
    // mesh at height 0, near x = 10 and not back at its old place. It then walks to the goal it
    // was given in the air, without a second call of setDestination.
    agent.place().setPosition({10, 0.1f, 0});
    Pass(0.1);
    EXPECT_TRUE(agent.onMesh());
    EXPECT_NEAR(agent.place().position().x, 10, 0.1f);
    EXPECT_NEAR(agent.place().position().y, 0, 0.01f);
    Pass(6);
    EXPECT_LT(Vector3::Distance(agent.place().position(), {0, 0, 5}), 0.25f);
}

TEST(NavigationAgent, FindsAnotherWayWhenItsOwnIsBlocked) {
    Field field({30, 0, 10});
    // The box covers z from -1 to 1 on ground that reaches from -5 to 5, which leaves a lane 4 m
    // wide on either side. Start and goal are at z = 1, so the lane with positive z is the shorter
    // way.
    field.AddBox({0, 1, 0}, {10, 2, 2});
    NavigationAgent& agent = MakeAgent({-10, 0, 1});
    agent.setDestination({10, 0, 1});
    Pass(1);
    Object& tank = Object::Make();
    tank.place().setPosition({0, 0, 3});
    // Around z = 3 with a depth of 5, the obstacle covers z from 0.5 to 5.5 and closes the whole
    // lane while the agent is already on its way. Three seconds later the agent must be on the
    // negative side of the box.
    tank.Add<NavigationObstacle>().size = {3, 2, 5};
    Pass(3);
    EXPECT_LT(agent.place().position().z, 0);
    Pass(6);
    EXPECT_LT(Vector3::Distance(agent.place().position(), {10, 0, 1}), 0.25f);
}

class NavigationLinkTest : public ::testing::Test {
protected:
    // A wall without a gap, and a link that leads over it.
    NavigationLinkTest() {
        // The wall is as long as the field is deep, from z = -5 to 5, so the link is the only way
        // across. The link lies at z = 2 while start and goal are at z = 0, so the agent has to
        // leave the straight line to use it.
        field.AddBox({0, 0.5f, 0}, {0.4f, 1, 10});
        auto& link = Object::Make().Add<NavigationLink>();
        link.start = {-0.8f, 0, 2};
        link.end = {0.8f, 0, 2};
        agent.setDestination({5, 0, 0});
    }

    // The order of these members matters: the ground is made before the agent, and both exist
    // before the constructor's body adds the wall and the link and sets the destination.
    Field field{{30, 0, 10}};
    NavigationAgent& agent = MakeAgent({-5, 0, 0});
};

TEST_F(NavigationLinkTest, AnAgentCrossesByItself) {
    Pass(2);
    // After two seconds the agent may still be on the link. The loop gives it up to 60 more frames
    // to get off and ends as soon as link() is empty.
    for (int i = 0; i < 60 && agent.link(); ++i) Pass(1 / 60.0);
    Pass(3);
    EXPECT_LT(Vector3::Distance(agent.place().position(), {5, 0, 0}), 0.25f);
    // The same link must also serve from its end to its start, since there is no second one for
    // the way back.
    agent.setDestination({-5, 0, 0});
    Pass(5);
    EXPECT_LT(Vector3::Distance(agent.place().position(), {-5, 0, 0}), 0.25f);
}

TEST_F(NavigationLinkTest, AnAgentWaitsToBeTakenOver) {
    // With this switched off the agent walks to the start of the link and waits there. link()
    // stays set and tells the other code where to take over and where to set the agent down.
    agent.crossesLinks = false;
    Pass(3);
    ASSERT_TRUE(agent.link());
    EXPECT_EQ(agent.link()->kind, LinkKind::Manual);
    EXPECT_LT(Vector3::Distance(agent.link()->start, {-0.8f, 0, 2}), 0.1f);
    EXPECT_LT(Vector3::Distance(agent.link()->end, {0.8f, 0, 2}), 0.1f);
    EXPECT_LT(agent.place().position().x, -0.5f);
    // While it vaults, other code moves the agent.
    agent.Stop();
    // The agent is stopped, so it must leave this place above the wall untouched for half a second
    // and not pull itself down to the mesh.
    agent.place().setPosition({0, 1.2f, 2});
    Pass(0.5);
    EXPECT_EQ(agent.place().position(), Vector3(0, 1.2f, 2));
    // The end is read while link() is still set, and the agent stands there before the path is
    // dropped. The way that is then asked for starts beyond the wall, and Resume comes last, when
    // there is a new goal to walk to.
    agent.place().setPosition(agent.link()->end);
    agent.ResetPath();
    agent.setDestination({5, 0, 0});
    agent.Resume();
    Pass(3);
    EXPECT_LT(Vector3::Distance(agent.place().position(), {5, 0, 0}), 0.25f);
}

TEST(Crowd, PassesANarrowLaneFromBothSides) {
    Field field({40, 0, 20});
    // A passage of 2 m between the boxes.
    for (const float side : {-1.0f, 1.0f}) field.AddBox({0, 1, side * 5.5f}, {12, 2, 9});
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 20; ++i) {
        // The integer division gives the row, 0 to 3, and the remainder the place in it, -2 to 2.
        // For i = 7 this is row 1 and place 0, so the agent starts at {10.2, 0, 0}. Its partner
        // starts at the mirrored place, and each of the two has the other's start as its goal.
        const Vector3 here(9 + static_cast<float>(i / 5) * 1.2f, 0, static_cast<float>(i % 5 - 2) * 1.2f);
        const Vector3 there(-here.x, 0, here.z);
        agents.emplace_back(&MakeAgent(here))->setDestination(there);
        agents.emplace_back(&MakeAgent(there))->setDestination(here);
    }
    const auto isThrough = [](const NavigationAgent* agent) {
        return Vector3::Distance(agent->place().position(), agent->destination()) < 0.25f;
    };
    Pass(5);
    // The first five seconds may allocate, for example for buffers that grow. From here until
    // everybody is through, the count must not change at all.
    const size_t before = allocations();
    int seconds = 5;
    // Counting starts at 5 because five seconds have already passed. The loop ends early once all
    // are at their goals, and a crowd that is stuck gives up at 60.
    for (; seconds < 60 && !std::all_of(agents.begin(), agents.end(), isThrough); ++seconds) Pass(1);
    EXPECT_LT(seconds, 60);
    EXPECT_EQ(allocations(), before);
}

TEST(Crowd, SqueezesPastOneWhoHoldsTheOnlyWay) {
    // The lane is 2 m wide, but two agents with a radius of 0.6 m need 2.4 m side by side. The
    // runner can only get through if the sentry is pushed.
    Field lane({2, 1, 30});
    NavigationAgent& sentry = MakeAgent({0, 0, 0}, 0.6f);
    NavigationAgent& runner = MakeAgent({0, 0, -6}, 0.6f);
    sentry.setDestination({0, 0, 0}); // he returns to his place when he is pushed away
    runner.setDestination({0, 0, 6});
    Pass(9);
    EXPECT_NEAR(runner.place().position().z, 6, 0.2f);
    EXPECT_NEAR(sentry.place().position().z, 0, 0.3f);

    // A stopped sentry does not walk back to his place, so he may end up to 0.6 m away from it,
    // twice as far as before.
    sentry.Stop();
    runner.setDestination({0, 0, -6});
    Pass(9);
    EXPECT_NEAR(runner.place().position().z, -6, 0.2f);
    EXPECT_NEAR(sentry.place().position().z, 0, 0.6f);
}

TEST(Crowd, GoesRoundWhoStandsInItsWay) {
    constexpr float Room = 10; // metres between two lanes
    Field field({60, 0, 30});
    std::vector<NavigationAgent*> runners;
    for (const float aside : {-0.5f, -0.2f, 0.0f, 0.2f, 0.3f}) {
        // The number of runners made so far picks the lane: with none it is (0 - 2) * 10 = -20,
        // and the fifth gets 20. Both uses of the lane come before the runner is added to the
        // list.
        const float lane = (static_cast<float>(runners.size()) - 2) * Room;
        field.AddBox({lane + 0.9f, 1, 0}, {0.6f, 2, 2.1f}); // the wall in front of his cover
        // This agent's destination is its own place, so it holds its ground. With a radius of 0.6
        // m it just touches the wall, which begins 0.6 m from the lane's middle, so a runner has
        // to pass on the other side.
        MakeAgent({lane, 0, 0}, 0.6f).setDestination({lane, 0, 0});
        runners.push_back(&MakeAgent({lane + aside, 0, -5}, 0.6f));
        runners.back()->setDestination({lane + aside, 0, 5});
    }
    // The way is 10 m long. A runner gets the time for it at full speed plus 0.8 s, which must
    // cover its start, the detour and its arrival.
    Pass(10 / runners[0]->speed + 0.8);
    for (const NavigationAgent* runner : runners) EXPECT_NEAR(runner->place().position().z, 5, 0.2f);
}

TEST(Crowd, ThoseWhoStandNearEachOtherStandStill) {
    Field field({30, 0, 30});
    NavigationAgent& first = MakeAgent({0, 0, -5}, 0.6f);
    NavigationAgent& beside = MakeAgent({3, 0, -5}, 0.6f); // closer than their preferred distance
    NavigationAgent& late = MakeAgent({-4, 0, -5}, 0.6f);  // its goal is occupied
    first.setDestination({0, 0, 5});
    beside.setDestination({1, 0, 5});
    late.setDestination({0, 0, 5});
    Pass(8);
    EXPECT_LT(Vector3::Distance(first.place().position(), first.destination()), 0.25f);
    EXPECT_LT(Vector3::Distance(beside.place().position(), beside.destination()), 0.25f);
    for (NavigationAgent* agent : {&first, &beside, &late}) {
        // Each stand is read just before its own half second, and the comparison is exact, so slow
        // drifting or trembling fails here too.
        const Vector3 stand = agent->place().position();
        Pass(0.5);
        EXPECT_EQ(agent->place().position(), stand);
    }
    // The latecomer has to settle beside its goal, with more than 1 m between its middle and that
    // of the one who holds it.
    EXPECT_GT(Vector3::Distance(late.place().position(), first.place().position()), 1);
}

TEST(Crowd, OneOfThoseWhoWaitTakesAPlaceThatIsFreed) {
    Field field({30, 0, 30});
    NavigationAgent& first = MakeAgent({0, 0, 3}, 0.6f);
    NavigationAgent& second = MakeAgent({-4, 0, -5}, 0.6f);
    NavigationAgent& third = MakeAgent({4, 0, -5}, 0.6f);
    // All three want the same spot. The first starts only 2 m away from it and gets there before
    // the others, who start about 10.8 m away.
    for (NavigationAgent* agent : {&first, &second, &third}) agent->setDestination({0, 0, 5});
    const auto nearest = [&] {
        return std::min(Vector3::Distance(second.place().position(), second.destination()),
                        Vector3::Distance(third.place().position(), third.destination()));
    };
    Pass(8);
    EXPECT_GT(nearest(), 1);
    // When the first one leaves, nobody gives the others a new destination. They must notice by
    // themselves that the place is free. Exactly one may take it, so the two have to stay more
    // than 1 m apart.
    first.setDestination({0, 0, 12});
    Pass(4);
    EXPECT_LT(nearest(), 0.25f);
    EXPECT_GT(Vector3::Distance(second.place().position(), third.place().position()), 1);
}

TEST(Crowd, TheLessImportantGivesWay) {
    Field field({30, 0, 30});
    NavigationAgent& major = MakeAgent({0, 0, -6});
    NavigationAgent& recruit = MakeAgent({0, 0, 6});
    // The lower number is the more important one. The recruit keeps the default.
    major.avoidancePriority = 1;
    major.setDestination({0, 0, 6});
    recruit.setDestination({0, 0, -6});
    float majorAside = 0;
    float recruitAside = 0;
    for (int i = 0; i < 240; ++i) {
        Pass(1 / 60.0);
        // Both walk along x = 0 towards each other, so the distance from that line is how far each
        // one steps aside. The largest value over the 4 seconds counts, because both return to the
        // line afterwards.
        majorAside = std::max(majorAside, std::abs(major.place().position().x));
        recruitAside = std::max(recruitAside, std::abs(recruit.place().position().x));
    }
    EXPECT_LT(majorAside * 2, recruitAside);
}

} // namespace
