/*
 * Builds the row at the top: the clock in the middle, the player on the left, and on the right
 * either the opponent or the daily mission. Both fighters use the same templates for health and
 * armour, with the bar's class as the argument and the direction mirrored for the opponent. In a
 * health bar, FreshLoss and FreshGain read the real bar in each frame and show what just changed.
 * BattleTimer gets the clock's text, the caption for overtime and the pulsing lights, while
 * OpponentPlate and ClockPlate wait for Started, when the battle is known.
 */
#include "content/hud/frame/Frame.h"
#include "content/menus/common/Standing.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "engine/time/Time.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/hud/frame/BattleTexts.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/health/KevlarBars.h"
#include "game/state/player/UserData.h"

using namespace Engine;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

// ClockRoom is kept free on each side of the middle. The clock reaches from -92 to 28 and the
// pause button from 35 to 93, so both fit between the halves.
constexpr float PortraitSize = 78, BarInset = 94, ClockRoom = 120;
constexpr Span NameLine = Top(-4, 30), HealthLine = Top(28, 22), ArmourLine = Top(56, 9);

// Shows health that was just lost as a white part of the bar, which quickly shrinks.
class FreshLoss : public HudHealthBar {
public:
    Ref<HudHealthBar> bar;

    // Follows the real bar downwards. From 0.9 to 0.5 the gap is 0.4, so the white part shrinks by
    // 1 per second at first, or 0.02 in a frame of 0.02 seconds, and slows down as the gap closes.
    // Below a gap of 0.02 the slowest speed takes over; without it the bar would approach its goal
    // and never arrive.
    void FrameStep() override {
        constexpr float Slowest = 0.05f, CatchingUp = 2.5f; // per second, as a share of the bar and of the white part
        const float gap = percent() - bar->percent();
        if (gap == 0) return;
        const float step = std::max(Slowest, gap * CatchingUp) * Time::frameTime();
        // Never goes below the real bar. After a gain the gap is negative, and this limit lifts
        // the white part to the new value at once.
        setPercent(std::max(percent() - step, bar->percent()));
    }
};

// Lights up health that was just gained. Without it the player wouldn't notice that the enemy has opened a crate.
class FreshGain : public Component {
public:
    Ref<HudHealthBar> bar;
    Ref<Image> glow; // the light around the bar

    // Marks the part between the health before a gain and the present one. If it rises from 0.4 to
    // 0.7, `from_` becomes 0.4 and the light 1, which then fades within 1.5 seconds. A second gain
    // during that time keeps the old start, so the lit part grows instead of jumping.
    void FrameStep() override {
        constexpr float Afterglow = 1.5f; // seconds
        const float share = bar->percent(), before = std::exchange(known_, share);
        light_ = std::max(light_ - Time::frameTime() / Afterglow, 0.0f);
        // Has to come before the test for a gain, which sets the light to 1 and would keep the
        // start from being updated.
        if (light_ == 0) from_ = before;
        if (share > before) light_ = 1;
        // A hit during the glow can push the health below the old start. The start follows it
        // down, so that the part never gets a negative width.
        from_ = std::min(from_, share);
        auto& rect = object().Need<CanvasRect>();
        // An inverse bar is measured from the other end: 0.4 to 0.7 becomes 0.3 to 0.6.
        rect.setAnchorMin({bar->inverse ? 1 - share : from_, 0});
        rect.setAnchorMax({bar->inverse ? 1 - from_ : share, 1});
        object().Need<Image>().setColor(Hue::White.withAlpha(light_));
        glow->setColor(Hue::Gain.withAlpha(light_));
    }

private:
    // Starting at full health means that the first frame never looks like a gain.
    float known_ = 1, from_ = 1; // both as shares of the bar: its value in the last frame, and that before the gain
    float light_ = 0;
};

// Shows the opponent's portrait, rank and name. In Started, since the BattleManager starts earlier and chooses the
// opponent if there is none yet.
class OpponentPlate : public Component {
public:
    Ref<SoldierIconLoader> portrait;
    Ref<RankIcon> rank;
    Ref<Object> name;

    void Started() override {
        if (!GameBoard::opponent()) return; // a scene without a BattleManager may have no opponent
        portrait->SetData(GameBoard::opponent());
        rank->setRank(GameBoard::opponent()->rank());
        // AddOpponent hides the name, and it stays hidden if there is no opponent.
        name->setActive(true);
    }
};

class ClockPlate : public Component {
public:
    Ref<BattleTimer> timer;

    // A battle without a running timer shows no clock. This is read once, so a timer that is
    // switched on later doesn't bring the clock back.
    void Started() override { object().setActive(timer->object().active()); }
};

template <class Bar>
void AddHealth(Object& half, const Span& across, const Color& color, bool inverse, BattleTimer& timer) {
    // Both lights are created before the track, so they lie behind it. They are 60 and 40 wider
    // than the bar on each side and centred on its middle at 39: -6 to 84 and 0 to 78.
    Image& drain = AddGlow(
        half, {{across.beginShare, across.endShare, across.begin - 60, across.end + 60}, Top(-6, 90)}, Hue::Danger);
    drain.object().Add<ColorAnimation>([](ColorAnimation& pulse) {
        // Half a second down to 0.2 and half a second back, as long as the object is active.
        pulse.curve = Curve::EaseInOut(0, 1, 0.5f, 0.2f);
        pulse.curve.after = WrapMode::PingPong;
    });
    timer.damageIndicators.emplace_back(&drain.object());

    Image& glow = AddGlow(half, {{across.beginShare, across.endShare, across.begin - 40, across.end + 40}, Top(0, 78)},
                          Color::Clear);
    Object& track = AddTrack(half, "Health", {across, HealthLine});
    // The order of the strips matters. The fill covers the white strip up to the real health, so
    // just the lost part shows, and the gain lies on top of the fill.
    auto& loss = AddStrip(track, "Loss", Hue::White).Add<FreshLoss>();
    loss.bar = &AddStrip(track, "Fill", color).Add<Bar>();
    // Both must grow from the same end, or the white part would show on the wrong side.
    loss.inverse = loss.bar->inverse = inverse;
    auto& gain = AddStrip(track, "Gain", Hue::Gain).Add<FreshGain>();
    gain.bar = loss.bar;
    gain.glow = &glow;
}

template <class Bar>
void AddArmour(Object& half, const Span& across, const Span& iconAt, Side from) {
    // The component is on the half and not on the panel, so it keeps running when the panel with
    // bar and icon is hidden.
    auto& armour = half.Add<Bar>();
    armour.panel = &AddBox(half, "Armour");
    armour.fill = AddBar(*armour.panel, {across, ArmourLine}, 0, {.color = Hue::Silver, .from = from}).fill;
    AddPicture(*armour.panel, {iconAt, Top(50, 26)}, Pictures::Icon("Value/Armour"));
}

void AddPlayer(Object& half, BattleTimer& timer) {
    AddHealth<PlayerHealthBar>(half, Between(BarInset, 0), OwnSide, false, timer);
    // The bar reaches from 102 to 304 and the icon follows at 306.
    AddArmour<PlayerKevlarBar>(half, Start(BarInset + 8, 202), Start(BarInset + 212, 26), Side::Start);
    AddOwnName(half, {Between(BarInset + 2, 0), NameLine}, OverWorld(TextStyle::Small, Side::Start));
    AddOwnPortrait(half, {Start(0, PortraitSize), Top(0, PortraitSize)});
    AddOwnRankIcon(half, {Start(52, 42), Top(44, 42)});
}

void AddOpponent(Object& half, BattleTimer& timer) {
    constexpr float BeyondEnergy = 304;
    AddHealth<OpponentHealthBar>(half, Between(0, BarInset), OtherSide, true, timer);
    AddArmour<OpponentKevlarBar>(half, End(BeyondEnergy, 156), End(BeyondEnergy + 158, 26), Side::End);
    // Added after the health, so that the number lies on top of the bar.
    AddTextOf<OppHealthPercent>(half, {Between(0, BarInset), Top(24, 30)}, OverWorld(TextStyle::Small));

    auto& plate = half.Add<OpponentPlate>();
    // The name starts at 110, just behind the word for the enemy, which ends at 106.
    const Spot nameSpot{Between(110, BarInset + 2), NameLine};
    plate.name = &AddPlayerText(half, "Name", nameSpot, OverWorld(TextStyle::Small, Side::End)).object();
    plate.name->Add<OpponentName>();
    plate.name->setActive(false);
    AddText(half, {Start(2, 104), NameLine}, Key{"Enemy"}, OverWorld(TextStyle::Small, Side::Start, OtherSide));
    plate.portrait =
        &AddSoldierPortrait(half, {End(0, PortraitSize), Top(0, PortraitSize)}, IconPose::Default, Hue::Danger);
    plate.rank = &AddIconOf<RankIcon>(half, {End(52, 42), Top(44, 42)});
}

void AddClock(Object& row, Object& signs, BattleTimer& timer) {
    Object& clock = AddBox(row, "Clock", {ClockPlace, Top(0, ClockHeight)});
    AddPlate(clock, {}, Plates::Panel(Hue::Panel, Hue::Line, 12));
    clock.Add<ClockPlate>().timer = &timer;
    timer.text = &AddLabel(clock, Inset(6), "", OverWorld(TextStyle::Title));

    // The caption is among the signs and not in the row, so it doesn't slide with the clock. The
    // timer gets the object to switch on, and ShowsFor limits each showing to three seconds.
    Object& caption = AddBox(AddSliding(signs, "Below the clock", {Middle(520), Top(120, 80)}, Edge::Top), "Overtime");
    AddText(caption, {}, Key{"OverTime"}, OverWorld(TextStyle::Hero, Side::Middle, OtherSide));
    Entrance::Add(caption, Entrance::Kind::Pop);
    ShowsFor(caption, 3);
    timer.overTime = &caption;
}

} // namespace

void AddTopRow(const HudLayers& layers, BattleTimer& timer, BattleDisplay& display) {
    Object& row = AddSliding(layers.widgets, "Top row", Places::TopRow, Edge::Top);
    AddClock(row, layers.signs, timer);
    // The half ends ClockRoom before the middle of the row; the other one starts as far behind it.
    AddPlayer(AddBox(row, "Player", {{0, 0.5f, 0, -ClockRoom}}), timer);

    const Spot opposite{{0.5f, 1, ClockRoom, 0}};
    // A mission takes the opponent's place, so neither his plate nor the invasion's display is
    // built. The timer then has one pulsing light, the player's, instead of two.
    if (BattleManager::isDailyMission()) return AddMission(layers, AddBox(row, "Mission", opposite), display);
    AddOpponent(AddBox(row, "Opponent", opposite), timer);
    if (BattleManager::isInvasion()) AddInvasion(layers);
}

} // namespace Olvex::Content::Huds
