// Finds out what can be seen on the screen, in all canvases. Areas are in pixels, from the lower left corner.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Olvex::Testing {

std::string PathOf(const Engine::Object& object); // for example "Menu/Pages/Shop/Body/Buy"
float OpacityOf(const Engine::Object& object);    // the product for all groups above the object; 0 if a canvas hides it
bool IsInList(const Engine::Object& object);

Engine::Rect AreaOf(const Engine::Object& object);
Engine::Rect AreaOf(const Engine::Object& object, const Engine::Rect& part); // `part` is in the object's own units
Engine::Rect Unmasked(const Engine::Object& object, Engine::Rect area);      // the part that masks leave visible

Engine::Rect Shared(const Engine::Rect& a, const Engine::Rect& b); // has no size if they don't overlap
bool IsThin(const Engine::Rect& area);                             // so thin that it may come from rounding
bool Holds(const Engine::Rect& outer, const Engine::Rect& inner);  // allows for rounding

// All components of a class that run in a canvas and aren't faded out, from back to front.
template <class T>
std::vector<T*> Shown() {
    std::vector<T*> shown;
    for (const Engine::Canvas* canvas : std::vector(Engine::Canvas::all())) {
        for (T* each : canvas->object().FindAllBelow<T>()) {
            if (each->running() && OpacityOf(each->object()) > 0) shown.push_back(each);
        }
    }
    return shown;
}

std::string TextOf(const Engine::Label& label); // without its tags
bool IsLegible(const Engine::Label& label);     // whether it has text and a visible colour and is partly on the screen

} // namespace Olvex::Testing
