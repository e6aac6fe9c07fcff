// The game's languages, with the tables of texts that lie here.
#pragma once

#include <string>

#include "framework/text/Language.h"

namespace Olvex::Content {

// A line for each key in General.tsv, Items.tsv and Hints.tsv, with its text as it is typed, in English and Persian.
// Each of the other languages has a file of its own, languages/NAME.tsv, with the keys of all three; what is missing
// there reads English. The game is given Persian and Arabic ready for display.
void RegisterTexts();

// A typed text as labels take it: Persian and Arabic with joined letters, in the order in which they are drawn.
std::string ForDisplay(const std::string& text, Framework::Language language);

} // namespace Olvex::Content
