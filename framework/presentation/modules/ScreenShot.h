// Writes what a camera sees into a picture file.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/input/KeyCode.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class RenderTarget;
class Texture;
} // namespace Engine

namespace Olvex::Framework::Modules {

// Stands on the camera's object. After a shot it takes no other until all keys and buttons have been let go.
class ScreenShot : public DynamicBehaviour {
public:
    std::string directory = "C:/ScreenShots"; // made when it is missing
    std::vector<Engine::KeyCode> shortcut = {Engine::KeyCode::F10, Engine::KeyCode::LeftShift,
                                             Engine::KeyCode::LeftAlt}; // held together
    bool customSize = true;                                             // else the camera's pixels times the scale
    int width = 2048;
    int height = 2048;
    float scale = 1;
    std::string imageName = "Screen"; // size and time follow it
    bool jpg = true;                  // else PNG

    Engine::Event<ScreenShot&> shot; // the file has been written

    void TakeShot() { takeShot_ = true; } // in the next late step that may take one
    const std::string& lastShotFileName() const { return lastShotFileName_; }

    void LateStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;

    virtual std::string GetNewFilePath(int shotWidth, int shotHeight);

private:
    bool isShortcutHeld() const;
    void Shoot();
    void Capture(int shotWidth, int shotHeight);
    void ReleasePictures();

    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Engine::RenderTarget> target_; // of the last shot's size
    Engine::Ref<Engine::Texture> picture_;     // the same
    std::string lastShotFileName_;
    bool takeShot_ = false;
    bool waitsForRelease_ = false;
};

} // namespace Olvex::Framework::Modules
