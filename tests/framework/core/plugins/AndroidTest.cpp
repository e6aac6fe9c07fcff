// Tests the calls to Android's Java code.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/outside/Device.h"
#include "engine/time/DateTime.h"
#include "framework/core/plugins/AndroidPlayerBridge.h"
#include "framework/core/plugins/AndroidUtil.h"
#include "framework/core/plugins/SimpleNotifier.h"
#include "tests/framework/core/plugins/Phone.h"

using namespace Olvex::Plugins;

// Checks that the static helpers turn into the right Java calls, in the right order, by comparing
// one text that the simulated phone has recorded. A Phone is in use for as long as it lives, so a
// test that declares one runs as if on a device, and the test without one covers the fallback
// answers.
TEST(Android, AsksOurJavaClass) {
    Phone phone;
    phone.answers = {{"PackageExists b", true}, {"GetAppVersionCode b", 7}, {"GetAppName", std::string("Game")}};
    AndroidUtil::OpenAndroidRatePage("market://a", "store");
    AndroidUtil::OpenAndroidRatePageEdit("market://a");
    AndroidUtil::AddVideoToGallery("film", "video/mp4");
    // No answer is listed for "a", which counts as no, and the search ends at "b", so "c" is
    // missing from the calls below.
    EXPECT_TRUE(AndroidUtil::AnyPackageExists({"a", "b", "c"}));
    EXPECT_EQ(AndroidUtil::GetAppVersionCode("b"), 7);
    EXPECT_EQ(AndroidUtil::GetApplicationName(), "Game");
    // The Java object is made once and serves all calls, so its name stands only at the front.
    EXPECT_EQ(phone.calls,
              "[new com.olvex.androidutility.AndroidUtil] OpenRatePage market://a store; OpenRatePageEdit market://a "
              "none; AddVideoToGallery film video/mp4; PackageExists a; PackageExists b; GetAppVersionCode b; "
              "GetAppName; ");
}

TEST(Android, HasAnswersOffThePhone) {
    Engine::Log::setEcho(false);
    Engine::Device::setApp({"Game", "1.2", "com.example.game"});
    AndroidUtil::OpenAndroidRatePage("market://a");
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_EQ(AndroidUtil::GetApplicationName(), "Game");
    EXPECT_EQ(AndroidUtil::GetPackageName(), "com.example.game");
    // Off the phone the app's own version is returned whatever package is asked for, and the
    // version code is a fixed negative number.
    EXPECT_EQ(AndroidUtil::GetAppVersionName("other"), "1.2");
    EXPECT_EQ(AndroidUtil::GetAppVersionCode("other"), -99'999'999);
    EXPECT_FALSE(AndroidUtil::AnyPackageExists({"a"}));
    AndroidPlayerBridge::Vibrate(5);
}

TEST(Android, VibratesAndNotifies) {
    Phone phone;
    // Making the object is recorded at once, so "[vibrator]" comes before "[activity]" in the
    // expected text.
    phone.answers["getSystemService vibrator"] = phone.MakeObject("vibrator");
    AndroidPlayerBridge::Vibrate(50);
    AndroidPlayerBridge::Vibrate({100, 50}, -1);
    AndroidPlayerBridge::CancelVibrate();
    // Both times become 2000 milliseconds: the helper rounds to whole seconds, and 2.5 goes to the
    // even 2.
    for (const double seconds : {1.6, 2.5}) {
        SimpleNotifier::ScheduleNotification(Engine::DateTime::UnixEpoch + Engine::TimeSpan::FromSeconds(seconds), "a",
                                             "b");
    }
    const std::string notification = "[com.olvex.androidutility.NotificationService] scheduleNotification 2000 a b; ";
    EXPECT_EQ(phone.calls,
              "[vibrator] [activity] getSystemService vibrator; vibrate 50; vibrate 2 numbers -1; "
              "cancel; " +
                  notification + notification);
}
