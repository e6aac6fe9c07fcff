#include "engine/canvas/controls/Pointers.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Pointer.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/canvas/controls/Selection.h"
#include "engine/input/Input.h"
#include "engine/objects/TellComponents.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr float DragDistance = 0.01f; // of the screen's height; smaller movements don't begin a drag

struct Hand {
    Pointer pointer{Pointer::Mouse, {}, {}};
    bool drags = false;
    Ref<Object> over;
    Ref<Object> pressed;
    Ref<Object> dragged;
};

std::vector<Hand> fingers;
Hand mouse;

constexpr double Never = std::numeric_limits<double>::infinity();

// What has just appeared. Times are in seconds of real time.
struct Newcomer {
    Ref<Object> object;
    double since = Never; // set in the frame after its first one, when it can be seen
};
std::vector<Newcomer> newcomers;

// The place that was pressed last, and the control that lies there now.
struct {
    Vector2 position;
    double pressed = -Never;
    Ref<Object> control;
    double since = -Never;          // when it came there
    std::vector<Ref<Object>> known; // what costs something and has been bought there since he began to tap
} lastPlace;

// The nearest object, from the touched one upwards, that has such a component.
template <class Target>
Object* Find(const Graphic* touched) {
    for (Object* each = touched ? &touched->object() : nullptr; each; each = each->parent()) {
        for (Component* component : each->components()) {
            if (component->running() && dynamic_cast<Target*>(component)) return each;
        }
    }
    return nullptr;
}

template <class Target, class... Args>
void Tell(const Ref<Object>& object, void (Target::*report)(Args...), const std::type_identity_t<Args>&... args) {
    if (!object) return;
    TellComponents<Target>(*object, "pointer", Listeners::Running, [&](Target& target) { (target.*report)(args...); });
}

void PutOver(Hand& hand, Object* object) {
    if (hand.over == object) return;
    const Ref<Object> left = std::exchange(hand.over, object);
    Tell(left, &PressTarget::PointerLeft);
    Tell(hand.over, &PressTarget::PointerCame);
}

// ---- Presses that were meant for something else ----

// Seconds.
constexpr double Moment = 0.27;      // in which he notices what has come, and holds back his finger
constexpr double TimeToLook = 1.5;   // after which who still taps means it
constexpr double LongestPause = 0.6; // between two taps that belong together

double TimeSince(double moment) { return Time::exactRealNow() - moment; }

bool HasJustAppeared(const Object& object) {
    return std::ranges::any_of(newcomers, [&](const Newcomer& each) {
        return each.object && TimeSince(each.since) < Moment && object.IsBelow(*each.object);
    });
}

void Watch() {
    for (Newcomer& each : newcomers) each.since = std::min(each.since, Time::exactRealNow());
    if (TimeSince(lastPlace.pressed) > TimeToLook) return;
    Object* control = Find<Selectable>(Canvas::PickFromAll(lastPlace.position));
    if (lastPlace.control == control) return;
    lastPlace.control = control;
    lastPlace.since = Time::exactRealNow();
}

bool IsHeeded(const Graphic* touched) {
    if (!touched) return true;
    if (HasJustAppeared(touched->object())) return false;
    const Object* control = Find<Selectable>(touched);
    if (!control || !control->Find<Costly>()) return true;
    if (lastPlace.control != control || std::ranges::count(lastPlace.known, control, &Ref<Object>::get) > 0)
        return true;
    const bool goesOn = TimeSince(lastPlace.pressed) < LongestPause;
    return TimeSince(lastPlace.since) >= (goesOn ? TimeToLook : Moment);
}

void NotePlace(const Vector2& position, const Graphic* touched, bool isHeeded) {
    const double pause = TimeSince(lastPlace.pressed);
    // Who taps a page that can't be used now means what comes there, unless he only goes on tapping.
    if (touched && !CanvasGroup::IsInteractable(touched->object())) {
        if (pause < LongestPause) lastPlace.pressed = Time::exactRealNow();
        return;
    }
    Object* control = Find<Selectable>(touched);
    const bool isSame = lastPlace.control == control;
    const bool isCostly = control && control->Find<Costly>();
    if (!isSame) lastPlace.since = -Never;
    if (!isSame || pause > TimeToLook || (control && isHeeded && !isCostly)) lastPlace.known.clear();
    if (isHeeded && isCostly) lastPlace.known.push_back(control);
    lastPlace.position = position;
    lastPlace.control = control;
    // After a pause he has looked, and was only a moment too early. Then just a double tap still belongs to this one.
    lastPlace.pressed = Time::exactRealNow() - (!isHeeded && pause >= LongestPause ? LongestPause - Moment : 0);
}

// ---- What a hand does ----

void Press(Hand& hand) {
    Pointer& pointer = hand.pointer;
    pointer.start = pointer.position;
    const Graphic* touched = Canvas::PickFromAll(pointer.position);
    const bool isHeeded = IsHeeded(touched);
    NotePlace(pointer.position, touched, isHeeded);
    hand.drags = false;
    hand.dragged = Find<DragTarget>(touched);
    if (!isHeeded) {
        touched = nullptr;
        if (hand.dragged && hand.dragged->Find<Selectable>()) hand.dragged = nullptr; // a list can still be scrolled
    }
    hand.pressed = Find<PressTarget>(touched);
    const Ref<Object> control = Find<Selectable>(touched);
    PutOver(hand, hand.pressed.get());
    Selection::Press(control && control->Find<Selectable>()->usable() ? control.get() : nullptr);
    Tell(hand.dragged, &DragTarget::Caught, pointer);
    Tell(hand.pressed, &PressTarget::Pressed, pointer);
}

void Move(Hand& hand, const Vector2& position) {
    Pointer& pointer = hand.pointer;
    pointer.position = position;
    if (!hand.drags && hand.dragged) {
        const float distance = DragDistance * static_cast<float>(Display::height());
        hand.drags = Vector2::Distance(pointer.start, position) > distance;
        if (hand.drags) {
            if (hand.pressed != hand.dragged)
                Tell(std::exchange(hand.pressed, nullptr), &PressTarget::Released, pointer);
            Tell(hand.dragged, &DragTarget::DragBegan, pointer);
        }
    }
    if (hand.drags) {
        Tell(hand.dragged, &DragTarget::Dragged, pointer);
    } else {
        PutOver(hand, Find<PressTarget>(Canvas::PickFromAll(position)));
    }
}

void Lift(Hand& hand, bool canceled) {
    const Pointer pointer = hand.pointer;
    const Ref<Object> pressed = std::exchange(hand.pressed, nullptr);
    const Ref<Object> dragged = std::exchange(hand.dragged, nullptr);
    const bool drags = std::exchange(hand.drags, false);
    // The elements under the pointer may have changed since it last moved.
    PutOver(hand, Find<PressTarget>(Canvas::PickFromAll(pointer.position)));
    if (drags) Tell(dragged, &DragTarget::DragEnded, pointer);
    Tell(pressed, &PressTarget::Released, pointer);
    if (!drags && !canceled && pressed == hand.over) Tell(pressed, &PressTarget::Clicked, pointer);
}

void Follow(const Touch& touch) {
    auto finger = std::find_if(fingers.begin(), fingers.end(),
                               [&](const Hand& each) { return each.pointer.number == touch.finger; });
    if (touch.phase == TouchPhase::Began) {
        if (finger == fingers.end()) finger = fingers.emplace(finger);
        finger->pointer = {touch.finger, touch.position, touch.position};
        Press(*finger);
    } else if (finger != fingers.end()) {
        if (touch.position != finger->pointer.position) Move(*finger, touch.position);
        if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) return;
        Lift(*finger, touch.phase == TouchPhase::Canceled);
        PutOver(*finger, nullptr);
        fingers.erase(finger);
    }
}

void FollowMouse() {
    if (mouse.pointer.position != Input::mousePosition()) Move(mouse, Input::mousePosition());
    if (Input::WentDown(KeyCode::MouseLeft)) Press(mouse);
    if (Input::WentUp(KeyCode::MouseLeft)) Lift(mouse, false);
    const Vector2 turns = Input::mouseScroll();
    if (turns == Vector2::Zero) return;
    const Ref<Object> scrolled = Find<WheelTarget>(Canvas::PickFromAll(mouse.pointer.position));
    Tell(scrolled, &WheelTarget::WheelTurned, turns);
}

} // namespace

void Pointers::Run() {
    Watch();
    for (const Touch& touch : Input::touches()) Follow(touch);
    FollowMouse();
}

void Pointers::Introduce(Object& object) {
    std::erase_if(newcomers, [&](const Newcomer& each) { return !each.object || each.object == &object; });
    newcomers.push_back({&object});
}

bool Pointers::WouldHeed(const Vector2& position) { return IsHeeded(Canvas::PickFromAll(position)); }

} // namespace Engine
