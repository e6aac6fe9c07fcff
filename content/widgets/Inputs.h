// Controls for input: switches, sliders and text fields.
#pragma once

#include "content/widgets/Basics.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"

namespace Olvex::Content::Widgets {

constexpr float SwitchWidth = 84;

// These two are centred vertically in their spot.
Engine::Toggle& AddSwitch(Engine::Object& parent, std::string name, const Spot& spot, bool on);
Engine::Slider& AddSlider(Engine::Object& parent, std::string name, const Spot& spot, float value); // 0..1

// The hint is shown while the field is empty.
Engine::InputField& AddField(Engine::Object& parent, std::string name, const Spot& spot, std::string_view hint);

} // namespace Olvex::Content::Widgets
