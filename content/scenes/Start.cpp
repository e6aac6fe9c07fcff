#include "content/scenes/Scenes.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"

using namespace Engine;

namespace Olvex::Content {

void BuildStart() {
    Object& eye = Object::Make("Camera");
    eye.setTag(Camera::MainTag);
    eye.Add<Camera>();

    Object& sun = Object::Make("Sun");
    sun.place().setRotation(Quaternion::Euler(50, -30, 0));
    sun.Add<Light>().kind = Light::Kind::Sun;
}

} // namespace Olvex::Content
