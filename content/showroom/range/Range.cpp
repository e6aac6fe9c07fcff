#include "content/showroom/range/Range.h"

#include "content/arsenal/Stock.h"
#include "content/arsenal/Weather.h"
#include "content/models/Daylight.h"
#include "content/showroom/range/Armoury.h"
#include "content/showroom/range/Barrels.h"
#include "content/showroom/range/Cameras.h"
#include "content/showroom/range/Controls.h"
#include "content/showroom/range/Finale.h"
#include "content/showroom/range/Grounds.h"
#include "content/showroom/range/Hud.h"
#include "content/showroom/range/Path.h"
#include "content/showroom/range/Shooter.h"
#include "content/showroom/range/Targets.h"
#include "content/showroom/range/Turrets.h"
#include "content/sounds/Sounds.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"
#include "framework/presentation/audio/PitchController.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Range {

namespace {

// Mixes the long sounds before they are first heard, as the game does at its start.
class SoundMaker : public Component {
public:
    void Created() override { *making_ = std::make_unique<ClipMaking>(Sounds::MakeAhead()); }

private:
    Transient<std::unique_ptr<ClipMaking>> making_;
};

// The services have a parent, since singletons at the root of a scene would survive it.
void MakeServices() {
    Object& services = Object::Make("Range").MakeChild("Services");
    services.Add<Global>();
    services.Add<SlowMotionController>();
    services.Add<PitchController>();
    services.Add<IO::InputManager>();
    services.Add<SoundMaker>();
}

void ArrangeLayers() {
    Layer::Arrange();
    // NavBlock keeps the soldier in the yard, and flames must touch the barrels to light them.
    Layer::LetMeet(Layer::Player, Shootable | LayerMask::Of(Layer::NavBlock, ZoneLayer));
    Layer::LetMeet(Layer::FXColider, LayerMask::Of(Layer::Default));
}

} // namespace

void Build() {
    Display::quality().shadows = Quality::Shadows::All;
    Display::quality().antiAliasing = 4;
    Weapons::MuzzleFlash::gunLight = true;
    ArrangeLayers();
    MakeServices();
    CacheGroup& pools = Arsenal::MakePools();
    auto& rain = Arsenal::MakeRain(MakeDaylight({.sunHeight = 40, .sunHeading = 38}, Yard), true);
    MakeGrounds();

    Shooter& shooter = Shooter::Make(StartPlace);
    shooter.firstGun = &MakeArmoury();
    Cameras& cameras = Cameras::Make(shooter);
    Hud& hud = Hud::Make(shooter, cameras, rain);
    Controls::Make(shooter, cameras, hud);

    MakeTargets();
    MakeBarrels(pools);
    MakeTurrets(shooter);
    MakePath(shooter, cameras, Finale::Make(shooter, cameras, hud).matinee());
}

} // namespace Olvex::Content::Range
