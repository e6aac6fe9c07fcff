// A track that plays animation clips on an object.
#pragma once

#include <string>

#include "engine/animation/ClipPlayer.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"

namespace Olvex::Framework::Sequence {

class AnimationKey : public EventOrientedKey {
public:
    Engine::Ref<Engine::ClipPlayer> animationComponent; // set by the track

    bool isSingleExecution() const override { return true; }
};

// Blends into a clip of the player. Does nothing if the player has no such clip.
class CrossFadeAnimationKey : public AnimationKey {
public:
    explicit CrossFadeAnimationKey(std::string animation = "Idle") : animation(std::move(animation)) {}

    std::string animation;
    int layer = 0;
    float fadeLenght = 0.3f; // seconds
    Engine::PlayMode mode = Engine::PlayMode::StopAll;
    float speed = 1;
    Engine::BlendMode blendMode = Engine::BlendMode::Blend;
    Engine::WrapMode wrapMode = Engine::WrapMode::Once;

    void FireEvent() override;
    void ApplyStateParameters(Engine::PlayedClip& state) const;
};

// After a seek, the object shows the pose that results from all earlier keys, including an unfinished blend. The player
// runs by itself, so pausing the sequence doesn't stop it.
class AnimationTrack : public EventOrientedTrack {
public:
    Engine::Ref<Engine::ClipPlayer> animation;
    std::string defaultAnimation = "Idle"; // shown by a seek to before the first key
    bool preview = true;                   // also show the pose while the scene isn't running, for tools

    TrackType trackType() const override { return TrackType::Animation; }
    void Evaluate(float time) override;
    void Seek(float time) override;
    float maxTime() const override; // includes the length of the last key's clip

protected:
    void InitializeEvent(EventOrientedKey& key) override;

private:
    void ResetAnimations();
    void ReplayKeys(float time);
    void Replay(const CrossFadeAnimationKey& passed, const CrossFadeAnimationKey* before, float time);
    void ShowDefault(float time);
};

} // namespace Olvex::Framework::Sequence
