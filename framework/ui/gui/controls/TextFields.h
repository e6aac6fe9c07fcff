// Controls to type in.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework {
class ITextConverter;
}

namespace Olvex::Framework::GUI {

class TextInput : public FocusableControl {
public:
    int maxLength = 0; // in characters; below 1 there is no limit
    Engine::Event<BaseControl&> textChanged;

    const std::string& text() const { return text_; }
    void setText(const std::string& text);

protected:
    void Render() override;
    virtual std::string Edit() = 0; // shows the text, and returns it as it is now
    virtual void OnTextChanged() { textChanged(*this); }

private:
    std::string text_;
};

class TextField : public TextInput {
public:
    std::shared_ptr<ITextConverter> converter; // what it makes of the text is kept

protected:
    std::string Edit() override;
};

class TextArea : public TextInput { // with several lines
protected:
    std::string Edit() override;
};

class PasswordField : public TextInput {
public:
    char32_t maskChar = U'•'; // shown for each character

    const std::string& password() const { return text(); }
    void setPassword(const std::string& password) { setText(password); }

protected:
    std::string Edit() override;
};

} // namespace Olvex::Framework::GUI
