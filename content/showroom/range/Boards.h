// Texts and shapes for the range's screen, and its signs in the yard.
#pragma once

#include "content/models/Paint.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Olvex::Content::Range {

inline constexpr Paint Ink = 0x1b2430, Chalk = 0xfff6e4, Amber = 0xffc233;

// Each function adds a child that fills its parent. Touches pass through it.
Engine::Label& AddText(Engine::Object& parent, std::string_view text, int size, const Engine::Color& color = Chalk);
Engine::Image& AddPanel(Engine::Object& parent, const char* name, const Engine::Color& color); // with round corners
Engine::Image& AddDisc(Engine::Object& parent, const char* name, const Engine::Color& color);
Engine::Image& AddRing(Engine::Object& parent, const char* name, const Engine::Color& color);
Engine::Image& AddBar(Engine::Object& parent, const Engine::Color& color); // its fill amount runs from the left

// Gives the element a fixed size. The anchor is a point of the parent, from (0, 0) at its lower left to (1, 1); the
// element's middle lies at the offset from there.
void Put(const Engine::CanvasComponent& element, const Engine::Vector2& anchor, const Engine::Vector2& offset,
         const Engine::Vector2& size);

// Adds a child that is a canvas in the world, with 100 units to the metre. Its front faces whoever looks along +z.
Engine::Object& AddBoard(Engine::Object& parent, const char* name, const Engine::Vector3& position,
                         const Engine::Vector2& metres);

// A board between two posts. One can walk through below a high one.
struct Sign {
    const char* title;
    const char* note;
    Engine::Vector3 position;
    float heading = 0; // the direction in which its reader looks, in degrees
    float width = 3;
    float height = 1.3f; // of the board's lower edge
};
Engine::Object& MakeSign(const Sign& sign);

} // namespace Olvex::Content::Range
