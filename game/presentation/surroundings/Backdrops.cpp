/*
 * Adjusts sky, flat scenery and a shader to the current directions of objects, camera and light,
 * by comparing or copying rotations in each frame.
 */
#include "game/presentation/surroundings/Backdrops.h"

#include "engine/math/Math.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"

namespace Olvex::Game {

using namespace Engine;

void SkyRotator::Started() {
    preRotation_ = place().eulerAngles().y;
    id_ = parameter;
}

void SkyRotator::FrameStep() {
    const float heading = place().eulerAngles().y;
    if (heading == preRotation_) return;
    // DeltaAngle takes the short way round, so a turn from 350 to 10 degrees counts as 20, not
    // -340. With a speed of -0.1 the sky then moves by -2 degrees.
    rotation_ += Math::DeltaAngle(preRotation_, heading) * speed;
    preRotation_ = heading;
    material->setNumber(id_, rotation_);
}

void BillboardTree::LateStep() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    Vector3 towards = camera->place().position() - place().position();
    if (vertical) towards.y = 0;
    place().LookAt(place().position() + towards);
}

void ShaderLightDir::FrameStep() {
    if (paramId_ == MaterialProperty()) paramId_ = parameter;
    if (light && renderer) renderer->OwnMaterial().setVector(paramId_, Vector4(light->place().forward(), 0));
}

} // namespace Olvex::Game
