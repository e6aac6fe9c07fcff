/*
 * Styles line renderers from a table with one row per kind of line, and builds the streak that
 * trails behind a moving object. A line is set up once, and its points are left to the caller. A
 * streak consists of two shared meshes, a core and a sheath, on one child object. Its component
 * rescales that object in every late step, from the path covered since activation and the distance
 * to the camera.
 */
#include "content/models/effects/Lines.h"

#include "content/models/Materials.h"
#include "content/models/Metalwork.h"
#include "content/models/Rows.h"
#include "content/models/effects/Glows.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Assets.h"
#include "game/battle/flow/GameEvents.h"

using namespace Engine;

namespace Olvex::Content::Effects {

namespace {

// The strands come from the fraction of 9 * position.y + uv.y: below 0.3 they are dark, from there
// on 0.24 brighter. The sine adds most at uv.y = 0.5, where the brightness is 0.82 or 1.06,
// against 0.62 or 0.86 at the edges.
Ref<Material> RopeMaterial() {
    static Ref<Material> material;
    if (material) return material;
    const Ref<Shader> shader = Assets::Create<Shader>();
    shader->lit = false;
    shader->program = R"(
        vec4 Shade(vec2 uv, vec4 color) {
            float strand = step(0.3, fract(position.y * 9.0 + uv.y));
            return vec4(color.rgb * (0.62 + 0.24 * strand + 0.2 * sin(uv.y * 3.14)), 1);
        })";
    return material = Assets::Create<Material>(shader);
}

struct Look {
    Line id;
    Ref<Material> (*material)();
    float startWidth;
    float endWidth;
    Paint paint;
    float startOpacity;
    float endOpacity;
};

// clang-format off
constexpr Look Looks[] = {
    {Line::Shot,  RayMaterial,  .04f, .12f, 0xffb030, .3f,  1},
    {Line::Beam,  RayMaterial,  .12f, .2f,  0x2fe6d2, 1,    1},
    {Line::Laser, RayMaterial,  .03f, .06f, 0xff3020, .85f, .5f},
    {Line::Arc,   RayMaterial,  .07f, .45f, 0xff7a14, .6f,  1},
    {Line::Rope,  RopeMaterial, .06f, .06f, 0xb8935a, 1,    1},
};
// clang-format on

// The mesh has a length and a radius of one metre, and is scaled.
class Tracer : public Component {
public:
    static constexpr float Length = 2.6f;

    void Created() override { Game::GameEvents::battleEnded.Add(this, &Tracer::GoOut); }

    // A tracer that is activated again begins a new path here. The immediate step replaces the
    // length that was left from its previous flight.
    void Enabled() override {
        start_ = place().position();
        LateStep();
    }

    void LateStep() override {
        const Vector3 head = place().position();
        const Camera* camera = Camera::Main();
        // At 10 m from the camera this gives 0.018, at 100 m 0.135. The length below starts at
        // 0.01 rather than 0, so that the mesh isn't squashed flat.
        const float width = .005f + .0013f * (camera ? Vector3::Distance(camera->place().position(), head) : 0);
        place().setLocalScale({width, width, Math::Clamp(Vector3::Distance(start_, head), .01f, Length)});
    }

private:
    // Hides the tracer at the end of a battle. Time stops then, so the tracer would remain in the air.
    void GoOut() { object().setActive(false); }

    Vector3 start_;
};

void AddCore(Model& m) {
    m.shade = 0;
    AddTurned(m, {}, {{0, -.85f}, {1, -.04f}, {0, 0}}, 0xfff6d0, 4);
}

// Only the far side of the coloured sheath is visible, so that it doesn't cover the pale core.
void AddSheath(Model& m, Paint paint) {
    const Color head = paint.withAlpha(.85f), tail = paint.withAlpha(.1f);
    const Vector3 left(-2.2f, 2.2f, -.04f), right(2.2f, 2.2f, -.04f);
    AroundBarrel(m, 4, [&] {
        m.Face({{0, 0, -1}, right, left}, {tail, head, head});
        // The front cap names left before right, unlike the long face, because its tip lies on the
        // other side of their common edge. So both face inwards.
        m.Face({{0, 0, .03f}, left, right}, head);
    });
}

} // namespace

LineRenderer& AddLine(Object& object, Line id) {
    const Look& look = NeedRow(Looks, id, "line");
    auto& line = object.Add<LineRenderer>();
    line.setMaterial(look.material());
    line.startWidth = look.startWidth;
    line.endWidth = look.endWidth;
    line.startColor = look.paint.withAlpha(look.startOpacity);
    line.endColor = look.paint.withAlpha(look.endOpacity);
    return line;
}

Object& AddTracer(Object& parent, bool opponent) {
    // The colour is part of the mesh, so the two sides need different names below. Under one name
    // they would share the sheath that was made first.
    const auto addSheath = [&](Model& m) { AddSheath(m, opponent ? 0xff4a1c : 0xff9c14); };
    Object& tracer = parent.MakeChild("Tracer");
    Show(tracer, Model::Shared("Effects/TracerCore", AddCore), Finish::Glowing);
    Show(tracer, Model::Shared(opponent ? "Effects/FoeTracer" : "Effects/OwnTracer", addSheath), Finish::Veil);
    tracer.Add<Tracer>();
    return tracer;
}

} // namespace Olvex::Content::Effects
