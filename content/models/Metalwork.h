// Shapes that come back in everything that is built along z: weapons, projectiles and machines.
#pragma once

#include <vector>

#include "content/models/Model.h"

namespace Olvex::Content {

// What shows in a barrel, a vent or a slit.
constexpr Paint Hollow = 0x17181d;

// From `start` forwards.
void AddTube(Model& model, const Vector3& start, float length, float radius, Paint paint, int sides = 6);
// About an axis that runs forwards through `origin`. The profile is radius and distance.
void AddTurned(Model& model, const Vector3& origin, const std::vector<Vector2>& profile, Paint paint, int sides = 6);
// About an axis that runs from left to right through `center`.
void AddAxle(Model& model, const Vector3& center, float width, float radius, Paint paint, int sides = 8);
// A flat disc that looks forwards: a bore or a lens.
void AddDisc(Model& model, const Vector3& center, float radius, Paint paint, int sides = 6);

// Paints an outline (forward and up) on both flanks of something that is `width` wide.
void AddMark(Model& model, const std::vector<Vector2>& outline, float width, Paint paint);
// An oblong outline whose top leans forwards by `lean`.
std::vector<Vector2> Patch(const Vector2& center, const Vector2& size, float lean = 0);

// The parts `count` times, turned about the z axis.
void AroundBarrel(Model& model, int count, const Model::Parts& parts);

} // namespace Olvex::Content
