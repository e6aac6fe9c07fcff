// What buildings are made of. What is on a wall is modelled as if the wall lay at z 0 and looked along z.
#pragma once

#include "content/models/Model.h"

namespace Olvex::Content {

constexpr Paint Gloom = 0x2e2a38; // behind a window or an open door

struct Wall {
    float length;
    int side; // 0 is the front, 2 the back

    bool isFront() const { return side == 0; }
    int bays(float width) const { return std::max(1, static_cast<int>(length / width)); }
};

// The parts on each of the four walls of something of this size.
void OnWalls(Model& m, const Vector3& size, const std::function<void(const Wall&)>& parts);

void AddBox(Model& m, const Vector3& foot, const Vector3& size, Paint paint, float bevel = 0); // stands on `foot`
void AddBeam(Model& m, const Vector3& from, const Vector3& to, float width, Paint paint);      // square, with open ends
// An outline seen from the front, as right and up.
void AddProfile(Model& m, const std::vector<Vector2>& outline, float depth, Paint paint, float bevel = 0);

// Flat, `z` before the wall.
void AddPanel(Model& m, const Vector2& center, const Vector2& size, float z, Paint paint);
void AddRibs(Model& m, const Vector2& center, const Vector2& size, int count, Paint paint); // of corrugated iron
void AddStripes(Model& m, const Vector2& center, const Vector2& size, float z, Paint one, Paint other); // slanting
void AddWindow(Model& m, const Vector2& center, const Vector2& size, Paint frame, Paint pane, int columns = 2,
               int rows = 1);
void AddClock(Model& m, const Vector2& center, float radius, Paint rim);
void AddBareBricks(Model& m, const Vector2& center, Paint paint, int seed);

// On top of something of this size. The ridge runs along z.
void AddGable(Model& m, const Vector3& size, float rise, Paint wall);
void AddRoof(Model& m, const Vector3& size, float rise, float thickness, Paint paint);

// Upright lattice, square and tapering.
void AddTruss(Model& m, float footWidth, float topWidth, float height, int panels, float bar, Paint paint);
void AddRailing(Model& m, const Vector3& from, const Vector3& to, Paint paint);
void AddLadder(Model& m, const Vector3& foot, float height, Paint paint);

} // namespace Olvex::Content
