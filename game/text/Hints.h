// The hints for the loading screen, in the selected language.
#pragma once

#include <span>
#include <string>

namespace Olvex::Game {
struct TextName;
}

// Hints::Hint1() returns the text with the key "Hint1". Hints.list contains all of them.
namespace Olvex::Game::Hints {

#define TEXT(name, ...) const std::string& name();
#include "game/text/Hints.list"
#undef TEXT

std::span<const TextName> all();

} // namespace Olvex::Game::Hints
