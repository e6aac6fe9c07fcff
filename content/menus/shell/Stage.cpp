/*
 * Builds what the camera sees behind the menu pages and keeps it in step with what is shown.
 * BuildStage makes the camera, a canvas far behind the models, the studio light, the village and
 * the turntable. After that, components do the work: an active scenery with its own light switches
 * the studio light off, the village holds the camera and copies the player's soldier, and the
 * spotlight follows the preview's model. They share the light through `studio`, so BuildStage must
 * run before such a scenery becomes active.
 */
#include "content/menus/shell/Stage.h"

#include "content/menus/common/Chrome.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/pictures/Photographs.h"
#include "content/scenes/SceneParts.h"
#include "content/scenes/Viewfinder.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Environment.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/looks/MenuUnitInventory.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/database/army/Soldiers.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/state/player/UserData.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using Olvex::Game::MenuObjectPreview;

namespace Olvex::Content::Menus {

namespace {

// Has to stay below the camera's `far` of 300, or the backgrounds would be cut off, and beyond the
// models, which have to be drawn in front.
constexpr float BackgroundDistance = 250; // metres from the camera
constexpr Vector3 TurntablePlace{0, 0, -14};

Ref<Object> studio; // the light for all pages without scenery

class OwnLight : public Component {
public:
    void Enabled() override { studio->setActive(false); }
    void Disabled() override {
        // The light may already be gone when the scene is taken down.
        if (studio) studio->setActive(true);
    }
};

// The background of the main page. While it is active, it controls the camera.
class Village : public Component {
public:
    Ref<Object> viewpoint;
    Ref<Object> stand; // of the player's soldier

    void Enabled() override { ShowSoldier(); }
    void LateStep() override {
        Camera::Main()->place().Set(viewpoint->place().position(), viewpoint->place().rotation());
    }

private:
    // Makes the soldier anew each time, since the player may have changed him on another page.
    void ShowSoldier() {
        if (soldier_) {
            soldier_->setActive(false);
            soldier_->Destroy();
        }
        const Game::UserData& player = Game::RecordOfWearer(object());
        const Game::MultipartEntity* kind = Game::Soldiers::instance()->GetItem(player.selectedCharacter());
        // The old soldier is removed by now, so without a known character the stand stays empty.
        if (!kind) return;
        soldier_ = &Templates::at(kind->menuPath()).Copy(*stand);
        for (auto* loader : soldier_->FindAllBelow<Game::SoldierSlotLoader>()) {
            // The loader must not also load by itself; it gets the same record as the inventory
            // below.
            loader->autoLoad = false;
            loader->Load(player);
        }
        soldier_->Need<Game::MenuUnitInventory>().Load(player);
    }

    Ref<Object> soldier_;
};

// Shows a glow behind the preview's model, and a pedestal below models that stand. They are on the backgrounds' canvas.
class Spotlight : public Component {
public:
    Ref<CanvasRect> glow;
    Ref<CanvasRect> pedestal;

    void LateStep() override {
        const MenuObjectPreview& preview = *MenuObjectPreview::instance();
        const bool isEmpty = preview.path().empty() || !preview.enabled();
        const Game::PreviewParams* model = isEmpty ? nullptr : MenuObjectPreview::previewParams.get();
        glow->object().setActive(!isEmpty);
        const Vector2 middle = Camera::Main()->focus.center();
        // Both corners are tied to the same point, so the glow keeps its size of 860 by 860
        // wherever the camera's focus lies.
        glow->Set(middle, middle, -HalfGlow, HalfGlow);
        // With a path but no parameters, neither case holds, and the pedestal keeps its last
        // state. Otherwise an offsetY of 0.5 shows it, and one of 0.3 or an empty preview hides
        // it.
        if (model || isEmpty) pedestal->object().setActive(model && model->offsetY > StandsFrom);
        if (model) PlacePedestal(preview.cameraTarget->place().position());
    }

private:
    static constexpr float StandsFrom = 0.45f;          // metres; lower for loot boxes, which have no pedestal
    static constexpr Vector3 HalfSize{0.74f, 0.22f, 0}; // metres
    static constexpr Vector2 HalfGlow{430, 430};

    void PlacePedestal(const Vector3& foot) {
        const auto onScreen = [](const Vector3& point) {
            const Vector3 shares = Camera::Main()->ToViewport(point);
            return Vector2(shares.x, shares.y);
        };
        // The corners are points in the scene, 1.48 metres apart across and 0.44 in height, turned
        // into shares of the screen. So the plate grows and shrinks with the camera's distance, as
        // the model does.
        pedestal->Set(onScreen(foot - HalfSize), onScreen(foot + HalfSize), {}, {});
    }
};

Object& AddPlaced(Object& parent, const char* name, const Vector3& position, const Vector3& angles) {
    Object& object = parent.MakeChild(name);
    object.setTag(Game::PlayerTag);
    object.place().Set(position, Quaternion::Euler(angles));
    return object;
}

Object& BuildVillage() {
    constexpr Game::BattleScene map = Game::BattleScene::Village;
    Object& scenery = Scenery::Build(map);
    // Inactive before the components are added, so that Village and OwnLight start only when the
    // viewpoint and the stand are set.
    scenery.setActive(false);
    Scenery::Add(scenery, map, {Props::LowCover, {-2.3f, 0, -2}, -10});
    Machines::Add(AddPlaced(scenery, "Tank", {3.3f, 0, 5}, {0, 205, 0}), Game::UnitNames::ExplosiveTank);

    auto& village = scenery.Add<Village>();
    village.viewpoint = &AddPlaced(scenery, "Viewpoint", {-0.06f, 1.2f, -18.3f}, {4.7f, 0, 0});
    village.stand = &AddPlaced(scenery, "Stand", TurntablePlace, {0, 165, 0});
    HasOwnLight(scenery);
    return scenery;
}

void BuildPreview() {
    auto& preview = Object::Make("Preview").Add<MenuObjectPreview>();
    preview.cameraTarget = &AddPlaced(preview.object(), "Turntable", TurntablePlace, {0, 180, 0});
    preview.upgradeParticle = &Effects::Add(*preview.cameraTarget, Effect::Celebration);
    preview.upgradeParticle->setActive(false);
    preview.previewSize = 55;
    preview.headOffset = {0, 0.6f, 1.2f};
    preview.rect = {0.36f, 0.12f, 0.34f, 0.76f};
    preview.rotationFactor = -720; // negative, so that the model's front follows the finger
    preview.autoSpeed = 14;
    preview.autoRotateDelay = 2;
}

void AddSpotlight(Object& canvas) {
    auto& spotlight = AddBox(canvas, "Spotlight").Add<Spotlight>();
    // Its places come from the camera as shares of the screen, which a mirrored layout would turn
    // round.
    spotlight.object().Add<KeepsSides>();
    spotlight.glow = &AddGlow(spotlight.object(), {}, Hue::Plain.withAlpha(0.45f)).rect();
    spotlight.pedestal = &AddPlate(spotlight.object(), {}, Plates::Pedestal()).rect();
}

} // namespace

void HasOwnLight(Object& scenery) { scenery.Add<OwnLight>(); }

// The offset moves the viewfinder from the middle of the body to that of the screen; positive
// offsets go down. With a BodyTop of 120 and a BodyFoot of 20, the body's middle lies 50 too low,
// and the offset is -50.
Object& AddStage(Object& body, const Span& across) {
    Object& stage = AddBox(body, "Stage", {across, {}});
    // The body lies below the top bar, but the camera looks at the middle of the whole screen.
    AddBox(stage, "Viewfinder", {{}, Middle(ScreenHeight, (BodyFoot - BodyTop) / 2)}).Add<Viewfinder>();
    return stage;
}

void BuildStage() {
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 38;
    camera.far = 300;

    Canvas& canvas = MakeCanvas("Backgrounds");
    canvas.mode = Canvas::Mode::Camera;
    canvas.camera = &camera;
    canvas.distance = BackgroundDistance;
    canvas.order = -1;

    MakeCanvas("Viewfinder").object().Add<Viewfinder>().shape = WideScreen;

    // Comes before the village is built, because the village's OwnLight works on `studio`.
    studio = &MakeDaylight(Pictures::StudioLight).object();
    AddMenuBackground(canvas.object()).mainMenu = &BuildVillage();
    AddSpotlight(canvas.object());
    BuildPreview();
}

} // namespace Olvex::Content::Menus
