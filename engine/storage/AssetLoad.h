// Loads an asset without delaying the frame in which it is requested.
#pragma once

#include "engine/storage/Assets.h"

namespace Engine {

// done() is called once a frame. The first call does nothing, so that the frame can end; the second one loads. So it
// takes the same number of frames on every device.
template <class T>
class AssetLoad {
public:
    explicit AssetLoad(std::string name) : name_(std::move(name)) {}

    bool done() {
        if (polls_ == 1) asset_ = Assets::Load<T>(name_);
        if (polls_ < 2) ++polls_;
        return polls_ == 2;
    }
    const Ref<T>& asset() const { return asset_; } // null until done() is true, and if there is no such asset

private:
    std::string name_;
    Ref<T> asset_;
    int polls_ = 0;
};

} // namespace Engine
