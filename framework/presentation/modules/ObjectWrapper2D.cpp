/*
 * Keeps a row of tiles around the camera by moving tiles from one end to the other. Started
 * centres the row on the camera, and FrameStep moves it and shifts it until the view fits. The
 * list order is the order along x, so a shift rotates the list, moves both ends by one width and
 * lets AlignObjects place the tiles anew.
 */
#include "framework/presentation/modules/ObjectWrapper2D.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework::Modules {

void ObjectWrapper2D::GetReferences() {
    DynamicBehaviour::GetReferences();
    camera_ = Engine::Camera::Main();
    objectsToWrap_.assign(object().children().begin(), object().children().end());
}

void ObjectWrapper2D::Started() {
    DynamicBehaviour::Started();
    if (!camera_) camera_ = Engine::Camera::Main(); // there may have been no main camera yet
    if (!isReady()) return;
    // Four tiles of width 10 give ends at -20 and 20, and AlignObjects then puts the middles at
    // -15, -5, 5 and 15.
    right_ = width * static_cast<float>(objectsToWrap_.size()) * 0.5f;
    left_ = -right_;
    place().Move({camera_->place().position().x - place().position().x, 0, 0});
    AlignObjects();
}

void ObjectWrapper2D::AlignObjects() {
    float middle = left_ + width / 2;
    for (const auto& tile : objectsToWrap_) {
        if (tile) {
            const Engine::Vector3& at = tile->place().localPosition();
            tile->place().setLocalPosition({middle, at.y, at.z});
        }
        // An empty slot still takes up its width, so that the other tiles keep their places.
        middle += width;
    }
}

void ObjectWrapper2D::ShiftLeft() {
    if (!isReady()) return;
    left_ -= width;
    right_ -= width;
    std::rotate(objectsToWrap_.begin(), objectsToWrap_.end() - 1, objectsToWrap_.end());
    AlignObjects();
}

void ObjectWrapper2D::ShiftRight() {
    if (!isReady()) return;
    left_ += width;
    right_ += width;
    std::rotate(objectsToWrap_.begin(), objectsToWrap_.begin() + 1, objectsToWrap_.end());
    AlignObjects();
}

void ObjectWrapper2D::FrameStep() {
    if (Global::isGamePaused || !isReady()) return;
    if (screenSizeChange_.IsChanged()) {
        frustumHalfWidth_ = 0.5f * (camera_->orthographic ? MathHelper::OrthographicWidth(*camera_)
                                                          : MathHelper::FrustumWidthAtDistance(*camera_, distance));
    }
    if (speed != 0) place().Move({Engine::Time::frameTime() * speed, 0, 0});
    // Measured after the move, relative to the row. With ends at -20 and 20 and a half width of 8,
    // ShiftLeft runs once this falls below -2.
    const float seen = camera_->place().position().x - place().position().x;
    while (seen - frustumHalfWidth_ < left_ + width) ShiftLeft();
    while (seen + frustumHalfWidth_ > right_ - width) ShiftRight();
}

} // namespace Olvex::Framework::Modules
