// The places of the game that pay for a watched video.
#pragma once

#include "ads/mediation/InterstitialManager.h"

namespace Olvex::Game {

enum class VideoPlace { GoldenCase, ExtraLootbox, RandomWarcard, FreeDogtag, ReduceUpgrade = 5 };

// Its `zones` stand in the order of these places.
class InterstitialUI : public Advertisement::InterstitialManager {
public:
    static InterstitialUI* myInstance(); // or none

    // Whether the place's zone has not reached its limit of the day; true without a manager.
    static bool IsEnabled(VideoPlace place);
    static void Prepare(VideoPlace place); // the networks learn of the zone before its button is pressed

    // Shows a video there, or that the place has reached its limit. Who has watched it to its end gets what the
    // operation grants, unless its owner has gone.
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
