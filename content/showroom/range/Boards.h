// What the range writes on: panels on the screen, signs in the yard.
#pragma once

#include "content/models/Paint.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Olvex::Content::Range {

inline constexpr Paint Ink = 0x1b2430, Chalk = 0xfff6e4, Amber = 0xffc233;

// Each is a new child that fills its parent, and lets touches through.
Engine::Label& AddText(Engine::Object& parent, std::string_view text, int size, const Engine::Color& color = Chalk);
Engine::Image& AddPanel(Engine::Object& parent, const char* name, const Engine::Color& color); // with round corners
Engine::Image& AddDisc(Engine::Object& parent, const char* name, const Engine::Color& color);
Engine::Image& AddRing(Engine::Object& parent, const char* name, const Engine::Color& color);
Engine::Image& AddBar(Engine::Object& parent, const Engine::Color& color); // filled from the left

// So large, with its middle so far from a point of its parent that is given in fractions.
void Put(const Engine::CanvasComponent& element, const Engine::Vector2& anchor, const Engine::Vector2& offset,
         const Engine::Vector2& size);

// A child that is a canvas in the world, of 100 units to the metre. It is read looking along z.
Engine::Object& AddBoard(Engine::Object& parent, const char* name, const Engine::Vector3& position,
                         const Engine::Vector2& metres);

// A board on two posts, which stand at its ends. One can walk through below a high one.
struct Sign {
    const char* title;
    const char* note;
    Engine::Vector3 position;
    float heading = 0; // of who reads it
    float width = 3;
    float height = 1.3f; // of its lower edge
};
Engine::Object& MakeSign(const Sign& sign);

} // namespace Olvex::Content::Range
