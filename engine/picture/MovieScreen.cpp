#include "engine/picture/MovieScreen.h"

#include "engine/base/Log.h"
#include "engine/picture/Movie.h"
#include "engine/storage/Files.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

bool MovieScreen::Show(const std::string& file, bool canBeStopped) {
    end_ = 0;
    canBeStopped_ = canBeStopped;
    try {
        Movie movie;
        movie.Read(Files::ReadBytes(file));
        end_ = DeviceClock::running() + static_cast<double>(movie.length);
        return true;
    } catch (const Error& failure) {
        Log::Warning("the movie '" + file + "' can't be shown: " + failure.what());
        return false;
    }
}

bool MovieScreen::showing() { return DeviceClock::running() < end_; }

void MovieScreen::Stop() {
    if (canBeStopped_) end_ = 0;
}

} // namespace Engine
