#include <benchmark/benchmark.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace {

// A frame as a phone has to draw it: 300 meshes of 10 kinds, and 300 pictures on a canvas. The screen is tiny, so that
// filling it counts for little.
void DrawFrame(benchmark::State& state) {
    Display::SetSize(64, 36);
    const OffScreen device;
    std::vector<Ref<Mesh>> meshes;
    for (int i = 0; i < 10; ++i) {
        MeshBuilder shape;
        shape.AddBox(Vector3::One);
        shape.Build(*meshes.emplace_back(Assets::Create<Mesh>()));
    }
    auto& canvas = Object::Make().Add<Canvas>();
    for (size_t i = 0; i < 300; ++i) {
        auto& renderer = Object::Make().Add<MeshRenderer>();
        renderer.setMesh(meshes[i % meshes.size()]);
        renderer.place().setPosition({static_cast<float>(i % 20) - 10, 0, static_cast<float>(i / 20) + 10});
        canvas.object().MakeChild().Add<Image>();
    }
    Object::Make().Add<Camera>();
    for (auto _ : state) World::Current().RunFrame(0.01);
    World::Current().End();
}
BENCHMARK(DrawFrame)->Unit(benchmark::kMicrosecond);

} // namespace
