// The information that the music browser reads from sound files, and the list in which it stores them.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Framework {

// The ID3 version 1 tag at the end of a file. Fields without any letter or digit read as empty.
struct MusicInfo {
    static constexpr size_t Length = 128; // bytes

    std::string title;
    std::string artist;
    std::string album;
    std::string year;
    std::string comment;
    std::string genre;

    static MusicInfo Read(std::span<const uint8_t> end); // from a file's last bytes; without a tag all fields are empty
};

struct FileList : IO::SavedRecord<FileList> {
    struct FileData : IO::SavedRecord<FileData> {
        IO::Saved<int32_t> index;    // position in the list
        IO::Saved<std::string> path; // in lower case
        IO::Saved<std::string> title;
        IO::Saved<std::string> artist;

        static const IO::RecordTable& recordTable();
    };

    IO::Saved<std::vector<std::shared_ptr<FileData>>> files;

    static const IO::RecordTable& recordTable();
};

// Finds files whose path is only known in lower case. Reads each folder only once.
class AnyCase {
public:
    std::string Find(const std::string& file); // the actual path; empty if there is no such file

private:
    using Names = std::unordered_multimap<std::string, std::string>; // actual paths by lower-case name

    std::vector<std::string> Places(const std::string& path);
    const Names& Read(const std::string& folder);

    std::unordered_map<std::string, Names> folders_; // by lower-case path
};

} // namespace Olvex::Framework
