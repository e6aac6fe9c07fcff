// The rewarded videos of the game, by where they are offered.
#pragma once

#include "ads/mediation/InterstitialManager.h"

namespace Olvex::Game {

enum class VideoPlace { GoldenCase, ExtraLootbox, RandomWarcard, FreeDogtag, ReduceUpgrade = 5 };

// The inherited `zones` must be in the order of VideoPlace.
class InterstitialUI : public Advertisement::InterstitialManager {
public:
    static InterstitialUI* myInstance(); // or none

    // False once the zone's daily limit is reached. Without a manager always true.
    static bool IsEnabled(VideoPlace place);
    static void Prepare(VideoPlace place); // lets the networks load a video before its button is pressed

    // Shows a video, or a message that the daily limit is reached. `grant` is called only when the video was watched to
    // the end and its owner still exists.
    template <class Owner, class Class>
    static void Watch(VideoPlace place, Owner* owner, void (Class::*grant)()) {
        ShowFor(place, [owner = Engine::Ref<Class>(owner), grant] {
            if (owner) (owner.get()->*grant)();
        });
    }

protected:
    Services CreateServices() override;
    void LoadFromServer() override { Start(Try()); }

private:
    static void ShowFor(VideoPlace place, std::function<void()> grant);
    const std::string& ZoneOf(VideoPlace place) const { return zones.at(static_cast<size_t>(place)).name; }
    Engine::Routine Try();
};

} // namespace Olvex::Game
