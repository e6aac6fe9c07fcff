/*
 * Times the showing of one film frame in a texture of the film's own size. The film is read into
 * memory before the loop, so reading the file is not timed.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/picture/Film.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"

using namespace Engine;
using namespace Olvex::Testing;

namespace {

// A frame of a film, into a texture. Any film can be named: OLVEX_FILM=film.mp4.
void DecodeFrame(benchmark::State& state) {
    const char* name = std::getenv("OLVEX_FILM");
    const std::string file = name ? name : Assets::folder() + "/adverts/Convoy.mp4";
    Film film(std::make_shared<const std::vector<uint8_t>>(Files::ReadBytes(file)));
    Texture picture(film.width(), film.height(), PixelFormat::Rgba8888, false);
    double time = 0;
    for (auto _ : state) {
        film.Show(time, picture);
        // Steps of 0.04 seconds, 25 frames a second; once past 4 seconds it starts again, so the
        // jump back is timed too.
        time = time > 4 ? 0 : time + 0.04;
    }
    LimitTime(state, 8);
}
BENCHMARK(DecodeFrame)->Unit(benchmark::kMillisecond);

} // namespace
