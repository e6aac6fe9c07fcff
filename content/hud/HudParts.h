// The layers of the HUD, the places of its parts, and helpers to build them.
#pragma once

#include "content/widgets/Basics.h"

namespace Engine {
class Camera;
}
namespace Olvex::Framework {
class InOutTransform;
}
namespace Olvex::Game {
class BattleManager;
}

namespace Olvex::Content::Huds {

// The canvases from back to front. They are not mirrored for languages that are read from right to left, since players
// know the places of the controls by heart.
struct HudLayers {
    Engine::Camera& camera;
    Game::BattleManager& director;

    Engine::Object& logic;   // for components without a picture that always run
    Engine::Object& input;   // for components that read touches; the BattleManager activates it when the fight begins
    Engine::Object& pixels;  // the whole screen in pixels, for what is placed by a camera
    Engine::Object& screen;  // the whole screen in design units, for scopes, flashes and crosshairs
    Engine::Object& widgets; // within the margins, for bars and buttons
    Engine::Object& signs;   // within the margins, for hints, captions and banners
};

// The order of the canvases. The cover for a lost connection and the fade are in front of all of them.
namespace Order {
constexpr int Pixels = -3, Screen = -2, Widgets = -1, Signs = 0, Lessons = 1, PauseMenu = 10;
}

// Places on the layer `widgets`. On a screen of 1280 units it measures 1232 by 688.
namespace Places {
using namespace Widgets;
constexpr Spot TopRow{{}, Top(0, 84)};                     // commanders, clock and pause button
constexpr Spot OpponentEnergy{End(102, 166), Top(52, 26)}; // below the opponent's health in the top row
constexpr Spot Crate{Start(0, 220), Top(108, 76)};         // the player's points, and the way to his next crate
constexpr Spot Accolades{End(0, 350), Top(108, 270)};
constexpr Spot CoverButton{End(44, 92), Bottom(226, 92)}; // leaves room for its wheel
constexpr Spot Units{Start(0, 350), Bottom(0, 174)};      // three cards above the energy
constexpr Spot Warcards{Middle(324), Bottom(4, 118)};
constexpr Spot Weapons{End(0, 324), Bottom(4, 190)}; // two rows of two
} // namespace Places

enum class Edge : uint8_t { Left, Right, Top, Bottom };

// Adds a box that is only on the screen while the battle runs. During a pause, and before and after the battle, it
// slides out over the given edge. All that tells of the fight belongs into one, or it would hang over the fallen
// commander.
Engine::Object& AddSliding(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Edge edge);

// Deactivates the object now, and again `realSeconds` after each activation.
void ShowsFor(Engine::Object& object, float realSeconds = 2);

void AddCue(Engine::Object& object, std::string sound); // plays the sound whenever the object is activated

// Plays a sound when a JoyButton is pressed: that of a refusal while `lock` is active. There may be no lock.
void AddPressSound(Engine::Object& joyButton, Engine::Object* lock = nullptr);

} // namespace Olvex::Content::Huds
