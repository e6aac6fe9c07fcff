/*
 * Keeps a material's values in one unsorted list, searched from the front by property. Getters go
 * through Find and fall back to a default without adding anything; setters go through At, which
 * adds a missing entry. Colour, number and vector share one field of the entry, so the last one
 * set wins, while the texture, its scale and its offset are changed separately.
 */
#include "engine/picture/materials/Material.h"

namespace Engine {

// The pointer lasts only until At adds an entry, which may move the list.
const Material::Value* Material::Find(MaterialProperty property) const {
    for (const Value& each : values_) {
        if (each.property == property) return &each;
    }
    return nullptr;
}

Material::Value& Material::At(MaterialProperty property) {
    if (property == MaterialProperty()) throw ArgumentError("a material's property has a name");
    if (const Value* found = Find(property)) return const_cast<Value&>(*found);
    // Starts as white, so that a property given only a texture still reads as white by color().
    return values_.emplace_back(Value{property, {1, 1, 1, 1}, nullptr});
}

Color Material::color(MaterialProperty property) const {
    const Value* found = Find(property);
    return found ? Color(found->value.x, found->value.y, found->value.z, found->value.w) : Color::White;
}

void Material::setColor(MaterialProperty property, const Color& color) {
    At(property).value = {color.r, color.g, color.b, color.a};
}

float Material::number(MaterialProperty property) const { return vector(property).x; }
// Overwrites all four parts: after 0.5, color() gives (0.5, 0, 0, 0).
void Material::setNumber(MaterialProperty property, float number) { At(property).value = {number, 0, 0, 0}; }

Vector4 Material::vector(MaterialProperty property) const {
    const Value* found = Find(property);
    return found ? found->value : Vector4();
}

void Material::setVector(MaterialProperty property, const Vector4& vector) { At(property).value = vector; }

Ref<Texture> Material::texture(MaterialProperty property) const {
    const Value* found = Find(property);
    return found ? found->texture : nullptr;
}

void Material::setTexture(MaterialProperty property, const Ref<Texture>& texture) { At(property).texture = texture; }

Vector2 Material::textureScale(MaterialProperty property) const {
    const Value* found = Find(property);
    return found ? found->scale : Vector2::One;
}

Vector2 Material::textureOffset(MaterialProperty property) const {
    const Value* found = Find(property);
    return found ? found->offset : Vector2::Zero;
}

void Material::setTextureScale(MaterialProperty property, const Vector2& scale) { At(property).scale = scale; }
void Material::setTextureOffset(MaterialProperty property, const Vector2& offset) { At(property).offset = offset; }

} // namespace Engine
