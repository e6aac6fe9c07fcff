// Defines the functions declared in Texts.h, Items.h and Hints.h from the lists of texts.
#include "framework/text/Localization.h"
#include "game/text/Hints.h"
#include "game/text/Items.h"
#include "game/text/TextName.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Framework::Localization;

// ---- Functions that return a text ----

#define TEXT(name, ...)                                     \
    const std::string& name() {                             \
        constexpr TextName text{#name, __VA_ARGS__};        \
        return Localization::GetText(text.key, Dictionary); \
    }
namespace Texts {
constexpr int Dictionary = Localization::GeneralTexts;
#include "game/text/Texts.list"
} // namespace Texts
namespace Items {
constexpr int Dictionary = Localization::ItemTexts;
#include "game/text/Items.list"
} // namespace Items
namespace Hints {
constexpr int Dictionary = Localization::HintTexts;
#include "game/text/Hints.list"
} // namespace Hints
#undef TEXT

// ---- The lists themselves ----

#define TEXT(name, ...) {#name, __VA_ARGS__},
constexpr TextName AllTexts[] = {
#include "game/text/Texts.list"
};
constexpr TextName AllItems[] = {
#include "game/text/Items.list"
};
constexpr TextName AllHints[] = {
#include "game/text/Hints.list"
};
#undef TEXT

std::span<const TextName> Texts::all() { return AllTexts; }
std::span<const TextName> Items::all() { return AllItems; }
std::span<const TextName> Hints::all() { return AllHints; }

} // namespace Olvex::Game
