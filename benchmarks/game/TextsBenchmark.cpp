/*
 * Measures two costs of the localized texts: the allocations and time of reading one text,
 * reported against 0 allocations, and the time of switching the language to and fro.
 */
#include "game/text/Texts.h"

#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "content/texts/Texts.h"
#include "framework/text/Localization.h"
#include "tests/Allocations.h"

using Olvex::Framework::Language;
using Olvex::Framework::Localization;
using namespace Olvex::Testing;

namespace {

void ReadText(benchmark::State& state) {
    Olvex::Content::RegisterTexts();
    Localization::setSelectedLanguage(Language::English);
    // Taken after the registration and the choice of a language, so that what they allocate stays
    // out of the difference.
    const size_t before = allocations();
    for (auto _ : state) benchmark::DoNotOptimize(&Olvex::Game::Texts::GetRewardsForStarterAssignments());
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    LimitTime(state, 50);
}
BENCHMARK(ReadText)->Iterations(1'000'000);

void SwitchLanguage(benchmark::State& state) {
    for (auto _ : state) {
        Localization::setSelectedLanguage(Language::English);
        Localization::setSelectedLanguage(Language::Persian);
    }
}
BENCHMARK(SwitchLanguage)->Unit(benchmark::kMillisecond); // both ways, with 1,466 texts

} // namespace
