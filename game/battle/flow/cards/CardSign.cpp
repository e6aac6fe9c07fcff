/*
 * Places the sign at its bearer's position at each late step until its time is over or the bearer
 * is gone, then fades it and destroys it.
 */
#include "game/battle/flow/cards/CardSign.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

void CardSign::Follow(Actor& bearer, float seconds) {
    bearer_ = &bearer;
    shownWatch_.Begin(std::max(seconds, moment));
    object().setTag(bearer.object().tag());
}

void CardSign::LateStep() {
    // Checked first, so the fade begins once and the sign stays where its bearer was last
    // followed.
    if (fadeWatch_.isEnabled()) {
        if (fadeWatch_.isOver()) object().Destroy();
    } else if (shownWatch_.isOver() || !bearer_ || bearer_->isDead() || !bearer_->object().activeInTree()) {
        Fade();
    } else {
        place().setPosition(bearer_->place().position());
    }
}

void CardSign::Fade() {
    fadeWatch_.Begin(fadeTime);
    if (lasting) lasting->setActive(false);
    for (Engine::ParticleSystem* system : object().FindAllBelow<Engine::ParticleSystem>()) system->emitting = false;
}

} // namespace Olvex::Game
