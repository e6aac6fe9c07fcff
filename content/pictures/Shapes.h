// The few shapes that all painted pictures are made of.
#pragma once

#include <vector>

#include "content/pictures/Hues.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

using Corners = std::vector<Engine::Vector2>; // clockwise

Corners Placed(Corners corners, const Engine::Vector2& middle, float scale);
Corners StarCorners(int rays, float inner);                 // about the origin, with its tips at 1
Corners CutCorners(const Engine::Rect& rect, float cut);    // at the upper left and the lower right
Engine::Path CutPlate(const Engine::Rect& rect, float cut); // the same
Engine::Rect Inset(const Engine::Rect& rect, float by);

// Faceted metal in a dark line: a face from each side up to the peak, in light from the upper left.
void PaintGem(Engine::Painting& painting, const Corners& corners, const Engine::Color& metal,
              const Engine::Vector2& peak, float line);
void PaintStar(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& metal,
               float line);

// Both fade towards their edge.
void PaintRays(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& color);
void PaintGlow(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& color);

} // namespace Olvex::Content::Pictures
