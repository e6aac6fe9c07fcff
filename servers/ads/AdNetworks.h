// Plays the networks of advertisements, which are reached through their Java libraries on a phone.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/outside/Java.h"

namespace Olvex::Servers {

// What a network does with each request.
enum class Network : uint8_t {
    HasAd,         // which can be watched to its end
    IsClosedEarly, // the viewer closes its ad before the reward
    BreaksDown,    // it has an ad, which can't be shown
    HasNone,
    IsSilent // it never answers
};

// From now on the game runs as on a phone with the libraries of the game's two networks, and with nothing else there.
class AdNetworks : public Engine::Java {
public:
    AdNetworks();
    ~AdNetworks() override;

    Network tapsell = Network::HasAd;
    Network adivery = Network::HasAd;
    double answerSeconds = 0.2; // of real time
    double adSeconds = 2;

    // A banner's two pictures: addresses of files.
    std::string bannerPicture, bannerIcon;

    // What was asked, as "olvex.ads.Adivery.show Dogtag".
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
    static void GiveDueAnswers(); // between two frames

    std::vector<Answer> answers_;
    std::vector<std::string> calls_;
    std::vector<std::string> loaded_; // placements of Adivery with an ad
    std::shared_ptr<Engine::JavaListener> adiveryListener_;
};

} // namespace Olvex::Servers
