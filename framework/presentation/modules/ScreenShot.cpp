/*
 * Draws the camera into a texture of its own on request or by a shortcut and writes the picture to
 * a file. LateStep decides when, Shoot determines the size and writes the file, and Capture does
 * the drawing. After a shot, LateStep waits until no input is held, so that one press gives one
 * picture.
 */
#include "framework/presentation/modules/ScreenShot.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Round.h"
#include "engine/picture/Camera.h"
#include "engine/picture/materials/RenderTarget.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/time/DeviceClock.h"

namespace Olvex::Framework::Modules {

void ScreenShot::GetReferences() {
    DynamicBehaviour::GetReferences();
    camera_ = Find<Engine::Camera>();
}

void ScreenShot::Destroyed() {
    ReleasePictures();
    DynamicBehaviour::Destroyed();
}

bool ScreenShot::isShortcutHeld() const {
    // The check for emptiness is needed, as all_of is true for an empty range and would take shots
    // without any key.
    return !shortcut.empty() && std::ranges::all_of(shortcut, &Engine::Input::IsHeld);
}

void ScreenShot::LateStep() {
    if (waitsForRelease_) {
        waitsForRelease_ = Engine::Input::anyHeld();
    } else if (takeShot_ || isShortcutHeld()) {
        // Set before the shot, so that a failing one isn't repeated in every frame.
        takeShot_ = false;
        waitsForRelease_ = true;
        Shoot();
    }
}

void ScreenShot::Shoot() {
    const Engine::Vector2 scaled = camera_->pixels().size() * scale;
    // A view of 1920 x 1080 at a scale of 0.5 gives 960 x 540. A custom size ignores the scale.
    const int shotWidth = customSize ? width : Engine::Round::TowardsZero(scaled.x);
    const int shotHeight = customSize ? height : Engine::Round::TowardsZero(scaled.y);
    Capture(shotWidth, shotHeight);

    const std::string file = GetNewFilePath(shotWidth, shotHeight);
    const std::string folder = std::filesystem::path(file).parent_path();
    // A bare file name has no parent folder, so there is nothing to create.
    if (!folder.empty()) Engine::Files::CreateFolder(folder);
    Engine::Files::Write(file, jpg ? picture_->EncodeJpeg() : picture_->EncodePng());
    lastShotFileName_ = file;
    Engine::Log::Plain("Took screenshot to: " + file, this);
    // Comes last, so that listeners find the file written and its name in lastShotFileName_.
    shot(*this);
}

void ScreenShot::Capture(int shotWidth, int shotHeight) {
    // Both pictures are reused until the size changes.
    if (!target_ || target_->width() != shotWidth || target_->height() != shotHeight) {
        ReleasePictures();
        target_ = Engine::Assets::Create<Engine::RenderTarget>(shotWidth, shotHeight);
        picture_ = Engine::Assets::Create<Engine::Texture>(shotWidth, shotHeight, Engine::PixelFormat::Rgb888, false);
    }
    // The camera may already draw into another target, which it gets back after this one picture.
    const Engine::Ref<Engine::RenderTarget> ownTarget = std::exchange(camera_->target, target_);
    camera_->Draw();
    camera_->target = ownTarget;
    picture_->Capture(*target_);
}

void ScreenShot::ReleasePictures() {
    Engine::Assets::Unload(target_);
    Engine::Assets::Unload(picture_);
}

std::string ScreenShot::GetNewFilePath(int shotWidth, int shotHeight) {
    // The default is stored in the field itself and so remains for later shots.
    if (imageName.empty()) imageName = "Screen";
    const std::string time = Engine::DeviceClock::localNow().ToText("yyyy-MM-dd_HH-mm-ss");
    // The name starts like Screen_960x540_ and continues with the time, whose parts are joined by
    // hyphens because Windows forbids colons in file names.
    return std::filesystem::path(directory) / Engine::NumberText::Format("{0}_{1}x{2}_{3}.{4}", imageName, shotWidth,
                                                                         shotHeight, time, jpg ? "jpg" : "png");
}

} // namespace Olvex::Framework::Modules
