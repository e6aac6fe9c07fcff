// The pictures that widgets are made of. Each is painted when it is first drawn, and shared.
#pragma once

#include "content/pictures/Hues.h"
#include "engine/picture/materials/Sprite.h"

namespace Olvex::Content::Plates {

using Picture = Engine::Ref<Engine::Sprite>;

// ---- Sliced, and so much larger on each side than what they stand for: their line and shadow lie there ----

constexpr float Overhang = 6;
constexpr float Lip = 6;     // of a button, below its face
constexpr float Sinking = 4; // of a pressed one

Picture Button(const Engine::Color& color, float cut = 14);
Picture PressedButton(const Engine::Color& color, float cut = 14);
Picture Panel(const Engine::Color& color = Hue::Panel, const Engine::Color& edge = Hue::Line, float cut = 16);
Picture Card(const Engine::Color& color); // dark above and lit below, behind a photograph
Picture Badge(const Engine::Color& color);
Picture BarFrame(); // of ink; it hides the corners of what fills the bar

// White, to be given a colour.
Picture Flat(float cut);
Picture Frame(float cut, float width);
Picture Foot(float cut); // the lower end of a flat one

// ---- Stretched ----

Picture Solid();                           // white; unlike an image without a sprite, it is drawn with the others
Picture Strip(const Engine::Color& color); // the two tones of a bar
Picture Glow();                            // white
Picture Rays();                            // white
Picture Disc();                            // white
Picture Ring();                            // white
Picture Pedestal();                        // for a model to stand on

} // namespace Olvex::Content::Plates
