/*
 * Pairs the titles of the advertisement stands with their builders; nothing is built until a
 * builder is called.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/adverts/Stands.h"

namespace Olvex::Content {

Stands AdvertStands() {
    return {{"News", &BuildNews},
            {"Network banner", &BuildNetworkBanner},
            {"Old banner", &BuildOldBanner},
            {"Splash film", &BuildSplashFilm}};
}

} // namespace Olvex::Content
