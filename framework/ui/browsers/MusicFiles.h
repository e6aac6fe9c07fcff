// What the music browser knows of sound files, and the list that it keeps of them.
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

// The tag at the end of a file (ID3, version 1). What has neither letters nor digits is empty.
struct MusicInfo {
    static constexpr size_t Length = 128; // bytes

    std::string title;
    std::string artist;
    std::string album;
    std::string year;
    std::string comment;
    std::string genre;

    static MusicInfo Read(std::span<const uint8_t> end); // the last bytes; without a tag all is empty
};

struct FileList : IO::SavedRecord<FileList> {
    struct FileData : IO::SavedRecord<FileData> {
        IO::Saved<int32_t> index;    // in the list
        IO::Saved<std::string> path; // in lower case
        IO::Saved<std::string> title;
        IO::Saved<std::string> artist;

        static const IO::RecordTable& recordTable();
    };

    IO::Saved<std::vector<std::shared_ptr<FileData>>> files;

    static const IO::RecordTable& recordTable();
};

// Finds files of which only the letters are known, not their case. It reads each folder once.
class AnyCase {
public:
    std::string Find(const std::string& file); // as the device has it; empty when there is none

private:
    using Names = std::unordered_multimap<std::string, std::string>; // paths by their names in lower case

    std::vector<std::string> Places(const std::string& path);
    const Names& Read(const std::string& folder);

    std::unordered_map<std::string, Names> folders_; // by their paths in lower case
};

} // namespace Olvex::Framework
