// What there is to be seen on the screen, in all canvases. Areas are in pixels from the bottom left.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Olvex::Testing {

std::string PathOf(const Engine::Object& object); // "Menu/Pages/Shop/Body/Buy"
float OpacityOf(const Engine::Object& object);    // by the groups that it is in; 0 where a canvas hides it
bool IsInList(const Engine::Object& object);

Engine::Rect AreaOf(const Engine::Object& object);
Engine::Rect AreaOf(const Engine::Object& object, const Engine::Rect& part); // in the units of its rectangle
Engine::Rect Unmasked(const Engine::Object& object, Engine::Rect area);      // what the masks above it leave of that

Engine::Rect Shared(const Engine::Rect& a, const Engine::Rect& b); // without a size where they don't meet
bool IsThin(const Engine::Rect& area);                             // no more than rounding makes
bool Holds(const Engine::Rect& outer, const Engine::Rect& inner);  // but for rounding

// The components of a class that run in a canvas and are not faded out, from back to front.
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
bool IsLegible(const Engine::Label& label);     // it has a text and a colour, and some of it is on the screen

} // namespace Olvex::Testing
