// The level ground of a map: its colours, what is marked on it and what lies about. Points on it are x and z.
#pragma once

#include "content/models/Model.h"
#include "engine/math/Box.h"

namespace Olvex::Content {

class Groundwork;

struct Ground {
    Paint (*paint)(float x, float z);
    void (*marks)(Groundwork& ground);
    void (*litter)(Model& m, const Vector2& at, int seed); // one small thing, about the origin
    Vector2 min = {-90, -90};                              // where it ends
    Vector2 max = {90, 90};
};

// Models a ground. It lies darker round the feet of what stands on it.
class Groundwork {
public:
    Groundwork(Model& model, const Ground& ground, std::vector<Engine::Box> feet);

    void Lay();

    // Marks are flat, and the ground's colours show through them. Those that overlap need layers of their own.
    void NextLayer();
    void Mark(const std::vector<Vector2>& outline, Paint paint, float opacity = 1);
    void Oblong(const Vector2& center, const Vector2& size, Paint paint, float opacity = 1, float heading = 0);
    void Line(const Vector2& from, const Vector2& to, float width, Paint paint, float opacity = 1); // worn in places
    void Stain(const Vector2& center, float radius, Paint paint, float opacity, int seed);          // ragged
    void Crack(Vector2 from, float length, Paint paint, int seed);
    void Rut(float x, float sway, Paint paint, float opacity); // of two wheels, from end to end

    // A place in the field. Most are where the cameras are near.
    static Vector2 Somewhere(int seed);

private:
    void LayGrid();
    void Strew();
    Paint Shaded(Paint paint, const Vector2& point) const;

    Model& model_;
    const Ground& ground_;
    std::vector<Engine::Box> feet_;
    float height_ = 0; // of the layer
};

} // namespace Olvex::Content
