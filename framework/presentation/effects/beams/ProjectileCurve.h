// Draws the path of something that is thrown.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Effects {

// Uses the LineRenderer on its object. If that draws in local space, the object itself is turned into the throw's
// direction.
class ProjectileCurve : public StaticBehaviour {
public:
    int vertexCount = 20;

    // The throw starts at `offset` in the object's local space. A negative gravity pulls down, as for bullets. Draws
    // `time` seconds of the flight; with 0, draws until the height of the start is reached again.
    void Simulate(const Engine::Vector3& direction, const Engine::Vector3& offset, float speed, float gravity,
                  float time);
    // `pitch` is in degrees upwards. The speed is the one that covers `distance` at 45 degrees.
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
