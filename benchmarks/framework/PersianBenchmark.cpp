/*
 * Times Persian::Convert on one fixed text, first with the text alone and then with a font and
 * layout values as well.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/canvas/text/Font.h"
#include "framework/text/persian/Persian.h"

using Olvex::Framework::Persian;
using namespace Olvex::Testing;

namespace {

// 200 characters.
constexpr std::string_view Text =
    "فرمانده، نیروهای دشمن از شمال به پایگاه ما نزدیک می شوند. سربازان خود را آماده کنید و پیش از رسیدن آنها "
    "سنگرها را بسازید. برای هر موج 250 سکه و یک جعبه AK47 می گیرید. در پایان، پاداش شما دو برابر است!";

void Convert(benchmark::State& state) {
    // DoNotOptimize counts as a use of the result, without which the compiler might drop the work.
    for (auto _ : state) benchmark::DoNotOptimize(Persian::Convert(Text));
    LimitTime(state, 5);
}
BENCHMARK(Convert)->Unit(benchmark::kMicrosecond);

void ConvertAndBreak(benchmark::State& state) {
    // Fetched before the loop, so that getting the font isn't timed.
    const Engine::Ref<Engine::Font> font = Engine::Font::Default();
    for (auto _ : state) benchmark::DoNotOptimize(Persian::Convert(Text, 400, font, 20, Engine::FontStyle::Normal));
    LimitTime(state, 20);
}
BENCHMARK(ConvertAndBreak)->Unit(benchmark::kMicrosecond);

} // namespace
