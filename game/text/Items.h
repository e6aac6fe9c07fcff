// The names and descriptions of weapons, soldiers, units, cards and tasks, in the selected language.
#pragma once

#include <span>
#include <string>

namespace Olvex::Game {
struct TextName;
}

// Items::WP_Ak47() is the text under the key "WP_Ak47"; Items.list has them all.
namespace Olvex::Game::Items {

#define TEXT(name, ...) const std::string& name();
#include "game/text/Items.list"
#undef TEXT

std::span<const TextName> all();

} // namespace Olvex::Game::Items
