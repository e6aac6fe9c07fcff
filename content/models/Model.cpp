#include "content/models/Model.h"

#include <numeric>
#include <unordered_map>

#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Ring = Model::Ring;

constexpr float SoilHeight = 0.7f;
constexpr float Hair = 1e-6f; // of a corner that is cut off only so that rings have as many corners as their neighbours

Ring Oblong(const Model::Cut& cut, float corner) {
    const float x = cut.width / 2;
    const float y = cut.at;
    const float front = cut.shift + cut.depth / 2;
    const float back = cut.shift - cut.depth / 2;
    if (corner <= 0) return {{x, y, front}, {x, y, back}, {-x, y, back}, {-x, y, front}};
    return {{x - corner, y, front}, {x, y, front - corner}, {x, y, back + corner},   {x - corner, y, back},
            {corner - x, y, back},  {-x, y, back + corner}, {-x, y, front - corner}, {corner - x, y, front}};
}

Ring Circle(float radius, float y, int sides) {
    Ring ring;
    ring.reserve(static_cast<size_t>(sides));
    for (int i = 0; i < sides; ++i) {
        const float angle = (static_cast<float>(i) + 0.5f) * 360 / static_cast<float>(sides) * Math::RadiansPerDegree;
        ring.push_back({radius * std::sin(angle), y, radius * std::cos(angle)});
    }
    return ring;
}

// A flat ring with each edge moved inwards.
Ring Inset(const Ring& ring, float inset, const Vector3& shift) {
    const Vector3 normal = AreaOf(ring).normalized();
    Ring moved;
    for (size_t i = 0, n = ring.size(); i < n; ++i) {
        const Vector3 before = Vector3::Cross(normal, ring[i] - ring[(i + n - 1) % n]).normalized();
        const Vector3 after = Vector3::Cross(normal, ring[(i + 1) % n] - ring[i]).normalized();
        moved.push_back(ring[i] + (before + after) * (inset / std::max(1 + Vector3::Dot(before, after), 0.5f)) + shift);
    }
    return moved;
}

// Twenty triangles round a ball of radius 1, or four in the place of each.
std::vector<Ring> Ball(bool fine) {
    const Ring low = Circle(0.894f, -0.447f, 10);
    const Ring high = Circle(0.894f, 0.447f, 10);
    std::vector<Ring> faces;
    for (size_t i = 0; i < 10; i += 2) {
        const Vector3 a = high[i], b = high[(i + 2) % 10], c = low[i + 1], d = low[(i + 3) % 10];
        faces.insert(faces.end(), {{Vector3::Up, a, b}, {a, c, b}, {b, c, d}, {Vector3::Down, d, c}});
    }
    for (size_t i = 0; fine && i < 20; ++i) {
        const Ring f = faces[i];
        const Vector3 a = (f[0] + f[1]).normalized(), b = (f[1] + f[2]).normalized(), c = (f[2] + f[0]).normalized();
        faces[i] = {a, b, c};
        faces.insert(faces.end(), {{f[0], a, c}, {f[1], b, a}, {f[2], c, b}});
    }
    return faces;
}

// Cuts off one corner after the other, so that outlines may have hollows.
void Triangulate(const Ring& ring, const Vector3& normal, uint32_t first, std::vector<uint32_t>& into) {
    static thread_local std::vector<uint32_t> left;
    left.resize(ring.size());
    std::iota(left.begin(), left.end(), 0);
    const auto turns = [&](uint32_t a, uint32_t b, uint32_t c) {
        return Vector3::Dot(Vector3::Cross(ring[b] - ring[a], ring[c] - ring[a]), normal) > 0;
    };
    for (size_t at = 0, misses = 0; left.size() > 2; at = (at + 1) % left.size()) {
        const uint32_t a = left[(at + left.size() - 1) % left.size()], b = left[at], c = left[(at + 1) % left.size()];
        const auto inside = [&](uint32_t p) {
            return p != a && p != b && p != c && turns(a, b, p) && turns(b, c, p) && turns(c, a, p);
        };
        if ((!turns(a, b, c) || std::ranges::any_of(left, inside)) && ++misses <= left.size()) continue;
        into.insert(into.end(), {first + a, first + b, first + c});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(at));
        misses = 0;
    }
}

} // namespace

float Noise(int seed) {
    uint32_t bits = static_cast<uint32_t>(seed) * 747796405u + 2891336453u;
    bits = ((bits >> ((bits >> 28) + 4)) ^ bits) * 277803737u;
    return static_cast<float>(((bits >> 22) ^ bits) & 0xffff) / 32767.5f - 1;
}

// ---- Shapes ----

void Model::Block(const Vector3& center, const Vector3& size, Paint paint, float bevel) {
    const float y = size.y / 2;
    std::vector<Ring> rings = {Oblong({bevel - y, size.x, size.z}, bevel), Oblong({y - bevel, size.x, size.z}, bevel)};
    if (bevel > 0) {
        rings.insert(rings.begin(), Oblong({-y, size.x - 2 * bevel, size.z - 2 * bevel}, Hair));
        rings.push_back(Oblong({y, size.x - 2 * bevel, size.z - 2 * bevel}, Hair));
    }
    At(center, {}, [&] { Join(rings, paint); });
}

void Model::Stack(const std::vector<Cut>& cuts, Paint paint, float corner) {
    std::vector<Ring> rings;
    for (const Cut& cut : cuts) {
        rings.push_back(Oblong(cut, corner > 0 ? std::max(corner * std::min(cut.width, cut.depth), Hair) : 0));
    }
    Join(rings, paint);
}

void Model::Hull(const std::vector<Cut>& cuts, Paint paint, float corner) {
    At({}, {90, 0, 0}, [&] { Stack(cuts, paint, corner); }, {1, 1, -1});
}

void Model::Rod(const Vector3& from, const Vector3& to, float radius, float endRadius, Paint paint, int sides) {
    const Vector3 angles = Quaternion::FromTo(Vector3::Up, to - from).eulerAngles();
    At(from, angles, [&] { Lathe({{radius, 0}, {endRadius, (to - from).length()}}, paint, sides); });
}

void Model::Lathe(const std::vector<Vector2>& profile, Paint paint, int sides) {
    std::vector<Ring> rings;
    for (const Vector2& point : profile) rings.push_back(Circle(point.x, point.y, sides));
    Join(rings, paint);
}

void Model::Slab(const std::vector<Vector2>& outline, float width, Paint paint, float bevel, float x) {
    Ring edge;
    for (const Vector2& point : outline) edge.push_back({0, point.y, point.x});
    const auto ring = [&](float side, float inset) { return Inset(edge, inset, {x + side, 0, 0}); };
    const float half = width / 2;
    if (bevel <= 0) return Join({ring(-half, 0), ring(half, 0)}, paint);
    Join({ring(-half, bevel), ring(bevel - half, 0), ring(half - bevel, 0), ring(half, bevel)}, paint);
}

void Model::Lump(const Vector3& center, const Vector3& size, Paint paint, int seed, bool fine) {
    static const std::vector<Ring> balls[] = {Ball(false), Ball(true)};
    std::vector<Ring> faces = balls[fine];
    const Quaternion turn = Quaternion::Euler(Noise(seed) * 180, Noise(seed + 1) * 180, 0);
    for (Ring& face : faces) {
        for (Vector3& corner : face) {
            const int own = static_cast<int>(Vector3::Dot(corner, {311, 1013, 3001})); // the same in all its faces
            corner = center + Vector3::Scale(turn * corner, size) * (0.5f + Noise(seed + own) * (fine ? 0.04f : 0.08f));
        }
    }
    Solid(std::move(faces), paint);
}

void Model::Sheet(const Ring& corners, Paint paint) {
    Face(corners, paint);
    Face({corners.rbegin(), corners.rend()}, paint);
}

void Model::Face(const Ring& corners, Paint paint) {
    if (Add(ToMesh(corners), paint)) colors_.insert(colors_.end(), corners.size(), ByteColor(paint));
}

void Model::Face(const Ring& corners, const std::vector<Color>& colors) {
    if (!Add(ToMesh(corners), Paint())) return;
    for (size_t i = 0; i < corners.size(); ++i) colors_.emplace_back(colors.at(i));
}

void Model::Decal(const std::vector<Vector2>& outline, float z, Paint paint) {
    Ring corners;
    for (const Vector2& point : outline) corners.emplace_back(point, z);
    const Vector3 front = frame_.TransformDirection(Vector3::Forward);
    if (Vector3::Dot(AreaOf(ToMesh(corners)), front) < 0) std::ranges::reverse(corners);
    Face(corners, paint);
}

// ---- Places ----

void Model::At(const Vector3& position, const Vector3& angles, const Parts& parts, const Vector3& scale) {
    const Matrix4 before = frame_;
    frame_ = frame_ * Matrix4::Placement(position, Quaternion::Euler(angles), scale);
    parts();
    frame_ = before;
}

void Model::Mirror(const Parts& parts) {
    parts();
    At({}, {}, parts, {-1, 1, 1});
}

void Model::On(int bone, const Parts& parts) {
    const int before = std::exchange(bone_, bone);
    parts();
    bone_ = before;
}

void Model::Open(const Parts& parts) {
    const bool before = std::exchange(open_, true);
    parts();
    open_ = before;
}

Ring Model::ToMesh(Ring corners) const {
    for (Vector3& corner : corners) corner = ToMesh(corner);
    return corners;
}

// ---- The mesh ----

void Model::Join(const std::vector<Ring>& rings, Paint paint) {
    std::vector<Ring> faces;
    const bool hoop = rings.size() > 2 && rings.front() == rings.back();
    if (!hoop) faces = {{rings.front().rbegin(), rings.front().rend()}, rings.back()};
    faces.reserve(rings.size() * rings.front().size());
    for (size_t r = 1; r < rings.size(); ++r) {
        for (size_t i = 0, n = rings[r].size(); i < n; ++i) {
            faces.push_back({rings[r - 1][i], rings[r - 1][(i + 1) % n], rings[r][(i + 1) % n], rings[r][i]});
        }
    }
    Solid(std::move(faces), paint, open_ && !hoop ? 2 : 0);
}

void Model::Solid(std::vector<Ring> faces, Paint paint, size_t leftOut) {
    const Vector3 origin = ToMesh(faces[0][0]);
    float volume = 0; // below 0 when the faces look inwards
    float low = origin.y;
    float high = origin.y + 1e-4f;
    for (Ring& face : faces) {
        face = ToMesh(std::move(face));
        face.erase(std::unique(face.begin(), face.end()), face.end());
        if (face.size() > 1 && face.front() == face.back()) face.pop_back();
        volume += Vector3::Dot(face[0] - origin, AreaOf(face));
        for (const Vector3& corner : face) {
            low = std::min(low, corner.y);
            high = std::max(high, corner.y);
        }
    }
    if (volume < 0) {
        for (Ring& face : faces) std::ranges::reverse(face);
    }
    interior_.Add(bone_, faces);
    const auto isOnGround = [&](const Vector3& corner) { return soil > 0 && corner.y < 0.001f; };
    for (const Ring& face : std::span(faces).subspan(leftOut)) {
        if (std::ranges::all_of(face, isOnGround)) continue; // its underside
        const float own = 1 + grain * Noise(static_cast<int>(vertices_.size()));
        if (!Add(face, paint)) continue;
        for (const Vector3& corner : face) {
            const float foot = (high - corner.y) / (high - low);
            const float soiled = Math::Clamp01(1 - corner.y / SoilHeight);
            colors_.emplace_back(paint(own * (1 - shade * foot) * (1 - soil * soiled)));
        }
    }
}

bool Model::Add(const Ring& corners, Paint paint) {
    const Vector3 area = AreaOf(corners);
    if (area.squaredLength() < 1e-16f) return false;
    const Vector3 normal = area / area.length();
    Triangulate(corners, normal, static_cast<uint32_t>(vertices_.size()), triangles_[static_cast<size_t>(paint.coat)]);
    vertices_.insert(vertices_.end(), corners.begin(), corners.end());
    normals_.resize(vertices_.size(), normal);
    swatches_.resize(vertices_.size(), {(paint.swatch + 0.5f) / Paint::SwatchCount, 0.5f});
    carriers_.resize(vertices_.size(), {{static_cast<uint16_t>(bone_)}});
    return true;
}

size_t Model::triangleCount() const {
    size_t corners = 0;
    for (const std::vector<uint32_t>& coat : triangles_) corners += coat.size();
    return corners / 3;
}

std::vector<uint32_t> Model::SeenOf(const std::vector<uint32_t>& triangles) const {
    std::vector<uint32_t> seen;
    for (size_t i = 0; i < triangles.size(); i += 3) {
        const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
        const int bone = carriers_[a].bones[0];
        if (interior_.Hides(bone, {vertices_[a], vertices_[b], vertices_[c]}, normals_[a])) continue;
        seen.insert(seen.end(), {a, b, c});
    }
    return seen;
}

Ref<Mesh> Model::Build(size_t boneCount) const {
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    mesh->setVertices(vertices_);
    mesh->setNormals(normals_);
    mesh->setColors(colors_);
    mesh->setUvs(swatches_);
    for (size_t coat = 0; coat < triangles_.size(); ++coat) {
        if (!triangles_[coat].empty()) mesh->setTriangles(SeenOf(triangles_[coat]), coat);
    }
    if (boneCount > 0) mesh->setSkin(carriers_, std::vector(boneCount, Matrix4::Identity));
    return mesh;
}

Ref<Mesh> Model::Shared(const std::string& name, const std::function<void(Model&)>& shapes, size_t boneCount) {
    static std::unordered_map<std::string, Ref<Mesh>> made;
    Ref<Mesh>& mesh = made[name];
    if (mesh) return mesh;
    Model model;
    shapes(model);
    mesh = model.Build(boneCount);
    mesh->name = name;
    return mesh;
}

} // namespace Olvex::Content
