// Shapes for everything that is built along the z axis: weapons, projectiles and machines.
#pragma once

#include <vector>

#include "content/models/Model.h"

namespace Olvex::Content {

// The colour inside barrels, vents and slits.
constexpr Paint Hollow = 0x17181d;

// A tube from `start` along z.
void AddTube(Model& model, const Vector3& start, float length, float radius, Paint paint, int sides = 6);
// A body of revolution around the z axis through `origin`. Each point of the profile is a radius and a z.
void AddTurned(Model& model, const Vector3& origin, const std::vector<Vector2>& profile, Paint paint, int sides = 6);
// A cylinder along x, with its middle at `center`.
void AddAxle(Model& model, const Vector3& center, float width, float radius, Paint paint, int sides = 8);
// A flat disc that faces along z, as for a bore or a lens.
void AddDisc(Model& model, const Vector3& center, float radius, Paint paint, int sides = 6);

// Paints an outline (z and y) on the left and right side of something that is `width` wide.
void AddMark(Model& model, const std::vector<Vector2>& outline, float width, Paint paint);
// A rectangular outline whose top is moved forwards by `lean`.
std::vector<Vector2> Patch(const Vector2& center, const Vector2& size, float lean = 0);

// Repeats the parts `count` times around the z axis.
void AroundBarrel(Model& model, int count, const Model::Parts& parts);

} // namespace Olvex::Content
