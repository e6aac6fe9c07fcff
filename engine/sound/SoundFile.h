// Sound as the bytes of a file. Safe on any thread.
#pragma once

#include "engine/sound/SoundClip.h"

namespace Engine::SoundFile {

// WAV, FLAC or OGG. What can't be played throws FormatError.
Samples Read(std::span<const uint8_t> bytes);

// As a WAV file. What fails throws InputOutputError.
void Write(const std::string& file, const Samples& samples);

} // namespace Engine::SoundFile
