// Shows a soldier, a unit or a weapon behind the pages of the menu.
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

// The model stands on a turntable, which a drag turns. While there is one, the main camera looks at it.
class MenuObjectPreview : public Engine::Component {
public:
    static MenuObjectPreview* instance() { return instance_.get(); } // none outside the menu's scene

    Engine::Ref<Engine::Object> cameraTarget; // the turntable
    Engine::Ref<Engine::Object> upgradeParticle;
    float previewSize = 65;       // the camera's distance grows with it
    Engine::Vector3 headOffset;   // for a model without a CustomPreviewOffset
    Engine::Rect rect;            // where it can be dragged, in shares of the screen
    float rotationFactor = 0.4f;  // degrees for a drag across the whole screen
    bool rotationEnable = false;  // it turns by itself
    float autoSpeed = 0.1f;       // degrees a second
    float autoRotateDelay = 0.5f; // seconds after a drag

    // ---- The model ----

    // Of a template; it is there in the next frame. Empty: none. The same again puts on what the player's record says.
    void SetPath(std::string path);
    void SetPath(std::string path, const Engine::Vector3& position); // of the turntable
    const std::string& path() const { return path_; }
    Engine::Object* model() const { return model_.get(); } // or none

    static inline Engine::Event<> objectChanged; // a load has ended, whether or not it has found anything

    // What the model has; none where it has not.
    static inline Engine::Ref<HelmetLoader> helmet;
    static inline Engine::Ref<AccessoryLoader> accessory;
    static inline Engine::Ref<GlassesLoader> glasses;
    static inline Engine::Ref<PreviewParams> previewParams;
    static inline std::vector<Engine::Ref<UnitMaterial>> materials;

    void PlayCustomTalk(const MultipartEntity& entity); // his remark on it, if he has any

    // ---- The camera ----

    static void LookAt(Engine::Camera& camera, PreviewParams& params, const Engine::Vector3& target);
    void EnableHead(bool on); // it glides to the close-up, or back
    void RemoveHeadOffset();  // back at once
    void LendCamera(bool on); // to a page that aims it at models of its own; the preview is not `enabled` meanwhile

    // ---- The turntable ----

    void Rotate(float degrees);
    void ResetRotation(); // the model faces the camera
    void RotateUpgrade(); // once round, with sparks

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
    Framework::Lerp3 offset_; // of the point that the camera looks at
    bool isHeadOffsetEnable_ = false;

    Engine::Transient<std::shared_ptr<Framework::IO::DragGestureDetector>> drag_;
    Framework::ScreenSizeChange screenSize_;
    Framework::TimeWatch autoRotateWatch_;
    Framework::TimeWatch upgradeWatch_;
    float upgradeTurned_ = 0; // degrees; so it comes round exactly, however long the frames are
};

// A swatch of the pickers for colours and skins.
class MenuMaterialItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> fill; // marks the chosen one

    bool isSelected() const;
    void setIsSelected(bool on);
};

} // namespace Olvex::Game
