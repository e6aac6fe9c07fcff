// A model of named parts that move against each other. They are the bones of one mesh, so that a whole machine is drawn
// at once.
//
//     rig.Part(Role::Turret, "Turret", {0, 1.5f, 0}, [&] {
//         rig.model.Block({}, {2, 0.8f, 2.4f}, Olive, 0.1f);
//         rig.Part(Role::Gun, "Gun", {0, 0.2f, 1.2f}, [&] { ... rig.Muzzle({0, 0, 2.6f}); });
//     });
#pragma once

#include <optional>

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

// A rig that is done: what all its copies share.
struct Rigged {
    enum class Role { Plain, Wheel, Turret, Gun, Limb, Rotor, Point };

    struct Part {
        Role role = Role::Plain;
        std::string name;
        size_t parent = 0;
        Vector3 position = {};
        Vector3 angles = {};
        Vector3 spin = {}; // degrees a second

        // Of a part that is shown by a renderer of its own.
        Engine::Ref<Engine::Mesh> mesh = {};
        Engine::Ref<Engine::Material> material = {}; // none: it is painted
        bool active = true;
    };

    Engine::Object& Make(Engine::Object& parent) const; // a child "Model", in the colour of its side

    std::vector<Part> parts; // the first is "Body", which carries all others
    Engine::Ref<Engine::Mesh> mesh;
    Engine::Box bounds;    // at rest, without rotors
    float wheelRadius = 0; // metres
};

// From the model to each of the parts.
std::vector<Engine::Matrix4> PlacesOf(const std::vector<Rigged::Part>& parts);

class Rig {
public:
    using Role = Rigged::Role;

    Model model{Model::ForAnyDistance}; // what is added outside of all parts belongs to the body
    float wheelRadius = 0;

    // Parts are modelled about their own origin and may hold further ones. They don't go inside `At` or `Mirror`.
    void Part(Role role, const std::string& name, const Vector3& position, const Model::Parts& shapes);
    void Part(Role role, const std::string& name, const Vector3& position, const Vector3& angles,
              const Model::Parts& shapes);
    void Rotor(const std::string& name, const Vector3& position, const Vector3& spin, const Model::Parts& shapes);
    void Point(const std::string& name, const Vector3& position, const Vector3& angles = {});
    void Muzzle(const Vector3& position) { Point(Numbered("Muzzle"), position); }
    // With a renderer of its own: it can be switched off, or have another material.
    Rigged::Part& Loose(const std::string& name, const Vector3& position, const Engine::Ref<Engine::Mesh>& mesh);

    std::string Numbered(const std::string& name) const; // the first free one of "Name", "Name2", "Name3"...

    // What the function rigs: made when it is first asked for, and shared from then on.
    static const Rigged& Shared(void (*build)(Rig&));

private:
    Rigged Build() const;

    std::vector<Rigged::Part> parts_{{.name = "Body"}};
    size_t current_ = 0;
};

} // namespace Olvex::Content
