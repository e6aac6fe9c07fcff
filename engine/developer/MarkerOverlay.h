// Shows all markers as outlines over the main camera's picture.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

class MarkerOverlay : public Component {
public:
    static void Make(); // one that stays through all scenes

    void DeveloperStep() override;
};

} // namespace Engine
