// Tests the access to the device: its id, links and battery.
#include "engine/outside/Device.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/outside/Notifications.h"
#include "engine/storage/Preferences.h"
#include "engine/time/ManualClock.h"

using namespace Engine;

// Checks that the device id survives a reload of the preferences, that only some kinds of address
// are opened, and that the status of a notification follows the clock. A local attendant stands in
// for the system and a manual clock for the time, so nothing is really opened and no test has to
// wait.
TEST(Device, KeepsItsIdWithPreferences) {
    const std::string id = Device::id();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(id.find_first_not_of("0123456789abcdef"), std::string::npos);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetText("DEVICEID"), id);
    EXPECT_EQ(Device::id(), id);
}

TEST(Device, OpensOnlyTheWebMailAndStores) {
    struct Browser : Device::Attendant {
        std::vector<std::string> opened;
        bool Open(const std::string& address) override {
            opened.push_back(address);
            return true;
        }
        void KeepAwake(bool) override {}
    } browser;
    Device::Use(&browser);
    Log::setEcho(false);
    // The first address shows that the case of the scheme doesn't matter and that addresses are
    // passed on unchanged, even with a space.
    const std::vector<std::string> good = {"HTTPS://example.com/?a=b c", "market://details?id=a", "mailto:a@b.example"};
    for (const std::string& address : good) Device::Open(address);
    for (const char* address : {"", "--help", "/etc/passwd", "File:///tmp/x.desktop", ":", "www.example.com", "http",
                                "tel:112", "ssh://host", "javascript:alert(1)", "intent:#Intent;end", "httpx://a"}) {
        Device::Open(address);
    }
    EXPECT_EQ(browser.opened, good);
    EXPECT_EQ(Device::requests().opened, good);
    // The attendant is a local variable, so it must be withdrawn before it is destroyed.
    Device::Use(nullptr);
}

TEST(Notifications, StatusFollowsTime) {
    using Notifications::Status;
    Log::setEcho(false);
    ManualClock clock(DateTime(2024, 3, 5, 12, 0, 0));
    // Set before localNow() is read below, so that the planned time and the later comparisons use
    // the same offset.
    clock.offset = TimeSpan::FromHours(3.5);
    const Notifications::Notification inAMinute = {"title", "text", "icon",
                                                   DeviceClock::localNow() + TimeSpan::FromMinutes(1)};
    Notifications::Send(inAMinute, "unknown", 1);
    EXPECT_EQ(Notifications::status(1), Status::NotScheduled);

    Notifications::Register({"reminders", "Reminders", "What is ready"});
    // Updating an id that was never scheduled must not schedule it.
    Notifications::Update(1, inAMinute, "reminders");
    EXPECT_EQ(Notifications::status(1), Status::NotScheduled);
    Notifications::Send(inAMinute, "reminders", 1);
    clock.Advance(59);
    EXPECT_EQ(Notifications::status(1), Status::Scheduled);
    // Now exactly 60 seconds have passed; the planned moment itself already counts as delivered.
    clock.Advance(1);
    EXPECT_EQ(Notifications::status(1), Status::Delivered);
    Notifications::Cancel(1);
    EXPECT_EQ(Notifications::status(1), Status::NotScheduled);
}
