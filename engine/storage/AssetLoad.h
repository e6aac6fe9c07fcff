// Loading an asset without holding up the frame in which it is asked for.
#pragma once

#include "engine/storage/Assets.h"

namespace Engine {

// Polled once a frame: the first poll lets the frame go on, the next one loads. So it takes the same number of frames
// on every device.
template <class T>
class AssetLoad {
public:
    explicit AssetLoad(std::string name) : name_(std::move(name)) {}

    bool done() {
        if (polls_ == 1) asset_ = Assets::Load<T>(name_);
        if (polls_ < 2) ++polls_;
        return polls_ == 2;
    }
    const Ref<T>& asset() const { return asset_; } // none until it is done, and when there is none

private:
    std::string name_;
    Ref<T> asset_;
    int polls_ = 0;
};

} // namespace Engine
