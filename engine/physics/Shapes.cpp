/*
 * Makes Bullet's shapes for the colliders and tests rays and balls against them, in the space of
 * the shape. Boxes, balls and capsules are solved by formulas, meshes by their triangles, which
 * all shapes of one mesh share. Enters and Reaches choose the test by Bullet's shape type and cast
 * to the types defined here, so mesh shapes must come from Surface. A ray test takes the allowed
 * length in `distance` and lowers it on a hit, so that of several tests in a row the nearest wins.
 */
#include "engine/physics/Shapes.h"

#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletCollisionCommon.h>

#include "engine/math/Math.h"
#include "engine/picture/Mesh.h"

namespace Engine::Shapes {

namespace {

Vector3 Convert(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
btVector3 Convert(const Vector3& vector) { return {vector.x, vector.y, vector.z}; }
bool IsFlat(const btVector3& scale) { return scale.x() == 0 || scale.y() == 0 || scale.z() == 0; }

// The triangles of a mesh, shared by all colliders that have it.
struct Triangles {
    explicit Triangles(const Mesh& from) : version(from.version()) {
        for (size_t part = 0; part < from.partCount(); ++part) {
            const std::vector<uint32_t>& corners = from.triangles(part);
            for (size_t i = 0; i < corners.size(); i += 3) {
                const auto corner = [&](size_t at) { return Convert(from.vertices()[corners[at]]); };
                mesh.addTriangle(corner(i), corner(i + 1), corner(i + 2));
            }
        }
        // Leaves `tree` empty, which Surface takes as a sign that there is nothing to hit.
        if (mesh.getNumTriangles() == 0) return;
        // The tree keeps a pointer to `mesh`, so the triangles must be complete by now and this
        // object must stay where it is.
        tree.emplace(&mesh, true);
        btConvexHullShape all;
        // `false` puts off the new bounding box that each point would cause. Optimizing then drops
        // the points inside the hull.
        for (const Vector3& vertex : from.vertices()) all.addPoint(Convert(vertex), false);
        all.optimizeConvexHull();
        hull.assign(all.getUnscaledPoints(), all.getUnscaledPoints() + all.getNumPoints());
    }

    // The map holds weak pointers, so the shapes alone keep the triangles alive. When the mesh has
    // a new version, older shapes go on with their old triangles until they are made again.
    static std::shared_ptr<Triangles> Of(const Mesh& mesh) {
        static std::map<int, std::weak_ptr<Triangles>> all;
        std::shared_ptr<Triangles> triangles = all[mesh.id()].lock();
        if (!triangles || triangles->version != mesh.version()) {
            // Also removes the empty entry that the lookup above may have made.
            std::erase_if(all, [](const auto& entry) { return entry.second.expired(); });
            triangles = std::make_shared<Triangles>(mesh);
            all[mesh.id()] = triangles;
        }
        return triangles;
    }

    uint32_t version;
    btTriangleMesh mesh;
    std::optional<btBvhTriangleMeshShape> tree;
    std::vector<btVector3> hull;
};

// Owns a share of the triangles, as its base only points to their tree.
struct OpenSurface : btScaledBvhTriangleMeshShape {
    // The base is built first, so `from` still holds the triangles when their tree is taken, and
    // is moved from afterwards.
    OpenSurface(std::shared_ptr<Triangles> from, const btVector3& scale)
        : btScaledBvhTriangleMeshShape(&*from->tree, scale), triangles(std::move(from)) {}
    std::shared_ptr<Triangles> triangles;
};

struct WrappedSurface : btConvexHullShape {
    WrappedSurface(std::shared_ptr<Triangles> from, const btVector3& scale) : triangles(std::move(from)) {
        // The scale goes into the points themselves, not into Bullet's local scaling; `size` keeps
        // it for rays, which need it to get back to the mesh's space.
        for (const btVector3& point : triangles->hull) addPoint(point * scale, false);
        recalcLocalAabb();
        // The margin lies around the points, and Bullet's usual 0.04 would thicken the hull more.
        setMargin(0.01f);
        size = scale;
    }
    std::shared_ptr<Triangles> triangles;
    btVector3 size;
};

bool EntersSurface(const Vector3& from, const Vector3& direction, btBvhTriangleMeshShape& tree, const btVector3& scale,
                   float& distance, Vector3& normal) {
    struct Front : btTriangleRaycastCallback {
        Front(const btVector3& from, const btVector3& to) : btTriangleRaycastCallback(from, to, kF_FilterBackfaces) {}
        // Bullet takes the returned fraction as its new limit, so the last triangle reported is
        // the nearest.
        btScalar reportHit(const btVector3& towards, btScalar fraction, int, int) override {
            normal = towards;
            return fraction;
        }
        btVector3 normal;
    };
    // The tree knows the mesh without its scale, so the ray is brought there instead. Fractions of
    // the ray stay the same: 0.25 of a length of 10 is a hit at 2.5. No scale can be 0 here, since
    // Surface makes an empty shape then.
    const btVector3 start = Convert(from) / scale;
    const btVector3 end = Convert(from + direction * distance) / scale;
    Front front(start, end);
    tree.performRaycast(&front, start, end);
    if (front.m_hitFraction >= 1) return false;
    distance *= front.m_hitFraction;
    // Normals scale inversely: with scale (2, 1, 1), one along (1, 1, 0) turns towards (0.5, 1,
    // 0).
    normal = Convert((front.normal / scale).normalized());
    return true;
}

// Takes the nearest point on the three edges, unless the point lies straight above or below the
// triangle; then the distance to its plane counts.
float SquaredDistanceToTriangle(const btVector3& point, const btVector3* corners) {
    const btVector3 normal = (corners[1] - corners[0]).cross(corners[2] - corners[0]);
    float least = Math::Infinity;
    bool above = true;
    for (int i = 0; i < 3; ++i) {
        const btVector3 edge = corners[(i + 1) % 3] - corners[i];
        const btVector3 offset = point - corners[i];
        if (normal.dot(edge.cross(offset)) < 0) above = false;
        // Clamping keeps to the edge between its corners, and the small minimum avoids dividing by
        // 0 when two corners coincide.
        const float along = Math::Clamp01(edge.dot(offset) / Math::Max(edge.length2(), 1e-12f));
        least = Math::Min(least, offset.distance2(edge * along));
    }
    // A triangle without area has a zero normal, which leaves `above` true and can't be divided
    // by.
    if (!above || normal.length2() == 0) return least;
    const float height = normal.dot(point - corners[0]);
    // The normal isn't of length 1, so its square is divided out. For corners (0, 0, 0), (2, 0,
    // 0), (0, 2, 0) and point (0.5, 0.5, 3), that is 12 * 12 / 16 = 9.
    return height * height / normal.length2();
}

bool ReachesSurface(const btVector3& center, float radius, const btConcaveShape& surface) {
    struct Search : btTriangleCallback {
        void processTriangle(btVector3* corners, int, int) override {
            found = found || SquaredDistanceToTriangle(center, corners) <= squaredRadius;
        }
        btVector3 center;
        float squaredRadius = 0;
        bool found = false;
    } search;
    search.center = center;
    search.squaredRadius = radius * radius;
    const btVector3 reach(radius, radius, radius);
    // Bullet picks triangles by boxes, so some lie beyond the radius and need the exact test.
    surface.processAllTriangles(&search, center - reach, center + reach);
    return search.found;
}

// Between each two opposite faces lies a slab. The ray enters the box where it enters the last of the three slabs. If
// that lies behind its start, it doesn't enter: it began inside, or leads away.
bool EntersBox(const Vector3& from, const Vector3& direction, const Vector3& half, float& distance, Vector3& normal) {
    float enter = -Math::Infinity;
    float leave = Math::Infinity;
    int face = 0;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to this slab, the ray is either outside it for good or not limited by it.
        if (direction[axis] == 0) {
            if (std::abs(from[axis]) > half[axis]) return false;
            continue;
        }
        const float side = Math::Sign(direction[axis]);
        // The near face is the one against the direction: from -5 along +1 with half 1, the ray
        // enters at 4 and leaves at 6.
        const float near = (-side * half[axis] - from[axis]) / direction[axis];
        if (near > enter) {
            enter = near;
            face = axis;
        }
        leave = Math::Min(leave, (side * half[axis] - from[axis]) / direction[axis]);
    }
    // If it leaves one slab before it has entered another, the ray misses the box.
    if (enter < 0 || enter > leave || enter >= distance) return false;
    distance = enter;
    normal = Vector3::Zero;
    normal[face] = -Math::Sign(direction[face]);
    return true;
}

bool EntersBall(const Vector3& from, const Vector3& direction, const Vector3& center, float radius, float& distance,
                Vector3& normal) {
    const Vector3 offset = from - center;
    const float along = Vector3::Dot(offset, direction);
    const Vector3 nearest = offset - direction * along; // from the centre to the ray's line: exact even from far away
    // The square of half the chord. From (-5, 0.6, 0) along x with radius 1 it is 0.64, so the ray
    // enters at 5 - 0.8 = 4.2.
    const float depth = radius * radius - nearest.squaredLength();
    if (depth < 0 || offset.squaredLength() < radius * radius) return false;
    const float enter = -along - std::sqrt(depth);
    // Below 0 the ball lies behind the start.
    if (enter < 0 || enter >= distance) return false;
    distance = enter;
    normal = (offset + direction * enter).normalized();
    return true;
}

bool EntersCapsule(const Vector3& from, const Vector3& direction, const btCapsuleShape& capsule, float& distance,
                   Vector3& normal) {
    const int axis = capsule.getUpAxis();
    const float radius = capsule.getRadius();
    const float half = capsule.getHalfHeight();
    Vector3 spine;
    // The point of the middle line nearest to the start tells whether the ray begins inside.
    spine[axis] = Math::Clamp(from[axis], -half, half);
    if ((from - spine).squaredLength() < radius * radius) return false;

    // First the side, as if the capsule were an endless cylinder.
    Vector3 flatFrom = from;
    Vector3 flatDirection = direction;
    flatFrom[axis] = flatDirection[axis] = 0;
    const float speed = flatDirection.length();
    if (speed > 0) {
        float flatDistance = Math::Infinity;
        Vector3 flatNormal;
        if (EntersBall(flatFrom, flatDirection / speed, Vector3::Zero, radius, flatDistance, flatNormal)) {
            // The flat ray is shorter by `speed`. Along (0.6, 0.8, 0) with axis y, a flat distance
            // of 3 is 5 on the real ray.
            const float enter = flatDistance / speed;
            if (std::abs(from[axis] + direction[axis] * enter) <= half) {
                // The capsule lies within the endless cylinder, so no end can be hit before this
                // point.
                if (enter >= distance) return false;
                distance = enter;
                normal = flatNormal;
                return true;
            }
        }
    }
    spine[axis] = half;
    const bool one = EntersBall(from, direction, spine, radius, distance, normal);
    // The second ball is tested even after a hit on the first, and wins only if it is nearer.
    return EntersBall(from, direction, -spine, radius, distance, normal) || one;
}

} // namespace

std::shared_ptr<btCollisionShape> Box(const Vector3& size) {
    return std::make_shared<btBoxShape>((Convert(size) / 2).absolute()); // a scale may be negative
}

std::shared_ptr<btCollisionShape> Sphere(float radius) { return std::make_shared<btSphereShape>(radius); }

// Bullet's height leaves out the round ends: radius 0.5 and half length 0.5 pass 1 for a capsule
// that is 2 high.
std::shared_ptr<btCollisionShape> Capsule(float radius, float halfLength, int axis) {
    if (axis == 0) return std::make_shared<btCapsuleShapeX>(radius, 2 * halfLength);
    if (axis == 1) return std::make_shared<btCapsuleShape>(radius, 2 * halfLength);
    return std::make_shared<btCapsuleShapeZ>(radius, 2 * halfLength);
}

std::shared_ptr<btCollisionShape> Surface(const Mesh* mesh, const Vector3& scale, bool wrapped) {
    const btVector3 size = Convert(scale);
    const std::shared_ptr<Triangles> triangles = mesh && !IsFlat(size) ? Triangles::Of(*mesh) : nullptr;
    // Enters and Reaches answer false for an empty shape.
    if (!triangles || !triangles->tree) return std::make_shared<btEmptyShape>();
    if (wrapped) return std::make_shared<WrappedSurface>(triangles, size);
    return std::make_shared<OpenSurface>(triangles, size);
}

bool Enters(const Vector3& from, const Vector3& direction, const btCollisionShape& shape, float& distance,
            Vector3& normal) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE: {
            const auto& box = static_cast<const btBoxShape&>(shape);
            // With the margin these are the full half extents, as Bullet takes the margin off
            // inside the box.
            return EntersBox(from, direction, Convert(box.getHalfExtentsWithMargin()), distance, normal);
        }
        case SPHERE_SHAPE_PROXYTYPE: {
            const float radius = static_cast<const btSphereShape&>(shape).getRadius();
            return EntersBall(from, direction, Vector3::Zero, radius, distance, normal);
        }
        case CAPSULE_SHAPE_PROXYTYPE:
            return EntersCapsule(from, direction, static_cast<const btCapsuleShape&>(shape), distance, normal);
        case SCALED_TRIANGLE_MESH_SHAPE_PROXYTYPE: {
            const auto& surface = static_cast<const OpenSurface&>(shape);
            return EntersSurface(from, direction, *surface.triangles->tree, surface.getLocalScaling(), distance,
                                 normal);
        }
        case CONVEX_HULL_SHAPE_PROXYTYPE: {
            const auto& surface = static_cast<const WrappedSurface&>(shape);
            // Rays go to the triangles even though contacts use the hull.
            return EntersSurface(from, direction, *surface.triangles->tree, surface.size, distance, normal);
        }
        default:
            return false;
    }
}

bool Reaches(const Vector3& center, float radius, const btCollisionShape& shape) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE: {
            const Vector3 half = Convert(static_cast<const btBoxShape&>(shape).getHalfExtentsWithMargin());
            // Clamping the centre into the box gives its nearest point; from inside, that is the
            // centre itself, at distance 0.
            const Vector3 nearest = Vector3::Max(-half, Vector3::Min(center, half));
            return (center - nearest).squaredLength() <= radius * radius;
        }
        case SPHERE_SHAPE_PROXYTYPE: {
            const float reach = radius + static_cast<const btSphereShape&>(shape).getRadius();
            return center.squaredLength() <= reach * reach;
        }
        case CAPSULE_SHAPE_PROXYTYPE: {
            const auto& capsule = static_cast<const btCapsuleShape&>(shape);
            const float half = capsule.getHalfHeight();
            Vector3 spine;
            spine[capsule.getUpAxis()] = Math::Clamp(center[capsule.getUpAxis()], -half, half);
            const float reach = radius + capsule.getRadius();
            return (center - spine).squaredLength() <= reach * reach;
        }
        // Only the triangles count: a ball floating inside a closed mesh isn't found, while one
        // inside a hull is.
        case SCALED_TRIANGLE_MESH_SHAPE_PROXYTYPE:
            return ReachesSurface(Convert(center), radius, static_cast<const OpenSurface&>(shape));
        case CONVEX_HULL_SHAPE_PROXYTYPE: {
            btGjkEpaSolver2::sResults result;
            const btTransform& here = btTransform::getIdentity();
            // The distance is negative when ball and hull overlap.
            return btGjkEpaSolver2::SignedDistance(Convert(center), radius, &static_cast<const btConvexShape&>(shape),
                                                   here, result) <= 0;
        }
        default:
            return false;
    }
}

void MeasureCore(const btCollisionShape& shape, Vector3& middle, float& radius) {
    middle = Vector3::Zero;
    radius = 0;
    // An open surface has no inside, so its radius stays 0.
    if (!shape.isConvex()) return;
    btVector3 center(0, 0, 0);
    if (shape.getShapeType() == CONVEX_HULL_SHAPE_PROXYTYPE) {
        const auto& hull = static_cast<const btConvexHullShape&>(shape);
        // The mean of the corners can't lie outside a convex hull. The other convex shapes made
        // here are centred on 0.
        for (int i = 0; i < hull.getNumPoints(); ++i) center += hull.getScaledPoint(i) / hull.getNumPoints();
        middle = Convert(center);
    }
    // The least distance from the centre to the surface, measured along the axes and halfway between them.
    radius = Math::Infinity;
    for (int side = 0; side < 27; ++side) {
        // The digits of `side` to base 3 give the axes: 5 becomes (1, 0, -1), and 13 is the zero
        // vector, which is skipped.
        const btVector3 direction(side % 3 - 1, side / 3 % 3 - 1, side / 9 - 1);
        if (direction.isZero()) continue;
        const btVector3 end = static_cast<const btConvexShape&>(shape).localGetSupportingVertex(direction);
        // Measures to the plane that touches the shape in this direction. A box with half extents
        // (1, 2, 3) ends up with 1.
        radius = Math::Min(radius, (end - center).dot(direction.normalized()));
    }
    radius = Math::Max(radius, 0.001f); // a mesh may be flat
}

} // namespace Engine::Shapes
