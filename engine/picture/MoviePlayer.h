// Shows a movie in the scene, in real time.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "engine/picture/Movie.h"

namespace Engine {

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

private:
    Transient<double, -1.0> startedAt_; // below 0: it is stopped
};

} // namespace Engine
