// The templates that the common widgets make copies of, and the bank of their colours.
//
//     Menus/Spinner                         while something loads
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

// What they and the notices are built with.
void AddFading(Engine::Object& object); // of all on and below it; at first unseen
void DressSpinner(Engine::Object& box);
Framework::LocalizedText& AddKey(Engine::Label& label, std::string key); // font and size stay the kit's

} // namespace Olvex::Content::Menus
