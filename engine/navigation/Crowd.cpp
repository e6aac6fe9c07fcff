#include "engine/navigation/Crowd.h"

#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourLocalBoundary.h>
#include <recastnavigation/DetourObstacleAvoidance.h>
#include <recastnavigation/DetourPathCorridor.h>

#include "engine/navigation/Ground.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr float LongestStep = 0.05f; // seconds
constexpr float Arrived = 0.1f;      // metres from the destination, where an agent comes to a halt
constexpr float Shoved = 0.15f;      // metres from where an agent arrived: pushed further away, it walks back
constexpr float SamePlace = 0.25f;   // metres; destinations closer together than this count as the same
constexpr float Storey = 1.5f;       // metres; agents further above or below aren't neighbours
constexpr float Sight = 12;          // distance up to which an agent avoids others, in radii
constexpr float Foresight = 10;      // distance up to which an agent looks for shortcuts, in metres
constexpr float Apartness = 2;       // how strongly an agent keeps away from others
constexpr float RightHand = 3;       // how strongly an agent keeps to the right of oncoming ones
constexpr float Grip = 3;            // how many times faster than usual a braking agent changes its velocity
constexpr float Patience = 0.5f;     // seconds without progress after which an agent stops avoiding others
constexpr float Berth = 1.1f;        // distance at which an agent goes round another, as a factor of both radii
constexpr int PushRounds = 4;        // rounds in each step that push overlapping agents apart
constexpr float PushShare = 0.7f;    // the part of an overlap that each round removes
constexpr int MostNeighbours = 6;
constexpr int MostWalls = 8;
constexpr int MostCorners = 4;

// Parameters of the library that chooses a velocity for each agent.
constexpr dtObstacleAvoidanceParams Weights{.velBias = 0.5f,
                                            .weightDesVel = 2,
                                            .weightCurVel = 0.75f,
                                            .weightSide = 0.75f,
                                            .weightToi = 2.5f,
                                            .horizTime = 2.5f,
                                            .gridSize = 33,
                                            .adaptiveDivs = 7,
                                            .adaptiveRings = 2,
                                            .adaptiveDepth = 3};

Vector3 Flat(const Vector3& vector) { return {vector.x, 0, vector.z}; }
Vector3 Read(const float* numbers) { return {numbers[0], numbers[1], numbers[2]}; }

} // namespace

// An agent's state while it moves.
struct Walker {
    explicit Walker(NavigationAgent& agent) : agent(agent) {
        if (!corridor.init(Ground::LongestWay + 1)) throw std::bad_alloc();
    }

    NavigationAgent& agent;
    dtPathCorridor corridor;
    dtLocalBoundary walls;
    Vector3 position;
    Vector3 velocity;
    Vector3 wish; // the velocity that it would take if it were alone
    Vector3 push;
    float blockedFor = 0;  // seconds
    bool squeezes = false; // blocked even longer: it passes through others
    bool arrived = false;
    Vector3 arrival;        // the position where it arrived
    bool settled = false;   // has reached its destination: if it is pushed away, it only steps back
    bool brakes = false;    // whether it slows down for its destination
    bool keptOut = false;   // it stopped short of its destination because another agent stands there
    bool pastStart = false; // it has reached the beginning of its link

    // What its object was like when the crowd last moved it.
    Vector3 seenPosition;
    uint32_t seenPlace = 0;
    uint32_t seenGround = 0;

    struct Neighbour {
        Walker* walker;
        float distance; // squared while FindNeighbours runs
    };
    Neighbour neighbours[MostNeighbours]; // the nearest first
    int neighbourCount = 0;

    void Meet(Walker& other, float distance) {
        int at = neighbourCount;
        if (at == MostNeighbours) {
            if (neighbours[--at].distance <= distance) return;
        } else {
            ++neighbourCount;
        }
        for (; at > 0 && neighbours[at - 1].distance > distance; --at) neighbours[at] = neighbours[at - 1];
        neighbours[at] = {&other, distance};
    }
    std::span<const Neighbour> others() const { return {neighbours, static_cast<size_t>(neighbourCount)}; }

    bool stands() const { return arrived || agent.stopped(); }
    bool holdsItsPlace() const { return stands() || settled; }
    float Reach(const Walker& other) const { return agent.radius + other.agent.radius; }
    float toDestination() const { return Flat(position - agent.destination()).length(); }
    bool nearDestination() const { return toDestination() < 2 * agent.radius; }

    void CountProgress(const Vector3& way, float seconds) {
        const bool blocked = Vector3::Dot(way, wish) < 0.2f * wish.squaredLength() * seconds;
        blockedFor = Math::Clamp(blockedFor + (blocked ? seconds : -seconds), 0.0f, 2 * Patience);
        squeezes = squeezes ? blockedFor > Patience : blockedFor >= 2 * Patience;
    }

    // How hard it is for others to push it away.
    float firmness() const { return agent.stopped() ? 100 : holdsItsPlace() ? 8 : 1; }

    // Two agents may overlap at their destinations if these are closer together than both radii. If the destinations
    // are the same, only one of the agents gets there.
    float BetweenDestinations(const Walker& other) const {
        return Flat(agent.destination() - other.agent.destination()).length();
    }
    bool SharesPlaceWith(const Walker& other) const {
        const float between = BetweenDestinations(other);
        return between >= SamePlace && between < Reach(other) && nearDestination() && other.nearDestination();
    }
    bool FindsPlaceTakenBy(const Walker& other) const {
        const bool isThere = other.arrived || other.toDestination() < Reach(other) + SamePlace;
        const auto turn = [](const Walker& walker) { return std::pair(walker.toDestination(), walker.agent.id()); };
        return BetweenDestinations(other) < SamePlace && isThere && turn(other) < turn(*this);
    }
    bool findsPlaceFree() const {
        return std::ranges::none_of(others(), [&](const Neighbour& each) { return FindsPlaceTakenBy(*each.walker); });
    }
    bool GivesWayTo(const Walker& other) const {
        return (other.holdsItsPlace() || agent.avoidancePriority >= other.agent.avoidancePriority) &&
               !SharesPlaceWith(other) && !FindsPlaceTakenBy(other);
    }
};

Crowd& Crowd::Current() {
    static auto* crowd = new Crowd; // never deleted: components may still leave it at exit
    return *crowd;
}

Crowd::Crowd()
    : ground_(Ground::Current()), avoidance_(dtAllocObstacleAvoidanceQuery(), &dtFreeObstacleAvoidanceQuery) {
    if (!avoidance_ || !avoidance_->init(MostNeighbours, MostWalls)) throw std::bad_alloc();
    World::Current().SetStage(Stage::Navigation, [] { Current().Run(Time::frameTime()); });
}

void Crowd::Enter(NavigationAgent& agent) {
    std::shared_ptr<Walker>& walker = *agent.walker_;
    if (!walker) walker = std::make_shared<Walker>(agent);
    walker->velocity = walker->wish = Vector3::Zero;
    walker->blockedFor = 0;
    walker->seenGround = 0;
    walkers_.push_back(walker.get());
}

void Crowd::Leave(NavigationAgent& agent) { std::erase(walkers_, agent.walker_->get()); }

void Crowd::Run(float seconds) {
    if (seconds <= 0 || walkers_.empty()) return;
    ground_.Now();
    for (Walker* walker : walkers_) Locate(*walker);
    const float steps = std::ceil(seconds / LongestStep);
    for (float i = 0; i < steps; ++i) Step(seconds / steps);
    for (Walker* walker : walkers_) Put(*walker, seconds);
}

// ---- The agents' objects ----

// Other code may have moved the object, or the ground may have changed.
void Crowd::Locate(Walker& walker) {
    if (walker.agent.link()) return;
    const Place& place = walker.agent.place();
    const bool sameGround = walker.seenGround == ground_.version();
    if (sameGround && walker.seenPlace == place.version()) return;
    walker.seenPlace = place.version();
    const Vector3 position = place.position();
    if (sameGround && position == walker.seenPosition) return;
    walker.seenPosition = position;
    Stand(walker, position);
}

void Crowd::Stand(Walker& walker, const Vector3& position) {
    NavigationAgent::State& state = *walker.agent.state_;
    const Ground::Spot spot = ground_.Nearest(position);
    state.onMesh = spot.polygon != 0;
    state.planned = false;
    walker.seenGround = ground_.version();
    walker.position = spot.point;
    walker.corridor.reset(spot.polygon, &spot.point.x);
    walker.walls.reset();
}

void Crowd::Put(Walker& walker, float seconds) {
    const NavigationAgent& agent = walker.agent;
    if (agent.link() ? !agent.crossesLinks : !agent.onMesh()) return;
    Place& place = agent.place();
    if (walker.position != walker.seenPosition) {
        place.setPosition(walker.position);
        walker.seenPosition = place.position();
    }
    const Vector3 heading = Flat(walker.velocity);
    if (agent.turns && heading != Vector3::Zero) {
        const Quaternion ahead = Quaternion::LookRotation(heading);
        place.setRotation(Quaternion::RotateTowards(place.rotation(), ahead, agent.turnSpeed * seconds));
    }
    walker.seenPlace = place.version();
}

// ---- A step ----

void Crowd::Step(float seconds) {
    afoot_.clear();
    for (Walker* walker : walkers_) {
        if (walker->agent.link()) {
            Cross(*walker, seconds);
        } else if (walker->agent.onMesh()) {
            afoot_.push_back(walker);
        }
    }
    FindNeighbours();
    for (Walker* walker : afoot_) {
        Plan(*walker);
        Steer(*walker, seconds);
    }
    for (Walker* walker : afoot_) Avoid(*walker);
    for (Walker* walker : afoot_) {
        walker->velocity = Vector3::MoveTowards(walker->velocity, walker->agent.desiredVelocity(),
                                                walker->agent.acceleration * (walker->brakes ? Grip : 1) * seconds);
        walker->position += walker->velocity * seconds;
    }
    PushApart();
    for (Walker* walker : afoot_) {
        const Vector3 before = Read(walker->corridor.getPos());
        const Vector3 wanted = walker->position;
        walker->corridor.movePosition(&wanted.x, ground_.Now(), &Ground::withLinks());
        walker->position = Read(walker->corridor.getPos());
        // At the edge of a polygon the library may lose track of the agent and return a point far away.
        if (Vector3::Distance(before, walker->position) > Vector3::Distance(before, wanted) + Shoved)
            Stand(*walker, wanted);
        walker->CountProgress(walker->position - before, seconds);
    }
}

void Crowd::FindNeighbours() {
    for (Walker* walker : afoot_) walker->neighbourCount = 0;
    for (size_t i = 0; i < afoot_.size(); ++i) {
        for (size_t j = i + 1; j < afoot_.size(); ++j) {
            Walker& one = *afoot_[i];
            Walker& other = *afoot_[j];
            const Vector3 between = other.position - one.position;
            const float distance = Flat(between).squaredLength();
            const float sight = Sight * Math::Max(one.agent.radius, other.agent.radius);
            if (distance > sight * sight || std::abs(between.y) > Storey) continue;
            one.Meet(other, distance);
            other.Meet(one, distance);
        }
    }
    for (Walker* walker : afoot_) {
        for (int i = 0; i < walker->neighbourCount; ++i) {
            walker->neighbours[i].distance = std::sqrt(walker->neighbours[i].distance);
        }
    }
}

void Crowd::Plan(Walker& walker) {
    NavigationAgent::State& state = *walker.agent.state_;
    if (std::exchange(state.planned, true)) return;
    const Ground::Spot here{walker.corridor.getFirstPoly(), walker.position};
    Ground::Spot end = state.target ? ground_.Nearest(*state.target) : Ground::Spot();
    walker.arrived = !end.polygon;
    walker.settled = walker.keptOut = false;
    walker.arrival = walker.position;
    if (walker.arrived) {
        walker.corridor.reset(here.polygon, &here.point.x);
        return;
    }
    state.destination = end.point;
    const std::span<const uint32_t> way = ground_.FindWay(here, end, Ground::withLinks());
    walker.corridor.setCorridor(&end.point.x, way.data(), static_cast<int>(way.size()));
}

void Crowd::Steer(Walker& walker, float seconds) {
    walker.wish = Vector3::Zero;
    walker.brakes = false;
    if (walker.arrived && Flat(walker.position - walker.arrival).length() > Shoved) walker.arrived = false;
    if (walker.keptOut && walker.findsPlaceFree()) walker.arrived = walker.keptOut = false;
    if (walker.stands()) return;
    dtNavMeshQuery* query = ground_.Now();
    Vector3 corners[MostCorners];
    unsigned char kinds[MostCorners];
    uint32_t polygons[MostCorners];
    const int count =
        walker.corridor.findCorners(&corners->x, kinds, polygons, MostCorners, query, &Ground::withLinks());
    const int last = count - 1;
    float rest = 0;
    for (int i = 0; i < count; ++i) rest += Flat(corners[i] - (i ? corners[i - 1] : walker.position)).length();
    if (count > 0 && kinds[last] & DT_STRAIGHTPATH_OFFMESH_CONNECTION && rest < walker.agent.radius) {
        EnterLink(walker, polygons[last]);
        return;
    }

    const NavigationAgent& agent = walker.agent;
    float speed = agent.speed;
    if (count == 0 || kinds[last] & DT_STRAIGHTPATH_END) {
        const bool isThere = rest < Arrived;
        for (const auto& [other, distance] : walker.others()) {
            if (walker.FindsPlaceTakenBy(*other)) rest = Math::Min(rest, distance - walker.Reach(*other));
        }
        walker.arrived = rest < Arrived;
        walker.keptOut = walker.arrived && !isThere;
        walker.settled |= isThere;
        walker.arrival = walker.position;
        if (walker.arrived) return;
        speed = Math::Min(speed, Math::Min(std::sqrt(2 * agent.acceleration * rest), rest / seconds));
        walker.brakes = speed < agent.speed; // without Grip it would circle its destination
    }
    walker.wish = Flat(corners[0] - walker.position).normalized() * speed;
    walker.corridor.optimizePathVisibility(&corners[std::min(last, 1)].x, Foresight, query, &Ground::withLinks());
}

// The direction that leads past the first agent in the way, on the nearer side that has ground; none if nobody stands
// there.
std::optional<Vector3> Crowd::WayRound(const Walker& walker, const Vector3& ahead, const Vector3& right) const {
    for (const auto& [other, distance] : walker.others()) {
        const Vector3 between = Flat(other->position - walker.position);
        const float aside = Vector3::Dot(between, right), reach = Berth * walker.Reach(*other);
        const float along = Vector3::Dot(between, ahead);
        const bool isInTheWay = along > 0 && along < walker.toDestination() && distance < 2 * reach;
        if (!isInTheWay || std::abs(aside) >= reach || !other->holdsItsPlace() || !walker.GivesWayTo(*other)) continue;
        for (const float side : {aside > 0 ? -reach : reach, aside > 0 ? reach : -reach}) {
            const Vector3 beside = other->position + right * side;
            if (ground_.LeadsStraight({walker.corridor.getFirstPoly(), walker.position}, beside))
                return Flat(beside - walker.position).normalized();
        }
    }
    return std::nullopt;
}

void Crowd::Avoid(Walker& walker) {
    Vector3& velocity = walker.agent.state_->desiredVelocity;
    velocity = walker.wish;
    if (velocity == Vector3::Zero || walker.blockedFor > Patience) return;
    const float speed = velocity.length();
    const float sight = Sight * walker.agent.radius;
    Vector3 ahead = velocity / speed;
    Vector3 right(ahead.z, 0, -ahead.x);
    if (const std::optional<Vector3> round = WayRound(walker, ahead, right)) {
        velocity = *round * speed;
        ahead = *round;
        right = {ahead.z, 0, -ahead.x};
    }
    avoidance_->reset();
    Vector3 apart;
    int count = 0;
    for (const auto& [other, distance] : walker.others()) {
        if (distance > sight || !walker.GivesWayTo(*other)) continue;
        avoidance_->addCircle(&other->position.x, other->agent.radius, &other->velocity.x, &other->wish.x);
        const float nearness = 1 - distance * distance / (sight * sight);
        const Vector3 between = Flat(other->position - walker.position);
        Vector3 away = between.normalized() * -Apartness;
        if (other->holdsItsPlace()) away = right * Vector3::Dot(away, right); // doesn't slow down those who pass by
        apart += away * nearness;
        const bool meets = Vector3::Dot(other->wish, ahead) < 0 && Vector3::Dot(between, ahead) > 0 &&
                           std::abs(Vector3::Dot(between, right)) < walker.Reach(*other);
        if (meets) apart += right * (RightHand * nearness);
        ++count;
    }
    if (count == 0) return;
    velocity = Vector3::ClampLength(velocity + apart / static_cast<float>(count), speed);

    if (Flat(walker.position - Read(walker.walls.getCenter())).length() > sight / 4) {
        walker.walls.update(walker.corridor.getFirstPoly(), &walker.position.x, sight, ground_.Now(),
                            &Ground::withLinks());
    }
    for (int i = 0; i < walker.walls.getSegmentCount(); ++i) {
        const float* wall = walker.walls.getSegment(i);
        if (dtTriArea2D(&walker.position.x, wall, wall + 3) >= 0) avoidance_->addSegment(wall, wall + 3);
    }
    Vector3 chosen;
    avoidance_->sampleVelocityAdaptive(&walker.position.x, walker.agent.radius, speed, &walker.velocity.x, &velocity.x,
                                       &chosen.x, &Weights);
    velocity = chosen;
}

void Crowd::PushApart() {
    for (int round = 0; round < PushRounds; ++round) {
        for (Walker* walker : afoot_) {
            walker->push = Vector3::Zero;
            int count = 0;
            for (const auto& [other, seen] : walker->others()) {
                const float reach = walker->Reach(*other);
                const Vector3 between = Flat(walker->position - other->position);
                const float distance = between.length();
                if (distance >= reach || walker->SharesPlaceWith(*other)) continue;
                if (walker->stands() && other->stands()) continue;
                if (walker->squeezes || other->squeezes) continue;
                // Two at the same point are pushed to opposite sides.
                const Vector3 way = distance > Math::ShortestLength          ? between / distance
                                    : walker->agent.id() < other->agent.id() ? Vector3::Right
                                                                             : Vector3::Left;
                const float share = other->firmness() / (other->firmness() + walker->firmness());
                walker->push += way * ((reach - distance) * PushShare * share);
                ++count;
            }
            if (count > 1) walker->push /= static_cast<float>(count);
        }
        for (Walker* walker : afoot_) walker->position += walker->push;
    }
}

// ---- Links ----

void Crowd::EnterLink(Walker& walker, uint32_t polygon) {
    NavigationAgent::State& state = *walker.agent.state_;
    LinkCrossing link{ground_.KindOfLink(polygon), {}, {}};
    uint32_t polygons[2];
    if (!walker.corridor.moveOverOffmeshConnection(polygon, polygons, &link.start.x, &link.end.x, ground_.Now()))
        return;
    state.link = link;
    walker.pastStart = false;
    walker.velocity = Vector3::Zero;
    walker.seenGround = 0; // makes Locate look for the ground again after the link
}

void Crowd::Cross(Walker& walker, float seconds) {
    NavigationAgent& agent = walker.agent;
    agent.state_->desiredVelocity = Vector3::Zero;
    if (!agent.crossesLinks || agent.stopped()) return;
    const Vector3 goal = walker.pastStart ? agent.link()->end : agent.link()->start;
    walker.velocity = (goal - walker.position).normalized() * agent.speed;
    agent.state_->desiredVelocity = walker.velocity;
    walker.position = Vector3::MoveTowards(walker.position, goal, agent.speed * seconds);
    if (walker.position != goal) return;
    if (std::exchange(walker.pastStart, true)) {
        agent.state_->link.reset();
        Stand(walker, goal);
    }
}

} // namespace Engine
