// Simulates the careers of a few regular players, and prints the medians beside those of
// content/catalogue/tables/Pace.tsv. To be run after changes to the catalogue's tables. It fails if a value is more
// than a quarter off.
#include <cstdio>

#include "app/career/Career.h"
#include "content/Content.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/text/NumberText.h"

using namespace Olvex;
using App::PaceFigure;
using App::PaceFigures;
using Content::Pace;
using Engine::NumberText::Format;

namespace {

constexpr int Players = 5;

// For each milestone, the values of all players when they reached it.
std::vector<std::vector<Pace>> PlayCareers(std::span<const Pace> milestones) {
    std::vector<std::vector<Pace>> reached(milestones.size());
    for (uint64_t seed = 1; seed <= Players; ++seed) {
        const Engine::ScratchFolder folder("olvex-career");
        folder.Use();
        const App::Career career(static_cast<int>(milestones.back().rank), seed);
        for (size_t i = 0; i < milestones.size(); ++i) {
            reached[i].push_back(career.At(static_cast<int>(milestones[i].rank)));
        }
    }
    return reached;
}

Pace MedianOf(std::vector<Pace> paces) {
    Pace median = paces.front();
    for (const PaceFigure& figure : PaceFigures) {
        std::ranges::sort(paces, {}, figure.value);
        median.*figure.value = paces[paces.size() / 2].*figure.value;
    }
    return median;
}

// Prints a milestone, and returns how many of its values are off.
int PrintRow(const Pace& measured, const Pace& planned) {
    int misses = 0;
    std::printf("%4.0f %8.0f %8.0f", planned.rank, planned.xp, planned.cash);
    for (const PaceFigure& figure : PaceFigures) {
        const bool isMet = figure.IsMet(measured, planned);
        const std::string both = Format("{0:F0} ({1:F0})", measured.*figure.value, planned.*figure.value);
        std::printf(" %14s%c", planned.*figure.value == 0 ? "" : both.c_str(), isMet ? ' ' : '!');
        misses += !isMet;
    }
    std::printf("\n");
    return misses;
}

int Run() {
    Content::Register();
    const Content::PaceTable plan;
    const auto reached = PlayCareers(plan.milestones());

    std::printf("Medians of %d careers (and what is planned). XP and cash are handed out for each battle.\n\n",
                Players);
    std::printf("rank       XP     cash");
    for (const PaceFigure& figure : PaceFigures) std::printf(" %14s ", figure.name);
    std::printf("\n");
    int misses = 0;
    for (size_t i = 0; i < reached.size(); ++i) misses += PrintRow(MedianOf(reached[i]), plan.milestones()[i]);
    std::printf("\nFigures that are more than a quarter off (!): %d\n", misses);
    return misses == 0 ? 0 : 1;
}

} // namespace

int main(int count, char**) {
    if (count > 1) {
        std::printf("olvex-career   prints a regular player's half year in numbers, beside what Pace.tsv plans\n");
        return 0;
    }
    try {
        return Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "olvex-career: %s\n", error.what());
        return 1;
    }
}
