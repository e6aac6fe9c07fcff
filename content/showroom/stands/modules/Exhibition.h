// Open ground, captions and rows of exhibits, on which the showroom's stands are built.
#pragma once

#include <string>

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

namespace Olvex::Content {

// Open ground in the sun with hills on the horizon. Shadows fall only up to `shadows` metres from the origin.
Engine::Camera& MakeStage(const Engine::Vector3& eye, const Engine::Vector3& target, float fieldOfView,
                          float shadows = 16);

// Shows what the stand is and what can be tried in it. The note that Escape leads back is added.
void MakeCaption(const std::string& title, const std::string& hint, float top = 16);

// Rows of exhibits in the sun. Each stands on a slab behind a board with its name.
class Exhibition {
public:
    Exhibition(const std::string& title, const std::string& hint, int count, int columns);

    // Adds a slab, and returns the object to which the exhibit is added. There is room for about 3 by 2 m.
    Engine::Object& Next(const std::string& name, const std::string& note);

    Engine::Label& lastNote() const { return *lastNote_; } // for notes that change
    Engine::Camera& camera() const { return *camera_; }

private:
    int count_;
    int columns_;
    int made_ = 0;
    Engine::Ref<Engine::Label> lastNote_;
    Engine::Ref<Engine::Camera> camera_;
};

// Switches an object off for a moment, again and again.
class Blinking : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;
    float secondsOn = 3;

    void Started() override;

private:
    Engine::Routine Blink();
};

// Fires a bullet from the camera at the point that the player clicks.
class ClickShots : public Engine::Component {
public:
    void FrameStep() override;
};

} // namespace Olvex::Content
