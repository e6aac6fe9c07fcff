// Draws a line between two points and measures it, as an aid for laying out a scene.
#pragma once

#include <string>

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class Meter : public Engine::Component, public Engine::IMarked {
public:
    std::string meterName = "Meter";
    Engine::Ref<Engine::Object> lockStartPoint; // defines the start point; if none, freeStartPoint does
    Engine::Ref<Engine::Object> lockEndPoint;
    Engine::Color color{1, 0.92156863f, 0.015686275f};
    float gizmoRadius = 0.1f;
    bool scaleToPixels = false; // only read by tools that display the distance
    float pixelPerUnit = 128;
    Engine::Vector3 freeStartPoint;
    Engine::Vector3 freeEndPoint;

    Engine::Vector3 startPosition() const;
    void setStartPosition(const Engine::Vector3& position); // moves lockStartPoint if there is one
    Engine::Vector3 endPosition() const;
    void setEndPosition(const Engine::Vector3& position);
    float distance() const { return Engine::Vector3::Distance(startPosition(), endPosition()); }

    void DrawMarkers() override;
};

} // namespace Olvex::Framework::Modules
