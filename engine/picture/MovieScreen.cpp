/*
 * Plays one movie at a time, kept in file-level state that Show fills and End empties. Show reads
 * the length and starts the sound; the decoder and the texture wait until Draw finds a painter.
 * showing() has to be polled, since it is what notices that the time is up and calls End.
 */
#include "engine/picture/MovieScreen.h"

#include "engine/base/Log.h"
#include "engine/picture/Movie.h"
#include "engine/picture/Painter.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr float LongestForced = 600; // seconds, if it can't be stopped: a damaged file may claim days

// The decoder and the picture of the current movie, made when it is first drawn.
struct Watching {
    std::unique_ptr<Film> film; // none when it can't be decoded
    Ref<Texture> picture;
};

Ref<Movie> movie;
std::optional<Watching> watching;
double start = 0;

Watching Begin(const Ref<Movie>& movie) {
    Watching begun;
    Log::Contain("showing a movie", nullptr, [&] {
        begun.film = std::make_unique<Film>(movie->file());
        begun.picture =
            Assets::Create<Texture>(begun.film->width(), begun.film->height(), PixelFormat::Rgba8888, false);
    });
    // Returned even without a film: Draw makes a new one only while watching is unset, so a broken
    // file isn't opened again in the next frame.
    return begun;
}

} // namespace

bool MovieScreen::Show(const std::string& file, bool canBeStopped) {
    End();
    canBeStopped_ = canBeStopped;
    movie = Assets::Create<Movie>();
    try {
        movie->Read(Files::ReadBytes(file));
        if (!canBeStopped && movie->length > LongestForced) throw FormatError("nobody could leave it for hours");
    } catch (const Error& failure) {
        Log::Warning("the movie '" + file + "' can't be shown: " + failure.what());
        End();
        return false;
    }
    start = DeviceClock::running();
    // With a start of 100 and a length of 12.5, showing() turns false at 112.5.
    end_ = start + static_cast<double>(movie->length);
    Sound::PlayApart(movie->file());
    return true;
}

bool MovieScreen::showing() {
    if (DeviceClock::running() < end_) return true;
    // Cleans up once: later calls find no movie and leave the sound alone.
    if (movie) End();
    return false;
}

void MovieScreen::Stop() {
    if (canBeStopped_) End();
}

void MovieScreen::End() {
    end_ = 0;
    Sound::PlayApart(nullptr);
    // The Ref to the picture lives in watching, so the texture is unloaded before that is reset.
    if (watching && watching->picture) Assets::Unload(watching->picture);
    if (movie) Assets::Unload(movie);
    watching.reset();
    movie = {};
}

void MovieScreen::Draw() {
    Painter* painter = Painter::current();
    if (!painter || !movie) return;
    if (!watching) watching = Begin(movie);
    if (!watching->film) return;
    watching->film->Show(DeviceClock::running() - start, *watching->picture);
    painter->DrawAlone(*watching->picture);
}

} // namespace Engine
