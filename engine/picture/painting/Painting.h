// Paints flat shapes into pixels, with smooth edges.
#pragma once

#include <memory>
#include <vector>

#include "engine/picture/painting/Bitmap.h"
#include "engine/picture/painting/Path.h"

namespace Engine {

// One colour, or a gradient.
struct Brush {
    struct Stop {
        float at; // 0..1
        Color color;
    };

    Brush(const Color& color) : stops{{0, color}} {}
    static Brush Downwards(float top, float bottom, std::vector<Stop> stops);
    static Brush Outwards(const Vector2& middle, float radius, std::vector<Stop> stops);

    std::vector<Stop> stops;
    Vector2 from;
    Vector2 to;
    bool round = false; // a radial gradient around `from`, with `to` on its edge
};

// A painting begins transparent. Coordinates are in its own units from the upper left, with y pointing down.
class Painting {
public:
    Painting(const Vector2& size, float density); // density: pixels for each unit
    ~Painting();

    const Vector2& size() const { return size_; }
    Rect area() const { return {Vector2::Zero, size_}; }

    void Fill(const Path& path, const Brush& brush);
    void Stroke(const Path& path, const Brush& brush, float width); // centred on the path, with round corners
    void Erase(const Path& path);
    void Lay(const Bitmap& picture, const Rect& place);

    // Move, Turn, Scale and Clip hold until the current Scope ends, which restores what was set before it.
    class Scope {
    public:
        explicit Scope(Painting& painting);
        Scope(const Scope&) = delete;
        ~Scope();

    private:
        Painting& painting_;
    };
    void Move(const Vector2& origin);
    void Turn(float degrees); // clockwise
    void Scale(const Vector2& factors);
    void Clip(const Path& path);

    Bitmap ToBitmap() const;

private:
    struct Surface;

    Vector2 size_;
    std::unique_ptr<Surface> surface_;
};

} // namespace Engine
