// Plays the game's sound on the device's loudspeakers.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <thread>

namespace Engine {

class SoundMixer;

// The program creates one if it wants to be heard. Without a sound device it is silent until one comes: a sound server
// may start later than the game, and restart while it runs.
class SoundDevice {
public:
    SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;
    ~SoundDevice();

    void Update(); // call this after each frame
    void Hush();   // call this instead while the game stands still unseen; Update goes on with what still plays

private:
    void Open(const char* drivers);
    void Close();
    void Watch(const std::stop_token& stop);

    const int rate_; // samples a second
    std::unique_ptr<SoundMixer> mixer_;
    std::atomic<uint32_t> device_ = 0;
    std::string drivers_ = "pulseaudio"; // those that are tried again; PipeWire answers to this name, too
    std::jthread watch_;                 // opens the device again when it is lost, which can take longer than a frame
};

} // namespace Engine
