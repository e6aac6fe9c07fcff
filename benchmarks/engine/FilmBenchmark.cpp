#include <benchmark/benchmark.h>

#include "engine/picture/Film.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"

using namespace Engine;

namespace {

// A frame of a film, into a texture. Any film can be named: OLVEX_FILM=film.mp4. Without one nothing is measured.
void DecodeFrame(benchmark::State& state) {
    const char* name = std::getenv("OLVEX_FILM");
    if (!name) return state.SkipWithError("OLVEX_FILM names no film");
    Film film(std::make_shared<const std::vector<uint8_t>>(Files::ReadBytes(name)));
    Texture picture(film.width(), film.height(), PixelFormat::Rgba8888, false);
    double time = 0;
    for (auto _ : state) {
        film.Show(time, picture);
        time = time > 4 ? 0 : time + 0.04;
    }
}
BENCHMARK(DecodeFrame)->Unit(benchmark::kMillisecond);

} // namespace
