/*
 * Puts menu screens together from plain widgets and connects them to the classes that run them. A
 * screen starts as an inactive box, Detail::Join gives it its menu, and Detail::Dress then adds
 * the visible frame, for which a dialog already reads that menu. Small components do what is left
 * for run time: opening pages, ignoring taps during a fade, and fitting rows and cells to their
 * space. Tutorials run in the other order: Dress adds the spotlight and the hint panel first,
 * because Join looks that panel up for each step.
 */
#include "content/menus/Screens.h"

#include "content/menus/common/Chrome.h"
#include "content/menus/common/Pieces.h"
#include "content/menus/common/Scrolling.h"
#include "content/scenes/SceneParts.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/GridGroup.h"
#include "engine/objects/Scene.h"
#include "framework/ui/localized/LocalizationResolutionCheck.h"
#include "framework/ui/localized/LocalizedText.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "game/widgets/controls/InfoButton.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;

namespace Olvex::Content::Menus {

namespace {

constexpr float InOutDelay = 0.3f;                // seconds
constexpr float BackWidth = 76, TitleWidth = 352; // the title ends before the player's power in the menu's bar
constexpr float LoneAnswerWidth = 260;
constexpr float HintWidth = 720, HintHeight = 120, HintInset = 8; // leaves a dialog's title visible
constexpr float SpotlightShade = 0.7f;
constexpr float ShadeOnBlockScreen = 0.3f; // a dialog's own shade; the block screen adds the rest

// Sits on a button and remembers which page or dialog it leads to. The page's `menu` must be set
// by the time of the first tap, since plain pages are shown through it.
class Opener : public Component {
public:
    Ref<BasePage> page;

    void Open() {
        auto* dialog = dynamic_cast<Dialog*>(page.get());
        if (!dialog) return page->menu->Show(page.get());
        // A tap while the dialog is still busy is dropped, so a double tap doesn't call ShowDialog
        // twice.
        if (!dialog->isBusy()) dialog->ShowDialog();
    }
};

// Disables a page while it fades out. Otherwise a tap on it would affect the page that has already replaced it.
class RestsWhenLeaving : public Component {
public:
    void Rest() { object().Need<CanvasGroup>().setInteractable(false); }
};

// The tab is a toggle, which shows by itself whether it is selected.
class ToggleTab : public TabButton {
public:
    void SetState(bool selected) override {
        // The base class goes first, since the two lines below copy the resulting state to the
        // toggle.
        TabButton::SetState(selected);
        object().Need<Toggle>().setInteractable(enabled());
        object().Need<Toggle>().setOn(isSelected());
    }
};

// Keeps the length of the rows constant, whatever the width of the screen.
class RowList : public DynamicScrollView {
public:
    float rowLength = RowHeight;

    void FrameStep() override {
        const CanvasRect& rows = *scrollView()->content;
        // The size is set as a factor of the view's breadth, so a fixed length has to be divided
        // by that breadth: 90 across a width of 600 gives 0.15. The lower limit of 1 prevents a
        // division by zero while the content has no size yet. It is worked out again in each frame
        // because the breadth can change.
        itemSizeFactor = rowLength / Math::Max(vertical ? rows.width() : rows.height(), 1.0f);
        DynamicScrollView::FrameStep();
        // Comes after the base step, so that rows which that step adds are flipped in the same
        // frame. Vertical lists run from top to bottom in any language and need no mirroring.
        if (!vertical) FollowReading(rows.object());
    }

private:
    // Where the language is read from right to left, the whole view is mirrored, and each row mirrored back. So scroll
    // position 0 is always the start.
    static void FollowReading(Object& rows) {
        // The two flips cancel out for what is inside a row: -1 times -1 is 1, so texts stay
        // readable while the order of the rows is reversed.
        const Vector3 scale(ReadsBackwards(rows) ? -1 : 1, 1, 1);
        const auto flip = [&](Object& object) {
            // Runs in each frame for each row, so the scale is only written when it differs.
            if (object.place().localScale() != scale) object.place().setLocalScale(scale);
        };
        flip(*rows.parent());
        for (Object* row : rows.children()) flip(*row);
    }
};

// Makes the grid as high as its cells need, or the cells as high as the grid.
class Grid : public TwoWay<GridGroup> {
public:
    int columns = 0; // that share the grid's width; 0: the cells keep theirs
    bool keepsHeight = false;

    // Cell sizes must be set before the base class measures, since it derives the grid's wishes
    // from them. The height of the grid can only follow afterwards, from the wish just measured.
    void Measure(Axis axis) override {
        if (axis == Axis::Horizontal && columns > 0) ShareWidth();
        // Each cell gets the full height, with no padding taken off, so this suits a single row
        // without vertical padding.
        if (axis == Axis::Vertical && keepsHeight) setCellSize({cellSize().x, rect().height()});
        GridGroup::Measure(axis);
        if (axis == Axis::Vertical && !keepsHeight) rect().setAnchoredSize({0, wish(axis).preferred});
    }

private:
    // A row of n cells has only n - 1 gaps, so one more gap is added to the width and then one is
    // taken off each cell. With a width of 620, no padding, gaps of 20 and 2 columns, the room is
    // 640 and a cell is 640 / 2 - 20 = 300 wide; 300 + 20 + 300 fills the 620 again.
    void ShareWidth() {
        const auto count = static_cast<float>(columns);
        const float room = rect().width() - static_cast<float>(padding().sum(Axis::Horizontal)) + spacing().x;
        setCellSize({room / count - spacing().x, cellSize().y});
    }
};

// What scrolling grids and shelves have in common. The caller still has to set the cell size or
// the number of columns.
Grid& MakeGrid(Object& cells) {
    auto& grid = cells.Add<Grid>();
    grid.setSpacing({Gap, Gap});
    grid.setChildAlignment(Alignment::UpperCenter);
    Mirror::Add(cells, Mirror::Of::Group);
    return grid;
}

void Closes(Button& button, DialogResult result) { button.object().Add<DialogButton>().result = result; }

// Used for the hint panel and for the box of each step, so both have the same size and only the
// edge differs. At the top, the hint covers 8 to 128 units from the edge.
Spot HintSpot(Edge edge) {
    return {Middle(HintWidth), edge == Edge::Top ? Top(HintInset, HintHeight) : Bottom(HintInset, HintHeight)};
}

} // namespace

// ---- Texts ----

void Detail::ShowKey(Object& widget, const Key& key) {
    LocalizedText& text = AddKey(*Ref(widget.FindBelow<Label>(true)), key.name);
    text.dictionaryIndex = key.dictionary;
    // The dictionary is set only after the text component was added. One that is already running
    // may have looked its key up in the default dictionary, so it has to look again.
    if (text.running()) text.UpdateText();
}

Label& AddText(Object& parent, const Spot& spot, const Key& key, const TextLook& look) {
    return Keyed(AddLabel(parent, spot, "", look), key);
}

Button& AddTextButton(Object& parent, std::string name, const Spot& spot, Tone tone, const Key& key) {
    return Keyed(AddButton(parent, std::move(name), spot, tone, ""), key);
}

Label& AddPlayerText(Object& parent, std::string name, const Spot& spot, const TextLook& look) {
    Label& label = AddLabel(parent, spot, "", look);
    label.object().name = std::move(name);
    label.setTags(false);
    // A text on one line may shrink down to this size to fit its spot. One that wraps can use more
    // lines instead.
    if (!look.wraps) label.setMinFontSize(SmallestOwnSize);
    return label;
}

// Both keys are looked up in the dictionary of `text`; that of `title` is ignored, so the two must
// be in the same one.
void AddHelp(Object& parent, std::string name, const Spot& spot, const Key& title, const Key& text, Side towards) {
    AddPlate(parent, spot, Plates::Badge(Hue::Quiet));
    Object& box = AddBox(parent, std::move(name), spot);
    box.Add<Image>().setKeepsAspect(true);
    MakeTappable(box);
    auto& help = box.Add<Game::InfoButton>();
    help.questionIcon = Pictures::Icon("Sign/Info");
    help.closeIcon = Pictures::Icon("Sign/Close");
    help.popupPrefab = &Templates::at("Menus/Info popup");
    // The pivot is the corner of the popup that stays in place, so it is opposite to the side
    // towards which the popup extends: with the upper right corner held, it grows to the left and
    // down.
    help.pivot = towards == Side::Start ? Alignment::UpperRight
                 : towards == Side::End ? Alignment::UpperLeft
                                        : Alignment::UpperCenter;
    help.dictionaryIndex = text.dictionary;
    help.titleKey = title.name;
    help.descKey = text.name;
}

// ---- Menus, pages and dialogs ----

Object& Detail::MakeMenuCanvas(const char* name) {
    Object& canvas = MakeCanvas(name).object();
    canvas.Add<LocalizationResolutionCheck>();
    return canvas;
}

// The root is switched off before AddBareScreen adds the page's class to it, so the page doesn't
// come to life until the menu shows it.
Object& Detail::AddRoot(MenuManager& menu, std::string name, bool fades) {
    Object& root = AddBox(menu.object(), std::move(name));
    root.setActive(false);
    if (fades) {
        AddFading(root);
    } else {
        root.Add<CanvasGroup>();
    }
    return root;
}

// Must run before a dialog is dressed and before an Opener is used, as both go through `menu`.
// Screens without InOutDelays are left without a delay.
void Detail::Join(BasePage& page, MenuManager& menu) {
    page.menu = &menu;
    if (auto* delays = dynamic_cast<InOutDelays*>(&page)) delays->inDelay = delays->outDelay = InOutDelay;
}

Object& Detail::Dress(MenuPage& page) {
    page.visibleOnTop = true;
    if (auto* fading = dynamic_cast<Game::FadePage*>(&page)) {
        // Only pages that fade stay on screen after they were left, so only these need to stop
        // reacting to taps.
        fading->out.Wire(&page.object().Add<RestsWhenLeaving>(), &RestsWhenLeaving::Rest);
    }
    return AddPage(page.object(), "Page").body;
}

// Expects that Join has already set `dialog.menu`.
Object& Detail::Dress(Dialog& dialog, const DialogLook& look) {
    const DialogParts parts = AddDialog(dialog.object(), "Shade", "", look.bodyHeight, look.width);
    if (dialog.menu->dialogBlockScreen) {
        // The first image below the root is the shade. It is made lighter here because it would
        // otherwise add up with the block screen and become too dark.
        Ref(parts.root.FindBelow<Image>(true))->setColor(Hue::Ink.withAlpha(ShadeOnBlockScreen));
    }
    // With a fixed title, `dialog.title` isn't set, so the dialog has no label through which it
    // could replace the localized text.
    if (look.title.name.empty()) {
        dialog.title = &parts.title;
    } else {
        Keyed(parts.title, look.title);
    }
    dialog.backResult = look.leaving;
    // The closing button gives the same result as the back key, so callers needn't tell the two
    // apart. With None the button is still built, but hidden.
    Closes(parts.close, look.leaving);
    parts.close.object().setActive(look.leaving != DialogResult::None);
    return parts.body;
}

Object& AddHead(MenuPage& page, const Key& title) {
    Object& bar = AddTopBar(page.object());
    AddMainBackButton(bar, {Start(0, BackWidth), Middle(SmallButton)}, *page.menu);
    AddText(bar, {Start(BackWidth + PanelPadding, TitleWidth)}, title,
            {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
    // Begins where the title ends, at 76 + 352 = 428 plus the padding, so widgets put into it
    // can't overlap a long title.
    return AddBox(bar, "Rest", {Between(BackWidth + PanelPadding + TitleWidth, 0)});
}

// Each call adds another Opener, so a button that is passed twice opens both pages.
Button& Opens(Button& button, BasePage& page) {
    auto& opener = button.object().Add<Opener>();
    opener.page = &page;
    button.clicked.Wire(&opener, &Opener::Open);
    return button;
}

// The body must already be inside a dialog, which is found by searching upwards. Several answers
// share the width equally, in the order given, while a single one is centred with a fixed width.
void AddAnswers(Object& body, const std::vector<Answer>& answers) {
    Dialog& dialog = *Ref(body.FindAbove<Dialog>());
    const int count = static_cast<int>(answers.size());
    for (int i = 0; i < count; ++i) {
        const auto& [result, key, tone] = answers[static_cast<size_t>(i)];
        const Spot spot{count == 1 ? Middle(LoneAnswerWidth) : Share(i, count), Bottom(0, MediumButton)};
        Button& button = AddTextButton(body, key, spot, tone, Key{key});
        Closes(button, result);
        if (result == DialogResult::Yes) button.object().Add<Costly>();
        // The dialog gets the label along with the result, so it can find the text of a button by
        // its answer.
        dialog.buttons.push_back({result, button.object().FindBelow<Label>(true)});
    }
}

// Needs at least one answer, or `at(0)` throws. With {No, Yes}, the back key and the closing
// button both give No, so the harmless answer belongs first. The title is left to ShowDialog,
// since no key is given.
Dialog& AddQuestion(MenuManager& menu, std::string name, const std::vector<Answer>& answers, DialogWidth width) {
    auto [dialog, body] = AddMenuDialog(menu, std::move(name), {.width = width, .leaving = answers.at(0).result});
    // Ends above the row of buttons, so a long message doesn't run behind them.
    dialog.message = &AddLabel(body, {{}, Between(0, MediumButton + Gap)}, "", {.wraps = true});
    dialog.message->object().name = "Message";
    AddAnswers(body, answers);
    return dialog;
}

// ---- Tabs and lists ----

TabPanel& AddTabPanel(Object& parent, const Spot& spot, const std::vector<Key>& titles) {
    Object& box = AddBox(parent, "Tab panel", spot);
    box.setActive(false); // inactive until all tabs are added
    auto& panel = box.Add<TabPanel>();
    std::vector<TabTitle> names;
    for (const Key& title : titles) names.push_back({title.name, ""});
    for (Toggle* toggle : AddTabs(box, {{}, Top(0, SmallButton)}, names)) {
        // The number of tabs added so far is also the index of the current one. Title, button and
        // box must share this index, so both lists grow by one in each round.
        const Key& title = titles[panel.tabs.size()];
        auto& button = Keyed(*toggle, title).object().Add<ToggleTab>();
        button.tabIndex = static_cast<int>(panel.tabs.size());
        panel.buttons.emplace_back(&button);
        panel.tabs.emplace_back(&AddBox(box, title.name + " tab", {{}, Between(SmallButton + Gap, 0)}));
    }
    box.setActive(true);
    return panel;
}

// The view copies `row` for its entries, so the caller has to fill the returned row with widgets
// but never adds entries to the list itself.
List AddList(Object& parent, std::string name, const Spot& spot, float rowLength, Axis axis) {
    Object& box = AddBox(parent, std::move(name), spot);
    MakeScroll(box, axis);
    Object& row = AddPattern(box, "Row");
    auto& view = box.Add<RowList>();
    view.vertical = axis == Axis::Vertical;
    view.padding = ListPadding;
    view.spacing = static_cast<int>(Gap);
    view.rowLength = rowLength;
    view.itemPrefab = &row;
    if (view.vertical) AddRow(row, "Plate", {});
    return {view, row};
}

// Returns the content of the scroll view. Its Grid sets the content's height from the cells, and
// this decides how far the player can scroll.
Object& AddGrid(Object& parent, std::string name, const Spot& spot, const Vector2& cellSize) {
    Object& cells = MakeScroll(AddBox(parent, std::move(name), spot), Axis::Vertical);
    Grid& grid = MakeGrid(cells);
    grid.setCellSize(cellSize);
    grid.setPadding(ListPadding);
    return cells;
}

Object& AddColumns(Object& parent, std::string name, const Spot& spot, int count, float rowHeight) {
    // The width of 0 is a placeholder, which ShareWidth replaces at the first horizontal
    // measurement.
    Object& cells = AddGrid(parent, std::move(name), spot, {0, rowHeight});
    cells.Need<Grid>().columns = count;
    return cells;
}

// The Grid is on the box itself and not in a scroll view, so the spot determines the height and
// the cells adapt to it.
Object& AddShelf(Object& parent, std::string name, const Spot& spot, int count) {
    Object& cells = AddBox(parent, std::move(name), spot);
    Grid& grid = MakeGrid(cells);
    grid.columns = count;
    grid.keepsHeight = true;
    return cells;
}

Object& AddPattern(Object& parent, std::string name) {
    Object& drawer = AddBox(parent, "Patterns");
    drawer.setActive(false);
    return AddBox(drawer, std::move(name));
}

// ---- Tutorials ----

Object& Detail::MakeTutorialCanvas(const char* name) {
    Canvas& canvas = MakeCanvas(name);
    canvas.order = 1;
    return canvas.object();
}

// The spotlight is added before the hint, so the hint is drawn over the darkened area and stays
// readable.
void Detail::Dress(Tutorial& tutorial) {
    tutorial.mask = &AddBox(tutorial.object(), "Spotlight").Add<RectMask>([](RectMask& mask) {
        mask.rectAreaPrefab = &Templates::at("Menus/Spotlight");
        mask.maskColor = Hue::Ink;
    });
    Object& hint = AddBox(AddWithinMargins(tutorial.object(), "Frame", {}), "Hint", HintSpot(Edge::Bottom));
    hint.setActive(false);
    AddPlate(hint, {}, Plates::Flat(16), Hue::Night); // opaque, since the panel is partly transparent
    AddPlate(hint, {}, Plates::Panel(Hue::Panel, Hue::Chosen));
    Entrance::Add(hint, Entrance::Kind::Grow);
    AddSignal(hint, "Window");
    hint.Add<TutorialInfoPanel>().texts = {&AddLabel(hint, Inset(PanelPadding), "", {.wraps = true})};
}

// Shows nothing itself: the box only marks where the hint goes during this step, and Join copies
// its place.
Object& Detail::AddStepBox(Tutorial& tutorial, Edge textAt) {
    return AddBox(tutorial.object(), "Step", HintSpot(textAt));
}

// The steps run in the order of these calls. The hint panel is still inactive here, so the search
// has to include inactive objects.
void Detail::Join(TutorialPage& step, Tutorial& tutorial, const Key& text) {
    step.maskAlpha = SpotlightShade;
    step.info = tutorial.object().FindBelow<TutorialInfoPanel>(true);
    step.infoTD.CopyFrom(step.object().Need<CanvasRect>());
    step.texts = {{text.name, text.dictionary}};
    tutorial.pages.emplace_back(&step);
}

// The badge is looked up once, when the step is added, so the target must be complete by then.
void AddStep(Tutorial& tutorial, Object& target, const Key& text, Edge textAt) {
    auto& step = AddStepOf<TutorialPage>(tutorial, text, textAt);
    step.targetButton = target.Find<Button>();
    // Around a badge on the target's corner. Without one it stays narrow, or it would cut the badge of a neighbour.
    const float margin = target.FindNamed("Badge") ? BadgeOverhang : 0;
    // As a child of the target, the box moves and resizes with it. The negative inset extends it
    // beyond the target's edges on all sides.
    step.targetMask = &AddBox(target, "Spotlight", Inset(-margin)).Need<CanvasRect>();
}

} // namespace Olvex::Content::Menus
