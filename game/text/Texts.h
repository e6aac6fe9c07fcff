// The general texts of the game, in the selected language.
#pragma once

#include <span>
#include <string>

namespace Olvex::Game {
struct TextName;
}

// Texts::Yes() returns the text with the key "Yes". Texts.list contains all of them.
namespace Olvex::Game::Texts {

#define TEXT(name, ...) const std::string& name();
#include "game/text/Texts.list"
#undef TEXT

std::span<const TextName> all();

} // namespace Olvex::Game::Texts
