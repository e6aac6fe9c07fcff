/*
 * Judges a picture by geometry, not by pixels: it finds where points of a body fall in the main
 * camera's view and casts rays at the triangles of the other meshes. FaultOfBody goes through the
 * joints and the crown, FaultAt tests one point against the free part of the screen and then for
 * cover, and HiderOf and Hides look for the mesh in between. The first fault found is returned as
 * text, so later ones stay unmentioned until it is gone.
 */
#include "tests/player/LastPicture.h"

#include "content/models/figures/Skeleton.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/weapons/aids/Sights.h"

using namespace Engine;
using Olvex::Content::Bone;
using Olvex::Content::Skeleton;

namespace Olvex::Testing {

namespace {

constexpr float LimbRadius = 0.1f; // metres from a joint to the surface around it

// Whether the ray hits the triangle's front within this length.
bool Crosses(const Ray& ray, float length, const Vector3& a, const Vector3& b, const Vector3& c) {
    const Vector3 ab = b - a, ac = c - a, from = ray.origin - a;
    const Vector3 across = Vector3::Cross(ray.direction, ac);
    const float size = Vector3::Dot(ab, across);
    // Positive only if the ray runs against the normal ab x ac, so this drops back faces and rays
    // parallel to the triangle, and keeps the divisions below away from zero.
    if (size < 1e-7f) return false;
    const Vector3 turned = Vector3::Cross(from, ab);
    const float u = Vector3::Dot(from, across) / size, v = Vector3::Dot(ray.direction, turned) / size;
    const float distance = Vector3::Dot(ac, turned) / size;
    // With a = (0,0,0), b = (1,0,0), c = (0,1,0) and a ray from (0.25,0.25,2) along (0,0,-1), u
    // and v are 0.25 and the distance is 2, a hit if the length is more than 2.
    return u >= 0 && v >= 0 && u + v <= 1 && distance > 0 && distance < length;
}

// A part without a material hides nothing; one whose material has no shader counts as solid.
bool IsSolid(const MeshRenderer& renderer, size_t part) {
    const Ref<Material> material = renderer.material(part);
    return material && (!material->shader || material->shader->blend < Shader::Blend::Transparent);
}

bool Hides(const MeshRenderer& renderer, const Ray& ray, float length) {
    const std::optional<Box> bounds = renderer.bounds();
    const std::optional<float> entry = bounds ? bounds->Hit(ray) : std::nullopt;
    // Spares the triangle tests when the ray misses the box or enters it beyond the point.
    if (!entry || *entry > length) return false;

    const Mesh& mesh = *renderer.mesh();
    const Matrix4& toWorld = renderer.place().toWorld();
    for (size_t part = 0; part < mesh.partCount(); ++part) {
        if (!IsSolid(renderer, part)) continue;
        const std::vector<uint32_t>& corners = mesh.triangles(part);
        const auto corner = [&](size_t index) { return toWorld.TransformPoint(mesh.vertices()[corners[index]]); };
        for (size_t i = 0; i < corners.size(); i += 3) {
            if (Crosses(ray, length, corner(i), corner(i + 1), corner(i + 2))) return true;
        }
    }
    return false;
}

// All that may not hide the body: everything but soldiers and the body's own weapons.
std::vector<const MeshRenderer*> Others(const Object& fallen) {
    std::vector<const MeshRenderer*> others;
    for (const MeshRenderer* each : World::Current().FindAll<MeshRenderer>()) {
        const Object& object = each->object();
        const bool isSoldier = dynamic_cast<const SkinnedRenderer*>(each);
        // Hides dereferences the mesh, so renderers without one must be left out here.
        if (each->mesh() && !isSoldier && object.layer() != Game::Layer::Weapons && !object.IsBelow(fallen))
            others.push_back(each);
    }
    return others;
}

// The first of the others that is between the camera and this point; none if it can be seen.
const MeshRenderer* HiderOf(const Vector3& point, const std::vector<const MeshRenderer*>& others) {
    const Camera& camera = *Camera::Main();
    const Ray ray = camera.ScreenRay(camera.ToScreen(point).xy());
    // Stops short of the joint, which lies inside the body: for a point 5 m away, only hits nearer
    // than 4.9 m count.
    const float length = Vector3::Distance(ray.origin, point) - LimbRadius;
    const auto hider = std::ranges::find_if(others, [&](const auto* each) { return Hides(*each, ray, length); });
    return hider == others.end() ? nullptr : *hider;
}

// `foot` and `top` bound the free part of the screen, in parts of its height.
std::string FaultAt(const Vector3& point, float foot, float top, const std::vector<const MeshRenderer*>& others) {
    const Camera& camera = *Camera::Main();
    const Vector3 seen = camera.ToViewport(point);
    // The depth is tested too, because a point behind the camera can still get x and y within the
    // picture.
    if (seen.z < camera.near || seen.x < 0 || seen.x > 1) return "is out of the picture";
    if (seen.y < foot) return "lies behind what is below";
    if (seen.y > top) return "lies behind what is above";

    // A limb is hidden when its edges are, too: a blade of grass covers no more than its middle.
    const Vector3 right = camera.place().right() * LimbRadius, up = camera.place().up() * LimbRadius;
    const MeshRenderer* hider = nullptr;
    for (const Vector3& part : {point, point + right, point - right, point + up, point - up}) {
        hider = HiderOf(part, others);
        // One visible point of the five is enough.
        if (!hider) return "";
    }
    // Names what covers the last point tried, the lower edge; other things may cover the rest.
    return "is hidden by " + hider->object().name;
}

// Looks at the first joints of the skeleton and at the top of the head.
std::string FaultOfBody(const Object& figure, size_t joints, float foot, float top) {
    const std::vector<const MeshRenderer*> others = Others(figure);
    const Skeleton skeleton(const_cast<Object&>(figure));
    for (size_t i = 0; i < joints; ++i) {
        const Object& joint = skeleton[Skeleton::Joint(i)];
        const std::string fault = FaultAt(joint.place().position(), foot, top, others);
        if (!fault.empty()) return joint.name + " " + fault;
    }
    // The offset is in the head's own space, so the crown follows when the head tilts or lies on
    // the ground.
    const Vector3 crown = skeleton[Bone::Head].place().toWorld().TransformPoint({0, 0.35f, 0});
    const std::string fault = FaultAt(crown, foot, top, others);
    return fault.empty() ? "" : "the crown " + fault;
}

} // namespace

std::string FaultOfLastPicture(const Object& fallen) {
    const std::string fault = FaultOfBody(fallen, Skeleton::JointCount, PlateTop, WordsFoot);
    if (!fault.empty()) return fault;

    for (const auto* laser : World::Current().FindAll<Game::LaserSight>()) {
        if (laser->object().FindAbove<Game::HumanControllerBase>()) return "the survivor's laser is on";
    }
    for (const auto* marker : World::Current().FindAll<Game::RocketDirectionalTarget>()) {
        // The marker may exist unseen; only an active indicator counts.
        if (marker->indicator->activeInTree()) return "a rocket's marker is there";
    }
    return "";
}

std::string FaultOfIntroduction(const Object& commander, float cardTop) {
    const Vector3 face = Skeleton(const_cast<Object&>(commander))[Bone::Head].place().forward();
    // The dot product is -1 when he faces straight against the camera's direction; -0.8 allows
    // about 37 degrees of turn.
    if (Vector3::Dot(face, Camera::Main()->place().forward()) > -0.8f) return "he doesn't look into the camera";
    // The index serves as a count, so the joints from the left upper leg onwards are not checked.
    // A top of 1 leaves the screen free up to its upper edge.
    return FaultOfBody(commander, Skeleton::IndexOf(Bone::LeftUpperLeg), cardTop, 1);
}

} // namespace Olvex::Testing
