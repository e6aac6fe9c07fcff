/*
 * Runs a movie against the real-time clock: Play notes the start, and LateStep compares it with
 * the movie's length to draw the current picture or, once the length is past, to clean up through
 * Stop. The sound clip is made in Play, the decoder and the texture only at the first Draw. All
 * three hang on watching_, which Stop empties.
 */
#include "engine/picture/MoviePlayer.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"

namespace Engine {

void MoviePlayer::Play() {
    // Starting again first unloads the clip and the texture of the previous run.
    Stop();
    startedAt_ = Time::exactRealNow();
    auto* source = object().Find<SoundSource>();
    if (!source || !movie || !movie->file()) return;
    watching_ = std::make_unique<Watching>();
    const auto make = [file = movie->file()] { return Film::Sound(file); };
    (*watching_)->sound = Assets::Create<SoundClip>(static_cast<double>(movie->length), make);
    source->setClip((*watching_)->sound);
    source->Play();
}

void MoviePlayer::Stop() {
    startedAt_ = -1.0;
    const std::unique_ptr<Watching> watched = std::exchange(*watching_, nullptr);
    if (!watched) return;
    if (watched->sound) {
        if (auto* source = object().Find<SoundSource>()) source->Stop();
        Assets::Unload(watched->sound);
    }
    if (watched->picture) Assets::Unload(watched->picture); // the camera's Ref to it reads as none then
}

float MoviePlayer::time() const { return playing() ? static_cast<float>(Time::exactRealNow() - *startedAt_) : 0; }

bool MoviePlayer::playing() const {
    // A movie of 10 seconds started at 50 plays until just before 60. A start of -1 fails the
    // first test.
    return *startedAt_ >= 0 && movie && Time::exactRealNow() - *startedAt_ < static_cast<double>(movie->length);
}

void MoviePlayer::Enabled() {
    if (playsAtStart) Play();
}

void MoviePlayer::Disabled() { Stop(); }

void MoviePlayer::LateStep() {
    if (playing()) {
        if (Painter::current() && movie->file()) Draw();
    } else if (*watching_) {
        Stop();
    }
}

void MoviePlayer::Draw() {
    if (!*watching_) watching_ = std::make_unique<Watching>();
    Watching& watching = **watching_;
    if (!watching.picture) {
        // This empty texture comes before the film is opened: if opening fails, picture is set and
        // film is not, so later frames don't try again.
        watching.picture = Assets::Create<Texture>();
        Log::Contain("showing a movie", this, [&] {
            watching.film = std::make_unique<Film>(movie->file());
            Assets::Unload(watching.picture);
            watching.picture =
                Assets::Create<Texture>(watching.film->width(), watching.film->height(), PixelFormat::Rgba8888, false);
        });
    }
    if (!watching.film) return;
    watching.film->Show(time(), *watching.picture);
    if (Camera* camera = Camera::Main()) camera->backdrop = watching.picture;
}

} // namespace Engine
