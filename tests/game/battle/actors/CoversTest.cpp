// Tests the covers and the search for a free one.
#include <gtest/gtest.h>

#include <set>

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::Controller;
using enum CoverPosition;

namespace {

// Builds covers, lists them with CoverHost, and checks two ways to a free one: a search of the
// whole registry, and a walk from one cover along its CoverLink neighbours. Walled and Open make
// covers through Add, which sets their properties before it registers them; Link then joins them
// by hand, and occupants are set afterwards. Answers are compared by name, and Drawn repeats a
// random query to see its whole range. GoogleTest builds the fixture anew for each test, so
// somebody is a fresh controller each time.
class Covers : public testing::Test {
protected:
    using Extras = std::function<void(Cover&)>;

    // A registered cover of the player's side.
    static Cover& Add(const char* name, const Vector3& at, bool open, CoverPosition row, const Extras& extras) {
        Object& object = Object::Make(name);
        object.place().setPosition(at);
        object.Add<CoverLink>();
        Cover& cover = object.Add<Cover>([&](Cover& added) {
            // Direction alone separates the two kinds: the Covered queries find a Right cover, the
            // Visible ones a Center cover.
            added.direction = open ? CoverDirection::Center : CoverDirection::Right;
            added.position = row;
            if (extras) extras(added);
        });
        CoverHost::Register(cover);
        return cover;
    }
    static Cover& Walled(const char* name, CoverPosition row = Back, const Vector3& at = {},
                         const Extras& extras = {}) {
        return Add(name, at, false, row, extras);
    }
    static Cover& Open(const char* name, CoverPosition row = Back, const Vector3& at = {}, const Extras& extras = {}) {
        return Add(name, at, true, row, extras);
    }

    // Gives each neighbour a sector of its own, in list order from 0. The link goes one way; a
    // path back needs a second call.
    static void Link(Cover& from, std::initializer_list<Cover*> neighbours) {
        size_t sector = 0;
        for (Cover* to : neighbours) {
            CoverLink::LinkAngle& link = from.link()->links.at(sector++);
            (to->isVisible() ? link.visible : link.covered) = to;
        }
    }

    static std::string NameOf(const Cover* cover) { return cover ? cover->object().name : "none"; }

    // All covers that the query returns, such as "a b".
    static std::string Drawn(const std::function<Cover*()>& query) {
        // The set sorts, so expected strings are alphabetical. If three covers are equally likely,
        // 100 draws miss one with a chance of about 3 * (2/3)^100, or 7e-18.
        std::set<std::string> names;
        for (int i = 0; i < 100; ++i) names.insert(NameOf(query()));
        std::string all;
        for (const std::string& name : names) all += (all.empty() ? "" : " ") + name;
        return all;
    }

    Ref<Controller> somebody = &Object::Make("somebody").Add<Controller>();
};

TEST_F(Covers, ItsOccupantFacesAgainstItsForwardOverTheGround) {
    Object& object = Object::Make();
    // The yaw of 90 turns forward to +X and the pitch of 20 tilts it. The occupant faces the other
    // way with the tilt dropped: -X, a heading of -90, with his sides at -180 and 0.
    object.place().Set({2, 0, 3}, Quaternion::Euler(20, 90, 0));
    Object& target = object.MakeChild("Target");
    const Cover& cover = object.Add<Cover>();

    EXPECT_LT(Vector3::Distance(cover.actorDirection(), Vector3::Left), 1e-4f);
    EXPECT_LT(Vector3::Distance(cover.actorRotation() * Vector3::Forward, Vector3::Left), 1e-4f);
    EXPECT_NEAR(cover.actorAngle(), -90, 0.01f);
    EXPECT_NEAR(std::abs(cover.leftAngle()), 180, 0.01f);
    EXPECT_NEAR(cover.rightAngle(), 0, 0.01f);
    EXPECT_NEAR(cover.sidePlane().signedDistance({2, 0, 1}), 2, 1e-4f);
    const Vector3 behindHim = Vector3(2, 0, 3) + object.place().forward() * 3;
    // These planes keep the tilt. The point is 3 along forward; the front plane lies 1 along it,
    // leaving 2, and the back plane lies 1 the other way and faces away, giving -(3 + 1) = -4.
    EXPECT_NEAR(cover.frontPlane().signedDistance(behindHim), 2, 1e-4f);
    EXPECT_NEAR(cover.backPlane().signedDistance(behindHim), -4, 1e-4f);
    EXPECT_EQ(cover.target.get(), &target);
}

TEST_F(Covers, OnlyItsOccupantFreesIt) {
    Cover& cover = Walled("a");
    cover.actor = somebody;
    cover.Leave(Object::Make().Add<Controller>());
    EXPECT_TRUE(cover.actor);
    cover.Leave(*somebody);
    EXPECT_FALSE(cover.actor);
}

TEST_F(Covers, HeadingsFallIntoEightSectors) {
    // The borders lie a little below the half-way marks: 22.4 is already in sector 1, and 337.2
    // already in sector 0, while 336 (given as -24) is still in 7.
    const std::pair<float, int> cases[] = {{0, 0},  {21.9f, 0}, {22.4f, 1}, {-22.5f, 0}, {337.5f, 0}, {337.2f, 0},
                                           {90, 2}, {180, 4},   {-180, 4},  {-90, 6},    {-24, 7},    {405, 1}};
    for (const auto& [heading, sector] : cases) EXPECT_EQ(CoverLink::GetIndex(heading), sector) << heading;
}

// ---- The registry ----

TEST_F(Covers, ADrawFindsOnlyWhatIsFreeAndSuits) {
    Walled("a");
    Walled("b", Middle);
    Walled("standing", Back, {}, [](Cover& cover) { cover.posture = Posture::Standing; });
    Walled("up", Back, {0, 1, 0});
    // Occupied after its registration, so the search has to look at the occupant when it draws.
    Walled("taken").actor = somebody;
    Walled("sniper's", Back, {}, [](Cover& cover) { cover.ai = AIType::Sniper; });
    Walled("theirs", Back, {}, [](Cover& cover) { cover.playerSide = false; });
    Walled("unlisted", Back, {}, [](Cover& cover) { cover.registrable = false; });
    Open("open");

    // An empty filter asks for the Back row but leaves posture and height open. maxY excludes its
    // own value: "up" stands at 1 and fails maxY = 1.
    const std::pair<CoverFilter, const char*> cases[] = {
        {{}, "a standing up"},
        {{.maxY = 1}, "a standing"},
        {{.posture = Posture::Standing}, "standing"},
        {{.ai = AIType::Sniper}, "sniper's"},
        {{.position = Back | Middle}, "a b standing up"},
        {{.position = Front}, "none"},
    };
    for (const auto& [filter, expected] : cases) {
        EXPECT_EQ(Drawn([&] { return CoverHost::GetRandomCovered(true, nullptr, filter); }), expected);
    }
    EXPECT_EQ(Drawn([] { return CoverHost::GetRandomCovered(false, nullptr, {}); }), "theirs");
    EXPECT_EQ(Drawn([] { return CoverHost::GetRandomVisible(true, nullptr, {}); }), "open");
}

// The search leaves out the cover passed to it, so a wish for Back finds that row empty and moves
// on. A wish that names Middle, alone or with Back, ends in nothing even with front free. Row
// outranks distance: front is 0 from the target and middle 9, yet middle comes first.
TEST_F(Covers, OnlyBackGivesWayToMiddleAndThenToFront) {
    Cover& back = Open("back");
    Cover& middle = Open("middle", Middle, {0, 0, 9});
    Open("front", Front);
    const auto expect = [&](CoverPosition row, const char* name) {
        EXPECT_EQ(NameOf(CoverHost::GetRandomVisible(true, &back, {row})), name);
        EXPECT_EQ(NameOf(CoverHost::GetNearestVisibleToTarget(true, &back, {}, {row})), name);
    };
    expect(Back, "middle");
    middle.actor = somebody;
    expect(Back, "front");
    expect(Middle, "none");
    expect(Back | Middle, "none");
}

TEST_F(Covers, BeyondAPlaneTheNearestIsFoundWithoutGivingWay) {
    // Beyond means a signed distance above 0, so this cover with -1 and the next with exactly 0
    // both drop out.
    Walled("behind", Back, {0, 0, -1});
    Walled("on it", Back, {0, 0, 0});
    Walled("far", Back, {0, 7, 5});
    Cover& near = Walled("near", Back, {6, 0, 2});
    Walled("middle", Middle, {0, 0, 20});
    const Plane plane(Vector3::Forward, Vector3::Zero);

    EXPECT_EQ(NameOf(CoverHost::GetNearestCovered(true, nullptr, plane, {})), "near");
    // The search leaves the measured distance in the cover, here that to the plane: z = 2,
    // whatever x is.
    EXPECT_FLOAT_EQ(near.distance, 2);
    EXPECT_EQ(NameOf(CoverHost::GetNearestCovered(true, &near, plane, {})), "far");
    // Distance to a target is taken over the ground: far is 5 away and near sqrt(36 + 4) = 6.3.
    // With its height of 7 counted, far would be at 8.6 and lose.
    EXPECT_EQ(NameOf(CoverHost::GetNearestCoveredToTarget(true, nullptr, plane, Vector3::Zero, {})), "far");
    const Plane further(Vector3::Forward, Vector3(0, 0, 10));
    EXPECT_EQ(NameOf(CoverHost::GetNearestCoveredToTarget(true, nullptr, further, Vector3::Zero, {})), "none");
}

// The lookup by id ignores occupant and side, but the cover has to be listed. Id 0 finds nothing.
TEST_F(Covers, AnIdNamesAListedCoverFreeOrNot) {
    Walled("no id");
    Walled("seven", Back, {}, [](Cover& cover) { cover.coverId = 7, cover.playerSide = false; }).actor = somebody;
    Open("eight", Back, {}, [](Cover& cover) { cover.coverId = 8, cover.registrable = false; });
    EXPECT_EQ(NameOf(CoverHost::GetCover(7)), "seven");
    EXPECT_EQ(NameOf(CoverHost::GetCover(8)), "none");
    EXPECT_EQ(NameOf(CoverHost::GetCover(0)), "none");
}

TEST_F(Covers, TheyLeaveTheRegistryWithTheirSceneAlsoAfterAChangeOfSideOrNeverHavingRun) {
    // Registered for the player and changed afterwards, so its removal cannot go by its present
    // side.
    Walled("turncoat").playerSide = false;
    Object& asleep = Object::Make("asleep");
    asleep.setActive(false);
    CoverHost::Register(asleep.Add<Cover>());

    Scenes::Register("Next", [] {});
    Scenes::Load("Next");
    Walled("new");
    EXPECT_EQ(CoverHost::GetCovereds(true).size(), 1u);
    EXPECT_TRUE(CoverHost::GetCovereds(false).empty());
}

// ---- Neighbours ----

TEST_F(Covers, ANeighbourIsFreeAndOfTheSameRowAndUser) {
    Cover& here = Walled("here");
    Cover& taken = Walled("taken");
    taken.actor = somebody;
    Link(here, {&Walled("a"), &Walled("up", Back, {0, 2, 0}), &taken, &Walled("middle", Middle), &Open("open"),
                &Walled("sniper's", Back, {}, [](Cover& cover) { cover.ai = AIType::Sniper; }),
                &Walled("standing", Back, {}, [](Cover& cover) { cover.posture = Posture::Standing; })});
    // Free and fitting, but never drawn below: while the links lead to a suitable cover, the
    // registry is left alone.
    Walled("unlinked");

    EXPECT_EQ(Drawn([&] { return here.GetRandomNearCovered(); }), "a standing up");
    // The height limit excludes its own value, so "up" at 2 drops out.
    EXPECT_EQ(Drawn([&] { return here.GetRandomNearCovered(Posture::Crouched, 2); }), "a");
    EXPECT_EQ(Drawn([&] { return here.GetRandomNearCovered(Middle, AIType::Default); }), "middle");
    EXPECT_EQ(Drawn([&] { return here.GetRandomNearCovered(Back, AIType::Sniper); }), "sniper's");
    EXPECT_EQ(Drawn([&] { return here.GetRandomNearVisible(); }), "open");
}

// between is open and in another row, taken is occupied, yet both pass the search on. The links
// also form loops, which the walk must not follow round forever. here is free and would suit, but
// is no answer to its own search.
TEST_F(Covers, TheSearchGoesOnThroughOthersButNotBackToWhereItBegan) {
    Cover& here = Walled("here");
    Cover& between = Open("between", Middle);
    Cover& taken = Walled("taken");
    taken.actor = somebody;
    Link(here, {&between});
    Link(between, {&here, &taken});
    Link(taken, {&here, &between, &Walled("beyond")});
    EXPECT_EQ(Drawn([&] { return here.GetRandomNearCovered(); }), "beyond");
}

// here and other link just to each other, and other is in the wrong row, so the walk finds
// nothing. The registry is then asked for open covers, which is why the walled "unlinked" never
// comes up.
TEST_F(Covers, ADeadEndAnswersWithAnOpenCoverEvenForACoveredOne) {
    Cover& here = Walled("here", Front);
    Cover& other = Walled("other");
    Link(here, {&other});
    Link(other, {&here});
    Walled("unlinked", Front);
    const auto search = [&] { return here.GetRandomNearCovered(1.0f); };
    EXPECT_EQ(Drawn(search), "none");

    Open("back");
    Open("middle", Middle);
    EXPECT_EQ(Drawn(search), "back middle");
    // An open cover in the row of here shuts out the other two, even 5 up when the search was
    // given 1.
    Open("front, up", Front, {0, 5, 0});
    EXPECT_EQ(Drawn(search), "front, up");
}

} // namespace
