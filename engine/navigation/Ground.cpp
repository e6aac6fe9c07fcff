/*
 * Keeps one Detour mesh in step with the enabled surfaces, links and obstacles, and answers
 * questions about ways on it. Entering and leaving only set flags. Now() does the work, either
 * through Bake(), which makes the whole mesh again, or through Dig(), which replaces just the
 * tiles near changed obstacles. Nearest() goes through Now(), while LeadsStraight(), FindWay() and
 * KindOfLink() use the mesh as it stands. So callers get their spots from Nearest() first, and use
 * them before the mesh changes again.
 */
#include "engine/navigation/Ground.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/navigation/NavigationLink.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/objects/Object.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/MeshBuilder.h"

namespace Engine {

namespace {

// When a search runs out of these nodes, Detour returns the way to the best polygon it has found
// so far.
constexpr int SearchNodes = 4096;
constexpr float MovedHole = 0.05f; // in metres; smaller movements of obstacles are ignored

dtQueryFilter MakeFilter(unsigned short ways) {
    dtQueryFilter filter;
    filter.setIncludeFlags(ways);
    return filter;
}

// The shape is in the collider's own space; AddTriangles() moves it into the world. A mesh
// collider without a mesh, or another kind of collider, adds nothing to the builder.
Mesh ShapeOf(const Collider& collider) {
    Mesh shape;
    MeshBuilder builder;
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        builder.position = box->center();
        builder.AddBox(box->size());
    } else if (const auto* sphere = dynamic_cast<const SphereCollider*>(&collider)) {
        builder.position = sphere->center();
        builder.AddSphere(sphere->radius());
    } else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) {
        builder.position = capsule->center();
        // The capsule is built along the y axis, so axis 1 needs no turn. Turning it about the z
        // axis lays it along x, and turning it about the x axis lays it along z.
        if (capsule->axis() != 1) {
            builder.rotation = Quaternion::AngleAxis(90, capsule->axis() == 0 ? Vector3::Forward : Vector3::Right);
        }
        builder.AddCapsule(capsule->radius(), capsule->height());
    } else if (const auto* surface = dynamic_cast<const MeshCollider*>(&collider)) {
        if (surface->mesh()) return *surface->mesh();
    }
    builder.Build(shape);
    return shape;
}

void AddTriangles(const Collider& collider, GroundSource& source) {
    const Mesh shape = ShapeOf(collider);
    const Matrix4& toWorld = collider.place().toWorld();
    // Corners count from the first vertex of their own shape, so they are shifted by the points
    // already gathered. With 24 floats in the list, this is 8, and corner 2 becomes 10.
    const int first = static_cast<int>(source.vertices.size() / 3);
    for (const Vector3& vertex : shape.vertices()) {
        const Vector3 point = toWorld.TransformPoint(vertex);
        source.vertices.insert(source.vertices.end(), {point.x, point.y, point.z});
    }
    for (size_t part = 0; part < shape.partCount(); ++part) {
        for (const uint32_t corner : shape.triangles(part)) {
            source.triangles.push_back(first + static_cast<int>(corner));
        }
    }
}

GroundSource Gather(const std::vector<NavigationSurface*>& surfaces) {
    GroundSource source;
    if (surfaces.empty()) return source;
    // The surface that registered first sets the agents' measures for the whole mesh; those of the
    // others are not read.
    source.agentRadius = surfaces[0]->agentRadius;
    source.agentHeight = surfaces[0]->agentHeight;
    source.stepHeight = surfaces[0]->stepHeight;
    source.slope = surfaces[0]->slope;
    for (const NavigationSurface* surface : surfaces) {
        for (const Collider* collider : surface->object().FindAllBelow<Collider>()) {
            const bool stands = collider->running() && !collider->trigger() && !collider->body() &&
                                !dynamic_cast<const CharacterBody*>(collider);
            if (stands) AddTriangles(*collider, source);
        }
    }
    return source;
}

// Agents are planned as points, so the hole grows sideways by their radius. It grows downwards by
// their height, because ground that close beneath the obstacle leaves no room to stand. With its
// middle at 1, a height of 2 and agents 2 high, it reaches from -2 to 2. Only the turn about the y
// axis is used, which keeps the prism upright.
GroundHole HoleOf(const NavigationObstacle& obstacle, const GroundSource& source) {
    const Place& place = obstacle.place();
    const Vector3 middle = place.PointToWorld(obstacle.center);
    const Vector3 half = Vector3::Scale(obstacle.size, place.scale()) * 0.5f;
    const Quaternion turn = Quaternion::Euler(0, place.eulerAngles().y, 0);
    const float x = std::abs(half.x) + source.agentRadius;
    const float z = std::abs(half.z) + source.agentRadius;
    GroundHole hole;
    // The corners go around the rectangle in order, as Recast expects of a polygon.
    const Vector3 corners[] = {{-x, 0, -z}, {-x, 0, z}, {x, 0, z}, {x, 0, -z}};
    for (int i = 0; i < 4; ++i) hole.corners[i] = middle + turn * corners[i];
    hole.bottom = middle.y - std::abs(half.y) - source.agentHeight;
    hole.top = middle.y + std::abs(half.y);
    return hole;
}

// Corners are compared by their index, so a square obstacle turned by 90 degrees counts as moved,
// although it covers the same ground.
bool AreNear(const GroundHole& a, const GroundHole& b) {
    float furthest = Math::Max(std::abs(a.bottom - b.bottom), std::abs(a.top - b.top));
    for (int i = 0; i < 4; ++i) furthest = Math::Max(furthest, Vector3::Distance(a.corners[i], b.corners[i]));
    return furthest < MovedHole;
}

const GroundHole* FindNear(const std::vector<GroundHole>& holes, const GroundHole& hole) {
    for (const GroundHole& each : holes) {
        if (AreNear(each, hole)) return &each;
    }
    return nullptr;
}

} // namespace

Ground& Ground::Current() {
    static auto* ground = new Ground; // never deleted: components may still leave it at exit
    return *ground;
}

const dtQueryFilter& Ground::onFoot() {
    static const dtQueryFilter filter = MakeFilter(WalkedWay);
    return filter;
}

const dtQueryFilter& Ground::withLinks() {
    static const dtQueryFilter filter = MakeFilter(WalkedWay | LinkedWay);
    return filter;
}

// ---- Surfaces, links and obstacles ----

void Ground::Enter(NavigationSurface& surface) {
    surfaces_.push_back(&surface);
    surfacesChanged_ = true;
}

void Ground::Leave(NavigationSurface& surface) {
    std::erase(surfaces_, &surface);
    surfacesChanged_ = true;
}

void Ground::Enter(NavigationLink& link) {
    links_.push_back(&link);
    linksChanged_ = true;
}

void Ground::Leave(NavigationLink& link) {
    std::erase(links_, &link);
    linksChanged_ = true;
}

void Ground::Enter(NavigationObstacle& obstacle) {
    obstacles_.push_back(&obstacle);
    NoteObstacles();
}

void Ground::Leave(NavigationObstacle& obstacle) {
    std::erase(obstacles_, &obstacle);
    NoteObstacles();
}

dtNavMeshQuery* Ground::Now() {
    // Bake() also finds the holes and clears all three flags, so changed obstacles need no extra
    // step after it.
    if (surfacesChanged_ || linksChanged_) {
        Bake();
    } else if (obstaclesChanged_) {
        Dig();
    }
    return query_.get();
}

void Ground::Bake() {
    // If only links changed, the old bake is kept, since links are added later, when the tiles are
    // made.
    if (surfacesChanged_) {
        GroundSource source = Gather(surfaces_);
        bake_ = source.triangles.empty() ? nullptr : GroundBake::Of(std::move(source));
    }
    // Cleared before the early return, so that empty ground isn't gathered again on every call of
    // Now().
    surfacesChanged_ = linksChanged_ = obstaclesChanged_ = false;
    ++version_;
    // The query refers to the mesh, so it goes first. Pointers from earlier calls of Now() are
    // invalid from here on.
    query_.reset();
    mesh_.reset();
    ways_.clear();
    holes_.clear();
    if (!bake_) return;

    for (const NavigationLink* link : links_) {
        const Place& place = link->place();
        // The index in this list is the number that MakeTile() stores with the link, and
        // KindOfLink() looks it up here. So the list has to keep its order for as long as the mesh
        // lives.
        ways_.push_back({place.PointToWorld(link->start), place.PointToWorld(link->end), link->bothWays, link->kind});
    }
    holes_ = FindHoles();
    const dtNavMeshParams params = bake_->params();
    mesh_ = {dtAllocNavMesh(), &dtFreeNavMesh};
    query_ = {dtAllocNavMeshQuery(), &dtFreeNavMeshQuery};
    if (!mesh_ || !query_ || dtStatusFailed(mesh_->init(&params)) ||
        dtStatusFailed(query_->init(mesh_.get(), SearchNodes))) {
        throw std::bad_alloc();
    }
    for (int row = 0; row < bake_->rows(); ++row) {
        for (int column = 0; column < bake_->columns(); ++column) PutTile(column, row);
    }
}

void Ground::Dig() {
    obstaclesChanged_ = false;
    if (!bake_) return;
    // FindHoles() runs before the exchange, so it still sees the old holes.
    const std::vector<GroundHole> before = std::exchange(holes_, FindHoles());
    std::vector<GroundHole> changes;
    const auto compare = [&](const std::vector<GroundHole>& some, const std::vector<GroundHole>& others) {
        for (const GroundHole& hole : some) {
            if (!FindNear(others, hole)) changes.push_back(hole);
        }
    };
    // A moved obstacle shows up in both passes: its new hole has no match among the old ones, and
    // its old hole none among the new. Both places need new tiles, one to be cut and one to be
    // filled.
    compare(holes_, before);
    compare(before, holes_);
    // The version stays the same here, so polygon numbers that callers hold remain valid.
    if (changes.empty()) return;
    ++version_;
    for (int row = 0; row < bake_->rows(); ++row) {
        for (int column = 0; column < bake_->columns(); ++column) {
            const auto reaches = [&](const GroundHole& hole) { return bake_->Reaches(hole, column, row); };
            if (std::any_of(changes.begin(), changes.end(), reaches)) PutTile(column, row);
        }
    }
}

std::vector<GroundHole> Ground::FindHoles() const {
    std::vector<GroundHole> holes;
    for (const NavigationObstacle* obstacle : obstacles_) {
        if (!obstacle->carving()) continue;
        const GroundHole hole = HoleOf(*obstacle, bake_->source());
        // A hole that hardly moved keeps its old position, so that small movements add up. After
        // 0.03 m the old hole stays; after another 0.03 m the distance to it is 0.06 m, and the
        // hole is cut anew.
        const GroundHole* known = FindNear(holes_, hole);
        holes.push_back(known ? *known : hole);
    }
    return holes;
}

void Ground::PutTile(int column, int row) {
    // Detour refuses a tile where there already is one, so the old one goes first. Where there is
    // none, the reference is 0 and nothing is removed.
    mesh_->removeTile(mesh_->getTileRefAt(column, row, 0), nullptr, nullptr);
    const GroundBake::TileData data = bake_->MakeTile(column, row, holes_, ways_);
    // Detour takes over the bytes and frees them together with the tile. Without bytes the place
    // stays empty.
    if (data.bytes && dtStatusFailed(mesh_->addTile(data.bytes, data.size, DT_TILE_FREE_DATA, 0, nullptr))) {
        throw std::bad_alloc();
    }
}

// ---- Queries ----

LinkKind Ground::KindOfLink(uint32_t polygon) const {
    // The polygon must be a link in the current mesh; Detour returns null for one that is walked
    // on.
    return ways_[mesh_->getOffMeshConnectionByRef(polygon)->userId].kind;
}

Ground::Spot Ground::Nearest(const Vector3& point, const Vector3& reach) {
    Spot spot;
    if (const dtNavMeshQuery* query = Now()) {
        // The reach counts in both directions: by default 1 to each side, and 2 up and 2 down. If
        // no polygon is found there, the number stays 0.
        query->findNearestPoly(&point.x, &reach.x, &onFoot(), &spot.polygon, &spot.point.x);
    }
    return spot;
}

bool Ground::LeadsStraight(const Spot& from, const Vector3& to) const {
    float share = 0; // of the way, where it meets an edge; above 1: it meets none
    Vector3 edge;
    // Detour ignores the height of the target here, so a clear way doesn't prove that it ends on
    // the target's floor.
    query_->raycast(from.polygon, &from.point.x, &to.x, &onFoot(), &share, &edge.x, nullptr, nullptr, 0);
    return share > 1;
}

std::span<const uint32_t> Ground::FindWay(const Spot& from, Spot& to, const dtQueryFilter& filter) const {
    static uint32_t way[LongestWay];
    int count = 0;
    query_->findPath(from.polygon, to.polygon, &from.point.x, &to.point.x, &filter, way, &count, LongestWay);
    // The last polygon is another one if the target can't be reached, if the nodes ran out, or if
    // the way is longer than LongestWay. The end then moves to the point of that polygon closest
    // to the target.
    if (count > 0 && way[count - 1] != to.polygon) {
        const Vector3 target = to.point;
        to.polygon = way[count - 1];
        query_->closestPointOnPoly(to.polygon, &target.x, &to.point.x, nullptr);
    }
    return {way, static_cast<size_t>(count)};
}

void Ground::FindPath(const Vector3& from, const Vector3& to, const dtQueryFilter& filter, NavigationPath& path) {
    path.status = PathStatus::None;
    path.corners.clear();
    const Spot start = Nearest(from);
    // The first call has applied all changes, so this one doesn't replace the mesh under the
    // start.
    const Spot target = Nearest(to);
    if (!start.polygon || !target.polygon) return;
    Spot end = target;
    const std::span<const uint32_t> way = FindWay(start, end, filter);
    // Detour writes the corners straight into the vector, three floats each, so it needs its full
    // length before the call and is cut to the real count afterwards.
    path.corners.resize(LongestWay);
    int count = 0;
    query_->findStraightPath(&start.point.x, &end.point.x, way.data(), static_cast<int>(way.size()), &path.corners[0].x,
                             nullptr, nullptr, &count, LongestWay);
    path.corners.resize(static_cast<size_t>(count));
    if (count > 0) path.status = end.polygon == target.polygon ? PathStatus::Complete : PathStatus::Partial;
}

} // namespace Engine
