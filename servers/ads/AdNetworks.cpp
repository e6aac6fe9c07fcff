/*
 * Plays the part of the Java ad libraries, so that the game's ad code can run without a phone.
 * Class hands out library objects, whose Call logs each call and passes it to Answer. What a
 * listener is to hear later goes through Tell into answers_ with a due time, and GiveDueAnswers
 * delivers it in the world's Arrivals stage. The library objects keep no state but a reference to
 * their AdNetworks, so they must not be called after it is gone.
 */
#include "servers/ads/AdNetworks.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Olvex::Servers {

using Arguments = std::vector<Engine::JavaValue>;
using Listener = std::shared_ptr<Engine::JavaListener>;

namespace {

// GiveDueAnswers is static and finds its object here. The destructor leaves the stage function in
// place, so null has to make that function do nothing.
AdNetworks* playing = nullptr;

// The name carries the zone and the ad's fate from the request to the show, so nothing needs to be
// stored in between.
constexpr std::string_view AdName = "ad for ", BrokenAdName = "broken ad for "; // followed by the network's zone

// The first text counts, wherever it stands among the arguments; later ones are ignored. Without
// any, the subject is empty.
std::string TextIn(const Arguments& arguments) {
    for (const Engine::JavaValue& argument : arguments) {
        if (const auto* text = std::get_if<std::string>(&argument)) return *text;
    }
    return "";
}

// Null if no listener was passed. Tell then drops the answer.
Listener ListenerIn(const Arguments& arguments) {
    for (const Engine::JavaValue& argument : arguments) {
        if (const auto* listener = std::get_if<Listener>(&argument)) return *listener;
    }
    return nullptr;
}

} // namespace

// ---- The libraries ----

// A Java class that has only static methods.
class AdNetworks::Library : public Engine::JavaObject {
public:
    Library(AdNetworks& networks, std::string name) : networks_(networks), name_(std::move(name)) {}

    // Final, so that no library can skip the log. The call is logged before it is answered, even
    // if the method is unknown.
    Engine::JavaValue Call(const std::string& method, const Arguments& arguments) final {
        const std::string subject = TextIn(arguments);
        networks_.calls_.push_back(name_ + "." + method + (subject.empty() ? "" : " " + subject));
        return Answer(method, subject, ListenerIn(arguments));
    }
    Engine::JavaValue Field(const std::string& name) override { throw Engine::ArgumentError("no field " + name); }

protected:
    // The returned value reaches the game at once. Everything that a real library would report
    // later has to go through Tell.
    virtual Engine::JavaValue Answer(const std::string& method, const std::string& subject,
                                     const Listener& listener) = 0;

    void Tell(double seconds, const Listener& listener, const std::string& method, const Arguments& arguments) {
        // The copies keep the listener and its arguments alive until the answer is due, even if
        // the library object is gone by then.
        if (listener) networks_.AnswerIn(seconds, [=] { listener->Called(method, arguments); });
    }

    AdNetworks& networks_;

private:
    std::string name_;
};

class AdNetworks::TapsellLibrary : public Library {
    using Library::Library;

    Engine::JavaValue Answer(const std::string& method, const std::string& subject, const Listener& listener) override {
        const Network network = networks_.tapsell;
        const double soon = networks_.answerSeconds;
        if (method == "initialize") {
            Tell(soon, listener, "success", {std::string("Tapsell")});
        } else if (method.starts_with("request")) {
            // HasNone is told of the error and then leaves with IsSilent, which is told nothing.
            if (network == Network::HasNone) Tell(soon, listener, "error", {std::string("no ad")});
            if (network == Network::HasNone || network == Network::IsSilent) return {};
            const std::string_view ad = network == Network::BreaksDown ? BrokenAdName : AdName;
            Tell(soon, listener, "response", {std::string(ad) + subject, subject});
        } else if (method == "showRewardedVideoAd") {
            // The name decides, not the present setting: an ad requested under BreaksDown fails
            // even if tapsell has changed since.
            if (subject.starts_with(BrokenAdName)) {
                Tell(soon, listener, "error", {std::string("the ad can't be shown")});
                return {};
            }
            // Cuts off the 7 characters of "ad for ", so "ad for Dogtag" gives the zone "Dogtag".
            // The subject must be a name from an earlier "response".
            const Arguments ad{subject, subject.substr(AdName.size())};
            // Even with no delay this waits in answers_, so the game's call returns before its
            // listener is called.
            Tell(0, listener, "opened", ad);
            // Queued ahead of "closed", so that the reward is heard first when both are given in
            // the same frame. IsClosedEarly gets "closed" alone, after the same time.
            if (network == Network::HasAd) Tell(networks_.adSeconds, listener, "rewarded", ad);
            Tell(networks_.adSeconds, listener, "closed", ad);
        } else if (method == "showNativeBannerAd") {
            Tell(soon, listener, "opened",
                 {std::string("Stand-in"), std::string("A banner of the network"), std::string("Look"),
                  networks_.bannerPicture, networks_.bannerIcon});
        }
        return {};
    }
};

class AdNetworks::AdiveryLibrary : public Library {
    using Library::Library;

    Engine::JavaValue Answer(const std::string& method, const std::string& subject, const Listener& listener) override {
        // Adivery has one listener for all placements. Prepare and Show use the one that was added
        // last.
        if (method == "addListener") networks_.adiveryListener_ = listener;
        if (method == "isLoaded") return std::ranges::count(networks_.loaded_, subject) > 0;
        if (method == "prepareRewardedAd") Prepare(subject);
        if (method == "show") Show(subject);
        return {};
    }

    void Prepare(const std::string& placement) {
        const Listener& listener = networks_.adiveryListener_;
        if (networks_.adivery == Network::IsSilent) return;
        if (networks_.adivery == Network::HasNone) {
            return Tell(networks_.answerSeconds, listener, "onError", {placement, std::string("no ad")});
        }
        // Queued before the event, so that isLoaded already says true when the listener hears of
        // the ad. BreaksDown loads an ad, too, and fails only in Show.
        networks_.AnswerIn(networks_.answerSeconds,
                           [&loaded = networks_.loaded_, placement] { loaded.push_back(placement); });
        Tell(networks_.answerSeconds, listener, "onRewardedAdLoaded", {placement});
    }

    void Show(const std::string& placement) {
        const Listener& listener = networks_.adiveryListener_;
        // Showing uses up the ad, and all entries if the placement was prepared more than once. It
        // isn't loaded again until the next prepareRewardedAd.
        std::erase(networks_.loaded_, placement);
        if (networks_.adivery == Network::BreaksDown) {
            return Tell(networks_.answerSeconds, listener, "onError",
                        {placement, std::string("the ad can't be shown")});
        }
        // The last value says whether the reward is earned: true for HasAd, false for
        // IsClosedEarly.
        Tell(networks_.adSeconds, listener, "onRewardedAdClosed", {placement, networks_.adivery == Network::HasAd});
    }
};

// ---- The phone ----

// Stands for all other Java objects that the game asks for: its methods and fields return nothing.
class AdNetworks::Nothing : public Engine::JavaObject {
    Engine::JavaValue Call(const std::string&, const Arguments&) override { return {}; }
    Engine::JavaValue Field(const std::string&) override { return {}; }
};

AdNetworks::AdNetworks() {
    playing = this;
    Use(this);
    Engine::World::Current().SetStage(Engine::Stage::Arrivals, GiveDueAnswers);
}

AdNetworks::~AdNetworks() {
    playing = nullptr;
    Use(nullptr);
}

// Each call makes a new object, which does no harm since the loaded ads and the listener are kept
// in AdNetworks. Other names get a Nothing instead of null, and calls to it aren't logged.
std::shared_ptr<Engine::JavaObject> AdNetworks::Class(const std::string& name) {
    if (name == "olvex.ads.TapsellPlus") return std::make_shared<TapsellLibrary>(*this, name);
    if (name == "olvex.ads.Adivery") return std::make_shared<AdiveryLibrary>(*this, name);
    return std::make_shared<Nothing>();
}
std::shared_ptr<Engine::JavaObject> AdNetworks::Create(const std::string& className) { return Class(className); }
std::shared_ptr<Engine::JavaObject> AdNetworks::Activity() { return std::make_shared<Nothing>(); }

void AdNetworks::AnswerIn(double seconds, std::function<void()> give) {
    answers_.push_back({Engine::Time::exactRealNow() + seconds, std::move(give)});
}

// Takes the due answers out before it gives them, since each may lead to a new request. That one waits for a later
// frame.
void AdNetworks::GiveDueAnswers() {
    if (!playing) return;
    std::vector<Answer> due;
    std::erase_if(playing->answers_, [&](Answer& answer) {
        // With the usual 0.2 seconds, a request at 10.0 is due at 10.2: a frame at 10.19 leaves it
        // waiting, one at 10.21 takes it.
        if (answer.due > Engine::Time::exactRealNow()) return false;
        due.push_back(std::move(answer));
        return true;
    });
    // An answer may add to answers_, which must not grow while erase_if goes through it.
    for (const Answer& answer : due) answer.give();
}

} // namespace Olvex::Servers
