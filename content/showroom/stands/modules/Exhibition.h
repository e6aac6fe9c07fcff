// What the stands of the small modules are built on.
#pragma once

#include <string>

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

namespace Olvex::Content {

// Open ground in the sun, with hills behind it. Shadows fall up to so many metres away from the origin.
Engine::Camera& MakeStage(const Engine::Vector3& eye, const Engine::Vector3& target, float fieldOfView,
                          float shadows = 16);

// On the screen: what the stand shows, and what can be tried. Escape is named by itself.
void MakeCaption(const std::string& title, const std::string& hint, float top = 16);

// Exhibits in rows in the sun, each on a slab behind its name.
class Exhibition {
public:
    Exhibition(const std::string& title, const std::string& hint, int count, int columns);

    // The object on whose place the next exhibit stands. It has some 3 by 2 m.
    Engine::Object& Next(const std::string& name, const std::string& note);

    Engine::Label& lastNote() const { return *lastNote_; } // for what changes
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

// Where the player clicks, a bullet strikes.
class ClickShots : public Engine::Component {
public:
    void FrameStep() override;
};

} // namespace Olvex::Content
