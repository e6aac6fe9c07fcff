/*
 * Passes requests for ads to one Java class on the phone and brings the answers back to C++
 * handlers. Requests that expect an answer go through Ask, which adds the error handler and hands
 * Java a listener object with one entry for each event. WithAd and WithText turn the listener's
 * list of arguments into what the handlers take. Consent and banner clicks expect no answer and go
 * straight to CallJava.
 */
#include "ads/networks/TapsellPlus.h"

#include "ads/networks/JavaCallbacks.h"

namespace Olvex::Advertisement {

namespace {

constexpr const char* ClassName = "olvex.ads.TapsellPlus";
constexpr const char* InterfaceName = "olvex.ads.TapsellPlusListener";
constexpr const char* Away = "this advertising network works on phones only";

using Arguments = JavaCallbacks::Arguments;

// Argument 0 fills responseId and argument 1 fills zoneId, in the order of AdModel's fields.
// Reordering those fields would silently swap the two ids.
auto WithAd(TapsellPlus::AdHandler handler) {
    return [handler = std::move(handler)](const Arguments& arguments) {
        handler({JavaCallbacks::TextAt(arguments, 0), JavaCallbacks::TextAt(arguments, 1)});
    };
}

auto WithText(TapsellPlus::TextHandler handler) {
    return [handler = std::move(handler)](const Arguments& arguments) { handler(JavaCallbacks::TextAt(arguments, 0)); };
}

void Ask(const char* method, const std::string& subject, JavaCallbacks::Methods methods,
         const TapsellPlus::TextHandler& failed) {
    // Here the failure handler runs before Ask returns, so a caller must have set its own state
    // before it asks. ZonedService::Load, for example, sets isRequesting_ first, and the handler
    // can then clear it.
    if (!Engine::Java::bridge()) return failed(Away);
    methods["error"] = WithText(failed);
    // The listener is held by a shared_ptr because an answer may come after this function and its
    // local variables are gone.
    CallJava(ClassName, method, {subject, std::make_shared<JavaCallbacks>(InterfaceName, std::move(methods))});
}

} // namespace

void TapsellPlus::Initialize(const std::string& appKey, TextHandler succeeded, TextHandler failed) {
    Ask("initialize", appKey, {{"success", WithText(std::move(succeeded))}}, failed);
}

void TapsellPlus::SetGdprConsent(bool consent) { CallJava(ClassName, "setGdprConsent", {consent}); }

void TapsellPlus::RequestRewardedVideoAd(const std::string& zoneId, AdHandler answered, TextHandler failed) {
    Ask("requestRewardedVideoAd", zoneId, {{"response", WithAd(std::move(answered))}}, failed);
}

void TapsellPlus::ShowRewardedVideoAd(const std::string& responseId, AdHandler opened, AdHandler rewarded,
                                      AdHandler closed, TextHandler failed) {
    Ask("showRewardedVideoAd", responseId,
        {{"opened", WithAd(std::move(opened))},
         {"rewarded", WithAd(std::move(rewarded))},
         {"closed", WithAd(std::move(closed))}},
        failed);
}

void TapsellPlus::RequestNativeBannerAd(const std::string& zoneId, AdHandler answered, TextHandler failed) {
    Ask("requestNativeBannerAd", zoneId, {{"response", WithAd(std::move(answered))}}, failed);
}

void TapsellPlus::ShowNativeBannerAd(const std::string& responseId,
                                     std::function<void(const TapsellPlusNativeBannerAd&)> opened, TextHandler failed) {
    const auto open = [opened = std::move(opened)](const Arguments& arguments) {
        const auto text = [&](size_t index) { return JavaCallbacks::TextAt(arguments, index); };
        // The order of the five texts is that of the struct's fields: title, description, text of
        // the call to action, landscape picture, icon.
        opened({text(0), text(1), text(2), text(3), text(4)});
    };
    Ask("showNativeBannerAd", responseId, {{"opened", open}}, failed);
}

void TapsellPlus::ClickNativeBannerAd(const std::string& responseId) {
    CallJava(ClassName, "clickNativeBannerAd", {responseId});
}

} // namespace Olvex::Advertisement
