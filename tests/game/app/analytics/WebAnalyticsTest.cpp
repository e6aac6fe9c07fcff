// Tests the reports to the web-analytics server.
#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "game/app/analytics/WebAnalyticsTracker.h"

using namespace Engine;
using namespace Olvex::WebAnalytics;

namespace {

constexpr const char* Server = "http://stats.test/analytics/";

// The part of a request after the parameters that all requests have.
std::string OwnPartOf(const std::string& request) {
    // Skips the five characters of the parameter's name and then the visitor id, whose length is
    // fixed. What remains is the part that depends on the kind of request.
    const size_t id = request.find("&_id=");
    EXPECT_NE(id, std::string::npos) << request;
    return request.substr(id + 5 + TrackingUrlGenerator::LengthVisitorId);
}

// Requests are answered here instead of by a server. A test calls Begin, reports something through
// the static methods, lets time pass with Wait and then looks at the addresses in sent.
class WebAnalytics : public testing::Test {
protected:
    WebAnalytics() {
        Log::setEcho(false);
        // The answer is read anew for each request, so a test can let the line fail first and work
        // later.
        Http::Replace([this](const Http::Question& question) {
            sent.push_back(question.address);
            return answer;
        });
    }

    WebAnalyticsTracker& Begin(int maxMemory = 100) {
        return Object::Make("Tracker").Add<WebAnalyticsTracker>([&](WebAnalyticsTracker& tracker) {
            tracker.gameId = 7;
            tracker.trackerBaseUrl = Server;
            tracker.maxMemory = maxMemory;
        });
    }
    void Wait(double seconds) {
        // Reports leave over several frames, so time passes in small steps. As 0.1 is not exact in
        // binary, rounding can add a frame.
        for (double passed = 0; passed < seconds; passed += 0.1) World::Current().RunFrame(0.1);
    }

    Http::Answer answer;
    std::vector<std::string> sent;
};

} // namespace

TEST_F(WebAnalytics, RequestsSayWhatHappened) {
    // The blank and the backslash at the end are trimmed before the script's name is added. An
    // address that already names a tracker script is kept with its query.
    TrackingUrlGenerator make(7, "http://stats.test/analytics/ \\");
    EXPECT_EQ(make.trackerBaseUrl(), "http://stats.test/analytics/tracker.php");
    EXPECT_EQ(TrackingUrlGenerator(7, "http://a/proxy-tracker.php?x").trackerBaseUrl(), "http://a/proxy-tracker.php?x");

    EXPECT_EQ(OwnPartOf(make.GetUrlTrackPageView()), "");
    // Empty or blank optional values are left out, as here the event's name and below the search
    // category.
    EXPECT_EQ(OwnPartOf(make.GetUrlTrackEvent("Shop", "buy", "", "3")), "&e_c=Shop&e_a=buy&e_v=3");
    EXPECT_EQ(OwnPartOf(make.GetUrlTrackGoal(4, 7.25f)), "&idgoal=4&revenue=7.25");
    EXPECT_EQ(OwnPartOf(make.GetUrlTrackGoal(4)), "&idgoal=4");
    EXPECT_EQ(OwnPartOf(make.GetUrlTrackAction("http://b", ActionType::Link)), "&link=http://b");
    EXPECT_EQ(OwnPartOf(make.GetUrlTrackSiteSearch("tank", " ", 3)), "&search=tank&search_count=3");
    EXPECT_THROW(make.GetUrlTrackEvent("Shop", ""), ArgumentError);
    // There are sixteen characters, but the last one is not a hexadecimal digit.
    EXPECT_THROW(make.SetVisitorId("0123456789abcdeg"), ArgumentError);
}

TEST_F(WebAnalytics, ACartIsSentOnceAndAVisitKeepsItsVariables) {
    TrackingUrlGenerator make(7, Server);
    // A variable belongs to the visit unless a scope is given. Visit variables go into _cvar and
    // page variables into cvar.
    make.SetCustomVariable(1, "side", "red");
    make.SetCustomVariable(2, "page", "store", Scopes::Page);
    make.AddEcommerceItem("tank", "Tank", {{"Heavy"}}, 3, 2);
    const std::string order = make.GetUrlTrackEcommerceOrder("A1", 6, 5.5);
    EXPECT_NE(order.find(R"(&_cvar={"1":["side","red"]}&cvar={"2":["page","store"]})"), std::string::npos) << order;
    // The price of an item is written as text and its quantity as a number, so 3 and 2 become
    // "3",2.
    EXPECT_EQ(OwnPartOf(order), R"(&idgoal=0&revenue=6&ec_st=5.5&ec_items=[["tank","Tank",["Heavy"],"3",2]]&ec_id=A1)");

    // The order has used up the items and the page variable, while the visit variable stays. A
    // revenue of 0 is sent here, though a goal omits it.
    const std::string next = make.GetUrlTrackEcommerceCartUpdate(0);
    EXPECT_NE(next.find("&_cvar="), std::string::npos);
    EXPECT_EQ(next.find("&cvar="), std::string::npos);
    EXPECT_NE(next.find("&_ects="), std::string::npos);
    EXPECT_EQ(OwnPartOf(next), "&idgoal=0&revenue=0");
}

TEST_F(WebAnalytics, ReportsAreSentInTheirOrder) {
    Begin();
    WebAnalyticsTracker::TrackPageView("Main page");
    // This address does not belong to the tracker's server, so only two of the three reports are
    // sent.
    WebAnalyticsTracker::Post("http://elsewhere.test/?old");
    WebAnalyticsTracker::TrackGoal(1, 0);
    Wait(2);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_TRUE(sent[0].ends_with("&action_name=Main page")) << sent[0];
    EXPECT_TRUE(sent[1].ends_with("&idgoal=1")) << sent[1];
}

TEST_F(WebAnalytics, WhatCouldNotBeSentOutlivesTheRun) {
    answer = {.error = "the line is cut"};
    WebAnalyticsTracker& first = Begin(2);
    // Only two reports fit into the queue, so the third pushes out the oldest. After the restart
    // goal 2 is therefore the first to arrive.
    for (int goal = 1; goal <= 3; ++goal) WebAnalyticsTracker::TrackGoal(goal, 0);
    Wait(1.5);
    EXPECT_EQ(sent.size(), 1u);
    // By now 10.5 seconds have passed since the tracker began, so the ten seconds count from the
    // failed attempt and not from the start.
    Wait(9);
    EXPECT_EQ(sent.size(), 1u) << "it tries again only after ten seconds";
    // The queue must be on the device once this tracker is gone, because the next one has no other
    // way to learn of it.
    first.object().Destroy();
    World::Current().RunFrame(0.1);

    answer = {};
    sent.clear();
    Begin();
    Wait(4);
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_TRUE(sent[0].ends_with("&idgoal=2")) << sent[0];
}

TEST_F(WebAnalytics, ADamagedQueueIsDropped) {
    // The file is written before the tracker begins. Its negative length and missing end tags must
    // neither stop the tracker nor keep the new report from being sent.
    Files::Write(WebAnalyticsTracker::postFilename(), "<Root><Urls Lenght='-1'>");
    Begin();
    WebAnalyticsTracker::TrackGoal(1, 0);
    Wait(2);
    EXPECT_EQ(sent.size(), 1u);
}
