// The game's languages, with the tables of texts that lie here.
#pragma once

namespace Olvex::Content {

// A line for each key in General.tsv, Items.tsv and Hints.tsv, with its text as it is typed in each language that the
// first line names. A translator adds a column; what is empty there, and every language without one, reads English.
// The game is given Persian and Arabic ready for display.
void RegisterTexts();

} // namespace Olvex::Content
