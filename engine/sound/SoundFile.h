// Reads and writes sound files. Safe on any thread.
#pragma once

#include "engine/sound/SoundClip.h"

namespace Engine::SoundFile {

// Reads WAV, FLAC or OGG. Throws FormatError if the file can't be played.
Samples Read(std::span<const uint8_t> bytes);

// Writes a WAV file. Throws InputOutputError on failure.
void Write(const std::string& file, const Samples& samples);

} // namespace Engine::SoundFile
