#include "framework/core/sequences/SlowMotionController.h"

#include "engine/time/Time.h"
#include "framework/core/Singleton.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/audio/PitchController.h"

namespace Olvex::Framework {

using Engine::Time;

namespace {

void SetPitch(float pitch) {
    if (PitchController* controller = PitchController::instance()) controller->setPitch(pitch);
}

} // namespace

SlowMotionController* SlowMotionController::instance() { return Singleton<SlowMotionController>::instance(); }

Engine::Event<SlowMotionController::Sender, const SlowMotionInfo&>& SlowMotionController::slowAll() {
    static auto* slowAll = new Engine::Event<Sender, const SlowMotionInfo&>; // never deleted: may be used at exit
    return *slowAll;
}

void SlowMotionController::Created() {
    if (Singleton<SlowMotionController>::Claim(*this)) DynamicBehaviour::Created();
}

void SlowMotionController::HookEvents() { slowAll().Add(this, &SlowMotionController::Begin); }

void SlowMotionController::Destroyed() {
    if (motion_) End();
    DynamicBehaviour::Destroyed();
}

float SlowMotionController::elapsedTime() const {
    return static_cast<float>(Time::exactRealNow() - motion_->startTime);
}

float SlowMotionController::timeLeft() const {
    return motion_ ? std::max(0.0f, motion_->info.duration - elapsedTime()) : 0;
}

float SlowMotionController::percent() const {
    return motion_ && motion_->info.duration > 0 ? std::min(1.0f, elapsedTime() / motion_->info.duration) : 1;
}

void SlowMotionController::Begin(Sender, const SlowMotionInfo& info) {
    if (motion_) return;
    const PitchController* pitch = PitchController::instance();
    const float scale = Time::scale() > 0 ? Time::scale() : 1; // a pause may have begun in the same frame
    motion_ = {info, Time::exactRealNow(), scale, Time::physicsStep(), pitch ? pitch->targetPitch() : 1};
    setEnabled(true);
    OnStartSlowMotion();
}

void SlowMotionController::End() {
    const Motion ended = *std::exchange(motion_, std::nullopt);
    SetPitch(ended.oldPitch);
    Time::setScale(ended.oldTimeScale);
    Time::setPhysicsStep(ended.oldPhysicsStep);
    setEnabled(false);
    OnEndSlowMotion();
}

void SlowMotionController::FrameStep() {
    if (!motion_) return;
    if (Global::isGamePaused) {
        motion_->startTime += static_cast<double>(Time::realFrameTime());
        return;
    }
    const SlowMotionInfo& info = motion_->info;
    const float elapsed = elapsedTime();
    if (elapsed >= info.duration) return End();
    SetPitch(info.pitch);
    Time::setScale(elapsed < info.freez ? 0 : info.timeScale);
    Time::setPhysicsStep(motion_->oldPhysicsStep * Time::scale());
}

} // namespace Olvex::Framework
