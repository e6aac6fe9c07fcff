// Where the pictures, films and lists of advertisements are kept.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {
class Texture;
}

namespace Olvex::Advertisement {

// The names come from remote lists: one with a part ".." is refused with an ArgumentError.
class Utility {
public:
    // ---- Paths ----

    static std::string rooPath();                    // the folder of all these files
    static bool IsInside(std::string_view fileName); // it is not refused
    static std::string GetFilePath(std::string_view fileName);

    // Of the name only what stands between its folder and its extension counts.
    static std::string GetImageFile(std::string_view fileName, std::string_view suffix);
    static std::string GetNoteImageFile(std::string_view fileName) { return GetImageFile(fileName, "_Note"); }
    static std::string GetMovieFile(std::string_view fileName, std::string_view suffix);

    // Where phones have their public storage: the player's own files lie there, too.
    static inline std::vector<std::string> publicStorages = {"/storage/sdcard0", "/mnt/sdcard"};

    // In a folder of the phone's public storage; without a folder, or such a storage, among the others.
    static std::string GetRootPath(std::string_view folder, std::string_view fileName);

    // Throws ArgumentError unless the path lies below one of these folders, and is none of the lists kept there.
    static void RefuseForeignPath(const std::string& path);

    // From the root of the file system on. A last part with a dot is a file, and not made.
    static void CreateDirectory(std::string_view path);

    // ---- Pictures ----

    // As a JPEG. After a failure, which is logged, the old one is still there.
    static bool SaveTextureToFile(const Engine::Texture& picture, const std::string& filePath);
    // A new one, or none when the bytes hold no picture worth showing, or one that would fill the memory.
    static Engine::Ref<Engine::Texture> ReadTexture(std::span<const uint8_t> file);
    // The same; then the file is deleted.
    static Engine::Ref<Engine::Texture> LoadTexture(const std::string& filePath);
};

} // namespace Olvex::Advertisement
