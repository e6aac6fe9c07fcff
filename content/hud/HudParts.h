// The layers of the HUD, the place of each of its parts, and what the parts are built with.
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

// From back to front. Nothing on them is mirrored in any language: the thumbs know where things are.
struct HudLayers {
    Engine::Camera& camera;
    Game::BattleManager& director;

    Engine::Object& logic;   // for what has no picture and always runs
    Engine::Object& input;   // the same for what reads fingers: the director switches it on when the fight begins
    Engine::Object& pixels;  // the whole screen, a unit to a pixel: for what is placed by a camera
    Engine::Object& screen;  // the whole screen in design units: scopes, flashes, crosshairs
    Engine::Object& widgets; // within the margins: bars and buttons
    Engine::Object& signs;   // within the margins: hints, captions and banners
};

// Of canvases. The connection's cover and the fade lie before all of them.
namespace Order {
constexpr int Pixels = -3, Screen = -2, Widgets = -1, Signs = 0, Lessons = 1, PauseMenu = 10;
}

// On the layer of widgets. At 1280 units it is 1232 by 688.
namespace Places {
using namespace Widgets;
constexpr Spot TopRow{{}, Top(0, 84)};                     // commanders, clock and pause button
constexpr Spot OpponentEnergy{End(102, 166), Top(52, 26)}; // in the top row, below his health
constexpr Spot Crate{Start(0, 220), Top(108, 76)};         // the points towards the next one
constexpr Spot Accolades{End(0, 350), Top(108, 270)};
constexpr Spot CoverButton{End(44, 92), Bottom(226, 92)}; // with room for its wheel
constexpr Spot Units{Start(0, 350), Bottom(0, 174)};      // three cards over the energy
constexpr Spot Warcards{Middle(324), Bottom(4, 118)};
constexpr Spot Weapons{End(0, 324), Bottom(4, 190)}; // two by two
} // namespace Places

enum class Edge : uint8_t { Left, Right, Top, Bottom };

// A box that is on the screen only while the battle runs unpaused; else it waits beyond that edge.
Engine::Object& AddSliding(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Edge edge);

// Switches the object off now, and again so long after each time that it is switched on.
void ShowsFor(Engine::Object& object, float realSeconds = 2);

void AddCue(Engine::Object& object, std::string sound); // heard each time that it is switched on

// A JoyButton is heard when it is pressed, and refuses while `lock`, which may be none, lies over it.
void AddPressSound(Engine::Object& joyButton, Engine::Object* lock = nullptr);

} // namespace Olvex::Content::Huds
