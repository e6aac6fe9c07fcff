// Saves what a camera sees as an image file.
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

// Belongs on the camera's object. After each shot, all keys and buttons must be released before the next one.
class ScreenShot : public DynamicBehaviour {
public:
    std::string directory = "C:/ScreenShots"; // created if it is missing
    std::vector<Engine::KeyCode> shortcut = {Engine::KeyCode::F10, Engine::KeyCode::LeftShift,
                                             Engine::KeyCode::LeftAlt}; // all must be held at the same time
    bool customSize = true;                                             // false: the camera's pixels times `scale`
    int width = 2048;
    int height = 2048;
    float scale = 1;
    std::string imageName = "Screen"; // size and time are added to the name
    bool jpg = true;                  // false: PNG

    Engine::Event<ScreenShot&> shot; // raised when the file has been written

    void TakeShot() { takeShot_ = true; } // takes the shot in the next possible late step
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
    Engine::Ref<Engine::RenderTarget> target_; // has the size of the last shot
    Engine::Ref<Engine::Texture> picture_;     // has the same size as target_
    std::string lastShotFileName_;
    bool takeShot_ = false;
    bool waitsForRelease_ = false;
};

} // namespace Olvex::Framework::Modules
