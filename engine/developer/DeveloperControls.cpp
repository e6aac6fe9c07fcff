/*
 * Draws developer controls and lets them react, all within the same call: each call looks at the
 * one current event, paints if it is time to paint, and returns the new value, which the caller
 * keeps and passes in again. What must outlast a call, such as the held control, the focus and the
 * typed text, stands in one shared State. A control is known there by the number it takes from
 * DeveloperScreen, so a sequence of calls has to give it the same number from one event to the
 * next. The first control that uses an event keeps it from those called later. Sliders and scroll
 * bars share Slide, and the three text fields share Type.
 */
#include "engine/developer/DeveloperControls.h"

#include "engine/canvas/text/TextBlock.h"
#include "engine/input/Input.h"
#include "engine/input/TypedText.h"
#include "engine/math/Round.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

using Kind = DeveloperEvent::Kind;
using Look = DeveloperStyle::Look;

// In pixels, for scroll bars. A view of 100 over an area of 2000 would get a thumb of 100 * 0.05 =
// 5; it gets 12 instead.
constexpr float ShortestThumb = 12;
constexpr float WheelStep = 40; // pixels for each turn of the wheel

struct State {
    // Set by TakesPress and back to 0 when the control is destroyed after the release.
    uint64_t held = 0;    // the control that was pressed
    Vector2 grip;         // where on its thumb it was pressed
    uint64_t focused = 0; // the control that has the focus
    std::string focusedName;
    // Waits here from NameNext until the next Control is made, which takes it.
    std::string nextName;
    TypedText typed; // the text of the control that has the focus

    struct Scroll {
        uint64_t control = 0;
        Rect place;
        size_t groups = 0; // number of groups that had begun before
    };
    std::vector<Scroll> scrolls; // the views that have begun and not ended
    Scroll wheeled;              // the view over which the wheel was turned
    // Pixels that EndScroll leaves for the next BeginScroll of the same view.
    Vector2 turns;
    Vector2 windowStep; // how far the current window was dragged
};

// Never deleted, so it can still be used while other static objects are destroyed.
State& state() {
    static auto* state = new State;
    return *state;
}

// What all controls have in common for one event.
class Control {
public:
    Control(const Rect& place, uint64_t number) : number_(number) {
        // The control's own name is still empty, so the swap also clears the waiting one and the
        // control after this has no name.
        name_.swap(state().nextName);
        over_ = DeveloperScreen::IsOver(place);
        DeveloperEvent* event = DeveloperScreen::event();
        // Without event_ none of the Takes methods react, so a used event or disabled controls
        // need no further checks there.
        if (event && !event->used && DeveloperScreen::enabled()) event_ = event;
        // Looks at the event even if it is used or the controls are disabled; otherwise the
        // control would stay held after the button is up.
        if (event && event->kind == Kind::MouseUp && isHeld()) released_ = true;
    }
    // The hold ends only here, so that TakesClick and LookOf still see it during the event of the
    // release.
    ~Control() {
        if (released_) state().held = 0;
    }

    bool over() const { return over_; }
    bool isHeld() const { return state().held == number_; }
    // A named control is found by its name alone and keeps the focus even if its number changes.
    bool isFocused() const { return name_.empty() ? state().focused == number_ : state().focusedName == name_; }

    // A press also moves the focus, so pressing a button takes it from a text field. Marking the
    // event as used keeps controls that lie under this one, but are called later, from taking it
    // too.
    bool TakesPress() {
        if (!event_ || event_->kind != Kind::MouseDown || event_->button != 0 || !over_) return false;
        event_->used = true;
        state().held = number_;
        state().focused = number_;
        state().focusedName = name_;
        return true;
    }
    // Asks only for the hold and not whether the mouse is over the control, so a drag goes on
    // outside of it.
    bool TakesDrag() {
        if (!event_ || event_->kind != Kind::MouseDrag || !isHeld()) return false;
        return event_->used = true;
    }
    // Handles both halves of a click and must therefore be called for every event. A release
    // outside the control is used up as well, but returns false.
    bool TakesClick() {
        TakesPress();
        if (!event_ || !released_) return false;
        event_->used = true;
        return over_;
    }
    // Leaves the event unused: the caller decides whether the key meant anything to it.
    DeveloperEvent* TakeKey() { return event_ && event_->kind == Kind::KeyDown && isFocused() ? event_ : nullptr; }

    // Being pressed goes before being on, and that before hovering. A held control loses its
    // active look while the mouse is off it, where a release would not count as a click.
    const Look& LookOf(const DeveloperStyle& style, bool on = false) const {
        if (isHeld() && over_) return style.active;
        if (on) return style.on;
        return over_ && DeveloperScreen::enabled() ? style.hover : style.normal;
    }

private:
    uint64_t number_;
    std::string name_;
    DeveloperEvent* event_ = nullptr; // none if the control can't react to the event
    bool over_ = false;
    bool released_ = false;
};

// Negative padding enlarges the rectangle, which DrawBack uses for the overflow. The size stops at
// zero: 100 wide with 60 on both sides gives 0, not -20.
Rect Within(const Rect& place, const Padding& padding) {
    const Vector2 corner(static_cast<float>(padding.left), static_cast<float>(padding.top));
    const Vector2 less(static_cast<float>(padding.sum(Axis::Horizontal)),
                       static_cast<float>(padding.sum(Axis::Vertical)));
    return {place.min() + corner, Vector2::Max(place.size() - less, Vector2::Zero)};
}

Rect SizedBy(const DeveloperStyle& style, Rect place) {
    if (style.fixedWidth > 0) place.width = style.fixedWidth;
    if (style.fixedHeight > 0) place.height = style.fixedHeight;
    return place;
}

void DrawBack(const Rect& place, const DeveloperStyle& style, const Look& look) {
    const Padding& over = style.overflow;
    const Rect back = Within(place, {-over.left, -over.right, -over.top, -over.bottom});
    if (look.picture) {
        // The look's colour tints the picture on top of the current colour, which has to be
        // restored for whatever is drawn next.
        const Color before = DeveloperScreen::color();
        DeveloperScreen::setColor(before * look.back);
        DeveloperScreen::DrawTexture(back, look.picture);
        DeveloperScreen::setColor(before);
    } else if (look.back.a > 0) {
        DeveloperScreen::DrawColor(back, look.back);
    }
}

void DrawTooltip(const std::string& text) {
    const DeveloperStyle& style = DeveloperScreen::skin().box;
    const Font& font = style.font ? *style.font : *Font::Default();
    const auto size = static_cast<float>(style.fontSize);
    const Vector2 corner = DeveloperScreen::event()->position + Vector2(0, size);
    // Half a font size remains on either side of the centred text: at size 12 the box is 12 wider
    // than the text and 18 high.
    const Rect place(corner, Vector2(font.WidthOf(text, size, style.fontStyle) + size, size * 1.5f));
    const int depth = DeveloperScreen::depth();
    DeveloperScreen::setDepth(INT_MIN);
    DrawBack(place, style, style.normal);
    // A copy, since the skin's style is shared by all boxes.
    DeveloperStyle middle = style;
    middle.alignment = Alignment::MiddleCenter;
    DeveloperScreen::DrawText(place, text, middle, style.normal.text);
    DeveloperScreen::setDepth(depth);
}

// Does nothing unless the screen is painting, so controls may call it for every event.
void Draw(const Rect& place, const DeveloperContent& content, const DeveloperStyle& style, const Look& look) {
    if (!DeveloperScreen::painting()) return;
    DrawBack(place, style, look);
    Rect inner = Within(place, style.padding);
    if (content.picture) {
        Rect picture = inner;
        // Beside a text the picture gets a square at most: in 100 by 20 it takes 20 and leaves 80
        // for the text. Alone it may fill the whole width.
        if (!content.text.empty()) picture.width = Math::Min(inner.height, inner.width);
        DeveloperScreen::DrawTexture(picture, content.picture, DeveloperScreen::Fit::Inside);
        inner = {inner.x + picture.width, inner.y, inner.width - picture.width, inner.height};
    }
    DeveloperScreen::DrawText(inner, content.text, style, look.text);
    if (!content.tooltip.empty() && DeveloperScreen::IsOver(place)) DrawTooltip(content.tooltip);
}

const DeveloperStyle& Or(const DeveloperStyle* style, const DeveloperStyle& common) { return style ? *style : common; }

} // namespace

// ---- Buttons ----

void DeveloperControls::Box(const Rect& place, const Content& content, const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().box);
    Draw(place, content, used, used.normal);
}

void DeveloperControls::Label(const Rect& place, const Content& content, const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().label);
    Draw(place, content, used, used.normal);
}

bool DeveloperControls::Button(const Rect& place, const Content& content, const Style* style) {
    Control control(place, DeveloperScreen::TakeNumber());
    const Style& used = Or(style, DeveloperScreen::skin().button);
    Draw(place, content, used, control.LookOf(used));
    return control.TakesClick();
}

// True for each event during which the button is held under the mouse, beginning with the press
// itself: TakesClick takes the press but returns false, and then the hold counts. The release
// returns false.
bool DeveloperControls::RepeatButton(const Rect& place, const Content& content, const Style* style) {
    Control control(place, DeveloperScreen::TakeNumber());
    const Style& used = Or(style, DeveloperScreen::skin().button);
    Draw(place, content, used, control.LookOf(used));
    return !control.TakesClick() && control.isHeld() && control.over();
}

bool DeveloperControls::Toggle(const Rect& place, bool on, const Content& content, const Style* style) {
    Control control(place, DeveloperScreen::TakeNumber());
    const Style& used = Or(style, DeveloperScreen::skin().toggle);
    Draw(place, content, used, control.LookOf(used, on));
    return control.TakesClick() ? !on : on;
}

int DeveloperControls::Grid(const Rect& place, int chosen, std::span<const Content> choices, int columns,
                            const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().button);
    const int count = static_cast<int>(choices.size());
    columns = std::max(columns, 1);
    // Rounded up: 7 choices in 3 columns need (7 + 2) / 3 = 3 rows. Without choices this is 0, but
    // then the loop that divides by it doesn't run.
    const int rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i) {
        const Vector2 size(place.width / static_cast<float>(columns), place.height / static_cast<float>(rows));
        const Vector2 cell(static_cast<float>(i % columns), static_cast<float>(i / columns));
        const Rect cellPlace(place.min() + Vector2::Scale(size, cell), size);
        Control control(cellPlace, DeveloperScreen::TakeNumber());
        Draw(cellPlace, choices[static_cast<size_t>(i)], used, control.LookOf(used, i == chosen));
        if (control.TakesClick()) chosen = i;
    }
    return chosen;
}

// ---- Sliders ----

namespace {

// Draws a thumb of this length, whose position shows the value, and returns the new value.
float Slide(const Rect& place, uint64_t number, Axis axis, float value, float from, float to, float thumbLength,
            const DeveloperStyle& style, const DeveloperStyle& thumbStyle) {
    const int at = static_cast<int>(axis);
    // The way that the thumb can go. In a track of 110 with a thumb of 10 it is 100, so the value
    // 3 between 0 and 10 puts the thumb at 30.
    const float room = place.size()[at] - thumbLength;
    Rect thumb = place;
    // An empty range would divide by zero. Only the thumb's position is clamped: a value outside
    // the range is returned as it came until somebody moves the thumb. A range from high to low
    // works too.
    const float part = from == to ? 0 : Math::Clamp01((value - from) / (to - from));
    (axis == Axis::Horizontal ? thumb.x : thumb.y) += room * part;
    (axis == Axis::Horizontal ? thumb.width : thumb.height) = thumbLength;

    Control control(place, number);
    const Vector2 mouse = DeveloperScreen::event() ? DeveloperScreen::event()->position : Vector2::Zero;
    const bool held = thumb.Contains(mouse);
    const bool pressed = control.TakesPress();
    // A thumb pressed directly keeps its distance to the mouse and doesn't jump. A press beside it
    // grips the middle, so the thumb's centre moves to the mouse at once.
    if (pressed) state().grip = held ? mouse - thumb.min() : Vector2(thumbLength, thumbLength) / 2;
    if (room > 0 && ((pressed && !held) || control.TakesDrag())) {
        // The reverse of the position above: a press at 55 beside a thumb of 10, in a track of 110
        // that starts at 0, gives (55 - 5) / 100 = 0.5, which is 5 between 0 and 10. The check for
        // room prevents a division by zero.
        value = from + (to - from) * Math::Clamp01((mouse[at] - state().grip[at] - place.min()[at]) / room);
    }
    if (DeveloperScreen::painting()) {
        DrawBack(place, style, style.normal);
        DrawBack(SizedBy(thumbStyle, thumb), thumbStyle, control.LookOf(thumbStyle));
    }
    return value;
}

} // namespace

float DeveloperControls::Slider(const Rect& place, Axis axis, float value, float from, float to, const Style* style,
                                const Style* thumb) {
    const DeveloperSkin& skin = DeveloperScreen::skin();
    const bool across = axis == Axis::Horizontal;
    // The two styles count only as a pair; if one is missing, both come from the skin.
    const Style& track = style && thumb ? *style : across ? skin.horizontalSlider : skin.verticalSlider;
    const Style& handle = style && thumb ? *thumb : across ? skin.horizontalSliderThumb : skin.verticalSliderThumb;
    const float length = Math::Max(across ? handle.fixedWidth : handle.fixedHeight, 1);
    return Slide(place, DeveloperScreen::TakeNumber(), axis, value, from, to, length, track, handle);
}

// ---- Scrolling ----

Rect DeveloperControls::WithoutBars(const Rect& place, const Rect& area, const DeveloperScrollBars& bars) {
    // Both bars are judged by the full place, so the room that one takes doesn't call up the
    // other. In 100 by 100, an area of 95 by 300 gets only the vertical bar, though less than 95
    // may remain beside it.
    Rect view = place;
    if (bars.alwaysHorizontal || area.width > place.width) {
        view.height -= Or(bars.horizontal, DeveloperScreen::skin().horizontalScrollbar).fixedHeight;
    }
    if (bars.alwaysVertical || area.height > place.height) {
        view.width -= Or(bars.vertical, DeveloperScreen::skin().verticalScrollbar).fixedWidth;
    }
    return view;
}

// Returns the position that the caller must pass in next time. Between this call and EndScroll,
// controls are placed in the coordinates of the area.
Vector2 DeveloperControls::BeginScroll(const Rect& place, const Vector2& scroll, const Rect& area,
                                       const DeveloperScrollBars& bars) {
    const DeveloperSkin& skin = DeveloperScreen::skin();
    const Style& horizontal = Or(bars.horizontal, skin.horizontalScrollbar);
    const Style& vertical = Or(bars.vertical, skin.verticalScrollbar);
    const Rect view = WithoutBars(place, area, bars);

    Vector2 now = scroll;
    const uint64_t number = DeveloperScreen::TakeNumber();
    // EndScroll can't return a position, so the wheel's turn is added here, when the same view
    // begins again. Taking it out of the state keeps it from being added twice.
    if (state().wheeled.control == number) {
        now += std::exchange(state().turns, Vector2::Zero);
        state().wheeled = {};
    }
    // The farthest position. It is zero where the area is smaller than the view, so such a view
    // can't be moved.
    const Vector2 hidden = Vector2::Max(area.size() - view.size(), Vector2::Zero);
    now = Vector2::Max(Vector2::Min(now, hidden), Vector2::Zero);
    // The thumb takes the share of the track that is seen of the area: 200 of 800 gives 200 * 0.25
    // = 50. It is never longer than the track unless the minimum makes it so.
    const auto thumb = [](float seen, float all) { return Math::Max(seen * Math::Min(seen / all, 1), ShortestThumb); };
    // Taken even if no bar is shown; otherwise the numbers of all later controls would shift when
    // a bar comes or goes, and a held or focused one would be lost.
    const uint64_t bar = DeveloperScreen::TakeNumber();
    const uint64_t otherBar = DeveloperScreen::TakeNumber();
    if (view.height < place.height) {
        const Rect track(view.x, view.yMax(), view.width, horizontal.fixedHeight);
        now.x = Slide(track, bar, Axis::Horizontal, now.x, 0, hidden.x, thumb(view.width, area.width), horizontal,
                      skin.horizontalScrollbarThumb);
    }
    if (view.width < place.width) {
        const Rect track(view.xMax(), view.y, vertical.fixedWidth, view.height);
        now.y = Slide(track, otherBar, Axis::Vertical, now.y, 0, hidden.y, thumb(view.height, area.height), vertical,
                      skin.verticalScrollbarThumb);
    }
    std::vector<State::Scroll>& scrolls = state().scrolls;
    const size_t groups = DeveloperScreen::groupCount();
    // A view that is still open began with fewer groups than there are now, as its own group is
    // among them: an outer view that began at 1 stays while the count is 2, but is removed once it
    // is back at 1.
    std::erase_if(scrolls, [=](const State::Scroll& each) { return each.groups >= groups; }); // left by a failed step
    // Keeps the view without its bars, so the wheel works only over the content.
    scrolls.push_back({number, view, groups});
    DeveloperScreen::BeginGroup(view, now + area.min());
    return now;
}

void DeveloperControls::EndScroll(bool takesWheel) {
    if (state().scrolls.empty()) throw InvalidOperation("no scroll view has begun");
    // Must come before the check of the mouse, because the view's place is given in the
    // coordinates outside of its group.
    DeveloperScreen::EndGroup();
    const State::Scroll scroll = state().scrolls.back();
    state().scrolls.pop_back();
    DeveloperEvent* event = DeveloperScreen::event();
    // Inner views end first and so get the wheel first; the outer one gets it only if they left
    // the event unused.
    if (!takesWheel || !event || event->used || event->kind != Kind::Wheel || !DeveloperScreen::IsOver(scroll.place)) {
        return;
    }
    event->used = true;
    state().wheeled = scroll;
    // The vertical turn is reversed: a delta of -1 raises the position by 40 and shows what is
    // farther down.
    state().turns = Vector2(event->delta.x, -event->delta.y) * WheelStep;
}

// ---- Windows ----

Rect DeveloperControls::Window(const Rect& place, const Content& title, const std::function<void()>& draw,
                               const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().window);
    Draw(place, title, used, used.normal);
    state().windowStep = Vector2::Zero;
    DeveloperScreen::BeginGroup(place);
    draw();
    DeveloperScreen::EndGroup();
    return {place.min() + std::exchange(state().windowStep, Vector2::Zero), place.size()};
}

// Controls called before this one take their presses first, so a handle that covers the whole
// window belongs after them.
void DeveloperControls::DragWindow(const Rect& handle) {
    Control control(handle, DeveloperScreen::TakeNumber());
    // The result isn't needed, but without the hold that this sets TakesDrag would never succeed.
    control.TakesPress();
    if (control.TakesDrag()) state().windowStep = DeveloperScreen::event()->delta;
}

// ---- Typing ----

namespace {

// One mask for each character, not for each byte: "añb" has 4 bytes and becomes "***". Indices in
// the two texts therefore differ, see Convert.
std::string Masked(const std::string& text, char32_t mask) {
    std::string masked;
    for (std::string_view rest = text; !rest.empty(); TakeCharacter(rest)) AppendCharacter(masked, mask);
    return masked;
}

// Converts the index of a byte in one text to that of the same character in the other.
size_t Convert(const std::string& from, size_t at, const std::string& to) {
    // For "añb" and "***" the byte 3, before the b, becomes 2: both texts lose characters in step
    // until the index is reached or one of them ends.
    std::string_view rest(from);
    std::string_view other(to);
    while (!rest.empty() && !other.empty() && from.size() - rest.size() < at) {
        TakeCharacter(rest);
        TakeCharacter(other);
    }
    return to.size() - other.size();
}

// Returns the text after this event. The caret and the editing live in the shared `typed`, which
// serves whichever field has the focus; the text itself comes from the caller every time.
std::string Type(const Rect& place, uint64_t number, const std::string& text, const TypedText::Rules& rules,
                 char32_t mask, const DeveloperStyle& style) {
    Control control(place, number);
    const bool pressed = control.TakesPress();
    TypedText& typed = state().typed;
    std::string now = text;
    if (control.isFocused()) {
        // Another field got the focus, or the caller changed the text: start from the caller's
        // text, with the caret at its end.
        if (typed.text != text) {
            typed.text = text;
            typed.caret = text.size();
        }
        if (DeveloperEvent* event = control.TakeKey()) {
            KeyStroke stroke{event->key, {}};
            if (event->character) AppendCharacter(stroke.text, event->character);
            // A key that the text has no use for stays free for controls called later.
            event->used = typed.Take(stroke, rules);
            now = typed.text;
        }
    }
    // Laying out the text is needed only to find the caret under a press or to draw.
    if (!pressed && !DeveloperScreen::painting()) return now;

    const std::string shown = mask ? Masked(now, mask) : now;
    DeveloperShape shape;
    shape.place = Within(place, style.padding);
    shape.Write(shown, style);
    TextBlock block;
    shape.SetText(block);
    if (pressed) {
        const Vector2 mouse = DeveloperScreen::event()->position;
        // TextBlock's y grows upwards and the screen's downwards, hence the minus. The index found
        // belongs to the shown text and must be converted if that is masked.
        typed.caret = Convert(shown, block.CaretAt({mouse.x, -mouse.y}), now);
        return now;
    }
    const Look& look = control.isFocused() ? style.active : control.LookOf(style);
    DrawBack(place, style, look);
    const auto size = static_cast<float>(style.fontSize);
    // Without the focus the place of the first character is used, so the text is shown from its
    // beginning.
    const Vector2 caret = block.CaretPlace(control.isFocused() ? Convert(now, typed.caret, shown) : 0);
    const Rect& inner = shape.place;
    // How far the caret lies beyond the right and lower edges; the text is moved by this much to
    // keep the caret visible. With the edge at 200 and the caret at 230 it is 31, as the caret is
    // 1 wide. Its lowest fifth hangs below the base of the line.
    const Vector2 past(Math::Max(caret.x + 1 - inner.xMax(), 0), Math::Max(-caret.y + size * 0.2f - inner.yMax(), 0));
    DeveloperScreen::BeginGroup(inner, past);
    DeveloperScreen::DrawText({Vector2::Zero, inner.size()}, shown, style, look.text);
    if (control.isFocused()) {
        DeveloperScreen::DrawColor({caret.x - inner.x, -caret.y - inner.y - size * 0.8f, 1, size}, look.text);
    }
    DeveloperScreen::EndGroup();
    return now;
}

} // namespace

std::string DeveloperControls::TextField(const Rect& place, const std::string& text, int limit, const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().textField);
    return Type(place, DeveloperScreen::TakeNumber(), text, {.limit = limit}, 0, used);
}

std::string DeveloperControls::TextArea(const Rect& place, const std::string& text, int limit, const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().textArea);
    return Type(place, DeveloperScreen::TakeNumber(), text, {.limit = limit, .lines = true}, 0, used);
}

// The mask changes only what is drawn; the returned string is the real text.
std::string DeveloperControls::PasswordField(const Rect& place, const std::string& text, char32_t mask, int limit,
                                             const Style* style) {
    const Style& used = Or(style, DeveloperScreen::skin().textField);
    return Type(place, DeveloperScreen::TakeNumber(), text, {.limit = limit}, mask, used);
}

// Must be called for every event, before the control it is meant for. Boxes and labels make no
// Control and leave the name waiting.
void DeveloperControls::NameNext(std::string_view name) { state().nextName = name; }

void DeveloperControls::Focus(std::string_view name) {
    state().focusedName = name;
    // Otherwise a control without a name would keep the focus next to the named one.
    state().focused = 0;
}

// Empty also while a control without a name has the focus.
const std::string& DeveloperControls::focused() { return state().focusedName; }

} // namespace Engine
