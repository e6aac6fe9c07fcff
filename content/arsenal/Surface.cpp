/*
 * Gives an object health that it can't lose, just so that hits on it show the chosen effect.
 */
#include "content/arsenal/Surface.h"

#include "framework/core/battle/Health.h"

namespace Olvex::Content::Arsenal {

void AddSurface(Engine::Object& object, Stock hit) {
    object.Add<Framework::EventManager>();
    auto& health = object.Add<Framework::Health>();
    health.invincible = true;
    health.hitParticles = {&TemplateOf(hit)};
}

} // namespace Olvex::Content::Arsenal
