/*
 * Plays several clips on one object and mixes them by weight, layer by layer. A frame advances the
 * clips, collecting the events they pass in due_, then shows the pose, stops the clips that have
 * ended and only then makes the calls. Starting and ending clips goes through fades, which
 * CrossFade merely sets up and the next frames carry out.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/objects/Object.h"

namespace Engine {

// ---- PlayedClip ----

WrapMode PlayedClip::wrap() const {
    if (wrapMode != WrapMode::Default) return wrapMode;
    return clip->loops ? WrapMode::Loop : WrapMode::Once;
}

double PlayedClip::share() const {
    // Time runs on beyond the length and is folded here. At 1.25 lengths, Loop gives 0.25,
    // PingPong gives |1.25 - 2| = 0.75 on its way back, and the other modes stay at 1.
    const double share = time / length();
    if (wrap() == WrapMode::Loop) return share - std::floor(share);
    if (wrap() == WrapMode::PingPong) return std::abs(share - 2 * std::floor((share + 1) / 2));
    return std::clamp(share, 0.0, 1.0);
}

void PlayedClip::Fade(float target, float seconds) {
    // Starts from whatever weight the clip has now, so a fade can replace an unfinished one. With
    // 0 seconds the target is reached in the next Advance.
    fading_ = true;
    target_ = target;
    left_ = seconds;
}

void PlayedClip::Advance(float seconds, std::vector<Clip::Due>& due) {
    if (fading_) {
        fading_ = left_ > seconds;
        // Takes the part of the remaining way that fits the remaining time, which makes the fade
        // linear: from 0 to 1 in 0.4 seconds, steps of 0.1 give 0.25, then 0.25 + 0.75 / 3 = 0.5.
        // Division happens only while left_ is larger than the step.
        weight = fading_ ? weight + (target_ - weight) * seconds / left_ : target_;
        left_ -= seconds;
    }
    // The old time is where the last step ended, so the spans join and no event is lost or
    // repeated between them.
    const double from = std::exchange(time, time + static_cast<double>(seconds) * speed);
    const bool loops = wrap() == WrapMode::Loop || wrap() == WrapMode::PingPong;
    clip->ForEachEvent(from / length(), time / length(), loops, [&](const Clip::Event& event, double loop) {
        // Odd loops of PingPong are the way back, on which no calls are made.
        const bool backwards = wrap() == WrapMode::PingPong && std::fmod(loop, 2) != 0;
        if (!backwards) due.push_back({clip, &event});
    });
}

bool PlayedClip::AtEnd() const {
    return !plays() || (wrap() == WrapMode::Once && (speed < 0 ? time <= 0 : time >= length()));
}

void PlayedClip::Stop() {
    fading_ = false;
    weight = 0;
    time = 0;
}

// ---- ClipPlayer ----

PlayedClip* ClipPlayer::clip(std::string_view name) {
    for (PlayedClip& clip : clips_) {
        if (clip.name == name && clip.clip) return &clip;
    }
    return nullptr;
}

bool ClipPlayer::CrossFade(std::string_view name, float seconds, PlayMode mode) {
    PlayedClip* next = clip(name);
    if (!next) return false;
    // A clip that still plays, perhaps while fading out, goes on from where it is.
    if (!next->plays()) next->time = 0;
    for (PlayedClip& clip : clips_) {
        const bool ends = mode == PlayMode::StopAll || clip.layer == next->layer;
        if (ends && clip.plays()) clip.Fade(0, seconds);
    }
    // Must follow the loop, which may have set this clip to fade out along with the rest of its
    // layer.
    next->Fade(1, seconds);
    return true;
}

void ClipPlayer::Stop() {
    for (PlayedClip& clip : clips_) clip.Stop();
}

bool ClipPlayer::playing() const {
    return std::any_of(clips_.begin(), clips_.end(), [](const PlayedClip& clip) { return clip.plays(); });
}

void ClipPlayer::NextFrame(float seconds) {
    if (!playing()) return;
    for (PlayedClip& clip : clips_) {
        if (clip.clip && clip.plays()) clip.Advance(seconds, *due_);
    }
    ShowPose();
    for (PlayedClip& clip : clips_) {
        // Only after the pose has been shown, since Stop sets the weight to 0 and the last moment
        // of the clip would be missing.
        if (clip.clip && clip.AtEnd()) clip.Stop();
    }
    // Calls come last because they may start or stop clips. A call may also disable or doom the
    // object, so this is checked before each one, and the remaining calls are then dropped.
    for (size_t i = 0; i < due_->size() && running() && !object().doomed(); ++i) {
        const auto call = [this, i] { (*due_)[i].Call(*this); };
        Log::Contain("animation", this, call);
    }
    due_->clear();
}

std::optional<int> ClipPlayer::LayerAbove(std::optional<int> layer) const {
    std::optional<int> next;
    for (const PlayedClip& clip : clips_) {
        const bool above = clip.clip && clip.weight > 0 && (!layer || clip.layer > *layer);
        // Picks the lowest layer above the given one, or the lowest of all if none is given. Clips
        // in layers 5, 0 and 2 are thus visited as 0, 2, 5 without sorting.
        if (above && (!next || clip.layer < *next)) next = clip.layer;
    }
    return next;
}

void ClipPlayer::ShowPose() {
    AnimatedPose& pose = *pose_;
    const std::optional<int> lowest = LayerAbove({});
    if (!lowest) return;
    for (const PlayedClip& clip : clips_) {
        if (clip.clip) pose.Bind(object(), *clip.clip);
    }
    pose.Begin();
    for (std::optional<int> layer = lowest; layer; layer = LayerAbove(layer)) {
        const auto forEach = [&](BlendMode mode, auto visit) {
            for (const PlayedClip& clip : clips_) {
                if (clip.clip && clip.weight > 0 && clip.layer == layer && clip.blendMode == mode) visit(clip);
            }
        };
        float total = layer == lowest ? 0 : 1; // there is nothing below the lowest layer to mix with
        float sum = 0;
        forEach(BlendMode::Blend, [&](const PlayedClip& clip) { sum += clip.weight; });
        // In the lowest layer, two clips at 0.2 count as 0.5 each. In a higher one, a single clip
        // at 0.3 keeps 0.3 and lets the layers below show through; only sums above 1 are scaled
        // down. Without blended clips the total may be 0, but then nothing is divided by it.
        total = std::max(total, sum);
        forEach(BlendMode::Blend,
                [&](const PlayedClip& clip) { pose.Mix(*clip.clip, clip.share(), clip.weight / total); });
        pose.EndLayer(1);
        // Added once the layer's blend is finished, and with their own weights, not as shares of
        // the total.
        forEach(BlendMode::Additive, [&](const PlayedClip& clip) { pose.Add(*clip.clip, clip.share(), clip.weight); });
    }
    pose.Write();
}

} // namespace Engine
