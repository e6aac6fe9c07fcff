// Plays the game's sound on the device's loudspeakers.
#pragma once

#include <cstdint>
#include <memory>

namespace Engine {

class SoundMixer;

// The program creates one if it wants to be heard. Without a sound device it does nothing.
class SoundDevice {
public:
    SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;
    ~SoundDevice();

    void Update(); // call this after each frame

private:
    std::unique_ptr<SoundMixer> mixer_;
    uint32_t device_ = 0;
};

} // namespace Engine
