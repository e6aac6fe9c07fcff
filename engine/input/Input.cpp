/*
 * Collects what the devices report and hands it to the game frame by frame. Methods such as Press
 * and PutFinger only append to a queue; BeginFrame, run at the stage Arrivals, clears what
 * belonged to the last frame and then takes happenings from the queue in order, until one has to
 * wait. A happening waits if taking it now would hide an earlier one, such as a key's release in
 * the frame of its press. Between two runs of BeginFrame the queries therefore give the same
 * answers, apart from the settings for typing and the cursor.
 */
#include "engine/input/Input.h"

#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr double TapInterval = 0.3; // seconds from one tap to the next of a double tap
constexpr float TapRadius = 100;    // greatest distance between them, in pixels

struct Happening {
    enum Kind : uint8_t { Put, Move, Lift, Cancel, Press, Release, ReleaseAll, Type, MouseMove, Scroll };
    Kind kind;
    int number = 0; // finger or key
    Vector2 position;
    std::string text;
};

struct Tap {
    Vector2 position;
    double time;
    int count;
};

struct State {
    std::vector<Happening> coming; // not yet taken over into a frame
    std::vector<Touch> touches;
    std::vector<Tap> taps; // the latest, one for each spot
    std::vector<KeyCode> held, down, up;
    std::vector<KeyStroke> strokes;
    std::optional<Vector2> mouse; // none until it is first seen
    Vector2 mouseMovement, scroll;
    bool cursorVisible = true;
    bool typing = false;
};

State& state() {
    static auto* state = new State; // never deleted: static objects may still use it after main
    return *state;
}

bool Contains(const std::vector<KeyCode>& keys, KeyCode key) {
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

// Needs the mouse buttons to be the last values of KeyCode.
bool IsMouseButton(KeyCode key) { return key >= KeyCode::MouseLeft; }

bool MouseClicked() {
    return std::any_of(state().down.begin(), state().down.end(), IsMouseButton) ||
           std::any_of(state().up.begin(), state().up.end(), IsMouseButton);
}

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }

// Each tap needs to be close only to the one before. Taps on one spot at 0, 0.2 and 0.4 s count 1,
// 2 and 3, though the last comes 0.4 s after the first; one at 0.8 s counts 1 again.
int CountTap(const Vector2& position) {
    const double now = Time::exactRealNow();
    int count = 1;
    std::erase_if(state().taps, [&](const Tap& tap) {
        if (now - tap.time > TapInterval) return true;
        if (Vector2::Distance(tap.position, position) > TapRadius) return false;
        count = tap.count + 1;
        return true;
    });
    state().taps.push_back({position, now, count});
    return count;
}

void Begin(int finger, const Vector2& position) {
    Touch touch;
    touch.finger = finger;
    touch.position = position;
    touch.tapCount = CountTap(position);
    touch.changed = Time::exactRealNow();
    state().touches.push_back(touch);
}

void Change(Touch& touch, TouchPhase phase) {
    touch.phase = phase;
    const double now = Time::exactRealNow();
    // A second change at the same instant keeps the earlier duration instead of setting it to 0.
    if (touch.changed != now) touch.deltaTime = static_cast<float>(now - touch.changed);
    touch.changed = now;
}

// The functions whose names begin with Take return false if the input has to wait for the next frame.

bool TakeFinger(const Happening& happening) {
    std::vector<Touch>& touches = state().touches;
    const auto touch = std::find_if(touches.begin(), touches.end(),
                                    [&](const Touch& each) { return each.finger == happening.number; });
    // Without a known touch only Put counts. The rest, such as moves after the touch was cancelled
    // and removed, is dropped.
    if (touch == touches.end()) {
        if (happening.kind == Happening::Put) Begin(happening.number, happening.position);
        return true;
    }
    // A touch that is over stays in the list until the next frame begins. A new Put of the same
    // finger waits for that, and anything else is dropped.
    if (IsOver(*touch)) return happening.kind != Happening::Put;
    // The game must see the phase Began for one frame, so moves and lifts wait.
    if (touch->phase == TouchPhase::Began) return false;
    // Without the wait, a swipe that is faster than a slow frame would look like a tap.
    if (happening.kind == Happening::Lift && touch->phase == TouchPhase::Moved) return false;
    if (happening.kind == Happening::Lift || happening.kind == Happening::Cancel) {
        Change(*touch, happening.kind == Happening::Lift ? TouchPhase::Ended : TouchPhase::Canceled);
    } else if (happening.position != touch->position) {
        // Several moves in one frame add up: from 10 to 13 and on to 18 gives 8.
        touch->delta += happening.position - touch->position;
        touch->position = happening.position;
        Change(*touch, TouchPhase::Moved);
    }
    return true;
}

// While the player types, a frame takes any number of letters. On a slow device they would lag behind him otherwise.
bool IsTyped(KeyCode key) { return state().typing && !IsMouseButton(key); }

// A tap ends the typing before the field reads the letters of the same frame, so it has to wait for the next frame.
bool OvertakesLetters(const Happening& happening) {
    const bool begins = happening.kind == Happening::Put ||
                        (happening.kind == Happening::Press && IsMouseButton(static_cast<KeyCode>(happening.number)));
    return begins && state().typing && !state().strokes.empty();
}

bool TakePress(KeyCode key) {
    State& input = state();
    if (key == KeyCode::None) return true;
    // A repeat of a held key isn't a new press, but still adds a stroke below, so a held key can
    // repeat in a text field.
    if (!Contains(input.held, key)) {
        // If the key was released in this frame, the new press waits, or the game would find it
        // both up and held.
        if (Contains(input.up, key) && !IsTyped(key)) return false;
        input.held.push_back(key);
        input.down.push_back(key);
    }
    if (!IsMouseButton(key)) input.strokes.push_back({key, ""});
    return true;
}

bool TakeRelease(KeyCode key) {
    State& input = state();
    // Otherwise a short press would be over before the game saw the key held.
    if (Contains(input.down, key) && !IsTyped(key)) return false;
    // Without the wait, a drag that is faster than a slow frame would look like a click.
    if (IsMouseButton(key) && Contains(input.held, key) && input.mouseMovement != Vector2::Zero) return false;
    if (std::erase(input.held, key) > 0) input.up.push_back(key);
    return true;
}

bool TakeReleaseAll() {
    State& input = state();
    const auto began = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
    // Waits as a whole, before changing anything, so that no fresh press or touch is ended unseen.
    if (!input.down.empty() || std::any_of(input.touches.begin(), input.touches.end(), began)) return false;
    input.up.insert(input.up.end(), input.held.begin(), input.held.end());
    input.held.clear();
    for (Touch& touch : input.touches) {
        if (!IsOver(touch)) Change(touch, TouchPhase::Canceled);
    }
    return true;
}

bool Take(const Happening& happening) {
    State& input = state();
    if (OvertakesLetters(happening)) return false;
    switch (happening.kind) {
        case Happening::Press:
            return TakePress(static_cast<KeyCode>(happening.number));
        case Happening::Release:
            return TakeRelease(static_cast<KeyCode>(happening.number));
        case Happening::ReleaseAll:
            return TakeReleaseAll();
        case Happening::MouseMove:
            if (MouseClicked()) return false; // the click must be seen at the position where it happened
            // The first position gives no movement, because there is none to compare it with.
            if (input.mouse) input.mouseMovement += happening.position - *input.mouse;
            input.mouse = happening.position;
            return true;
        case Happening::Scroll:
            input.scroll += happening.position;
            return true;
        case Happening::Type:
            input.strokes.push_back({KeyCode::None, happening.text});
            return true;
        default:
            return TakeFinger(happening);
    }
}

void BeginFrame() {
    State& input = state();
    // Touches that are over were shown for a frame and go now; the others count as still until a
    // happening moves them.
    std::erase_if(input.touches, IsOver);
    for (Touch& touch : input.touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = Vector2::Zero;
    }
    input.down.clear();
    input.up.clear();
    input.strokes.clear();
    input.mouseMovement = input.scroll = Vector2::Zero;
    // Take acts on each happening as the search passes it, and the search stops at the first that
    // must wait. Later ones stay behind it, which keeps their order. If A is pressed and released
    // and then B pressed while nobody types, the first frame gets the press of A, the second the
    // other two. Take must not add to coming, since that would invalidate the iterators.
    input.coming.erase(input.coming.begin(), std::ranges::find_if_not(input.coming, Take));
}

void Await(Happening happening) {
    // Sets the stage with each happening, so BeginFrame need not be registered beforehand. The
    // happening itself waits for the next run.
    World::Current().SetStage(Stage::Arrivals, &BeginFrame);
    state().coming.push_back(std::move(happening));
}

} // namespace

const std::vector<Touch>& Input::touches() { return state().touches; }
bool Input::IsHeld(KeyCode key) { return Contains(state().held, key); }
bool Input::WentDown(KeyCode key) { return Contains(state().down, key); }
bool Input::WentUp(KeyCode key) { return Contains(state().up, key); }
const std::vector<KeyCode>& Input::releasedKeys() { return state().up; }
bool Input::anyHeld() { return !state().held.empty(); }
const std::vector<KeyStroke>& Input::strokes() { return state().strokes; }
bool Input::typing() { return state().typing; }
void Input::setTyping(bool typing) { state().typing = typing; }
Vector2 Input::mousePosition() { return state().mouse.value_or(Vector2::Zero); }
Vector2 Input::mouseMovement() { return state().mouseMovement; }
Vector2 Input::mouseScroll() { return state().scroll; }
bool Input::cursorVisible() { return state().cursorVisible; }
void Input::setCursorVisible(bool visible) { state().cursorVisible = visible; }

void Input::PutFinger(int finger, const Vector2& position) { Await({Happening::Put, finger, position, ""}); }
void Input::MoveFinger(int finger, const Vector2& position) { Await({Happening::Move, finger, position, ""}); }
void Input::LiftFinger(int finger) { Await({Happening::Lift, finger, {}, ""}); }
void Input::CancelFinger(int finger) { Await({Happening::Cancel, finger, {}, ""}); }
void Input::Press(KeyCode key) { Await({Happening::Press, static_cast<int>(key), {}, ""}); }
void Input::Release(KeyCode key) { Await({Happening::Release, static_cast<int>(key), {}, ""}); }
void Input::ReleaseAll() { Await({Happening::ReleaseAll, 0, {}, ""}); }
void Input::Type(const std::string& text) { Await({Happening::Type, 0, {}, text}); }
void Input::MoveMouse(const Vector2& position) { Await({Happening::MouseMove, 0, position, ""}); }
void Input::Scroll(const Vector2& turns) { Await({Happening::Scroll, 0, turns, ""}); }

} // namespace Engine
