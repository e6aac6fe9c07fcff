// Makes all surfaces of a scene shine as if they were wet.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Material;
}

namespace Olvex::Framework::Effects {

// Affects the materials that have "_SpecColor" and are in use when it starts. Materials survive the scene, so their
// default colour is restored at the end. There is one in a scene.
class SpecularController : public Engine::Component {
public:
    static SpecularController* instance(); // or none

    Engine::Color defaultColor; // the specular colour of dry surfaces

    const Engine::Color& specularColor() const { return specularColor_; }
    void setSpecularColor(const Engine::Color& color);
    void SetColor(const Engine::Color& color); // sets the materials only; specularColor() doesn't change

    void Created() override;
    void Started() override;
    void Destroyed() override { SetColor(defaultColor); }

private:
    std::vector<Engine::Ref<Engine::Material>> materials_;
    Engine::Color specularColor_;
};

} // namespace Olvex::Framework::Effects
