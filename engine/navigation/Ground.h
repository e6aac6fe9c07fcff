// What all agents walk on.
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

// Surfaces, links and obstacles enter while they run. What has changed since is taken in when the ground is next
// needed.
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

    // Up to date; none while there is nothing to walk on. Whoever keeps places on it looks whether its version is still
    // the same.
    dtNavMeshQuery* Now();
    uint32_t version() const { return version_; }
    LinkKind KindOfLink(uint32_t polygon) const;

    static const dtQueryFilter& onFoot();
    static const dtQueryFilter& withLinks();

    // A place on the ground.
    struct Spot {
        uint32_t polygon = 0; // 0: there is none
        Vector3 point;
    };
    Spot Nearest(const Vector3& point, const Vector3& reach = {1, 2, 1});
    bool LeadsStraight(const Spot& from, const Vector3& to) const; // no edge lies between

    static constexpr int LongestWay = 512; // in polygons

    // The polygons on the way, until somebody asks again. When the target can't be reached, it moves to where the way
    // ends.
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
