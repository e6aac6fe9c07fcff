// The materials and pictures of effects that are not made of flat faces. Each is made once.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Olvex::Content {

Engine::Ref<Engine::Material> HaloMaterial(); // a round light that is added, in the colour of what shows it
Engine::Ref<Engine::Material> RayMaterial();  // for bands: a pale core in a sheath of their colour

// For all slots of a painted model's renderer. They fade with the opacity of their colour.
Engine::Ref<Engine::Material> CloakMaterial(); // a shimmer
Engine::Ref<Engine::Material> GhostMaterial(); // what a dasher leaves behind

Engine::Ref<Engine::Shader> BlurShader(); // smears a picture towards the centre in "_Parameters"

// For a strip of water: foam in the upper tenth of its texture, and below it what is seen through.
Engine::Ref<Engine::Material> WaterMaterial();

Engine::Ref<Engine::Texture> RainStreaks(); // a tile for the screen; they run from top right to bottom left

} // namespace Olvex::Content
