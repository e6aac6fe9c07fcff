/*
 * Sets up a film as the only page of a splash screen that leads on to the showroom's scene. The
 * film's object also carries a sound source and a movie player.
 */
#include "content/scenes/SceneParts.h"
#include "content/showroom/Showroom.h"
#include "content/showroom/stands/adverts/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/picture/MoviePlayer.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/scenes/SplashScreen.h"
#include "framework/core/scenes/SplashVideo.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {

void BuildSplashFilm() {
    Showroom::Choose(""); // the scene that follows the film is the list of stands
    MakeMainCamera();
    MakeCaption("A film before the first scene", "The list follows at its end.");
    Object& page = Object::Make("Page");
    page.Add<SoundSource>();
    page.Add<MoviePlayer>();
    auto& film = page.Add<SplashVideo>([](SplashVideo& film) {
        film.clip = Assets::Load<Movie>("adverts/Convoy");
        // The clip must be loaded first, since the next line reads its length to let the film run
        // to its end.
        film.maxDuration = film.clip->length;
        film.minDuration = 1;
    });
    // Made after the film, because its list of pages takes the film's address.
    Object::Make("Splash").Add<SplashScreen>([&](SplashScreen& splash) {
        splash.sceneToLoad = "Showroom";
        splash.pages = {&film};
    });
}

} // namespace Olvex::Content
