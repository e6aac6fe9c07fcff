/*
 * Adds shapes along z to a Model, whose Lathe turns its profiles around y and whose Decal faces z.
 * Most helpers here only turn the model's frame and pass the shape on, so bevels, levels of detail
 * and colours remain Model's work.
 */
#include "content/models/Metalwork.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Coat = 0.0015f; // distance of paint from the surface below it, against flickering

} // namespace

void AddTube(Model& model, const Vector3& start, float length, float radius, Paint paint, int sides) {
    AddTurned(model, start, {{radius, 0}, {radius, length}}, paint, sides);
}

// A quarter turn around x lays Lathe's y axis along z.
void AddTurned(Model& model, const Vector3& origin, const std::vector<Vector2>& profile, Paint paint, int sides) {
    model.At(origin, {90, 0, 0}, [&] { model.Lathe(profile, paint, sides); });
}

void AddAxle(Model& model, const Vector3& center, float width, float radius, Paint paint, int sides) {
    model.At(center, {0, 0, -90}, [&] { model.Lathe({{radius, -width / 2}, {radius, width / 2}}, paint, sides); });
}

void AddDisc(Model& model, const Vector3& center, float radius, Paint paint, int sides) {
    std::vector<Vector2> rim;
    for (int i = 0; i < sides; ++i) {
        // The half step gives the same corners as a tube with equal `sides`, so the rims match.
        // With 6 sides the first corner is at 30 degrees.
        const float angle = (i + 0.5f) * 360 / sides * Math::RadiansPerDegree;
        rim.push_back({center.x + radius * std::sin(angle), center.y - radius * std::cos(angle)});
    }
    model.Decal(rim, center.z + Coat, paint);
}

void AddMark(Model& model, const std::vector<Vector2>& outline, float width, Paint paint) {
    // Half the width would be 0.5; the extra 0.005 and Coat lift the mark off the side. At a width
    // of 0.04 it lies at 0.0217 instead of 0.02.
    model.Mirror([&] { model.At({}, {0, -90, 0}, [&] { model.Decal(outline, width * 0.505f + Coat, paint); }); });
}

std::vector<Vector2> Patch(const Vector2& center, const Vector2& size, float lean) {
    // Half the lean goes to each edge, so the centre stays. With size 4 by 2 and lean 1, the
    // bottom runs from -2.5 to 1.5 and the top from -1.5 to 2.5.
    const float x = size.x / 2, y = size.y / 2, shift = lean / 2;
    return {center + Vector2(-x - shift, -y), center + Vector2(shift - x, y), center + Vector2(x + shift, y),
            center + Vector2(x - shift, -y)};
}

void AroundBarrel(Model& model, int count, const Model::Parts& parts) {
    for (int i = 0; i < count; ++i) model.At({}, {0, 0, 360.0f * i / count}, parts);
}

} // namespace Olvex::Content
