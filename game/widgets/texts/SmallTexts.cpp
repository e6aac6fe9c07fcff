/*
 * Fills labels with a highlighted text, a character counter and a length limit; the counter polls
 * its source label, while the limit is written when Follow runs.
 */
#include "game/widgets/texts/SmallTexts.h"

#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/text/Format.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Game {

std::string HighlitedLocalizedText::GetText() const {
    const std::string text = LocalizedText::GetText();
    if (text.find("{0}") == std::string::npos) return text;
    // A text that already contains "#" gets only the digits: "#{0}" becomes "#00E1FF", not
    // "##00E1FF".
    const bool bringsItsHash = text.find('#') != std::string::npos;
    return NumberText::Format(text, TextFormat::Highlight.substr(bringsItsHash ? 1 : 0));
}

void TextCounter::FrameStep() {
    // Skips unchanged text. After Follow has emptied preText_, the comparison fails and the
    // counter is written again.
    if (preText_ == text->text()) return;
    preText_ = text->text();
    const auto length = static_cast<int>(CountCharacters(*preText_));
    object().Need<Label>().setText("(" + Format::Convert(length) + "/" + Format::Convert(maxCharacter) + ")");
}

void MaxCharTitle::Follow() {
    object().Need<Label>().setText(NumberText::Format(Texts::HeaderMaxChar(), Format::Convert(field->limit)));
}

} // namespace Olvex::Game
