// The names and descriptions of weapons, soldiers, units, cards and tasks, in the selected language.
#pragma once

#include <span>
#include <string>

namespace Olvex::Game {
struct TextName;
}

// Items::WP_Ak47() returns the text with the key "WP_Ak47". Not all are in Items.list: units, weapons and cards find
// their texts by keys that are built from their names.
namespace Olvex::Game::Items {

#define TEXT(name, ...) const std::string& name();
#include "game/text/Items.list"
#undef TEXT

std::span<const TextName> all();

} // namespace Olvex::Game::Items
