/*
 * Builds the functions for the general texts and the array behind all() from the same list, so the
 * two can't differ.
 */
#include "game/text/Texts.h"

#include "framework/text/Localization.h"
#include "game/text/TextName.h"

namespace Olvex::Game::Texts {

#define TEXT(name, ...)                                                                           \
    const std::string& name() {                                                                   \
        constexpr TextName text{#name, __VA_ARGS__};                                              \
        return Framework::Localization::GetText(text.key, Framework::Localization::GeneralTexts); \
    }
#include "game/text/Texts.list"
#undef TEXT

std::span<const TextName> all() {
// An entry with just a name, such as TEXT(Yes), becomes {"Yes", }, which leaves values at 0 and
// key equal to the name.
#define TEXT(name, ...) {#name, __VA_ARGS__},
    static constexpr TextName all[] = {
#include "game/text/Texts.list"
    };
#undef TEXT
    return all;
}

} // namespace Olvex::Game::Texts
