// Files are downloaded one after the other, completely or not at all, and only into allowed folders.
#include "ads/videos/FileDownloader.h"

#include <gtest/gtest.h>

#include "ads/Utility.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "framework/io/SaveUtil.h"

using namespace Engine;
using namespace Olvex::Advertisement;
using Olvex::Framework::IO::SaveUtil;

namespace {

// The tests set what the server answers for each address, queue files with Add and let time pass
// with Run. They then look at three things: which addresses were asked and in what order, which
// files exist, and what is still in the stored queue. StartAnew replaces the downloader, and the
// new one knows only what that queue holds.
class Downloads : public testing::Test {
protected:
    Downloads() {
        Log::setEcho(false);
        Http::Replace([this](const Http::Question& question) {
            asked += question.address + " ";
            // Looks the address up before using the brackets, which would add an empty answer for
            // an unknown one. Unknown addresses get a 404.
            return answers.contains(question.address) ? answers[question.address] : Http::Answer{.status = 404};
        });
        StartAnew();
    }
    ~Downloads() override { World::Current().End(); }

    // Simulates a restart of the program.
    void StartAnew() {
        // There is no downloader yet when the constructor calls this. Later the old one is gone
        // before the next one reads the queue.
        if (FileDownloader* old = FileDownloader::instance()) old->object().Destroy();
        Run(0.1);
        Object::Make("Downloader").Add<FileDownloader>();
    }
    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) {
            clock.Advance(0.05);
            World::Current().RunFrame(0.05);
        }
    }

    static void Add(const std::string& name, const std::string& address) {
        FileDownloader::AddFile(name, address, Utility::GetFilePath(name));
    }
    static bool IsHere(const std::string& name) { return Files::Exists(Utility::GetFilePath(name)); }
    // Reads the list from its file and not from the downloader, so it shows what would outlast a
    // restart.
    static std::string Queue() {
        DownloadListData list;
        SaveUtil::LoadFromXmlFile(list, FileDownloader::downloadListFilePath());
        std::string names;
        for (const auto& file : list.files()) names += file.fileName() + " ";
        return names;
    }

    ManualClock clock;
    std::map<std::string, Http::Answer> answers;
    std::string asked;
};

class Listener : public Component {
public:
    std::string heard;
    void Hear(const std::string& file) { heard += file + " "; }
};

} // namespace

TEST_F(Downloads, AServerThatFallsSilentHoldsUpTheNextFileForAMinute) {
    answers = {{"silent", {.ready = [] { return false; }}}, {"film", {.content = "film"}}};
    for (const char* name : {"silent", "film"}) Add(name, name);
    // The silent answer never becomes ready. After 55 seconds the downloader still waits for it;
    // after 65 it has given up and fetched the film.
    Run(55);
    EXPECT_FALSE(IsHere("film"));
    Run(10);
    EXPECT_TRUE(IsHere("film"));
    EXPECT_EQ(Queue(), "silent ");
}

TEST_F(Downloads, WhatFailsIsTriedAgainAlsoAfterARestart) {
    auto& listener = Object::Make("Listener").Add<Listener>();
    FileDownloader::fileDownloaded.Add(&listener, &Listener::Hear);
    // Three ways to fail: an answer without content, a broken line and, for "nowhere", a 404.
    answers = {{"film", {.content = "film"}}, {"empty", {}}, {"broken", {.status = 0, .error = "broken line"}}};
    for (const char* name : {"empty", "film", "broken", "nowhere"}) Add(name, name);
    Run(2);
    EXPECT_EQ(asked, "empty film broken nowhere ");
    // Only the file that really arrived is announced. The failed ones keep their order in the
    // queue and don't hold up those behind them.
    EXPECT_EQ(listener.heard, "film ");
    EXPECT_EQ(Queue(), "empty broken nowhere ");

    answers["broken"] = {.content = "mended"};
    asked.clear();
    // The next pass begins about 30 seconds after the first: 29 seconds bring no request, 32 do.
    // The film has left the queue and isn't asked for again.
    Run(27);
    EXPECT_EQ(asked, "");
    Run(3);
    EXPECT_EQ(asked, "empty broken nowhere ");
    EXPECT_TRUE(IsHere("film") && IsHere("broken"));
    EXPECT_FALSE(IsHere("empty") || IsHere("nowhere"));

    answers["nowhere"] = {.content = "found"};
    // Nothing is added after the restart, so "nowhere" can only come from the stored queue.
    StartAnew();
    Run(4);
    EXPECT_TRUE(IsHere("nowhere"));
    EXPECT_EQ(Queue(), "empty ");
}

TEST_F(Downloads, AFileThatWaitsOnlyGetsItsNewAddress) {
    Add("film", "the last run's port");
    Run(2);
    // The name is already waiting, so its entry gets the new address instead of a second entry
    // beside it. The new address is tried within about two seconds, without the usual half
    // minute's wait.
    Add("film", "film");
    Run(0.1);
    EXPECT_EQ(Queue(), "film ");
    answers["film"] = {.content = "film"};
    Run(2);
    EXPECT_EQ(asked, "the last run's port film ");
    EXPECT_EQ(Queue(), "");
}

TEST_F(Downloads, OnceStoppedOnlyThePassUnderWayEnds) {
    bool isThere = false;
    answers["slow"] = {.content = "film", .ready = [&] { return isThere; }};
    answers["next"] = {.content = "film"};
    Add("slow", "slow");
    Run(2);
    // The request for "slow" is under way and unanswered. It may finish and its file is kept, but
    // no further pass begins until a file is added.
    FileDownloader::instance()->StopDownload();
    isThere = true;
    Run(0.2);
    EXPECT_TRUE(IsHere("slow"));
    Run(60);
    EXPECT_EQ(asked, "slow ");
    Add("next", "next");
    Run(2);
    EXPECT_TRUE(IsHere("next"));
}

TEST_F(Downloads, NothingIsWrittenWhereItMayNot) {
    const std::string outside = Files::persistentFolder() + "/save", root = Utility::rooPath();
    // The server would deliver this, so only the check of the path can keep the file from being
    // written.
    answers["x"] = {.content = "from outside"};
    // Apart from the folder outside, these are the root itself, ways out of it, a doubled slash
    // and the names of the stored lists, also when used as a folder. The last path begins with the
    // same letters as the root but lies in a folder beside it, so comparing beginnings isn't
    // enough.
    const std::string paths[] = {outside,
                                 root,
                                 root + "/",
                                 root + "/../save",
                                 root + "//save",
                                 root + "/adv.xml",
                                 root + "/custominterstitial.xml/film",
                                 root + "/DownloadList.xml",
                                 root + "s/film"};
    for (const std::string& path : paths) FileDownloader::AddFile("x", "x", path);
    FileDownloader::AddFile("../save", "x", "");
    FileDownloader::AddFile("", "x", "");
    Run(2);

    DownloadListData list; // as if somebody had changed the stored list
    for (const std::string& path : paths) {
        auto& file = list.files.Edit().emplace_back();
        file.fileName = file.url = "x";
        file.savePath = path;
    }
    // Goes round AddFile, so the paths have to be checked again when the stored queue is read.
    SaveUtil::SaveToXmlFile(list, FileDownloader::downloadListFilePath());
    StartAnew();
    Run(4);
    // The files aren't even requested, neither when added nor after the restart.
    EXPECT_EQ(asked, "");
    EXPECT_FALSE(Files::Exists(outside));
}
