// Registers the game's languages and texts.
#pragma once

#include <string>

#include "framework/text/Language.h"

namespace Olvex::Content {

// General.tsv, Items.tsv and Hints.tsv contain one line for each key, with the text in English and Persian as it is
// typed. Each other language has its own file languages/NAME.tsv with the keys of all three. Texts that are missing
// there are shown in English. Persian and Arabic texts are converted here: see ForDisplay.
void RegisterTexts();

// Converts a typed text for labels. In Persian and Arabic the letters are joined, and stored in the order in which they
// are drawn.
std::string ForDisplay(const std::string& text, Framework::Language language);

} // namespace Olvex::Content
