// Tests the maps: their rules, the covers in each sector and the barrels.
#include <set>

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Environment.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "game/presentation/behaviours/SceneFlyBounds.h"
#include "tests/content/battle/maps/OnAMap.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::Framework;

namespace {

// Loads maps and checks the rules that make them playable: ways on foot, spawners, the sight from
// covers, the links between covers, room between obstacles and free air. EachMap loads a map and
// then calls the rule functions one after another. They take no arguments and find the loaded map
// through its singletons and by searching for objects, so they are of use only after Load. Village
// checks exact links and a burning barrel on one map whose covers are known by their ids.
bool IsBlocked(const Vector3& from, const Vector3& to) {
    return Physics::CastLine(from, to, Layers::GroundAndCollision).has_value();
}

// A path can be found and still begin or end away from the points that were asked for, so both of
// its ends must lie within 0.2 of them. The corners are read only if a path was found.
bool CanWalk(const Vector3& from, const Vector3& to) {
    NavigationPath path;
    return Navigation::FindPath(from, to, path) && Vector3::Distance(path.corners.front(), from) < 0.2f &&
           Vector3::Distance(path.corners.back(), to) < 0.2f;
}

// The horizontal distance between two boxes.
float GapBetween(const Box& a, const Box& b) {
    const Vector3 apart = a.center - b.center;
    // Half of both sizes is how near the centers come when the boxes touch. Two boxes 2 wide whose
    // centers are 5 apart in x and level in z have a gap of 3. Overlap on an axis counts as 0, and
    // a gap on both axes is measured diagonally.
    const Vector3 reach = (a.size() + b.size()) / 2;
    return std::hypot(std::max(std::abs(apart.x) - reach.x, 0.0f), std::max(std::abs(apart.z) - reach.z, 0.0f));
}

// ---- What holds for each map, from both ends ----

const Cover& Start() { return *PlayerStart::instance()->player; }

std::vector<Cover*> AllCovers() { return Utility::FindObjectsOfTypeAll<Cover>(); }

// Tries the way from the player's start to the covers of both sides, so a field that is cut in two
// would fail as well.
void EveryCoverCanBeReachedOnFoot() {
    for (const Cover* cover : AllCovers()) {
        EXPECT_TRUE(CanWalk(Start().place().position(), cover->place().position())) << cover->coverId;
    }
}

void EveryKindOfUnitHasASpawnerFromWhichTheFieldCanBeReached() {
    for (const bool player : {true, false}) {
        for (uint8_t id = 1; id < 100; ++id) {
            if (!Units::instance()->GetUnit(id)) continue;
            const UnitSpawner* spawner = SceneSpawners::instance()->GetSpawner(id, player);
            // A failed assertion leaves this function but not the test, so the other rules are
            // still checked.
            ASSERT_TRUE(spawner) << int(id);
            EXPECT_EQ(spawner->object().tag(), player ? "Player" : "Opponent");
            for (const Ref<Object>& location : spawner->spawnerFeed()->locations) {
                const Place& place = location->place();
                // The player's units face the way the start faces and the opponent's face the
                // opposite way, hence the change of sign.
                EXPECT_GT(Vector3::Dot(place.forward(), Start().actorDirection()) * (player ? 1 : -1), 0.99f);
                EXPECT_LT(place.position().z * place.forward().z, 0) << location->name; // in its own half
                // Whatever starts higher than 2 is taken to fly and needs no way on the ground.
                const bool flies = place.position().y > 2;
                EXPECT_TRUE(flies || CanWalk(place.position(), Start().place().position())) << location->name;
            }
        }
    }
}

void AWallHidesItsOccupantUntilHeRisesOrLeansOut() {
    for (const Cover* cover : AllCovers()) {
        SCOPED_TRACE(cover->coverId);
        const auto isHidden = [&](float height, float toHisRight) {
            // The offset is turned with the cover, so "right" and "ahead" are the occupant's own.
            // The line then runs 1.4 ahead of his eye, just far enough to meet his own wall.
            const Vector3 eye = cover->place().position() + cover->actorRotation() * Vector3(toHisRight, height, 0);
            return IsBlocked(eye, eye + cover->actorDirection() * 1.4f);
        };
        const bool isHigh = !cover->isVisible() && cover->posture == Posture::Standing;
        // At 1.08 a wall of either height blocks the view, and an open cover leaves it free. At
        // 1.2 only a high wall still blocks it, as one can see over a low one.
        EXPECT_EQ(isHidden(1.08f, 0), !cover->isVisible());
        EXPECT_EQ(isHidden(1.2f, 0), isHigh);
        if (isHigh) {
            // The direction serves as a sign, so the eye moves 0.7 to the side on which he leans.
            const auto lean = static_cast<float>(cover->direction);
            EXPECT_FALSE(isHidden(1.2f, 0.7f * lean));
            // He must lean towards the middle of the map: at x = 5 his side has to point to
            // negative x, which makes the product negative.
            EXPECT_LT((cover->actorRotation() * Vector3::Right).x * lean * cover->place().position().x, 0);
        }
    }
}

void LinksStayOnTheirSideAndLieWhereTheOccupantSeesTheirSector() {
    for (const Cover* cover : AllCovers()) {
        SCOPED_TRACE(cover->coverId);
        int count = 0;
        for (int sector = 0; sector < CoverLink::Sectors; ++sector) {
            for (const bool open : {true, false}) {
                const Cover* other = cover->link()->GetLink(sector).GetCover(open);
                if (!other) continue;
                ++count;
                const Vector3 way = other->place().position() - cover->place().position();
                // The middle of the sector, turned by 45 degrees for each one: sector 2 lies at 90
                // degrees from where the occupant looks.
                const Vector3 meant =
                    cover->actorRotation() * Quaternion::Euler(0, 45.0f * sector, 0) * Vector3::Forward;
                // Half a sector is 22.5 degrees, and the rest is tolerance. The height is left out
                // of the angle but counts in the distance below.
                EXPECT_LT(Vector3::Angle({way.x, 0, way.z}, meant), 23.1f) << other->coverId;
                EXPECT_LE(way.length(), CoverLink::Radius + 0.001f);
                EXPECT_EQ(other->isVisible(), open);
                EXPECT_EQ(other->playerSide, cover->playerSide);
                EXPECT_TRUE(other->registrable && !other->isHelicopter()) << other->coverId;
            }
        }
        // Without this check a cover that has no links at all would pass, since the loops skip
        // empty ones.
        EXPECT_GT(count, 0);
    }
}

void ACommanderComesToAllHisCoversByTheirLinks() {
    std::set<const Cover*> reached{&Start()};
    // Follows the links to covers with walls from the start, going on only through covers meant
    // for a commander. A cover is put on the stack when it first enters the set, so circles of
    // links come to an end.
    for (std::vector<const Cover*> open{&Start()}; !open.empty();) {
        const Cover* cover = open.back();
        open.pop_back();
        for (const CoverLink::LinkAngle& link : cover->link()->links) {
            const Cover* next = link.covered.get();
            if (next && next->playerCover && reached.insert(next).second) open.push_back(next);
        }
    }
    for (const Cover* cover : AllCovers()) {
        // Checks both directions: none of the player's own covers may be out of reach, and no
        // cover of the opponent may be reached.
        EXPECT_EQ(reached.contains(cover), cover->playerCover && cover->playerSide) << cover->coverId;
    }
}

void TheCommandersSeeEachOtherAndTheSunStandsBehindThePlayer() {
    EXPECT_FALSE(IsBlocked(Start().place().position() + Vector3::Up * 1.3f,
                           PlayerStart::instance()->opponent->place().position() + Vector3::Up * 1.3f));
    const Environment* light = Utility::FindObjectsOfTypeAll<Environment>().at(0);
    // The light shines the way the player looks, so it comes from behind him.
    EXPECT_GT(Vector3::Dot(light->place().forward(), Start().actorDirection()), 0.99f);
}

void LeavesRoomForWalkersBetweenItsObstaclesAndForMachinesOnItsOpenCovers() {
    std::vector<Box> obstacles;
    for (const BoxCollider* solid : Utility::FindObjectsOfTypeAll<BoxCollider>()) {
        const Object* parent = solid->object().parent();
        // Obstacles are recognized by the name of their parent, which must end with " half".
        if (parent && parent->name.ends_with(" half")) obstacles.push_back(solid->bounds());
    }
    // Guards the loops below: if the names changed, there would be nothing to compare and the rule
    // would pass unnoticed.
    ASSERT_GT(obstacles.size(), 20u);
    for (size_t i = 0; i < obstacles.size(); ++i) {
        SCOPED_TRACE(testing::Message() << obstacles[i].center.x << " " << obstacles[i].center.z);
        for (size_t k = 0; k < i; ++k) {
            const float gap = GapBetween(obstacles[i], obstacles[k]);
            // Gaps that are too narrow are never used, so they do no harm.
            EXPECT_TRUE(gap < 0.5f || gap >= 2.1f) << gap;
        }
        for (const Cover* cover : AllCovers()) {
            if (!cover->isVisible()) continue;
            // The cover is given as a box without size, so the gap is measured from its center to
            // the edge of the obstacle.
            EXPECT_GE(GapBetween(obstacles[i], {cover->place().position(), {}}), 1.4f) << cover->coverId;
        }
    }
}

void HasCoversForEveryKindOfUnit() {
    using enum CoverPosition;
    for (const bool player : {true, false}) {
        // The sign of z that lies ahead for this side. It lets one comparison serve both: covers
        // at the front lie beyond the middle line, and those at the back and in the middle do not.
        const float ahead = Start().actorDirection().z * (player ? 1 : -1);
        for (const CoverPosition position : {Back, Middle, Front}) {
            EXPECT_GE(CoverHost::GetCovereds(player, {position, AIType::Default, Posture::Crouched, 0.5f}).size(), 2u);
            const std::vector<Cover*> open = CoverHost::GetVisibles(player, {.position = position, .maxY = 0.5f});
            EXPECT_GE(open.size(), 2u);
            for (const Cover* cover : open) EXPECT_EQ(cover->place().position().z * ahead > 0, position == Front);
        }
        EXPECT_GE(CoverHost::GetCovereds(player).size() + CoverHost::GetVisibles(player).size(), 24u);
        // Exact numbers, unlike the minimums above: one more place for a sniper or a helicopter
        // fails as well.
        EXPECT_EQ(CoverHost::GetCovereds(player, {Back, AIType::Sniper}).size(), 1u);
        EXPECT_EQ(CoverHost::GetVisibles(player, {Middle, AIType::Helicopter}).size(), 2u);
    }
}

void HasGroundAndAirWhereverUnitsAndCardsAim() {
    for (const float x : {-11.9f, 0.0f, 11.9f}) {
        for (const float z : {-16.0f, 0.0f, 16.0f}) {
            // The line ends just below 0, so it meets ground that lies at that height.
            EXPECT_TRUE(IsBlocked({x, 3, z}, {x, -0.01f, z}));
            // A point inside the bounds must come back unchanged.
            EXPECT_EQ(SceneFlyBounds::MakeInside({x, 6, z}), Vector3(x, 6, z));
        }
    }
    EXPECT_LT(SceneFlyBounds::MakeInside({18, 6, 5}).x, 12.1f); // there are houses on this side
}

void TheWayOfTheIntroIsFree() {
    const auto onEllipse = [](int step) {
        // Half axes of 9 and 15.5 at a height of 2. 72 steps of 5 degrees make the full circle,
        // and the last line closes it.
        return Vector3::Scale(Quaternion::Euler(0, 5.0f * step, 0) * Vector3::Forward, {9, 0, 15.5f}) + Vector3::Up * 2;
    };
    for (int step = 0; step < 72; ++step) EXPECT_FALSE(IsBlocked(onEllipse(step), onEllipse(step + 1))) << step;
    const Vector3 overHim = Start().place().position() + Vector3::Up * 2;
    EXPECT_FALSE(IsBlocked(overHim, overHim - Start().actorDirection() * 12));
}

void TheShortestWayForwardFromTheStartIsOverItsWall() {
    Object& walker = Object::Make();
    walker.place().setPosition(Start().place().position());
    // The agent may not cross links, so it stops where its path would climb the wall and still has
    // its link after the wait. If a way around were shorter, it would have none.
    auto& agent = walker.Add<NavigationAgent>([](NavigationAgent& added) { added.crossesLinks = false; });
    agent.setDestination(Start().place().position() + Start().actorDirection() * 5);
    Armoury::Play(2, 60);
    EXPECT_TRUE(agent.link());
}

class EachMap : public OnAMap, public testing::WithParamInterface<std::tuple<BattleScene, bool>> {};

// All rules are in one test, because loading the map takes much longer than checking them.
TEST_P(EachMap, KeepsTheRulesOfABattlefield) {
    // Loading comes first, because each rule searches the map that is loaded.
    Load(std::get<0>(GetParam()), std::get<1>(GetParam()));
    EveryCoverCanBeReachedOnFoot();
    EveryKindOfUnitHasASpawnerFromWhichTheFieldCanBeReached();
    AWallHidesItsOccupantUntilHeRisesOrLeansOut();
    LinksStayOnTheirSideAndLieWhereTheOccupantSeesTheirSector();
    ACommanderComesToAllHisCoversByTheirLinks();
    TheCommandersSeeEachOtherAndTheSunStandsBehindThePlayer();
    LeavesRoomForWalkersBetweenItsObstaclesAndForMachinesOnItsOpenCovers();
    HasCoversForEveryKindOfUnit();
    HasGroundAndAirWhereverUnitsAndCardsAim();
    TheWayOfTheIntroIsFree();
    TheShortestWayForwardFromTheStartIsOverItsWall();
}

// Each map is loaded twice, once for each value of the flag that Load takes.
INSTANTIATE_TEST_SUITE_P(Maps, EachMap,
                         testing::Combine(testing::ValuesIn(Olvex::Content::Scenery::Maps()), testing::Bool()));

// ---- Village ----

class Village : public OnAMap {
protected:
    Village() { Load(BattleScene::Village); }

    // For each sector the id of the neighbour with a wall and of the one without, such as "7/16 …"; 0 means none.
    static std::string LinksOf(int id) {
        const auto idOf = [](const Ref<Cover>& cover) { return std::to_string(cover ? cover->coverId : 0); };
        std::string all;
        // The links are written in the order of their sectors, beginning with the one straight
        // ahead.
        for (const auto& link : CoverWith(id).link()->links) all += idOf(link.covered) + "/" + idOf(link.visible) + " ";
        return all;
    }
};

TEST_F(Village, EachSectorHoldsTheNearestCovers) {
    // Cover 3 has an open neighbour 16 straight ahead, 8 with a wall in the next sector, and
    // nothing in sectors 4 and 5. The opponent's covers mirror this with 100 added to the ids,
    // while 0 still means none.
    EXPECT_EQ(LinksOf(3), "0/16 8/0 4/14 12/0 0/0 0/0 2/13 7/0 ");
    EXPECT_EQ(LinksOf(103), "0/116 108/0 104/114 112/0 0/0 0/0 102/113 107/0 ");
}

TEST_F(Village, ABarrelCatchesFireAndItsBlastReachesBehindTheWall) {
    const Cover& cover = CoverWith(6);
    Object& man = Object::Make("man");
    man.setLayer(Layer::PlayerBody);
    // The man stands at the cover on the player's body layer, with a collider for the blast to
    // find and health on which it shows.
    man.place().setPosition(cover.center());
    man.Add<BoxCollider>().setSize(Vector3::One * 0.5f);
    man.Add<EventManager>();
    const Health& health = man.Add<Health>();

    const Ref barrel = Utility::FindObjectsOfTypeAll<ExplosiveActor>().at(0);
    // Makes sure that the barrel found first is the one beside this cover. With another one the
    // man would stay unhurt for the wrong reason.
    ASSERT_LT(Vector3::Distance(barrel->place().position(), cover.place().position()), 2);
    for (int i = 0; i < 4; ++i) {
        HitEventArgs hit(nullptr, nullptr, HitType::Raycast, HitSource::Enemy, nullptr);
        hit.setDamage(1'000);
        barrel->events()->RaiseHit(nullptr, hit);
    }
    // After a second the barrel is still there and the man unhurt, however hard it was hit: it
    // burns first. Within three more seconds it has exploded, which empties the Ref, and the blast
    // has reached him.
    Play(1);
    ASSERT_TRUE(barrel);
    EXPECT_EQ(health.currentHealth(), health.initialHealth);
    Play(3);
    EXPECT_FALSE(barrel);
    EXPECT_LT(health.currentHealth(), health.initialHealth);
}

} // namespace
