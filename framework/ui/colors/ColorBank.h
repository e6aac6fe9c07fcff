// Named sets of colours, so that all screens can be recoloured from one place.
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

// Colours one component of its object from the bank, whenever it is switched on.
class ColorKey : public Engine::Component {
public:
    enum class ComponentSelection : int32_t { Auto, Text, Selectable, Image, ToggleColor, Outline, Shadow };

    int colorId = 0;
    std::string colorName; // tried when no set has that id
    ComponentSelection component = ComponentSelection::Auto;

    void Refresh();

    // Or none. Auto means the first that is there, in the order of the selections.
    Engine::Component* GetTargetComponent() const { return GetTargetComponent(component, object()); }
    static Engine::Component* GetTargetComponent(ComponentSelection selection, const Engine::Object& object);

    void Enabled() override { Refresh(); }
};

class ColorBank : public Engine::Asset {
public:
    struct ColorData {
        int id = 0;
        std::string name;
        Engine::ControlColors color;                      // what is no control takes the normal one
        Engine::Ref<Engine::Material> material = nullptr; // for labels
    };

    static constexpr const char* AssetName = "ColorBank";

    std::vector<ColorData> colors;

    static ColorBank& instance(); // an empty one when the content has none
    int GetNewColorId();

    static void Refresh(const ColorKey& key);
    static void UpdateScene(); // refreshes all keys

    // The first, or none.
    static const ColorData* FindColor(std::span<const ColorData> colors, int id);
    static const ColorData* FindColor(std::span<const ColorData> colors, std::string_view name);

private:
    int maxColorId_ = 0;
};

} // namespace Olvex::Framework
