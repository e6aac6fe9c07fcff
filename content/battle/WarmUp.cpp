/*
 * Hangs tiny props in front of a camera and removes them after its first picture. AddWarmUp builds
 * them and hands them to the component WarmUp, which also runs the blur once as an image effect.
 */
#include "content/battle/WarmUp.h"

#include "content/models/Model.h"
#include "content/models/effects/Glows.h"
#include "content/models/effects/Lines.h"
#include "engine/picture/ImageEffect.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

class WarmUp : public Component, public ImageEffect {
public:
    Ref<Object> props;

    // Without parameters the blur changes nothing.
    Ref<Material> ImageMaterial() override { return blur_ = Assets::Create<Material>(BlurShader()); }

    void AfterDrawing(Camera&) override {
        props->Destroy();
        // Disabling leads to Disabled, which frees the material of the blur, so nothing of the
        // warm-up remains.
        setEnabled(false);
    }

    void Disabled() override { Assets::Unload(blur_); }

private:
    Ref<Material> blur_;
};

} // namespace

void AddWarmUp(Object& camera) {
    Object& props = camera.MakeChild("WarmUp");
    // The distance must exceed the camera's near plane, which BuildBattleCamera sets to 0.5, or
    // the props would be clipped.
    props.place().setLocalPosition({0, 0, 2});
    for (const Effects::Line id : {Effects::Line::Shot, Effects::Line::Rope}) {
        LineRenderer& line = Effects::AddLine(props.MakeChild("Line"), id);
        line.startWidth = line.endWidth = 0;
    }
    LineRenderer& halo = props.MakeChild("Halo").Add<LineRenderer>();
    halo.setMaterial(HaloMaterial());
    halo.startWidth = halo.endWidth = 0;

    Object& ghost = props.MakeChild("Ghost");
    // Shrinks the triangle's sides of 1 m to a tenth of a millimetre.
    ghost.place().setLocalScale(Vector3::One * 1e-4f);
    const auto speck = [](Model& m) { m.Face({{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, 0xffffff); };
    for (const size_t bones : {0, 2}) { // a ghost has none, but a cloaked machine has
        auto& shape = ghost.MakeChild("Speck").Add<SkinnedRenderer>();
        shape.bones.assign(bones, &ghost);
        // The count of bones is part of the name, because a shared mesh is found by its name and
        // the two differ.
        shape.setMesh(Model::Shared("Effects/Speck" + std::to_string(bones), speck, bones));
        shape.setMaterial(GhostMaterial());
    }

    camera.Add<WarmUp>().props = &props;
}

} // namespace Olvex::Content
