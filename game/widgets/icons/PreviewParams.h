// Tells how the menus have to show a model.
#pragma once

#include "framework/presentation/modules/RealtimeIconMaker.h"

namespace Olvex::Game {

class PreviewParams : public Engine::Component {
public:
    float size = 3;                                              // determines the camera's distance
    float offsetY = 0;                                           // the height of the point at which the camera looks
    Engine::Ref<Framework::Modules::RealtimeIconTarget> bigIcon; // the frame for the big portrait
};

// Offsets of the point at which the camera looks.
class CustomPreviewOffset : public Engine::Component {
public:
    Engine::Vector3 defaultOffset;
    Engine::Vector3 head{0, -0.05f, 1.2f}; // for the close-up of the head
};

} // namespace Olvex::Game
