/*
 * Builds the page on which loot boxes are opened, its button on the main page, and the row of
 * marks for the progress to the next box. The panels are all built at once but hidden, and
 * LootBoxPage keeps them to activate what fits the moment: the swipe prompt, one won item with its
 * outcome, or the list of all items, with the buttons to go on beside them. Some panels share a
 * place and rely on the page to show one at a time. AddLootBoxProgress gives other screens the
 * marks without the page.
 */
#include "content/menus/common/Chrome.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/common/VideoButton.h"
#include "content/menus/soldier/LootModels.h"
#include "content/menus/soldier/Soldier.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "framework/presentation/modules/Rotator.h"
#include "game/database/GameDatabase.h"
#include "game/menus/soldier/LootBox.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/menus/store/StorePage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float ResultHeight = 470, OutcomeHeight = 160;
constexpr float CloseDelay = 0.35f; // seconds; until then the page can't be closed either
constexpr TextLook Heading{.style = TextStyle::Title, .outlined = true};

// The button on the main page with the number of unopened boxes. Without any, it opens the store.
class LootBoxEntry : public Component {
public:
    Ref<Label> count;

    void Open() {
        GameMainMenu& menu = *GameMainMenu::instance();
        if (LootBoxPage::lootboxLeft() > 0) return menu.lootBoxes->Show();
        // The tab is set first, so that the store already has it when it opens.
        menu.store->SetTab(StorePage::LootBoxTab);
        menu.Show(menu.store.get());
    }
    // Counts again whenever the button appears, since boxes may have been opened or won meanwhile.
    // At 0 the label's parent is hidden too, so that no empty badge is left.
    void Enabled() override {
        count->setText(Number::TextOf(LootBoxPage::lootboxLeft()));
        count->object().parent()->setActive(LootBoxPage::lootboxLeft() > 0);
    }
};

// Returns the state so that a caller can also give it a text; only AddLootBoxProgress does, and
// the other rows have marks alone.
LootBoxState& AddMarks(Object& parent, const Spot& spot) {
    Object& row = AddBox(parent, "Loot box progress", spot);
    return row.Add<LootBoxState>([&](LootBoxState& state) {
        const int count = GameDatabase::instance()->lootBoxBattleCount;
        for (int i = 0; i < count; ++i) {
            // With a count of 4, each mark gets a quarter of the row.
            Object& mark = AddBox(row, "Mark", {Share(i, count, 0, 6)});
            // Only the filling is handed to the state. The frame isn't, so a mark without its
            // filling still shows as an empty frame.
            state.parts.emplace_back(&AddPlate(mark, Inset(1), Plates::Solid()));
            AddPlate(mark, {}, Plates::BarFrame());
        }
    });
}

void AddWayIn(Home& home) {
    const EntryParts parts = AddEntry(home, Entry::LootBoxes);
    AddMarks(parts.line, {{}, Middle(16)});
    auto& entry = parts.button.object().Add<LootBoxEntry>();
    entry.count = &AddCountBadge(parts.button.object(), "");
    parts.button.clicked.Wire(&entry, &LootBoxEntry::Open);
}

// Adds a box that stays hidden until the page activates it. It is switched off before the entrance
// is added, so that this can't play while the page is being built.
Object& AddComing(Object& parent, const char* name, const Spot& spot, Entrance::Kind kind, float delay = 0) {
    Object& box = AddBox(parent, name, spot);
    box.setActive(false);
    Entrance::Add(box, kind, delay);
    return box;
}

// ---- One box ----

// A hint to swipe to the right. It isn't mirrored in any language.
Object& AddPrompt(Object& body) {
    Object& prompt = AddComing(body, "Swipe prompt", {Middle(520), Bottom(10, 130)}, Entrance::Kind::Fade, 0.45f);
    AddText(prompt, {{}, Bottom(0, 52)}, Key{"SwipeToOpen"}, Heading);
    Object& way = AddBox(prompt, "Way", {Middle(400), Top(0, 72)});
    way.Add<KeepsSides>();
    AddPlate(way, {}, Plates::Flat(16), Hue::Ink.withAlpha(0.6f));
    AddPicture(way, {Start(PanelPadding, 60), Middle(60)}, Icon("Sign/Hand"));
    AddSwipeArrows(way, {Between(92, PanelPadding), Inside(Gap)}, 5);
    return prompt;
}

// Adds the panel for one possible result, with its heading.
Object& AddOutcome(Object& panel, const char* name, const Key& heading, const Color& color) {
    // All outcomes get the same place at the foot of the panel, so the page may show only one of
    // them.
    Object& outcome = AddComing(panel, name, {Inside(), Bottom(PanelPadding, OutcomeHeight)}, Entrance::Kind::Grow);
    AddText(outcome, {{}, Top(0, 38)}, heading, {TextStyle::Button, color});
    return outcome;
}

void AddEquipButton(LootBoxPage& page, Object& outcome) {
    const Spot foot{{}, Bottom(0, MediumButton)};
    // The check lies behind the button at the same place. An active button covers it, and once the
    // button is hidden, the check says that the item is worn.
    AddPicture(outcome, {Middle(48), Bottom(10, 48)}, Icon("Sign/Check")).setColor(Hue::Gain);
    Button& equip = AddTextButton(outcome, "Equip", foot, Tone::Buy, Key{"Equip"});
    equip.clicked.Wire(&page, &LootBoxPage::Equip);
    page.equips.emplace_back(&equip.object());
}

void AddResult(LootBoxPage& page, Object& body) {
    const Spot spot{Start(0, SidePanelWidth), Bottom(0, ResultHeight)};
    Object& panel = AddPanel(AddComing(body, "Won", spot, Entrance::Kind::Grow), "Panel", {});
    // Stores the outer box and not the panel, because the outer one is inactive and has the
    // entrance.
    page.titlePanel = panel.parent();
    page.subTitle = &AddLabel(panel, {Inside(), Top(10, 48)}, "", Heading);
    // An outcome reaches PanelPadding + OutcomeHeight up from the foot, so PanelPadding - 4 stays
    // free between the two. With a padding of 16, the picture ends at 188 and the outcome at 176.
    page.icon = &AddShowcase(panel, {Inside(), Between(66, OutcomeHeight + 2 * PanelPadding - 4)});
    page.title = &AddLabel(*page.icon->object().parent(), {Inside(6), Bottom(2, 34)}, "", {.outlined = true});

    // Within the 160 of an outcome, the heading takes 0 to 38 and the figure 40 to 84, which
    // leaves 76 below for a text or the button.
    constexpr Spot figure{{}, Top(40, 44)};
    page.unlockedParts = &AddOutcome(panel, "Parts", Key{"Parts"}, Hue::Chosen);
    page.parts = &AddLabel(AddWell(*page.unlockedParts, figure), {}, "", {TextStyle::Button});
    AddText(*page.unlockedParts, {{}, Bottom(0, 68)}, Key{"PlayerPartsDesc1"}, {.color = Hue::Muted, .wraps = true});

    page.completedPanel = &AddOutcome(panel, "Complete", Key{"Completed"}, Hue::Gain);
    AddText(AddWell(*page.completedPanel, figure), {}, Key{"Unlocked"}, ValueLook);
    AddEquipButton(page, *page.completedPanel);

    page.duplicatePanel = &AddOutcome(panel, "Duplicate", Key{"LootDuplicate"}, Hue::Gold);
    page.duplicateScore =
        &AddValue(AddWell(*page.duplicatePanel, figure), {}, Icon("Currency/Cash"), "", {TextStyle::Button});
    AddEquipButton(page, *page.duplicatePanel);
}

// ---- Opening all boxes at once ----

void DressRow(Object& row) {
    // Counted from the start, the icon takes 8 to 104, the plus 112 to 184 and the subtitle 196 to
    // 366. The title begins at 372 and leaves 200 at the end for the equip button.
    auto& item = row.Add<LootBoxItem>();
    item.icon = &AddShowcase(row, {Start(8, 96), Inside(8)});
    item.plus = &AddLabel(row, {Start(112, 72)}, "", {TextStyle::Title, Hue::Gain});
    constexpr TextLook named{.style = TextStyle::Button, .side = Side::Start};
    item.subTitle = &AddLabel(row, {Start(196, 170), Top(12, 38)}, "", named);
    item.title = &AddLabel(row, {Between(372, 200), Top(4, 30)}, "", {.side = Side::Start});
    item.state = &AddLabel(row, {Start(196, 170), Bottom(12, 34)}, "", CaptionLook);

    item.duplicatePanel = &AddBox(row, "Duplicate", {End(196, 170), Bottom(20, 44)});
    item.score = &AddValue(AddWell(*item.duplicatePanel, {}), {}, Icon("Currency/Cash"), "");

    // Holds the check and, in front of it, the button. Because the two are stored apart, hiding
    // equipButton uncovers the check, while hiding equipState removes both.
    item.equipState = &AddBox(row, "Wearing", {End(PanelPadding, 164), Middle(SmallButton)});
    AddPicture(*item.equipState, {Middle(40), Middle(40)}, Icon("Sign/Check")).setColor(Hue::Gain);
    Button& equip = AddTextButton(*item.equipState, "Equip", {}, Tone::Buy, Key{"Equip"});
    equip.clicked.Wire(&item, &LootBoxItem::Equip);
    item.equipButton = &equip.object();
}

void AddHaul(LootBoxPage& page, Object& body) {
    // Leaves the side panel's width and a margin free at the end, for the buttons from AddWaysOn.
    // It lies over the place of the single result, so only one of the two can be shown.
    page.allPanel = &AddComing(body, "Haul", {Between(0, SidePanelWidth + Margin)}, Entrance::Kind::Fade);
    const List list = AddList(AddPanel(*page.allPanel, "Panel", {}), "Items", Inset(10), 96);
    DressRow(list.row);
    page.allContent = &list.view;
}

// ---- Buttons after a box was opened ----

void AddWaysOn(LootBoxPage& page, Object& body) {
    constexpr Span side = End(0, SidePanelWidth);
    // Next and Continue both use this foot, so nextPanel and closePanel can't be shown together.
    constexpr Spot foot{{}, Bottom(0, LargeButton)};
    page.nextPanel =
        &AddComing(body, "More", {side, Bottom(0, LargeButton + Gap + MediumButton)}, Entrance::Kind::Fade);
    AddTextButton(*page.nextPanel, "Open all", {{}, Top(0, MediumButton)}, Tone::Plain, Key{"OpenAll"})
        .clicked.Wire(&page, &LootBoxPage::OpenAll);
    AddTextButton(*page.nextPanel, "Next", foot, Tone::Go, Key{"NextLootBox"}).clicked.Wire(&page, &LootBoxPage::Next);

    constexpr float CloseHeight = 240;
    // Stands above closePanel, by its height and a gap, so these two can be shown together. Both
    // come with the same delay.
    page.movieButton =
        &AddComing(body, "One more", {side, Bottom(CloseHeight + Gap, LargeButton)}, Entrance::Kind::Grow, CloseDelay);
    AddVideoButton(*page.movieButton, "Watch video", {}, Key{"WatchVideoForLootbox"})
        .clicked.Wire(&page, &LootBoxPage::WatchVideo);

    page.closePanel = &AddComing(body, "No more", {side, Bottom(0, CloseHeight)}, Entrance::Kind::Grow, CloseDelay);
    Object& note = AddPanel(*page.closePanel, "Next free box", {{}, Between(0, LargeButton + Gap)});
    AddMarks(note, {Inside(), Top(PanelPadding + 4, 16)});
    AddTextOf<NextLootBoxText>(note, {Inside(), Between(44, 8)}, {.wraps = true});
    AddTextButton(*page.closePanel, "Continue", foot, Tone::Go, Key{"Continue"})
        .clicked.Wire(&page, &LootBoxPage::Back);
}

} // namespace

void AddLootBoxProgress(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Next loot box", spot);
    AddPicture(box, {Start(0, 40), Top(-2, 40)}, Icon("Page/LootBoxes"));
    AddMarks(box, {Between(40 + Gap, 0), Top(10, 16)}).text = &AddLabel(box, {{}, Between(38, 0)}, "", {.wraps = true});
}

void AddLootBoxPage(Home& home) {
    auto [page, body] = AddMenuPage<LootBoxPage>(home.menu, "Loot box page");
    home.menu.lootBoxes = &page;
    page.object().Add<Framework::Modules::Rotator>().eulerAngles = Vector3::Up;
    page.prefab = &Templates::at(LootBoxTemplate);
    page.ghostCharacter = &Templates::at(MannequinTemplate);
    page.hightlightPrefab = &Templates::at(LootHighlightTemplate);
    page.promoted = Sounds::Of("Menu/Promoted");
    page.incomplete = Sounds::Of("Menu/Incomplete");
    page.completed = Sounds::Of("Menu/Completed");

    Object& bar = AddTopBar(page.object());
    AddPicture(bar, {Start(0, 56), Middle(56)}, Icon("Page/LootBoxes"));
    page.mainTitle = &AddLabel(bar, {Between(72, 200)}, "", {TextStyle::Title, Hue::White, Side::Start, true});
    page.counter = &AddLabel(bar, {End(0, 180)}, "", {TextStyle::Title, Hue::Chosen, Side::End, true});
    page.counter->object().name = "Counter";

    page.openLootbox = &AddPrompt(body);
    AddResult(page, body);
    AddHaul(page, body);
    AddWaysOn(page, body);
    // Added after all panels, so that the flash lies in front of them.
    page.flash = &AddFlashScreen(page.object());
    AddWayIn(home);
}

} // namespace Olvex::Content::Menus
