// Fetches files in the background, and goes on with them after a restart.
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
        Framework::IO::Saved<std::string> savePath; // empty: in the folder of advertisements

        std::string path() const;

        static const Framework::IO::RecordTable& recordTable();
    };

    Framework::IO::Saved<std::vector<File>> files;

    static const Framework::IO::RecordTable& recordTable();
};

// One file after the other, in passes that repeat until all are there. A file appears under its name only when it is
// whole.
class FileDownloader : public Engine::Component, public Framework::Singleton<FileDownloader> {
public:
    bool downloadOnStart = true;
    float interval = 30; // seconds of real time between two passes

    // A file that waits already gets the new address. Where nothing from outside may be written is refused.
    static void AddFile(const std::string& fileName, const std::string& url, const std::string& savePath);
    static inline Engine::Event<const std::string& /*fileName*/> fileDownloaded;

    // Whether the file came from here. In the phone's public storage all others are the player's, and must stay.
    static bool HasFetched(const std::string& path);

    void StartDownload();
    void StopDownload() { stopDownload_ = true; } // a pass under way is completed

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
    std::vector<File> filesToAdd_; // during a pass
    bool isDownloading_ = false;
    bool stopDownload_ = false;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Advertisement
