/*
 * Includes Hints.list twice with different meanings of TEXT: first each entry becomes a function,
 * then an element of the array behind all().
 */
#include "game/text/Hints.h"

#include "framework/text/Localization.h"
#include "game/text/TextName.h"

namespace Olvex::Game::Hints {

// The key equals the function's name unless the entry gives another after the number of values.
#define TEXT(name, ...)                                                                        \
    const std::string& name() {                                                                \
        constexpr TextName text{#name, __VA_ARGS__};                                           \
        return Framework::Localization::GetText(text.key, Framework::Localization::HintTexts); \
    }
#include "game/text/Hints.list"
#undef TEXT

std::span<const TextName> all() {
#define TEXT(name, ...) {#name, __VA_ARGS__},
    static constexpr TextName all[] = {
#include "game/text/Hints.list"
    };
#undef TEXT
    return all;
}

} // namespace Olvex::Game::Hints
