// What a scene shows on one device and not on another.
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

// The renderer on its object gets other materials at some levels of quality.
class QualityMaterial : public Engine::Component {
public:
    using List = std::vector<Engine::Ref<Engine::Material>>;
    struct MaterialInfo {
        std::string name; // the level's, for whoever edits it
        QualityLevel qualityLevel = QualityLevel::Low;
        List materials;
    };
    std::vector<MaterialInfo> materials; // elsewhere it has those that it came with

    void Apply();

    void Started() override;
    void ValuesEdited() override;

private:
    void HandleQualityChanged();

    Engine::Ref<Engine::Renderer> renderer_;
    List defaultMaterials_;
    int previousLevel_ = 0;
};

// An object that is only there at some levels of quality.
class QualityObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target; // none: its own
    std::vector<QualityLevel> supportedLevels{QualityLevel::Low};

    void Apply();

    void Started() override;
};

// Objects that are only there on some kinds of device.
class PlatformObject : public Engine::Component {
public:
    struct PlatformData {
        std::string name; // the platform's, for whoever edits it
        Engine::Device::Platform platform = Engine::Device::Platform::Linux;
        Engine::Ref<Engine::Object> object;
    };
    Engine::Ref<Engine::Object> editorObject; // where no platform fits
    std::vector<PlatformData> platforms;

    static void Active(const Engine::Ref<Engine::Object>& object, bool value = true);
    static void Deactive(const Engine::Ref<Engine::Object>& object) { Active(object, false); }

    void Created() override;
    void ValuesEdited() override;
};

} // namespace Olvex::Framework::Modules
