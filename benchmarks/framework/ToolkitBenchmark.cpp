/*
 * Times a GUI frame of 200 empty controls while nothing changes, while the mouse moves, and while
 * the widths of its columns change. The fixture builds the frame before each benchmark and drops
 * it afterwards. A Board in the world draws it in DeveloperStep, and the static pointer lets the
 * fixture, the Board and the benchmarks share it.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "framework/ui/gui/Control.h"
#include "framework/ui/gui/Frame.h"
#include "framework/ui/gui/panels/Panels.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;
using namespace Olvex::Testing;

namespace {

class Blank : public Control {
    void Render() override {}
};

// A frame with 200 controls that draw nothing, in 10 columns.
class Board : public Component {
public:
    static inline std::shared_ptr<Frame> frame;

    void DeveloperStep() override { frame->OnGUI(); }
};

class Toolkit : public benchmark::Fixture {
public:
    void SetUp(benchmark::State&) override {
        Board::frame = std::make_shared<Frame>("Board");
        Board::frame->setPosition({0, 0, 1280, 720});
        for (int i = 0; i < 10; ++i) {
            // Each panel gets a column definition of its own, and setColumn ties the two by their
            // index.
            Board::frame->grid().columnDefinitions().Add(1, GridUnitType::Star);
            auto& column = Board::frame->controls().Add<StackPanel>();
            column.setColumn(i);
            for (int j = 0; j < 20; ++j) column.controls().Add<Blank>().wantsMouseEvents = true;
        }
        Object::Make().Add<Board>();
        World::Current().RunFrame(0.02);
    }
    void TearDown(benchmark::State&) override {
        // DeveloperStep uses this pointer without a check, so no frame may run between here and
        // the end of the world.
        Board::frame.reset();
        World::Current().End();
    }
};

BENCHMARK_F(Toolkit, UnchangedPass)(benchmark::State& state) {
    for (auto _ : state) World::Current().RunFrame(0.02);
    LimitTime(state, 200'000); // ns
}

BENCHMARK_F(Toolkit, PassWithMovedMouse)(benchmark::State& state) {
    float x = 0;
    for (auto _ : state) {
        // After 1001 x returns to 0, so each position differs from the one before and the mouse
        // really moves.
        Input::MoveMouse({x = x > 1000 ? 0 : x + 1, 300});
        World::Current().RunFrame(0.02); // two passes: the event and the picture
    }
}

BENCHMARK_F(Toolkit, LayoutOfChangedColumns)(benchmark::State& state) {
    float width = 0;
    for (auto _ : state) {
        // The width runs on from column to column: 1 to 10 in the first iteration, 11 to 20 in the
        // next, and after 101 it begins at 0. No column gets the same width twice in a row, so
        // there is always a change to lay out.
        for (BaseControl& column : Board::frame->controls()) column.setWidth(width = width > 100 ? 0 : width + 1);
        Board::frame->grid().UpdateLayoutRecursive();
    }
}

} // namespace
