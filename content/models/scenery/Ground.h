// Models the flat ground of a map: its colours, markings and small things that lie about. Points on it are given as x
// and z.
#pragma once

#include "content/models/Model.h"
#include "engine/math/Box.h"

namespace Olvex::Content {

class Groundwork;

struct Ground {
    Paint (*paint)(float x, float z);
    void (*marks)(Groundwork& ground);
    // Adds one small thing at the model's origin. `at` is the place of this origin on the map.
    void (*litter)(Model& m, const Vector2& at, int seed);
    Vector2 min = {-90, -90}; // the edges of the ground
    Vector2 max = {90, 90};
};

// Models the ground of a map. It is darker around things that stand on it, whose boxes are `feet`.
class Groundwork {
public:
    Groundwork(Model& model, const Ground& ground, std::vector<Engine::Box> feet);

    void Lay();

    // Marks are flat. `opacity` mixes their colour with that of the ground. Marks that overlap must be in different
    // layers, to avoid flickering.
    void NextLayer();
    void Mark(const std::vector<Vector2>& outline, Paint paint, float opacity = 1);
    void Oblong(const Vector2& center, const Vector2& size, Paint paint, float opacity = 1, float heading = 0);
    void Line(const Vector2& from, const Vector2& to, float width, Paint paint, float opacity = 1); // with worn parts
    void Stain(const Vector2& center, float radius, Paint paint, float opacity, int seed);          // irregular
    void Crack(Vector2 from, float length, Paint paint, int seed);
    void Rut(float x, float sway, Paint paint, float opacity); // the tracks of two wheels along the whole field

    // A random point with x within ±14 and z within ±28 m. Four of five have a z within ±15, where the battle is.
    static Vector2 Somewhere(int seed);

private:
    void LayGrid();
    void Strew();
    Paint Shaded(Paint paint, const Vector2& point) const;

    Model& model_;
    const Ground& ground_;
    std::vector<Engine::Box> feet_;
    float height_ = 0; // of the current layer
};

} // namespace Olvex::Content
