/*
 * Writes 10,000 small files into a temporary folder and lets a MusicBrowser scan them into a
 * scrolling list, while it takes the processor time of each frame. An iteration starts a scan,
 * runs frames until the browser is done, and then runs more until the list holds all files. The
 * two results are the worst over all iterations, and the folder is removed at the end.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>
#include <thread>

#include "benchmarks/Limits.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/ui/browsers/MusicBrowser.h"
#include "framework/ui/lists/DynamicScrollView.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Olvex::Testing;

namespace {

double ThreadSeconds() {
    // This clock counts only the processor time of the calling thread, so neither the sleep
    // between frames nor the work of other threads adds to a frame.
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

constexpr int FileCount = 10'000;

// In 100 folders. Tells the longest frame of the main thread, and by itself the one that saves the list.
void SearchForMusic(benchmark::State& state) {
    // The process id keeps two runs at the same time out of each other's folder.
    const std::string folder = std::filesystem::temp_directory_path() / ("music-" + std::to_string(::getpid()));
    for (int i = 0; i < FileCount; ++i) {
        const std::string inside = folder + "/" + std::to_string(i % 100);
        // The folder is the remainder, so file 9942 goes into folder 42. The first hundred files
        // meet each folder once, and create it before they write into it.
        if (i < 100) Files::CreateFolder(inside);
        Files::Write(inside + "/" + std::to_string(i) + ".mp3", std::string(4096, 'x'));
    }
    // The persistent folder is the music folder too, so remove_all also clears what is stored
    // there.
    Files::setPersistentFolder(folder);
    CanvasRect& box = Object::Make().Add<Canvas>().rect().object().MakeChild().Add<CanvasRect>();
    box.setSize({500, 1000});
    CanvasRect& content = box.object().MakeChild().Add<CanvasRect>();
    box.object().Add<ScrollView>().content = &content;
    auto& list = box.object().Add<DynamicScrollView>();
    list.itemPrefab = &Object::Make().Add<CanvasRect>().object();
    auto& browser = Object::Make().Add<MusicBrowser>([&](MusicBrowser& made) {
        made.scrollView = &list;
        made.roots = {folder};
    });

    double longest = 0, saving = 0;
    const auto runFrame = [] {
        const double before = ThreadSeconds();
        World::Current().RunFrame(0.016);
        return ThreadSeconds() - before;
    };
    for (auto _ : state) {
        browser.StartScan();
        while (browser.isScaning()) {
            longest = std::max(longest, runFrame());
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        // The first frame after the scan is kept apart, so it doesn't count as the longest.
        saving = std::max(saving, runFrame());
        while (list.count() < FileCount) longest = std::max(longest, runFrame());
    }
    Report(state, "longest frame (ms)", longest * 1000, 2);
    state.counters["saving (ms)"] = saving * 1000;
    World::Current().End();
    std::filesystem::remove_all(folder);
}
BENCHMARK(SearchForMusic)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace
