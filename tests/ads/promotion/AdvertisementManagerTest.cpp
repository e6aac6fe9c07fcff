// Tests the makers' own advertisements: when they are shown, their downloads and the reports about them.
#include "ads/promotion/AdvertisementManager.h"

#include <filesystem>

#include "engine/outside/Device.h"
#include "engine/outside/Http.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "engine/time/ManualClock.h"
#include "framework/core/Utility.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Advertisement;
using namespace Rehearsal;
using Engine::Http::Answer;
using Engine::Http::Question;
using Olvex::Framework::Localization;
using Olvex::Framework::IO::SaveUtil;
using Day = Olvex::Framework::IO::DateTime;

namespace {

// The tests build a list with one medium, the app "us", and some advertised apps, and hand it as
// XML to an AdvertisementManager that a test can restart. The replaced Http handler plays both
// servers: posted forms are collected in report, other requests in asked and answered with a
// picture. Begin must precede Send, which works on the current manager. What holds after another
// Begin was therefore stored and not just remembered.
class Apps : public testing::Test {
protected:
    Apps() {
        Engine::Http::Replace([this](const Question& question) { return Reply(question); });
        auto& media = *list.medias.Edit().emplace_back(std::make_shared<AdvertisementData::Media>());
        media.appId = "us";
        media.developerName = "makers";
    }
    ~Apps() override { Engine::Http::Replace({}); }

    Answer Reply(const Question& question) {
        if (question.form) {
            for (const auto& field : question.form->fields) report += field.value + " ";
            // The content is copied when the report comes in, while ready is looked up later. A
            // test can thus hold an answer back with isAnswered, but a change to answer affects
            // later reports only.
            return {.content = answer, .ready = [this] { return isAnswered; }};
        }
        asked += question.address + " ";
        const std::vector<uint8_t> picture = Engine::Texture(8, 8).EncodeJpeg();
        return {.content = {picture.begin(), picture.end()}};
    }

    AdvertisementData::Media& media() { return *list.medias()[0]; }
    // Also enters the name among those that the medium may show. The picture's address is the bare
    // name, so asked tells which app's picture was fetched.
    AdvertisementData::App& Add(const std::string& name, int32_t priority = 0) {
        media().appNames.Edit().push_back(name);
        auto& app = *list.apps.Edit().emplace_back(std::make_shared<AdvertisementData::App>());
        app.name = name;
        app.priority = priority;
        auto& text = *app.descriptions.Edit().emplace_back(std::make_shared<AdvertisementData::AppDescription>());
        text.language = Localization::selectedLanguage();
        text.title = name;
        text.webpage = "http://" + name;
        text.landscapeImageUrl = name;
        return app;
    }
    static AdvertisementData::AppDescription& TextOf(AdvertisementData::App& app) { return *app.descriptions()[0]; }

    // Simulates a restart of the game.
    AdvertisementManager& Begin() {
        if (manager) manager->object().Destroy();
        Frame();
        manager = &Engine::Object::Make().Add<AdvertisementManager>();
        // The fields are filled in before the first frame, in which the manager can begin its
        // work.
        manager->mediaId = "us";
        manager->hashSecurity = "secret";
        manager->postViewUrl = "http://reports";
        Frame();
        return *manager;
    }
    void Send() {
        manager->EndLoadServerData(SaveUtil::SaveToXmlContent(list));
        // Two seconds, enough for the pictures, without which an app isn't shown.
        Frames(20, 0.1);
    }

    Engine::ManualClock clock{Engine::DateTime(2024, 1, 10)};
    AdvertisementData list;
    Engine::Ref<AdvertisementManager> manager;
    std::string asked, report, answer = "success";
    bool isAnswered = true;
};

TEST_F(Apps, EachRunShowsTheNextThatIsReady) {
    Add("last", 1);
    // Its month ended in 2023 and the clock says 2024. With priority 2 it would come between the
    // two others if dates were ignored.
    Add("over", 2).startDate = Day(Engine::DateTime(2023, 1, 1, Engine::DateKind::Utc));
    list.apps()[1]->endDate = Day(Engine::DateTime(2023, 2, 1, Engine::DateKind::Utc));
    Add("first", 3);
    EXPECT_FALSE(Begin().IsAvailable());
    Send();
    std::string shown = manager->GetAppName();
    // Nothing is sent in these runs: list, pictures and the place in the order come from storage.
    // The higher priority goes first, "over" is passed by, and after "last" it starts again with
    // "first".
    for (int run = 0; run < 3; ++run) shown += " " + Begin().GetAppName();
    EXPECT_EQ(shown, "first last first last");
}

TEST_F(Apps, AreShownOnlyWhereNothingSpeaksAgainstIt) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"", [] {}},
        {"the list knows nothing of this app", [&] { media().appId = "others"; }},
        {"it may not show that one", [&] { media().appNames = std::vector<std::string>{"another"}; }},
        {"it has no text that the player reads",
         [&] { TextOf(*list.apps()[0]).language = Olvex::Framework::Language::Greek; }},
        {"it has no picture for this screen", [&] { TextOf(*list.apps()[0]).landscapeImageUrl = ""; }},
        {"its pictures would lie elsewhere", [&] { list.apps()[0]->name = "../app"; }},
        {"it begins on no day",
         [&] { list.apps()[0]->startDate.Edit().month = 13, list.apps()[0]->startDate.Edit().year = 2024; }},
    };
    for (const auto& [reason, change] : cases) {
        // Add makes a fresh app for each case, so changes to the app or its text vanish here. The
        // medium stays the same object, which is why appId is put back at the end of the loop.
        list.apps.Edit().clear();
        media().appNames.Edit().clear();
        Add("app");
        change();
        // Otherwise a list or picture stored by an earlier case could make the app available.
        std::filesystem::remove_all(Engine::Files::persistentFolder() + "/Ad");
        Begin();
        Send();
        // Only the first case has an empty reason, so it alone expects an advertisement. It shows
        // that the unchanged list works and that the other cases fail because of their change.
        EXPECT_EQ(manager->IsAvailable(), !*reason) << reason;
        media().appId = "us";
    }
}

TEST_F(Apps, OnlyANewVersionHasItsPicturesFetchedAgain) {
    TextOf(Add("app")).smallBannerImageUrl = "small";
    Begin();
    Send();
    // The exchange empties asked, so that the next check sees only what the following run fetches.
    EXPECT_EQ(std::exchange(asked, ""), "small app ");
    Begin();
    Send();
    EXPECT_EQ(asked, "");
    // Name and addresses stay as they were; the version alone makes the stored pictures outdated.
    TextOf(*list.apps()[0]).version = 1;
    Begin();
    Send();
    EXPECT_EQ(asked, "small app ");
}

TEST_F(Apps, OpenTheirPage) {
    Add("app");
    Begin();
    Send();
    manager->OpenPage();
    EXPECT_EQ(Engine::Device::requests().opened, std::vector<std::string>{"http://app"});

    // For an app that is in no store.
    for (const LinkType type : {LinkType::App, LinkType::Developer, LinkType::GlobalApp}) {
        // The changed type reaches the manager with the Send below. These link types lead to a
        // store and the app has none, so nothing is opened, but the look still counts.
        TextOf(*list.apps()[0]).linkType = type;
        Begin();
        Send();
        manager->OpenPage();
    }
    EXPECT_EQ(Engine::Device::requests().opened.size(), 1);
    // OpenPage ran four times, once above and three times in the loop. The count goes on across
    // the restarts.
    EXPECT_EQ(manager->GetAppViewCount("app"), 3); // the first view isn't counted
}

TEST_F(Apps, LooksAreReportedOnce) {
    Add("app");
    Begin();
    Send();
    manager->OpenPage();
    // Two looks, of which the first isn't counted, leave one to report: "app|1".
    manager->OpenPage();
    answer = "Success"; // any other answer means that the report was refused
    Frames(650, 0.1);
    // The hash covers the looks, the app id with its store, and hashSecurity, joined without
    // separators and written in lower case.
    const std::string hash = Engine::ToLower(Olvex::Framework::Utility::GenerateMD5("app|1usMyketsecret"));
    const std::string expected = Engine::Device::id() + " usMyket app|1 " + hash + " ";
    EXPECT_EQ(std::exchange(report, ""), expected);

    answer = "success";
    isAnswered = false;
    // The refused report is sent again, unchanged, within these 301 seconds, and only once. This
    // time its answer is held back.
    Frames(3010, 0.1);
    EXPECT_EQ(std::exchange(report, ""), expected);
    manager->OpenPage(); // while the first report is unanswered
    isAnswered = true;
    Frame();
    // The count had risen to 2. The answer takes off only the one look that was reported, so the
    // look made in the meantime is kept.
    EXPECT_EQ(manager->GetAppViewCount("app"), 1);
    Frames(3010, 0.1);
    // The remaining look goes out with the next report. Once that is accepted nothing is left, and
    // the last 301 seconds stay silent.
    EXPECT_NE(report.find(" app|1 "), std::string::npos);
    report.clear();
    Frames(3010, 0.1);
    EXPECT_EQ(report, "");
}

} // namespace
