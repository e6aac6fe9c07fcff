/*
 * Turns key strokes and taps into changes of the typed text, and shows that text and its caret
 * with a label. Edit selects the field and begins the typing; FrameStep then feeds the strokes to
 * typed_ until EndEditing. Each change goes through ShowText and is reported afterwards. If a
 * CaretGuide with a label is present, the caret is placed in that label instead of the field's
 * own.
 */
#include "engine/canvas/controls/InputField.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

constexpr float CaretWidth = 0.08f; // of the font size
constexpr float MarkOpacity = 0.35f;

KeyCode Turned(KeyCode key) {
    return key == KeyCode::Left ? KeyCode::Right : key == KeyCode::Right ? KeyCode::Left : key;
}

// The caret is an offset in bytes, but the guide counts characters: after one letter of two bytes
// the caret is 2, and the second place is taken. If the guide has fewer places than that, the last
// one counts.
Vector2 PlaceOfCaret(const CaretGuide& guide, const TypedText& typed) {
    const std::vector<float> places = guide.CaretPlaces();
    const size_t before = CountCharacters(std::string_view(typed.text).substr(0, typed.caret));
    return {places[std::min(before, places.size() - 1)], guide.seenLabel()->block().CaretPlace(0).y};
}

// Steps over as many characters as there are places before the nearest one. With places 0, 10 and
// 20, an x of 12 gives the offset after the first character. The places may also descend, as in
// right-to-left text.
size_t CaretNearest(const CaretGuide& guide, std::string_view text, float x) {
    const std::vector<float> places = guide.CaretPlaces();
    const auto nearest = std::ranges::min_element(places, {}, [=](float place) { return std::abs(place - x); });
    size_t at = 0;
    for (auto place = places.begin(); place != nearest; ++place) at = CharacterAfter(text, at);
    return at;
}

} // namespace

void InputField::Created() {
    if (!label) return;
    label->setTags(onlyDigits); // what is typed is shown as it is, but numbers in the language's digits
    ShowText();
}

void InputField::Disabled() {
    EndEditing();
    Selectable::Disabled();
}

void InputField::setText(std::string_view text) {
    const std::string before = typed_.text;
    typed_.Set(text, rules());
    // Compared after the rules were applied: with onlyDigits, "12a" over "12" changes nothing and
    // isn't reported.
    if (typed_.text == before) return;
    ShowText();
    changed(typed_.text);
}

// ---- Editing ----

void InputField::Clicked(const Pointer& pointer) {
    if (!usable()) return;
    const bool begins = !editing();
    Edit();
    // The exchange stands first so that the flag is used up even if this tap begins the editing.
    // After MarkAll one tap leaves the mark; the next one removes it and places the caret.
    const bool keepsMark = std::exchange(*tapKeepsMark_, false) || begins;
    if (!Canvas::Of(*this) || !label || (typed_.marked && keepsMark)) return;
    typed_.marked = false;
    typed_.caret = CaretAt(pointer);
    ShowCaret();
}

void InputField::Edit() {
    if (*editing_ || !usable()) return;
    // Must come before setTyping(true): a field that loses the selection here ends its own
    // editing, which turns typing off.
    Selection::Set(&object());
    editing_ = true;
    Input::setTyping(true);
    typed_.caret = typed_.text.size();
    ShowCaret();
    editingBegan();
}

void InputField::MarkAll() {
    Edit();
    typed_.marked = !text().empty();
    tapKeepsMark_ = typed_.marked;
    ShowCaret();
}

void InputField::EndEditing() {
    if (!*editing_) return;
    // Cleared before anything is reported, so that a further call from a listener returns at once.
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
    for (KeyStroke stroke : Input::strokes()) {
        // A stroke or a listener may have ended the editing; the remaining strokes are then
        // dropped.
        if (!*editing_) return;
        if (const CaretGuide* own = guide(); own && own->isRightToLeft()) stroke.key = Turned(stroke.key);
        const std::string before = typed_.text;
        if (typed_.Take(stroke, rules())) {
            ShowText();
            // Take also accepts strokes that leave the text as it was, and these aren't reported.
            if (typed_.text != before) changed(typed_.text);
        } else if (stroke.key == KeyCode::Return || stroke.key == KeyCode::KeypadEnter ||
                   stroke.key == KeyCode::Escape) {
            EndEditing();
        }
    }
}

// The guide's label is updated after the field's own, so the caret must follow it.
void InputField::LateStep() {
    if (*editing_ && guide()) ShowCaret();
}

// ---- Text and caret ----

const CaretGuide* InputField::guide() const {
    const auto* found = object().Find<CaretGuide>();
    return found && found->seenLabel() ? found : nullptr;
}

// Needs a canvas and a label, which Clicked checks before. The point is converted for the label
// that is really seen.
size_t InputField::CaretAt(const Pointer& pointer) const {
    const CaretGuide* own = guide();
    const Label& seen = own ? *own->seenLabel() : *label;
    const Vector2 point = Canvas::Of(*this)->FromScreen(pointer.position, seen.rect());
    return own ? CaretNearest(*own, typed_.text, point.x) : seen.block().CaretAt(point);
}

void InputField::ShowText() {
    if (!label) return;
    label->setText(typed_.text);
    if (*editing_) ShowCaret();
}

// Creates, colours and places the caret, or hides it once the editing has ended. It is called
// again whenever the text, the caret or the mark changes, and relies on shift_ to undo its last
// move of the label.
void InputField::ShowCaret() {
    Ref<Image>& caret = *caret_;
    // Before the first editing there is no caret to hide.
    if (!label || (!caret && !*editing_)) return;
    const CaretGuide* own = guide();
    const Label& seen = own ? *own->seenLabel() : *label;
    if (!caret) {
        caret = &seen.object().MakeChild("Caret").Add<Image>();
        // Otherwise the caret would catch taps meant for the field.
        caret->catchesTouches = false;
    }
    caret->object().setActive(*editing_);
    const Color color = caretColor.value_or(label->color());
    caret->setColor(typed_.marked ? color.withAlpha(color.a * MarkOpacity) : color);
    const Rect area = seen.rect().rect();
    const Vector2 place = own ? PlaceOfCaret(*own, typed_) : seen.block().CaretPlace(typed_.caret);
    const auto size = static_cast<float>(seen.shownSize());
    const TextBlock::Line& line = seen.block().lines().front();
    const float left = typed_.marked ? line.x : place.x; // the caret covers marked text
    const float width = typed_.marked ? line.width : size * CaretWidth;
    // Starts a fifth of the font size below the caret's place: at size 20 it reaches from 4 below
    // to 16 above.
    const Vector2 corner = Vector2(left, place.y - size * 0.2f) - area.center(); // relative to the caret's anchors
    caret->rect().setOffsetMin(corner);
    caret->rect().setOffsetMax(corner + Vector2(width, size));

    // With the right edge at 100 and the caret at 130 this is 30. It is 0 when the editing has
    // ended, which brings the label back.
    const float past = *editing_ && !own && !label->wraps() ? Math::Max(place.x - area.xMax(), 0) : 0;
    CanvasRect& rect = label->rect();
    // Takes back the old shift and applies the new one in a single step: from 20 to 30 the label
    // moves 10 to the left, so repeated calls don't add up.
    rect.setAnchoredPosition(rect.anchoredPosition() + Vector2(*shift_ - past, 0));
    shift_ = past;
}

} // namespace Engine
