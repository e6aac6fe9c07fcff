// The backgrounds of other widgets: pages, panels and dialogs.
#pragma once

#include "content/widgets/Basics.h"
#include "engine/canvas/controls/Button.h"

namespace Olvex::Content::Widgets {

// ---- The whole screen ----

Engine::Object& AddBackdrop(Engine::Object& canvas); // a pattern of dark blue triangles

struct PageParts {
    Engine::Object& root; // animated when it is activated
    Engine::Object& body; // the area below the top bar, within the margins
};
PageParts AddPage(Engine::Object& canvas, std::string name);

Engine::Object& AddTopBar(Engine::Object& canvas); // returns the area within its margins

// A box that keeps a distance from the sides of the screen. The distance is larger on very wide screens, since those
// may have a notch.
Engine::Object& AddWithinMargins(Engine::Object& screen, std::string name, const Span& down = Inside(Margin));

enum class DialogWidth { Narrow = 520, Wide = 800 };
struct DialogParts {
    Engine::Object& root; // darkens everything behind it; animated when it is activated
    Engine::Object& body; // the area below the title, within the padding
    Engine::Label& title;
    Engine::Button& close;
};
DialogParts AddDialog(Engine::Object& canvas, std::string name, std::string_view title, float bodyHeight,
                      DialogWidth width = DialogWidth::Narrow);

// ---- Areas of a page ----

Engine::Object& AddPanel(Engine::Object& parent, std::string name, const Spot& spot);
Engine::Object& AddOfferPanel(Engine::Object& parent, std::string name, const Spot& spot);
// A row of a list. `own` marks the player's own row.
Engine::Object& AddRow(Engine::Object& parent, std::string name, const Spot& spot, bool own = false);
Engine::Object& AddWell(Engine::Object& parent, const Spot& spot); // a dark area for a few values
// A dark area for a price on a coloured button, where red couldn't be read.
Engine::Object& AddPricePlate(Engine::Object& face, const Spot& spot);

// A light behind a model, a badge or a reward.
Engine::Image& AddGlow(Engine::Object& parent, const Spot& spot, const Engine::Color& color);
Engine::Image& AddRays(Engine::Object& parent, const Spot& spot, const Engine::Color& color = Hue::Gold); // turning

} // namespace Olvex::Content::Widgets
