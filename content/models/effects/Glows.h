// Materials and pictures for effects that need special shaders or textures. Each is made once.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Olvex::Content {

Engine::Ref<Engine::Material> HaloMaterial(); // additive light in the renderer's colour
Engine::Ref<Engine::Material> RayMaterial();  // for bands: a pale core with a coloured edge

// For all material slots of a painted model's renderer. These materials fade with the opacity of their colour.
Engine::Ref<Engine::Material> CloakMaterial(); // for cloaked units: a shimmer
Engine::Ref<Engine::Material> GhostMaterial(); // for the trace behind a fast unit

Engine::Ref<Engine::Shader> BlurShader(); // blurs a picture towards the centre in "_Parameters"

// For strips of water, whose upper edge (v = 1 in texture coordinates) becomes foam. The rest is half transparent.
Engine::Ref<Engine::Material> WaterMaterial();

Engine::Ref<Engine::Texture> RainStreaks(); // a tile for the whole screen, with slanted streaks

} // namespace Olvex::Content
