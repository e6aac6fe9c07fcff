/*
 * Makes the pieces that scenes are put together from, and hands them back so that the caller can
 * set what differs. The functions share no state, and a second call makes new objects or assets
 * instead of reusing the first ones. MakeSky and MakeSpot compute their textures pixel by pixel,
 * and Soft is an opacity to pass to MakeSpot.
 */
#include "content/scenes/SceneParts.h"

#include "engine/canvas/Canvas.h"
#include "engine/math/Math.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

Camera& MakeMainCamera() {
    Object& eye = Object::Make("Camera");
    eye.setTag(Camera::MainTag);
    return eye.Add<Camera>();
}

Canvas& MakeCanvas(const char* name) {
    auto& canvas = Object::Make(name).Add<Canvas>();
    canvas.designWidth = 1280;
    canvas.designHeight = 720;
    return canvas;
}

MeshRenderer& Show(Object& object, const MeshBuilder& shape) {
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    shape.Build(*mesh);
    auto& renderer = object.Add<MeshRenderer>();
    renderer.setMesh(mesh);
    return renderer;
}

Ref<Material> MakeSky(const Color& haze, const Color& above, float height) {
    constexpr int rows = 64; // from straight down to straight up
    const Ref<Texture> picture = Assets::Create<Texture>(1, rows);
    for (int y = 0; y < rows; ++y) {
        // A row covers 180 / 64, about 2.8 degrees, and row 32 is the horizon. With a height of
        // 28, row 37 lies at 14 degrees and gets an even mix. The height must not be zero, or row
        // 32 would divide 0 by 0.
        const float degrees = static_cast<float>(y - rows / 2) * 180 / rows;
        picture->setPixel(0, y, Color::Lerp(haze, above, degrees / height));
    }
    const Ref<Material> sky = Assets::Create<Material>();
    sky->setTexture(picture);
    return sky;
}

Ref<Material> MakePlainMaterial(Shader::Blend blend) {
    const Ref<Shader> shader = Assets::Create<Shader>();
    shader->lit = false;
    shader->blend = blend;
    return Assets::Create<Material>(shader);
}

Ref<Texture> MakeSpot(int size, float (*opacity)(const Vector2& point)) {
    const Ref<Texture> texture = Assets::Create<Texture>(size, size);
    texture->repeats = false;
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const Vector2 point(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
            // Taking pixel centres keeps the spot symmetrical: with a size of 4, x becomes -0.75,
            // -0.25, 0.25 and 0.75.
            const Vector2 fromMiddle = point * (2 / static_cast<float>(size)) - Vector2::One;
            texture->setPixel(x, y, Color::White.withAlpha(Math::Clamp01(opacity(fromMiddle))));
        }
    }
    return texture;
}

// Goes below 0 outside the unit circle, as in the texture's corners, which MakeSpot clamps to
// fully clear.
float Soft(const Vector2& point) { return 1 - point.length(); }

} // namespace Olvex::Content
