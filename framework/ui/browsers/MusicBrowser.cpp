/*
 * Searches the folders below `roots` on a separate thread, collects the music in found_ and passes
 * it to the scroll list in portions. StartScan launches Scan, whose files go through ScanFolder
 * and Add to Append; a stored list enters through LoadFiles and Append. FrameStep joins a search
 * that has ended, saves its result, shows further files and applies a changed filter. The threads
 * meet in found_, guarded by its lock, and in the flag `ended`; handedOver_ and scrollView are
 * left to the main thread.
 */
#include "framework/ui/browsers/MusicBrowser.h"

#include <sys/resource.h>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/lists/DynamicScrollView.h"

namespace Olvex::Framework {

namespace Files = Engine::Files;

namespace {

constexpr std::ptrdiff_t MostNewFiles = 256; // in one frame

// For the calling thread. Games usually lack the right to priorities above normal; the priority then stays normal.
void SetPriority(MusicBrowser::ThreadPriority priority) {
    // Indexed by ThreadPriority, so the order must match the enum: Normal is the third value and
    // gives 0. A higher number means less processor time.
    constexpr int niceness[] = {19, 10, 0, -5, -10};
    ::setpriority(PRIO_PROCESS, 0, niceness[static_cast<size_t>(priority)]);
}

// At least one text must be non-empty, because the result of the search is dereferenced without
// comparing it with the end.
std::string FirstNamed(std::initializer_list<std::string_view> texts) {
    return std::string(*std::ranges::find_if(texts, [](std::string_view text) { return !text.empty(); }));
}

std::string ListFile(const std::string& name) {
    return Files::persistentFolder() + "/" + (name.empty() ? "AudioFiles.xml" : name);
}

} // namespace

// ---- Steps ----

void MusicBrowser::Created() {
    Browser::Created();
    if (loading) loading->setActive(false);
    LoadFiles();
}

void MusicBrowser::FrameStep() {
    if (isSearching_ && search_->ended) FinishScan();
    ShowNewFiles();
    // The flag is cleared as it is read, so several changes of the text within a frame cost only
    // one rebuild.
    if (std::exchange(updateFilter_, false)) UpdateFilter();
}

void MusicBrowser::Destroyed() {
    StopScane();
    // The thread uses this object, so it must have finished before the object goes away; StopScane
    // only asks it to. It isn't joinable if no search was started or FinishScan has already joined
    // it.
    if (search_->thread.joinable()) search_->thread.join();
    Browser::Destroyed();
}

void MusicBrowser::OnSelect() {
    StopScane();
    Browser::OnSelect();
}

void MusicBrowser::OnCancel() {
    StopScane();
    Browser::OnCancel();
}

// ---- The search ----

void MusicBrowser::StartScan() {
    if (isScaning()) return;
    // The thread may have ended since the last FrameStep. Its result is then saved here, before
    // Clear drops it.
    if (isSearching_) FinishScan();
    Clear();
    if (filter.empty()) filter = "*.mp3";
    if (loading) loading->setActive(true);
    isSearching_ = true;
    // Must be reset before the thread starts. Otherwise a very short search could set it to true
    // first, the reset would erase that, and FrameStep would never finish the search.
    search_->ended = false;
    search_->thread = std::jthread([this](const std::stop_token& stop) {
        SetPriority(priority);
        Scan(stop);
        search_->ended = true;
    });
}

// Returns at once. The thread checks the request between folders and files, and a later FrameStep
// joins it. Without a thread this does nothing.
void MusicBrowser::StopScane() { search_->thread.request_stop(); }

// Searches the folders level by level.
void MusicBrowser::Scan(const std::stop_token& stop) {
    std::deque<std::string> folders;
    std::ranges::copy_if(roots, std::back_inserter(folders), &Files::FolderExists);
    while (!folders.empty() && !stop.stop_requested()) {
        const std::string folder = std::move(folders.front());
        folders.pop_front();
        try {
            ScanFolder(folder, folders, stop);
        } catch (const std::exception& failure) { // continue with the next folder
            Note(failure.what());
        }
    }
}

void MusicBrowser::ScanFolder(const std::string& folder, std::deque<std::string>& folders,
                              const std::stop_token& stop) {
    // Subfolders are queued before files are listed, so they are still searched if listing the
    // files fails. They go to the end of the queue, behind the folders of the present level.
    std::ranges::remove_copy_if(Files::ListFolders(folder), std::back_inserter(folders), &Files::LeadsBack);
    for (const std::string& pattern : Engine::Split(filter, ";")) {
        for (const std::string& file : Files::List(folder, pattern)) {
            if (stop.stop_requested()) return;
            // A file that fits two patterns is still added once, as Add refuses a known path.
            if (IsFileAccepted(file)) Add(file);
        }
    }
}

void MusicBrowser::Note(const std::string& failure) {
    // Failures wait here during the search; FinishScan logs them on the main thread.
    const std::lock_guard guard(found_->lock);
    if (log) found_->logs.push_back(failure);
}

void MusicBrowser::FinishScan() {
    isSearching_ = false;
    // After this, no search touches found_, so the messages below are taken without the lock.
    search_->thread.join();
    if (loading) loading->setActive(false);
    for (const std::string& failure : std::exchange(found_->logs, {})) Engine::Log::Warning(failure, this);
    // A search that was stopped early is saved as well, and its partial list replaces the stored
    // one.
    Engine::Log::Contain("keeping the list of music", this, [this] { SaveFiles(); });
}

// ---- The files ----

void MusicBrowser::Clear() {
    // Takes no lock, so no search may be running. handedOver_ is a position in `files` and has to
    // return to 0 with them, or ShowNewFiles would start behind the end.
    found_->files.clear();
    found_->paths.clear();
    handedOver_ = 0;
    scrollView->Clear();
}

bool MusicBrowser::IsFileExist(const std::string& path) const {
    // The path must be in lower case, as Add stores it; other spellings aren't found.
    const std::lock_guard guard(found_->lock);
    return found_->paths.contains(path);
}

bool MusicBrowser::Add(const std::string& fileName) {
    const std::string path = Engine::ToLower(fileName);
    // Spares reading the tag of a known file. The tag is read without holding the lock, so the
    // other thread needn't wait for the device.
    if (path.empty() || IsFileExist(path)) return false;
    auto [title, artist] = GetTitleAndArtist(fileName);
    const auto file = std::make_shared<FileData>();
    file->path = path;
    file->title = std::move(title);
    file->artist = std::move(artist);
    return Append(file);
}

bool MusicBrowser::Append(const File& file) {
    const std::lock_guard guard(found_->lock);
    // Decides again, under the same lock as the insertion, because the other thread may have added
    // the path since Add looked. Calling IsFileExist here would lock the mutex twice, which
    // std::mutex doesn't allow.
    if (!found_->paths.insert(file->path()).second) return false;
    // Numbers loaded files anew as well: if the second of three stored files is gone, the others
    // get 0 and 1.
    file->index = static_cast<int32_t>(found_->files.size());
    found_->files.push_back(file);
    return true;
}

MusicBrowser::TitleAndArtist MusicBrowser::GetTitleAndArtist(const std::string& fileName) const {
    constexpr std::string_view nobody = "unknown artis";
    const std::string file = AnyCase().Find(fileName);
    if (file.empty()) return {"unknown", std::string(nobody)};
    const MusicInfo tag = MusicInfo::Read(Files::ReadEnd(file, MusicInfo::Length));
    const std::string name = Engine::ToLower(std::filesystem::path(file).stem().native());
    // Without a tag, "Sea.mp3" gets the title "sea" and the placeholder artist. A tag with only
    // the title "Dawn" gives "Dawn" for both, or the placeholder artist if useFileName is off.
    return {FirstNamed({tag.title, name}),
            FirstNamed({tag.artist, tag.album, useFileName ? tag.title : std::string_view(), nobody})};
}

void MusicBrowser::LoadFiles() {
    const std::string name = ListFile(cacheFileName);
    if (!Files::IsAvailable(name)) return;
    Clear();
    FileList list;
    IO::SaveUtil::LoadFromXmlFile(list, name);
    // Shared by the whole loop, because it remembers the folders it has listed. Files that are no
    // longer on the device are dropped.
    AnyCase device;
    for (const File& file : list.files()) {
        if (file && !device.Find(file->path()).empty()) Append(file);
    }
}

void MusicBrowser::SaveFiles() const {
    FileList list;
    {
        // Only the pointers are copied under the lock; writing the file afterwards doesn't hold up
        // the search.
        const std::lock_guard guard(found_->lock);
        list.files = found_->files;
    }
    IO::SaveUtil::SaveToXmlFile(list, ListFile(cacheFileName));
}

// ---- What is shown ----

void MusicBrowser::setItemFilter(const std::string& text) {
    std::string lower = Engine::ToLower(text);
    if (lower == itemFilter_) return;
    itemFilter_ = std::move(lower);
    updateFilter_ = true;
}

bool MusicBrowser::IsFilter(const FileData& file) const {
    return !itemFilter_.empty() && !file.title().empty() &&
           Engine::ToLower(file.title()).find(itemFilter_) == std::string::npos;
}

void MusicBrowser::ShowNewFiles() {
    std::vector<File> files;
    {
        const std::lock_guard guard(found_->lock);
        const auto first = found_->files.begin() + static_cast<std::ptrdiff_t>(handedOver_);
        // With 600 known files and 512 handed over, this takes the remaining 88. Hidden files
        // count as handed over too; UpdateFilter finds them again when the text changes.
        files.assign(first, first + std::min(MostNewFiles, found_->files.end() - first));
        handedOver_ += files.size();
    }
    for (const File& file : files) {
        if (!IsFilter(*file)) scrollView->Add(file);
    }
}

// Files that appear again are added at the end.
void MusicBrowser::UpdateFilter() {
    std::vector<File> shown;
    // Starts with the rows in their present order and appends the known files that have no row,
    // whether hidden or not yet handed over. The set compares pointers, which works because the
    // view holds the same FileData objects.
    for (const RowData& entry : scrollView->entries()) shown.push_back(entry.As<FileData>());
    const std::unordered_set<File> before(shown.begin(), shown.end());
    {
        const std::lock_guard guard(found_->lock);
        const auto isNew = [&](const File& file) { return !before.contains(file); };
        std::ranges::copy_if(found_->files, std::back_inserter(shown), isNew);
        // All known files are tested below, so ShowNewFiles must not add them a second time.
        handedOver_ = found_->files.size();
    }
    scrollView->Clear();
    for (const File& file : shown) {
        if (!IsFilter(*file)) scrollView->Add(file);
    }
}

void MusicBrowser::Initialize(Engine::Object& row, int /*index*/, const RowData& data) {
    const auto file = data.As<FileData>();
    auto* item = row.Find<MusicListItem>();
    if (!item) return;
    Write(item->title, file->title());
    Write(item->artist, file->artist());
    Fill(*item, file->index(), file->path()); // its index in the whole list: the filter doesn't change the background
}

} // namespace Olvex::Framework
