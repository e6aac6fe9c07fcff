/*
 * Builds the page that shows a skirmish and then its rewards, and the button that leads there. The
 * page has no menu background, because the range from BuildRange is its scenery. Two parts share
 * the page: a caption while the skirmish goes on, and the results, whose activity decides which of
 * the two is seen. The changing labels and pictures start out blank and are stored in the page,
 * the reward slots and the button's component.
 */
#include "content/menus/skirmish/Skirmish.h"

#include "content/menus/common/Chrome.h"
#include "content/menus/common/Displays.h"
#include "content/menus/skirmish/Range.h"
#include "content/models/effects/Effects.h"
#include "content/sounds/Sounds.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/app/FeatureObjects.h"
#include "game/menus/skirmish/SkirmishPage.h"
#include "game/menus/skirmish/SkirmishWidgets.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/widgets/texts/TimerText.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// Says what goes on until the results are there.
class Caption : public Component {
public:
    // These are other objects than the one with this component, so it goes on running while the
    // words are hidden.
    Ref<Object> words, results;

    void LateStep() override { words->setActive(!results->active()); }
};

constexpr float SlotWidth = 304, SlotHeight = 220;

SkirmishRewardSlot& AddSlot(Object& row, int place, const char* name, Object& particle) {
    Object& panel = AddPanel(row, name, {});
    // The row lays out its slots by these sizes. Three slots take 912 of its 960, which leaves 48
    // for the two gaps.
    auto& size = panel.Add<LayoutElement>();
    size.setPreferredWidth(SlotWidth);
    size.setPreferredHeight(SlotHeight);
    // The slots pop up one after the other, with delays of 0.3, 0.5 and 0.7 seconds.
    Entrance::Add(panel, Entrance::Kind::Pop, 0.3f + 0.2f * static_cast<float>(place));
    AddGlow(panel, Inset(4), Hue::Plain.withAlpha(0.6f));
    auto& slot = panel.Add<SkirmishRewardSlot>();
    // One effect serves all the slots, so a change that one of them makes to it shows for the
    // others too.
    slot.particle = &particle;

    constexpr TextLook Large{.style = TextStyle::Title, .outlined = true};
    Object& line = AddLine(panel, {{}, Middle(120, -10)}, Side::Middle, Gap);
    slot.icon = &AddToLine(line, Icon("Transparent"), 84);
    slot.value = &AddToLine(line, "", Large);
    slot.textIcon = &AddToLine(line, "", Large);
    slot.baseValue =
        &AddLabel(panel, {Inside(), Bottom(Gap, 36)}, "", {.style = TextStyle::Value, .color = Hue::Muted});

    slot.warcardObject = &AddBox(panel, "Cards");
    for (int i = 0; i < 3; ++i) {
        WarcardInfo& card = AddCardFace(*slot.warcardObject, {Middle(108), Middle(144)});
        // The cards all get the same place here. With the pivot at the middle of the foot, they
        // turn and grow from there.
        card.object().Need<CanvasRect>().setPivot({0.5f, 0});
        slot.warcards.emplace_back(&card);
    }
    return slot;
}

void AddRetry(SkirmishPage& page, const Spot& spot) {
    Button& retry = AddBareButton(*page.ui, "Again", spot, Tone::Buy);
    retry.object().Add<Costly>();
    retry.clicked.Wire(&page, &SkirmishPage::TryAgain);
    // Stops 150 before the end of the button, to leave room for the price plate of 124 and its
    // padding.
    page.retryText = &AddLabel(FaceOf(retry), {Between(PanelPadding, 150)}, "", TextOn(Tone::Buy));
    page.retryPrice =
        &AddValue(AddPricePlate(FaceOf(retry), {End(PanelPadding, 124), Inside(14)}), {}, Icon("Currency/Gold"), "");
}

void AddResults(SkirmishPage& page) {
    page.ui = &AddBox(page.object(), "Results");
    AddPlate(*page.ui, {}, Plates::Solid(), Hue::Ink.withAlpha(0.72f));
    page.title = &AddLabel(*page.ui, {Middle(900), Middle(80, -230)}, "",
                           {.style = TextStyle::Hero, .color = Hue::Gold, .outlined = true});

    // Lies below the range's scene and not on the page, so page.scene must be set before this.
    Object& particle = Effects::Add(page.scene->object(), Effect::Celebration, 0.25f);
    particle.setActive(false);
    Object& row = AddLine(*page.ui, {Middle(960), Middle(SlotHeight, -40)}, Side::Middle, Margin);
    page.rewards = {&AddSlot(row, 0, "XP won", particle), &AddSlot(row, 1, "Cash won", particle),
                    &AddSlot(row, 2, "Bonus", particle)};
    AddText(*page.ui, {Middle(960), Middle(36, 108)}, Key{"PlaySkirmishesRegularly"},
            {.style = TextStyle::Value, .outlined = true});

    // Both buttons use this height. Around the middle, the retry button takes -402 to 38 and the
    // other one 62 to 402, so the pair is centred with a gap of 24.
    constexpr Span foot = Middle(LargeButton, 210);
    AddRetry(page, {Middle(440, -182), foot});
    AddTextButton(*page.ui, "Continue", {Middle(340, 232), foot}, Tone::Go, Key{"Continue"})
        .clicked.Wire(&page, &SkirmishPage::Back);
}

void AddCaption(SkirmishPage& page) {
    auto& caption = page.object().Add<Caption>();
    caption.results = page.ui;
    caption.words = &AddBox(page.object(), "Caption", {Middle(820), Top(Margin, 108)});
    AddPlate(*caption.words, {}, Plates::Flat(16), Hue::Ink.withAlpha(0.6f));
    AddText(*caption.words, {{}, Top(4, 56)}, Key{"Skirmish"}, {.style = TextStyle::Title, .outlined = true});
    AddText(*caption.words, {Inside(Gap), Top(60, 40)}, Key{"PlaySkirmishesRegularly"}, {.style = TextStyle::Value});
}

// The button on the main page. A plate beside it shows how many skirmishes the player has left.
void AddWayToSkirmish(Home& home, SkirmishPage& page) {
    Button& button = AddExtra(home, "Skirmish", Icon("Page/Skirmish"));
    button.object().Add<SkirmishObject>();
    auto& way = button.object().Add<SkirmishButton>();
    way.page = &page;
    button.clicked.Wire(&way, &SkirmishButton::Click);

    // The negative offset puts the plate outside the button, from 6 to 138 past its end. That is
    // why it has to catch touches itself.
    Object& plate = AddBox(button.object(), "Slots", {End(-138, 132), Inside(2)});
    AddPlate(plate, {}, Plates::Flat(10), Hue::Night.withAlpha(0.85f));
    CatchTouches(plate);
    way.lock = &AddBox(plate, "Lock");
    way.unlock = &AddLabel(*way.lock, Inset(4), "", {.style = TextStyle::Small, .color = Hue::Muted, .wraps = true});

    way.info = &AddBox(plate, "Info");
    // The pips leave 42 free at the end, of which the count takes 40.
    Object& pips = AddBox(*way.info, "Pips", {Between(8, 42), Top(11, 14)});
    for (int i = 0; i < 5; ++i) way.slots.emplace_back(&AddPlate(pips, {Share(i, 5, 0, 3), {}}, Plates::Disc()));
    way.count = &AddLabel(*way.info, {End(4, 36), Top(3, 28)}, "", {.style = TextStyle::Small});
    way.count->object().name = "Count";
    way.timer = &AddTextOf<TimerText>(*way.info, {Inside(4), Bottom(3, 28)}, {.style = TextStyle::Small});
    way.timer->shortTime = false;
    way.timer->realtime = way.timer->emptyOnZero = true;
}

} // namespace

// The order matters: the results need the scene for their particle, and the caption needs page.ui,
// which AddResults makes.
void AddSkirmish(Home& home) {
    auto& page = AddBareScreen<SkirmishPage>(home.menu, "Skirmish page");
    page.background = MenuBackground::BackgroundType::None;
    page.scene = &BuildRange();
    page.flash = &AddFlashScreen(home.menu.object());
    page.clip = Sounds::Of("Menu/Reward");
    AddResults(page);
    AddCaption(page);
    home.menu.skirmish = &page;
    AddWayToSkirmish(home, page);
}

} // namespace Olvex::Content::Menus
