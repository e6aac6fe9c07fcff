/*
 * Builds a transparent, unlit material that shows a texture in grey, once at the first call, and
 * returns the same one afterwards.
 */
#include "engine/canvas/GreyMaterial.h"

#include "engine/storage/Assets.h"

namespace Engine {

Ref<Material> GreyMaterial() {
    static Ref<Material> grey;
    if (grey) return grey;
    const Ref<Shader> shader = Assets::Create<Shader>();
    shader->blend = Shader::Blend::Transparent;
    shader->lit = false;
    // The weights add up to 1, so white stays white; pure red becomes 0.299.
    shader->program = R"(
        vec4 Shade(vec2 uv, vec4 color) {
            vec4 surface = texture(_MainTex, uv) * color;
            return vec4(vec3(dot(surface.rgb, vec3(0.299, 0.587, 0.114))), surface.a);
        })";
    grey = Assets::Create<Material>(shader);
    grey->name = "Grey";
    return grey;
}

} // namespace Engine
