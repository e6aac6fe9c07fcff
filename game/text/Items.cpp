/*
 * Turns each entry of Items.list into a function that looks up its text among the ItemTexts, and
 * into an element of the array that all() returns.
 */
#include "game/text/Items.h"

#include "framework/text/Localization.h"
#include "game/text/TextName.h"

namespace Olvex::Game::Items {

#define TEXT(name, ...)                                                                        \
    const std::string& name() {                                                                \
        constexpr TextName text{#name, __VA_ARGS__};                                           \
        return Framework::Localization::GetText(text.key, Framework::Localization::ItemTexts); \
    }
#include "game/text/Items.list"
#undef TEXT

std::span<const TextName> all() {
#define TEXT(name, ...) {#name, __VA_ARGS__},
    // Static, because the returned span only points to the array and must outlive the call.
    static constexpr TextName all[] = {
#include "game/text/Items.list"
    };
#undef TEXT
    return all;
}

} // namespace Olvex::Game::Items
