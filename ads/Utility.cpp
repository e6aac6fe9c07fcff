#include "ads/Utility.h"

#include <filesystem>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/picture/materials/PictureFile.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace PictureFile = Engine::PictureFile;
using Engine::Texture;

namespace {

constexpr std::string_view Separators = "/\\";
constexpr std::string_view OwnLists[] = {"adv.xml", "custominterstitial.xml", "DownloadList.xml",
                                         "NotificationList.xml"};

// Limits of a picture's width and height in pixels. The largest phone screens have 3,200. A small file could otherwise
// unpack to a picture that fills the memory.
constexpr int SmallestPicture = 3;
constexpr int LargestPicture = 3'200;

std::vector<std::string> PartsOf(std::string_view path) {
    return Engine::SplitNonEmpty(Engine::ReplaceAll(path, "\\", "/"), "/");
}

void RefuseWayUp(std::string_view path) {
    if (Utility::IsInside(path)) return;
    throw Engine::ArgumentError("a path of an advertisement leaves its folder: " + std::string(path));
}

std::string_view WithoutOuterSeparators(std::string_view path) {
    const size_t first = path.find_first_not_of(Separators);
    if (first == std::string_view::npos) return {};
    return path.substr(first, path.find_last_not_of(Separators) + 1 - first);
}

std::string MediaFile(std::string_view fileName, std::string_view suffix, std::string_view extension) {
    RefuseWayUp(fileName);
    const std::string_view name = fileName.substr(fileName.find_last_of(Separators) + 1);
    return Utility::GetFilePath(std::string(name.substr(0, name.rfind('.'))).append(suffix).append(extension));
}

} // namespace

// ---- Paths ----

// Canonical, since the user may have given a data folder that contains "..".
std::string Utility::rooPath() {
    return (std::filesystem::weakly_canonical(std::filesystem::absolute(Files::persistentFolder())) / "Ad").string();
}

// Refuses zero characters, too: the system's functions end a path there, and would open another file than the one that
// is checked here.
bool Utility::IsInside(std::string_view fileName) {
    return fileName.find('\0') == std::string_view::npos && std::ranges::count(PartsOf(fileName), "..") == 0;
}

std::string Utility::GetFilePath(std::string_view fileName) {
    RefuseWayUp(fileName);
    return rooPath().append("/").append(fileName);
}

std::string Utility::GetImageFile(std::string_view fileName, std::string_view suffix) {
    return MediaFile(fileName, suffix, ".jpg");
}

std::string Utility::GetMovieFile(std::string_view fileName, std::string_view suffix) {
    return MediaFile(fileName, suffix, ".mp4");
}

std::string Utility::GetRootPath(std::string_view folder, std::string_view fileName) {
    RefuseWayUp(folder);
    RefuseWayUp(fileName);
    const auto storage = std::ranges::find_if(publicStorages, Files::FolderExists);
    if (folder.empty() || storage == publicStorages.end()) return GetFilePath(fileName);
    return (std::filesystem::path(*storage) / WithoutOuterSeparators(folder) / WithoutOuterSeparators(fileName))
        .string();
}

void Utility::RefuseForeignPath(const std::string& path) {
    RefuseWayUp(path);
    const auto isBelow = [&](std::string_view root) {
        const std::string folder = std::string(root) + "/";
        return path.starts_with(folder) && !path.starts_with(folder + "/"); // refuses an absolute path in the file name
    };
    const bool isOurs = isBelow(rooPath()) || std::ranges::any_of(publicStorages, isBelow);
    const auto isOwnList = [](const std::string& part) { return std::ranges::count(OwnLists, part) > 0; };
    if (isOurs && !path.ends_with('/') && std::ranges::none_of(PartsOf(path), isOwnList)) return;
    throw Engine::ArgumentError("nothing from outside may be written to " + path);
}

void Utility::CreateDirectory(std::string_view path) {
    RefuseWayUp(path);
    std::vector<std::string> folders = PartsOf(path);
    if (!folders.empty() && folders.back().find('.') != std::string::npos) folders.pop_back();
    Files::CreateFolder("/" + Engine::Join(folders, "/"));
}

// ---- Pictures ----

bool Utility::SaveTextureToFile(const Texture& picture, const std::string& filePath) {
    return Engine::Log::Contain("saving a picture", nullptr, [&] {
        RefuseWayUp(filePath);
        Files::CreateFolder(std::filesystem::absolute(filePath).parent_path().string());
        Files::Replace(filePath, picture.EncodeJpeg());
    });
}

Engine::Ref<Texture> Utility::LoadTexture(const std::string& filePath) {
    RefuseWayUp(filePath);
    if (!Files::IsAvailable(filePath)) return {};
    const Engine::Ref<Texture> texture = ReadTexture(Files::ReadBytes(filePath));
    if (!texture) Files::Delete(filePath);
    return texture;
}

Engine::Ref<Texture> Utility::ReadTexture(std::span<const uint8_t> file) {
    const PictureFile::Picture picture = PictureFile::Decode(file, LargestPicture);
    if (std::min(picture.width, picture.height) < SmallestPicture) return {};
    const auto format = picture.hasAlpha ? Engine::PixelFormat::Rgba8888 : Engine::PixelFormat::Rgb888;
    const Engine::Ref<Texture> texture = Engine::Assets::Create<Texture>(picture.width, picture.height, format);
    texture->SetPixels(std::span<const Engine::ByteColor>(picture.pixels));
    return texture;
}

} // namespace Olvex::Advertisement
