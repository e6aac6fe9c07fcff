/*
 * Turns triangles into tiles for Detour with the help of Recast. The constructor sorts the
 * triangles by tile and bakes each tile once, without obstacles, keeping its field of cells and
 * its polygons. MakeTile() reuses those polygons, or outlines the kept field again if holes reach
 * the tile, and then adds the links. Outline() writes to the kept field for a while, so two
 * threads must not make the same tile at once.
 */
#include "engine/navigation/GroundBake.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <bit>
#include <numeric>

#include "engine/math/Math.h"

namespace Engine {

namespace {

constexpr int TileCells = 64; // along each side of a tile
constexpr float CellHeight = 0.05f;
constexpr float MostCells = 2'000'000; // for ground with more cells than this, the cells are made larger
constexpr size_t Remembered = 4;
constexpr float LinkReach = 0.6f; // how far an end of a link may be from the ground

// Throws if Recast could not allocate, and otherwise ties the object to its own free function, so
// that it is also released when a later step throws.
template <class T>
std::shared_ptr<T> Own(T* made, void (*free)(T*)) {
    if (!made) throw std::bad_alloc();
    return {made, free};
}

} // namespace

// The whole source is compared, measures and order of triangles included. If A, B, C and D are
// remembered, asking for B leaves A, C, D, B, and a new E then drops A. A dropped bake lives on
// while someone still holds it.
std::shared_ptr<GroundBake> GroundBake::Of(GroundSource source) {
    static std::vector<std::shared_ptr<GroundBake>> recent; // the one that was used last is at the end
    const auto known = std::find_if(recent.begin(), recent.end(),
                                    [&](const std::shared_ptr<GroundBake>& each) { return each->source_ == source; });
    if (known != recent.end()) {
        std::rotate(known, known + 1, recent.end());
    } else {
        if (recent.size() == Remembered) recent.erase(recent.begin());
        recent.push_back(std::make_shared<GroundBake>(std::move(source)));
    }
    return recent.back();
}

GroundBake::GroundBake(GroundSource source) : source_(std::move(source)) {
    // Without triangles there are no bounds to compute; the bake stays without tiles.
    if (source_.triangles.empty()) return;
    rcCalcBounds(source_.vertices.data(), static_cast<int>(source_.vertices.size() / 3), &min_.x, &max_.x);
    // The margin gives even flat ground a height of 2, so PutOnGround() never divides by zero.
    min_.y -= 1;
    max_.y += 1;
    const Vector3 size = max_ - min_;
    // A third of the radius is the finest size. A radius of 0.5 gives cells of 0.167, but ground
    // of 1000 by 1000 would need 36 million of those, so its cells grow to the root of 1,000,000 /
    // 2,000,000, about 0.707. That makes 1414 cells and 23 columns.
    cell_ = Math::Max(source_.agentRadius / 3, std::sqrt(size.x * size.z / MostCells));
    columns_ = static_cast<int>(size.x / cell_) / TileCells + 1;
    rows_ = static_cast<int>(size.z / cell_) / TileCells + 1;
    tiles_.resize(static_cast<size_t>(columns_) * static_cast<size_t>(rows_));

    // Sorts the triangles into all tiles that they touch, each with a border around it.
    const int border = static_cast<int>(std::ceil(source_.agentRadius / cell_)) + 3;
    std::vector<std::vector<int>> triangles(tiles_.size());
    for (size_t i = 0; i < source_.triangles.size(); i += 3) {
        const int* corners = &source_.triangles[i];
        const Vector3 a = vertex(corners[0]), b = vertex(corners[1]), c = vertex(corners[2]);
        const Vector3 from = (Vector3::Min(a, Vector3::Min(b, c)) - min_) / cell_;
        const Vector3 to = (Vector3::Max(a, Vector3::Max(b, c)) - min_) / cell_;
        // The clamp keeps triangles at the rim, whose reach goes past the ground, within the
        // existing tiles.
        const auto tileOf = [](float at, int count) {
            return Math::Clamp(static_cast<int>(std::floor(at / TileCells)), 0, count - 1);
        };
        // One cell more than the border guards against rounding. With a border of 6, a triangle
        // from cell 60 to cell 62 reaches from 53 to 69, and so goes into tiles 0 and 1.
        const float reach = static_cast<float>(border + 1);
        for (int row = tileOf(from.z - reach, rows_); row <= tileOf(to.z + reach, rows_); ++row) {
            for (int column = tileOf(from.x - reach, columns_); column <= tileOf(to.x + reach, columns_); ++column) {
                std::vector<int>& list = triangles[static_cast<size_t>(row * columns_ + column)];
                list.insert(list.end(), corners, corners + 3);
            }
        }
    }
    for (int row = 0; row < rows_; ++row) {
        for (int column = 0; column < columns_; ++column) {
            const auto index = static_cast<size_t>(row * columns_ + column);
            Bake(tiles_[index], column, row, triangles[index]);
        }
    }
}

GroundBake::~GroundBake() = default;

Vector3 GroundBake::vertex(int index) const {
    const float* at = &source_.vertices[static_cast<size_t>(index) * 3];
    return {at[0], at[1], at[2]};
}

dtNavMeshParams GroundBake::params() const {
    dtNavMeshParams params{};
    params.orig[0] = min_.x;
    params.orig[1] = min_.y;
    params.orig[2] = min_.z;
    params.tileWidth = params.tileHeight = cell_ * TileCells;
    // Detour counts whole bits for the tile index, hence the power of two. 529 tiles become 1024,
    // which takes 10 bits and leaves 12 bits, or 4096 polygons, for each tile. With 32-bit
    // references, Detour needs the other 10 bits to recognise outdated ones.
    params.maxTiles = static_cast<int>(std::bit_ceil(tiles_.size()));
    params.maxPolys = (1 << 22) / params.maxTiles; // the indices of tile and polygon share 22 bits
    return params;
}

// Compares only the outer bounds on the ground plane, not the heights, so it may report a hole
// that changes nothing. Ground::Dig() and MakeTile() both rely on it, so a tile that is made again
// sees the same holes that caused it.
bool GroundBake::Reaches(const GroundHole& hole, int column, int row) const {
    const float tile = cell_ * TileCells;
    const Vector3 middle = min_ + Vector3(static_cast<float>(column) + 0.5f, 0, static_cast<float>(row) + 0.5f) * tile;
    const float reach = tile / 2 + source_.agentRadius + 4 * cell_; // with its border
    Vector3 min = hole.corners[0];
    Vector3 max = min;
    for (const Vector3& corner : hole.corners) {
        min = Vector3::Min(min, corner);
        max = Vector3::Max(max, corner);
    }
    return min.x <= middle.x + reach && max.x >= middle.x - reach && min.z <= middle.z + reach &&
           max.z >= middle.z - reach;
}

void GroundBake::Bake(Tile& tile, int column, int row, const std::vector<int>& triangles) const {
    // The field stays null, and MakeTile() takes that as a tile without ground.
    if (triangles.empty()) return;
    rcContext context(false);
    // The small deduction keeps a quotient a hair above 3 from becoming 4 through rounding. The
    // height is rounded up and the step down, so that agents get no way that is too low or too
    // steep for them.
    const int radius = static_cast<int>(std::ceil(source_.agentRadius / cell_ - 0.01f));
    const int height = Math::Max(static_cast<int>(std::ceil(source_.agentHeight / CellHeight)), 3);
    const int step = static_cast<int>(source_.stepHeight / CellHeight);
    const int border = radius + 3;
    // The border lets erosion and outlines see the ground beyond the tile, so that neighbouring
    // tiles fit together. With a radius of 3 cells the border is 6 and the side 76; the field of
    // column 1 then starts at cell 58 instead of 64.
    const int side = TileCells + 2 * border;
    Vector3 from = min_;
    from.x += static_cast<float>(column * TileCells - border) * cell_;
    from.z += static_cast<float>(row * TileCells - border) * cell_;
    Vector3 to = from + Vector3(1, 0, 1) * (static_cast<float>(side) * cell_);
    to.y = max_.y;

    const std::shared_ptr<rcHeightfield> solid = Own(rcAllocHeightfield(), &rcFreeHeightField);
    const int count = static_cast<int>(triangles.size() / 3);
    const int vertices = static_cast<int>(source_.vertices.size() / 3);
    std::vector<unsigned char> areas(static_cast<size_t>(count), RC_NULL_AREA);
    // Marks the triangles that face up and are flat enough. The others are still drawn into the
    // field below, because they block the way.
    rcMarkWalkableTriangles(&context, source_.slope, source_.vertices.data(), vertices, triangles.data(), count,
                            areas.data());
    const std::shared_ptr<rcCompactHeightfield> field = Own(rcAllocCompactHeightfield(), &rcFreeCompactHeightfield);
    const bool done = rcCreateHeightfield(&context, *solid, side, side, &from.x, &to.x, cell_, CellHeight) &&
                      rcRasterizeTriangles(&context, source_.vertices.data(), vertices, triangles.data(), areas.data(),
                                           count, *solid, step);
    if (!done) throw std::bad_alloc();
    // This has to come first: it makes low kerbs walkable, and would otherwise bring back cells
    // that the next two filters have ruled out.
    rcFilterLowHangingWalkableObstacles(&context, step, *solid);
    rcFilterLedgeSpans(&context, height, step, *solid);
    rcFilterWalkableLowHeightSpans(&context, height, *solid);
    // Erosion takes the agents' radius off every edge, so that afterwards an agent can be treated
    // as a point.
    if (!rcBuildCompactHeightfield(&context, height, step, *solid, *field) ||
        !rcErodeWalkableArea(&context, radius, *field)) {
        throw std::bad_alloc();
    }
    if (std::all_of(field->areas, field->areas + field->spanCount,
                    [](unsigned char area) { return area == RC_NULL_AREA; })) {
        return;
    }
    field->borderSize = border;
    tile.field = field;
    // HeightAt() reads only these triangles, so walls and ceilings can't supply a height.
    for (int i = 0; i < count; ++i) {
        if (areas[static_cast<size_t>(i)] == RC_NULL_AREA) continue;
        tile.triangles.insert(tile.triangles.end(), &triangles[static_cast<size_t>(i) * 3],
                              &triangles[static_cast<size_t>(i) * 3] + 3);
    }
    tile.polygons = Outline(tile, {});
}

GroundBake::Polygons GroundBake::Outline(const Tile& tile, std::span<const GroundHole> holes) const {
    rcContext context(false);
    rcCompactHeightfield& field = *tile.field;
    // The holes are marked in the tile's own field, so its areas are saved here and put back
    // below. Otherwise an obstacle would leave its hole behind after moving away.
    const std::vector<unsigned char> whole(field.areas, field.areas + field.spanCount);
    for (const GroundHole& hole : holes) {
        // The field is already eroded, so nothing adds the agents' radius around a hole here; the
        // hole has to bring it along.
        rcMarkConvexPolyArea(&context, &hole.corners[0].x, 4, hole.bottom, hole.top, RC_NULL_AREA, field);
    }
    const std::shared_ptr<rcContourSet> contours = Own(rcAllocContourSet(), &rcFreeContourSet);
    Polygons polygons{Own(rcAllocPolyMesh(), &rcFreePolyMesh), Own(rcAllocPolyMeshDetail(), &rcFreePolyMeshDetail)};
    // Each step needs the result of the one before, and the chain stops at the first failure.
    // Regions under 8 cells are dropped unless they touch the tile's border, and those under 400
    // are merged with neighbours where possible.
    const bool done =
        rcBuildDistanceField(&context, field) && rcBuildRegions(&context, field, field.borderSize, 8, 400) &&
        rcBuildContours(&context, field, 1.3f, 0, *contours) &&
        rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons.outline) &&
        rcBuildPolyMeshDetail(&context, *polygons.outline, field, 6 * cell_, CellHeight / 2, *polygons.heights);
    // Comes before the throw, so that the field is whole again even after a failure.
    std::copy(whole.begin(), whole.end(), field.areas);
    if (!done) throw std::bad_alloc();
    // Recast leaves the flags at 0, and a query filter passes only polygons that share a flag with
    // it.
    std::fill_n(polygons.outline->flags, polygons.outline->npolys, WalkedWay);
    PutOnGround(tile, polygons);
    return polygons;
}

// Replaces the rough heights of the cells by those of the triangles. The outline stores heights in 16 bits, so its
// steps are made as small as the ground's whole height allows.
void GroundBake::PutOnGround(const Tile& tile, Polygons& polygons) const {
    rcPolyMesh& outline = *polygons.outline;
    const float fine = (max_.y - min_.y) / 65535;
    for (int i = 0; i < outline.nverts; ++i) {
        unsigned short* at = outline.verts + i * 3;
        const Vector3 point(outline.bmin[0] + static_cast<float>(at[0]) * cell_,
                            outline.bmin[1] + static_cast<float>(at[1]) * CellHeight,
                            outline.bmin[2] + static_cast<float>(at[2]) * cell_);
        // Heights now count from min_.y in fine steps, and the added 0.5 rounds to the nearest.
        // With a whole height of 6, a point 3 above the bottom becomes 32768.
        at[1] =
            static_cast<unsigned short>(Math::Clamp((HeightAt(tile, point) - min_.y) / fine + 0.5f, 0.0f, 65535.0f));
    }
    outline.ch = fine;
    // These vertices are already in world units, so their heights need no conversion.
    for (int i = 0; i < polygons.heights->nverts; ++i) {
        float* at = polygons.heights->verts + i * 3;
        at[1] = HeightAt(tile, {at[0], at[1], at[2]});
    }
}

// Takes the height of the triangle above or below the point that is closest to its rough height.
// The limit keeps it from jumping to another floor: with steps of 0.4, only triangles less than
// 0.6 away count. If there is none, the rough height stays.
float GroundBake::HeightAt(const Tile& tile, const Vector3& point) const {
    float nearest = point.y;
    float least = source_.stepHeight + 4 * CellHeight;
    for (size_t i = 0; i < tile.triangles.size(); i += 3) {
        const Vector3 a = vertex(tile.triangles[i]);
        const Vector3 ab = vertex(tile.triangles[i + 1]) - a;
        const Vector3 ac = vertex(tile.triangles[i + 2]) - a;
        const Vector3 ap = point - a;
        // These are areas seen from above, and their shares of the whole weigh the two edges. With
        // ab = (0, 1, 1), ac = (1, 0, 0) and a point at x 0.25 and z 0.5 from a, whole is 1,
        // alongB 0.5 and alongC 0.25, so the height is a.y + 0.5.
        const float whole = ab.z * ac.x - ab.x * ac.z; // above 0: the triangle faces up
        const float alongB = ap.z * ac.x - ap.x * ac.z;
        const float alongC = ab.z * ap.x - ab.x * ap.z;
        // Without this slack, rounding could make a point on a shared edge miss both triangles.
        const float slack = whole * 1e-4f;
        if (alongB < -slack || alongC < -slack || alongB + alongC > whole + slack) continue;
        const float height = a.y + (ab.y * alongB + ac.y * alongC) / whole;
        if (std::abs(height - point.y) >= least) continue;
        least = std::abs(height - point.y);
        nearest = height;
    }
    return nearest;
}

GroundBake::TileData GroundBake::MakeTile(int column, int row, std::span<const GroundHole> holes,
                                          std::span<const GroundLink> links) {
    const Tile& tile = tiles_[static_cast<size_t>(row * columns_ + column)];
    if (!tile.field) return {};
    std::vector<GroundHole> near;
    for (const GroundHole& hole : holes) {
        if (Reaches(hole, column, row)) near.push_back(hole);
    }
    // Outlining is the costly part, so a tile without holes takes the polygons from its first
    // bake.
    const Polygons polygons = near.empty() ? tile.polygons : Outline(tile, near);
    const rcPolyMesh& outline = *polygons.outline;
    const rcPolyMeshDetail& heights = *polygons.heights;
    // The holes may have covered all the ground of the tile.
    if (outline.npolys == 0) return {};

    std::vector<float> ends;
    std::vector<unsigned char> ways;
    // Every tile gets all links, and Detour keeps those that start within it. The lists run in
    // parallel, with six floats for the two ends of each link.
    for (const GroundLink& link : links) {
        for (const Vector3& end : {link.start, link.end}) ends.insert(ends.end(), {end.x, end.y, end.z});
        ways.push_back(link.bothWays ? DT_OFFMESH_CON_BIDIR : 0);
    }
    const std::vector<float> radii(links.size(), LinkReach);
    const std::vector<unsigned short> flags(links.size(), LinkedWay);
    const std::vector<unsigned char> areas(links.size(), 0);
    std::vector<unsigned int> numbers(links.size());
    // The number of a link is its index in the list, which leads Ground::KindOfLink() back to its
    // kind.
    std::iota(numbers.begin(), numbers.end(), 0u);

    dtNavMeshCreateParams params{};
    params.verts = outline.verts;
    params.vertCount = outline.nverts;
    params.polys = outline.polys;
    params.polyFlags = outline.flags;
    params.polyAreas = outline.areas;
    params.polyCount = outline.npolys;
    params.nvp = outline.nvp;
    params.detailMeshes = heights.meshes;
    params.detailVerts = heights.verts;
    params.detailVertsCount = heights.nverts;
    params.detailTris = heights.tris;
    params.detailTriCount = heights.ntris;
    params.offMeshConVerts = ends.data();
    params.offMeshConRad = radii.data();
    params.offMeshConFlags = flags.data();
    params.offMeshConAreas = areas.data();
    params.offMeshConDir = ways.data();
    params.offMeshConUserID = numbers.data();
    params.offMeshConCount = static_cast<int>(links.size());
    params.tileX = column;
    params.tileY = row;
    std::copy_n(outline.bmin, 3, params.bmin);
    std::copy_n(outline.bmax, 3, params.bmax);
    params.bmin[1] = min_.y; // the zero of the outline's heights
    params.walkableHeight = source_.agentHeight;
    params.walkableRadius = source_.agentRadius;
    params.walkableClimb = source_.stepHeight;
    params.cs = outline.cs;
    params.ch = outline.ch;
    // With this tree, Detour finds the polygons near a point without testing all of them.
    params.buildBvTree = true;
    TileData data;
    // Detour copies everything into one block, so the lists above may end with this call. The
    // block belongs to the caller, who hands it to the mesh.
    if (!dtCreateNavMeshData(&params, &data.bytes, &data.size)) throw std::bad_alloc();
    return data;
}

} // namespace Engine
