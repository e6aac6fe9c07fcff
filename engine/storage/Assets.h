// The store of all assets. Only for the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/storage/Asset.h"

namespace Engine::Assets {

// Registers an asset under a name. `build` fills it when it is first loaded.
template <class T>
void Register(const std::string& name, std::function<void(T&)> build);

// Returns the asset with this name and exactly this class: a registered one, or a file in the content folder ("Ranks/3"
// finds Ranks/3.png). Null if there is none. If building or reading fails, that is logged, and the asset may be
// incomplete.
template <class T>
Ref<T> Load(const std::string& name);
// Like Load, but makes an empty asset if there is none. Each call makes a new one, so keep the result.
template <class T>
Ref<T> LoadOrCreate(const std::string& name);

// Makes an asset at run time. From another asset it makes a copy.
template <class T, class... Values>
Ref<T> Create(Values&&... values);

// Destroys an asset: all Refs to it read as none. A registered asset, or one from a file, can be loaded again.
void Unload(const Ref<Asset>& asset);

// The content folder: the one set at the start, else the environment variable GAME_CONTENT, else the nearest folder
// `content` beside or above the program.
std::string folder();
void setFolder(const std::string& folder);

// ---- Used by the templates above ----

struct Kind {
    const std::type_info& type;
    std::unique_ptr<Asset> (*make)();
    std::span<const std::string_view> fileEndings;
    void (*read)(Asset& asset, std::span<const uint8_t> bytes);
};

template <class T>
const Kind& KindOf() {
    constexpr auto make = []() -> std::unique_ptr<Asset> { return std::make_unique<T>(); };
    if constexpr (requires { T::fileEndings; }) {
        constexpr auto read = [](Asset& asset, std::span<const uint8_t> bytes) { static_cast<T&>(asset).Read(bytes); };
        static const Kind kind{typeid(T), make, T::fileEndings, read};
        return kind;
    } else {
        static const Kind kind{typeid(T), make, {}, nullptr};
        return kind;
    }
}

void Register(const std::string& name, const Kind& kind, std::function<void(Asset&)> build);
Asset* Load(const std::string& name, const Kind& kind);
void Adopt(std::unique_ptr<Asset> asset);

template <class T>
void Register(const std::string& name, std::function<void(T&)> build) {
    Register(name, KindOf<T>(), [build = std::move(build)](Asset& asset) { build(static_cast<T&>(asset)); });
}

template <class T>
Ref<T> Load(const std::string& name) {
    return static_cast<T*>(Load(name, KindOf<T>()));
}

template <class T>
Ref<T> LoadOrCreate(const std::string& name) {
    Ref<T> asset = Load<T>(name);
    if (!asset) {
        asset = Create<T>();
        asset->name = name;
    }
    return asset;
}

template <class T, class... Values>
Ref<T> Create(Values&&... values) {
    auto asset = std::make_unique<T>(std::forward<Values>(values)...);
    const Ref<T> created = asset.get();
    Adopt(std::move(asset));
    return created;
}

} // namespace Engine::Assets
