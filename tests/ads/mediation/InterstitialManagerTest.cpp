// Tests how rewarded videos are shown: the choice of a network, failures, daily limits and payment.
#include "ads/mediation/InterstitialManager.h"

#include "ads/AppSetting.h"
#include "engine/storage/Preferences.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Advertisement;
using namespace Rehearsal;

namespace {

// A network that answers at once, or when the test tells it to.
class TestNetwork : public InterstitialService {
public:
    TestNetwork(std::string name, int priority) : InterstitialService(priority), name_(std::move(name)) {}

    // The ways in which Load() answers: with a video, not at all, so that the manager's time limit
    // decides, with a reported failure, or with an exception.
    enum class Loads { AtOnce, Never, Fails, Throws } loads = Loads::AtOnce;
    bool isReady = false;
    int loadCount = 0;
    int showCount = 0;
    std::string zone;

    std::string name() const override { return name_; }
    bool isVideoAvailable() const override { return isReady; }
    void SetZone(const std::string& zoneName) override { zone = zoneName; }
    void Load() override {
        ++loadCount;
        if (loads == Loads::Throws) throw Engine::Error("out of order");
        if (loads == Loads::Fails) OnLoadFailed(InterstitialError::NoAdAvailable, "none");
        if (loads == Loads::AtOnce) {
            // Set before the report, because the manager may ask for the video while it handles
            // OnLoadSuccess().
            isReady = true;
            OnLoadSuccess();
        }
    }
    // Uses up the video but doesn't report an end. The tests send the end themselves, and so
    // choose its time and kind.
    void Show() override {
        ++showCount;
        isReady = false;
    }

    using InterstitialService::OnLoadFailed, InterstitialService::OnLoadSuccess;
    using InterstitialService::OnShowCompleted, InterstitialService::OnShowFailed,
        InterstitialService::OnShowUncompleted;

private:
    std::string name_;
};
using enum TestNetwork::Loads;

class TestManager : public InterstitialManager {
public:
    // The higher priority is tried first, so "second" only serves when "first" can't.
    std::shared_ptr<TestNetwork> first = std::make_shared<TestNetwork>("first", 4);
    std::shared_ptr<TestNetwork> second = std::make_shared<TestNetwork>("second", 2);
    int asked = 0; // how often the configuration was requested

private:
    Services CreateServices() override { return {first, second}; }
    // Leaves the request open until the test hands over an answer with EndLoadFromServer().
    void LoadFromServer() override {
        ++asked;
        BeginLoadFromServer();
    }
};

class Interstitials : public testing::Test {
protected:
    Interstitials() { Restart(); }

    // Simulates a restart of the app: only stored data is kept.
    void Restart() {
        // The constructor comes here too, when there is no manager yet. The new manager brings new
        // networks, so their counters and settings begin again as well.
        if (manager) manager->object().Destroy();
        Frame();
        Engine::Object::Make("Videos").Add<TestManager>([&](TestManager& made) {
            manager = &made;
            made.url = "somewhere";
            // "Golden" is closed after two rewards a day, "Spare" keeps the default limit, and
            // "Off" can't be used.
            made.zones = {{.name = "Golden", .maxDaily = 2}, {.name = "Spare"}, {.name = "Off", .isEnable = false}};
            const auto panel = [&](const char* name) { return &made.object().MakeChild(name); };
            made.loading = panel("loading");
            made.showing = panel("showing");
            made.notAvailable = panel("not available");
            made.notComplete = panel("not complete");
            made.zoneNotAvailable = panel("no zone");
        });
        Frame();
    }

    void Show(const char* zone = "Golden") {
        // Tells an answer that hasn't come yet from both real ones.
        answer = "none";
        manager->SetActiveZone(zone);
        manager->Show([this](bool completed, bool) { answer = completed ? "completed" : "not completed"; });
    }

    // Joins the names of all visible panels. A comparison with a single name therefore also proves
    // that no other panel is open.
    std::string Seen() const {
        std::string seen;
        for (const auto& panel : {manager->loading, manager->showing, manager->notAvailable, manager->notComplete,
                                  manager->zoneNotAvailable}) {
            if (panel->active()) seen += panel->name;
        }
        return seen;
    }

    Engine::Ref<TestManager> manager;
    std::string answer;
};

TEST_F(Interstitials, TheNextNetworkServesWhereOneFails) {
    for (const auto failure : {Fails, Throws, Never}) {
        manager->first->loads = failure;
        Show();
        // A failure or an exception leads to the second network within Show(). Only a silent
        // network keeps the viewer waiting until its time is over.
        EXPECT_EQ(Seen(), failure == Never ? "loading" : "showing");
        Pass(9); // the time limit for a network that doesn't answer
        EXPECT_EQ(Seen(), "showing");
        EXPECT_EQ(manager->service(), manager->second.get());
        manager->second->OnShowUncompleted();
        EXPECT_EQ(answer, "not completed");
        EXPECT_EQ(Seen(), "not complete");
        manager->Cancel();
        Restart();
    }
}

TEST_F(Interstitials, ANetworkThatFailsTooLateDisturbsNobody) {
    manager->first->loads = Never;
    Show();
    Pass(9);
    // The manager has already given up this network, so its report must not start another choice
    // while the second one's video runs.
    manager->first->OnLoadFailed(InterstitialError::NoNetwork, "late");
    EXPECT_EQ(Seen(), "showing");
    EXPECT_EQ(manager->second->showCount, 1);
    manager->second->OnLoadFailed(InterstitialError::Unkown, "its video broke off"); // now the next network is tried
    EXPECT_EQ(Seen(), "not available");
    manager->first->OnLoadFailed(InterstitialError::NoNetwork, "late");
    EXPECT_EQ(Seen(), "not available");
}

TEST_F(Interstitials, OnlyTheShowUnderWayChangesPanelsAndPays) {
    Show();
    manager->first->OnShowUncompleted();
    manager->first->OnLoadFailed(InterstitialError::NoNetwork, "in the background");
    EXPECT_EQ(Seen(), "not complete") << "the viewer still reads it";
    // The show has ended without a reward, so a completion reported afterwards pays nothing.
    manager->first->OnShowCompleted(true);
    EXPECT_EQ(manager->rewardCount(), 0);
    manager->Cancel();

    Show(); // shown by the second network
    // The second network shows the video now. Reports of the first must neither pay nor close the
    // panel.
    manager->first->OnShowCompleted(true);
    manager->first->OnShowFailed(InterstitialError::Unkown, "late");
    EXPECT_EQ(Seen(), "showing");
    EXPECT_EQ(answer, "none");
    manager->second->OnShowCompleted(true);
    EXPECT_EQ(answer, "completed");
}

TEST_F(Interstitials, AVideoThatNeverEndsCanBeLeft) {
    Engine::Object& wayOut = manager->showing->MakeChild("way out");
    manager->wayOut = &wayOut;
    // The second round shows that the way out is hidden again when a new video begins.
    for (int i = 0; i < 2; ++i) {
        Show("Spare");
        EXPECT_FALSE(wayOut.active());
        Pass(200);
        EXPECT_TRUE(wayOut.active());
        manager->Cancel();
        EXPECT_EQ(answer, "not completed");
    }
}

TEST_F(Interstitials, ACancelledLoadDoesNotEndTheNextVideo) {
    manager->first->loads = Never;
    Show();
    manager->Cancel();
    // The video arrives only after the cancellation. The next show takes it at once, and if the
    // time limit of the cancelled load still ran, it would bring in the second network within
    // these nine seconds.
    manager->first->isReady = true;
    Show();
    Pass(9);
    EXPECT_EQ(Seen(), "showing");
    EXPECT_EQ(manager->second->showCount, 0);
}

TEST_F(Interstitials, WithoutAnyVideoItSaysSoAndWaitsToBeClosed) {
    manager->first->loads = manager->second->loads = Fails;
    Show();
    EXPECT_EQ(Seen(), "not available");
    // The viewer still reads the panel, so the answer only comes when it's closed.
    EXPECT_EQ(answer, "none");
    EXPECT_TRUE(manager->isShowing());
    manager->Cancel();
    EXPECT_EQ(answer, "not completed");
    EXPECT_FALSE(TestManager::isOnTop());
    manager->second->loads = AtOnce; // both networks may be tried again
    Show();
    EXPECT_EQ(Seen(), "showing");
}

TEST_F(Interstitials, ANetworkThatIsSwitchedOffNeedNotFailBeforeItSaysSo) {
    Engine::Object::Make("App").Add<AppSetting>([](AppSetting& app) { app.appId = "us"; });
    const auto configure = [&](const std::string& priority, const std::string& byChance) {
        manager->Load(R"(<Root><Games Lenght="1"><I0><Id>us</Id><Services Lenght="1"><I0><Name>second</Name>)"
                      R"(<Priority Value=")" +
                      priority + R"("/></I0></Services><UsePriorityAsChance Value=")" + byChance +
                      R"("/></I0></Games></Root>)");
    };
    // A negative priority switches a network off in both modes, and 0 does so where priorities are
    // chances. With the first network failing or silent, none is left.
    for (const auto& [priority, byChance] : {std::pair("-1", "False"), {"-1", "True"}, {"0", "True"}}) {
        configure(priority, byChance);
        for (const auto failure : {Fails, Never}) {
            manager->first->loads = failure;
            Show();
            Pass(9); // the time limit for a network that doesn't answer
            EXPECT_EQ(Seen(), "not available") << priority << " " << byChance;
            manager->Cancel();
        }
        EXPECT_EQ(manager->second->loadCount, 0);
    }
}

TEST_F(Interstitials, AZoneIsClosedAtItsLimitUntilTheNextDaysStart) {
    for (int i = 0; i < 2; ++i) {
        Show();
        // Reports the end through the event of the network that serves at this moment, whichever
        // it is.
        manager->service()->showCompleted(*manager->service(), true);
        EXPECT_EQ(answer, "completed");
    }
    EXPECT_EQ(manager->rewardCount(), 2);
    Show();
    Pass(1.5); // the previous panel is hidden late, which must not hide this one
    EXPECT_EQ(Seen(), "no zone");
    Restart();
    EXPECT_FALSE(manager->IsZoneAvailable("Golden"));
    EXPECT_FALSE(manager->IsZoneAvailable("Off"));
    EXPECT_FALSE(manager->IsZoneAvailable("unknown"));
    Show();
    EXPECT_EQ(Seen(), "no zone");
    EXPECT_EQ(answer, "none");
    // A closed zone begins no show: the caller gets no answer, and there is nothing to cancel.
    EXPECT_FALSE(manager->isShowing());

    // A stored day that differs from today opens the zones again, even if it lies in the future.
    // The count of all rewards is kept.
    Engine::Preferences::SetText("INMALASTDAY", "2199-02-03"); // as if the clock had been wrong
    Restart();
    EXPECT_TRUE(manager->IsZoneAvailable("Golden"));
    EXPECT_EQ(manager->rewardCount(), 2);
}

TEST_F(Interstitials, TheAnswerMayBeginTheNextShow) {
    manager->SetActiveZone("Spare");
    int shows = 0;
    // Has a name because it passes itself on. The first two answers begin another show, the third
    // doesn't, which makes three shows in all.
    std::function<void(bool, bool)> again = [&](bool, bool) {
        if (++shows < 3) manager->Show(again);
    };
    manager->Show(again);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(Seen(), "showing");
        manager->first->OnShowCompleted(true);
        // Shorter than the delay after which a finished panel is hidden, so the hiding of one show
        // falls into the next.
        Pass(0.7);
    }
    EXPECT_EQ(shows, 3);
    EXPECT_EQ(Seen(), "");
    manager->Show(again);
    Pass(1.5); // the previous panel is hidden late, which must not hide this one
    EXPECT_EQ(Seen(), "showing");
}

TEST_F(Interstitials, TheMakersPrioritiesCountFromTheNextChoiceAndStay) {
    Engine::Object::Make("App").Add<AppSetting>([](AppSetting& app) { app.appId = "us"; });
    Pass(2);
    EXPECT_EQ(manager->asked, 1);
    // An empty answer counts as a failure: the next request comes about 300 seconds later, not
    // after 299 but before 301.
    manager->EndLoadFromServer("");
    Pass(299);
    EXPECT_EQ(manager->asked, 1);
    Pass(2);
    EXPECT_EQ(manager->asked, 2);
    // The entry is found by its id "us", although another comes first. The network "nobody"
    // doesn't exist here and is passed over.
    manager->EndLoadFromServer(R"(<Root><Games Lenght="2"><I0><Id>others</Id></I0><I1><Name>Us</Name><Id>us</Id>
        <Services Lenght="2"><I0><Name>first</Name><Priority Value="-1"/></I0>
                             <I1><Name>nobody</Name><Priority Value="9"/></I1></Services>
        <Zones Lenght="1"><I0><Name>Golden</Name></I0></Zones></I1></Games></Root>)");
    // The answer doesn't mention this value, so it stays as it was.
    EXPECT_TRUE(manager->first->cacheEnable);
    EXPECT_EQ(manager->first->priority, -1);
    EXPECT_FALSE(manager->IsZoneAvailable("Golden"));
    Pass(400);
    EXPECT_EQ(manager->asked, 2);
    Restart();
    // The new networks are built with priorities 4 and 2, so the second one is chosen only because
    // the stored -1 is applied again.
    EXPECT_EQ(manager->service(), manager->second.get());
    EXPECT_FALSE(manager->IsZoneAvailable("Golden"));
}

TEST_F(Interstitials, DamagedRecordsLeaveItAsItWasBuilt) {
    // Nothing, a tag that breaks off, a list that claims three entries but has one, and bytes that
    // aren't UTF-8.
    for (const char* text : {"", "<", R"(<Root><Games Lenght="3"><I0/></Games></Root>)", "\xff\xfe"}) {
        manager->Load(text);
        // The same text is also put where zones and services are stored, and the restart then has
        // to read it.
        Engine::Preferences::SetText("INMAZONES", text);
        Engine::Preferences::SetText("INMASERVICE", text);
        Restart();
        Show();
        EXPECT_EQ(Seen(), "showing") << text;
        manager->Cancel();
    }
}

} // namespace
