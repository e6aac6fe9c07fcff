// Text fields.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework {
class ITextConverter;
}

namespace Olvex::Framework::GUI {

class TextInput : public FocusableControl {
public:
    int maxLength = 0; // in characters; below 1: unlimited
    Engine::Event<BaseControl&> textChanged;

    const std::string& text() const { return text_; }
    void setText(const std::string& text);

protected:
    void Render() override;
    virtual std::string Edit() = 0; // draws the field and returns its present text
    virtual void OnTextChanged() { textChanged(*this); }

private:
    std::string text_;
};

class TextField : public TextInput {
public:
    std::shared_ptr<ITextConverter> converter; // the converted text replaces the typed one

protected:
    std::string Edit() override;
};

class TextArea : public TextInput { // with several lines
protected:
    std::string Edit() override;
};

class PasswordField : public TextInput {
public:
    char32_t maskChar = U'•'; // shown instead of each character

    const std::string& password() const { return text(); }
    void setPassword(const std::string& password) { setText(password); }

protected:
    std::string Edit() override;
};

} // namespace Olvex::Framework::GUI
