// Downloads files in the background, and continues after a restart of the game.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"
#include "framework/core/TimeWatch.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

struct DownloadListData : Framework::IO::SavedRecord<DownloadListData> {
    struct File : Framework::IO::SavedRecord<File> {
        Framework::IO::Saved<std::string> fileName;
        Framework::IO::Saved<std::string> url;
        Framework::IO::Saved<std::string> savePath; // empty: the folder of advertisement files

        std::string path() const;

        static const Framework::IO::RecordTable& recordTable();
    };

    Framework::IO::Saved<std::vector<File>> files;

    static const Framework::IO::RecordTable& recordTable();
};

// Downloads one file after the other, and repeats the failed ones until all exist. A file gets its final name only when
// it is complete.
class FileDownloader : public Engine::Component, public Framework::Singleton<FileDownloader> {
public:
    bool downloadOnStart = true;
    float interval = 30; // seconds of real time between two attempts

    // If the file is already waiting, only its address is changed. Paths outside the allowed folders are refused.
    static void AddFile(const std::string& fileName, const std::string& url, const std::string& savePath);
    static inline Engine::Event<const std::string& /*fileName*/> fileDownloaded;

    // Whether the file was downloaded by the game. All other files in the phone's public storage are the player's own
    // and must not be deleted.
    static bool HasFetched(const std::string& path);

    void StartDownload();
    void StopDownload() { stopDownload_ = true; } // a running download still goes through the whole list

    static std::string downloadListFilePath();

    void Created() override;
    void FrameStep() override;

private:
    using File = DownloadListData::File;

    void Add(const File& file);
    void LoadData();
    void SaveData() const;
    Engine::Routine TryAgain();
    void DropDownloaded();

    DownloadListData data_;
    std::vector<File> filesToAdd_; // wait here until no download is running, then join the list
    bool isDownloading_ = false;
    bool stopDownload_ = false;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Advertisement
