// Lets the player pick from his own music: it searches the device and remembers what it found.
#pragma once

#include <atomic>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/base/Transient.h"
#include "framework/ui/browsers/Browser.h"
#include "framework/ui/browsers/MusicFiles.h"

namespace Engine {
class Label;
}

namespace Olvex::Framework {

class MusicListItem : public BrowserItem {
public:
    Engine::Ref<Engine::Label> title; // or none, like the next one
    Engine::Ref<Engine::Label> artist;
};

// When created, it shows the list that it kept the last time. A search runs beside the game and begins that list anew;
// its files are seen as they are found. Paths are kept in lower case: AnyCase finds the file of one.
class MusicBrowser : public Browser {
public:
    using FileData = FileList::FileData;
    enum class ThreadPriority : int32_t { Lowest, BelowNormal, Normal, AboveNormal, Highest };

    // None of these is changed during a search.
    Engine::Ref<Engine::Object> loading;          // seen during a search
    std::vector<std::string> roots{"mnt"};        // folders that are searched, with all below them
    std::string cacheFileName = "AudioFiles.xml"; // in the persistent folder
    ThreadPriority priority = ThreadPriority::Normal;
    bool useFileName = true; // a file without artist and album has its title as the artist
    bool log = true;         // what couldn't be read

    MusicBrowser() { filter = "*.mp3"; }

    void StartScan(); // nothing while one runs
    void StopScane(); // it ends with the file that it is at, and what it found stays
    bool isScaning() const { return isSearching_ && !search_->ended; }

    bool Add(const std::string& fileName);           // false when it is listed already
    bool IsFileExist(const std::string& path) const; // whether it is listed

    // Only titles with this in them are shown, in any case, and files without a title.
    const std::string& itemFilter() const { return itemFilter_; }
    void setItemFilter(const std::string& text);
    bool IsFilter(const FileData& file) const; // it hides the file

    void LoadFiles();
    void SaveFiles() const;

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    struct TitleAndArtist {
        std::string title;
        std::string artist;
    };

    virtual TitleAndArtist GetTitleAndArtist(const std::string& fileName) const; // on the search's thread, too

    void OnSelect() override;
    void OnCancel() override;
    void Initialize(Engine::Object& row, int index, const RowData& data) override;

private:
    using File = std::shared_ptr<FileData>;

    // What the search shares with the main thread.
    struct Found {
        mutable std::mutex lock;
        std::vector<File> files; // all that are known, in the order in which they were found
        std::unordered_set<std::string> paths;
        std::vector<std::string> logs;
    };
    struct Search {
        std::atomic<bool> ended = false;
        std::jthread thread;
    };

    void Scan(const std::stop_token& stop);
    void ScanFolder(const std::string& folder, std::deque<std::string>& folders, const std::stop_token& stop);
    void Note(const std::string& failure);
    void FinishScan();
    void Clear();
    bool Append(const File& file);
    void ShowNewFiles();
    void UpdateFilter();

    std::string itemFilter_;
    bool updateFilter_ = false;
    size_t handedOver_ = 0; // so many of the known files have been seen by the filter
    bool isSearching_ = false;
    Engine::Transient<Found> found_;
    Engine::Transient<Search> search_; // ends before all else is gone
};

} // namespace Olvex::Framework
