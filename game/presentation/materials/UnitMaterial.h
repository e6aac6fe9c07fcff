// The skins of units: textures that replace the original ones.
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

// Shows the skin that the player has chosen for this type of unit. The opponent's units get another one.
class UnitMaterial : public Engine::Component {
public:
    uint8_t unit = 0; // the unit's id
    Skins textures;   // the first is the original texture; with fewer than two there is no choice

    void Refresh(); // takes effect at the end of the next frame, when the unit's side is known

    void Started() override { Refresh(); }

private:
    Engine::Routine ShowSkin();
};

// Lets all models with the same skin share one material. Scenes may have one.
class UnitMaterialManager : public Engine::Component {
public:
    using TextureRef = Engine::Ref<Engine::Texture>;

    static UnitMaterialManager* instance() { return instance_.get(); } // the one created last, or none

    // Replaces textures on all meshes below the object. With a manager only the first of the sources is replaced,
    // without one all of them.
    static void Manage(Engine::Object& model, const Skins& sources, const TextureRef& destination);
    void Manage(Engine::Renderer& renderer, const TextureRef& source, const TextureRef& destination);
    // Returns a copy of the material with another main texture. It is unloaded with the manager.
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
