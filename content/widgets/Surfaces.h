// What other widgets stand on: pages, panels and dialogs.
#pragma once

#include "content/widgets/Basics.h"
#include "engine/canvas/controls/Button.h"

namespace Olvex::Content::Widgets {

// ---- The whole screen ----

Engine::Object& AddBackdrop(Engine::Object& canvas); // navy triangles

struct PageParts {
    Engine::Object& root; // comes in when it is switched on
    Engine::Object& body; // below the top bar, and within the margins
};
PageParts AddPage(Engine::Object& canvas, std::string name);

Engine::Object& AddTopBar(Engine::Object& canvas); // gives its inside, within the margins

// As far from the sides as the screen needs: further on those so wide that they may have a notch.
Engine::Object& AddWithinMargins(Engine::Object& screen, std::string name, const Span& down = Inside(Margin));

enum class DialogWidth { Narrow = 520, Wide = 800 };
struct DialogParts {
    Engine::Object& root; // shades all behind it, and comes in when it is switched on
    Engine::Object& body; // below the title, and within the padding
    Engine::Label& title;
    Engine::Button& close;
};
DialogParts AddDialog(Engine::Object& canvas, std::string name, std::string_view title, float bodyHeight,
                      DialogWidth width = DialogWidth::Narrow);

// ---- Parts of it ----

Engine::Object& AddPanel(Engine::Object& parent, std::string name, const Spot& spot);
Engine::Object& AddOfferPanel(Engine::Object& parent, std::string name, const Spot& spot);
Engine::Object& AddRow(Engine::Object& parent, std::string name, const Spot& spot, bool own = false); // the player's
Engine::Object& AddWell(Engine::Object& parent, const Spot& spot); // a darker place, for a value or two

// Behind a model, a badge or a reward.
Engine::Image& AddGlow(Engine::Object& parent, const Spot& spot, const Engine::Color& color);
Engine::Image& AddRays(Engine::Object& parent, const Spot& spot, const Engine::Color& color = Hue::Gold); // they turn

} // namespace Olvex::Content::Widgets
