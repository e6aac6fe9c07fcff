// The components of one object that matter to its canvas, searched once and kept.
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

// Disabled components are listed too: check with IfRunning or running() before using them.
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
    std::vector<Implementer<LayoutController>> controllers; // layout groups last, after the components that help them

    void Find(const Object& object);

    bool LaysOut() const;  // whether any controller is enabled
    bool IsHidden() const; // a disabled canvas hides its object and all below it

    template <class Part>
    static Part* IfRunning(Part* part) {
        return part && part->running() ? part : nullptr;
    }
};

} // namespace Engine
