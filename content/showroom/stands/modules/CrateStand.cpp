/*
 * Sets two equal fields of 300 crates side by side, one drawn through batch rendering and one
 * crate by crate, to show that they look alike. AddField builds both, and the batched field
 * differs only in its sign, its name and the BatchRenderBehavior on its crates. A Wave on each
 * field moves the crates it was given, so both sides get the same motion.
 */
#include "content/models/scenery/Scenery.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/presentation/effects/BatchRendering.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

constexpr int Columns = 15, Rows = 20;
constexpr float Gap = 1.35f;

// Lifts every third crate of a field in a wave; all crates while the space bar is held.
class Wave : public Component {
public:
    std::vector<Ref<Object>> crates;

    void FrameStep() override {
        const bool all = Input::IsHeld(KeyCode::Space);
        // A row has 15 crates, which 3 divides, so the same five columns move in every row.
        for (size_t i = 0; i < crates.size(); i += all ? 1 : 3) {
            Place& crate = crates[i]->place();
            const Vector3 at = crate.localPosition();
            // The lower half of the sine is cut off, so a crate rests on the ground between two
            // waves. Crates farther back or farther from the middle column lag behind, which makes
            // the wave travel.
            const float height = 1.2f * std::max(0.0f, std::sin(Time::now() * 2 - at.z * 0.5f - std::abs(at.x) * 0.3f));
            crate.setLocalPosition({at.x, height, at.z});
            crate.setLocalEulerAngles({0, height * 90, 0});
        }
    }
};

void AddField(float x, bool inBatches) {
    Object& field = Object::Make(inBatches ? "Batched" : "Single");
    field.place().setPosition({x, 0, 0});
    Range::MakeSign({inBatches ? "IN TEN BATCHES" : "EACH FOR ITSELF", "300 crates", {x * 0.6f, 0, -2.2f}, 0, 5, 0.3f});
    auto& wave = field.Add<Wave>();
    for (int i = 0; i < Columns * Rows; ++i) {
        // Crate 17 is in column 2 of row 1, so it stands at x = (2 - 7) * 1.35 = -6.75 and z =
        // 1.35.
        const Vector3 at(static_cast<float>(i % Columns - Columns / 2) * Gap, 0, static_cast<float>(i / Columns) * Gap);
        Object& crate = Scenery::Add(field, Game::BattleScene::Village, {Props::Crate, at});
        crate.Find<MeshRenderer>()->shadow = Renderer::Shadow::Moving;
        if (inBatches) crate.Add<Dynamics::BatchRenderBehavior>();
        wave.crates.push_back(&crate);
    }
}

} // namespace

void BuildCrates() {
    MakeStage({0, 7.6f, -15}, {0, 4, 4}, 60, 30);
    Object::Make("Batches").Add<Dynamics::BatchRenderManager>();
    AddField(-10.8f, true);
    AddField(10.8f, false);
    MakeCaption("Batches", "Some crates move on both sides, which look alike. Hold the space bar: all do.");
}

} // namespace Olvex::Content
