/*
 * Keeps the assets in one store and builds each on its first request. Load looks for an entry by
 * name and class; without one it looks for a file with a fitting ending and remembers how to read
 * it. Adopt gives the store ownership of an asset. Unload ends that ownership, while the entry
 * stays, so that the asset can be built again.
 */
#include "engine/storage/Assets.h"

#include <cstdlib>
#include <filesystem>
#include <typeindex>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace Engine::Assets {

namespace {

struct Entry {
    std::function<void(Asset&)> build;
    Ref<Asset> loaded;
};

struct Store {
    std::map<std::pair<std::string, std::type_index>, Entry> entries;
    std::unordered_map<uint32_t, std::unique_ptr<Asset>> owned; // by slot
    std::string folder;
};

Store& store() {
    static auto* store = new Store; // never deleted: components may still hold assets at exit
    return *store;
}

// For a program at /opt/game/bin/app this tries /opt/game/bin/content, /opt/game/content,
// /opt/content and /content. If the link can't be read, `above` is empty and the relative path is
// returned.
std::string NearestContent() {
    if (const char* named = std::getenv("GAME_CONTENT")) return named;
    std::error_code error;
    std::filesystem::path above = std::filesystem::read_symlink("/proc/self/exe", error);
    while (above.has_relative_path()) {
        above = above.parent_path();
        if (Files::FolderExists(above / "content")) return above / "content";
    }
    return "content";
}

std::function<void(Asset&)> FileReader(const std::string& name, const Kind& kind) {
    for (const std::string_view ending : kind.fileEndings) {
        const std::string file = folder() + "/" + name + std::string(ending);
        if (Files::Exists(file)) return [file, read = kind.read](Asset& asset) { read(asset, Files::ReadBytes(file)); };
    }
    return nullptr;
}

} // namespace

void Register(const std::string& name, const Kind& kind, std::function<void(Asset&)> build) {
    // Load adds entries too, so a name already loaded from a file counts as taken for that class.
    const bool isNew = store().entries.try_emplace({name, kind.type}, Entry{std::move(build), nullptr}).second;
    if (!isNew) throw ArgumentError("two assets of one class are named '" + name + "'");
}

Asset* Load(const std::string& name, const Kind& kind) {
    auto& entries = store().entries;
    auto found = entries.find({name, kind.type});
    if (found == entries.end()) {
        std::function<void(Asset&)> reader = FileReader(name, kind);
        if (!reader) return nullptr;
        // The entry keeps the file's full path, so a later setFolder doesn't change where this
        // asset is read from.
        found = entries.emplace(std::pair(name, std::type_index(kind.type)), Entry{std::move(reader), nullptr}).first;
    }
    Entry& entry = found->second;
    // Reads as none after Unload; the asset is then built again by the same function.
    if (entry.loaded) return entry.loaded.get();

    std::unique_ptr<Asset> made = kind.make();
    Asset* asset = made.get();
    asset->name = name;
    entry.loaded = asset; // set before building, since assets may refer to each other
    Adopt(std::move(made));
    try {
        entry.build(*asset);
    } catch (const std::exception& failure) {
        Log::Error("the asset '" + name + "' is incomplete: " + failure.what(), entry.loaded.get());
    }
    // Asked again through the Ref, since build may have unloaded the asset, which would leave
    // `asset` dangling.
    return entry.loaded.get();
}

void Adopt(std::unique_ptr<Asset> asset) {
    const uint32_t slot = asset->slot();
    store().owned.emplace(slot, std::move(asset));
}

void Unload(const Ref<Asset>& asset) {
    if (!asset) return;
    // Removed from the store before it is destroyed, since an asset may unload others in its destructor.
    const auto gone = store().owned.extract(asset->slot());
}

std::string folder() {
    std::string& folder = store().folder;
    if (folder.empty()) folder = NearestContent();
    return folder;
}

void setFolder(const std::string& folder) { store().folder = folder; }

} // namespace Engine::Assets
