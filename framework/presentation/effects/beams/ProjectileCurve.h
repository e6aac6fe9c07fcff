// Draws the arc of something that is thrown.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Effects {

// With the line renderer of its object. When that draws in the object's own space, the object is turned the way of
// the throw.
class ProjectileCurve : public StaticBehaviour {
public:
    int vertexCount = 20;

    // The throw begins at an offset along the object's axes. Gravity is below 0, as a bullet's is. The arc shows so
    // many seconds; with 0, the flight until it is back at its height.
    void Simulate(const Engine::Vector3& direction, const Engine::Vector3& offset, float speed, float gravity,
                  float time);
    // Upwards by `pitch` degrees, as fast as it takes to reach the distance at 45 degrees.
    void Simulate(float yaw, float pitch, const Engine::Vector3& offset, float distance, float gravity, float time);

    void Started() override;

protected:
    void GetReferences() override;

private:
    void Draw(Engine::Vector3 heading, float pitch, const Engine::Vector3& offset, float speed, float gravity,
              float time);

    Engine::Ref<Engine::LineRenderer> line_;
};

} // namespace Olvex::Framework::Effects
