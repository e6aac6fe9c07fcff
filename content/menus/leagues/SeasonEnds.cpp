/*
 * Builds the four dialogs that tell the player how a season ended and stores each in its field of
 * the main menu. A builder creates its dialog, lays out the widgets and leaves pointers to the
 * changeable ones in the dialog object; their texts start empty, so the results have to be filled
 * in later through those pointers. Three of the dialogs send their button to
 * SeasonRewardDialog::Take, while the league result ends with an ordinary OK answer.
 */
#include "content/menus/leagues/SeasonEnds.h"

#include "content/menus/common/Cheers.h"
#include "content/menus/common/Standing.h"
#include "content/widgets/Signals.h"
#include "game/menus/leagues/SeasonEnds.h"
#include "game/menus/shell/GameMainMenu.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float WellHeight = 76;
// Space kept free at the bottom for the button. Boxes that end with Between(0, FootHeight) stay
// clear of it whatever the height of the body.
constexpr float FootHeight = MediumButton + PanelPadding;
constexpr Spot Foot{Middle(300), Bottom(0, MediumButton)};
constexpr TextLook AmountLook{.style = TextStyle::Title, .outlined = true};

// Returns the icon, not the badge around it, since the dialogs keep a pointer to the icon alone.
// The rays reach a quarter of the badge's size beyond each edge: a badge of 200 by 190 gets rays
// of 300 by 285.
LeagueIcon& AddBadge(Object& parent, const Spot& spot) {
    Object& badge = AddBox(parent, "Badge", spot);
    Entrance::Add(badge, Entrance::Kind::Pop);
    AddRays(badge, {{-0.25f, 1.25f}, {-0.25f, 1.25f}});
    auto& icon = AddIconOf<LeagueIcon>(badge, {});
    icon.high = true;
    return icon;
}

// Gives the button back so that the call can be wrapped around the one that creates it. The
// dialogs that use this set leaving to DialogResult::None and add no answers, which makes this
// button the way out.
Button& TakesReward(Button& button, SeasonRewardDialog& dialog) {
    button.clicked.Wire(&dialog, &SeasonRewardDialog::Take);
    return button;
}

LeagueFinishedDialog& AddLeagueFinished(GameMainMenu& menu) {
    constexpr float BadgeWidth = 230;
    // Leaving gives the same result as the Continue answer below, so the two ways out are treated
    // alike.
    auto [dialog, body] = AddMenuDialog<LeagueFinishedDialog>(
        menu, "League finished", {.bodyHeight = 370, .width = DialogWidth::Wide, .leaving = DialogResult::OK});
    AddSignal(dialog.object(), "Promoted");
    dialog.leagueIcon = &AddBadge(body, {Start(6, BadgeWidth), Top(24, 220)});
    Object& side = AddBox(body, "Side", {Between(BadgeWidth + 2 * Gap, 0), Between(0, FootHeight)});
    dialog.message = &AddLabel(side, {{}, Top(0, 84)}, "", {.style = TextStyle::Value, .wraps = true});
    // Begins at 96, which is 12 below the message of 84. The text under the rewards is placed by
    // the same sum, so both must be changed together.
    Object& rewards = AddBox(side, "Rewards", {{}, Top(96, WellHeight)});
    dialog.bounce = &AddCaptioned(rewards, Share(0, 2), "BattleWB", "Currency/Cash");
    dialog.squadBounce = &AddCaptioned(rewards, Share(1, 2), "SquadPoints", "Value/SquadPoints");
    AddText(side, {{}, Between(96 + WellHeight + Gap, 0)}, Key{"DemoteMessage"}, {.color = Hue::Muted, .wraps = true});
    AddAnswers(body, {{DialogResult::OK, "Continue", Tone::Go}});
    return dialog;
}

LeagueFirstPlaceDialog& AddFirstPlace(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<LeagueFirstPlaceDialog>(
        menu, "First place", {.title = {"YouGotFP"}, .bodyHeight = 390, .leaving = DialogResult::None});
    AddSignal(dialog.object(), "Reward");
    dialog.leagueIcon = &AddBadge(body, {Middle(200), Top(20, 190)});
    dialog.bounce =
        &AddValue(AddWell(body, {Middle(300), Bottom(FootHeight + 6, 60)}), {}, Icon("Currency/Cash"), "", AmountLook);
    TakesReward(AddTextButton(body, "Take", Foot, Tone::Go, Key{"Get"}), dialog);
    AddConfetti(dialog.object());
    return dialog;
}

DivisionFinishedDialog& AddDivisionFinished(GameMainMenu& menu) {
    constexpr float SquadWidth = 300;
    auto [dialog, body] = AddMenuDialog<DivisionFinishedDialog>(
        menu, "Division finished",
        {.title = {"SquadWarFinished"}, .bodyHeight = 400, .width = DialogWidth::Wide, .leaving = DialogResult::None});
    AddSignal(dialog.object(), "Reward");
    Object& squad = AddWell(body, {Start(0, SquadWidth), Between(0, FootHeight)});
    // Centred behind the icon: the rays run from -18 to 172 and the icon from 12 to 144, which
    // puts their middles at 77 and 78.
    AddRays(squad, {Middle(190), Top(-18, 190)}).setColor(Hue::Gold.withAlpha(0.5f));
    dialog.squadIcon = &AddIconOf<SquadIcon>(squad, {Inside(), Top(12, 132)});
    dialog.squadName = &AddPlayerText(squad, "Squad", {Inside(8), Top(148, 34)}, ValueLook);
    dialog.place = &AddLabel(squad, {Inside(8), Top(184, 44)}, "", {.style = TextStyle::Title, .color = Hue::Gold});
    dialog.squadReward = &AddValue(squad, {Inside(8), Bottom(10, 40)}, Icon("Currency/Gold"), "");

    Object& side = AddBox(body, "Side", {Between(SquadWidth + Gap, 0), Between(0, FootHeight)});
    dialog.divisionState = &AddLabel(side, {{}, Top(8, 44)}, "", {.style = TextStyle::Title});
    dialog.division = &AddDivision(side, {{}, Top(60, 64)});
    Object& own = AddBox(side, "Own", {{}, Top(144, WellHeight)});
    dialog.squadPoints = &AddCaptioned(own, Share(0, 2), "SquadPoints", "Value/SquadPoints");
    dialog.playerReward = &AddCaptioned(own, Share(1, 2), "YourReward", "Currency/Gold");
    AddText(side, {{}, Between(144 + WellHeight + Gap, 0)}, Key{"RewardSplitTopTen"},
            {.color = Hue::Muted, .wraps = true});
    Button& button = TakesReward(AddButton(body, "Take", Foot, Tone::Go, ""), dialog);
    // The button is created without words and its label is looked up afterwards, because AddButton
    // returns the button alone. The dialog needs the label to write the caption.
    dialog.buttonText = button.object().FindBelow<Label>(true);
    return dialog;
}

DieHardFinishDialog& AddStreaksFinished(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<DieHardFinishDialog>(menu, "Streaks finished",
                                                             {.bodyHeight = 410, .leaving = DialogResult::None});
    AddSignal(dialog.object(), "Reward");
    // Pictures for the dialog to choose from, not widgets. They are in the order of the places, so
    // index 0 belongs to place 1.
    dialog.placeIcons = {Icon("Place/1"), Icon("Place/2"), Icon("Place/3")};
    dialog.normalIcon = Icon("Value/WinStreak");
    dialog.absIcon = Icon("Achievement/WinRankedPvP");
    Object& medal = AddBox(body, "Medal", {Middle(180), Top(16, 170)});
    Entrance::Add(medal, Entrance::Kind::Pop);
    AddRays(medal, {{-0.3f, 1.3f}, {-0.3f, 1.3f}});
    dialog.placeIcon = &AddPicture(medal, {}, Icon("Transparent"));
    dialog.place = &AddLabel(medal, Inset(36), "", {.style = TextStyle::Hero, .outlined = true});

    Object& record = AddWell(body, {Middle(320), Top(200, 52)});
    dialog.streakIcon = &AddPicture(record, {Start(Gap, 40), Middle(40)}, Icon("Transparent"));
    AddText(record, {Between(62, 84)}, Key{"WinStreak"}, CaptionLook);
    dialog.record = &AddLabel(record, {End(Gap, 70)}, "", {TextStyle::Title, Hue::Go, Side::End});

    // The reward and the text share this spot, so only one of them can be read at a time. Neither
    // is hidden here. The dialog gets the whole reward panel, so it can switch off icon and amount
    // together.
    constexpr Spot outcome{{}, Bottom(FootHeight, 64)};
    dialog.rewardPanel = &AddBox(body, "Reward", outcome);
    dialog.reward = &AddValue(*dialog.rewardPanel, {}, Icon("Currency/Gold"), "", AmountLook);
    dialog.awesome = &AddLabel(body, outcome, "", {.style = TextStyle::Value, .wraps = true});
    TakesReward(AddTextButton(body, "Take", Foot, Tone::Go, Key{"Continue"}), dialog);
    return dialog;
}

} // namespace

// Must run before the menu's fields for these dialogs are used, because they get their values
// here.
void AddSeasonEnds(GameMainMenu& menu) {
    menu.leagueFinished = &AddLeagueFinished(menu);
    menu.leagueFirstPlace = &AddFirstPlace(menu);
    menu.divisionFinished = &AddDivisionFinished(menu);
    menu.dieHardFinished = &AddStreaksFinished(menu);
}

} // namespace Olvex::Content::Menus
