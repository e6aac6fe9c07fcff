/*
 * Cross-fades clips on a player as keys fire, and rebuilds the pose for any time that is sought.
 * In playback the base track fires the keys after InitializeEvent has given them the player. A
 * seek stops the clips involved, replays the passed keys in order of time, and then shows the
 * pose. Replaying needs the index that the base class's Seek has just set.
 */
#include "framework/presentation/tracks/AnimationTrack.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"

namespace Olvex::Framework::Sequence {

using Engine::PlayedClip;

// ---- The key ----

void CrossFadeAnimationKey::FireEvent() {
    PlayedClip* state = animationComponent ? animationComponent->clip(animation) : nullptr;
    if (!state) return;
    ApplyStateParameters(*state);
    animationComponent->CrossFade(animation, fadeLenght, mode);
}

void CrossFadeAnimationKey::ApplyStateParameters(PlayedClip& state) const {
    state.layer = layer;
    state.speed = speed;
    state.blendMode = blendMode;
    state.wrapMode = wrapMode;
}

// ---- The track ----

void AnimationTrack::InitializeEvent(EventOrientedKey& key) {
    if (auto* animated = dynamic_cast<AnimationKey*>(&key)) animated->animationComponent = animation;
}

void AnimationTrack::Evaluate(float time) {
    EventOrientedTrack::Evaluate(time);
    // Runs after the base step, so the pose is rebuilt from the keys at the new time.
    if (preview && animation && !object().scene().running()) Seek(time);
}

void AnimationTrack::Seek(float time) {
    EventOrientedTrack::Seek(time);
    if (!animation || !animation->enabled()) return;
    ResetAnimations();
    // The index is -1 if no key has been passed.
    index() >= 0 ? ReplayKeys(time) : ShowDefault(time);
    animation->ShowPose();
}

void AnimationTrack::ResetAnimations() {
    const auto reset = [this](const std::string& name) {
        if (PlayedClip* state = animation->clip(name)) state->Stop();
    };
    reset(defaultAnimation);
    // Later keys count too: after a jump backwards, their clips may still be playing.
    for (int i = 0; i < keyCount(); ++i) {
        if (const auto* fade = dynamic_cast<const CrossFadeAnimationKey*>(&key(i))) reset(fade->animation);
    }
}

void AnimationTrack::ReplayKeys(float time) {
    std::array<const CrossFadeAnimationKey*, 10> lastOfLayer{}; // only so many layers blend when seeking
    for (int i = 0; i <= index(); ++i) {
        const auto* passed = dynamic_cast<const CrossFadeAnimationKey*>(&key(i));
        if (!passed || !animation->clip(passed->animation)) continue;
        const auto layer = static_cast<size_t>(passed->layer);
        // Hands over the previous key of the same layer and remembers this one. A layer outside 0
        // to 9 gets no previous key, so its clip has full weight at once.
        Replay(*passed, layer < lastOfLayer.size() ? std::exchange(lastOfLayer[layer], passed) : nullptr, time);
    }
}

void AnimationTrack::Replay(const CrossFadeAnimationKey& passed, const CrossFadeAnimationKey* before, float time) {
    const float age = time - passed.fireTime();
    // A key at 2 s with a fade of 0.3 s, sought at 2.1 s, gets weight 1/3. The clip before it
    // keeps 2/3, and 0.2 s of the fade remain.
    const float weight = before && age < passed.fadeLenght ? age / passed.fadeLenght : 1;
    if (before) {
        // The clip exists, because ReplayKeys leaves out keys without one.
        PlayedClip& leaving = *animation->clip(before->animation);
        leaving.Stop();
        leaving.weight = 1 - weight;
        leaving.time = weight < 1 ? time - before->fireTime() : 0;
    }
    // This can be the clip that is leaving. Its new weight and time then replace those set above.
    PlayedClip& state = *animation->clip(passed.animation);
    passed.ApplyStateParameters(state);
    animation->CrossFade(passed.animation, (1 - weight) * passed.fadeLenght, passed.mode); // the rest of the blend
    state.weight = weight;
    state.time = age;
}

void AnimationTrack::ShowDefault(float time) {
    PlayedClip* state = animation->clip(defaultAnimation);
    if (!state) return;
    animation->Play(defaultAnimation, Engine::PlayMode::StopAll);
    state->time = time;
    state->weight = 1;
}

float AnimationTrack::maxTime() const {
    // Only the last key counts: at 4 s with a clip of 2 s, the result is 6.
    if (keyCount() == 0) return 0;
    const EventOrientedKey& last = key(keyCount() - 1);
    const auto* fade = dynamic_cast<const CrossFadeAnimationKey*>(&last);
    const PlayedClip* state = fade && animation ? animation->clip(fade->animation) : nullptr;
    return last.fireTime() + (state ? state->length() : 0);
}

} // namespace Olvex::Framework::Sequence
