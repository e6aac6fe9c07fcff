#include "content/hud/FloatingBar.h"

#include "content/pictures/Plates.h"
#include "content/widgets/Basics.h"
#include "content/widgets/Reading.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "game/hud/health/ActorHealthHud.h"
#include "game/hud/health/KevlarBars.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Huds {

namespace {

constexpr Vector2 Size{76, 14};
constexpr float ScreenHeight = 1100; // the screen's height in the units of the bar

// Keeps the bar's size on the screen constant, whatever the unit's distance and the zoom.
class KeepsSize : public Component {
public:
    void LateStep() override {
        const Camera* camera = Camera::Main();
        if (!camera) return;
        const float depth = Vector3::Dot(place().position() - camera->place().position(), camera->place().forward());
        const float seen = 2 * std::max(depth, 1.0f) * std::tan(camera->fieldOfView / 2 / Math::DegreesPerRadian);
        place().setLocalScale(Vector3::One * (seen / ScreenHeight));
    }
};

Image& AddPatch(Object& parent, float inset, const Color& color) {
    return AddPlate(parent, Inset(inset), Plates::Solid(), color);
}

Image& AddFill(Object& parent, float inset, const Color& color) {
    Image& fill = AddPatch(parent, inset, color);
    fill.setKind(Image::Kind::Filled);
    return fill;
}

// The canvas begins below the root, so that it needn't be drawn anew when the unit moves.
void BuildBar() {
    Object& root = Object::Make("Floating bar");
    auto& bar = root.Add<Game::ActorHealthHud>();
    root.Add<KeepsSize>();
    root.place().setLocalScale(Vector3::One / ScreenHeight); // until KeepsSize sets it
    Object& face = root.MakeChild("Background");
    bar.background = &face;
    face.Add<CanvasRect>().setSize(Size);
    face.Add<Canvas>().mode = Canvas::Mode::World;
    face.Add<KeepsSides>();

    // The colours of the sides are dark, so the bar has a light background.
    bar.border = &AddPatch(face, 0, Hue::White);
    AddPatch(face, 1, Hue::Ink);
    AddPatch(face, 2.5f, Hue::Lighter(Hue::Muted, 0.5f));
    bar.fill = &AddFill(face, 2.5f, Hue::White);

    bar.kevlarBar = &root.Add<Game::UnitKevlarBar>();
    bar.kevlarBar->panel = &AddBox(face, "Armour", {{}, Top(-9, 9)});
    AddPatch(*bar.kevlarBar->panel, 0, Hue::Ink);
    bar.kevlarBar->fill = &AddFill(*bar.kevlarBar->panel, 2, Hue::Chosen);
}

} // namespace

void AddFloatingBar(Object& root, Object& head, float height) {
    static Ref<Object> bar;
    if (!bar) bar = &Templates::Make(&BuildBar);
    auto& spawner = root.Add<Game::ActorHealthHudSpawner>();
    spawner.prefab = bar;
    spawner.head = &head;
    spawner.offset = Vector3::Up * height;
}

} // namespace Olvex::Content::Huds
