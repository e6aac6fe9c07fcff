// Buttons and tabs. Each has a name that says what it does.
#pragma once

#include <vector>

#include "content/widgets/Basics.h"
#include "content/widgets/Values.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/Toggle.h"

namespace Olvex::Content::Widgets {

enum class Tone : uint8_t {
    Go, // amber; one on a screen: the next step
    Buy,
    Plain,
    Quiet,
    Danger
};

// A press sinks it and darkens it at once; while it can't be used it is grey.
Engine::Button& AddButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                          TextStyle style = TextStyle::Button);
Engine::Button& AddIconButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone,
                              const Picture& icon);
Engine::Button& AddArrowButton(Engine::Object& parent, std::string name, const Spot& spot, Side towards);
Engine::Button& AddTileButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone,
                              const Picture& icon, std::string_view text); // the one above the other

// For what none of those shows: put it on the face, which sinks with the plate.
Engine::Button& AddBareButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone);
Engine::Object& FaceOf(Engine::Button& button);
TextLook TextOn(Tone tone, TextStyle style = TextStyle::Button);

struct PriceButton {
    Engine::Button& button;
    PriceTag& price;
};
// Without a text the price has all of it.
PriceButton AddPriceButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                           const Picture& currency, int64_t amount);

// What the player has of something, and the way to more: all of it is one button.
struct Purse {
    Engine::Button& button;
    Engine::Label& amount;
};
Purse AddPurse(Engine::Object& parent, std::string name, const Span& across, const Picture& icon,
               std::string_view amount);

struct TabTitle {
    std::string name;
    std::string text;
};
// Side by side; one is chosen, at first the first.
std::vector<Engine::Toggle*> AddTabs(Engine::Object& parent, const Spot& spot, const std::vector<TabTitle>& titles);

} // namespace Olvex::Content::Widgets
