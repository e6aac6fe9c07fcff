/*
 * Forwards static calls to one Java class and turns its callbacks into the three functions of a
 * Listener. Each listener is registered with Java and also kept in a list here, which
 * PrepareRewardedAd uses to report an error when there is no bridge.
 */
#include "ads/networks/Adivery.h"

#include <vector>

#include "ads/networks/JavaCallbacks.h"

namespace Olvex::Advertisement {

namespace {

constexpr const char* ClassName = "olvex.ads.Adivery";

std::vector<Adivery::Listener> listeners; // kept here, too, to answer with an error where there is no Java

} // namespace

void Adivery::Configure(const std::string& appId) { CallJava(ClassName, "configure", {appId}); }

void Adivery::AddListener(Listener listener) {
    const auto text = [](const auto& arguments, size_t index) { return JavaCallbacks::TextAt(arguments, index); };
    // Each lambda copies the whole listener, so the move into the list further down leaves the
    // callbacks intact. All three functions of a listener must be set, as they are called without
    // a check.
    const JavaCallbacks::Methods methods{
        {"onError", [=](const auto& arguments) { listener.error(text(arguments, 0), text(arguments, 1)); }},
        {"onRewardedAdLoaded", [=](const auto& arguments) { listener.rewardedAdLoaded(text(arguments, 0)); }},
        {"onRewardedAdClosed",
         [=](const auto& arguments) {
             listener.rewardedAdClosed(text(arguments, 0), JavaCallbacks::BoolAt(arguments, 1));
         }},
    };
    CallJava(ClassName, "addListener", {std::make_shared<JavaCallbacks>("olvex.ads.AdiveryListener", methods)});
    listeners.push_back(std::move(listener));
}

void Adivery::PrepareRewardedAd(const std::string& placementId) {
    if (Engine::Java::bridge()) {
        CallJava(ClassName, "prepareRewardedAd", {placementId});
        return;
    }
    // Goes through a copy, because a listener may add another one and so move the elements of the
    // list. The errors arrive before this method returns.
    for (const Listener& listener : std::vector(listeners)) {
        listener.error(placementId, "this advertising network works on phones only");
    }
}

bool Adivery::IsLoaded(const std::string& placementId) { return AskJava(ClassName, "isLoaded", {placementId}); }

void Adivery::Show(const std::string& placementId) { CallJava(ClassName, "show", {placementId}); }

} // namespace Olvex::Advertisement
