// The materials that all models share, and functions to show a mesh with them.
#pragma once

#include <initializer_list>

#include "content/models/Paint.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace Olvex::Content {

enum class Finish : uint8_t {
    Solid,   // affected by the scene's light and fog
    Ground,  // like Solid, but drawn after everything that may cover it
    Glowing, // always in its own colours, without light and fog
    Light,   // added to what is behind it, as strongly as it is opaque
    Veil,    // transparent
    Cloud    // lit, but without fog
};

Engine::Ref<Engine::Material> MaterialOf(Finish finish);
Engine::Ref<Engine::Material> SideMaterial(bool opponent);

// Makes the texture with the colours for Paint::Swatch(1), Swatch(2) and so on. It is to be the main texture of a Solid
// material. Each call makes a new texture, so keep it.
Engine::Ref<Engine::Texture> MakeSkin(std::initializer_list<Paint> swatches);

// Sets the renderer's mesh, and a material for each of its submeshes: the first one (Coat::Plain) gets that of
// `finish`.
void Dress(Engine::MeshRenderer& renderer, const Engine::Ref<Engine::Mesh>& mesh, Finish finish = Finish::Solid);
// Does the same with a new renderer.
Engine::MeshRenderer& Show(Engine::Object& object, const Engine::Ref<Engine::Mesh>& mesh, Finish finish = Finish::Solid,
                           Engine::Renderer::Shadow shadow = Engine::Renderer::Shadow::None);

} // namespace Olvex::Content
