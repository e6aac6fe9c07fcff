// Buttons and tabs. Their names tell what they do.
#pragma once

#include <vector>

#include "content/widgets/Basics.h"
#include "content/widgets/Values.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/Toggle.h"

namespace Olvex::Content::Widgets {

enum class Tone : uint8_t {
    Go, // amber; for the next step, only once on each screen
    Buy,
    Plain,
    Quiet,
    Danger
};

// While pressed, the button is lower and darker. While it can't be used, it is grey.
Engine::Button& AddButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                          TextStyle style = TextStyle::Button);
Engine::Button& AddIconButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone,
                              const Picture& icon);
Engine::Button& AddArrowButton(Engine::Object& parent, std::string name, const Spot& spot, Side towards);
Engine::Button& AddTileButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone,
                              const Picture& icon, std::string_view text); // icon above text

// A button for other contents: add them to FaceOf, which moves down with the pressed button.
Engine::Button& AddBareButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone);
Engine::Object& FaceOf(Engine::Button& button);
TextLook TextOn(Tone tone, TextStyle style = TextStyle::Button);

struct PriceButton {
    Engine::Button& button;
    PriceTag& price;
};
// Without a text, the price fills the whole button.
PriceButton AddPriceButton(Engine::Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                           const Picture& currency, int64_t amount);

// Shows how much the player has of a currency. A tap on it leads to where he can get more.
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
// A row of tabs. One is always selected, the first one at the beginning.
std::vector<Engine::Toggle*> AddTabs(Engine::Object& parent, const Spot& spot, const std::vector<TabTitle>& titles);

} // namespace Olvex::Content::Widgets
