// A line of text that the player types.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/input/TypedText.h"

namespace Engine {

class Image;
class Label;

// A tap begins the editing; Return, Escape or the choice of another control ends it.
class InputField : public Selectable {
public:
    const std::string& text() const { return typed_.text; }
    void setText(std::string_view text); // what doesn't fit is left out
    int limit = 0;                       // characters; 0: any number
    bool onlyDigits = false;
    Ref<Label> label;                // shows the text
    std::optional<Color> caretColor; // none: that of the label

    Event<const std::string&> changed; // by the player or with setText
    Event<> editingBegan;
    Event<> editingEnded;

    bool editing() const { return *editing_; }
    void Edit();
    void EndEditing();

    void Created() override;
    void Disabled() override;
    void FrameStep() override;
    void Clicked(const Pointer& pointer) override;
    void Deselected() override;

private:
    TypedText::Rules rules() const { return {limit, onlyDigits}; }
    void ShowText();
    void ShowCaret();

    TypedText typed_;
    Transient<bool> editing_;
    Transient<Ref<Image>> caret_; // made when it is first needed
    Transient<float> shift_;      // of the label to the left, so that the caret is seen
};

} // namespace Engine
