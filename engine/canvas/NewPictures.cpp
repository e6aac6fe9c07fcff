/*
 * Adds up the time that painting takes within a frame and refuses further turns once the limit is
 * reached. Paint only measures, so callers ask hasTurn first.
 */
#include "engine/canvas/NewPictures.h"

#include <chrono>

#include "engine/picture/materials/Sprite.h"
#include "engine/picture/painting/PictureAtlas.h"
#include "engine/time/Time.h"

namespace Engine {

void NewPictures::Spread(const Ref<Sprite>& sign, double seconds) {
    mostSeconds_ = seconds;
    sign_ = sign;
    sign_->Paint();
}

bool NewPictures::hasTurn() {
    if (std::exchange(frame_, Time::frame()) != Time::frame()) seconds_ = 0;
    if (mostSeconds_ == 0) return true;
    if (!PictureAtlas::hasRoom()) { // a new page takes a frame of its own
        // Room is made only if nothing was painted yet in this frame; in either case the frame's
        // time then counts as spent.
        if (seconds_ == 0) PictureAtlas::MakeRoom();
        seconds_ = mostSeconds_;
    }
    return seconds_ < mostSeconds_;
}

void NewPictures::Paint(Sprite& sprite) {
    using Clock = std::chrono::steady_clock;
    const Clock::time_point start = Clock::now();
    sprite.Paint();
    seconds_ += std::chrono::duration<double>(Clock::now() - start).count();
}

} // namespace Engine
