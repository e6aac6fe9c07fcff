/*
 * Sets up one scene with an example of each developers' marker, spread over a dark floor so that
 * none hides another. The simple shapes stand in a row at z 0, the editor's markers in a second
 * row behind them, and the path runs in front. The components draw the markers themselves; the
 * code here only places and configures them.
 */
#include "content/models/Daylight.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/sheets/Families.h"
#include "engine/objects/Object.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Camera.h"
#include "framework/core/markers/Gizmos.h"
#include "framework/core/values/CRSpline3D.h"
#include "framework/presentation/modules/Meter.h"
#include "framework/presentation/modules/editor/EditorMarkers.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

// Makes an object without a parent, so positions are those of the world, and `heading` turns it
// only around the vertical axis.
Object& Put(const char* name, const Vector3& position, float heading = 0) {
    Object& object = Object::Make(name);
    object.place().Set(position, Quaternion::Euler(0, heading, 0));
    return object;
}

// Components that draw markers for developers. Without the option --markers one sees only the floor.
void BuildMarkers() {
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 40;
    camera.place().setPosition({0, 4, -9});
    camera.place().LookAt({0, 0.8f, 0});
    MakeDaylight({});
    const auto floor = [](Model& model) { model.Block({0, -0.5f, 0}, {40, 1, 30}, 0x2c323c); };
    Show(Object::Make("Floor"), Model::Shared("Markers/Floor", floor));

    Object& post = Put("Post", {-4, 0.5f, 0}, 25);
    post.Add<BoxCollider>();
    // Raised by a metre, so that the sphere's outline isn't hidden inside the box's.
    post.Add<SphereCollider>().setCenter({0, 1, 0});
    auto& gizmo = post.Add<DrawGizmo>();
    gizmo.color = Paint(0xffb81f);
    gizmo.filename = "Post";
    gizmo.offset = {0, 1.8f, 0};

    auto& arrow = Put("Arrow", {-2.6f, 0.6f, 0}, 70).Add<GizmosArrow>();
    arrow.length = 1.5f;
    arrow.capSize = 0.4f;
    Put("Cube", {0.2f, 0.5f, 0}, 30).Add<GizmosCube>();
    Put("Plane", {2.1f, 0.5f, 0}, -30).Add<GizmosPlane>();
    // The radius equals the height of the centre, so the sphere just touches the floor.
    Put("Sphere", {4, 0.6f, 0}).Add<GizmosSphere>().radius = 0.6f;
    Put("Point", {0, 0, -3.5f}).Add<PointGizmo>();

    auto& box = Put("Box", {-3.4f, 0.5f, 2.6f}, 40).Add<Modules::AsBox>();
    box.color = Paint(0x7fd4ff);
    // Two colliders share one object, which gives the index below something to choose between.
    Object& colliders = Put("Colliders", {-1.4f, 0.6f, 2.6f});
    colliders.Add<BoxCollider>();
    colliders.Add<SphereCollider>().setRadius(0.6f);
    colliders.Add<Modules::SingleColliderEditor>().selectedColliderIndex = 1;
    auto& edge = Put("Edge", {0.4f, 0.2f, 2.6f}, 20).Add<Modules::Edge>();
    edge.p2 = {1, 0.8f, 0};
    auto& pivot = Put("Pivot", {2.6f, 0.2f, 2.6f}).Add<Modules::Pivot>();
    // The ends are separate objects, 0.6 metres to either side of the pivot and a metre above it.
    pivot.rotation1 = &Put("First end", {2, 1.2f, 2.6f});
    pivot.rotation2 = &Put("Second end", {3.2f, 1.2f, 2.6f});
    // The object stays at the origin without rotation, so the two points mean the same in its own
    // space and in the world.
    auto& meter = Put("Meter", {}).Add<Modules::Meter>();
    meter.freeStartPoint = {3.9f, 0.1f, 2.2f};
    meter.freeEndPoint = {4.6f, 1.3f, 3};

    auto& path = Object::Make("Path").Add<CRSpline3D>();
    path.keys = {{-4, 0, -2}, {-1.5f, 0, -2.8f}, {1, 0.3f, -1.8f}, {3.5f, 0, -2.6f}};
    // One time for each key, in rising order. A key added to the path needs a time as well.
    path.times = {0, 1, 2, 3};
    path.color = Paint(0x5fe06a);
}

} // namespace

Sheets MarkerSheets() { return {{"Markers", &BuildMarkers}}; }

} // namespace Olvex::Content
