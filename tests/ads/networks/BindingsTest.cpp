// The bindings to advertising libraries that no adapter uses yet, and the events that these libraries send.
#include "ads/networks/Adad.h"
#include "ads/networks/MessagePlugins.h"
#include "engine/base/Errors.h"
#include "engine/outside/Http.h"
#include "engine/outside/Java.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Advertisement;
using namespace Rehearsal;

namespace {

// Remembers the last listener, so that the test can answer.
class AdadPhone : public Engine::Java, public Engine::JavaObject, public std::enable_shared_from_this<AdadPhone> {
public:
    std::string calls;
    std::shared_ptr<Engine::JavaListener> listener;

    // One object plays the class, the created object and the activity, so that all calls arrive in
    // Call() and are noted in order.
    std::shared_ptr<Engine::JavaObject> Class(const std::string&) override { return shared_from_this(); }
    std::shared_ptr<Engine::JavaObject> Create(const std::string&) override { return shared_from_this(); }
    std::shared_ptr<Engine::JavaObject> Activity() override { return shared_from_this(); }
    Engine::JavaValue Field(const std::string&) override { return {}; }
    Engine::JavaValue Call(const std::string& method, const std::vector<Engine::JavaValue>& arguments) override {
        calls += method;
        for (const Engine::JavaValue& argument : arguments) {
            if (const auto* text = std::get_if<std::string>(&argument)) calls += " " + *text;
            // Only the latest listener is kept. The test speaks through it as the library would.
            if (const auto* given = std::get_if<std::shared_ptr<Engine::JavaListener>>(&argument)) listener = *given;
        }
        calls += "; ";
        // True for the general video only: it's ready without preparation, while the rewarded one
        // has to be loaded.
        return method == "isGeneralVideoAdReady";
    }
};

TEST(Adad, EachWaitEndsOnceWhateverTheLibrarySays) {
    const auto phone = std::make_shared<AdadPhone>();
    // Java gets a plain pointer, so it must be taken back before the phone goes out of scope.
    Engine::Java::Use(phone.get());
    std::string heard;
    const auto note = [&](const char* what) { return [&heard, what] { heard += what; }; };
    Adad& adad = Adad::instance();
    adad.Initinalize({.app = "us", .videos = {"C", "R", "G"}, .banners = {"B"}});

    // The video is ready, so the answer comes within the call and no listener is needed.
    adad.PrepareVideo(AdadVideoType::general, note("ready "));
    EXPECT_EQ(heard, "ready ");
    adad.PrepareVideo(AdadVideoType::rewarded, note("loaded "),
                      [&](int32_t code, const std::string& message) { heard += message + std::to_string(code) + " "; });
    EXPECT_EQ(phone->listener->interfaceName(), "ir.adad.video.AdadVideoAdListener");
    adad.ShowVideo(AdadVideoType::rewarded, note("watched "));
    // The events come in the order of a real show, with "onLoaded" twice. The second one must not
    // call the function again.
    for (const char* method : {"onLoaded", "onLoaded", "onShowed", "onVideoAdComplete", "onVideoAdDestroy"}) {
        phone->listener->Called(method, {});
    }
    phone->listener->Called("onError", {int32_t{7}, std::string("gone")});
    // An error without code and message must neither be read beyond its arguments nor be reported
    // a second time.
    phone->listener->Called("onError", {});
    EXPECT_EQ(heard, "ready loaded watched gone7 ");

    adad.ShowBannerAd("B", BannerAnchoreHorizental::right, BannerAnchoreVertical::top, {}, note("closed "));
    phone->listener->Called("onClosed", {});
    EXPECT_TRUE(heard.ends_with("closed "));
    EXPECT_EQ(phone->calls,
              "initialize us; isGeneralVideoAdReady; isRewardVideoAdReady; prepareRewardVideoAd R; showRewardVideoAd; "
              "createBannerAds B right top; ");
    Engine::Java::Use(nullptr);
}

// Records the events of the plug-ins.
class Ear : public Engine::Component {
public:
    // Each event adds a word and a blank, so one comparison checks their number and their order.
    std::string heard;

    void Reward() { heard += "reward "; }
    void NoReward() { heard += "no reward "; }
    void Failed() { heard += "failed "; }
    void Verified() { heard += "verified "; }
    void Refused() { heard += "refused "; }
    void Error(const std::string& error) { heard += error + " "; }
    void Completed(bool value) { heard += value ? "yes " : "no "; }
};

TEST(MagnetPlugin, OnlyARewardWithAllItsPartsCanBeVerified) {
    MagnetPlugin& magnet = Engine::Object::Make().Add<MagnetPlugin>();
    Ear& ear = Engine::Object::Make().Add<Ear>();
    std::string& heard = ear.heard;
    magnet.rewardSuccessful.Add(&ear, &Ear::Reward);
    magnet.rewardUnsuccessful.Add(&ear, &Ear::NoReward);
    magnet.loadFailed.Add(&ear, &Ear::Failed);
    magnet.adVerified.Add(&ear, &Ear::Verified);
    magnet.adNotVerified.Add(&ear, &Ear::Refused);
    magnet.adVerifyError.Add(&ear, &Ear::Error);

    // The second part is missing, so neither a reward is reported nor an advertisement kept for
    // verification.
    magnet.onMagnetEventReceived("REWARDSUCCESSFUL|only this");
    magnet.VerifyLastAd();
    EXPECT_EQ(heard, "no valid ad found to verify ");
    heard.clear();
    magnet.onMagnetEventReceived("REWARDFAILED");
    // One message raises two events here, in this order.
    EXPECT_EQ(heard, "no reward failed ");
    heard.clear();

    std::string verdict = "OK";
    bool isSlow = true;
    Engine::Http::Replace([&](const Engine::Http::Question&) {
        // The verdict is copied when the question is asked, but isSlow is read again whenever
        // ready is called. So the test can hold an answer back and release it later.
        return Engine::Http::Answer{.content = verdict, .ready = [&] { return !isSlow; }};
    });
    magnet.onMagnetEventReceived("REWARDSUCCESSFUL|track|token");
    magnet.VerifyLastAd();
    // The first question is still open, so this one is refused at once and its word comes before
    // "verified".
    magnet.VerifyLastAd();
    isSlow = false;
    Frames(5, 0.1);
    verdict = "no";
    // The advertisement is still known after its verification and can be asked about again. Any
    // verdict but "OK" would do for a refusal here.
    magnet.VerifyLastAd();
    Frames(5, 0.1);
    EXPECT_EQ(heard, "reward already verifing another ad verified refused ");
}

TEST(AdPlay, ATextThatIsNoTruthValueIsNoAnswer) {
    AdPlay& plugin = Engine::Object::Make().Add<AdPlay>();
    Ear& ear = Engine::Object::Make().Add<Ear>();
    plugin.adComplete.Add(&ear, &Ear::Completed);
    plugin.onAdComplete("True");
    plugin.onAdComplete("false");
    // The exception comes before the event, so nothing is added to what was heard.
    EXPECT_THROW(plugin.onAdComplete("perhaps"), Engine::FormatError);
    EXPECT_EQ(ear.heard, "yes no ");
}

} // namespace
