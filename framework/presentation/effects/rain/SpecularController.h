// Makes all surfaces of a scene shine, as when they are wet.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Material;
}

namespace Olvex::Framework::Effects {

// It reaches the materials that have "_SpecColor" set and are shown when it starts. They outlive the scene, so it
// leaves them dry. A scene has one.
class SpecularController : public Engine::Component {
public:
    static SpecularController* instance(); // or none

    Engine::Color defaultColor; // of dry surfaces

    const Engine::Color& specularColor() const { return specularColor_; }
    void setSpecularColor(const Engine::Color& color);
    void SetColor(const Engine::Color& color); // on the materials, without keeping it

    void Created() override;
    void Started() override;
    void Destroyed() override { SetColor(defaultColor); }

private:
    std::vector<Engine::Ref<Engine::Material>> materials_;
    Engine::Color specularColor_;
};

} // namespace Olvex::Framework::Effects
