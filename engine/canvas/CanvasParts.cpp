#include "engine/canvas/CanvasParts.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/objects/Object.h"

namespace Engine {

void CanvasParts::Find(const Object& object) {
    *this = {};
    known = true;
    LayoutController* group = nullptr;
    for (Component* each : object.components()) {
        if (!each->running()) {
            hidden = hidden || (!each->enabled() && dynamic_cast<Canvas*>(each));
            continue;
        }
        if (auto* found = dynamic_cast<Graphic*>(each)) graphics.push_back(found);
        if (auto* found = dynamic_cast<ShadowEffect*>(each)) effects.push_back(found);
        if (auto* found = dynamic_cast<LayoutSource*>(each)) sources.push_back(found);
        if (auto* found = dynamic_cast<LayoutController*>(each)) {
            if (dynamic_cast<LayoutGroup*>(each)) {
                group = found;
            } else {
                controllers.push_back(found);
            }
        }
        if (auto* found = dynamic_cast<LayoutElement*>(each)) element = found;
        if (auto* found = dynamic_cast<CanvasGroup*>(each)) this->group = found;
        if (auto* found = dynamic_cast<Mask*>(each)) mask = found;
        if (auto* found = dynamic_cast<Canvas*>(each)) canvas = found;
    }
    if (group) controllers.push_back(group);
}

} // namespace Engine
