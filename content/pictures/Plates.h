// The pictures for widgets: buttons, panels, frames and so on. Each is painted when it is first drawn, and then shared.
#pragma once

#include "content/pictures/Hues.h"
#include "engine/picture/materials/Sprite.h"

namespace Olvex::Content::Plates {

using Picture = Engine::Ref<Engine::Sprite>;

// ---- Sliced pictures. Each is Overhang units larger on all sides than its widget, for outline and shadow ----

constexpr float Overhang = 6;
constexpr float Lip = 6;     // the visible lower edge of a button
constexpr float Sinking = 4; // how far a pressed button moves down

Picture Button(const Engine::Color& color, float cut = 14);
Picture PressedButton(const Engine::Color& color, float cut = 14);
Picture Panel(const Engine::Color& color = Hue::Panel, const Engine::Color& edge = Hue::Line, float cut = 16);
Picture Card(const Engine::Color& color); // dark at the top, lighter at the bottom; for photographs
Picture Badge(const Engine::Color& color);
Picture BarFrame(); // in the colour Ink; covers the corners of the bar's filling

// White pictures, to be coloured by the image that shows them.
Picture Flat(float cut);
Picture Frame(float cut, float width);
Picture Foot(float cut); // the lower part of Flat

// ---- Pictures that are stretched as a whole ----

Picture Solid();                           // white; for images without a picture, to save a draw call
Picture Strip(const Engine::Color& color); // with the two shades of a bar
Picture Glow();                            // white
Picture Rays();                            // white
Picture Disc();                            // white
Picture Ring();                            // white
Picture Pedestal();                        // below models that stand

} // namespace Olvex::Content::Plates
