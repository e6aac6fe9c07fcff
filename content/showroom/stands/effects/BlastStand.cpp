/*
 * Shows one large blast again and again at changing places on a mock battlefield. The blast object
 * is built once and switched off, and Shelling, which sits on an object of its own, moves it and
 * switches it on. The camera carries the blur effect and the blast carries the blur's source, so
 * both have to be present for the picture to blur.
 */
#include "content/models/effects/Effects.h"
#include "content/models/effects/Glows.h"
#include "content/showroom/MockBattle.h"
#include "content/showroom/stands/effects/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/input/Input.h"
#include "engine/math/Plane.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/presentation/effects/RadialBlur.h"

using namespace Engine;
using namespace Olvex::Framework::Effects;

namespace Olvex::Content {

namespace {

// Sets off a blast where the player clicks on the ground, and by itself after 6 seconds without one.
class Shelling : public Component {
public:
    Ref<Object> blast;

    void FrameStep() override {
        const std::optional<Vector3> clicked = ClickedAt();
        if (!clicked && Time::now() < next_) return;
        next_ = Time::now() + 6;
        // The blast may still be on from the last time; switching it off before the move makes the
        // last line a fresh activation.
        blast->setActive(false);
        blast->place().setPosition(clicked.value_or(Vector3(-2, 0, 1)));
        blast->setActive(true);
    }

private:
    static std::optional<Vector3> ClickedAt() {
        if (!Input::WentDown(KeyCode::MouseLeft)) return {};
        const Ray sight = Camera::Main()->ScreenRay(Input::mousePosition());
        const std::optional<float> distance = Plane(Vector3::Up, Vector3::Zero).Hit(sight);
        // A ray that misses the ground, or meets it more than 60 along, counts as no click.
        if (!distance || *distance > 60) return {};
        return sight.at(*distance);
    }

    float next_ = Time::now() + 1;
};

} // namespace

void BuildBlast() {
    Display::quality().shadows = Quality::Shadows::All;
    MockBattle::BuildField(Game::BattleScene::Village);
    Camera& camera = MockBattle::MakeCamera();
    camera.place().Set({0, 2.4f, -13}, Quaternion::Euler(3, 0, 0));
    camera.object().Add<RadialBlurCameraEffect>().blurShader = BlurShader();

    Object& blast = Object::Make("Blast");
    blast.setActive(false);
    Effects::Add(blast, Effect::LargeBlast);
    blast.Add<RadialBlur>();
    Object::Make("Shelling").Add<Shelling>().blast = &blast;
    MakeCaption("Blast", "Click on the ground: the nearer the blast, the more it blurs the picture.");
}

} // namespace Olvex::Content
