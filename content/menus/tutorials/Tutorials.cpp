#include "content/menus/tutorials/Tutorials.h"

#include "content/menus/upgrades/TaskPanels.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/tutorial/RectMask.h"
#include "game/menus/account/ChangeNameDialog.h"
#include "game/menus/account/InvitationDialogs.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/menus/tutorials/MainTutorial.h"
#include "game/menus/tutorials/MenuTutorials.h"
#include "game/menus/tutorials/UnitCatImage.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/weapons/MyWeaponsPage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Tutorial;

namespace Olvex::Content::Menus {

namespace {

constexpr float PageChange = 0.6f; // seconds between two steps
constexpr float RestTime = 0.6f;   // seconds

// Keeps the spotlight on a target that moves. While the target can't be used, because a dialog is in front of it, the
// tutorial is hidden: its shade would cover the dialog, and the player couldn't go on.
class Guide : public Component {
public:
    Ref<Tutorial> tutorial;
    Ref<Object> shield; // catches all taps between two steps

    void LateStep() override {
        const Framework::TutorialPage* step = tutorial->currentPage();
        shield->setActive(tutorial->isRunning() && !step);
        const Button* target = step ? step->targetButton.get() : nullptr;
        const bool makesWay = target && !(target->object().activeInTree() && target->usable());
        auto& group = object().Need<CanvasGroup>();
        group.setAlpha(makesWay ? 0 : 1);
        group.catchesTouches = !makesWay;
        if (step && step->targetMask && !makesWay) tutorial->mask->Mask(step->targetMask.get());
    }
};

// A step whose text stands where the step's own box is, which turns with the reading direction.
class StepInItsBox : public Framework::TutorialPage {
public:
    void OnShow() override {
        infoTD.CopyFrom(object().Need<CanvasRect>());
        TutorialPage::OnShow();
    }
};

// Activates an object when the main page has been open for a moment. A tutorial counts as seen as soon as it starts, so
// it must not start while the player is only passing through this page.
class OnceAtRest : public Component {
public:
    Ref<Object> waiting;

    void Enabled() override { rest_.Begin(RestTime); }
    void FrameStep() override {
        const GameMainMenu& menu = *GameMainMenu::instance();
        if (!menu.isAtRestOn(menu.startPage.get())) return rest_.Begin(RestTime);
        if (!rest_.isOver()) return;
        waiting->setActive(true);
        setEnabled(false);
    }

private:
    Framework::TimeWatch rest_;
};

Object& Below(const Component& screen, std::string_view name) { return *Ref(screen.object().FindNamed(name)); }

template <class Kind>
Kind& AddTutorial(MainTutorial& manager, int id, const char* name, Framework::MenuPage* startPage) {
    Kind& tutorial = MakeTutorial<Kind>(name);
    tutorial.tutorialId = id;
    tutorial.startPage = startPage;
    tutorial.interval = PageChange;

    Object& canvas = tutorial.object();
    canvas.setParent(&manager.object());
    canvas.Add<CanvasGroup>();
    auto& guide = canvas.Add<Guide>();
    guide.tutorial = &tutorial;
    guide.shield = &AddBox(canvas, "Shield");
    CatchTouches(*guide.shield);
    guide.shield->setActive(false);
    return tutorial;
}

// Three steps: the new items, the shop's button, and the way back. The keys of their texts are `texts` with 1, 2 and 3.
// `besideBuy` is a place for the second text where it hides neither the item nor the button.
void LeadToPurchase(FirstPurchase& tutorial, const Home& home, const Framework::MenuPage& shop,
                    const std::string& texts, const Span& besideBuy) {
    tutorial.dialog = home.page.rankUp;
    // Beside the new items, so that the new rank stays in view.
    auto& item = AddBox(tutorial.object(), "Step", {Middle(400, 416), Middle(150, 150)}).Add<InfoTutorialPage>();
    Detail::Join(item, tutorial, Key{texts + "1"});
    auto& buy = AddBox(tutorial.object(), "Step", {besideBuy, Bottom(Margin, 120)}).Add<StepInItsBox>();
    Detail::Join(buy, tutorial, Key{texts + "2"});
    buy.targetMask = &Below(shop, "Buy").Need<CanvasRect>();
    buy.targetButton = buy.targetMask->Find<Button>();
    AddStep(tutorial, Below(shop, "Back"), Key{texts + "3"});
}

template <class Dialog>
void LeadToDialog(Tutorial& tutorial, const Home& home, const Key& text) {
    AddStepOf<ShowDialogPage>(tutorial, text, Edge::Top).dialog = home.menu.object().FindBelow<Dialog>(true);
}

// ---- The categories of units ----

UnitCatImage& AddCategory(Object& parent, const Spot& spot, UnitCategory category) {
    constexpr float PictureHeight = 170;
    const std::string name(UnitCategoryNames[static_cast<size_t>(category)]);
    Object& well = AddWell(parent, spot);
    ItemCard& card = AddItemCard(well, name, {Inside(8), Top(8, PictureHeight + 34)},
                                 UnitLook(category, Pictures::Icon("Transparent"), ""));
    card.button->setInteractable(false);
    Keyed(*card.title, Key{name});
    constexpr float Words = PictureHeight + 50;
    AddText(well, {Inside(8), Top(Words, 84)}, Key{name + "Desc1"}, {.wraps = true});
    AddText(well, {Inside(8), Between(Words + 88, 6)}, Key{name + "Desc2"}, {.color = Hue::Muted, .wraps = true});

    card.photograph->object().Add<Framework::Fading>();
    auto& picture = card.photograph->object().Add<UnitCatImage>();
    picture.type = category;
    return picture;
}

void ExplainCategories(Tutorial& tutorial) {
    using enum UnitCategory;
    Object& screen = AddBox(tutorial.object(), "Categories");
    screen.setActive(false);
    Entrance::Add(screen, Entrance::Kind::Fade);
    AddPlate(screen, {}, Plates::Solid(), Hue::Ink.withAlpha(0.8f)).catchesTouches = true;
    Object& panel = AddPanel(screen, "Panel", {Middle(1180), Middle(672)});
    AddText(panel, {Inside(), Top(Gap, 48)}, Key{"AUCategories"}, {.style = TextStyle::Title, .outlined = true});
    AddText(panel, {Inside(), Top(62, 64)}, Key{"AUCatDesc"}, {.wraps = true});

    auto& pictures = screen.Add<UnitCatImageAnimation>();
    for (const UnitCategory category : {Defender, Rusher, Shooter, Explosive}) {
        const Spot spot{Share(static_cast<int>(pictures.images.size()), 4, PanelPadding), Between(134, 100)};
        pictures.images.emplace_back(&AddCategory(panel, spot, category));
    }

    auto& step = AddBox(tutorial.object(), "Step").Add<UnitCategoriesPage>();
    step.dialog = &screen;
    step.targetButton =
        &AddTextButton(panel, "Continue", {Middle(300), Bottom(PanelPadding, MediumButton)}, Tone::Go, Key{"Continue"});
    tutorial.pages.emplace_back(&step);
}

// The tutorials are checked when an item of a new rank appears, and once on the main page.
void AskForTutorials(Home& home, MainTutorial& manager) {
    home.page.rankUp->rewardItemPrefab->Add<CheckTutorialsOnStart>().tutorials = &manager;

    Object& check = AddBox(home.page.object(), "Tutorial check");
    check.setActive(false);
    check.Add<CheckTutorialsOnStart>().tutorials = &manager;
    home.page.object().Add<OnceAtRest>().waiting = &check;
}

} // namespace

void AddTutorials(Home& home) {
    auto& manager = Object::Make("Tutorials").Add<MainTutorial>();
    AskForTutorials(home, manager);

    LeadToPurchase(AddTutorial<BuyFirstGrenade>(manager, 1, "First grenade", nullptr), home, *home.menu.weapons,
                   "Tut_BuyFirstGrenade", End(0, ItemPanelWidth));
    LeadToPurchase(AddTutorial<BuyFirstUnit>(manager, 2, "First unit", nullptr), home, *home.menu.units,
                   "Tut_BuyFirstUnit", Between(ItemListWidth + Gap, ItemPanelWidth + Gap));

    LeadToDialog<ChangeNameDialog>(AddTutorial<ChangeName>(manager, 3, "Own name", &home.page), home,
                                   Key{"Tut_ChangeName"});
    LeadToDialog<GetInvitationCodeDialog>(AddTutorial<GetInvitationCode>(manager, 4, "Invitation", &home.page), home,
                                          Key{"Tut_InvitationCode"});

    ExplainCategories(AddTutorial<UnitCategories>(manager, 5, "Unit categories", &home.page));

    Tutorial& looks = AddTutorial<Customization>(manager, 6, "Own look", &home.page);
    AddStep(looks, Below(home.page, "Soldiers"), Key{"Tut_OpenSoldiers"}, Edge::Top);
    AddStepOf<InfoTutorialPage>(looks, Key{"Tut_Customization"});

    Tutorial& army = AddTutorial<SelectActiveUnits>(manager, 7, "Own army", &home.page);
    AddStep(army, Below(home.page, "Units"), Key{"Tut_OpenUnits"}, Edge::Top);
    AddStep(army, Below(*home.menu.units, "Active units"), Key{"Tut_SelectAcUnits"}, Edge::Top);
}

} // namespace Olvex::Content::Menus
