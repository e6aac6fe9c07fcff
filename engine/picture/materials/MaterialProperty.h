// The name of a material's property as a number, quick to find and to compare.
#pragma once

#include <string>

namespace Engine {

// Made implicitly from a name, as in material.setColor("_Color", ...). Code that runs each frame keeps the object.
class MaterialProperty {
public:
    static const MaterialProperty MainColor, MainTexture; // "_Color" and "_MainTex"

    constexpr MaterialProperty() = default; // none
    MaterialProperty(const char* name);
    MaterialProperty(const std::string& name);

    int id() const { return id_; } // from 0; -1 for none
    const std::string& name() const;

    bool operator==(const MaterialProperty&) const = default;

private:
    explicit constexpr MaterialProperty(int id) : id_(id) {}

    int id_ = -1;
};

inline constexpr MaterialProperty MaterialProperty::MainColor{0};
inline constexpr MaterialProperty MaterialProperty::MainTexture{1};

} // namespace Engine
