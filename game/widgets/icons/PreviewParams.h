// What a model of the menus says about how it is to be looked at.
#pragma once

#include "framework/presentation/modules/RealtimeIconMaker.h"

namespace Olvex::Game {

class PreviewParams : public Engine::Component {
public:
    float size = 3;                                              // from which the camera's distance follows
    float offsetY = 0;                                           // of the point that it looks at
    Engine::Ref<Framework::Modules::RealtimeIconTarget> bigIcon; // frames the big portrait
};

// Of the point that the camera looks at.
class CustomPreviewOffset : public Engine::Component {
public:
    Engine::Vector3 defaultOffset;
    Engine::Vector3 head{0, -0.05f, 1.2f}; // in the close-up
};

} // namespace Olvex::Game
