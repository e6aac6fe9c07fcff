#include "content/models/Model.h"

#include <numeric>
#include <unordered_map>

#include "engine/picture/DetailedMesh.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Ring = Model::Ring;

constexpr float SoilHeight = 0.7f;

// How far each level of detail may differ from the finest one, in metres.
constexpr float Errors[] = {0, 0.02f, 0.04f, 0.06f};

// Limits below which details are left out, as multiples of the error: the width of bevels, the size of cross-sections
// that keep their cut corners, and the area of whole shapes (a multiple of the squared error). A shape's area is
// multiplied by its contrast to what is below it, so that a figure's small dark glasses stay on its face.
constexpr float SmallestBevel = 1.5f;
constexpr float SmallestCutSection = 11;
constexpr float SmallestArea = 2;

// A shape belongs to the silhouette if it isn't on another one, or if it sticks out of that by more than `LongEnd`, as
// a multiple of the error. It is left out as if the error were at most `SilhouetteError`: otherwise a gun would lose
// all its parts, since each of them is small.
constexpr float LongEnd = 0.3f;
constexpr float SilhouetteError = 0.04f;

constexpr float SquareSize = 0.96f;  // scale of a section without cut corners, so that it covers the same area
constexpr float BeforeTheSky = 0.6f; // contrast of a shape that isn't on another one
constexpr float Outline = 0.2f;      // contrast of the part that sticks out of a shape with the same colour
constexpr float OtherSwatch = 0.4f;  // contrast between two colours of a skin

constexpr float Hair = 1e-6f; // metres cut off a corner: invisible, but the ring gets as many points as its neighbours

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

// Moves each edge of a flat polygon inwards.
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

// The 20 faces of a ball with radius 1, or 80 if `fine`.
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

// Splits a polygon into triangles by cutting off one corner after the other. So the outline may be concave.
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

// ---- Simplification for the levels of detail ----

// The indices of the points that must be kept, so that no other one is further than `error` from the line between two
// of them. Two outlines that belong together are simplified as one, so a point has up to four coordinates.
std::vector<size_t> Needed(const std::vector<Vector4>& row, float error, bool closed) {
    std::vector<size_t> kept(row.size());
    std::iota(kept.begin(), kept.end(), 0);
    const auto gap = [&](size_t at) { // from a point to the line that would replace it
        const Vector4& before = row[kept[(at + kept.size() - 1) % kept.size()]];
        const Vector4 line = row[kept[(at + 1) % kept.size()]] - before;
        const Vector4 own = row[kept[at]] - before;
        const float length = line.squaredLength();
        const float along = length > 0 ? Math::Clamp01(Vector4::Dot(own, line) / length) : 0;
        return (own - line * along).length();
    };
    while (error > 0 && kept.size() > (closed ? 3u : 2u)) {
        size_t best = 0;
        float least = error;
        for (size_t i = closed ? 0 : 1; i < kept.size() - (closed ? 0 : 1); ++i) {
            if (const float own = gap(i); own < least) {
                least = own;
                best = i + 1;
            }
        }
        if (best == 0) break;
        kept.erase(kept.begin() + static_cast<std::ptrdiff_t>(best - 1));
    }
    return kept;
}

template <class Point>
std::vector<Point> Thinned(const std::vector<Point>& points, float error, bool closed,
                           const std::function<Vector4(const Point&)>& at) {
    if (error <= 0) return points;
    std::vector<Vector4> row;
    std::ranges::transform(points, std::back_inserter(row), at);
    std::vector<Point> kept;
    for (const size_t each : Needed(row, error, closed)) kept.push_back(points[each]);
    return kept;
}

// Replaces narrow ends by blunt ones that cover the same area, if that moves no edge by more than `error`. Otherwise a
// limb that is thinned to its two ends would be as thin as these are.
std::vector<Model::Cut> Blunted(std::vector<Model::Cut> cuts, float error) {
    if (error <= 0 || cuts.size() < 3) return cuts;
    const auto blunt = [&](Model::Cut& end, const Model::Cut& next) {
        const float wider = (next.width - end.width) / 2;
        const float deeper = (next.depth - end.depth) / 2;
        const float shift = std::abs(next.shift - end.shift);
        if (std::min(wider, deeper - shift) < 0 || std::max(wider, deeper + shift) > error) return;
        const float at = next.at + (end.at - next.at) * (end.width + next.width) / (2 * next.width);
        end = next;
        end.at = at;
    };
    blunt(cuts.front(), cuts[1]);
    blunt(cuts.back(), cuts[cuts.size() - 2]);
    return cuts;
}

// How visible one colour is on the other, from 0 to 1. A side's blue or red is visible on everything.
float ContrastOf(const Paint& a, const Paint& b) {
    if (a.coat != b.coat) return 1;
    if (a.swatch != b.swatch) return OtherSwatch;
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)});
}

int SidesOf(int sides, float radius, float error) {
    if (error <= 0) return sides;
    const auto flatness = [&](int count) { return radius * (1 - std::cos(Math::Pi / static_cast<float>(count))); };
    int fewer = std::min(sides, 4);
    while (fewer < sides && flatness(fewer) - flatness(sides) > error) ++fewer;
    return fewer;
}

// The radius of a regular polygon with so many sides. All polygons with radii from here cover the same area.
float RadiusOf(int sides) {
    return 1 / std::sqrt(static_cast<float>(sides) * std::sin(2 * Math::Pi / static_cast<float>(sides)));
}

} // namespace

Model::Model(Use use) {
    const size_t count = use == ForAnyDistance ? std::size(Errors) : 1;
    for (size_t i = 0; i < count; ++i) forms_.push_back({.error = Errors[i]});
    if (use == ForAnyDistance) forms_.push_back({.error = Errors[count - 1], .isOutline = true});
}

void Model::ForEachForm(const std::function<void(float)>& add) {
    const Vector3 sides[] = {frame_.column(0).xyz(), frame_.column(1).xyz(), frame_.column(2).xyz()};
    const float scale = std::max({sides[0].length(), sides[1].length(), sides[2].length()});
    for (form_ = 0; form_ < forms_.size(); ++form_) add(forms_[form_].error / scale);
    form_ = 0;
}

float Noise(int seed) {
    uint32_t bits = static_cast<uint32_t>(seed) * 747796405u + 2891336453u;
    bits = ((bits >> ((bits >> 28) + 4)) ^ bits) * 277803737u;
    return static_cast<float>(((bits >> 22) ^ bits) & 0xffff) / 32767.5f - 1;
}

// ---- Shapes ----

void Model::Block(const Vector3& center, const Vector3& size, Paint paint, float bevel) {
    const float y = size.y / 2;
    const auto add = [&](float error) {
        const float edge = bevel > SmallestBevel * error ? bevel : 0;
        std::vector<Ring> rings = {Oblong({edge - y, size.x, size.z}, edge), Oblong({y - edge, size.x, size.z}, edge)};
        if (edge > 0) {
            rings.insert(rings.begin(), Oblong({-y, size.x - 2 * edge, size.z - 2 * edge}, Hair));
            rings.push_back(Oblong({y, size.x - 2 * edge, size.z - 2 * edge}, Hair));
        }
        Join(rings, paint);
    };
    At(center, {}, [&] { ForEachForm(add); });
}

void Model::Stack(const std::vector<Cut>& cuts, Paint paint, float corner) {
    float widest = 0;
    for (const Cut& cut : cuts) widest = std::max(widest, std::min(cut.width, cut.depth));
    ForEachForm([&](float error) {
        const bool square = corner <= 0 || widest < SmallestCutSection * error;
        const float size = square && corner > 0 ? SquareSize : 1;
        const auto at = [](const Cut& cut) {
            return Vector4(cut.at, cut.width / 2, cut.shift + cut.depth / 2, cut.shift - cut.depth / 2);
        };
        std::vector<Ring> rings;
        for (Cut cut : Thinned<Cut>(Blunted(cuts, error), error, false, at)) {
            cut.width *= size;
            cut.depth *= size;
            rings.push_back(Oblong(cut, square ? 0 : std::max(corner * std::min(cut.width, cut.depth), Hair)));
        }
        Join(rings, paint);
    });
}

void Model::Hull(const std::vector<Cut>& cuts, Paint paint, float corner) {
    At({}, {90, 0, 0}, [&] { Stack(cuts, paint, corner); }, {1, 1, -1});
}

void Model::Rod(const Vector3& from, const Vector3& to, float radius, float endRadius, Paint paint, int sides) {
    const Vector3 angles = Quaternion::FromTo(Vector3::Up, to - from).eulerAngles();
    At(from, angles, [&] { Lathe({{radius, 0}, {endRadius, (to - from).length()}}, paint, sides); });
}

void Model::Lathe(const std::vector<Vector2>& profile, Paint paint, int sides) {
    const float widest = std::ranges::max(profile, {}, &Vector2::x).x;
    const bool hoop = profile.size() > 2 && profile.front() == profile.back();
    ForEachForm([&](float error) {
        const int fewer = SidesOf(sides, widest, error);
        const float wider = fewer == sides ? 1 : RadiusOf(fewer) / RadiusOf(sides);
        std::vector<Ring> rings;
        const auto at = [](const Vector2& point) { return Vector4(point.x, point.y, 0, 0); };
        for (const Vector2& point : hoop ? profile : Thinned<Vector2>(profile, error, false, at)) {
            rings.push_back(Circle(point.x * wider, point.y, fewer));
        }
        Join(rings, paint);
    });
}

void Model::Slab(const std::vector<Vector2>& outline, float width, Paint paint, float bevel, float x) {
    ForEachForm([&](float error) {
        Ring edge;
        const auto at = [](const Vector2& point) { return Vector4(point.x, point.y, 0, 0); };
        for (const Vector2& point : Thinned<Vector2>(outline, error, true, at)) edge.push_back({0, point.y, point.x});
        const auto ring = [&](float side, float inset) { return Inset(edge, inset, {x + side, 0, 0}); };
        const float half = width / 2;
        if (bevel <= SmallestBevel * error) return Join({ring(-half, 0), ring(half, 0)}, paint);
        Join({ring(-half, bevel), ring(bevel - half, 0), ring(half - bevel, 0), ring(half, bevel)}, paint);
    });
}

void Model::Lump(const Vector3& center, const Vector3& size, Paint paint, int seed, bool fine) {
    static const std::vector<Ring> balls[] = {Ball(false), Ball(true)};
    ForEachForm([&](float error) {
        const bool many = fine && error < 0.04f * size.length();
        std::vector<Ring> faces = balls[many];
        const Quaternion turn = Quaternion::Euler(Noise(seed) * 180, Noise(seed + 1) * 180, 0);
        for (Ring& face : faces) {
            for (Vector3& corner : face) {
                // A corner gets the same number in all its faces, so that they stay joined.
                const int own = static_cast<int>(Vector3::Dot(corner, {311, 1013, 3001}));
                corner =
                    center + Vector3::Scale(turn * corner, size) * (0.5f + Noise(seed + own) * (many ? 0.04f : 0.08f));
            }
        }
        Solid(std::move(faces), paint);
    });
}

void Model::Sheet(const Ring& corners, Paint paint) {
    Face(corners, paint);
    Face({corners.rbegin(), corners.rend()}, paint);
}

void Model::Face(const Ring& corners, Paint paint) {
    ForEachForm([&](float) {
        if (flat_ && forms_[form_].isOutline) return;
        if (!Add(ToMesh(corners), paint)) return;
        std::vector<ByteColor>& colors = forms_[form_].colors;
        colors.insert(colors.end(), corners.size(), ByteColor(paint));
    });
}

void Model::Face(const Ring& corners, const std::vector<Color>& colors) {
    ForEachForm([&](float) {
        if (!Add(ToMesh(corners), Paint())) return;
        for (size_t i = 0; i < corners.size(); ++i) forms_[form_].colors.emplace_back(colors.at(i));
    });
}

void Model::Decal(const std::vector<Vector2>& outline, float z, Paint paint) {
    Ring corners;
    for (const Vector2& point : outline) corners.emplace_back(point, z);
    const Vector3 front = frame_.TransformDirection(Vector3::Forward);
    if (Vector3::Dot(AreaOf(ToMesh(corners)), front) < 0) std::ranges::reverse(corners);
    flat_ = true;
    Face(corners, paint);
    flat_ = false;
}

// ---- Transforms ----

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
    Form& form = forms_[form_];
    const Vector3 origin = ToMesh(faces[0][0]);
    float volume = 0; // negative if the faces are oriented inwards
    Vector3 least = origin;
    Vector3 most = origin;
    for (Ring& face : faces) {
        face = ToMesh(std::move(face));
        face.erase(std::unique(face.begin(), face.end()), face.end());
        if (face.size() > 1 && face.front() == face.back()) face.pop_back();
        volume += Vector3::Dot(face[0] - origin, AreaOf(face));
        for (const Vector3& corner : face) {
            least = Vector3::Min(least, corner);
            most = Vector3::Max(most, corner);
        }
    }
    if (form.error > 0) {
        const Form::Patch patch{bone_, Box::FromCorners(least, most), paint};
        if (!form.IsMissed(patch)) return;
        form.patches.push_back(patch);
    }
    if (volume < 0) {
        for (Ring& face : faces) std::ranges::reverse(face);
    }
    form.interior.Add(bone_, faces);
    const float high = std::max(most.y, origin.y + 1e-4f);
    const auto isOnGround = [&](const Vector3& corner) { return soil > 0 && corner.y < 0.001f; };
    for (const Ring& face : std::span(faces).subspan(leftOut)) {
        if (std::ranges::all_of(face, isOnGround)) continue; // the underside, which nobody sees
        const float own = 1 + grain * Noise(static_cast<int>(form.vertices.size()));
        if (!Add(face, paint)) continue;
        for (const Vector3& corner : face) {
            const float foot = (high - corner.y) / (high - least.y);
            const float soiled = Math::Clamp01(1 - corner.y / SoilHeight);
            form.colors.emplace_back(paint(own * (1 - shade * foot) * (1 - soil * soiled)));
        }
    }
}

bool Model::Add(const Ring& corners, Paint paint) {
    const Vector3 area = AreaOf(corners);
    if (area.squaredLength() < 1e-16f) return false;
    const Vector3 normal = area / area.length();
    Form& form = forms_[form_];
    Triangulate(corners, normal, static_cast<uint32_t>(form.vertices.size()),
                form.triangles[form.isOutline ? 0 : static_cast<size_t>(paint.coat)]);
    form.vertices.insert(form.vertices.end(), corners.begin(), corners.end());
    form.normals.resize(form.vertices.size(), normal);
    form.swatches.resize(form.vertices.size(), {(paint.swatch + 0.5f) / Paint::SwatchCount, 0.5f});
    form.carriers.resize(form.vertices.size(), {{static_cast<uint16_t>(bone_)}});
    return true;
}

size_t Model::triangleCount() const {
    size_t corners = 0;
    for (const std::vector<uint32_t>& coat : forms_.front().triangles) corners += coat.size();
    return corners / 3;
}

bool Model::Form::IsMissed(const Patch& patch) const {
    const Vector3 size = patch.bounds.size();
    const float area = std::max({size.x * size.y, size.y * size.z, size.z * size.x});
    float contrast = 0;
    bool inSilhouette = true;
    for (const Patch& under : patches) {
        Box around = under.bounds;
        around.extents += Vector3::One * error;
        if (under.bone == patch.bone && around.Contains(patch.bounds.center)) {
            const auto sticksOut = [&] {
                return !around.Contains(patch.bounds.min()) || !around.Contains(patch.bounds.max());
            };
            const float inside = isOutline ? 0 : ContrastOf(patch.paint, under.paint);
            contrast = std::max({contrast, inside, sticksOut() ? Outline : 0});
            around.extents += Vector3::One * (LongEnd * error);
            inSilhouette = inSilhouette && sticksOut();
        }
    }
    const float allowed = inSilhouette ? std::min(error, SilhouetteError) : error;
    return area * std::max(contrast, inSilhouette ? BeforeTheSky : 0) > SmallestArea * allowed * allowed;
}

std::vector<uint32_t> Model::Form::SeenOf(size_t coat) const {
    std::vector<uint32_t> seen;
    for (size_t i = 0; i < triangles[coat].size(); i += 3) {
        const uint32_t a = triangles[coat][i], b = triangles[coat][i + 1], c = triangles[coat][i + 2];
        const int bone = carriers[a].bones[0];
        if (interior.Hides(bone, {vertices[a], vertices[b], vertices[c]}, normals[a])) continue;
        seen.insert(seen.end(), {a, b, c});
    }
    return seen;
}

void Model::Form::BuildInto(Mesh& mesh, size_t boneCount) const {
    mesh.setVertices(vertices);
    mesh.setNormals(normals);
    mesh.setColors(colors);
    mesh.setUvs(swatches);
    for (size_t coat = 0; coat < triangles.size(); ++coat) {
        if (!triangles[coat].empty()) mesh.setTriangles(SeenOf(coat), coat);
    }
    if (boneCount > 0) mesh.setSkin(carriers, std::vector(boneCount, Matrix4::Identity));
}

Ref<Mesh> Model::Build(size_t boneCount) const {
    if (forms_.size() == 1) {
        const Ref<Mesh> mesh = Assets::Create<Mesh>();
        forms_.front().BuildInto(*mesh, boneCount);
        return mesh;
    }
    const Ref<DetailedMesh> mesh = Assets::Create<DetailedMesh>();
    forms_.front().BuildInto(*mesh, boneCount);
    for (const Form& form : std::span(forms_).subspan(1)) {
        const auto lighter = std::make_shared<Mesh>();
        form.BuildInto(*lighter, boneCount);
        if (form.isOutline) {
            mesh->outline = {form.error, lighter};
        } else {
            mesh->lighterForms.push_back({form.error, lighter});
        }
    }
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
