// Simulates the advertising networks, which a phone reaches through their Java libraries.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/outside/Java.h"

namespace Olvex::Servers {

// How a network reacts to each request.
enum class Network : uint8_t {
    HasAd,         // an ad that can be watched to its end
    IsClosedEarly, // the viewer closes the ad before he has earned the reward
    BreaksDown,    // an ad that fails when it is shown
    HasNone,
    IsSilent // no request is ever answered
};

// While an AdNetworks exists, the game runs as on a phone that has the libraries of the game's two networks and no
// others.
class AdNetworks : public Engine::Java {
public:
    AdNetworks();
    ~AdNetworks() override;

    Network tapsell = Network::HasAd;
    Network adivery = Network::HasAd;
    double answerSeconds = 0.2; // real time from a request to its answer
    double adSeconds = 2;

    // The addresses of a banner's two picture files.
    std::string bannerPicture, bannerIcon;

    // The calls so far, each as "olvex.ads.Adivery.show Dogtag".
    const std::vector<std::string>& calls() const { return calls_; }

    std::shared_ptr<Engine::JavaObject> Class(const std::string& name) override;
    std::shared_ptr<Engine::JavaObject> Create(const std::string& className) override;
    std::shared_ptr<Engine::JavaObject> Activity() override;

private:
    class Library;
    class TapsellLibrary;
    class AdiveryLibrary;
    class Nothing;

    struct Answer {
        double due;
        std::function<void()> give;
    };

    void AnswerIn(double seconds, std::function<void()> give);
    static void GiveDueAnswers(); // called between two frames

    std::vector<Answer> answers_;
    std::vector<std::string> calls_;
    std::vector<std::string> loaded_; // Adivery's placements that have an ad loaded
    std::shared_ptr<Engine::JavaListener> adiveryListener_;
};

} // namespace Olvex::Servers
