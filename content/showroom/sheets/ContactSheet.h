// Models side by side in rows, each over its name, all seen and lit alike.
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
    // Makes camera, light and a canvas for the names. The cells fill the screen; each is so many metres high.
    ContactSheet(int columns, int rows, float cellHeight);
    static int RowsFor(size_t cells, int columns) { return (static_cast<int>(cells) + columns - 1) / columns; }

    float heading = 160; // of the models: at 180 they face the viewer, at 90 they look to the right
    float tilt = 8;      // degrees from above
    float foot = 0.16f;  // where their origin lies, as a share of the cell's height

    Engine::Camera& camera() const { return *camera_; }

    // The object below which the next cell's model goes.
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
