// The few materials that all models share, and how a model's mesh is shown with them.
#pragma once

#include <initializer_list>

#include "content/models/Paint.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace Olvex::Content {

enum class Finish : uint8_t {
    Solid,   // in the scene's light and fog
    Ground,  // the same, drawn after all that may hide it
    Glowing, // as it is painted, whatever the light
    Light,   // added to what lies behind it, by its opacity
    Veil,    // seen through, by its opacity
    Cloud    // in the light, beyond the fog
};

Engine::Ref<Engine::Material> MaterialOf(Finish finish);
Engine::Ref<Engine::Material> SideMaterial(bool opponent);

// The small picture that gives Paint::Swatch(1), Swatch(2)... their colours, as the main texture of a solid material.
// Each call makes another: keep it.
Engine::Ref<Engine::Texture> MakeSkin(std::initializer_list<Paint> swatches);

// Gives the renderer the mesh, and a material for each of its coats: the finish's for the plain one.
void Dress(Engine::MeshRenderer& renderer, const Engine::Ref<Engine::Mesh>& mesh, Finish finish = Finish::Solid);
// The same with a new renderer on the object.
Engine::MeshRenderer& Show(Engine::Object& object, const Engine::Ref<Engine::Mesh>& mesh, Finish finish = Finish::Solid,
                           Engine::Renderer::Shadow shadow = Engine::Renderer::Shadow::None);

} // namespace Olvex::Content
