// The track that plays an object's clips.
#pragma once

#include <string>

#include "engine/animation/ClipPlayer.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"

namespace Olvex::Framework::Sequence {

class AnimationKey : public EventOrientedKey {
public:
    Engine::Ref<Engine::ClipPlayer> animationComponent; // the track's own, which it sets

    bool isSingleExecution() const override { return true; }
};

// Goes over into a clip of the player. Nothing happens when there is no such clip.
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

// A seek shows the pose that all keys up to then lead to, with the fade that is under way. The player goes on by
// itself, also while the sequence is paused.
class AnimationTrack : public EventOrientedTrack {
public:
    Engine::Ref<Engine::ClipPlayer> animation;
    std::string defaultAnimation = "Idle"; // what a seek before the first key shows
    bool preview = true;                   // it also shows the pose where nothing runs, as in a builder

    TrackType trackType() const override { return TrackType::Animation; }
    void Evaluate(float time) override;
    void Seek(float time) override;
    float maxTime() const override; // with the clip of the last key

protected:
    void InitializeEvent(EventOrientedKey& key) override;

private:
    void ResetAnimations();
    void ReplayKeys(float time);
    void Replay(const CrossFadeAnimationKey& passed, const CrossFadeAnimationKey* before, float time);
    void ShowDefault(float time);
};

} // namespace Olvex::Framework::Sequence
