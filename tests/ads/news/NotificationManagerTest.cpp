// Tests the makers' news: which ones are shown, which are read, and their pictures.
#include "ads/news/NotificationManager.h"

#include "engine/outside/Http.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "framework/core/UniversalTime.h"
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

// Each test fills a list of notes in memory, sends it to a NotificationManager as XML and then
// asks the manager what it would show. Requests never leave the process: a replaced Http handler
// records each address and answers with a small JPEG, or with an error while isLineBroken is set.
// Time stands on a manual clock at 10 January 2024, inside the span from 9 to 11 January that Add
// gives a note. Begin has to come before Send, and a second Begin keeps only what the last manager
// stored.
class News : public testing::Test {
protected:
    News() {
        // The handler captures this, so the destructor has to take it out again before the fixture
        // is gone. The address is noted first, so failed requests count in asked as well.
        Engine::Http::Replace([this](const Question& question) {
            asked.push_back(question.address);
            const std::vector<uint8_t> picture = Engine::Texture(side, side).EncodeJpeg();
            if (isLineBroken) return Answer{.status = 0, .error = "broken"};
            return Answer{.content = {picture.begin(), picture.end()},
                          .headers = {{"date", "Wed, 10 Jan 2024 00:00:00 GMT"}}};
        });
    }
    ~News() override { Engine::Http::Replace({}); }

    static Day On(int day) { return Day(Engine::DateTime(2024, 1, day, Engine::DateKind::Utc)); }

    // The list holds shared pointers, so the returned reference stays valid when later notes are
    // added. Unchanged, such a note passes the checks on app, language and date.
    NotificationData::Notification& Add(int32_t id) {
        auto& note = *list.notifications.Edit().emplace_back(std::make_shared<NotificationData::Notification>());
        note.id = id;
        note.appId = "us";
        note.language = Localization::selectedLanguage();
        note.startDate = On(9);
        note.endDate = On(11);
        return note;
    }

    // Simulates a restart of the game.
    NotificationManager& Begin() {
        // The old manager goes, and a frame passes, before the next one is made, so that the two
        // don't work side by side.
        if (auto* last = NotificationManager::instance()) last->object().Destroy();
        Frame();
        auto& manager = Engine::Object::Make().Add<NotificationManager>();
        manager.mediaId = "us";
        Frame();
        return manager;
    }
    // Hands over the list as if its download had just ended; the half second of frames afterwards
    // leaves time for the pictures.
    void Send(NotificationManager& manager) {
        manager.EndLoadServerData(SaveUtil::SaveToXmlContent(list));
        Frames(5, 0.1);
    }

    Engine::ManualClock clock{Engine::DateTime(2024, 1, 10)};
    NotificationData list;
    std::vector<std::string> asked;
    bool isLineBroken = false;
    int side = 8; // the size of the pictures, in pixels
};

TEST_F(News, AreForThisAppLanguageAndMoment) {
    Add(1);
    Add(2).appId = "usMyket"; // meant for this build's store
    Add(3).appId = "others";
    Add(4).appId = "";
    Add(5).language = Olvex::Framework::Language::Greek;
    Add(6).startDate = On(12);
    Add(7).endDate = On(10);  // this is its last moment; a new list omits it
    Add(8).startDate = Day(); // without a date it begins now
    // A month of 13 makes no date. Such a note is left out, unlike note 8, whose date was never
    // set.
    Add(9).startDate.Edit().month = 13;
    NotificationManager& manager = Begin();
    Send(manager);
    // Asks the manager anew on each call, so the result follows the clock without another Send.
    // The ids have one digit each and can't run together.
    const auto shown = [&] {
        std::string ids;
        for (const auto& note : manager.GetNotifications()) ids += std::to_string(note->id());
        return ids;
    };
    EXPECT_EQ(shown(), "128");
    clock.utc = Engine::DateTime(2024, 1, 12, Engine::DateKind::Utc);
    // Notes 1 and 2 ended on 11 January. Note 6 begins on the 12th but also ends on the 11th, so
    // there is no moment at which it is shown. Note 8 outlasts its endDate of 11 January, yet is
    // gone by 12 February.
    EXPECT_EQ(shown(), "8");
    clock.utc = Engine::DateTime(2024, 2, 12, Engine::DateKind::Utc);
    EXPECT_EQ(shown(), "");
}

TEST_F(News, WithoutADateBeginNowEvenIfTheDevicesClockIsAhead) {
    using Olvex::Framework::UniversalTime;
    clock.utc = Engine::DateTime(2025, 1, 10, Engine::DateKind::Utc);
    // The time is taken from the header of an answer, which the fixture dates 10 January 2024,
    // exactly a year behind the device's clock.
    Engine::Object::Make().Add<UniversalTime>(
        [](UniversalTime& made) { made.servers = {{"", UniversalTime::ServerType::Header, "time"}}; });
    clock.Advance(1);
    Frames(5, 0.1);
    // Without this the test would prove nothing. The beginning of the note and the present moment
    // must come from the same clock: a note stamped with 2025 would not have begun in the synced
    // 2024.
    ASSERT_TRUE(UniversalTime::isCurrentlySynced());
    Add(1).startDate = Day();
    NotificationManager& manager = Begin();
    Send(manager);
    EXPECT_EQ(manager.GetNotifications().size(), 1u);
}

TEST_F(News, StayReadInLaterRunsAndLists) {
    Add(1).forceShow = true;
    Add(2);
    NotificationManager* manager = &Begin();
    Send(*manager);
    ASSERT_EQ(manager->FindForced()->id(), 1);
    manager->FindForced()->read = true;
    manager->SaveNotificationList();

    manager = &Begin();
    // Nothing was sent to this manager yet, so the count comes from the saved list: note 1 is
    // read, note 2 is not.
    EXPECT_EQ(manager->CountUnread(), 1);
    list.notifications()[1]->read = true; // the server doesn't know which notes were read
    Send(*manager);
    // Note 1 stays read though the new list calls it unread, and note 2 stays unread though the
    // list calls it read.
    EXPECT_EQ(manager->CountUnread(), 1);
    EXPECT_FALSE(manager->FindForced());
}

TEST_F(News, PicturesThatCannotBeHadAreAskedForAgain) {
    Add(1).imageName = "pass.png";
    list.notifications()[0]->imageUrl = "http://maker/pass";
    Add(2).imageName = "../../outside";
    list.notifications()[1]->imageUrl = "http://maker/outside";
    NotificationManager& manager = Begin();
    manager.url = "http://maker/list";
    isLineBroken = true;
    Send(manager);
    // The name of note 2 leads out of the picture folder, so its address isn't even requested.
    EXPECT_EQ(asked, std::vector<std::string>{"http://maker/pass"});
    isLineBroken = false;
    // The next attempt comes about 200 seconds after the failure: 199 seconds bring no request,
    // two more bring one. It asks for the list, and the picture follows once a list has arrived.
    Frames(199, 1);
    EXPECT_EQ(asked.size(), 1);
    Frames(2, 1);
    ASSERT_EQ(asked.size(), 2);
    EXPECT_TRUE(asked[1].starts_with("http://maker/list"));
    Send(manager);
    // The stored name is made from imageName: the ending .png gives way to _Note.jpg.
    EXPECT_TRUE(Engine::Files::Exists(Engine::Files::persistentFolder() + "/Ad/pass_Note.jpg"));
    Send(manager);
    EXPECT_EQ(asked.size(), 3); // the picture is stored already, so it isn't requested again
}

TEST_F(News, AFewKilobytesOfPictureDontFillTheMemory) {
    Add(1).imageName = "pass.png";
    list.notifications()[0]->imageUrl = "http://maker/pass";
    // The handler reads side when it answers, so this must precede Send. At four bytes a pixel,
    // 5,000 x 5,000 pixels would take 100 MB once decoded, however small the JPEG is. The picture
    // is requested but not kept.
    side = 5'000;
    Send(Begin());
    EXPECT_EQ(asked.size(), 1);
    EXPECT_FALSE(Engine::Files::Exists(Engine::Files::persistentFolder() + "/Ad/pass_Note.jpg"));
}

} // namespace
