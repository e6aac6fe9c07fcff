// Shows what a voice says, line by line while it speaks.
#pragma once

#include <deque>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/sequences/Subtitle.h"
#include "framework/text/Dictionary.h"

namespace Olvex::Framework {

class SubtitleRenderer;

// A scene has one. It goes by game time from the call, not by the sound's position.
class AudioSubtitle : public DynamicBehaviour, public SceneSingleton<AudioSubtitle> {
public:
    using Dictionaries = std::vector<Engine::Ref<Dictionary>>;

    Dictionaries dictionaries;                 // asked in this order
    Dictionaries translations;                 // if there are any, the texts are theirs
    Engine::Ref<SubtitleRenderer> subRenderer; // if not set, the one on its object

    void Show(const Engine::Ref<Engine::SoundClip>& clip); // the lines of the clip before that are still to come go

    // The titles of a clip, or none, and the dictionary that has them.
    const AudioClipSubtitle* GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                         Dictionary** dictionary = nullptr) const;
    const std::string& GetText(std::string_view key) const; // the first dictionary decides

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    struct SubTime {
        double time; // of the game
        Subtitle title;
    };

    void ShowTitle(const Subtitle& title);

    std::deque<SubTime> queue_;
};

} // namespace Olvex::Framework
