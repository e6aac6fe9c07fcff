// Tests the tables that the service sends: versions, downloads and discounts.
#include "ads/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Preferences.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Localization.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/remote/PriceManager.h"
#include "game/wire/SingleValues.h"
#include "tests/game/net/WebService.h"

using namespace Engine;
using namespace Olvex::ServerControl;
using NumberText::Format;
using Olvex::Advertisement::AppSetting;
using Olvex::Framework::Language;
using Olvex::Framework::Localization;
using ServerEncoding::TextData;

namespace {

// Builds a list as the service writes it. The count includes empty entries, which stand for null
// elements, so the entries "" and "x" give a length of 2.
std::string List(const char* name, const std::vector<std::string>& entries) {
    std::string list = Format("<{0} Lenght='{1}'>", name, entries.size());
    for (const std::string& entry : entries) list += entry.empty() ? "<___NoData___/>" : "<I>" + entry + "</I>";
    return list + Format("</{0}>", name);
}

// Language 0 is English, as the tests below show. The null entry in front checks that a search for
// a language passes over it.
const std::string Descriptions = List("Descriptions", {"", "<Language V='1'/><Description>tazeh</Description>",
                                                       "<Language V='0'/><Description>new</Description>"});

std::string App(const char* id, int minVersion, const std::vector<int>& codes) {
    // Each app's list starts with a null version, which the search for the newest must skip. A
    // code of 31 gets the version name 1.31.
    std::vector<std::string> versions{""};
    for (const int code : codes) {
        versions.push_back(Format("<VersionCode V='{0}'/><Version>1.{0}</Version>", code) + Descriptions);
    }
    return Format("<Id>{0}</Id><MinVersion V='{1}'/>", id, minVersion) + List("Versions", versions);
}

std::string Versions(const std::vector<std::string>& apps) { return "<Root>" + List("Apps", apps) + "</Root>"; }

// A discount in March 2024. For day 0 the date is omitted.
std::string Off(int firstDay, int lastDay, int price, int percent = 20) {
    // The first placeholder is the element's name, S for the start and E for the end, and the
    // second is the day.
    const char* date = "<{0}><Y V='2024'/><MT V='3'/><D V='{1}'/></{0}>";
    return List("PKS", {Format("<N>gold</N><PR V='{0}'/><PE V='{1}'/>", price, percent)}) + Descriptions +
           (firstDay ? Format(date, "S", firstDay) : "") + (lastDay ? Format(date, "E", lastDay) : "");
}

std::string Prices(const std::vector<std::string>& offs = {}, const char* id = "game") {
    // Without a discount the gold package costs 100. The discounts above name it by the same id.
    const std::string packages = List("PS", {"", "<ID>gold</ID><CS V='60'/><PR V='100'/><EX V='5'/>"});
    return "<Root>" + List("GS", {Format("<ID>{0}</ID>", id) + List("OS", offs) + packages}) + "</Root>";
}

// Each test plays an app with the id "game" at noon UTC on 5 March 2024. Begin starts a manager,
// Load hands it a table directly, and Play lets it ask the service that the base class imitates.
class RemoteTables : public WebService {
protected:
    RemoteTables() {
        Log::setEcho(false);
        app = &Object::Make().Add<AppSetting>([](AppSetting& setting) { setting.appId = "game"; });
    }

    // Replaces the manager as a restart would, so the new one knows only what the old one left in
    // the preferences. The first frame completes the removal of the old object. The address and
    // the installed version, 30, are set before the second frame, in which the new manager starts.
    // Neither frame lets time pass.
    template <class Manager>
    Manager& Begin(const std::string& url = "") {
        if (Manager::instance()) Manager::instance()->object().Destroy();
        World::Current().RunFrame(0);
        Manager& manager = Object::Make().Add<Manager>();
        manager.url = url;
        if constexpr (std::derived_from<Manager, AppVersionManager>) manager.versionCode = 30;
        World::Current().RunFrame(0);
        return manager;
    }

    void Play(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            // The clock and the frames advance together, since waiting may depend on either of
            // them.
            clock.Advance(1);
            World::Current().RunFrame(1);
        }
    }

    ManualClock clock{DateTime(2024, 3, 5, 12, 0, 0)};
    Ref<AppSetting> app;
};

} // namespace

// ---- Versions ----

TEST_F(RemoteTables, TellOfNewerAndOfForcedVersions) {
    // With no manager the answer is "loaded", so nobody waits for a table that will not come.
    EXPECT_TRUE(AppVersionManager::isServerLoaded());
    EXPECT_EQ(AppVersionManager::lastVersion(), 1);

    auto& manager = Begin<AppVersionManager>();
    // Version 30 is installed. The highest code counts wherever it stands in the list, and an
    // update is forced only if the minimum is above 30. An entry for the app's id with its market,
    // "gameMyket", takes precedence over plain "game" even when it comes later. Ids are
    // case-sensitive, so "Game" matches nothing and the installed 30 is reported.
    const std::tuple<std::vector<std::string>, int, bool> cases[] = {
        {{App("game", 30, {28, 31, 29})}, 31, false}, {{App("game", 31, {31})}, 31, true},
        {{App("game", 0, {28})}, 30, false},          {{App("game", 99, {99}), App("gameMyket", 1, {32})}, 32, false},
        {{App("Game", 99, {99})}, 30, false},         {{App("game", 99, {99})}, 99, true},
    };
    for (const auto& [apps, last, isForced] : cases) {
        manager.Load(Versions(apps));
        EXPECT_EQ(AppVersionManager::lastVersion(), last);
        EXPECT_EQ(AppVersionManager::HasNewVersion(), last > 30);
        EXPECT_EQ(AppVersionManager::ForceUpgradeToThisVersion(), isForced);
    }
    // The table loaded last forced version 99. Without the app's id no entry can be chosen from
    // it, so nothing is offered.
    app->object().Destroy();
    World::Current().RunFrame(0);
    EXPECT_FALSE(AppVersionManager::HasNewVersion() || AppVersionManager::ForceUpgradeToThisVersion());
}

TEST_F(RemoteTables, DescribeTheInstalledVersionInTheSelectedLanguageOnly) {
    const std::string table = Versions({App("game", 0, {31, 30})});
    Localization::setSelectedLanguage(Language::English);
    // Version 31 is newer and comes first, but the description is that of the installed version
    // 30.
    Begin<AppVersionManager>().Load(table);
    EXPECT_EQ(AppVersionManager::GetDescription().description, "new");

    // Now no text is in English. The version is still found, but its description stays empty
    // instead of being taken from another language.
    AppVersionManager::instance()->Load(ReplaceAll(table, "<Language V='0'/>", "<Language V='2'/>"));
    EXPECT_EQ(AppVersionManager::GetDescription().version, "1.30");
    EXPECT_EQ(AppVersionManager::GetDescription().description, "");
}

TEST_F(RemoteTables, TheDeviceKeepsOnlyVersionsThatOfferSomethingNew) {
    Begin<AppVersionManager>().Load(Versions({App("game", 5, {31})}));
    // Version 30 is already installed, so this table is not kept. The third manager finds the one
    // before it, with the minimum of 5, and a kept table does not count as loaded from the server.
    Begin<AppVersionManager>().Load(Versions({App("game", 6, {30})}));
    Begin<AppVersionManager>();
    EXPECT_EQ(AppVersionManager::minVersion(), 5);
    EXPECT_FALSE(AppVersionManager::isServerLoaded());

    Preferences::SetText("APPVSKS", "<Root");
    EXPECT_TRUE(Begin<AppVersionManager>().data().apps().empty());
}

// ---- Loading ----

TEST_F(RemoteTables, ABadTableEndsTheLoadingAndChangesNothing) {
    Begin<AppVersionManager>().Load(Versions({App("game", 5, {31})}));
    // The tables are cut short, have the wrong root, contain a null app, or hold an entry although
    // their length is 0. The third also carries a valid app with a minimum of 9, which must not be
    // taken over in part.
    for (const std::string& bad : {std::string("<Root"), std::string("<Other/>"), Versions({App("game", 9, {}), ""}),
                                   std::string("<Root><Apps Lenght='0'><I/></Apps></Root>")}) {
        questions.clear();
        Answer(TextData{bad});
        Begin<MyAppVersionManager>();
        Play(10);
        // A bad table is not asked for again, unlike a failed request, which is repeated within
        // seconds.
        EXPECT_EQ(questions.size(), 1u) << bad;
        EXPECT_FALSE(AppVersionManager::isServerLoading() || AppVersionManager::isServerLoaded());
        EXPECT_EQ(AppVersionManager::minVersion(), 5);
    }

    auto& prices = Begin<MyPriceManager>();
    prices.Load(Prices());
    Answer(TextData{Prices({""}, "other")});
    Play(10);
    EXPECT_FALSE(prices.isLoading());
    EXPECT_EQ(PriceManager::GetPrice("gold", false), 100);
    // A new manager reads the kept prices, so this shows that the bad table was not stored either.
    Begin<PriceManager>();
    EXPECT_EQ(PriceManager::GetPrice("gold", false), 100);
}

TEST_F(RemoteTables, TheServiceIsAskedAgainSoonButNotWhileItIsMaintained) {
    answer = {503};
    Begin<MyAppVersionManager>();
    Play(5);
    EXPECT_EQ(questions.size(), 2u);
    EXPECT_EQ(Sent<TextData>().text, "1");

    // Noon less eight hours is 04:00 local time, when the service is maintained. Half a minute now
    // brings only one more question, while five seconds brought two before.
    clock.offset = TimeSpan::FromHours(-8);
    Play(30);
    EXPECT_EQ(questions.size(), 3u);

    bool ready = false;
    answer = {200};
    Answer(TextData{Versions({})});
    // Holds the answer back so that the loading can be observed. The second LoadServer falls into
    // this time and must not send a question of its own, which keeps the total at four.
    answer.ready = [&] { return ready; };
    AppVersionManager::LoadServer();
    Play(1);
    EXPECT_TRUE(AppVersionManager::isServerLoading());
    AppVersionManager::LoadServer();
    ready = true;
    Play(30);
    EXPECT_TRUE(AppVersionManager::isServerLoaded());
    EXPECT_EQ(questions.size(), 4u);
}

TEST_F(RemoteTables, FilesAreDownloadedByRealTime) {
    Begin<AppVersionManager>();
    Play(2);
    EXPECT_EQ(Log::recent().back().message, "Invalid appversion address");

    answer = {404};
    Begin<PriceManager>("http://makers/offprice.xml");
    Play(3);
    ASSERT_EQ(questions.size(), 1u);
    // The date is added without leading zeros, so 5 March 2024 gives 202435 and the address
    // changes from day to day.
    EXPECT_EQ(questions[0].address, "http://makers/offprice.xml?202435");

    // Game time stands still from here on, yet the waiting must go on.
    Time::setScale(0);
    answer = {200, Prices()};
    // After the failed answer the next question comes in the 60th second. That one succeeds, so
    // the one after it comes only in the 600th.
    for (const int pause : {60, 600}) {
        questions.clear();
        Play(pause - 1);
        EXPECT_TRUE(questions.empty());
        Play(1);
        EXPECT_EQ(questions.size(), 1u);
    }
    EXPECT_EQ(PriceManager::GetPackage("gold")->extra(), 5);
}

// ---- Discounts ----

TEST_F(RemoteTables, TheFirstDiscountThatRunsHolds) {
    auto& manager = Begin<PriceManager>();
    // It is noon on 5 March. In the first case one discount has not begun and one is over, and of
    // the two that run the earlier entry gives 30. A discount without an end does not hold, while
    // one without a start counts as begun. The impossible 32 March leaves the whole list without
    // effect, even the valid entry after it.
    const std::pair<std::vector<std::string>, int> cases[] = {
        {{Off(6, 9, 10), Off(1, 4, 20), Off(1, 9, 30), Off(4, 9, 40)}, 30},
        {{Off(1, 0, 10), Off(0, 9, 20)}, 20},
        {{Off(1, 32, 10), Off(1, 9, 20)}, 100},
        {{}, 100},
    };
    for (const auto& [offs, price] : cases) {
        manager.Load(Prices(offs));
        EXPECT_EQ(PriceManager::GetPrice("gold", true), price);
        EXPECT_EQ(PriceManager::HasOff("gold"), price < 100);
        EXPECT_EQ(PriceManager::GetPrice("gold", false), 100);
    }
    // For a single package HasOff goes by the percentage and not by the price. With 0 percent gold
    // shows no discount, though its price is still 70.
    manager.Load(Prices({Off(1, 9, 70, 0)}));
    EXPECT_TRUE(PriceManager::HasOff() && !PriceManager::HasOff("gold"));
    EXPECT_EQ(PriceManager::GetPrice("gold", true), 70);

    // No entry is for this app, so the package is unknown and its price is 0.
    manager.Load(Prices({Off(1, 9, 70)}, "another game"));
    EXPECT_EQ(PriceManager::GetPrice("gold", true), 0);
}

TEST_F(RemoteTables, AKeptDiscountLastsToItsLastMoment) {
    Localization::setSelectedLanguage(Language::English);
    Begin<PriceManager>().Load(Prices({Off(1, 6, 80)}));
    Begin<PriceManager>();
    EXPECT_EQ(PriceManager::GetOffDescription(), "new");
    EXPECT_EQ(PriceManager::startCurrentOff(), DateTime(2024, 3, 1));
    // The end is the first moment of 6 March, so twelve hours remain from noon on the 5th.
    EXPECT_EQ(PriceManager::TimeUntilEndOfCurrentOff(), 12 * 3'600);

    clock.Advance(12 * 3'600);
    EXPECT_TRUE(PriceManager::HasOff());
    // The last moment itself still belonged to the discount, and one millisecond later it is over.
    // GetOffPercent does not look at the time, so it gives the old value until HasOff notices the
    // end. The order of the next two checks therefore matters.
    clock.Advance(0.001);
    EXPECT_EQ(PriceManager::GetOffPercent("gold"), 20) << "nobody has noticed yet";
    EXPECT_FALSE(PriceManager::HasOff());
    EXPECT_EQ(PriceManager::GetPrice("gold", true), 100);
}

TEST_F(RemoteTables, DiscountsGoByLocalTimeOnlyWithoutTheServersClock) {
    // Noon UTC plus 13 hours is 01:00 on 6 March, so by local time the discount has begun.
    clock.offset = TimeSpan::FromHours(13);
    auto& manager = Begin<PriceManager>();
    manager.Load(Prices({Off(6, 9, 80)}));
    EXPECT_TRUE(PriceManager::HasOff());

    Object::Make().Add<Olvex::Framework::UniversalTime>();
    // Adding the server's clock does not change the discount already found. Only a new search
    // takes the time from it, and there it is still 5 March.
    manager.FindActiveOff();
    EXPECT_FALSE(PriceManager::HasOff());
}
