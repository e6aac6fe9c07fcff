/*
 * Passes the chosen language to the option box by name, using the enum value as the index into
 * LanguageNames.
 */
#include "game/menus/account/LanguageChoice.h"

#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "framework/ui/localized/OptionBox.h"

namespace Olvex::Game {

void LanguageChoice::Choose() { box->setSelectedOption(Framework::LanguageNames[static_cast<size_t>(language)]); }

void LanguageChoice::Enabled() { mark->setActive(language == Framework::Localization::selectedLanguage()); }

} // namespace Olvex::Game
