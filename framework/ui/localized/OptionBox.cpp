/*
 * Steps through a list of options and shows the selected one on a label. Left, Right and
 * setSelectedOption all go through setSelectedIndex, which updates the label and calls
 * OnSelectionChanged only if the index really changes. LanguageOptionBox keeps the names from
 * LanguageNames as its options, but shows each language under its own name.
 */
#include "framework/ui/localized/OptionBox.h"

#include "engine/canvas/text/Label.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Framework {

namespace {

std::string_view NameOf(Language language) { return LanguageNames[static_cast<size_t>(language)]; }

} // namespace

void OptionBox::setSelectedIndex(int index) {
    index = Engine::Math::Clamp(index, 0, lastIndex());
    // The new index is stored before the comparison, so UpdateLabel and OnSelectionChanged already
    // see the new selection.
    if (std::exchange(selectedIndex_, index) == index) return;
    UpdateLabel();
    OnSelectionChanged();
}

const std::string& OptionBox::selectedOption() const {
    if (!hasSelection()) throw Engine::IndexError("No option is selected");
    return options[static_cast<size_t>(selectedIndex_)];
}

void OptionBox::setSelectedOption(std::string_view option) {
    const int index = IndexOf(option);
    if (index < 0) throw Engine::ArgumentError("Invalid option. Option does not exist");
    setSelectedIndex(index);
}

int OptionBox::IndexOf(std::string_view option) const {
    const auto found = std::ranges::find(options, option);
    return found == options.end() ? -1 : static_cast<int>(found - options.begin());
}

// With three options and `loop`, Left goes from 0 to 2. Without it, -1 is limited to 0 again and
// nothing changes.
void OptionBox::Left() { setSelectedIndex(loop && selectedIndex_ == 0 ? lastIndex() : selectedIndex_ - 1); }
void OptionBox::Right() { setSelectedIndex(loop && selectedIndex_ == lastIndex() ? 0 : selectedIndex_ + 1); }

void OptionBox::UpdateLabel() {
    if (!optionLabel || !hasSelection()) return;
    optionLabel->setText(Name(selectedOption()));
}

std::string OptionBox::Name(const std::string& option) const {
    const std::string& text = localized ? Localization::GetText(option, dictionaryIndex) : option;
    // If the dictionary gives an empty text, the option itself is shown.
    return text.empty() ? option : text;
}

void OptionBox::Started() {
    // Needed for the first display, since setSelectedIndex leaves the label alone while the index
    // stays the same.
    UpdateLabel();
    Localization::languageChanged().Add(this, &OptionBox::UpdateLabel);
}

void LanguageOptionBox::Enabled() {
    if (options.empty()) {
        for (const Language language : Localization::GetSupportedLanguages()) options.emplace_back(NameOf(language));
    }
    // If the selected language isn't among the options, IndexOf gives -1, which is limited to 0.
    setSelectedIndex(IndexOf(NameOf(Localization::selectedLanguage())));
    OptionBox::Enabled();
}

// Turns the option back into a Language by its position in LanguageNames, so that array must have
// the order of the enum. Options that aren't in it are shown unchanged.
std::string LanguageOptionBox::Name(const std::string& option) const {
    const auto found = std::ranges::find(LanguageNames, option);
    if (found == std::end(LanguageNames)) return option;
    return OwnName(static_cast<Language>(found - std::begin(LanguageNames)));
}

std::string LanguageOptionBox::OwnName(Language language) {
    const std::string_view name = OwnLanguageNames[static_cast<size_t>(language)];
    return ReadsFromRightToLeft(language) ? Persian::Convert(name) : std::string(name);
}

} // namespace Olvex::Framework
