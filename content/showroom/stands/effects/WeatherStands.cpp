/*
 * Builds two battlefields with weather the player can control, rain at a port and snow on a snow
 * field. Both hand the battlefield's Environment to the arsenal, which makes the weather, and then
 * put a small control component on the weather's own object. The controls set a starting state in
 * Started, after the builder has given them their reference.
 */
#include "content/arsenal/Weather.h"
#include "content/showroom/MockBattle.h"
#include "content/showroom/stands/effects/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "engine/text/NumberText.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

Environment& BuildBattle(Game::BattleScene map) {
    Display::quality().shadows = Quality::Shadows::All;
    // The result is dereferenced at once, so the map must have an Environment below its root.
    return *Ref(MockBattle::Build(map).FindBelow<Environment>());
}

class RainSwitch : public Component {
public:
    Ref<Framework::Effects::RainController> rain;

    void Started() override { rain->StartRain(); }
    void FrameStep() override {
        if (Input::WentDown(KeyCode::Space)) rain->isRaining() ? rain->StopRain() : rain->StartRain();
    }
};

class SnowSlider : public Component {
public:
    Ref<Game::SnowController> snow;

    void Started() override { snow->setWeight(0.5f); }
    void DeveloperStep() override {
        // The slider is 400 wide and centred: on a screen 1920 wide it runs from 760 to 1160, and
        // the box adds 20 on both sides.
        const float left = static_cast<float>(Display::width()) / 2 - 200,
                    top = static_cast<float>(Display::height()) - 70;
        DeveloperControls::Box({left - 20, top - 34, 440, 80}, {});
        DeveloperControls::Label({left, top - 30, 400, 26}, {NumberText::Format("Weight {0:F2}", snow->weight())});
        const float weight = DeveloperControls::Slider({left, top, 400, 28}, Axis::Horizontal, snow->weight(), 0, 1);
        // The controller is called only when the slider gives back another value, not in each
        // step.
        if (weight != snow->weight()) snow->setWeight(weight);
    }
};

} // namespace

void BuildRain() {
    auto& rain = Arsenal::MakeRain(BuildBattle(Game::BattleScene::Port), true);
    rain.object().Add<RainSwitch>().rain = &rain;
    MakeCaption("Rain", "The space bar ends it, and lets it begin again.");
}

void BuildSnow() {
    auto& snow = Arsenal::MakeSnow(BuildBattle(Game::BattleScene::SnowField));
    snow.object().Add<SnowSlider>().snow = &snow;
    MakeCaption("Snow", "Drag the slider: flakes, fog, sun, sky and wind follow it.");
}

} // namespace Olvex::Content
