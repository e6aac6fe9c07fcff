/*
 * Sets up the camera, the daylight and a wide sandy ground for scenes without a contact sheet, and
 * returns the camera for further changes.
 */
#include "content/showroom/sheets/OpenField.h"

#include "content/models/Daylight.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/scenes/SceneParts.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

using namespace Engine;

namespace Olvex::Content {

Camera& MakeOpenField(const Vector3& eye, const Vector3& target, float fieldOfView, const Box& shadowArea) {
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = fieldOfView;
    camera.place().setPosition(eye);
    camera.place().LookAt(target);
    MakeDaylight({.sunHeading = 36, .fogEnd = 0}, shadowArea);
    // The block is 2 metres thick and centred at -1, so its top lies at y 0, where models stand.
    const auto addGround = [](Model& m) { m.Block({0, -1, 0}, {900, 2, 900}, 0xdcb884); };
    Show(Object::Make("Ground"), Model::Shared("Showroom/OpenField", addGround), Finish::Ground);
    return camera;
}

} // namespace Olvex::Content
