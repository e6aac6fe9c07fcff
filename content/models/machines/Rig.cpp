/*
 * Turns calls that describe a machine into one shared model, and that model into objects. `Shared`
 * runs a build function on a new `Rig`, whose calls append to `parts_` while shapes go to `model`
 * under the index of their part. `Build` joins both in a `Rigged`, from which `Make` creates an
 * object for each part. The index of a part is also that of its bone, and a parent comes before
 * its children, so one pass forwards is enough.
 */
#include "content/models/machines/Rig.h"

#include "content/models/SideColor.h"
#include "content/models/Spinner.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

void ShowLoose(Object& object, const Rigged::Part& part) {
    MeshRenderer& renderer = Show(object, part.mesh);
    if (part.material) {
        renderer.setMaterial(part.material);
    } else {
        renderer.shadow = Renderer::Shadow::Moving;
    }
    object.setActive(part.active);
}

} // namespace

Object& Rigged::Make(Object& parent) const {
    Object& model = parent.MakeChild("Model");
    auto& renderer = model.Add<SkinnedRenderer>();
    for (const Part& part : parts) {
        // The first part hangs below the model itself, as there are no bones yet. The bones must
        // be added in the order of the parts, because the mesh refers to them by index.
        Object& object = (renderer.bones.empty() ? model : *renderer.bones[part.parent]).MakeChild(part.name);
        object.place().setLocalPosition(part.position);
        object.place().setLocalEulerAngles(part.angles);
        if (part.role == Role::Rotor) object.Add<Spinner>().speed = part.spin;
        if (part.mesh) ShowLoose(object, part);
        renderer.bones.push_back(&object);
    }
    Dress(renderer, mesh);
    renderer.shadow = Renderer::Shadow::Moving;
    model.Add<SideColor>();
    return model;
}

std::vector<Matrix4> PlacesOf(const std::vector<Rigged::Part>& parts) {
    std::vector<Matrix4> places;
    for (const Rigged::Part& part : parts) {
        // The parent's place goes on the left: the robot's trunk, .2 above hips at 1.68, ends up
        // at 1.88.
        const Matrix4 own = Matrix4::Placement(part.position, Quaternion::Euler(part.angles), Vector3::One);
        places.push_back(places.empty() ? own : places[part.parent] * own);
    }
    return places;
}

void Rig::Part(Role role, const std::string& name, const Vector3& position, const Model::Parts& shapes) {
    Part(role, name, position, {}, shapes);
}

void Rig::Part(Role role, const std::string& name, const Vector3& position, const Vector3& angles,
               const Model::Parts& shapes) {
    parts_.push_back({role, name, current_, position, angles});
    // While `shapes` runs, this part is the current one, so that parts added inside become its
    // children. Afterwards the part above is current again.
    const size_t above = std::exchange(current_, parts_.size() - 1);
    model.On(static_cast<int>(current_), shapes);
    current_ = above;
}

void Rig::Rotor(const std::string& name, const Vector3& position, const Vector3& spin, const Model::Parts& shapes) {
    // Taken before the call, since `shapes` may add further parts behind the rotor.
    const size_t index = parts_.size();
    Part(Role::Rotor, name, position, spin * 0.03f, shapes); // turned a little, so that not all look alike at rest
    parts_[index].spin = spin;
}

void Rig::Point(const std::string& name, const Vector3& position, const Vector3& angles) {
    parts_.push_back({Role::Point, name, current_, position, angles});
}

Rigged::Part& Rig::Loose(const std::string& name, const Vector3& position, const Ref<Mesh>& mesh) {
    Point(name, position);
    parts_.back().mesh = mesh;
    // The reference points into `parts_`, so it only holds until the next part is added.
    return parts_.back();
}

std::string Rig::Numbered(const std::string& name) const {
    std::string free = name;
    for (int number = 2; std::ranges::count(parts_, free, &Rigged::Part::name) > 0; ++number) {
        free = name + std::to_string(number);
    }
    return free;
}

const Rigged& Rig::Shared(void (*build)(Rig&)) {
    static std::map<void (*)(Rig&), Rigged> made;
    if (const auto found = made.find(build); found != made.end()) return found->second;
    Rig rig;
    build(rig);
    // References to the elements of a map stay valid when others are added, so callers can keep
    // the result.
    return made[build] = rig.Build();
}

Rigged Rig::Build() const {
    Rigged rigged{parts_, model.Build(parts_.size()), {}, wheelRadius};
    const std::vector<Matrix4> places = PlacesOf(parts_);
    std::optional<Box> solid;
    float reach = 0;
    for (size_t i = 0; i < rigged.mesh->vertices().size(); ++i) {
        const size_t part = rigged.mesh->carriers()[i].bones[0];
        const Vector3 point = places[part].TransformPoint(rigged.mesh->vertices()[i]);
        reach = std::max(reach, point.length());
        // Rotors count for `reach`, but not for the bounds of the solid machine.
        if (parts_[part].role == Role::Rotor) continue;
        if (!solid) solid.emplace(point, Vector3::Zero);
        solid->Encapsulate(point);
    }
    rigged.bounds = solid.value_or(Box());
    rigged.mesh->setBounds({{}, Vector3::One * (reach * 2.2f)}); // large enough for all positions of its parts
    return rigged;
}

} // namespace Olvex::Content
