// Drawing aids for those who lay out a scene: lines and shapes in the world that players never see.
#pragma once

#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"

namespace Engine {

// Implemented by components that have markers. Only developers' tools ask for the markers.
class IMarked {
public:
    virtual void DrawMarkers() = 0; // calls the operations of Markers

protected:
    ~IMarked() = default;
};

struct Marker {
    enum class Kind : uint8_t { Line, Cube, WireCube, Sphere, WireSphere, Icon };

    Kind kind;
    Color color;
    Matrix4 matrix;   // transforms all that follows into the world
    Vector3 position; // the centre, or where a line begins
    Vector3 end;      // of a line
    Vector3 size;     // of a cube
    float radius = 0; // of a sphere
    std::string icon; // its name
};

// All operations are static.
class Markers {
public:
    // Settings for the following markers. Each component begins with white, and with coordinates of the world.
    static const Color& color() { return color_; }
    static void setColor(const Color& color) { color_ = color; }
    static const Matrix4& matrix() { return matrix_; }
    static void setMatrix(const Matrix4& matrix) { matrix_ = matrix; }

    static void DrawLine(const Vector3& from, const Vector3& to);
    static void DrawCube(const Vector3& center, const Vector3& size);
    static void DrawWireCube(const Vector3& center, const Vector3& size);
    static void DrawSphere(const Vector3& center, float radius);
    static void DrawWireSphere(const Vector3& center, float radius);
    static void DrawIcon(const Vector3& position, const std::string& name);

    // Begins a new list and asks every component on an active object, even disabled ones.
    static const std::vector<Marker>& Collect();
    static const std::vector<Marker>& all() { return all_; } // since the last Collect

private:
    static Marker& Add(Marker::Kind kind, const Vector3& position);

    static inline Color color_ = Color::White;
    static inline Matrix4 matrix_ = Matrix4::Identity;
    static inline std::vector<Marker> all_;
};

} // namespace Engine
