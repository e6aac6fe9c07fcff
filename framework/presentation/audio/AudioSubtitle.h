// Shows the subtitles of a voice recording while it plays.
#pragma once

#include <deque>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/sequences/Subtitle.h"
#include "framework/text/Dictionary.h"

namespace Olvex::Framework {

class SubtitleRenderer;

// There is one in a scene. Uses the game time since the call of Show, not the sound's position.
class AudioSubtitle : public DynamicBehaviour, public SceneSingleton<AudioSubtitle> {
public:
    using Dictionaries = std::vector<Engine::Ref<Dictionary>>;

    Dictionaries dictionaries;                 // searched in this order
    Dictionaries translations;                 // if not empty, the texts come from these
    Engine::Ref<SubtitleRenderer> subRenderer; // none: the one on the same object

    void Show(const Engine::Ref<Engine::SoundClip>& clip); // drops lines of the previous clip that are still to come

    // The subtitles of a clip, or none. `dictionary` receives the dictionary that contains them.
    const AudioClipSubtitle* GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                         Dictionary** dictionary = nullptr) const;
    const std::string& GetText(std::string_view key) const; // looks only in the first dictionary

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    struct SubTime {
        double time; // game time at which to show it
        Subtitle title;
    };

    void ShowTitle(const Subtitle& title);

    std::deque<SubTime> queue_;
};

} // namespace Olvex::Framework
