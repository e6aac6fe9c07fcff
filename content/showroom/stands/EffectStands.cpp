/*
 * Pairs each effect's title with the function that builds its stand, without calling any of them.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/effects/Stands.h"

namespace Olvex::Content {

Stands EffectStands() {
    return {{"Water", &BuildWater}, {"Blast", &BuildBlast}, {"Cloak", &BuildCloak},
            {"Rain", &BuildRain},   {"Snow", &BuildSnow},   {"Backdrops", &BuildBackdrops}};
}

} // namespace Olvex::Content
