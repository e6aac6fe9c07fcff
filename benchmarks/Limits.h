// What a figure may come to stands beside the code that measures it: tools/benchmarks prints the two side by side, and
// marks each figure that misses its limit.
#pragma once

#include <benchmark/benchmark.h>

#include <string>

namespace Olvex::Testing {

// What an iteration may take of its thread's time, in its benchmark's own unit.
inline void LimitTime(benchmark::State& state, double most) { state.counters["at most: time"] = most; }

// What may pass meanwhile: other threads work too, and may hold it up.
inline void LimitRealTime(benchmark::State& state, double most) { state.counters["at most: real time"] = most; }

// Another figure, and the most it may be.
inline void Report(benchmark::State& state, const std::string& name, benchmark::Counter figure, double most) {
    state.counters[name] = figure;
    state.counters["at most: " + name] = most;
}

// Another figure, and the least it may be.
inline void ReportAtLeast(benchmark::State& state, const std::string& name, benchmark::Counter figure, double least) {
    state.counters[name] = figure;
    state.counters["at least: " + name] = least;
}

} // namespace Olvex::Testing
