/*
 * Builds the way to a ranked battle: a button with a dialog to choose the map, and the page that
 * searches for an opponent. The page shows the player and the opponent as two cards, with the
 * count-down between them and the start button below. FindOpponentPage gets references to the
 * pieces, and Details adds what it reads back from them on each frame. When the finder reports an
 * opponent, Details::Show fills in his rank and power. AddOpponentSearch creates the page and
 * Details first, since the helpers fill in the fields of both.
 */
#include "content/menus/search/Search.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Standing.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Signals.h"
#include "engine/time/Time.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "game/app/FeatureObjects.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/search/SelectLocation.h"
#include "game/state/BootcampState.h"
#include "game/state/player/UserData.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/ServerConnectErrorDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

// ---- The location ----

constexpr Vector2 MapCell{174, 138};

// Dresses the pattern for a map's card. Later pieces are drawn over earlier ones, so the order
// matters: picture, lock, foot with the name, frame, and the border of the chosen card on top.
SceneItem& DressMapCard(Object& card) {
    constexpr float foot = 36;
    // Shared by the picture and the lock's shade, so a locked map is darkened but its name stays
    // readable. In a cell of 174 by 138 this leaves 166 by 98.
    constexpr Spot above{Inside(4), Between(4, foot)};
    auto& item = card.Add<SceneItem>();
    MakeTappable(card).clicked.Wire(&item, &SceneItem::Click);

    AddPlate(card, {}, Plates::Card(Hue::Plain));
    item.icon = &AddPicture(card, above, Pictures::Icon("Transparent"));
    item.lock = &AddBox(card, "Lock", above);
    AddPlate(*item.lock, {}, Plates::Solid(), Hue::Ink.withAlpha(0.65f));
    AddPicture(*item.lock, {{}, Middle(48)}, Pictures::Icon("Value/Locked"));
    AddPlate(card, {{}, Bottom(0, foot)}, Plates::Foot(12), Hue::Ink.withAlpha(0.9f));
    item.name = &AddLabel(card, {Inside(6), Bottom(2, foot - 2)}, "");
    AddPlate(card, Inset(1), Plates::Frame(11, 3), Hue::Line);
    item.selectedBorder = &AddBox(card, "Chosen");
    // A faint, broad frame reaches 2 beyond the card, and a solid one lies just inside its edge,
    // so the choice shows against dark and bright pictures.
    AddPlate(*item.selectedBorder, Inset(-2), Plates::Frame(13, 8), Hue::Chosen.withAlpha(0.35f));
    AddPlate(*item.selectedBorder, Inset(1), Plates::Frame(11, 4), Hue::Chosen);
    return item;
}

SelectLocationDialog& AddLocationDialog(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<SelectLocationDialog>(
        menu, "Locations", {.title = {"SelectLocation"}, .bodyHeight = 304, .width = DialogWidth::Wide});
    dialog.content = &AddGrid(body, "Maps", {}, MapCell);
    // The pattern is put beside the grid and not into it, so it takes up no cell.
    dialog.prefab = &DressMapCard(AddPattern(body, "Map"));
    return dialog;
}

// ---- The search ----

constexpr float CardWidth = 340, CardHeight = 442, PortraitSize = 290;
// Search.h states this height for the "Deck" box, so the two must change together. The duel above
// keeps clear of it by the same value.
constexpr float FootHeight = 150;
// Portrait, name and power are measured from the card's top, the status from its bottom. With a
// height of 442 the status starts at 442 - 6 - 58 = 378, right where the power ends, so a lower
// card would push it into the power.
constexpr Spot PortraitSpot{Middle(PortraitSize), Top(PanelPadding, PortraitSize)};
constexpr Spot NameSpot{Inside(), Top(312, 38)};
constexpr Spot RankSpot{Start(PanelPadding + 2, 68), Top(PanelPadding - 4, 68)};
constexpr Spot PowerSpot{Inside(), Top(348, 32)};
constexpr Spot StatusSpot{Inside(8), Bottom(6, 58)};
constexpr TextLook CommanderLook{.style = TextStyle::Button};
constexpr TextLook StatusLook{.color = Hue::Muted, .wraps = true};

// Moves a magnifying glass in a circle.
class Circling : public Component {
public:
    void FrameStep() override {
        constexpr float radius = 46, turnsASecond = 0.6f;
        // Real time keeps the glass moving at the same pace at any frame rate: 216 degrees a
        // second, or 3.6 in a frame of 1/60 s. The remainder keeps the angle below 360, so it
        // loses no precision during a long search.
        angle_ = std::fmod(angle_ + turnsASecond * 360 * Time::realFrameTime(), 360.0f);
        // Turns the offset and not the picture, so the glass stays upright on its way round.
        place().setLocalPosition(Quaternion::Euler(0, 0, -angle_) * Vector3(radius, 0, 0));
    }

private:
    float angle_ = 0;
};

// Shows the opponent's rank and power only while his name is known, and the line with the cost only while there is one.
class Details : public Component {
public:
    // Filled in by AddOpponentSearch, AddOpponentCard and AddExitDialog. LateStep uses these
    // without a test, so they must be set before the first frame.
    Ref<FindOpponentPage> page;
    Ref<Object> standing;
    Ref<RankIcon> rank;
    Ref<Label> power;
    Ref<Object> costLine;

    // Writes the figures even while they are hidden. LateStep alone decides when they are seen.
    void Show(const std::shared_ptr<UserData>& opponent) {
        rank->setRank(opponent->rank());
        power->setText(Framework::Format::ConvertPrice(opponent->allPower()));
    }
    void LateStep() override {
        standing->setActive(page->opponentName->object().active());
        // Tests the text and not whether the label is active, because the label lies inside the
        // line that is switched here and would be hidden along with it.
        costLine->setActive(!page->cost->text().empty());
    }
};

void AddOwnCard(Object& card, FindOpponentPage& page) {
    page.playerIcon = &AddSoldierPortrait(card, PortraitSpot, IconPose::Big);
    AddOwnRankIcon(card, RankSpot);
    AddOwnName(card, NameSpot, CommanderLook);
    AddOwnPower(card, PowerSpot);
    page.playerStatus = &AddLabel(card, StatusSpot, "", StatusLook);
    page.playerStatus->object().name = "Own status";
}

void AddOpponentCard(Object& card, FindOpponentPage& page, Details& details) {
    page.opponentIcon = &AddSoldierPortrait(card, PortraitSpot, IconPose::Big, Hue::Danger);
    Entrance::Add(page.opponentIcon->object(), Entrance::Kind::Grow);
    // This box shares its spot with the opponent's portrait, as the candidate's name does with the
    // final name below. The page gets both of each pair, for the time before and after the find.
    Object& portrait = AddBox(card, "Search", PortraitSpot);
    page.questionMark = &AddPicture(portrait, {Middle(170), Middle(170)}, Pictures::Icon("Sign/Unknown")).object();
    // The glass circles around the portrait's middle and reaches 46 + 60 = 106 from it, within the
    // portrait's 145.
    page.inAnimation = &AddPicture(portrait, {Middle(120), Middle(120)}, Pictures::Icon("Page/Search")).object();
    page.inAnimation->Add<Circling>();

    page.nameCandidate = &AddPlayerText(card, "Candidate", NameSpot, {TextStyle::Button, Hue::Muted});
    page.opponentName = &AddPlayerText(card, "Opponent's name", NameSpot, CommanderLook);
    page.opponentStatus = &AddLabel(card, StatusSpot, "", StatusLook);
    page.opponentStatus->object().name = "Status";

    details.standing = &AddBox(card, "Standing");
    details.rank = &AddIconOf<RankIcon>(*details.standing, RankSpot);
    details.power =
        &AddValue(*details.standing, PowerSpot, Pictures::Icon("Value/Power"), "", {TextStyle::Value, Hue::Power});
}

void AddCountDown(Object& middle, FindOpponentPage& page) {
    Object& box = *(page.timerObject = &AddBox(middle, "Count-down", {Middle(300), Bottom(0, 240)}));
    Entrance::Add(box, Entrance::Kind::Grow);
    AddText(box, {{}, Top(0, 32)}, Key{"BattleBeginsIn"}, {.color = Hue::Muted});
    constexpr Spot dial{Middle(136), Top(40, 136)};
    AddPicture(box, dial, Plates::Disc()).setColor(Hue::Ink.withAlpha(0.7f));
    AddPicture(box, dial, Plates::Ring()).setColor(Hue::Raised);
    // The green ring lies exactly over the dull one, which shows through wherever the timer leaves
    // the green unfilled.
    Image& ring = AddPicture(box, dial, Plates::Ring());
    ring.setColor(Hue::Go);
    ring.setKind(Image::Kind::Filled);
    ring.setFillMethod(Image::FillMethod::Radial);
    ring.setFillOrigin(Image::FillOrigin::Top);
    page.imageTimer = &ring.object().Add<Framework::ImageFillTimer>();
    page.timer = &AddTextOf<TimerText>(box, dial, {.style = TextStyle::Hero});
    page.timer->justNumber = true;
    page.timer->last4Seconds = Sounds::Of("Menu/Countdown");
    AddMedalStakes(box, {{}, Bottom(0, 48)});
}

void AddStartButton(Object& body, FindOpponentPage& page) {
    // The fading is on a box around the button, so that it takes in the whole button with its
    // text.
    Object& box = AddBox(body, "Way in", {End(0, 300), Bottom(0, BattleButtonHeight)});
    AddFading(box);
    page.startButton = &box.Need<Framework::Fading>();
    Keyed(AddButton(box, "Start", {}, Tone::Go, "", TextStyle::Hero), Key{"Ready"})
        .clicked.Wire(&page, &FindOpponentPage::StartBattle);
}

// The cost starts without a text, so Details keeps its line hidden, icon and caption included,
// until the cost is given one.
void AddExitDialog(GameMainMenu& menu, FindOpponentPage& page, Details& details) {
    auto [dialog, body] = AddMenuDialog(menu, "Leave the search",
                                        {.title = {"ExitingBattle"}, .bodyHeight = 240, .leaving = DialogResult::No});
    AddText(body, {{}, Top(0, 110)}, Key{"ExitBattleMSG"}, {.wraps = true});
    Object& line = *(details.costLine = &AddLine(body, {{}, Top(112, 40)}));
    AddToLine(line, Pictures::Icon("Value/WinStreak"), 34);
    Keyed(AddToLine(line, "", ValueLook), Key{"WinStreak"});
    page.cost = &AddToLine(line, "", {TextStyle::Value, Hue::TooDear});
    page.cost->object().name = "Cost";
    AddAnswers(body, {{DialogResult::Yes, "Yes", Tone::Danger}, {DialogResult::No, "No", Tone::Go}});
    page.exitingDialog = &dialog;
}

} // namespace

void AddLocationChoice(Home& home) {
    Button& button = AddBareButton(home.column, "Location", LocationSpot, Tone::Quiet);
    // Hidden in the boot camp, which has no choice of maps.
    button.object().Add<BootcampDisableObject>().maxBootCamp = static_cast<int>(BootcampState::Camp3);
    auto& choice = button.object().Add<SelectLocationButton>();
    button.clicked.Wire(&choice, &SelectLocationButton::Click);
    choice.dialog = &AddLocationDialog(home.menu);

    Object& face = FaceOf(button);
    Object& view = AddWell(face, {Start(Gap, 80), Middle(45, 1)});
    AddPicture(view, Inset(4), Pictures::Icon("Map/0")); // visible for a random map, which has no picture
    // Added after the picture for a random map, so that a chosen map's picture covers it.
    choice.icon = &AddPicture(view, {}, Pictures::Icon("Transparent"));
    choice.location = &AddLabel(face, {Between(100, Gap)}, "", TextOn(Tone::Quiet, TextStyle::Value));
}

void AddOpponentSearch(Home& home) {
    auto [page, body] = AddMenuPage<FindOpponentPage>(home.menu, "Search page");
    AddHead(page, Key{"FindOpponent"});
    // Made without a parent, so it isn't switched off together with the page.
    page.finder = &Object::Make("Opponent finder").Add<OpponentFinder>();
    page.oppClip = Sounds::Of("Menu/Search");
    page.findOpClip = Sounds::Of("Menu/Found");
    // Reads the pointer right here, so the menu's error dialog must be set before the search is
    // added.
    page.allowHides = {home.menu.serverConnectError.get()};
    home.menu.findOpponent = &page;
    home.menu.topBar->findOpponent = &page;
    home.page.battlePage = &page;

    // Details sits on the body and not on the parts it hides, since a component on a hidden object
    // would get no more steps to show it again.
    auto& details = body.Add<Details>();
    details.page = &page;
    page.finder->opponentFound.Wire(&details, &Details::Show);

    // The outer box leaves the foot free, and the duel is centred in what remains. Its 1100 less
    // two cards of 340 leave 420 in the middle, enough for the count-down of 300.
    Object& duel =
        AddBox(AddBox(body, "Above", {{}, Between(0, FootHeight + Gap)}), "Duel", {Middle(1100), Middle(CardHeight)});
    duel.Add<KeepsSides>(); // the player is on the left, as in the battle
    AddRays(duel, {Middle(360), Top(-80, 360)});
    AddText(duel, {Middle(300), Top(60, 80)}, Key{"Versus"},
            {.style = TextStyle::Hero, .color = Hue::Gold, .outlined = true});
    AddOwnCard(AddPanel(duel, "Player", {Start(0, CardWidth)}), page);
    AddOpponentCard(AddPanel(duel, "Opponent", {End(0, CardWidth)}), page, details);
    AddCountDown(duel, page);
    // The 300 is the width of the start button's box in AddStartButton, so a change there must be
    // made here too.
    AddBox(body, "Deck", {Between(0, 300 + Gap), Bottom(0, FootHeight)});
    AddStartButton(body, page);
    AddExitDialog(home.menu, page, details);
}

} // namespace Olvex::Content::Menus
