// Rows of models, each above its name. All are seen from the same side and in the same light.
#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/picture/Camera.h"

namespace Engine {
class Object;
} // namespace Engine

namespace Olvex::Content {

class ContactSheet {
public:
    // Makes the camera, the light and a canvas for the names. The cells fill the screen, and each is `cellHeight`
    // metres high.
    ContactSheet(int columns, int rows, float cellHeight);
    static int RowsFor(size_t cells, int columns) { return (static_cast<int>(cells) + columns - 1) / columns; }

    float heading = 160; // of the models, in degrees: at 180 they face the viewer, at 90 they look to the right
    float tilt = 8;      // how far the models are seen from above, in degrees
    float foot = 0.16f;  // height of a model's origin above the cell's lower edge, as a share of the cell's height

    Engine::Camera& camera() const { return *camera_; }

    // Begins the next cell, and returns the object to which its model is added.
    Engine::Object& Next(const std::string& caption = "");

private:
    int columns_;
    int rows_;
    Engine::Vector2 cell_; // metres
    int count_ = 0;
    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Engine::Object> canvas_;
};

} // namespace Olvex::Content
