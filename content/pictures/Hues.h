// The colours of the screens.
#pragma once

#include "content/models/Paint.h"

namespace Olvex::Content::Hue {

// The background colours, from dark to light.
constexpr Engine::Color Ink = Paint(0x0a1222); // the outline of everything
constexpr Engine::Color Night = Paint(0x101d36);
constexpr Engine::Color Panel = Paint(0x1a2d50);
constexpr Engine::Color Raised = Paint(0x284373);
constexpr Engine::Color Line = Paint(0x41649e);
constexpr Engine::Color Muted = Paint(0xa3b9da); // for less important texts
constexpr Engine::Color White = Paint(0xffffff);

constexpr Engine::Color Chosen = Paint(0x00e1ff);
constexpr Engine::Color OwnRow = Paint(0x1d5aa8);
constexpr Engine::Color Offer = Paint(0x6b32b8);
constexpr Engine::Color Power = Paint(0x04ece5);
constexpr Engine::Color Gain = Paint(0x47ff85);
constexpr Engine::Color TooDear = Paint(0xff5252);

// The colours of buttons.
constexpr Engine::Color Go = Paint(0xffb81f); // the next step; only once on each screen
constexpr Engine::Color Buy = Paint(0x35c24d);
constexpr Engine::Color Plain = Paint(0x2b86f0);
constexpr Engine::Color Quiet = Paint(0x3a5686);
constexpr Engine::Color Danger = Paint(0xf0382a);
constexpr Engine::Color Off = Paint(0x667083);

constexpr Engine::Color Bronze = Paint(0xd98a4b);
constexpr Engine::Color Silver = Paint(0xc9d6e6);
constexpr Engine::Color Gold = Paint(0xffcb3d);
constexpr Engine::Color Metals[] = {Bronze, Silver, Gold};

// The colours of cards: one for each category of units, and Neutral for everything else.
constexpr Engine::Color Shooter = Paint(0xd58615);
constexpr Engine::Color Defender = Paint(0x51b7b5);
constexpr Engine::Color Rusher = Paint(0x2b5cc1);
constexpr Engine::Color Explosive = Paint(0xe2794c);
constexpr Engine::Color Neutral = Paint(0x93add6);

// `by` is the share of White or Ink in the mixture, from 0 to 1.
constexpr Engine::Color Lighter(const Engine::Color& color, float by) { return Engine::Color::Lerp(color, White, by); }
constexpr Engine::Color Darker(const Engine::Color& color, float by) { return Engine::Color::Lerp(color, Ink, by); }

} // namespace Olvex::Content::Hue
