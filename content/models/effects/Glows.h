// Materials and pictures for effects that need special shaders or textures. Each is made once.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Olvex::Content {

Engine::Ref<Engine::Material> HaloMaterial(); // additive light in the renderer's colour
Engine::Ref<Engine::Material> RayMaterial();  // for bands: a pale core with a coloured edge

// For the renderers of painted models, in all material slots. The opacity of their colour fades them.
Engine::Ref<Engine::Material> CloakMaterial(); // for cloaked units: a shimmer
Engine::Ref<Engine::Material> GhostMaterial(); // for the trace behind a fast unit

Engine::Ref<Engine::Shader> BlurShader(); // blurs a picture towards the centre in "_Parameters"

// For strips of water. The upper tenth of the texture is foam, the rest is transparent.
Engine::Ref<Engine::Material> WaterMaterial();

Engine::Ref<Engine::Texture> RainStreaks(); // a tile for the whole screen, with slanted streaks

} // namespace Olvex::Content
