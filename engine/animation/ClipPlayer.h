// Plays clips by name, for objects without a controller.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/AnimatedPose.h"
#include "engine/math/Curve.h"

namespace Engine {

// The numbers are stored, so they must not change.
enum class PlayMode { StopSameLayer = 0, StopAll = 4 };
enum class BlendMode { Blend = 0, Additive = 1 };

// One clip of a ClipPlayer, and how it is played.
class PlayedClip {
public:
    PlayedClip(std::string name, const Ref<Clip>& clip) : name(std::move(name)), clip(clip) {}

    std::string name;
    Ref<Clip> clip;
    double time = 0; // seconds; counts on from loop to loop
    float speed = 1;
    float weight = 0; // 0..1; the clip plays while this is above 0 or growing
    int layer = 0;    // higher ones cover lower ones
    BlendMode blendMode = BlendMode::Blend;
    WrapMode wrapMode = WrapMode::Default; // Default: the clip says whether it loops

    float length() const { return clip->length(); }
    void Stop(); // at once, and rewinds it

private:
    friend class ClipPlayer;

    bool plays() const { return weight > 0 || (fading_ && target_ > 0); }
    WrapMode wrap() const;
    double share() const; // the position in the clip, 0..1
    void Fade(float target, float seconds);
    void Advance(float seconds, std::vector<Clip::Due>& due);
    bool AtEnd() const;

    bool fading_ = false;
    float target_ = 0; // of the weight
    float left_ = 0;   // seconds until it is reached
};

// Clips advance in the frame's animation stage. What they have moved stays where it is when the last one ends.
class ClipPlayer final : public Animated {
public:
    void Add(const std::string& name, const Ref<Clip>& clip) { clips_.emplace_back(name, clip); }
    PlayedClip* clip(std::string_view name); // none if there is no such clip; valid until the next Add

    // From the next frame on this clip's weight rises within so many seconds, while that of the others falls. If the
    // clip already plays, it goes on from where it is. Returns false if there is no such clip.
    bool CrossFade(std::string_view name, float seconds = 0.3f, PlayMode mode = PlayMode::StopSameLayer);
    bool Play(std::string_view name, PlayMode mode = PlayMode::StopSameLayer) { return CrossFade(name, 0, mode); }
    void Stop();
    bool playing() const;

    void ShowPose() override;

private:
    void NextFrame(float seconds) override;
    std::optional<int> LayerAbove(std::optional<int> layer) const;

    std::vector<PlayedClip> clips_;
    Transient<AnimatedPose> pose_;
    Transient<std::vector<Clip::Due>> due_;
};

} // namespace Engine
