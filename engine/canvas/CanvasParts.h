// What the canvas needs of one object, found once instead of at each look.
#pragma once

#include <vector>

namespace Engine {

class Canvas;
class CanvasGroup;
class Component;
class Graphic;
class LayoutController;
class LayoutElement;
class LayoutSource;
class Mask;
class Object;
class ShadowEffect;

// Components count only while they run.
struct CanvasParts {
    template <class Interface>
    struct Implementer {
        const Component* component;
        Interface* part;
    };

    bool known = false; // false after components have come or gone
    Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    Mask* mask = nullptr;
    LayoutElement* element = nullptr;
    std::vector<Graphic*> graphics;
    std::vector<ShadowEffect*> effects;
    std::vector<Implementer<LayoutSource>> sources;
    std::vector<Implementer<LayoutController>> controllers; // groups last, after what helps them

    void Find(const Object& object);

    bool LaysOut() const;  // there is a controller
    bool IsHidden() const; // a canvas that is switched off hides its object and all below it

    template <class Part>
    static Part* IfRunning(Part* part) {
        return part && part->running() ? part : nullptr;
    }
};

} // namespace Engine
