/*
 * Plays out one incoming shell, from the warning sound to the explosion. Enabled chooses the sound
 * and, if wanted, takes the flight time from it. Fire then spawns the shell and starts the watch,
 * which FrameStep reads to move the shell until the time is over. At the end the explosion
 * replaces the shell and the mortar destroys itself.
 */
#include "framework/gameplay/weapons/Mortar.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/Utility.h"
#include "framework/core/markers/GizmosHelper.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/presentation/effects/ExplosionIndicator.h"
#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {
constexpr float SoundOverlap = 0.05f; // seconds; the explosion begins just before the whistle ends, without a silence
}

void Mortar::GetReferences() {
    DynamicBehaviour::GetReferences();
    if (!params) params = Find<Dynamics::ExplosionParams>();
    if (!audioSource) audioSource = Find<SoundSource>();
    if (!audioSource) return;
    // The source must stay silent until Fire plays the chosen clip through it.
    audioSource->playWhenEnabled = false;
    audioSource->Stop();
}

void Mortar::Enabled() {
    DynamicBehaviour::Enabled();
    if (!incomingSounds.empty()) clip_ = Utility::Random(incomingSounds);
    // A clip of 3 seconds gives a flight of 2.95 seconds.
    if (clip_ && soundLifeTime) lifeTime = static_cast<float>(clip_->length()) - SoundOverlap;
}

void Mortar::Fire() {
    // Enabled must have chosen a clip before this, even if the flight time doesn't come from the
    // sound.
    if (!bulletPrefab || !clip_) return Log::Warning("Invalid Mortar parameters", this);
    CacheManager::DestroyCache(shell_.get()); // the shell of an unfinished flight, which would stay in the air
    flightWatch_.Begin(lifeTime, realTime);
    // With a distance of 50 and a forward axis that points up, the shell starts 50 metres above
    // the mortar and looks down.
    shellStart_ = place().position() + place().forward() * bulletDistance;
    shell_ = CacheManager::Spawn(bulletPrefab.get(), shellStart_, Quaternion::LookRotation(-place().forward()));
    if (indicatorPrefab) ShowIndicator();
    if (audioSource) audioSource->PlayOnce(clip_);
}

void Mortar::ShowIndicator() {
    Object& spawned =
        *CacheManager::Spawn(indicatorPrefab.get(), place().position(), indicatorPrefab->place().rotation());
    auto& indicator = spawned.Need<Effects::ExplosionIndicator>();
    indicator.lifeTime = lifeTime;
    indicator.radius = explosionRadius;
    indicator.realTime = realTime;
    indicator.Show();
}

void Mortar::FrameStep() {
    if (PauseMenu::holdsTime() || !flightWatch_.isEnabled()) return;
    if (flightWatch_.isOver()) {
        flightWatch_.End();
        ShowExplosion();
        DestroySelf();
    } else if (shell_) {
        // The start is fixed but the end is read in each frame, so the shell still arrives at a
        // mortar that moves. Halfway through the time it has covered half the distance.
        shell_->place().setPosition(Vector3::Lerp(shellStart_, place().position(), flightWatch_.percent()));
    }
}

void Mortar::ShowExplosion() {
    if (explosionPrefab) {
        const Vector3 position = place().position() + explosionOffset;
        const Quaternion rotation = explosionPrefab->place().rotation();
        if (params) {
            Dynamics::Explosion::SetOff(*explosionPrefab, position, rotation,
                                        {&object(), nullptr, source, object().tag(), params.get(), userData.get()});
        } else {
            CacheManager::Spawn(explosionPrefab.get(), position, rotation);
        }
    }
    // Runs even without an explosionPrefab. The exchange clears shell_, so that a later Fire can't
    // destroy an object that has already gone back to the cache.
    CacheManager::DestroyCache(std::exchange(shell_, nullptr).get());
}

void Mortar::DrawMarkers() {
    GizmosHelper::DrawArrow(place().position(), place().position() + place().forward() * 3, Color::Red, 0.3f, 8);
    Markers::DrawSphere(place().position(), 0.3f);
}

} // namespace Olvex::Framework::Weapons
