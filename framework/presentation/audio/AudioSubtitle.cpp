/*
 * Turns the subtitles of a clip into a queue sorted by game time and passes each title to the
 * renderer when its time has come. Show fills the queue, FrameStep empties it from the front, and
 * ShowTitle looks up the text by its key.
 */
#include "framework/presentation/audio/AudioSubtitle.h"

#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/presentation/audio/SubtitleRenderer.h"

namespace Olvex::Framework {

using Engine::Time;

void AudioSubtitle::Created() {
    if (Claim(*this)) DynamicBehaviour::Created();
}

void AudioSubtitle::GetReferences() {
    DynamicBehaviour::GetReferences();
    if (!subRenderer) subRenderer = Find<SubtitleRenderer>();
}

void AudioSubtitle::Show(const Engine::Ref<Engine::SoundClip>& clip) {
    // Without a clip the present queue stays; a clip without subtitles does clear it.
    if (!clip) return;
    queue_.clear();
    const AudioClipSubtitle* subtitle = GetSubtitle(clip);
    if (!subtitle) return;
    for (const Subtitle& title : subtitle->titles) queue_.push_back({Time::exactNow() + title.time, title});
    // FrameStep looks only at the front, so the earliest title must be there. Titles with equal
    // times keep their order from the list.
    std::ranges::stable_sort(queue_, {}, &SubTime::time);
}

const AudioClipSubtitle* AudioSubtitle::GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                                    Dictionary** dictionary) const {
    for (const Engine::Ref<Dictionary>& each : dictionaries) {
        const AudioClipSubtitle* found = each ? each->GetSubtitle(clip) : nullptr;
        if (!found) continue;
        if (dictionary) *dictionary = each.get();
        return found;
    }
    return nullptr;
}

const std::string& AudioSubtitle::GetText(std::string_view key) const {
    static const std::string none;
    // If `translations` has entries but all are null, the result is the empty text; `dictionaries`
    // is not tried then.
    for (const Engine::Ref<Dictionary>& each : translations.empty() ? dictionaries : translations) {
        if (each) return each->GetValue(key);
    }
    return none;
}

void AudioSubtitle::FrameStep() {
    if (Global::isGamePaused) return;
    while (!queue_.empty() && queue_.front().time <= Time::exactNow()) {
        // Taken out before pop_front destroys the entry. Several titles that are due are shown in
        // the same step.
        const Subtitle title = std::move(queue_.front().title);
        queue_.pop_front();
        ShowTitle(title);
    }
}

void AudioSubtitle::ShowTitle(const Subtitle& title) {
    const std::string& text = GetText(title.titleKey);
    if (!subRenderer || text.empty()) return;
    if (title.overrideStyle) {
        subRenderer->ShowTitle(text, title.duration, title.fontColor, title.fontStyle, title.alignment);
    } else {
        subRenderer->ShowTitle(text, title.duration);
    }
}

} // namespace Olvex::Framework
