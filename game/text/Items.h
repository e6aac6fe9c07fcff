// The names and descriptions of weapons, soldiers, units, cards and tasks, in the selected language.
#pragma once

#include <span>
#include <string>

namespace Olvex::Game {
struct TextName;
}

// Items::WP_Ak47() returns the text with the key "WP_Ak47". Items.list contains all of them.
namespace Olvex::Game::Items {

#define TEXT(name, ...) const std::string& name();
#include "game/text/Items.list"
#undef TEXT

std::span<const TextName> all();

} // namespace Olvex::Game::Items
