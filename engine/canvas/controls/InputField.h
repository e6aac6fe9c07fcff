// A line of text that the player types.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/input/TypedText.h"

namespace Engine {

class Image;
class Label;

// Right-to-left text is shown by another label than the field's own, with the characters in another order. Then a
// component on the field's object implements this, to tell where the caret stands in that label.
class CaretGuide {
public:
    virtual ~CaretGuide() = default;
    virtual Label* seenLabel() const = 0;               // none: the field's own label counts
    virtual std::vector<float> CaretPlaces() const = 0; // x before each character, and at the end
    virtual bool isRightToLeft() const = 0;             // true: the arrow keys are swapped
};

// A tap begins the editing; Return, Escape or the choice of another control ends it.
class InputField : public Selectable {
public:
    const std::string& text() const { return typed_.text; }
    void setText(std::string_view text); // characters that the rules exclude are left out
    int limit = 0;                       // characters; 0: any number
    bool onlyDigits = false;
    Ref<Label> label;                // shows the text
    std::optional<Color> caretColor; // none: that of the label

    Event<const std::string&> changed; // by the player or with setText
    Event<> editingBegan;
    Event<> editingEnded;

    bool editing() const { return *editing_; }
    void Edit();
    void MarkAll(); // begins the editing; the next letter replaces the whole text, even after a tap on the field
    void EndEditing();

    void Created() override;
    void Disabled() override;
    void FrameStep() override;
    void LateStep() override;
    void Clicked(const Pointer& pointer) override;
    void Deselected() override;

private:
    TypedText::Rules rules() const { return {limit, onlyDigits}; }
    const CaretGuide* guide() const;
    size_t CaretAt(const Pointer& pointer) const;
    void ShowText();
    void ShowCaret();

    TypedText typed_;
    Transient<bool> editing_;
    Transient<bool> tapKeepsMark_;
    Transient<Ref<Image>> caret_; // made when it is first needed
    Transient<float> shift_;      // how far the label is moved left to keep the caret visible
};

} // namespace Engine
