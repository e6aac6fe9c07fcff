// Makes the tiles of the navigation mesh out of triangles.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/math/Vector3.h"

struct dtNavMeshParams;
struct rcCompactHeightfield;
struct rcPolyMesh;
struct rcPolyMeshDetail;

namespace Engine {

enum class LinkKind : uint8_t;

struct GroundSource {
    float agentRadius = 0;
    float agentHeight = 0;
    float stepHeight = 0;
    float slope = 0;
    std::vector<float> vertices;
    std::vector<int> triangles;

    bool operator==(const GroundSource&) const = default;
};

// The hole that an obstacle cuts into the mesh: an upright prism over four corners, enlarged by the agents' size.
struct GroundHole {
    Vector3 corners[4];
    float bottom = 0;
    float top = 0;
};

// How agents cross a polygon: on foot, or over a link.
enum WayKind : uint16_t { WalkedWay = 1, LinkedWay = 2 };

struct GroundLink {
    Vector3 start;
    Vector3 end;
    bool bothWays;
    LinkKind kind;
};

// The navigation mesh in square tiles. When an obstacle changes, only the tiles around it are made again.
class GroundBake {
public:
    // Bakes the source, or returns one of the last few bakes if it was made from the same source.
    static std::shared_ptr<GroundBake> Of(GroundSource source);
    explicit GroundBake(GroundSource source);
    ~GroundBake();

    int columns() const { return columns_; }
    int rows() const { return rows_; }
    const GroundSource& source() const { return source_; }
    dtNavMeshParams params() const;
    bool Reaches(const GroundHole& hole, int column, int row) const;

    struct TileData {
        unsigned char* bytes = nullptr; // none where nobody can walk
        int size = 0;
    };
    TileData MakeTile(int column, int row, std::span<const GroundHole> holes, std::span<const GroundLink> links);

private:
    struct Polygons {
        std::shared_ptr<rcPolyMesh> outline;
        std::shared_ptr<rcPolyMeshDetail> heights;
    };
    struct Tile {
        std::shared_ptr<rcCompactHeightfield> field; // none where nobody can walk
        std::vector<int> triangles;                  // those that are flat enough to walk on
        Polygons polygons;                           // without any obstacles
    };

    void Bake(Tile& tile, int column, int row, const std::vector<int>& triangles) const;
    Polygons Outline(const Tile& tile, std::span<const GroundHole> holes) const;
    void PutOnGround(const Tile& tile, Polygons& polygons) const;
    float HeightAt(const Tile& tile, const Vector3& point) const;
    Vector3 vertex(int index) const;

    GroundSource source_;
    Vector3 min_;
    Vector3 max_;
    float cell_ = 0;
    int columns_ = 0;
    int rows_ = 0;
    std::vector<Tile> tiles_;
};

} // namespace Engine
