/*
 * Opens an SDL device whose callback pulls blocks from the mixer, while Update and Hush give the
 * mixer its list of voices. A separate thread checks once a second whether the device has stopped,
 * closes it and tries to open one again. device_ links them: it is 0 while no device is open.
 */
#include "engine/sound/SoundDevice.h"

#include <SDL.h>

#include <chrono>
#include <condition_variable>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundMixer.h"

namespace Engine {

namespace {

constexpr int FramesAhead = 1'024;
constexpr auto BetweenLooks = std::chrono::seconds(1); // whether there is still a device

void Fill(void* mixer, Uint8* bytes, int size) {
    // SDL gives the size in bytes: 1024 stereo frames of 4-byte floats are 8192 bytes, hence 2048
    // values.
    static_cast<SoundMixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float)});
}

} // namespace

SoundDevice::SoundDevice() : rate_(Sound::outputRate()), mixer_(std::make_unique<SoundMixer>(rate_)) {
    Open(nullptr);
    if (!device_) Log::Plain(std::string("no sound: ") + SDL_GetError());
    Sound::setAudible(device_ != 0);
    watch_ = std::jthread([this](const std::stop_token& stop) { Watch(stop); });
}

SoundDevice::~SoundDevice() {
    watch_.request_stop();
    // The watching thread must have ended before the device is closed, or it could open it again.
    watch_.join();
    Sound::setAudible(false);
    if (device_) Close();
}

void SoundDevice::Update() {
    // The watching thread only changes device_; the news reaches Sound here.
    Sound::setAudible(device_ != 0);
    if (device_) mixer_->Listen();
}

void SoundDevice::Hush() {
    if (device_) mixer_->Hush();
}

// Takes the first driver that works; none stands for all that there are.
void SoundDevice::Open(const char* drivers) {
    if (SDL_AudioInit(drivers)) return;
    SDL_AudioSpec wanted{};
    wanted.freq = rate_;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = FramesAhead;
    wanted.callback = &Fill;
    wanted.userdata = mixer_.get();
    // The last argument allows no changes to the format, so SDL converts if necessary and the
    // mixer can rely on two float channels at rate_.
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) return SDL_AudioQuit();
    // While a sound server restarts, another driver could take the loudspeakers, and the server wouldn't get them back.
    drivers_ = SDL_GetCurrentAudioDriver();
    SDL_PauseAudioDevice(device, 0);
    device_ = device;
}

void SoundDevice::Close() {
    SDL_CloseAudioDevice(device_.exchange(0));
    SDL_AudioQuit();
}

void SoundDevice::Watch(const std::stop_token& stop) {
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any pause;
    while (true) {
        // The predicate is always false, so the wait lasts the full second unless a requested stop
        // ends it early.
        pause.wait_for(lock, stop, BetweenLooks, [] { return false; });
        if (stop.stop_requested()) return;
        if (device_ && SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED) Close();
        if (!device_) Open(drivers_.c_str());
    }
}

} // namespace Engine
