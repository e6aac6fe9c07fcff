// Lets the player select music files. Searches the device and stores the results.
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
    Engine::Ref<Engine::Label> title; // this and `artist` may be none
    Engine::Ref<Engine::Label> artist;
};

// Shows the stored list when it is created. A search runs on its own thread and starts a new list, in which files
// appear as they are found. Paths are stored in lower case; use AnyCase to open such a file.
class MusicBrowser : public Browser {
public:
    using FileData = FileList::FileData;
    enum class ThreadPriority : int32_t { Lowest, BelowNormal, Normal, AboveNormal, Highest };

    // These must not be changed during a search.
    Engine::Ref<Engine::Object> loading;          // active during a search
    std::vector<std::string> roots{"mnt"};        // searched including all subfolders
    std::string cacheFileName = "AudioFiles.xml"; // in the persistent folder
    ThreadPriority priority = ThreadPriority::Normal;
    bool useFileName = true; // if a file has no artist and album, show its title as the artist
    bool log = true;         // log files and folders that can't be read

    MusicBrowser() { filter = "*.mp3"; }

    void StartScan(); // ignored while a search is running
    void StopScane(); // ends the search after the present file and keeps the results
    bool isScaning() const { return isSearching_ && !search_->ended; }

    bool Add(const std::string& fileName);           // false if it is already in the list
    bool IsFileExist(const std::string& path) const; // whether it is in the list

    // Shows only files whose title contains this text, ignoring case, and files without a title.
    const std::string& itemFilter() const { return itemFilter_; }
    void setItemFilter(const std::string& text);
    bool IsFilter(const FileData& file) const; // whether the filter hides the file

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

    virtual TitleAndArtist GetTitleAndArtist(const std::string& fileName) const; // also called on the search's thread

    void OnSelect() override;
    void OnCancel() override;
    void Initialize(Engine::Object& row, int index, const RowData& data) override;

private:
    using File = std::shared_ptr<FileData>;

    // Data that the search's thread and the main thread share.
    struct Found {
        mutable std::mutex lock;
        std::vector<File> files; // all known files, in the order of their discovery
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
    size_t handedOver_ = 0; // the number of known files that the filter has checked
    bool isSearching_ = false;
    Engine::Transient<Found> found_;
    Engine::Transient<Search> search_; // destroyed first, which ends the thread
};

} // namespace Olvex::Framework
