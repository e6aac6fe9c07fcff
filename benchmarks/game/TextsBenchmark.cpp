#include "game/text/Texts.h"

#include <benchmark/benchmark.h>

#include "content/texts/Texts.h"
#include "framework/text/Localization.h"
#include "tests/Allocations.h"

using Olvex::Framework::Language;
using Olvex::Framework::Localization;

namespace {

void ReadText(benchmark::State& state) {
    Olvex::Content::RegisterTexts();
    Localization::setSelectedLanguage(Language::English);
    const size_t before = allocations();
    for (auto _ : state) benchmark::DoNotOptimize(&Olvex::Game::Texts::GetRewardsForStarterAssignments());
    state.counters["allocations"] = static_cast<double>(allocations() - before);
}
BENCHMARK(ReadText)->Iterations(1'000'000); // below 50 ns

void SwitchLanguage(benchmark::State& state) {
    for (auto _ : state) {
        Localization::setSelectedLanguage(Language::English);
        Localization::setSelectedLanguage(Language::Persian);
    }
}
BENCHMARK(SwitchLanguage)->Unit(benchmark::kMillisecond); // both ways, with 1,466 texts

} // namespace
