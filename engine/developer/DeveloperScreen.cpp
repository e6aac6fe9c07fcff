/*
 * Once per layout stage, turns the frame's touches, mouse and keys into events, and calls the
 * developer step of the components in the world with each event, then with a paint event. Run
 * leads this through Pass, which sets up the shared State anew before each step: default settings,
 * the screen as the one open group, and the event placed for it. The drawing calls add shapes only
 * while painting, and each keeps the matrix, clip, color and depth of that moment. Run then sorts
 * them from back to front, and picture() turns them into a CanvasPicture on request.
 */
#include "engine/developer/DeveloperScreen.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasPen.h"
#include "engine/developer/DeveloperStyle.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

using Kind = DeveloperEvent::Kind;

constexpr double ClickTime = 0.3; // seconds between the clicks of a double click
constexpr float ClickDistance = 5;

struct Group {
    Vector2 origin;
    std::optional<Rect> clip; // pixels of the screen
};

// The settings that a step can change.
struct Settings {
    Color color = Color::White;
    bool enabled = true;
    int depth = 0;
    Ref<DeveloperSkin> skin;
    Matrix4 matrix = Matrix4::Identity;
    uint64_t controls = 0; // the number of the last control
};

struct State {
    DeveloperEvent* event = nullptr;
    Settings step;
    std::vector<Group> groups{Group()}; // the groups that have begun and not ended; the first one is the screen
    Vector2 mouse;                      // pixels of the screen from the top left
    Vector2 movement;

    std::optional<int> finger; // the finger that acts as the mouse
    int heldButton = -1;
    int clicks = 0;
    Vector2 clickedAt;
    double clickedTime = -ClickTime;

    std::vector<DeveloperShape> shapes;
    CanvasPicture picture;
    bool drawn = false; // whether `picture` shows the shapes
};

State& state() {
    static auto* state = new State; // never deleted: static objects may still use it after main
    return *state;
}

Settings& step() { return state().step; }
std::vector<Group>& groups() { return state().groups; }

// The origin is added first, so the matrix works in pixels of the screen, not of the group. With
// an origin of (100, 50) and a matrix that doubles, the point (10, 10) becomes (110, 60) and then
// (220, 120).
Matrix4 ToScreen() {
    const Vector2& origin = groups().back().origin;
    return step().matrix * Matrix4::Translation({origin.x, origin.y, 0});
}

// Must follow a change of the matrix or the groups, or controls would test the mouse against old
// coordinates.
void PlaceEvent() {
    if (!state().event) return;
    const Matrix4 fromScreen = ToScreen().AffineInverse();
    state().event->position = fromScreen.TransformPoint(Vector3(state().mouse)).xy();
    if (state().event->kind == Kind::Wheel) return;
    state().event->delta = fromScreen.TransformDirection({state().movement.x, state().movement.y, 0}).xy();
}

// The components share one copy of the event, so a later one sees `used` if an earlier one has set
// it.
void Pass(DeveloperEvent event) {
    event.shift = Input::IsHeld(KeyCode::LeftShift) || Input::IsHeld(KeyCode::RightShift);
    event.control = Input::IsHeld(KeyCode::LeftControl) || Input::IsHeld(KeyCode::RightControl);
    event.alt = Input::IsHeld(KeyCode::LeftAlt) || Input::IsHeld(KeyCode::RightAlt);
    const std::vector<Component*>& components = World::Current().TakersOf(ComponentType::Developer);
    const size_t count = components.size();
    for (size_t i = 0; i < count; ++i) {
        Component* component = components[i];
        if (!component) continue;
        step() = Settings();
        groups().resize(1);
        // The id fills the upper half and the count of controls the lower one: the third control
        // of component 5 gets 5 * 2^32 + 3 = 21474836483.
        step().controls = static_cast<uint64_t>(component->id()) << 32;
        state().event = &event;
        PlaceEvent();
        const auto run = [component] { component->DeveloperStep(); };
        Log::Contain("developer screen", component, run);
        state().event = nullptr;
    }
}

// ---- The frame's events ----

void MoveMouse(const Vector2& position) {
    const Vector2 before = state().mouse;
    // Input counts y from the bottom: with a height of 1080, 1000 becomes 80.
    state().mouse = {position.x, static_cast<float>(Display::height()) - position.y};
    state().movement = state().mouse - before;
}

void Move(const Vector2& position) {
    MoveMouse(position);
    if (state().movement == Vector2::Zero) return;
    DeveloperEvent event{.kind = state().heldButton < 0 ? Kind::MouseMove : Kind::MouseDrag};
    event.button = std::max(state().heldButton, 0);
    Pass(event);
    // Otherwise the presses, keys and painting that follow would report this movement again as
    // their delta.
    state().movement = Vector2::Zero;
}

void Press(int button) {
    State& all = state();
    const double now = Time::exactRealNow();
    // Compared with the previous press, not the first: presses at 1.0, 1.2 and 1.45 seconds on one
    // spot count 1, 2 and 3.
    const bool again =
        now - all.clickedTime <= ClickTime && Vector2::Distance(all.clickedAt, all.mouse) <= ClickDistance;
    all.clicks = again ? all.clicks + 1 : 1;
    all.clickedTime = now;
    all.clickedAt = all.mouse;
    all.heldButton = button;
    Pass({.kind = Kind::MouseDown, .button = button, .clicks = all.clicks});
    if (button == 1) Pass({.kind = Kind::ContextClick, .button = button});
}

void Release(int button) {
    state().heldButton = -1;
    Pass({.kind = Kind::MouseUp, .button = button, .clicks = state().clicks});
}

void TakeTouches() {
    for (const Touch& touch : Input::touches()) {
        if (touch.phase == TouchPhase::Began && !state().finger) {
            state().finger = touch.finger;
            MoveMouse(touch.position);
            state().movement = Vector2::Zero;
            Press(0);
        } else if (state().finger == touch.finger) {
            // Before the release, so that MouseUp comes at the finger's last place.
            Move(touch.position);
            if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) continue;
            state().finger.reset();
            Release(0);
        }
    }
}

void TakeMouse() {
    static Vector2 last; // fingers move State::mouse too; a mouse at rest must not move it back
    if (last != Input::mousePosition()) Move(last = Input::mousePosition());
    for (int button = 0; button < 3; ++button) {
        if (Input::WentDown(MouseButton(button))) Press(button);
        if (Input::WentUp(MouseButton(button))) Release(button);
    }
    if (Input::mouseScroll() != Vector2::Zero) Pass({.kind = Kind::Wheel, .delta = Input::mouseScroll()});
}

void TakeKeys() {
    for (const KeyStroke& stroke : Input::strokes()) {
        if (stroke.key != KeyCode::None) Pass({.kind = Kind::KeyDown, .key = stroke.key});
        // One stroke can give several events: first its key, then each character with `key` left
        // at None. TakeCharacter has to shorten `text`, or the loop would not end.
        for (std::string_view text = stroke.text; !text.empty();) {
            Pass({.kind = Kind::KeyDown, .character = TakeCharacter(text)});
        }
    }
    for (const KeyCode key : Input::releasedKeys()) {
        if (key < KeyCode::MouseLeft) Pass({.kind = Kind::KeyUp, .key = key});
    }
}

void Run() {
    State& all = state();
    all.shapes.clear();
    all.drawn = false;
    if (World::Current().TakersOf(ComponentType::Developer).empty()) {
        all.finger.reset(); // no component will hear of the finger's release
        all.heldButton = -1;
        return;
    }
    TakeTouches();
    TakeMouse();
    TakeKeys();
    Pass({.kind = Kind::Paint});
    // Higher depth first, then the order of the calls: depth 1, order 5 comes before depth 0,
    // order 2. No two shapes share an order, so std::sort need not be stable.
    const auto liesBehind = [](const DeveloperShape& a, const DeveloperShape& b) {
        return a.depth != b.depth ? a.depth > b.depth : a.order < b.order;
    };
    std::vector<DeveloperShape>& shapes = all.shapes;
    if (!std::is_sorted(shapes.begin(), shapes.end(), liesBehind)) std::sort(shapes.begin(), shapes.end(), liesBehind);
}

// Runs once if this file is linked, so that the stage is set in every program that draws here.
[[maybe_unused]] const bool staged = (World::Current().SetStage(Stage::Layout, &Run), true);

// The reference holds until the next Add, which may move the vector's contents. Callers check
// painting() first, or input events would leave shapes too.
DeveloperShape& Add(const Rect& place, const Color& color) {
    DeveloperShape& shape = state().shapes.emplace_back();
    shape.order = state().shapes.size();
    shape.place = place;
    shape.toScreen = ToScreen();
    shape.clip = groups().back().clip;
    shape.color = color * step().color;
    if (!step().enabled) shape.color.a *= 0.5f;
    shape.depth = step().depth;
    return shape;
}

} // namespace

DeveloperEvent* DeveloperScreen::event() { return state().event; }

bool DeveloperScreen::painting() { return state().event && state().event->kind == Kind::Paint; }

// The place is compared in the group's coordinates, the clip in pixels of the screen.
bool DeveloperScreen::IsOver(const Rect& place) {
    const std::optional<Rect>& clip = groups().back().clip;
    return state().event && place.Contains(state().event->position) && (!clip || clip->Contains(state().mouse));
}

// Numbers depend on the calls before: a step that skips a control for one event shifts the numbers
// of those after it.
uint64_t DeveloperScreen::TakeNumber() { return ++step().controls; }

size_t DeveloperScreen::groupCount() { return groups().size(); }

// ---- Settings ----

const Color& DeveloperScreen::color() { return step().color; }
void DeveloperScreen::setColor(const Color& color) { step().color = color; }
bool DeveloperScreen::enabled() { return step().enabled; }
void DeveloperScreen::setEnabled(bool enabled) { step().enabled = enabled; }
int DeveloperScreen::depth() { return step().depth; }
void DeveloperScreen::setDepth(int depth) { step().depth = depth; }

DeveloperSkin& DeveloperScreen::skin() {
    static DeveloperSkin common;
    return step().skin ? *step().skin : common;
}

void DeveloperScreen::setSkin(const Ref<DeveloperSkin>& skin) { step().skin = skin; }

const Matrix4& DeveloperScreen::matrix() { return step().matrix; }

// Groups that are already open keep the clip they began with.
void DeveloperScreen::setMatrix(const Matrix4& matrix) {
    step().matrix = matrix;
    PlaceEvent();
}

// Moves the point to zero, turns, and moves it back. The point includes the group's origin,
// because the matrix applies after that.
void DeveloperScreen::Turn(float degrees, const Vector2& about) {
    const Vector3 point(about + groups().back().origin);
    const Matrix4 turn = Matrix4::Placement(point, Quaternion::Euler(0, 0, degrees), Vector3::One);
    setMatrix(matrix() * turn * Matrix4::Translation(-point));
}

void DeveloperScreen::Scale(float factor, const Vector2& about) {
    const Vector3 point(about + groups().back().origin);
    const Matrix4 scale = Matrix4::Placement(point, Quaternion::Identity, {factor, factor, 1});
    setMatrix(matrix() * scale * Matrix4::Translation(-point));
}

// ---- Drawing ----

void DeveloperScreen::BeginGroup(const Rect& place, const Vector2& scroll) {
    const Group& outer = groups().back();
    // Needs the outer group still on top for ToScreen. The scroll moves the content but not the
    // clip: origin (100, 100), corner (20, 30) and scroll (0, 50) give (120, 80).
    groups().push_back({outer.origin + place.min() - scroll, CanvasPen::Clip(place, ToScreen(), outer.clip)});
    PlaceEvent();
}

void DeveloperScreen::EndGroup() {
    // The first group is the screen and has to stay, as groups().back() needs it.
    if (groups().size() == 1) throw InvalidOperation("no group has begun");
    groups().pop_back();
    PlaceEvent();
}

void DeveloperScreen::DrawColor(const Rect& place, const Color& color) {
    if (painting()) Add(place, color);
}

void DeveloperScreen::DrawTexture(const Rect& place, const Ref<Texture>& texture, Fit fit, bool blend, float aspect) {
    if (!texture || texture->height() == 0 || place.height <= 0) return;
    if (aspect <= 0) aspect = static_cast<float>(texture->width()) / static_cast<float>(texture->height());
    // A texture of 200 by 100 in a place of 100 by 100 gives 2, and `part` = (0.5, 1). Crop then
    // shows u from 0.25 to 0.75; Inside swaps the parts and draws 100 by 50 in the middle.
    const float wider = aspect * place.height / place.width; // ratio of the two aspects
    const Vector2 part(Math::Min(1, 1 / wider), Math::Min(1, wider));
    const auto inTheMiddle = [](const Rect& all, const Vector2& part) {
        const Vector2 size = Vector2::Scale(all.size(), part);
        return Rect(all.center() - size / 2, size);
    };
    const Rect whole(0, 0, 1, 1);
    if (fit == Fit::Inside) {
        DrawPart(inTheMiddle(place, {part.y, part.x}), texture, whole, blend);
    } else {
        DrawPart(place, texture, fit == Fit::Crop ? inTheMiddle(whole, part) : whole, blend);
    }
}

void DeveloperScreen::DrawPart(const Rect& place, const Ref<Texture>& texture, const Rect& uv, bool blend) {
    if (!painting() || !texture) return;
    DeveloperShape& shape = Add(place, Color::White);
    shape.texture = texture;
    shape.uv = uv;
    shape.solid = !blend;
}

void DeveloperScreen::DrawText(const Rect& place, std::string_view text, const DeveloperStyle& style,
                               const Color& color) {
    // A shape with an empty text would be drawn as a filled quad.
    if (!painting() || text.empty()) return;
    Add(place, color).Write(text, style);
}

const std::vector<DeveloperShape>& DeveloperScreen::shapes() { return state().shapes; }

// Built on the first call after Run, then reused; `version` rises with each rebuild, so a user can
// tell that the picture has changed.
const CanvasPicture& DeveloperScreen::picture() {
    State& all = state();
    if (!all.drawn) {
        CanvasPen pen(all.picture);
        for (const DeveloperShape& shape : all.shapes) shape.Draw(pen);
        ++all.picture.version;
        all.drawn = true;
    }
    return all.picture;
}

} // namespace Engine
