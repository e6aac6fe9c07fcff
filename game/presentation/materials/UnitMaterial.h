// The skins of units.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Material;
class Renderer;
class Texture;
} // namespace Engine

namespace Olvex::Game {

using Skins = std::vector<Engine::Ref<Engine::Texture>>;

// Shows the skin that the player has chosen for this kind of unit, and on the opponent's units another one.
class UnitMaterial : public Engine::Component {
public:
    uint8_t unit = 0; // the kind's id
    Skins textures;   // the model is built with the first; with fewer than two there is no choice

    void Refresh(); // at the end of the next frame, when the unit has its side

    void Started() override { Refresh(); }

private:
    Engine::Routine ShowSkin();
};

// In a scene that has one, all models with the same skin share a material.
class UnitMaterialManager : public Engine::Component {
public:
    using TextureRef = Engine::Ref<Engine::Texture>;

    static UnitMaterialManager* instance() { return instance_.get(); } // the latest, or none

    // On all meshes below the object. With a manager only the first of the sources is replaced, else each of them.
    static void Manage(Engine::Object& model, const Skins& sources, const TextureRef& destination);
    void Manage(Engine::Renderer& renderer, const TextureRef& source, const TextureRef& destination);
    // A copy with another main texture. It lasts as long as the manager.
    Engine::Ref<Engine::Material> GetMaterial(const Engine::Ref<Engine::Material>& source,
                                              const TextureRef& destination);

    void Created() override { instance_ = this; }
    void Destroyed() override;

private:
    struct MaterialTag {
        Engine::Ref<Engine::Material> sourceMaterial;
        TextureRef texture;
        Engine::Ref<Engine::Material> material;
    };

    static inline Engine::Ref<UnitMaterialManager> instance_;
    std::vector<MaterialTag> materials_;
};

} // namespace Olvex::Game
