// Builds a machine from named parts that can move. The parts are bones of a single mesh, so that the machine is drawn
// with one call.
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

// The finished model, which all copies share.
struct Rigged {
    enum class Role { Plain, Wheel, Turret, Gun, Limb, Rotor, Point };

    struct Part {
        Role role = Role::Plain;
        std::string name;
        size_t parent = 0;
        Vector3 position = {};
        Vector3 angles = {};
        Vector3 spin = {}; // degrees a second

        // Only for parts with a renderer of their own.
        Engine::Ref<Engine::Mesh> mesh = {};
        Engine::Ref<Engine::Material> material = {}; // none: the usual one for painted models
        bool active = true;
    };

    Engine::Object& Make(Engine::Object& parent) const; // adds a child "Model" in the colour of its side

    std::vector<Part> parts; // the first one is "Body"; all others are below it
    Engine::Ref<Engine::Mesh> mesh;
    Engine::Box bounds;    // at rest, without rotors
    float wheelRadius = 0; // metres
};

// The transforms from each part to the model.
std::vector<Engine::Matrix4> PlacesOf(const std::vector<Rigged::Part>& parts);

class Rig {
public:
    using Role = Rigged::Role;

    Model model{Model::ForAnyDistance}; // shapes that are added outside of any part belong to the body
    float wheelRadius = 0;

    // Adds a part. Its shapes are relative to its own origin, and may contain further parts. Don't use this within the
    // model's `At` or `Mirror`.
    void Part(Role role, const std::string& name, const Vector3& position, const Model::Parts& shapes);
    void Part(Role role, const std::string& name, const Vector3& position, const Vector3& angles,
              const Model::Parts& shapes);
    void Rotor(const std::string& name, const Vector3& position, const Vector3& spin, const Model::Parts& shapes);
    void Point(const std::string& name, const Vector3& position, const Vector3& angles = {});
    void Muzzle(const Vector3& position) { Point(Numbered("Muzzle"), position); }
    // Adds a part with its own renderer, so that it can be hidden or have another material.
    Rigged::Part& Loose(const std::string& name, const Vector3& position, const Engine::Ref<Engine::Mesh>& mesh);

    std::string Numbered(const std::string& name) const; // the next free name: "Name", "Name2", "Name3"...

    // Returns the model that the function builds. It is only built at the first call.
    static const Rigged& Shared(void (*build)(Rig&));

private:
    Rigged Build() const;

    std::vector<Rigged::Part> parts_{{.name = "Body"}};
    size_t current_ = 0;
};

} // namespace Olvex::Content
