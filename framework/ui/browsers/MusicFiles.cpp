/*
 * Reads the tag at the end of a music file, describes the stored music list for saving, and finds
 * the real file for a path whose case was lost. For the latter, Places and Read call each other up
 * the folder tree: Places looks a name up in its folder's listing, and Read needs the folder's
 * real spellings to list it. An AnyCase object keeps the listings, so it doesn't notice later
 * changes in a folder it has read.
 */
#include "framework/ui/browsers/MusicFiles.h"

#include <filesystem>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

namespace Files = Engine::Files;

// ---- Tags ----

namespace {

constexpr std::string_view Marker = "TAG";
constexpr std::string_view Broken = "\xEF\xBF\xBD"; // U+FFFD, which Repair puts in place of invalid bytes

// The text ends at the first zero byte. If there is none, it may have been cut off inside its last character.
std::string ReadField(std::string_view bytes) {
    std::string text = Engine::Repair(bytes.substr(0, bytes.find('\0')));
    // Turns control characters into spaces. Where char is signed, the bytes of non-ASCII
    // characters are negative; `c > 0` keeps them.
    std::ranges::replace_if(text, [](char c) { return c > 0 && c < ' '; }, ' ');
    while (text.ends_with(Broken)) text.resize(text.size() - Broken.size());
    // Text such as "---" counts as empty, so that a caller can fall back to another field.
    return Engine::HasLetterOrDigit(text) ? std::string(Engine::Trim(text)) : "";
}

} // namespace

MusicInfo MusicInfo::Read(std::span<const uint8_t> end) {
    MusicInfo info;
    if (end.size() < Length) return info;
    std::string_view tag(reinterpret_cast<const char*>(end.last(Length).data()), Length);
    if (!tag.starts_with(Marker)) return info;
    tag.remove_prefix(Marker.size());
    // In the order of the bytes, since each pass cuts its field off the front. Marker and fields
    // take 3 + 125 = 128 bytes.
    const std::pair<std::string*, size_t> fields[] = {{&info.title, 30}, {&info.artist, 30},  {&info.album, 30},
                                                      {&info.year, 4},   {&info.comment, 30}, {&info.genre, 1}};
    for (const auto& [field, length] : fields) {
        *field = ReadField(tag.substr(0, length));
        tag.remove_prefix(length);
    }
    return info;
}

// ---- The list ----

const IO::RecordTable& FileList::FileData::recordTable() {
    static const IO::RecordTableOf<FileData> table({
        {"Index", &FileData::index},
        {"Path", &FileData::path},
        {"Title", &FileData::title},
        {"Artist", &FileData::artist},
    });
    return table;
}

const IO::RecordTable& FileList::recordTable() {
    static const IO::RecordTableOf<FileList> table({{"Files", &FileList::files}});
    return table;
}

// ---- Names in any case ----

std::string AnyCase::Find(const std::string& file) {
    // The name as given is tried first, which needs no listing.
    if (Files::IsAvailable(file)) return file;
    for (std::string& place : Places(Engine::ToLower(file))) {
        if (Files::IsAvailable(place)) return std::move(place);
    }
    return "";
}

std::vector<std::string> AnyCase::Places(const std::string& path) {
    const std::filesystem::path split(path);
    // Ends the recursion; the parent of the root is the root again.
    if (!split.has_filename()) return {path}; // the root or the working directory
    std::vector<std::string> places;
    // A range, because names that differ only in case share a key. For "/mnt/music/sea.mp3" it can
    // hold "/mnt/Music/Sea.mp3".
    const auto [first, last] = Read(split.parent_path()).equal_range(split.filename());
    for (auto each = first; each != last; ++each) places.push_back(each->second);
    // Without a match, the name is appended unchanged to each spelling of the parent. These are
    // guesses, which Find tests.
    if (!places.empty()) return places;
    // The folder may allow access without allowing to list its content.
    for (const std::filesystem::path parent : Places(split.parent_path())) places.push_back(parent / split.filename());
    return places;
}

const AnyCase::Names& AnyCase::Read(const std::string& folder) {
    const auto [known, isNew] = folders_.try_emplace(folder);
    if (!isNew) return known->second;
    Names names;
    const auto add = [&](const std::vector<std::string>& paths) {
        for (const std::string& path : paths) {
            names.emplace(Engine::ToLower(std::filesystem::path(path).filename().native()), path);
        }
    };
    // If "Music" and "music" both exist, their contents are merged under the one lower-case
    // folder.
    for (const std::string& place : Places(folder)) {
        try {
            add(Files::List(place.empty() ? "." : place));
            add(Files::ListFolders(place.empty() ? "." : place));
        } catch (const Engine::InputOutputError&) {
            continue; // a folder that can't be listed adds no names
        }
    }
    // Looked up again instead of using `known`: Places may have inserted parent folders meanwhile,
    // and some containers then invalidate iterators.
    return folders_[folder] = std::move(names);
}

} // namespace Olvex::Framework
