/*
 * Builds the displays of two modes: the daily mission, with its progress bar, wave markers and
 * wave banner, and the invasion. The functions create the objects and store them in the fields of
 * DailyMissionHud or InvasionHud, which work with them during the battle. The banner runs on its
 * own clips: a trigger starts one, and its timed calls switch the faces through BannerFaces, play
 * sounds and pause the animation. All the components that the clips call sit on the banner itself,
 * next to its Animator.
 */
#include "content/hud/frame/Frame.h"
#include "content/menus/Screens.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/hud/BattleDisplay.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/modes/ModeHuds.h"
#include "game/hud/modes/WaveWidgets.h"

using namespace Engine;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

// ---- The banner of the waves ----

// Shows one of the banner's two faces, or none.
class BannerFaces : public Component {
public:
    enum class Face { None, Cleared, Coming };

    Ref<Object> cleared, coming;

    // Sets both faces at each call, so that two are never left on together; None turns both off.
    // Both references must be filled before a clip makes its first call.
    void Show(Face face) {
        cleared->setActive(face == Face::Cleared);
        coming->setActive(face == Face::Coming);
    }
};

// The clip "Next" pauses itself for the countdown. The mission lets it continue at the end.
Ref<AnimatorController> BannerStates() {
    using enum BannerFaces::Face;
    // One controller serves all banners. That works because the clips name classes and methods,
    // but no particular object.
    static Ref<AnimatorController> states;
    if (states) return states;

    const Ref<Clip> first = Assets::Create<Clip>(2.5f);
    first->Call(0, &BannerFaces::Show, Coming);
    first->Call(0, &WaveAnimationSound::PlayNewWave);
    // Just before the clip's end at 2.5, so that the call is still within its length.
    first->Call(2.4f, &BannerFaces::Show, None);

    const Ref<Clip> next = Assets::Create<Clip>(4.0f);
    next->Call(0, &BannerFaces::Show, Cleared);
    next->Call(0, &WaveAnimationSound::PlayCompleted);
    // The cleared face has had its two seconds; the announcement of the next wave takes its place
    // and the countdown begins.
    next->Call(2, &BannerFaces::Show, Coming);
    next->Call(2, &WaveAnimationSound::PlayTimeStep);
    // The calls below wait until the clip is continued. The sound of the new wave then follows
    // after 0.4 seconds and the banner goes after 0.7, so these distances count, not the times
    // since the start.
    next->Call(2.5f, &WaveAnimatorManager::Pause);
    next->Call(2.9f, &WaveAnimationSound::PlayNewWave);
    next->Call(3.2f, &BannerFaces::Show, None);

    states = Assets::Create<AnimatorController>();
    AnimatorLayer& layer = states->AddLayer("Base");
    AnimatorState& rest = layer.Add("Rest");
    // The name serves as trigger and as state, so whoever starts a clip must use exactly "First"
    // or "Next". Either can start from any state, and both lead back to Rest, which has no clip.
    for (const auto& [name, clip] : {std::pair("First", first), std::pair("Next", next)}) {
        states->AddTrigger(name);
        AnimatorState& state = layer.Add(name, clip);
        layer.FromAnywhere(state).When(name);
        state.To(rest).After(1);
    }
    return states;
}

Object& AddFace(Object& banner, const char* name) {
    Object& face = AddShade(banner, name, {});
    Entrance::Add(face, Entrance::Kind::Grow);
    // Hidden until BannerFaces shows it; otherwise both faces would lie on top of each other at
    // the start.
    face.setActive(false);
    return face;
}

void AddWaveBanner(Object& signs, DailyMissionHud& hud) {
    // The banner is a box within the sliding one, so that it can be switched off without touching
    // the slide.
    Object& banner = AddBox(AddSliding(signs, "Waves", {Middle(540), Top(140, 96)}, Edge::Top), "Wave banner");
    banner.setActive(false);
    auto& faces = banner.Add<BannerFaces>();

    faces.cleared = &AddFace(banner, "Cleared");
    Object& words = AddLine(*faces.cleared, {}, Side::Middle, PanelPadding);
    hud.waveLeft = &AddToLine(words, "", OverWorld(TextStyle::Hero));
    hud.waveRight = &AddToLine(words, "", OverWorld(TextStyle::Hero));

    faces.coming = &AddFace(banner, "Coming");
    hud.waveCenter = &AddLabel(*faces.coming, {Inside(), Between(Gap, 0)}, "", OverWorld(TextStyle::Hero));
    // Starts 58 above the face and is 68 high, so it overlaps the face's upper border by 10.
    Object& badge = AddBox(*faces.coming, "Badge", {Middle(72), Top(-58, 68)});
    AddPlate(badge, {}, Plates::Badge(Hue::Danger));
    hud.waveNumber = &AddLabel(badge, {}, "", OverWorld(TextStyle::Title));
    // Number and icon share the badge. The icon has no picture yet.
    hud.bossIcon = &AddPicture(badge, Inset(2), nullptr);

    banner.Add<SoundSource>();
    hud.waveAnimation = &banner.Add<WaveAnimationSound>([](WaveAnimationSound& sound) {
        sound.newWave = Sounds::Of("Hud/NewWave");
        sound.completed = Sounds::Of("Hud/WaveDone");
        sound.timeStep = Sounds::Of("Hud/Tick");
    });
    banner.Add<Animator>().setController(BannerStates());
    hud.waveAnimator = &banner.Add<WaveAnimatorManager>();
}

DailyMissionWave& AddMarker(Object& place, int index) {
    constexpr float Size = 38, Step = 48;
    // Counts from the end: the last marker is 96 away from it, the one before 144, and so on. The
    // row thus always ends beside the portrait, however many waves there are, and the first wave
    // is farthest from it. Markers are 38 wide, which leaves 10 between them.
    const float inset = 96 + Step * static_cast<float>(DailyMissionManager::WaveCount - 1 - index);
    Object& plate = AddPlate(place, {End(inset, Size), Top(58, Size - 8)}, Plates::Badge(Hue::Danger)).object();
    plate.name = "Wave " + std::to_string(index + 1);
    auto& marker = plate.Add<DailyMissionWave>();
    marker.red = Plates::Badge(Hue::Danger);
    marker.blue = Plates::Badge(Hue::Plain);
    marker.number = &AddLabel(plate, {}, "", OverWorld(TextStyle::Value));
    marker.icon = &AddPicture(plate, Inset(4), nullptr);
    return marker;
}

} // namespace

// The state of the mission, in the place of the opponent.
void AddMission(const HudLayers& layers, Object& place, BattleDisplay& display) {
    auto& hud = place.Add<DailyMissionHud>();
    display.mission = &hud;
    AddPortrait(place, {End(0, 78), Top(0, 78)}, Pictures::Icon("Page/Missions"), Hue::Danger);
    hud.state = &AddLabel(place, {Between(0, 96), Top(-4, 30)}, "", OverWorld(TextStyle::Small, Side::End));
    hud.state->object().name = "State";

    // Both strips go into the one box that carries the bar, so red and white cover the same part
    // of the track.
    Object& bar = AddBox(AddTrack(place, "Progress", {Between(0, 94), Top(28, 22)}), "Fill");
    hud.bar = &bar.Add<HudHealthBar>();
    // An inverse bar is anchored at its far end, like the opponent's bar that it replaces.
    hud.bar->inverse = true;
    hud.redFill = &AddStrip(bar, "Red", OtherSide);
    hud.whiteFill = &AddStrip(bar, "White", Hue::White);

    // The index in `waves` is that of the marker, so the order of this loop matters.
    for (int i = 0; i < DailyMissionManager::WaveCount; ++i) hud.waves.emplace_back(&AddMarker(place, i));
    AddWaveBanner(layers.signs, hud);
}

void AddInvasion(const HudLayers& layers) {
    // Starts 76 below the top, which is 16 below the clock.
    Object& place = AddSliding(layers.widgets, "Invasion", {Middle(280), Top(ClockHeight + 16, 64)}, Edge::Top);
    auto& hud = place.Add<InvasionHud>();

    // This panel and the one for the damage fill the same place and would cover each other if both
    // were active.
    hud.incomingBarContent = &AddShade(place, "Incoming", {});
    AddText(*hud.incomingBarContent, {Inside(Gap), Top(4, 32)}, Key{"InvaderIncoming"}, {.style = TextStyle::Value});
    Object& track = AddTrack(*hud.incomingBarContent, "Time", {Inside(), Bottom(Gap, ThinBar)});
    hud.incomingBar = &AddStrip(track, "Fill", OtherSide).Add<HudHealthBar>();

    hud.damageContent = &AddShade(place, "Damage dealt", {});
    AddText(*hud.damageContent, {Inside(Gap), Top(2, 28)}, Key{"DamageDealt"},
            {.style = TextStyle::Small, .color = Hue::Muted});
    hud.damage = &AddValue(*hud.damageContent, {Inside(Gap), Bottom(2, 36)}, Pictures::Icon("Value/Attack"), "",
                           {.style = TextStyle::Button, .color = Hue::Gold});
}

} // namespace Olvex::Content::Huds
