// Shows a movie in the scene, in real time.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "engine/picture/Movie.h"

namespace Engine {

class SoundClip;
class Texture;

// It is seen behind all that the main camera sees, and heard through the SoundSource on its object, if there is one.
class MoviePlayer : public Component {
public:
    Ref<Movie> movie;
    bool playsAtStart = true; // whenever it is switched on

    void Play(); // from the beginning
    void Stop();
    bool playing() const;
    float time() const; // seconds into the movie; 0 while it doesn't play

    void Enabled() override;
    void Disabled() override;
    void LateStep() override;

private:
    struct Watching {
        std::unique_ptr<Film> film; // none when it can't be decoded
        Ref<Texture> picture;
        Ref<SoundClip> sound;
    };

    void Draw();

    Transient<double, -1.0> startedAt_;             // below 0: it is stopped
    Transient<std::unique_ptr<Watching>> watching_; // from its first drawing on
};

} // namespace Engine
