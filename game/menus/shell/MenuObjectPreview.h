// Shows the 3D model of a soldier, a unit or a weapon behind the menu's pages.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/core/values/Lerp.h"

namespace Engine {
class Camera;
}
namespace Olvex::Framework::IO {
class DragGestureDetector;
class GestureDetector;
struct DragGestureEventArgs;
} // namespace Olvex::Framework::IO

namespace Olvex::Game {

class AccessoryLoader;
class CustomPreviewOffset;
class GlassesLoader;
class HelmetLoader;
class MultipartEntity;
class PreviewParams;
class UnitMaterial;

// The model stands on a turntable that the player can turn by dragging. While there is a model, the main camera looks
// at it.
class MenuObjectPreview : public Engine::Component {
public:
    static MenuObjectPreview* instance() { return instance_.get(); } // none outside the menu's scene

    Engine::Ref<Engine::Object> cameraTarget; // the turntable
    Engine::Ref<Engine::Object> upgradeParticle;
    float previewSize = 65;       // a factor of the camera's distance
    Engine::Vector3 headOffset;   // used for models without a CustomPreviewOffset
    Engine::Rect rect;            // the area in which dragging turns the model, as shares of the screen
    float rotationFactor = 0.4f;  // degrees for a drag across the whole screen
    bool rotationEnable = false;  // turn the model automatically
    float autoSpeed = 0.1f;       // degrees a second
    float autoRotateDelay = 0.5f; // seconds from a drag until it turns automatically again

    // ---- The model ----

    // Shows the template at this path from the next frame on; an empty path removes the model. The present path again
    // refreshes the model's outfit from the player's record.
    void SetPath(std::string path);
    void SetPath(std::string path, const Engine::Vector3& position); // `position`: that of the turntable
    const std::string& path() const { return path_; }
    Engine::Object* model() const { return model_.get(); } // or none

    static inline Engine::Event<> objectChanged; // sent when a path was loaded, even if it has no template

    // Parts of the present model; none if it lacks them.
    static inline Engine::Ref<HelmetLoader> helmet;
    static inline Engine::Ref<AccessoryLoader> accessory;
    static inline Engine::Ref<GlassesLoader> glasses;
    static inline Engine::Ref<PreviewParams> previewParams;
    static inline std::vector<Engine::Ref<UnitMaterial>> materials;

    void PlayCustomTalk(const MultipartEntity& entity); // plays what the soldier says about this item, if anything

    // ---- The camera ----

    static void LookAt(Engine::Camera& camera, PreviewParams& params, const Engine::Vector3& target);
    void EnableHead(bool on); // moves the camera to the close-up, or back
    bool headEnabled() const { return isHeadOffsetEnable_; }
    void RemoveHeadOffset();  // moves the camera back at once
    void LendCamera(bool on); // lets a page use the camera for models of its own; the preview is disabled meanwhile

    // ---- The turntable ----

    void Rotate(float degrees);
    void ResetRotation(); // turns the model to the camera
    void RotateUpgrade(); // turns the model once around, with sparks

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    Engine::Routine Load();
    void RemoveModel();
    void Place(const Engine::Object& model);
    void MoveCameraOffset();
    void Turn();
    void OnDrag(Framework::IO::GestureDetector&, const Framework::IO::DragGestureEventArgs& drag);

    static inline Engine::Ref<MenuObjectPreview> instance_;

    std::string path_;
    bool isLoading_ = false;
    Engine::Ref<Engine::Object> model_;
    Engine::Vector3 defaultPosition_;

    Engine::Ref<CustomPreviewOffset> customOffset_;
    Framework::Lerp3 offset_; // moves the point at which the camera looks
    bool isHeadOffsetEnable_ = false;

    Engine::Transient<std::shared_ptr<Framework::IO::DragGestureDetector>> drag_;
    Framework::ScreenSizeChange screenSize_;
    Framework::TimeWatch autoRotateWatch_;
    Framework::TimeWatch upgradeWatch_;
    float upgradeTurned_ = 0; // degrees turned so far, so that the turn ends exactly whatever the frame rate is
};

// A button for a colour or a skin.
class MenuMaterialItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> fill; // shown while it is selected

    bool isSelected() const;
    void setIsSelected(bool on);
};

} // namespace Olvex::Game
