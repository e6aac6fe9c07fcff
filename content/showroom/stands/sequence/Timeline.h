// Shows a sequence's tracks with their keys, and lets the viewer pause it and seek in it.
#pragma once

#include "content/showroom/stands/sequence/Script.h"

namespace Olvex::Content::Delivery {

// While the sequence is paused, the whole scene stands still.
class Timeline : public Engine::Component {
public:
    static Timeline& Make(const Script& script, Framework::AudioSubtitle& subtitles);

    void Hold(bool on);
    void Seek(float time);
    void ShowSubtitles(bool inPersian); // else in English; the first choice follows the game's language

    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;
    void Destroyed() override;

private:
    void DrawButtons(const Engine::Rect& panel);
    void DrawLane(const Lane& lane, const Engine::Rect& place) const;
    void TakeClicks(const Engine::Rect& lanes);

    Engine::Ref<Framework::Sequence::Matinee> matinee_;
    Engine::Ref<Framework::AudioSubtitle> subtitles_;
    std::vector<Lane> lanes_;
    bool inPersian_ = false;
};

} // namespace Olvex::Content::Delivery
