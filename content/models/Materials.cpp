/*
 * Creates the materials for models on first use and keeps them, so that all renderers with the
 * same finish share one. MaterialOf reads the settings from a table, SideMaterial derives the two
 * side colours from Solid, and Dress assigns them to a mesh's parts in a fixed order. A change to
 * a returned material therefore shows on everything that uses it. Skins are the exception, as each
 * call makes a new one.
 */
#include "content/models/Materials.h"

#include "content/models/Palette.h"
#include "engine/objects/Object.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

struct Surface {
    const char* name;
    Shader::Blend blend;
    bool lit;
    bool fogged;
    // Higher numbers are drawn later, which puts Ground behind the Solid things that cover it.
    int order;
};

// In the order of Finish.
constexpr Surface Surfaces[] = {
    {"Solid", Shader::Blend::Opaque, true, true, 0},       {"Ground", Shader::Blend::Opaque, true, true, 1},
    {"Glowing", Shader::Blend::Opaque, false, false, 0},   {"Light", Shader::Blend::Additive, false, false, 0},
    {"Veil", Shader::Blend::Transparent, false, false, 0}, {"Cloud", Shader::Blend::Opaque, true, false, 1},
};

} // namespace

// The finish is the index into both the table and the cache, so a new Finish needs its row at the
// same position.
Ref<Material> MaterialOf(Finish finish) {
    static Ref<Material> made[std::size(Surfaces)];
    Ref<Material>& material = made[static_cast<size_t>(finish)];
    if (material) return material;

    const Surface& surface = Surfaces[static_cast<size_t>(finish)];
    const Ref<Shader> shader = Assets::Create<Shader>();
    shader->painted = true;
    shader->blend = surface.blend;
    shader->lit = surface.lit;
    shader->fogged = surface.fogged;
    material = Assets::Create<Material>(shader);
    material->name = surface.name;
    material->order = surface.order;
    if (surface.lit && surface.fogged) material->setColor("_SpecColor", Color::Black); // lets rain make it shiny
    return material;
}

// Works on a copy of Solid, since setting the colour on the shared material would tint every Solid
// model.
Ref<Material> SideMaterial(bool opponent) {
    static Ref<Material> made[2];
    Ref<Material>& material = made[opponent];
    if (material) return material;
    material = Assets::Create<Material>(*MaterialOf(Finish::Solid));
    material->name = opponent ? "Foe" : "Own";
    material->setColor("_BlendColor", opponent ? Palette::Foe : Palette::Own);
    return material;
}

Ref<Texture> MakeSkin(std::initializer_list<Paint> swatches) {
    // Pixel 0 is reserved, so at most SwatchCount - 1 swatches fit.
    if (swatches.size() >= Paint::SwatchCount) throw OutOfRange("a skin has no room for so many swatches");
    const Ref<Texture> skin = Assets::Create<Texture>(Paint::SwatchCount, 1, PixelFormat::Rgba8888, false);
    skin->smooth = false;
    for (size_t x = 0; x < Paint::SwatchCount; ++x) {
        // With three swatches, pixels 1 to 3 get them, while pixel 0 and those from 4 on stay
        // white.
        const bool given = x >= 1 && x <= swatches.size();
        skin->setPixel(static_cast<int>(x), 0, given ? Color(swatches.begin()[x - 1]) : Color::White);
    }
    return skin;
}

void Dress(MeshRenderer& renderer, const Ref<Mesh>& mesh, Finish finish) {
    // The order is that of the mesh's parts, which Model numbers by Paint's coat.
    std::vector<Ref<Material>> coats = {MaterialOf(finish), SideMaterial(false), MaterialOf(Finish::Glowing)};
    // A mesh with one part keeps just the first material, and one without parts still gets that.
    coats.resize(std::max<size_t>(mesh->partCount(), 1));
    renderer.setMesh(mesh);
    renderer.setMaterials(coats);
}

MeshRenderer& Show(Object& object, const Ref<Mesh>& mesh, Finish finish, Renderer::Shadow shadow) {
    auto& renderer = object.Add<MeshRenderer>();
    Dress(renderer, mesh, finish);
    renderer.shadow = shadow;
    return renderer;
}

} // namespace Olvex::Content
