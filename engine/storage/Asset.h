// Data that is found by name or made at run time: tables, settings, pictures, sounds, materials.
#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Engine {

// The store in Assets.h owns all assets, everybody else holds a Ref. A copy is an asset of its own.
//
// A class whose assets may come as files says how they end and how their content is read; what Read leaves behind when
// it throws is what the asset holds from then on:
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
