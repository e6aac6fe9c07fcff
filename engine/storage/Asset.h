// The base of data that is found by name or made at run time: tables, settings, pictures, sounds, materials.
#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Engine {

// The store in Assets.h owns all assets; all other code holds Refs. A copy is an asset of its own.
//
// A class whose assets can be files declares the file endings and how to read the content. If Read throws, the asset
// keeps whatever was read until then:
//
//     static constexpr std::string_view fileEndings[] = {".png", ".jpg"};
//     void Read(std::span<const uint8_t> bytes);
class Asset : public Tracked {
public:
    ~Asset() override { Slots::Release(slot()); }

    std::string name;

protected:
    Asset() : Tracked(Slots::Take(this)) {}
    Asset(const Asset& other) : Tracked(Slots::Take(this)), name(other.name) {}
};

} // namespace Engine
