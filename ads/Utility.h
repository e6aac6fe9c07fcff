// The paths of downloaded advertisement files, and reading and writing their pictures.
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

// File names come from servers' lists, so a name with ".." in its path is refused with an ArgumentError.
class Utility {
public:
    // ---- Paths ----

    static std::string rooPath();                    // the folder of all advertisement files
    static bool IsInside(std::string_view fileName); // has no ".." in its path
    static std::string GetFilePath(std::string_view fileName);

    // Uses only the name between the last folder and the extension, and appends the suffix to it.
    static std::string GetImageFile(std::string_view fileName, std::string_view suffix);
    static std::string GetNoteImageFile(std::string_view fileName) { return GetImageFile(fileName, "_Note"); }
    static std::string GetMovieFile(std::string_view fileName, std::string_view suffix);

    // The folders of Android's public storage, which also contain the player's own files.
    static inline std::vector<std::string> publicStorages = {"/storage/sdcard0", "/mnt/sdcard"};

    // A path in a folder of the public storage. Without a folder name, or without such a storage, it is in rooPath.
    static std::string GetRootPath(std::string_view folder, std::string_view fileName);

    // Throws ArgumentError unless the path is in rooPath or a public storage, and doesn't name one of the lists kept
    // there.
    static void RefuseForeignPath(const std::string& path);

    // Creates the folders of an absolute path. A last part that contains a dot counts as a file name and is left out.
    static void CreateDirectory(std::string_view path);

    // ---- Pictures ----

    // Writes a JPEG file. After a failure, which is logged, the old file still exists.
    static bool SaveTextureToFile(const Engine::Texture& picture, const std::string& filePath);
    // Decodes a picture. None if it can't be decoded, or is too small or too large.
    static Engine::Ref<Engine::Texture> ReadTexture(std::span<const uint8_t> file);
    // Decodes a picture file. A file that can't be decoded is deleted.
    static Engine::Ref<Engine::Texture> LoadTexture(const std::string& filePath);
};

} // namespace Olvex::Advertisement
