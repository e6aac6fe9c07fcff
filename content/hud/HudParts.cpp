/*
 * Attaches small components to HUD objects that slide them away, switch them off after a while or
 * make a sound. They react to activation, to presses or to the progress of a slide, so the code
 * that shows an object needn't call them. A sliding box starts invisible and is drawn once it
 * begins to come in.
 */
#include "content/hud/HudParts.h"

#include "content/sounds/Sounds.h"
#include "content/widgets/Sliding.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Routine.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/hud/frame/HudInOutItem.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Huds {

namespace {

constexpr float Clearance = 100; // added to the way out, for the widest margin and for parts that stick out

class Passing : public Component {
public:
    float seconds = 0;

    void Enabled() override { Start(Leave()); }

private:
    Routine Leave() {
        co_await RealSeconds(seconds);
        object().setActive(false);
    }
};

class Cue : public Component {
public:
    std::string sound;

    void Enabled() override { Framework::SoundManager::Play(Sounds::Of(sound)); }
};

class PressSound : public Component {
public:
    Ref<Object> lock;

    void Started() override { object().Need<JoyButton>().pressed.Add(this, &PressSound::OnPressed); }

private:
    using JoyButton = Framework::IO::JoyButton;

    void OnPressed(JoyButton&) { Framework::SoundManager::Play(lock && lock->active() ? "Failed" : "Click"); }
};

// Makes a box invisible while it is off the screen, so that it isn't drawn.
class UnseenWhileOut : public Component {
public:
    void LateStep() override {
        // A value of 1 is fully out. The comparison is exact, so the box is visible during the
        // whole slide in either direction.
        const bool isOut = object().Need<Framework::Fading>().alpha() == 1;
        object().Need<CanvasGroup>().setAlpha(isOut ? 0 : 1);
    }
};

// How far a box must move to clear its edge, with y upwards. Places::Units ends 350 units from the
// left, so its way is (-450, 0).
Vector2 WayOut(const Spot& spot, Edge edge) {
    switch (edge) {
        case Edge::Left:
            return {-spot.across.end - Clearance, 0};
        case Edge::Right:
            return {-spot.across.begin + Clearance, 0};
        case Edge::Top:
            return {0, spot.down.end + Clearance};
        case Edge::Bottom:
            break;
    }
    return {0, spot.down.begin - Clearance};
}

} // namespace

Object& AddSliding(Object& parent, std::string name, const Spot& spot, Edge edge) {
    Object& box = AddBox(parent, std::move(name), spot);
    AddSlide(box, WayOut(spot, edge));
    box.Add<Game::HudInOutItem>();
    // Hides the box until UnseenWhileOut makes its first step, so that it doesn't flash up.
    box.Add<CanvasGroup>().setAlpha(0);
    box.Add<UnseenWhileOut>();
    return box;
}

void ShowsFor(Object& object, float realSeconds) {
    // Comes first, so that adding Passing starts no wait while its time is still 0.
    object.setActive(false);
    object.Add<Passing>().seconds = realSeconds;
}

void AddCue(Object& object, std::string sound) {
    object.Add<Cue>([&](Cue& cue) { cue.sound = std::move(sound); });
}

void AddPressSound(Object& joyButton, Object* lock) { joyButton.Add<PressSound>().lock = lock; }

} // namespace Olvex::Content::Huds
