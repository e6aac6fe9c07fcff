// What developers' tools look like in the showroom.
#pragma once

#include "engine/developer/DeveloperStyle.h"

namespace Olvex::Content {

Engine::Ref<Engine::DeveloperSkin> ToolSkin(); // in the colours and letters of the game

// A text without a background.
enum class ToolText : uint8_t { Title, Heading, Plain, Muted };
std::shared_ptr<Engine::DeveloperStyle> ToolStyle(ToolText text);

// A box in one colour, its text in the middle.
std::shared_ptr<Engine::DeveloperStyle> ToolStyle(const Engine::Color& back);

} // namespace Olvex::Content
