#include "tests/player/Player.h"

#include <filesystem>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/picture/MovieScreen.h"
#include "engine/picture/materials/PictureFile.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/text/Localization.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "tests/player/Sight.h"

using namespace Engine;

namespace Olvex::Testing {

namespace {

constexpr float LeastOpacity = 0.5f;      // a control that is more transparent can't be tapped
constexpr double SearchAfter = 1;         // after so many seconds without such a control, he looks for it in the lists
constexpr double RestBeforeLifting = 0.8; // in seconds; after a shorter rest the list would go on moving
constexpr float StrokeShare = 0.4f; // a stroke goes so far to either side of the list's middle, as a part of its size
constexpr int StrokeFrames = 6;
constexpr int StillFrames = 3; // so many equal frames in a row mean that the screen is at rest

const char* PictureFolder() { return std::getenv("OLVEX_PICTURES"); }

bool IsNamed(const Object& object, std::string_view path) {
    if (object.name == path) return true;
    if (!path.ends_with("/" + object.name)) return false;
    path.remove_suffix(object.name.size() + 1);
    for (const Object* above = object.parent(); above; above = above->parent()) {
        if (IsNamed(*above, path)) return true;
    }
    return false;
}

// Shaped Persian text is kept from left to right, so its first words come last. A label wraps it so that the first
// words are in the first line. So the lines are also compared in reverse order.
bool Says(const Label& label, std::string_view text) {
    std::vector<std::string> lines = Split(TextOf(label), "\n");
    std::ranges::reverse(lines);
    return label.text() == text || TextOf(label) == text || Join(lines, " ") == text;
}

std::vector<Selectable*> ControlsCalled(std::string_view name) {
    std::vector<Selectable*> controls = Shown<Selectable>();
    std::erase_if(controls, [&](const Selectable* control) {
        const auto showsIt = [&](const Label* label) {
            return label->running() && Says(*label, name) && label->object().FindAbove<Selectable>() == control;
        };
        return !IsNamed(control->object(), name) &&
               std::ranges::none_of(control->object().FindAllBelow<Label>(), showsIt);
    });
    return controls;
}

Vector2 MiddleOf(const Component& component) { return AreaOf(component.object()).center(); }

bool IsForemost(const ScrollView& list) {
    const Graphic* foremost = Canvas::PickFromAll(MiddleOf(list));
    return list.content && foremost && foremost->object().IsBelow(list.object());
}

// The list that must be scrolled before the control's middle can be seen; null if there is none.
const ScrollView* ListThatHides(const Selectable& control) {
    const auto* list = control.object().FindAbove<ScrollView>();
    return list && !AreaOf(list->object()).Contains(MiddleOf(control)) ? list : nullptr;
}

// An empty text if the control can be tapped.
std::string ObstacleTo(const Selectable& control) {
    if (!control.usable()) return "can't be used";
    if (OpacityOf(control.object()) < LeastOpacity) return "is transparent";
    if (ListThatHides(control)) return "is out of its list's view";
    if (!Display::area().Contains(MiddleOf(control))) return "is outside the screen";
    const Graphic* foremost = Canvas::PickFromAll(MiddleOf(control));
    if (!foremost) return "catches no touches";
    if (foremost->object().FindAbove<Selectable>() != &control) return "is covered by " + PathOf(foremost->object());
    return Pointers::WouldHeed(MiddleOf(control)) ? "" : "has only just come there";
}

// The positions and opacities of the components. If they are the same in the next frame, nothing moves.
template <class T>
std::vector<std::pair<Rect, float>> Poses(const std::vector<T*>& components) {
    std::vector<std::pair<Rect, float>> poses;
    for (const T* each : components) poses.emplace_back(AreaOf(each->object()), OpacityOf(each->object()));
    return poses;
}

[[noreturn]] void GiveUp(std::string why) {
    why += "\nControls on the screen:";
    for (const Selectable* each : Shown<Selectable>()) why += "\n  " + PathOf(each->object()) + " " + ObstacleTo(*each);
    why += "\nTexts:";
    for (const Label* each : Shown<Label>()) {
        if (IsLegible(*each)) why += " \"" + TextOf(*each) + "\"";
    }
    throw Stuck(why);
}

std::string Account(const std::vector<Selectable*>& controls) {
    std::string account;
    for (const Selectable* each : controls) {
        const std::string obstacle = ObstacleTo(*each);
        account += "\n  " + PathOf(each->object()) + " " + (obstacle.empty() ? "does not come to rest" : obstacle);
    }
    return controls.empty() ? " there is none" : account;
}

} // namespace

Player::Player(Hand hand) : hand(hand) {}

Player::~Player() {
    ReadLog();
    for (const std::string& part : expectedErrors_) ADD_FAILURE() << "No error in the log had \"" << part << "\"";
}

// ---- Controls ----

void Player::Tap(std::string_view control) {
    const std::string name(control); // a copy, see Reach
    const Vector2 point = Reach(name);
    if (beforeTap) beforeTap(name);
    TapAt(point);
}

void Player::Swipe(std::string_view control, const Vector2& way) {
    const Vector2 middle = Reach(control);
    Swipe(middle, middle + way);
}

Vector2 Player::Reach(std::string_view name) {
    const std::string control(name); // a copy: the text behind `name` may be destroyed if the language changes
    std::vector<std::pair<Rect, float>> before;
    bool searched = false;
    for (double waited = 0; waited < patience; waited += frameSeconds) {
        const std::vector<Selectable*> called = ControlsCalled(control);
        std::vector<Selectable*> free = called;
        std::erase_if(free, [](const Selectable* each) { return !ObstacleTo(*each).empty(); });
        const bool rests = std::exchange(before, Poses(called)) == Poses(called);
        if (rests && free.size() > 1) GiveUp("More than one control is called \"" + control + "\"");
        if (rests && free.size() == 1) return MiddleOf(*free[0]);

        const auto hidden = std::ranges::find_if(called, [](const Selectable* each) {
            return each->usable() && ListThatHides(*each) && IsForemost(*ListThatHides(*each));
        });
        if (rests && hidden != called.end()) {
            const ScrollView& list = *ListThatHides(**hidden);
            Scroll(list, MiddleOf(list) - MiddleOf(**hidden));
        } else if (called.empty() && waited >= SearchAfter && !searched) {
            searched = SearchLists(control);
        }
        Frame();
    }
    GiveUp("Can't tap \"" + control + "\":" + Account(ControlsCalled(control)));
}

bool Player::Scroll(const ScrollView& list, const Vector2& way) {
    const Ref<CanvasRect> content = list.content;
    const Rect view = AreaOf(list.object()), before = AreaOf(content->object());
    const int axis = before.height > view.height + 1 ? 1 : 0;
    Vector2 half;
    half[axis] = std::copysign(view.size()[axis] * StrokeShare, way[axis]);
    Drag(view.center() - half, view.center() + half);
    return content && content->running() && (MiddleOf(*content) - before.center()).length() > 1;
}

// Scrolls through the lists, because long lists make their rows only when they come into view. False if there is no
// list.
bool Player::SearchLists(std::string_view control) {
    std::vector<Ref<ScrollView>> lists;
    for (ScrollView* list : Shown<ScrollView>()) {
        if (IsForemost(*list)) lists.emplace_back(list);
    }
    for (const Ref<ScrollView>& list : lists) {
        for (const Vector2& way : {Vector2(-1, 1), Vector2(1, -1)}) { // first to the end, then to the start
            while (list && list->running() && ControlsCalled(control).empty() && Scroll(*list, way)) {
            }
        }
    }
    return !lists.empty();
}

// ---- His hand ----

void Player::TapAt(const Vector2& point) { HoldAt(point, 0); }

void Player::HoldAt(const Vector2& point, double seconds) {
    Down(point);
    Wait(seconds);
    Up();
}

void Player::Swipe(const Vector2& from, const Vector2& to) { Stroke(from, to, 0); }
void Player::Drag(const Vector2& from, const Vector2& to) { Stroke(from, to, RestBeforeLifting); }

void Player::Stroke(const Vector2& from, const Vector2& to, double rest) {
    Down(from);
    for (int frame = 1; frame <= StrokeFrames; ++frame) {
        const Vector2 point = Vector2::Lerp(from, to, static_cast<float>(frame) / StrokeFrames);
        hand == Hand::Finger ? Input::MoveFinger(0, point) : Input::MoveMouse(point);
        Frame();
    }
    Wait(rest);
    Up();
}

void Player::Down(const Vector2& point) {
    if (hand == Hand::Finger) {
        Input::PutFinger(0, point);
    } else {
        Input::MoveMouse(point);
        Input::Press(KeyCode::MouseLeft);
    }
    Frame();
}

void Player::Up() {
    hand == Hand::Finger ? Input::LiftFinger(0) : Input::Release(KeyCode::MouseLeft);
    Frame();
}

void Player::Type(const std::string& text) {
    WaitUntil(&Input::typing, "a field takes a text");
    Input::Press(KeyCode::A); // as with a real keyboard, the key is pressed before its letter arrives
    Input::Type(text);
    Frame();
    Input::Release(KeyCode::A);
    Press(KeyCode::Return);
}

void Player::PressBack() { Press(KeyCode::Escape); }

void Player::Press(KeyCode key) {
    Input::Press(key);
    Frame();
    Input::Release(key);
    Frame();
}

// ---- Seeing ----

bool Player::Sees(std::string_view nameOrText) const {
    const auto isNamed = [&](const CanvasRect* rect) {
        const Object& object = rect->object();
        return IsNamed(object, nameOrText) && Unmasked(object, AreaOf(object)).Overlaps(Display::area()) &&
               !IsThin(Unmasked(object, AreaOf(object)));
    };
    const auto says = [&](const Label* label) { return Says(*label, nameOrText) && IsLegible(*label); };
    return std::ranges::any_of(Shown<CanvasRect>(), isNamed) || std::ranges::any_of(Shown<Label>(), says);
}

bool Player::CanTap(std::string_view control) const {
    return std::ranges::any_of(ControlsCalled(control),
                               [](const Selectable* each) { return ObstacleTo(*each).empty(); });
}

std::optional<Vector2> Player::Find(std::string_view name) const {
    for (const Canvas* canvas : Canvas::all()) {
        for (const CanvasRect* rect : canvas->object().FindAllBelow<CanvasRect>()) {
            if (!IsNamed(rect->object(), name) || OpacityOf(rect->object()) == 0) continue;
            if (Display::area().Contains(MiddleOf(*rect))) return MiddleOf(*rect);
        }
    }
    return {};
}

std::string Player::Read(std::string_view name) {
    std::vector<CanvasRect*> named;
    const auto isAlone = [&] {
        named = Shown<CanvasRect>();
        std::erase_if(named, [&](const CanvasRect* each) { return !IsNamed(each->object(), name); });
        return named.size() == 1;
    };
    WaitUntil(isAlone, "just one thing is called \"" + std::string(name) + "\"");
    std::vector<std::string> texts;
    for (const Label* label : Shown<Label>()) {
        if (label->object().IsBelow(named[0]->object()) && IsLegible(*label)) texts.push_back(TextOf(*label));
    }
    return Join(texts, "\n");
}

void Player::Look(const std::string& name) {
    Check(name);
    if (offScreen_) Photograph(name);
    if (beforeTap) beforeTap(name);
}

void Player::Check(const std::string& name) {
    WaitForRest();
    std::vector<Fault> faults = CheckScreen();
    missingKeys_.AddTo(faults);
    for (const Fault& fault : faults) ADD_FAILURE() << "Looking at " << name << ": " << fault.ToString();
}

// Some things never stop moving, for example a pulsing hint. Then he looks at the screen when his patience ends.
void Player::WaitForRest() {
    const auto poses = [] { return std::pair(Poses(Shown<Label>()), Poses(Shown<Selectable>())); };
    int still = 0;
    for (double waited = 0; waited < patience && still < StillFrames; waited += frameSeconds) {
        const auto before = poses();
        Frame();
        const bool loads = std::ranges::any_of(Shown<Game::SoldierIconLoader>(), &Game::SoldierIconLoader::isLoading);
        still = !loads && poses() == before ? still + 1 : 0;
    }
}

void Player::Photograph(const std::string& name) {
    GlPainter& painter = offScreen_->painter();
    painter.drawsScreen = true;
    if (MovieScreen::showing()) {
        MovieScreen::Draw();
    } else {
        World::Current().RunFrame(0); // no time passes, so the test runs the same with and without pictures
    }
    painter.drawsScreen = false;
    const int width = Display::width(), height = Display::height();
    std::vector<ByteColor> pixels(size_t(width) * size_t(height));
    painter.ReadScreen(pixels);

    const Framework::Language language = Framework::Localization::selectedLanguage();
    const testing::TestSuite* running = testing::UnitTest::GetInstance()->current_test_suite();
    const std::string suite = running ? Split(running->name(), "/").back() : program_invocation_short_name;
    const std::string folder = std::string(PictureFolder()) + "/" +
                               std::string(Framework::LanguageNames[static_cast<size_t>(language)]) + "/" +
                               std::to_string(width) + "x" + std::to_string(height);
    std::filesystem::create_directories(folder);
    Files::Write(folder + "/" + suite + "-" + name + ".png", PictureFile::EncodePng(pixels, width, height, false));
}

// ---- Time ----

void Player::Frame() {
    // Made here and not in the constructor: a test may fork in between, and a fork has none of the driver's threads.
    if (PictureFolder() && !offScreen_) {
        offScreen_ = std::make_unique<OffScreen>();
        offScreen_->painter().drawsScreen = false;
    }
    clock.Advance(frameSeconds);
    if (MovieScreen::showing()) return; // the game stands still during a film
    World::Current().RunFrame(frameSeconds);
    ReadLog();
    if (afterFrame) afterFrame();
}

void Player::Wait(double seconds) {
    for (long frames = std::lround(seconds / frameSeconds); frames > 0; --frames) Frame();
}

void Player::WaitUntil(const std::function<bool()>& holds, std::string_view what) {
    for (double waited = 0; !holds(); waited += frameSeconds) {
        if (waited >= patience) GiveUp("Waited in vain until " + std::string(what));
        Frame();
    }
}

// ---- The log ----

void Player::ExpectError(std::string part) { expectedErrors_.push_back(std::move(part)); }

void Player::ReadLog() {
    for (const LogEntry& entry : Log::recent()) {
        if (entry.kind == LogKind::Plain || (entry.kind == LogKind::Warning && !mindsWarnings)) continue;
        const auto expected = std::ranges::find_if(
            expectedErrors_, [&](const std::string& part) { return entry.message.find(part) != std::string::npos; });
        if (expected == expectedErrors_.end()) {
            ADD_FAILURE() << "In the log: " << entry.message << "\n" << entry.stack;
        } else {
            expectedErrors_.erase(expected);
        }
    }
    Log::Forget();
}

} // namespace Olvex::Testing
