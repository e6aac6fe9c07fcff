#include "content/models/Metalwork.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Coat = 0.0015f; // how far paint stands off its ground

void AddFlat(Model& model, std::vector<Vector3> corners, const Vector3& outwards, Paint paint) {
    Vector3 area;
    for (size_t i = 2; i < corners.size(); ++i) {
        area += Vector3::Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    }
    if (Vector3::Dot(area, outwards) < 0) std::ranges::reverse(corners);
    model.Face(corners, paint);
}

} // namespace

void AddTube(Model& model, const Vector3& start, float length, float radius, Paint paint, int sides) {
    AddTurned(model, start, {{radius, 0}, {radius, length}}, paint, sides);
}

void AddTurned(Model& model, const Vector3& origin, const std::vector<Vector2>& profile, Paint paint, int sides) {
    model.At(origin, {90, 0, 0}, [&] { model.Lathe(profile, paint, sides); });
}

void AddAxle(Model& model, const Vector3& center, float width, float radius, Paint paint, int sides) {
    model.At(center, {0, 0, -90}, [&] { model.Lathe({{radius, -width / 2}, {radius, width / 2}}, paint, sides); });
}

void AddDisc(Model& model, const Vector3& center, float radius, Paint paint, int sides) {
    std::vector<Vector3> rim;
    for (int i = 0; i < sides; ++i) {
        const float angle = (i + 0.5f) * 360 / sides * Math::RadiansPerDegree;
        rim.push_back(center + Vector3(radius * std::sin(angle), -radius * std::cos(angle), Coat));
    }
    // A mirror turns a face round, and a disc may stand in one.
    const Vector3 origin = model.ToMesh(Vector3::Zero);
    const Vector3 across = Vector3::Cross(model.ToMesh(Vector3::Right) - origin, model.ToMesh(Vector3::Up) - origin);
    const bool mirrored = Vector3::Dot(across, model.ToMesh(Vector3::Forward) - origin) < 0;
    AddFlat(model, rim, {0, 0, mirrored ? -1.0f : 1.0f}, paint);
}

void AddMark(Model& model, const std::vector<Vector2>& outline, float width, Paint paint) {
    for (const float side : {-1.0f, 1.0f}) {
        std::vector<Vector3> corners;
        for (const Vector2& point : outline) corners.push_back({side * (width * 0.505f + Coat), point.y, point.x});
        AddFlat(model, corners, {side, 0, 0}, paint);
    }
}

std::vector<Vector2> Patch(const Vector2& center, const Vector2& size, float lean) {
    const float x = size.x / 2, y = size.y / 2, shift = lean / 2;
    return {center + Vector2(-x - shift, -y), center + Vector2(shift - x, y), center + Vector2(x + shift, y),
            center + Vector2(x - shift, -y)};
}

void AroundBarrel(Model& model, int count, const Model::Parts& parts) {
    for (int i = 0; i < count; ++i) model.At({}, {0, 0, 360.0f * i / count}, parts);
}

} // namespace Olvex::Content
