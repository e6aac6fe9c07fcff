/*
 * Builds the texts and cards that frame a battle: the intro with both commanders, "VS" and
 * "Fight!", the ribbon shown while waiting for the opponent, and the banner at the end. The cards,
 * the captions and the outcome panel start inactive, and BattleHud, WinLoseUI and the director get
 * references to show them. Several small components do their work when their object is activated,
 * so the result, the words and the sound must be set before the outcome panel is shown.
 */
#include "content/hud/frame/Frame.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Pieces.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Sliding.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/FlashAnimation.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/hud/BattleDisplay.h"
#include "game/hud/frame/BattleHud.h"
#include "game/hud/frame/BattleTexts.h"
#include "game/hud/frame/WinLoseUI.h"

using namespace Engine;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

// ---- The intro ----

constexpr float CardWidth = 500, CardHeight = 140;
constexpr Span CardLine = Bottom(24, CardHeight);

Picture PlateOf(const Color& side) { return Plates::Panel(Hue::Darker(side, 0.55f), Hue::Lighter(side, 0.15f)); }

class SlidesIn : public Component {
public:
    // Each activation starts from the outside again: without OutNow the card would still be where
    // the last slide left it, and In would have no way to go.
    void Enabled() override {
        auto& slide = object().Need<InOutTransform>();
        slide.OutNow();
        slide.In();
    }
};

// The opponent's card is the mirror image of the player's.
BattleHud::OpponentData AddCommanderCard(Object& parent, bool player) {
    // Start and End measure the same distances from opposite edges, which does the mirroring for
    // all spots below.
    const auto from = player ? Start : End;
    const Side side = player ? Side::Start : Side::End;
    const Color color = player ? Hue::Plain : Hue::Danger;
    Object& card = AddBox(parent, player ? "Player card" : "Opponent card", {from(0, CardWidth), CardLine});
    card.setActive(false);
    // The offset is 1.2 * 500 = 600. The card stands at the edge of its parent, so when it is out
    // there is a distance of 100 between it and that edge.
    AddSlide(card, {(player ? -1.2f : 1.2f) * CardWidth, 0}).fading()->fadeInTime = 0.3f;
    card.Add<SlidesIn>();
    AddPlate(card, {}, PlateOf(color));

    constexpr Span Badges = Bottom(Gap, 64);
    // Designated initializers have to follow the order of the fields in OpponentData. They are
    // also evaluated in that order, so the portrait is added first and lies behind the rest.
    return {.root = &card,
            .icon = &AddSoldierPortrait(card, {from(Gap, 116), Inside(Gap)}, IconPose::Default, color),
            .region = &AddIconOf<RegionIcon>(card, {from(330, 64), Badges}).object(),
            .league = &AddIconOf<LeagueIcon>(card, {from(CardWidth - 84, 72), Badges}),
            .rankIcon = &AddIconOf<RankIcon>(card, {from(140, 64), Badges}),
            .rankText = &AddLabel(card, {from(210, 80), Badges}, "", OverWorld(TextStyle::Title, side)),
            .name = &AddPlayerText(card, "Name", {from(146, CardWidth - 162), Top(Gap, 48)},
                                   OverWorld(TextStyle::Title, side))};
}

// Adds a large text that pops up. Returns its label; the caption to activate is the label's parent.
Label& AddShout(Object& parent, const char* name, const Spot& spot, int size, const Key& key) {
    Object& caption = AddBox(parent, name, spot);
    caption.setActive(false);
    Entrance::Add(caption, Entrance::Kind::Pop);
    Label& text = Keyed(AddHugeText(caption, {}, size), key);
    text.setColor(Hue::Gold);
    return text;
}

Object& AddWaitForOpponent(Object& signs) {
    Object& ribbon = AddRibbon(signs, "Waiting", Middle(88));
    ribbon.setActive(false);
    AddSpinner(ribbon, {Middle(150), Top(-130, 150)});
    AddTextOf<WaitForOpponentText>(ribbon, {}, OverWorld(TextStyle::Title));
    return ribbon;
}

// ---- The end ----

// Plays in the volume that effects had during the battle, since they have been faded out by now.
class Fanfare : public Component {
public:
    void Enabled() override {
        const Settings& settings = Global::instance()->settings();
        auto& source = object().Need<SoundSource>();
        // Both settings stay in force: a master volume of 0.8 and a saved volume of 0.5 give 0.4.
        source.volume = settings.mute() ? 0 : settings.masterVolume() * BattleManager::savedFxVolume;
        source.Play();
    }
};

class ShownWhenLost : public Component {
public:
    // Only the image is switched, not the object. After a victory the neutral panel below shows
    // instead of the red plate.
    void Enabled() override { object().Need<Image>().setEnabled(!GameBoard::instance()->results.isLocalPlayerWon); }
};

void AddFinalHit(WinLoseUI& banner) {
    Object& card = AddPanel(*banner.panel, "Final hit", {Middle(460), Bottom(48, 120)});
    card.setActive(false);
    AddPlate(card, {}, PlateOf(Hue::Danger)).object().Add<ShownWhenLost>();
    Entrance::Add(card, Entrance::Kind::Pop, 0.4f);
    banner.finalHit = &card;
    banner.finalHitImage =
        AddSoldierPortrait(card, {Start(Gap, 96), Inside(Gap)}, IconPose::Default, Hue::Neutral).icon();
    AddText(card, {Between(124, Gap), Top(PanelPadding, 34)}, Key{"FinalHitBy"}, {.color = Hue::Muted});
    banner.finalHitName =
        &AddPlayerText(card, "Hitter", {Between(124, Gap), Bottom(PanelPadding, 52)}, OverWorld(TextStyle::Title));
}

// Hides the dark area behind the word if the word is empty, as after a lost invasion.
class BehindWords : public Component {
public:
    Ref<Label> word;

    void Enabled() override { object().setActive(!word->text().empty()); }
};

} // namespace

void AddIntro(const HudLayers& layers, BattleDisplay& display) {
    Object& root = AddBox(layers.signs, "Intro");
    auto& intro = root.Add<BattleHud>();
    // Both cards and "VS" share this box, so that one fading shows them together, over 1.5 s. "VS"
    // is added last and lies in front.
    Object& cards = AddBox(root, "Commanders");
    AddFading(cards);
    intro.opponents = cards.Find<Fading>();
    intro.opponents->fadeInTime = 1.5f;
    intro.opponent = AddCommanderCard(cards, false);
    intro.player = AddCommanderCard(cards, true);
    intro.vs = AddShout(cards, "VS", {Middle(170), CardLine}, 96, Key{"VS"}).object().parent();

    Label& fight = AddShout(root, "Fight", {Middle(900), Middle(200, -60)}, 128, Key{"Fight!"});
    intro.fight = fight.object().parent();
    auto& flash = intro.fight->Add<FlashAnimation>();
    flash.target = &fight;
    flash.setEnabled(false);
    AddCue(*intro.fight, "Hud/NewWave");

    display.intro = &intro;
    layers.director.battleHud = &root;
    // The ribbon is a child of the layer, not of the intro, so that the director can show either
    // without the other.
    layers.director.waitForOpponent = &AddWaitForOpponent(layers.signs);
}

void AddWinLoseBanner(const HudLayers& layers) {
    constexpr int WordSize = 110;
    constexpr Span WordLine = Top(50, 160); // leaves the middle free, where the fallen commander lies
    // Sits on the logic layer, since the panel is inactive at first and a component on it wouldn't
    // run.
    auto& banner = layers.logic.Add<WinLoseUI>();
    banner.winColor = Hue::Darker(OwnSide, 0.15f);
    banner.loseColor = Hue::Darker(OtherSide, 0.15f);
    banner.winSound = Sounds::Of("Hud/Win");
    banner.lostSound = Sounds::Of("Hud/Lose");

    Object& panel = AddBox(layers.signs, "Outcome");
    panel.setActive(false);
    Entrance::Add(panel, Entrance::Kind::Grow);
    banner.panel = &panel;
    banner.sound = &panel.Add<SoundSource>();
    // Needs the SoundSource on the same object, and plays the clip which that source has at the
    // moment of activation.
    panel.Add<Fanfare>();

    Object& ribbon = AddRibbon(panel, "Words", WordLine);
    Object& words = AddLine(ribbon, {}, Side::Middle, 36);
    // Best fit is off, so that both words keep the size 110 instead of each shrinking to suit its
    // own length.
    for (WinLoseUI::Words* side : {&banner.leftTexts, &banner.rightTexts}) {
        side->emplace_back(&AddHugeText(words, {}, WordSize))->setBestFit(false);
    }
    // Must come after the loop, since front() needs a list that isn't empty. Only the left word is
    // tested, and if it is empty the whole ribbon is hidden.
    ribbon.Add<BehindWords>().word = banner.leftTexts.front();
    AddFinalHit(banner);
}

} // namespace Olvex::Content::Huds
