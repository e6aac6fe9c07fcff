// Tests the logger: its file, and the reports that it sends.
#include "framework/core/app/Logger.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "framework/core/app/AppInfo.h"
#include "framework/io/SaveUtil.h"

using namespace Olvex::Framework;
namespace Files = Engine::Files;
namespace Http = Engine::Http;
namespace Log = Engine::Log;

namespace {

std::string LogFile() { return Files::persistentFolder() + "/Log1.txt"; }

// Reads the queue back from disk, so the tests see what would survive the program's end and not
// what the logger holds in memory. Without a file the queue counts as empty.
std::vector<LoggerPostData> Stored() {
    LoggerPostDataCollection queue;
    const std::string file = Files::persistentFolder() + "/PostExp.bin";
    if (Files::Exists(file)) IO::SaveUtil::LoadFromBinaryFile(queue, file);
    return queue.posts;
}

// Throws in each frame, which serves as an endless source of errors.
class Failing : public Engine::Component {
public:
    void FrameStep() override { throw std::runtime_error("broken step"); }
};

class LoggerTest : public testing::Test {
protected:
    // Every report sent is kept, and answered with whatever the test has put into the answer by
    // then. The version code 12 is what new reports must carry.
    LoggerTest() {
        Log::setEcho(false);
        Http::Replace([this](const Http::Question& question) {
            sent.push_back(*question.form);
            return answer;
        });
        Engine::Object::Make().Add<AppInfo>().androidBundleVersionCode = 12;
    }
    ~LoggerTest() override { Http::Replace(nullptr); }

    // The type can be replaced by a subclass that sends differently. The frame without time lets
    // the new component begin its work before a test logs anything.
    template <class T = Logger>
    T& MakeLogger() {
        T& logger = Engine::Object::Make("logger").Add<T>([](T& made) {
            made.appId = "game";
            made.postUrl = "http://reports";
        });
        Pass(0);
        return logger;
    }
    static void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

    Http::Answer answer{200, "success"};
    std::vector<Http::Form> sent;
};

TEST_F(LoggerTest, WritesAllAndReportsErrors) {
    MakeLogger();
    Log::Warning("careful");
    Log::Exception(std::runtime_error("broken"), "Door.Open");
    EXPECT_TRUE(Files::ReadText(LogFile()).starts_with(
        "Warning\n     condition : careful\n       stackTrace : \n"
        "Exception\n     condition : broken\n       stackTrace : Door.Open\n0x"));
    // The warning stands in the file but isn't queued; the exception is both written and reported.
    EXPECT_EQ(Stored().size(), 1u);
    // The report leaves after a second, not at once, and is taken off the queue after the server's
    // "success".
    Pass(1);
    Pass(0);
    ASSERT_EQ(sent.size(), 1u);
    std::string fields;
    for (const auto& field : sent[0].fields) fields += field.name + "=" + field.value + " ";
    // The given trace comes first and the program's own addresses follow, which is why the
    // comparison ends at "0x". The order of the fields matters to the tests below that read them
    // by index.
    EXPECT_TRUE(fields.starts_with("gameid=game type=Exception version=12 condition=broken stacktrace=Door.Open\n0x"));
    Pass(1);
    EXPECT_TRUE(Stored().empty());
}

TEST(Logger, TakesLinesAtAnyTimeAndExceptionsWhileItExists) {
    Logger::Log({"one", "two"});
    // Plain lines need no logger object, but an exception is dropped while there is none: "too
    // early" is missing from the file.
    Logger::Log(std::runtime_error("too early"));
    Engine::Object::Make().Add<Logger>([](Logger& logger) { logger.appId = "game"; });
    Logger::Log(std::runtime_error("broken"));
    EXPECT_TRUE(Engine::Files::ReadText(Engine::Files::persistentFolder() + "/Log1.txt")
                    .starts_with("one\ntwo\nException\n     condition : broken\n       stackTrace : 0x"));
}

TEST(Logger, GoesOnInItsFileWhenTheFolderIsMoved) {
    const std::string old = Files::persistentFolder() + "/old", moved = Files::persistentFolder() + "/moved";
    Files::setPersistentFolder(old);
    Logger::Log({"one"});
    // The file must not be held open or remembered by its old path, since the second line has to
    // follow the first in the moved folder.
    std::filesystem::rename(old, moved);
    Files::setPersistentFolder(moved);
    Logger::Log({"two"});
    EXPECT_EQ(Files::ReadText(moved + "/Log1.txt"), "one\ntwo\n");
}

TEST_F(LoggerTest, AFailedReportIsSentAgain) {
    // Status 200 alone is no success; the text has to say so.
    answer = {200, "no room"};
    MakeLogger();
    Log::Error("first");
    Log::Error("second");
    Pass(1);
    // The next attempt is due 30 seconds after the first: 29 aren't enough, and one more is.
    Pass(29);
    EXPECT_EQ(sent.size(), 1u);
    Pass(1);
    EXPECT_EQ(sent.size(), 2u);
    // Eighteen more passes of 30 seconds bring the attempts to 20, all of them for the first
    // report, which holds back the second.
    for (int i = 2; i < 20; ++i) Pass(30);
    EXPECT_EQ(sent.size(), 20u);
    // After so many failures the wait has grown to 60 seconds, so nothing is sent at 59.
    Pass(59);
    EXPECT_EQ(sent.size(), 20u);

    answer = {200, "success"};
    Pass(1);
    Pass(1);
    ASSERT_EQ(sent.size(), 22u);
    // Field 3 is the condition. The reports leave in the order in which they were logged, the
    // second soon after the first has succeeded.
    EXPECT_EQ(sent[20].fields[3].value, "first");
    EXPECT_EQ(sent[21].fields[3].value, "second");
}

TEST_F(LoggerTest, AStepThatFailsInEachFrameNeitherFillsMemoryNorWritesAllTheTime) {
    // The answer never arrives, so the first report remains under way for the whole test while
    // others pile up behind it.
    answer.ready = [] { return false; };
    MakeLogger().maxLogMemory = 5;
    Log::Error("first");
    Pass(1);
    Engine::Object::Make().Add<Failing>();
    for (int i = 0; i < 9; ++i) Pass(0.1);
    // Nine errors came within 0.9 seconds, yet the file holds at most two reports: the queue isn't
    // saved anew for each error.
    EXPECT_LE(Stored().size(), 2u);
    for (int i = 0; i < 20; ++i) Pass(0.1);
    // 29 further errors have been logged, but maxLogMemory keeps the queue at 5. Room is made
    // among the waiting reports, not by removing the one being sent.
    ASSERT_EQ(Stored().size(), 5u);
    EXPECT_EQ(Stored()[0].condition, "first") << "it is on its way";
}

TEST_F(LoggerTest, ReportsOutliveTheProgram) {
    LoggerPostDataCollection queue;
    // Written before the logger exists, as if left by an earlier run with version 3.
    queue.posts = {{3, "old", "", Engine::LogKind{200}}}; // an invalid kind
    IO::SaveUtil::SaveToBinaryFile(queue, Files::persistentFolder() + "/PostExp.bin");
    Logger& logger = MakeLogger();
    Pass(2);
    ASSERT_EQ(sent.size(), 1u);
    // The unknown kind is sent as "Error", and the version is the stored 3, not the present 12, as
    // the report belongs to the program that failed.
    EXPECT_EQ(sent[0].fields[1].value, "Error");
    EXPECT_EQ(sent[0].fields[2].value, "3");

    Log::Error("one");
    Log::Error("last");
    // No time passes after the two errors, so nothing can be sent. The queue has to be saved when
    // the logger goes, or the last error would be lost.
    logger.Destroy();
    Pass(0);
    ASSERT_EQ(Stored().size(), 2u);
    EXPECT_EQ(Stored()[1].condition, "last");
}

// Fails in all stages of sending: it logs before and after waiting a frame and ends with an
// exception.
class ComplainingLogger : public Logger {
protected:
    Engine::Routine SendToServer(LoggerPostData) override {
        Log::Error("no line");
        co_await Engine::NextFrame();
        Log::Error("still no line");
        throw std::runtime_error("given up");
    }
};

TEST_F(LoggerTest, WhatFailsWhileSendingIsNoReport) {
    MakeLogger<ComplainingLogger>();
    Log::Error("first");
    Pass(1);
    Pass(1);
    Pass(1);
    // Just the first error is queued, and it stays because it wasn't delivered. If errors raised
    // while sending became reports too, each attempt would bring forth new ones without end. They
    // do reach the log file.
    EXPECT_EQ(Stored().size(), 1u);
    const std::string log = Files::ReadText(LogFile());
    for (const char* line : {"no line", "still no line", "given up"}) EXPECT_NE(log.find(line), std::string::npos);
}

TEST_F(LoggerTest, NothingIsReportedWithoutAnAddress) {
    Logger& logger = MakeLogger();
    // Without an address neither a logged error nor a direct AddPost enters the queue, which would
    // otherwise grow with reports that can't be delivered; the file is written as usual.
    logger.postUrl = "";
    Log::Error("an error");
    logger.AddPost("another", "", Engine::LogKind::Error);
    Pass(5);
    EXPECT_TRUE(sent.empty());
    EXPECT_TRUE(Stored().empty());
    EXPECT_NE(Files::ReadText(LogFile()).find("an error"), std::string::npos);
}

} // namespace
