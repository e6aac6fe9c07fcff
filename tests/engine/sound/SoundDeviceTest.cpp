// Tests that the game is heard again after the sound server was away. The functions below stand in for the library's.
#include "engine/sound/SoundDevice.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/sound/Sound.h"

using namespace Engine;

namespace {

std::atomic<bool> isServing, isTaken; // whether the server runs, and whether the game is connected with it
std::atomic<int> connections;

} // namespace

int SDL_AudioInit(const char* drivers) { return isServing || !drivers ? 0 : -1; }
void SDL_AudioQuit() {}
const char* SDL_GetCurrentAudioDriver() { return "pulseaudio"; }
SDL_AudioDeviceID SDL_OpenAudioDevice(const char*, int, const SDL_AudioSpec*, SDL_AudioSpec*, int) {
    if (!isServing) return 0;
    isTaken = true;
    return static_cast<SDL_AudioDeviceID>(++connections);
}
void SDL_PauseAudioDevice(SDL_AudioDeviceID, int) {}
SDL_AudioStatus SDL_GetAudioDeviceStatus(SDL_AudioDeviceID) { return isTaken ? SDL_AUDIO_PLAYING : SDL_AUDIO_STOPPED; }
void SDL_CloseAudioDevice(SDL_AudioDeviceID) { isTaken = false; }

TEST(SoundDeviceTest, ASoundServerMayComeLateAndRestart) {
    Log::setEcho(false);
    SoundDevice device;
    const auto becomes = [&](bool audible) {
        for (int i = 0; i < 500 && Sound::audible() != audible; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            device.Update();
        }
        return Sound::audible() == audible;
    };
    EXPECT_FALSE(Sound::audible());
    isServing = true;
    EXPECT_TRUE(becomes(true));
    isServing = isTaken = false;
    EXPECT_TRUE(becomes(false));
    isServing = true;
    EXPECT_TRUE(becomes(true));
    EXPECT_EQ(connections, 2);
}
