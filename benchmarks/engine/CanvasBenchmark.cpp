/*
 * Times the layout and the picture of a canvas with 500 labels, both at rest and after every text
 * has changed. The fixture builds the page before each run and ends the world after it. Changed
 * texts go through Canvas::UpdateAll before the picture is asked for, so layout and picture can be
 * timed apart.
 */
#include <benchmark/benchmark.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace {

// 500 texts in 25 columns, half of them in rows with a picture.
class Page : public benchmark::Fixture {
public:
    void SetUp(benchmark::State&) override {
        canvas = &Object::Make().Add<Canvas>();
        for (int i = 0; i < 25; ++i) {
            auto& column = canvas->object().MakeChild().Add<ColumnGroup>();
            column.rect().FillParent();
            for (int j = 0; j < 20; ++j) {
                Object& line = column.object().MakeChild();
                if (j % 2) line.Add<RowGroup>();
                // On odd lines the label is a child beside an image; on even lines it sits on the
                // line itself.
                texts.push_back(&(j % 2 ? line.MakeChild() : line).Add<Label>());
                if (j % 2) line.MakeChild().Add<Image>();
            }
        }
        // The first layout is done here, so that it does not fall into the measured loops.
        Canvas::UpdateAll();
    }
    void TearDown(benchmark::State&) override {
        // The labels end with the world, and the fixture can be set up again: old pointers must
        // not stay in the list.
        texts.clear();
        World::Current().End();
    }
    void ChangeTexts() {
        ++round;
        // The round rises by one each time, so no label gets its last text again: id 7 shows 8,
        // then 9.
        for (Label* text : texts) text->setText("Changed text " + std::to_string(round + text->id()));
    }

    Canvas* canvas = nullptr;
    std::vector<Label*> texts;
    int round = 0;
};

BENCHMARK_F(Page, SteadyLayout)(benchmark::State& state) {
    for (auto _ : state) Canvas::UpdateAll();
}

BENCHMARK_F(Page, LayoutOfChangedTexts)(benchmark::State& state) {
    for (auto _ : state) {
        ChangeTexts();
        Canvas::UpdateAll();
    }
}

BENCHMARK_F(Page, PictureOfChangedTexts)(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        ChangeTexts();
        Canvas::UpdateAll();
        state.ResumeTiming();
        benchmark::DoNotOptimize(&canvas->picture());
    }
}

// 300 buttons that nobody touches.
BENCHMARK_F(Page, SteadyFrame)(benchmark::State& state) {
    // At 20 texts a column, these are the labels of the first 15 columns.
    for (size_t i = 0; i < 300; ++i) texts[i]->object().Add<Button>();
    for (auto _ : state) World::Current().RunFrame(0.02);
}

} // namespace
