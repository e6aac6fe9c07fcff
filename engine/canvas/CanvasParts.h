// What the canvas needs of one object, found once instead of at each look.
#pragma once

#include <vector>

namespace Engine {

class Canvas;
class CanvasGroup;
class Graphic;
class LayoutController;
class LayoutElement;
class LayoutSource;
class Mask;
class Object;
class ShadowEffect;

struct CanvasParts {
    bool known = false;  // false after the object's components have changed
    bool hidden = false; // by a canvas that is switched off, with all below it
    Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    Mask* mask = nullptr;
    LayoutElement* element = nullptr;
    std::vector<Graphic*> graphics;
    std::vector<ShadowEffect*> effects;
    std::vector<LayoutSource*> sources;
    std::vector<LayoutController*> controllers; // groups last, after what helps them

    void Find(const Object& object);
};

} // namespace Engine
