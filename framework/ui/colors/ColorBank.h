// Named sets of colours, so that the colours of all screens can be changed in one place.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/canvas/controls/Selectable.h"
#include "engine/storage/Asset.h"

namespace Engine {
class Material;
}

namespace Olvex::Framework {

// Applies a colour set from the ColorBank to one component of its object whenever it is enabled.
class ColorKey : public Engine::Component {
public:
    enum class ComponentSelection : int32_t { Auto, Text, Selectable, Image, ToggleColor, Outline, Shadow };

    int colorId = 0;
    std::string colorName; // used if no set has this id
    ComponentSelection component = ComponentSelection::Auto;

    void Refresh();

    // None if there is no such component. Auto finds the first one in the order of ComponentSelection.
    Engine::Component* GetTargetComponent() const { return GetTargetComponent(component, object()); }
    static Engine::Component* GetTargetComponent(ComponentSelection selection, const Engine::Object& object);

    void Enabled() override { Refresh(); }
};

class ColorBank : public Engine::Asset {
public:
    struct ColorData {
        int id = 0;
        std::string name;
        Engine::ControlColors color;                      // components that aren't controls get the normal colour
        Engine::Ref<Engine::Material> material = nullptr; // for labels
    };

    static constexpr const char* AssetName = "ColorBank";

    std::vector<ColorData> colors;

    static ColorBank& instance(); // an empty one if the asset is missing
    int GetNewColorId();

    static void Refresh(const ColorKey& key);
    static void UpdateScene(); // updates all ColorKeys of the scene

    // The first match, or none.
    static const ColorData* FindColor(std::span<const ColorData> colors, int id);
    static const ColorData* FindColor(std::span<const ColorData> colors, std::string_view name);

private:
    int maxColorId_ = 0;
};

} // namespace Olvex::Framework
