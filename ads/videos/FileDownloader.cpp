/*
 * Fetches files from a list that is kept in an XML file, so that it outlasts a restart. AddFile
 * only queues an entry; FrameStep moves the queue into data_ while no download runs, saves the
 * list and begins a pause with retry_. When a pause is over, it starts TryAgain, a coroutine that
 * goes through the list once, begins the next pause and drops what has arrived. Meanwhile
 * isDownloading_ keeps FrameStep away from the list.
 */
#include "ads/videos/FileDownloader.h"

#include "ads/Transfers.h"
#include "ads/Utility.h"
#include "engine/base/Log.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/BusyFlag.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace Log = Engine::Log;
using namespace Framework::IO;

namespace {

// In seconds of game time.
constexpr float FirstPause = 3;
constexpr float NewFilePause = 1;

std::string NoteOf(const std::string& path) { return "FETCHED" + path; } // the key in the preferences

void Note(const std::string& path) {
    // HasFetched is also true for paths below rooPath, so these get no key in the preferences.
    if (FileDownloader::HasFetched(path)) return;
    Engine::Preferences::SetInt(NoteOf(path), 1);
    Engine::Preferences::Flush();
}

} // namespace

const RecordTable& DownloadListData::File::recordTable() {
    static const RecordTableOf<File> table({
        {"FileName", &File::fileName},
        {"Url", &File::url},
        {"SavePath", &File::savePath},
    });
    return table;
}

const RecordTable& DownloadListData::recordTable() {
    static const RecordTableOf<DownloadListData> table({
        {"Files", &DownloadListData::files},
    });
    return table;
}

std::string DownloadListData::File::path() const {
    return savePath().empty() ? Utility::GetFilePath(fileName()) : savePath();
}

std::string FileDownloader::downloadListFilePath() { return Utility::GetFilePath("DownloadList.xml"); }

void FileDownloader::Created() {
    if (!Claim(*this)) return;
    LoadData();
    if (downloadOnStart) retry_.Begin(FirstPause);
}

void FileDownloader::StartDownload() {
    stopDownload_ = false;
    // A running pass begins the next pause itself when it ends, so clearing the flag is enough
    // then.
    if (!isDownloading_) retry_.Begin(NewFilePause);
}

void FileDownloader::AddFile(const std::string& fileName, const std::string& url, const std::string& savePath) {
    if (!instance()) return Log::Error("Can not find any instance of FileListDownloader");
    File file;
    file.fileName = fileName;
    file.url = url;
    file.savePath = savePath;
    instance()->filesToAdd_.push_back(file);
}

bool FileDownloader::HasFetched(const std::string& path) {
    // The added slash keeps sibling folders out: with the root /a/ads, /a/ads/x.mp4 matches but
    // /a/ads2/x.mp4 doesn't.
    return path.starts_with(Utility::rooPath() + "/") || Engine::Preferences::Has(NoteOf(path));
}

void FileDownloader::Add(const File& file) {
    Log::Contain("adding a file to fetch", this, [&] {
        Utility::RefuseForeignPath(file.path());
        std::vector<File> files = data_.files();
        // The path alone decides whether two entries are the same file. A known one is replaced
        // where it stands, so it keeps its turn.
        const auto same = std::ranges::find(files, file.path(), &File::path);
        if (same == files.end()) {
            files.push_back(file);
        } else {
            *same = file;
        }
        data_.files = files;
    });
}

void FileDownloader::FrameStep() {
    if (isDownloading_) return;
    if (retry_.isEnabledAndOver() && !stopDownload_) {
        retry_.End();
        Start(TryAgain());
    } else if (!filesToAdd_.empty()) {
        for (const File& file : std::exchange(filesToAdd_, {})) Add(file);
        SaveData();
        // This also lifts an earlier StopDownload.
        StartDownload();
    }
}

Engine::Routine FileDownloader::TryAgain() {
    const Framework::BusyFlag busy(isDownloading_);
    const std::vector<File> files = data_.files();
    for (const File& file : files) {
        if (!file.fileName().empty() && !file.url().empty() && !Files::IsAvailable(file.path())) {
            const Engine::Http::Request request = Engine::Http::Download(file.url(), file.path());
            co_await Answered(request, TransferPatience);
            if (!request.error().empty()) {
                Log::Plain(request.error(), this);
            } else if (Files::ReadEnd(file.path(), 1).empty()) {
                // An empty file must go, since IsAvailable would count it as fetched and no later
                // pass would try again.
                Files::Delete(file.path());
            } else {
                Note(file.path());
                fileDownloaded(file.fileName());
            }
        }
        // Entries that are skipped take a frame too, so that a long list isn't checked all at
        // once.
        co_await Engine::EndOfFrame();
    }
    // Counts real time, so that the pause also passes while the game's time scale is 0.
    retry_.Begin(interval, true);
    DropDownloaded();
}

void FileDownloader::DropDownloaded() {
    std::vector<File> files = data_.files();
    if (std::erase_if(files, [](const File& file) { return Files::IsAvailable(file.path()); }) == 0) return;
    data_.files = files;
    SaveData();
}

// ---- The list's own file ----

void FileDownloader::LoadData() {
    if (!Files::IsAvailable(downloadListFilePath())) return;
    // Read into a record of its own, so that a damaged file leaves data_ alone. Add then checks
    // each path again and merges duplicates.
    DownloadListData kept;
    const auto read = [&] { SaveUtil::LoadFromXmlFile(kept, downloadListFilePath()); };
    if (!Log::Contain("reading which files are to be fetched", this, read)) return;
    for (const File& file : kept.files()) Add(file);
}

void FileDownloader::SaveData() const {
    Log::Contain("keeping which files are to be fetched", nullptr, [&] {
        Utility::CreateDirectory(downloadListFilePath());
        SaveUtil::SaveToXmlFile(data_, downloadListFilePath());
    });
}

} // namespace Olvex::Advertisement
