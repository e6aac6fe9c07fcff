// The navigation mesh that all agents walk on.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/navigation/GroundBake.h"
#include "engine/navigation/NavigationPath.h"

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace Engine {

class NavigationLink;
class NavigationObstacle;
class NavigationSurface;

// Surfaces, links and obstacles register here while they are enabled. Changes are applied when the mesh is next needed.
class Ground {
public:
    static Ground& Current();

    void Enter(NavigationSurface& surface);
    void Leave(NavigationSurface& surface);
    void Enter(NavigationLink& link);
    void Leave(NavigationLink& link);
    void Enter(NavigationObstacle& obstacle);
    void Leave(NavigationObstacle& obstacle);
    void NoteObstacles() { obstaclesChanged_ = true; }

    // The mesh with all changes applied; null while there is nothing to walk on. Numbers of polygons are valid only as
    // long as version() stays the same.
    dtNavMeshQuery* Now();
    uint32_t version() const { return version_; }
    LinkKind KindOfLink(uint32_t polygon) const;

    static const dtQueryFilter& onFoot();
    static const dtQueryFilter& withLinks();

    // A point on the mesh.
    struct Spot {
        uint32_t polygon = 0; // 0: there is none
        Vector3 point;
    };
    Spot Nearest(const Vector3& point, const Vector3& reach = {1, 2, 1});
    bool LeadsStraight(const Spot& from, const Vector3& to) const; // without leaving the mesh on the way

    static constexpr int LongestWay = 512; // in polygons

    // Returns the polygons on the way, which the next call overwrites. If the target can't be reached, `to` becomes the
    // point where the way ends.
    std::span<const uint32_t> FindWay(const Spot& from, Spot& to, const dtQueryFilter& filter) const;
    void FindPath(const Vector3& from, const Vector3& to, const dtQueryFilter& filter, NavigationPath& path);

private:
    Ground() = default;

    void Bake();
    void Dig();
    std::vector<GroundHole> FindHoles() const; // for the obstacles as they stand now
    void PutTile(int column, int row);

    std::vector<NavigationSurface*> surfaces_;
    std::vector<NavigationLink*> links_;
    std::vector<NavigationObstacle*> obstacles_;
    bool surfacesChanged_ = false;
    bool linksChanged_ = false;
    bool obstaclesChanged_ = false;
    uint32_t version_ = 0;

    std::shared_ptr<GroundBake> bake_;
    std::shared_ptr<dtNavMesh> mesh_;
    std::shared_ptr<dtNavMeshQuery> query_;
    std::vector<GroundLink> ways_;
    std::vector<GroundHole> holes_;
};

} // namespace Engine
