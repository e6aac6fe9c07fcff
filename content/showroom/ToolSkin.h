// The look of the developers' toolkit in the showroom.
#pragma once

#include "engine/developer/DeveloperStyle.h"

namespace Olvex::Content {

Engine::Ref<Engine::DeveloperSkin> ToolSkin(); // in the game's colours and fonts

// A style for text without a background.
enum class ToolText : uint8_t { Title, Heading, Plain, Muted };
std::shared_ptr<Engine::DeveloperStyle> ToolStyle(ToolText text);

// A style for a box in one colour, with its text in the middle.
std::shared_ptr<Engine::DeveloperStyle> ToolStyle(const Engine::Color& back);

} // namespace Olvex::Content
