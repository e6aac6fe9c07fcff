/*
 * Gathers markers in one static list. Collect lets the components record theirs through the Draw
 * operations, which pass through Add and then fill in what their kind needs besides a position.
 */
#include "engine/developer/Markers.h"

#include "engine/objects/World.h"

namespace Engine {

void Markers::DrawLine(const Vector3& from, const Vector3& to) { Add(Marker::Kind::Line, from).end = to; }

void Markers::DrawCube(const Vector3& center, const Vector3& size) { Add(Marker::Kind::Cube, center).size = size; }

void Markers::DrawWireCube(const Vector3& center, const Vector3& size) {
    Add(Marker::Kind::WireCube, center).size = size;
}

void Markers::DrawSphere(const Vector3& center, float radius) { Add(Marker::Kind::Sphere, center).radius = radius; }

void Markers::DrawWireSphere(const Vector3& center, float radius) {
    Add(Marker::Kind::WireSphere, center).radius = radius;
}

void Markers::DrawIcon(const Vector3& position, const std::string& name) {
    Add(Marker::Kind::Icon, position).icon = name;
}

// The result is the shared list itself, so the next call replaces its contents.
const std::vector<Marker>& Markers::Collect() {
    all_.clear();
    for (IMarked* each : World::Current().FindAll<IMarked>()) {
        // Otherwise the settings of one component would carry over to the next.
        color_ = Color::White;
        matrix_ = Matrix4::Identity;
        each->DrawMarkers();
    }
    return all_;
}

// The reference holds only until the next Add, which may move the list.
Marker& Markers::Add(Marker::Kind kind, const Vector3& position) {
    return all_.emplace_back(Marker{.kind = kind, .color = color_, .matrix = matrix_, .position = position});
}

} // namespace Engine
