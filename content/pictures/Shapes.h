// Basic shapes for painted pictures.
#pragma once

#include <vector>

#include "content/pictures/Hues.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

using Corners = std::vector<Engine::Vector2>; // of a polygon, clockwise

Corners Placed(Corners corners, const Engine::Vector2& middle, float scale);
Corners StarCorners(int rays, float inner);                 // around the origin, with a radius of 1
Corners CutCorners(const Engine::Rect& rect, float cut);    // cuts the upper left and the lower right corner
Engine::Path CutPlate(const Engine::Rect& rect, float cut); // CutCorners as a path
Engine::Rect Inset(const Engine::Rect& rect, float by);

// A polygon of metal with a dark outline. It has a face from each side to the peak, and is lit from the upper left.
void PaintGem(Engine::Painting& painting, const Corners& corners, const Engine::Color& metal,
              const Engine::Vector2& peak, float line);
void PaintStar(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& metal,
               float line);

// These fade towards their edge.
void PaintRays(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& color);
void PaintGlow(Engine::Painting& painting, const Engine::Vector2& middle, float radius, const Engine::Color& color);

} // namespace Olvex::Content::Pictures
