// A splash page that plays a film.
#pragma once

#include "framework/core/scenes/SplashPage.h"

namespace Engine {
class Movie;
class MoviePlayer;
} // namespace Engine

namespace Olvex::Framework {

// Needs a MoviePlayer on the same object.
class SplashVideo : public SplashPage {
public:
    Engine::Ref<Engine::Movie> clip;

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    Engine::Ref<Engine::MoviePlayer> player_;
};

} // namespace Olvex::Framework
