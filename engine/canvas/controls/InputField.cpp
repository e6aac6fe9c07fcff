#include "engine/canvas/controls/InputField.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

constexpr float CaretWidth = 0.08f; // of the font size

} // namespace

void InputField::Created() {
    if (!label) return;
    label->setTags(false); // what is typed is shown as it is
    ShowText();
}

void InputField::Disabled() {
    EndEditing();
    Selectable::Disabled();
}

void InputField::setText(std::string_view text) {
    const std::string before = typed_.text;
    typed_.Set(text, rules());
    if (typed_.text == before) return;
    ShowText();
    changed(typed_.text);
}

// ---- Editing ----

void InputField::Clicked(const Pointer& pointer) {
    if (!usable()) return;
    Edit();
    const Canvas* canvas = Canvas::Of(*this);
    if (!canvas || !label) return;
    typed_.caret = label->block().CaretAt(canvas->FromScreen(pointer.position, label->rect()));
    ShowCaret();
}

void InputField::Edit() {
    if (*editing_ || !usable()) return;
    Selection::Set(&object());
    editing_ = true;
    Input::setTyping(true);
    typed_.caret = typed_.text.size();
    ShowCaret();
    editingBegan();
}

void InputField::EndEditing() {
    if (!*editing_) return;
    editing_ = false;
    Input::setTyping(false);
    ShowCaret();
    editingEnded();
}

void InputField::Deselected() {
    Selectable::Deselected();
    EndEditing();
}

void InputField::FrameStep() {
    for (const KeyStroke& stroke : Input::strokes()) {
        if (!*editing_) return;
        const std::string before = typed_.text;
        if (typed_.Take(stroke, rules())) {
            ShowText();
            if (typed_.text != before) changed(typed_.text);
        } else if (stroke.key == KeyCode::Return || stroke.key == KeyCode::KeypadEnter ||
                   stroke.key == KeyCode::Escape) {
            EndEditing();
        }
    }
}

// ---- What is seen ----

void InputField::ShowText() {
    if (!label) return;
    label->setText(typed_.text);
    if (*editing_) ShowCaret();
}

void InputField::ShowCaret() {
    Ref<Image>& caret = *caret_;
    if (!label || (!caret && !*editing_)) return;
    if (!caret) {
        caret = &label->object().MakeChild("Caret").Add<Image>();
        caret->catchesTouches = false;
    }
    caret->object().setActive(*editing_);
    caret->setColor(caretColor.value_or(label->color()));
    const Rect area = label->rect().rect();
    const Vector2 place = label->block().CaretPlace(typed_.caret);
    const auto size = static_cast<float>(label->shownSize());
    const Vector2 middle = area.center(); // where the caret's anchors are
    caret->rect().setOffsetMin(place - middle + Vector2(0, -size * 0.2f));
    caret->rect().setOffsetMax(place - middle + Vector2(size * CaretWidth, size * 0.8f));

    const float past = *editing_ && !label->wraps() ? Math::Max(place.x - area.xMax(), 0) : 0;
    CanvasRect& rect = label->rect();
    rect.setAnchoredPosition(rect.anchoredPosition() + Vector2(*shift_ - past, 0));
    shift_ = past;
}

} // namespace Engine
