// The colours that models share.
#pragma once

#include "content/models/Paint.h"

namespace Olvex::Content::Palette {

// Blue is the player's side and red the enemy's. Scenery must use neither. Models use `Side`, which becomes the colour
// of their own side.
constexpr Paint Own = 0x2b86f0;
constexpr Paint Foe = 0xf0382a;
constexpr Paint Side = Paint(0xffffff).In(Paint::Coat::Side);

constexpr Paint Gunmetal = 0x383d47;
constexpr Paint Steel = 0x8b949e;
constexpr Paint Rubber = 0x2b2b31;
constexpr Paint Glass = 0x2f5d7c;
constexpr Paint Brass = 0xe0ac3c;
constexpr Paint Wood = 0xa9612f;
constexpr Paint Leather = 0x5a3d2b;
constexpr Paint Tan = 0xc2a36b;
constexpr Paint Olive = 0x66753f;
constexpr Paint Hazard = 0xf7b500;

} // namespace Olvex::Content::Palette
