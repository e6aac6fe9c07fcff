// The store of all assets. Main thread only.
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

// Content names an asset and the function that fills it, which runs when the asset is first loaded.
template <class T>
void Register(const std::string& name, std::function<void(T&)> build);

// The asset with this name and exactly this class, registered or a file of the content folder ("Ranks/3" finds
// Ranks/3.png); none when there is none. One that can't be built or read is logged and as empty as that left it.
template <class T>
Ref<T> Load(const std::string& name);
// The same, but a new empty one when there is none. Each call makes another: keep it.
template <class T>
Ref<T> LoadOrCreate(const std::string& name);

// An asset made at run time; from another one, a copy of it.
template <class T, class... Values>
Ref<T> Create(Values&&... values);

// All references to it read as none from here on. One with a name can be loaded again.
void Unload(const Ref<Asset>& asset);

// Where files are looked for: the folder set at start, else the environment's GAME_CONTENT, else the nearest folder
// `content` beside or above the program.
std::string folder();
void setFolder(const std::string& folder);

// ---- What the templates above stand on ----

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
