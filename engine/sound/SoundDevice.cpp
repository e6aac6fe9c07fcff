#include "engine/sound/SoundDevice.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundMixer.h"

namespace Engine {

namespace {

constexpr int FramesAhead = 1'024;

void Fill(void* mixer, Uint8* bytes, int size) {
    static_cast<SoundMixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float)});
}

} // namespace

SoundDevice::SoundDevice() : mixer_(std::make_unique<SoundMixer>(Sound::outputRate())) {
    SDL_AudioSpec wanted{};
    wanted.freq = Sound::outputRate();
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = FramesAhead;
    wanted.callback = &Fill;
    wanted.userdata = mixer_.get();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (!device_) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    if (!device_) {
        Log::Plain(std::string("no sound: ") + SDL_GetError());
        return;
    }
    SDL_PauseAudioDevice(device_, 0);
    Sound::setAudible(true);
}

SoundDevice::~SoundDevice() {
    if (!device_) return;
    Sound::setAudible(false);
    SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::Update() {
    if (device_) mixer_->Listen();
}

} // namespace Engine
