// Shows the markers of all components (see Markers.h) as outlines over the main camera's picture.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

class MarkerOverlay : public Component {
public:
    static void Make(); // makes one that stays when scenes change

    void DeveloperStep() override;
};

} // namespace Engine
