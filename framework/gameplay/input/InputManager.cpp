/*
 * Each frame this copies fingers and mouse buttons into the touch slots, steps the gesture
 * detectors, then compares new key presses with the registered moves. The slots must be filled
 * first, since detectors query them in the same frame. Handlers may add or remove entries while a
 * loop runs, so the registers then only append or set to null; the next sorting erases. The static
 * methods work on the one instance that Created records and Destroyed clears.
 */
#include "framework/gameplay/input/InputManager.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/gameplay/input/Move.h"
#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

using Engine::Input;

namespace {

constexpr float TouchlessGap = 0.05f; // seconds without a finger after which all gestures are reset

} // namespace

template <class T>
void InputManager::Register<T>::Add(std::shared_ptr<T> entry) {
    entries.push_back(std::move(entry));
    needsSorting = true;
}

template <class T>
bool InputManager::Register<T>::Remove(const std::shared_ptr<T>& entry) {
    const auto found = std::ranges::find(entries, entry);
    // Removed entries are null too, so a null argument would otherwise match one of them and count
    // as removed.
    if (!entry || found == entries.end()) return false;
    *found = nullptr;
    needsSorting = true;
    return true;
}

template <class T>
void InputManager::Register<T>::Clear() {
    std::ranges::fill(entries, nullptr);
    needsSorting = true;
}

template <class T>
template <class Key>
void InputManager::Register<T>::SortByFalling(Key key) {
    // Nulls go first because the key is read from the entry itself. The sort is stable, so entries
    // with equal keys keep their order.
    std::erase(entries, nullptr);
    std::ranges::stable_sort(entries, std::greater(), [&](const std::shared_ptr<T>& entry) { return key(*entry); });
    needsSorting = false;
}

template <class T>
template <class Visit>
void InputManager::Register<T>::ForEach(size_t count, Visit visit) {
    // Goes by index, since an Add in a handler may reallocate the vector. What it appends lies
    // beyond count and isn't visited.
    for (size_t i = 0; i < count; ++i) {
        // A shared copy, since a handler may release the entry.
        if (const std::shared_ptr<T> entry = entries[i]) visit(*entry);
    }
}

// ---- Life ----

void InputManager::Created() {
    if (instance_) return object().Destroy();
    instance_ = this;
    DynamicBehaviour::Created();
    maxTouchesToProcess = std::max(maxTouchesToProcess, 1);
    *touchStates_ = std::vector<TouchState>(static_cast<size_t>(maxTouchesToProcess));
    int finger = 0;
    for (TouchState& slot : *touchStates_) slot.fingerId = finger++;
}

void InputManager::FrameStep() {
    CollectTouches();
    StepGestures();
    StepMoves();
    ResetGesturesAfterGap();
}

// Cancels all touches: otherwise a control would believe that its finger is still down and moving.
void InputManager::Disabled() {
    for (TouchState& slot : *touchStates_) {
        if (!slot.isOver()) slot.phase = Engine::TouchPhase::Canceled;
        slot.deltaPosition = Engine::Vector2::Zero;
    }
}

void InputManager::Destroyed() {
    DynamicBehaviour::Destroyed();
    // A rejected second instance ends here, so that it doesn't unregister the first.
    if (instance_ != this) return;
    ResetGestures(); // the detectors' owners may live longer than the slots
    instance_ = nullptr;
}

// ---- Touches ----

void InputManager::CollectTouches() {
    if (simulateTouchByMouse) {
        for (TouchState& slot : *touchStates_) slot.UpdateFromMouse();
    }
    // Real touches overwrite what the mouse wrote. After the last finger has lifted, the slots are
    // reset in two more frames (resetsLeft_ goes 2, 1, 0); from the third on the method returns
    // here and the mouse's values survive.
    const std::vector<Engine::Touch>& touches = Input::touches();
    if (touches.empty() && resetsLeft_ == 0) return;
    resetsLeft_ = touches.empty() ? resetsLeft_ - 1 : 2;
    for (TouchState& slot : *touchStates_) {
        const auto touch = std::ranges::find(touches, slot.fingerId, &Engine::Touch::finger);
        if (touch == touches.end()) {
            slot.Reset();
        } else {
            slot.Update(*touch);
        }
    }
}

TouchQuery InputManager::GetFreeTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame,
                                        std::span<const Engine::Rect> excludes) {
    // The query only points at the slots and at excludes, so the caller's rectangles must outlive
    // the loop over it.
    return {.slots = *touchStates_, .phase = phase, .boundaryFrame = boundaryFrame, .excludes = excludes};
}

TouchQuery InputManager::GetTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame) {
    return {.slots = *touchStates_, .phase = phase, .boundaryFrame = boundaryFrame, .onlyFree = false};
}

// ---- Gestures ----

void InputManager::Add(std::shared_ptr<GestureDetector> detector) {
    if (instance_) instance_->detectors_->Add(std::move(detector));
}

bool InputManager::Remove(const std::shared_ptr<GestureDetector>& detector) {
    if (!instance_ || !instance_->detectors_->Remove(detector)) return false;
    detector->Reset();
    return true;
}

void InputManager::RemoveAllGestures() {
    if (!instance_) return;
    // Must come before Clear, which leaves only nulls that the reset would skip.
    instance_->ResetGestures();
    instance_->detectors_->Clear();
}

// Gestures in progress are updated first. One that ends may start again in the second pass.
void InputManager::StepGestures() {
    if (detectors_->needsSorting) detectors_->SortByFalling([](const GestureDetector& each) { return each.priority; });
    const size_t count = detectors_->entries.size();
    for (const bool underWay : {true, false}) {
        detectors_->ForEach(count, [&](GestureDetector& detector) {
            const bool detecting = detector.lastReslut() == GestureDetectionResult::Detecting;
            if (detector.isEnabled() && detecting == underWay) Step(detector);
        });
    }
}

void InputManager::Step(GestureDetector& detector) {
    using enum GestureDetectionResult;
    GestureDetectionResult result = Failed;
    try {
        result = detector.Update(*this);
    } catch (const std::exception& failure) { // thrown by a handler; the gesture is reset and releases its fingers
        Engine::Log::Exception(failure, "a gesture", this);
    }
    // Must come before Reset, which lets go of the fingers that are to be used up.
    if (result == Detected && detector.useTouchesOnDetected) detector.UseTouches();
    if (result == Detected || result == Failed) detector.Reset();
    detector.lastReslut_ = result == Detecting ? Detecting : None;
}

void InputManager::ResetGesturesAfterGap() {
    if (!Input::touches().empty()) {
        gesturesAreReset_ = false;
        return;
    }
    // One reset is enough for each spell without fingers; the next finger clears the flag above.
    if (gesturesAreReset_) return;
    if (!gapWatch_.isEnabled()) return gapWatch_.Begin(TouchlessGap);
    if (!gapWatch_.isOver()) return;
    gapWatch_.End();
    gesturesAreReset_ = true;
    ResetGestures();
}

void InputManager::ResetGestures() {
    detectors_->ForEach(detectors_->entries.size(), [](GestureDetector& detector) { detector.Reset(); });
}

// ---- Moves ----

void InputManager::Add(std::shared_ptr<Move> move) {
    if (instance_) instance_->moves_->Add(std::move(move));
}

bool InputManager::Remove(const std::shared_ptr<Move>& move) { return instance_ && instance_->moves_->Remove(move); }

void InputManager::RemoveAllMoves() {
    if (instance_) instance_->moves_->Clear();
}

std::shared_ptr<InputButton> InputManager::CreateButton(std::string name, std::vector<Engine::KeyCode> keys) {
    auto button = std::make_shared<InputButton>(std::move(name), std::move(keys));
    Add(button);
    return button;
}

void InputManager::Add(std::shared_ptr<InputButton> button) {
    if (instance_ && button) instance_->buttons_->push_back(std::move(button));
}

void InputManager::StepMoves() {
    if (moves_->needsSorting) {
        // Longest first, so that a full combination wins over a shorter one that is its ending.
        // Lengths are read only here, so a sequence must keep its length once added.
        moves_->SortByFalling([](const Move& each) { return each.sequence.size(); });
        longestMove_ = moves_->entries.empty() ? 0 : moves_->entries.front()->sequence.size();
    }
    if (moves_->entries.empty() || !BufferPresses()) return;
    moves_->ForEach(moves_->entries.size(), [&](Move& move) {
        if (move.sequence.size() > presses_.size()) return;
        // Compares from the newest press backwards: the presses 1, 2, 4 match the sequence 2, 4
        // but not 1, 2.
        if (!std::equal(move.sequence.rbegin(), move.sequence.rend(), presses_.rbegin())) return;
        // Emptying the buffer also keeps shorter moves later in this loop from matching the same
        // presses. A sub move leaves them, so that a longer combination can still grow from them.
        if (!move.isSubMove) presses_.clear();
        move.perform(move);
    });
}

bool InputManager::BufferPresses() {
    const double now = Engine::Time::exactNow();
    if (now - lastPressTime_ > bufferTimeOut) presses_.clear();

    // Measured from the first press of the last entry, since merging doesn't change
    // lastPressTime_. With 0.1, presses at 0, 0.06 and 0.12 seconds give two entries: the third
    // comes too late to join.
    bool merge = !presses_.empty() && now - lastPressTime_ < mergeInputTime;
    int pressed = 0;
    for (const std::shared_ptr<InputButton>& button : *buttons_) {
        if (!button->isPressed()) continue;
        pressed |= button->value();
        // This only separates the frame from the entry before; buttons that go down in the same
        // frame still share one entry.
        if (button->isDirection) merge = false;
    }
    if (pressed == 0) return false;

    if (merge) {
        presses_.back() |= pressed;
    } else {
        // The oldest entries then fall out: if the longest move has 3, pressing 8 after 1, 2, 4
        // leaves 2, 4, 8.
        presses_.push_back(pressed);
        while (presses_.size() > longestMove_) presses_.erase(presses_.begin());
        lastPressTime_ = now;
    }
    return true;
}

} // namespace Olvex::Framework::IO
