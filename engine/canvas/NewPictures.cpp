#include "engine/canvas/NewPictures.h"

#include <chrono>

#include "engine/picture/materials/Sprite.h"
#include "engine/time/Time.h"

namespace Engine {

void NewPictures::Spread(const Ref<Sprite>& sign, double seconds) {
    mostSeconds_ = seconds;
    sign_ = sign;
    sign_->Paint();
}

bool NewPictures::hasTurn() {
    if (std::exchange(frame_, Time::frame()) != Time::frame()) seconds_ = 0;
    return mostSeconds_ == 0 || seconds_ < mostSeconds_;
}

void NewPictures::Paint(Sprite& sprite) {
    using Clock = std::chrono::steady_clock;
    const Clock::time_point start = Clock::now();
    sprite.Paint();
    seconds_ += std::chrono::duration<double>(Clock::now() - start).count();
}

} // namespace Engine
