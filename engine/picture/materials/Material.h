// What a surface looks like: a shader and the values that it works with.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"
#include "engine/picture/materials/MaterialProperty.h"
#include "engine/picture/materials/Shader.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

// Every property can be set on every material; a shader uses those that it knows. A property that was never set reads
// as white, 0 or none.
class Material : public Asset {
public:
    Material() = default;
    explicit Material(const Ref<Shader>& shader) : shader(shader) {}

    Ref<Shader> shader; // none: the common opaque, lit surface
    int order = 0;      // of two that are both solid or both transparent, the higher one is drawn later

    bool Has(MaterialProperty property) const { return Find(property) != nullptr; }

    Color color(MaterialProperty property = MaterialProperty::MainColor) const;
    void setColor(MaterialProperty property, const Color& color);
    void setColor(const Color& color) { setColor(MaterialProperty::MainColor, color); }

    float number(MaterialProperty property) const;
    void setNumber(MaterialProperty property, float number);
    Vector4 vector(MaterialProperty property) const;
    void setVector(MaterialProperty property, const Vector4& vector);

    Ref<Texture> texture(MaterialProperty property = MaterialProperty::MainTexture) const;
    void setTexture(MaterialProperty property, const Ref<Texture>& texture);
    void setTexture(const Ref<Texture>& texture) { setTexture(MaterialProperty::MainTexture, texture); }

    // How texture coordinates are changed before the texture is read: multiplied by the scale, then moved by the
    // offset.
    Vector2 textureScale(MaterialProperty property = MaterialProperty::MainTexture) const;
    Vector2 textureOffset(MaterialProperty property = MaterialProperty::MainTexture) const;
    void setTextureScale(MaterialProperty property, const Vector2& scale);
    void setTextureOffset(MaterialProperty property, const Vector2& offset);
    void setTextureScale(const Vector2& scale) { setTextureScale(MaterialProperty::MainTexture, scale); }
    void setTextureOffset(const Vector2& offset) { setTextureOffset(MaterialProperty::MainTexture, offset); }

    struct Value {
        MaterialProperty property;
        Vector4 value;        // a colour, a vector, or a number as x
        Ref<Texture> texture; // or a texture, with its scale and offset
        Vector2 scale = Vector2::One;
        Vector2 offset = Vector2::Zero;
    };
    const std::vector<Value>& values() const { return values_; }

private:
    const Value* Find(MaterialProperty property) const;
    Value& At(MaterialProperty property);

    std::vector<Value> values_;
};

} // namespace Engine
