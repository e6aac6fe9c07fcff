/*
 * Draws editable text fields and reports changes of their text. Each draw hands the current text
 * to the engine's control and puts the returned one through setText, so typing and calls from code
 * share one comparison, and an unchanged text raises no event.
 */
#include "framework/ui/gui/controls/TextFields.h"

#include "engine/developer/DeveloperControls.h"
#include "framework/text/ITextConverter.h"

using Engine::DeveloperControls;

namespace Olvex::Framework::GUI {

void TextInput::setText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    OnTextChanged();
}

void TextInput::Render() {
    NameNext();
    setText(Edit());
}

std::string TextField::Edit() {
    const std::string typed = DeveloperControls::TextField(renderArea(), text(), std::max(maxLength, 0), style().get());
    // The converter gets the whole text at each draw, not just the new characters.
    return converter ? converter->Convert(typed) : typed;
}

std::string TextArea::Edit() {
    return DeveloperControls::TextArea(renderArea(), text(), std::max(maxLength, 0), style().get());
}

std::string PasswordField::Edit() {
    return DeveloperControls::PasswordField(renderArea(), text(), maskChar, std::max(maxLength, 0), style().get());
}

} // namespace Olvex::Framework::GUI
