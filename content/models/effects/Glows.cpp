/*
 * Makes the materials, a shader and a texture for glows, ghosts, blur, water and rain. Each public
 * function builds its asset at the first call and keeps it in a static variable, so later calls
 * return the same one and a change to it shows wherever it is used. The look comes from small
 * Shade programs, which turn a texture position and a colour into the colour of the pixel.
 */
#include "content/models/effects/Glows.h"

#include "content/models/Model.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Makes a new shader and material at each call, so the callers keep the result.
Ref<Material> MakeUnlit(const char* name, Shader::Blend blend, const char* program) {
    const Ref<Shader> shader = Assets::Create<Shader>();
    shader->blend = blend;
    shader->lit = false;
    shader->fogged = false;
    shader->program = program;
    const Ref<Material> material = Assets::Create<Material>(shader);
    material->name = name;
    return material;
}

// A material that shows nearly a single colour, whatever the model's own colours are.
Ref<Material> MakeSpectre(const char* name, const Color& color) {
    // The model's colours only vary the brightness, from 0.75 for black to about 1.25 for white.
    // The lines follow the height and lower the opacity to between 0.6 and 1 of the tint's alpha:
    // 0.12 to 0.2 for the cloak.
    const Ref<Material> material = MakeUnlit(name, Shader::Blend::Transparent, R"(
        uniform vec4 _TintColor;
        vec4 Shade(vec2 uv, vec4 color) {
            float lightness = dot(color.rgb, vec3(0.33));
            float lines = 0.8 + 0.2 * sin(position.y * 70.0);
            return vec4(_TintColor.rgb * (0.75 + 0.5 * lightness), _TintColor.a * color.a * lines);
        })");
    material->setColor("_TintColor", color);
    return material;
}

} // namespace

// The light falls with the square of the distance: halfway to the edge it is a quarter. Without
// max the corners would light up again, because squaring turns their negative values positive.
Ref<Material> HaloMaterial() {
    static const Ref<Material> material = MakeUnlit("Halo", Shader::Blend::Additive, R"(
        vec4 Shade(vec2 uv, vec4 color) {
            float near = max(1.0 - 2.0 * distance(uv, vec2(0.5)), 0.0);
            return vec4(color.rgb, color.a * near * near);
        })");
    return material;
}

// Measures across the ray only, from 0 at both edges to 1 on the middle line. The outer part fades
// in up to 0.6, and from there the colour turns to a white core.
Ref<Material> RayMaterial() {
    static const Ref<Material> material = MakeUnlit("Ray", Shader::Blend::Transparent, R"(
        vec4 Shade(vec2 uv, vec4 color) {
            float near = 1.0 - abs(2.0 * uv.y - 1.0);
            return vec4(mix(color.rgb, vec3(1), smoothstep(0.6, 0.9, near)), color.a * smoothstep(0.0, 0.6, near));
        })");
    return material;
}

Ref<Material> CloakMaterial() {
    static const Ref<Material> material = MakeSpectre("Cloak", Paint(0xb4f4f0).withAlpha(0.2f));
    return material;
}

Ref<Material> GhostMaterial() {
    static const Ref<Material> material = MakeSpectre("Ghost", Paint(0x5ff0dc).withAlpha(0.5f));
    return material;
}

// Averages 8 samples on the way to the centre. A reach of 1 covers a quarter of that way. The blur
// grows with the distance, so the centre stays sharp; at strength 1 it is complete half a picture
// away.
Ref<Shader> BlurShader() {
    static Ref<Shader> shader;
    if (shader) return shader;
    shader = Assets::Create<Shader>();
    shader->lit = shader->fogged = false;
    shader->program = R"(
        uniform vec4 _Parameters; // reach, strength, centre
        vec4 Shade(vec2 uv, vec4 color) {
            const int steps = 8;
            vec2 way = _Parameters.zw - uv;
            vec2 stride = way * _Parameters.x * 0.25 / float(steps);
            // Each pixel starts at another point of the first step: otherwise the steps show as copies of all edges.
            float start = fract(52.98 * fract(dot(floor(gl_FragCoord.xy), vec2(0.0671, 0.00584))));
            vec4 sum = vec4(0);
            for (int i = 0; i < steps; ++i) sum += textureLod(_MainTex, uv + stride * (float(i) + start), 0.0);
            vec4 sharp = textureLod(_MainTex, uv, 0.0);
            return mix(sharp, sum / float(steps), min(length(way) * _Parameters.y * 2.0, 1.0));
        })";
    return shader;
}

// Expects uv.y to be 1 at the surface. The foam begins at 0.92, moved by at most 0.01 by the
// ripple. Opacity rises from 0.5 below the foam to 0.88 at the bottom.
Ref<Material> WaterMaterial() {
    static const Ref<Material> material = MakeUnlit("Water", Shader::Blend::Transparent, R"(
        vec4 Shade(vec2 uv, vec4 color) {
            float ripple = 0.006 * sin(uv.x * 90.0) + 0.004 * sin(uv.x * 37.0 + 1.0);
            float depth = 1.0 - uv.y;
            vec3 water = mix(vec3(0.22, 0.78, 0.80), vec3(0.05, 0.28, 0.52), smoothstep(0.05, 1.0, depth));
            float shafts = smoothstep(0.55, 1.0, sin(uv.x * 26.0 + depth * 5.0) * sin(uv.x * 11.0 + depth * 3.0));
            water += shafts * 0.14 * (1.0 - depth);
            float foam = smoothstep(0.915, 0.92, uv.y + ripple);
            float rim = smoothstep(0.88, 0.92, uv.y + ripple) * 0.35;
            return vec4(mix(water + rim, vec3(0.96, 1.0, 1.0), foam), mix(0.5 + 0.38 * depth, 0.95, foam));
        })");
    return material;
}

Ref<Texture> RainStreaks() {
    constexpr int Side = 128, Count = 14, Length = 26;
    static Ref<Texture> tile;
    if (tile) return tile;
    std::vector<Color> pixels(Side * Side, Color::White.withAlpha(0));
    for (int streak = 0; streak < Count; ++streak) {
        const auto start = [&](int seed) { return static_cast<int>((Noise(streak * 2 + seed) + 1) * Side); };
        for (int i = 0; i < Length; ++i) {
            // Both coordinates wrap around, so a streak that leaves one edge goes on at the
            // opposite one and the tile repeats without seams. Opacity falls along the streak from
            // 0.5 to about 0.02.
            pixels[(start(0) + i) % Side * Side + (start(1) + i) % Side].a = 0.5f * (Length - i) / Length;
        }
    }
    tile = Assets::Create<Texture>(Side, Side);
    tile->SetPixels(pixels);
    return tile;
}

} // namespace Olvex::Content
