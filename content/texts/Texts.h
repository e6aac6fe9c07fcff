// The game's languages, with the tables of texts that lie here.
#pragma once

namespace Olvex::Content {

// A line for each key in General.tsv, Items.tsv and Hints.tsv, with its text in each language that the first line
// names, as it is typed. A translator adds a column; what is empty there, and all languages without one, read English.
void RegisterTexts();

} // namespace Olvex::Content
