// The device's loudspeakers.
#pragma once

#include <cstdint>
#include <memory>

namespace Engine {

class SoundMixer;

// Made by the program, for as long as it wants to be heard. Without a sound device it does nothing.
class SoundDevice {
public:
    SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;
    ~SoundDevice();

    void Update(); // after each frame

private:
    std::unique_ptr<SoundMixer> mixer_;
    uint32_t device_ = 0;
};

} // namespace Engine
