// Shows a movie in the scene, in real time.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "engine/picture/Movie.h"

namespace Engine {

class SoundClip;
class Texture;

// The picture is the main camera's backdrop. The sound comes from the SoundSource on the same object, if there is one.
class MoviePlayer : public Component {
public:
    Ref<Movie> movie;
    bool playsAtStart = true; // whenever the component is enabled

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
    Transient<std::unique_ptr<Watching>> watching_; // while the movie plays
};

} // namespace Engine
