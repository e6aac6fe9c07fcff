/*
 * Passes requests for videos, full-screen banners and placed banners to static Java methods and
 * brings the answers back to C++ handlers. A request first stores its handlers in video_ or
 * banner_, then calls Java; the prepare and create calls also hand over a listener from
 * MakeListener. When Java calls that listener, it finds the stored handler through instance() and
 * uses it up with CallOnce. Each group has one slot per event, so a newer handler replaces one
 * that is still waiting. The tokens must be set before the calls that read them.
 */
#include "ads/networks/Adad.h"

#include "ads/networks/JavaCallbacks.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/DropDown.h"
#include "engine/objects/Object.h"

namespace Olvex::Advertisement {

using Engine::JavaValue;

namespace {

constexpr const char* CoreClass = "ir.adad.core.Adad";
constexpr const char* VideoClass = "ir.adad.video.AdadVideoAd";
constexpr const char* BannerClass = "olvex.ads.AdadBannerAd"; // from the library's plug-in for game engines
constexpr const char* FullscreenClass = "ir.adad.fullscreen.AdadFullscreenBannerAd";
constexpr const char* VideoListener = "ir.adad.video.AdadVideoAdListener";
constexpr const char* AdListener = "ir.adad.ad.AdadAdListener";

// In the order of AdadVideoType.
constexpr const char* VideoNames[] = {"ClosableVideoAd", "RewardVideoAd", "GeneralVideoAd"};
// Indexed by BannerAnchoreVertical, so the order must stay that of the enum: 0 is bottom, 1 is
// top.
constexpr const char* VerticalNames[] = {"bottom", "top"};
constexpr const char* HorizontalNames[] = {"left", "right"};

// The cast turns a negative value into a huge one, so this single comparison rejects values below
// as well as above the range. NameOf relies on this check having been made.
bool IsVideo(AdadVideoType type) { return static_cast<size_t>(type) < std::size(VideoNames); }
std::string NameOf(AdadVideoType type) { return VideoNames[static_cast<size_t>(type)]; }

// The argument lists are built before CallJava looks for the bridge, so a missing bridge has to be
// handled here too; the result is then an empty value.
JavaValue Activity() {
    Engine::Java* java = Engine::Java::bridge();
    return java ? JavaValue(java->Activity()) : JavaValue();
}

template <class Handler, class... Args>
void CallOnce(Handler& handler, const Args&... args) {
    // The slot is emptied before the call. A handler may therefore start a new request that fills
    // the same slot, and its new handler isn't erased afterwards.
    const Handler once = std::exchange(handler, nullptr);
    if (once) once(args...);
}

} // namespace

Adad& Adad::instance() {
    if (!instance_) instance_ = &Engine::Object::Make("Adad").Add<Adad>();
    return *instance_;
}

void Adad::Initinalize() {
    // Reads tokens_.app, which is why the overload with tokens stores them first. The flag below
    // records that the call was made, not that the library answered.
    CallJava(CoreClass, "initialize", {tokens_.app});
    isInitinalize_ = true;
}

void Adad::Initinalize(Tokens tokens) {
    SetTokens(std::move(tokens));
    Initinalize();
}

// For videos both onShowed and onVideoAdComplete call `completed`: the first of them ends the wait.
std::shared_ptr<Engine::JavaListener> Adad::MakeListener(const char* interfaceName, const char* subject,
                                                         Handlers Adad::* handlers) {
    using Arguments = JavaCallbacks::Arguments;
    // The lambdas below copy this text and the member pointers, because Java calls them long after
    // this method has returned.
    const std::string before = std::string("adad ") + subject + " : ";
    const auto simple = [&](const char* line, Done Handlers::* handler) {
        return [=](const Arguments&) {
            Engine::Log::Plain(before + line);
            if (handler) CallOnce(instance().*handlers.*handler);
        };
    };
    // The group of handlers also tells which kind of listener is wanted, so no further parameter
    // is needed.
    const bool isVideo = handlers == &Adad::video_;
    JavaCallbacks::Methods methods{
        {"onLoaded", simple("loaded", &Handlers::loaded)},
        {"onShowed", simple("Showed", isVideo ? &Handlers::completed : &Handlers::showed)},
        {"onClosed", simple("Closed", &Handlers::closed)},
        {"onError",
         [=](const Arguments& arguments) {
             // A missing code or message becomes 0 or an empty text, so the handler is called in
             // any case.
             const int32_t code = JavaCallbacks::NumberAt(arguments, 0);
             const std::string message = JavaCallbacks::TextAt(arguments, 1);
             Engine::Log::Plain(before + "onError : " + std::to_string(code) + " Message: " + message);
             CallOnce((instance().*handlers).failed, code, message);
         }},
        {"onActionOccurred",
         [=](const Arguments& arguments) {
             const int32_t code = JavaCallbacks::NumberAt(arguments, 0);
             Engine::Log::Plain(before + "ActionOccurred : " + std::to_string(code));
             CallOnce((instance().*handlers).acted, code);
         }},
    };
    if (isVideo) {
        methods["onVideoAdStart"] = simple("Start", &Handlers::started);
        methods["onVideoAdComplete"] = simple("Complete", &Handlers::completed);
        // Has no handler to call, so the null member pointer makes this method write to the log
        // and nothing else.
        methods["onVideoAdDestroy"] = simple("Destroy", nullptr);
    }
    return std::make_shared<JavaCallbacks>(interfaceName, std::move(methods));
}

// ---- Videos ----

void Adad::PrepareVideo(AdadVideoType type, Done loaded, Failed failed) {
    // Must be stored before the check for a ready ad, which calls it at once. An empty `loaded`
    // also replaces the old one, whereas a missing `failed` leaves the earlier handler waiting.
    video_.loaded = std::move(loaded);
    if (failed) video_.failed = std::move(failed);
    if (!IsVideo(type)) return;
    // A ready ad is answered directly, before this method returns and without asking Java to
    // prepare another.
    if (IsVideoAdReady(type)) return CallOnce(video_.loaded);
    // For example, rewarded has the value 1, so this calls prepareRewardVideoAd with
    // tokens_.videos[1].
    CallJava(
        VideoClass, "prepare" + NameOf(type),
        {Activity(), tokens_.videos[static_cast<size_t>(type)], MakeListener(VideoListener, "video", &Adad::video_)});
}

void Adad::ShowVideo(AdadVideoType type, Done completed, Failed failed) {
    video_.completed = std::move(completed);
    // The same slot serves PrepareVideo, so a handler given there and not yet used also receives
    // an error from showing.
    if (failed) video_.failed = std::move(failed);
    if (IsVideo(type)) CallJava(VideoClass, "show" + NameOf(type), {Activity()});
}

// The type is checked first, since NameOf would otherwise read past the end of the names. For
// general the Java method is isGeneralVideoAdReady.
bool Adad::IsVideoAdReady(AdadVideoType type) const {
    return IsVideo(type) && AskJava(VideoClass, "is" + NameOf(type) + "Ready");
}
bool Adad::IsVideoAdVisible(AdadVideoType type) const {
    return IsVideo(type) && AskJava(VideoClass, "is" + NameOf(type) + "Visible");
}
void Adad::VideoAdDestroy() const { CallJava(VideoClass, "destroy"); }

// ---- Banners ----

void Adad::PrepareFullScreenBannerAd(Done loaded) {
    // Full-screen and placed banners share the slots of banner_, so an answer about either kind
    // uses up the waiting handler.
    if (loaded) banner_.loaded = std::move(loaded);
    CallJava(FullscreenClass, "prepare",
             {Activity(), tokens_.fullscreen, MakeListener(AdListener, "banner", &Adad::banner_)});
}

void Adad::ShowFullScreenBannerAd(Done showed) {
    if (showed) banner_.showed = std::move(showed);
    CallJava(FullscreenClass, "show", {Activity()});
}

bool Adad::FullscreenIsVisible() const { return AskJava(FullscreenClass, "isVisible"); }
bool Adad::FullscreenIsReady() const { return AskJava(FullscreenClass, "isReady"); }
void Adad::FullscreenDestroy() const { CallJava(FullscreenClass, "destroy"); }

void Adad::ShowBannerAd() {
    // Covers an empty list of tokens as well as a chosen number that is too large.
    if (bannerIndex_ >= tokens_.banners.size()) return;
    ShowBannerAd(tokens_.banners[bannerIndex_], bannerAnchoreHorizental_, bannerAnchoreVertical_);
}

void Adad::ShowBannerAd(const std::string& token, BannerAnchoreHorizental horizontal, BannerAnchoreVertical vertical,
                        Done loaded, Done closed, Done showed) {
    if (loaded) banner_.loaded = std::move(loaded);
    if (closed) banner_.closed = std::move(closed);
    if (showed) banner_.showed = std::move(showed);
    // Both positions index the name tables unchecked, so callers must pass values of the enums.
    // Right and top, for example, are sent as "right" and "top".
    CallJava(BannerClass, "createBannerAds",
             {Activity(), token, std::string(HorizontalNames[static_cast<size_t>(horizontal)]),
              std::string(VerticalNames[static_cast<size_t>(vertical)]),
              MakeListener(AdListener, "banner", &Adad::banner_)});
}

void Adad::SetBannerAnchoreVertical(const Engine::DropDown& list) {
    // The position in the list is taken as the enum value, so the list must offer bottom first and
    // top second.
    bannerAnchoreVertical_ = BannerAnchoreVertical{list.chosen()};
}
void Adad::SetBannerAnchoreHorizental(const Engine::DropDown& list) {
    bannerAnchoreHorizental_ = BannerAnchoreHorizental{list.chosen()};
}
// A negative choice becomes a huge index, which ShowBannerAd() then turns away.
void Adad::SetBannerToken(const Engine::DropDown& list) { bannerIndex_ = static_cast<size_t>(list.chosen()); }

void Adad::Started() {
    // Offers one number per token: three tokens give 0, 1 and 2, which match the indexes that
    // SetBannerToken stores. Tokens set after this point don't change the list.
    if (!bannerDropdown) return;
    std::vector<std::string> numbers;
    for (size_t i = 0; i < tokens_.banners.size(); ++i) numbers.push_back(std::to_string(i));
    bannerDropdown->setChoices(numbers);
}

} // namespace Olvex::Advertisement
