// Parts of buildings. Whatever is on a wall is modelled as if the wall were at z = 0 and faced along z.
#pragma once

#include "content/models/Model.h"

namespace Olvex::Content {

constexpr Paint Gloom = 0x2e2a38; // the darkness behind windows and open doors

struct Wall {
    float length;
    int side; // 0 is the front, 2 the back

    bool isFront() const { return side == 0; }
    int bays(float width) const { return std::max(1, static_cast<int>(length / width)); }
};

// Calls `parts` for each of the four walls of a building of this size, with the transform set to the wall.
void OnWalls(Model& m, const Vector3& size, const std::function<void(const Wall&)>& parts);

void AddBox(Model& m, const Vector3& foot, const Vector3& size, Paint paint, float bevel = 0); // on its base
void AddBeam(Model& m, const Vector3& from, const Vector3& to, float width, Paint paint);      // square, open ends
// `outline` is seen from the front: each point is an x and a y.
void AddProfile(Model& m, const std::vector<Vector2>& outline, float depth, Paint paint, float bevel = 0);

// A flat rectangle, `z` in front of the wall.
void AddPanel(Model& m, const Vector2& center, const Vector2& size, float z, Paint paint);
void AddRibs(Model& m, const Vector2& center, const Vector2& size, int count, Paint paint); // of corrugated iron
void AddStripes(Model& m, const Vector2& center, const Vector2& size, float z, Paint one, Paint other); // slanted
void AddWindow(Model& m, const Vector2& center, const Vector2& size, Paint frame, Paint pane, int columns = 2,
               int rows = 1);
void AddClock(Model& m, const Vector2& center, float radius, Paint rim);
void AddBareBricks(Model& m, const Vector2& center, Paint paint, int seed);

// On top of a building of this size. The ridge of the roof is along z.
void AddGable(Model& m, const Vector3& size, float rise, Paint wall);
void AddRoof(Model& m, const Vector3& size, float rise, float thickness, Paint paint);

// An upright lattice with a square section, which becomes narrower towards its top.
void AddTruss(Model& m, float footWidth, float topWidth, float height, int panels, float bar, Paint paint);
void AddRailing(Model& m, const Vector3& from, const Vector3& to, Paint paint);
void AddLadder(Model& m, const Vector3& foot, float height, Paint paint);

} // namespace Olvex::Content
