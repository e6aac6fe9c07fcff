/*
 * Keeps one copy of a template on a turntable and aims the main camera at it. A new path starts a
 * routine that removes the old model, waits a frame, places the new one and then sends
 * objectChanged, so that listeners can read the static references to its parts. Each frame turns
 * the turntable and sets the camera again from the turntable's position plus a gliding offset.
 * Rotation is applied to the turntable and not to the model, so it outlasts a change of model.
 */
#include "game/menus/shell/MenuObjectPreview.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "game/battle/actors/looks/MenuUnitInventory.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/presentation/materials/UnitMaterial.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/widgets/icons/PreviewParams.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::IO;

namespace {

constexpr float CameraPitch = 15;       // degrees downwards
constexpr float GlideTime = 0.5f;       // seconds for a move of the camera
constexpr float UpgradeTurnTime = 0.5f; // seconds

} // namespace

void MenuObjectPreview::Created() {
    instance_ = this;
    // Must be read before any SetPath, which may move the turntable. The overload without a
    // position returns to this place.
    defaultPosition_ = cameraTarget->place().position();
    drag_ = std::make_shared<DragGestureDetector>();
    (*drag_)->drag.Add(this, &MenuObjectPreview::OnDrag);
    (*drag_)->setIsEnabled(false);
}

void MenuObjectPreview::Started() { InputManager::Add(*drag_); }
void MenuObjectPreview::Destroyed() { InputManager::Remove(*drag_); }

// ---- The model ----

void MenuObjectPreview::SetPath(std::string path) {
    if (!Framework::Global::appIsClosing()) SetPath(std::move(path), defaultPosition_);
}

void MenuObjectPreview::SetPath(std::string path, const Vector3& position) {
    // An inactive preview drops the whole call. Neither the path nor the position is kept, so the
    // caller has to repeat it later.
    if (!object().activeInTree()) return;
    cameraTarget->place().setPosition(position);
    if (path != path_) {
        path_ = std::move(path);
        // A load that is still waiting reads path_ after its wait, so storing the new path is
        // enough. With "a" and then "b" in one frame, only "b" is copied.
        if (!isLoading_) Start(Load());
    } else if (model_) {
        // The same path again makes no new copy. Only the loaders of the outfit run once more,
        // with the present record of the wearer.
        for (SoldierSlotLoader* loader : model_->FindAllBelow<SoldierSlotLoader>()) {
            loader->Load(RecordOfWearer(*model_));
        }
    }
    (*drag_)->setIsEnabled(!path_.empty());
}

// A page may set several paths while it opens. Waiting for a frame makes sure that only the last model is created.
Routine MenuObjectPreview::Load() {
    RemoveModel();
    if (path_.empty()) co_return;
    isLoading_ = true;
    co_await NextFrame();
    // Cleared before objectChanged is sent. Otherwise a handler that sets another path would only
    // store it, and no load would follow.
    isLoading_ = false;
    // The path may have been emptied during the wait.
    if (path_.empty()) co_return;

    if (const Object* found = Templates::Find(path_)) {
        Place(*found);
    } else {
        Log::Warning("Can not find asset at path : " + path_, this);
    }
    objectChanged();
}

// The object exists until the end of the frame, so it is detached here. Otherwise pages would still find its parts.
void MenuObjectPreview::RemoveModel() {
    if (!model_) return;
    model_->setParent(nullptr);
    model_->setActive(false);
    model_->Destroy();
    model_ = nullptr;
    // These references are static and read by other code, so they must not outlast the model they
    // belong to.
    helmet = nullptr;
    accessory = nullptr;
    glasses = nullptr;
    previewParams = nullptr;
    customOffset_ = nullptr;
    materials.clear();
}

void MenuObjectPreview::Place(const Object& model) {
    model_ = &model.Copy(*cameraTarget);
    model_->place().setLocalPosition(Vector3::Zero);
    model_->place().setLocalRotation(Quaternion::Identity);
    model_->place().setLocalScale(Vector3::One);
    // LookAt also fills previewParams, which FrameStep needs to keep aiming. A model without them
    // leaves the camera where it was.
    if (auto* params = model_->Find<PreviewParams>()) {
        LookAt(*Camera::Main(), *params, cameraTarget->place().position());
    }

    helmet = model_->FindBelow<HelmetLoader>();
    accessory = model_->FindBelow<AccessoryLoader>();
    glasses = model_->FindBelow<GlassesLoader>();
    const std::vector<UnitMaterial*> skins = model_->FindAllBelow<UnitMaterial>();
    materials.assign(skins.begin(), skins.end());
    customOffset_ = model_->Find<CustomPreviewOffset>();
    if (auto* hands = model_->Find<MenuUnitInventory>()) hands->Load(RecordOfWearer(*model_));
    // The new model may bring offsets of its own, so the glide starts again towards the right one.
    MoveCameraOffset();
}

void MenuObjectPreview::PlayCustomTalk(const MultipartEntity& entity) {
    if (auto* talker = model_ ? model_->Find<TalkMenuAnimatorManager>() : nullptr) talker->Say(entity);
}

// ---- The camera ----

void MenuObjectPreview::LookAt(Camera& camera, PreviewParams& params, const Vector3& target) {
    previewParams = &params;
    const Quaternion rotation = Quaternion::Euler(CameraPitch, 0, 0);
    // A larger model or a narrower field of view moves the camera away. For example, size 30, a
    // field of view of 60 and previewSize 65 give 30 / 60 * 65 = 32.5.
    const float distance = params.size / camera.fieldOfView * instance_->previewSize;
    camera.place().Set(target + Vector3::Up * params.offsetY - rotation * Vector3::Forward * distance, rotation);
}

void MenuObjectPreview::EnableHead(bool on) {
    // Only a real change starts a glide, so repeated calls with the same value don't restart it.
    if (std::exchange(isHeadOffsetEnable_, on) != on) MoveCameraOffset();
}

void MenuObjectPreview::RemoveHeadOffset() {
    offset_.End();
    offset_.to = Vector3::Zero;
}

// While disabled, FrameStep no longer overwrites the camera. The parameters are read again from
// the preview's own model, because a page that calls LookAt for another model replaces them.
void MenuObjectPreview::LendCamera(bool on) {
    setEnabled(!on);
    previewParams = model_ ? model_->Find<PreviewParams>() : nullptr;
}

void MenuObjectPreview::MoveCameraOffset() {
    if (isHeadOffsetEnable_) return offset_.Begin(customOffset_ ? customOffset_->head : headOffset, GlideTime);
    offset_.Begin(customOffset_ ? customOffset_->defaultOffset : Vector3::Zero, GlideTime);
}

void MenuObjectPreview::FrameStep() {
    if (!model_) return;
    Turn();
    if (screenSize_.IsChanged()) {
        const Vector2 screen = Display::area().size();
        (*drag_)->boundaryFrame = {rect.x * screen.x, rect.y * screen.y, rect.width * screen.x, rect.height * screen.y};
    }
    if (previewParams && cameraTarget->activeInTree()) {
        LookAt(*Camera::Main(), *previewParams, cameraTarget->place().position() + offset_.value());
    }
}

// ---- The turntable ----

void MenuObjectPreview::Rotate(float degrees) {
    cameraTarget->place().setLocalRotation(cameraTarget->place().localRotation() * Quaternion::Euler(0, degrees, 0));
}

void MenuObjectPreview::ResetRotation() { cameraTarget->place().setLocalRotation(Quaternion::Euler(0, 180, 0)); }

void MenuObjectPreview::RotateUpgrade() {
    upgradeWatch_.Begin(UpgradeTurnTime);
    upgradeTurned_ = 0;
    upgradeParticle->setActive(false);
    upgradeParticle->setActive(true);
}

void MenuObjectPreview::Turn() {
    if (upgradeWatch_.isEnabled()) {
        // Only the difference to the last frame is applied. Shares of 0.3 and 0.7 give turns of
        // 108 and 144 degrees, and the end adds the remaining 108 to make exactly 360.
        const float turned = upgradeWatch_.isOver() ? 360 : 360 * upgradeWatch_.percent();
        Rotate(turned - std::exchange(upgradeTurned_, turned));
        if (upgradeWatch_.isOver()) upgradeWatch_.End();
    }
    if (rotationEnable && autoRotateWatch_.isOver()) Rotate(autoSpeed * Time::frameTime());
}

void MenuObjectPreview::OnDrag(GestureDetector&, const DragGestureEventArgs& drag) {
    // Dividing by the width makes the turn independent of the resolution. With a factor of 0.4,
    // dragging 960 of 1920 pixels turns the model by 0.2 degrees.
    Rotate(rotationFactor * drag.deltaTranslation.x / Display::area().width);
    autoRotateWatch_.Begin(autoRotateDelay);
}

// ---- MenuMaterialItem ----

bool MenuMaterialItem::isSelected() const { return fill->active(); }
// The selection is stored nowhere but in the active state of `fill`.
void MenuMaterialItem::setIsSelected(bool on) { fill->setActive(on); }

} // namespace Olvex::Game
