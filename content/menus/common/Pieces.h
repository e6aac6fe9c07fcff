// The templates that the common widgets copy, and the colour bank.
//
//     Menus/Spinner                         shown while something is loading
//     Menus/Star, Menus/Star bar            for the tiers of units
//     Menus/Info popup                      for an InfoButton
//     Menus/Card face, Menus/Large card face  a WarcardInfo; the large one with name and description
//     Menus/Spotlight                       the frame in the hole of a RectMask
#pragma once

#include <string>

#include "engine/canvas/text/Label.h"

namespace Olvex::Framework {
class LocalizedText;
}

namespace Olvex::Content::Menus {

void RegisterPieces();

// Helpers for these templates, which other screens use, too.
void AddFading(Engine::Object& object); // fades the object and everything below it; invisible at first
void DressSpinner(Engine::Object& box);
Framework::LocalizedText& AddKey(Engine::Label& label, std::string key); // keeps the label's font and size

} // namespace Olvex::Content::Menus
