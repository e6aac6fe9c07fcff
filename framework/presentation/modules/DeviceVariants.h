// Components that make a scene differ between devices.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/outside/Device.h"
#include "engine/picture/materials/Material.h"
#include "framework/core/app/QualityLevel.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Framework::Modules {

// Gives the renderer on its object other materials at certain quality levels.
class QualityMaterial : public Engine::Component {
public:
    using List = std::vector<Engine::Ref<Engine::Material>>;
    struct MaterialInfo {
        std::string name; // the level's name, shown to designers
        QualityLevel qualityLevel = QualityLevel::Low;
        List materials;
    };
    std::vector<MaterialInfo> materials; // at other levels it keeps its original materials

    void Apply();

    void Started() override;
    void ValuesEdited() override;

private:
    void HandleQualityChanged();

    Engine::Ref<Engine::Renderer> renderer_;
    List defaultMaterials_;
    int previousLevel_ = 0;
};

// Activates an object only at certain quality levels.
class QualityObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target; // none: its own object
    std::vector<QualityLevel> supportedLevels{QualityLevel::Low};

    void Apply();

    void Started() override;
};

// Activates objects only on certain platforms.
class PlatformObject : public Engine::Component {
public:
    struct PlatformData {
        std::string name; // the platform's name, shown to designers
        Engine::Device::Platform platform = Engine::Device::Platform::Linux;
        Engine::Ref<Engine::Object> object;
    };
    Engine::Ref<Engine::Object> editorObject; // activated if no platform matches
    std::vector<PlatformData> platforms;

    static void Active(const Engine::Ref<Engine::Object>& object, bool value = true);
    static void Deactive(const Engine::Ref<Engine::Object>& object) { Active(object, false); }

    void Created() override;
    void ValuesEdited() override;
};

} // namespace Olvex::Framework::Modules
