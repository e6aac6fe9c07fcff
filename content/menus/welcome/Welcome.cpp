/*
 * Builds the dialogs for entering the menu and hands them to one StartUpDialogs component on the
 * menu's object. One helper per custom dialog lays out its body; the labels that start empty and
 * the switch go into the dialog's fields, where game code can reach them. AddStartUpDialogs runs
 * the helpers and links the results to the chain, and the chain to the menu.
 */
#include "content/menus/welcome/Welcome.h"

#include "content/menus/store/Offers.h"
#include "engine/canvas/controls/Toggle.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/menus/welcome/WelcomeDialogs.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

constexpr Answer Later{DialogResult::No, "Later", Tone::Quiet};

// The body is split into three columns, and `index` (0 to 2) picks one. The label is returned
// empty, so its amount must be filled in before the dialog is of use. The well starts at 64 to
// clear the text above it, which ends at 56 in AddWelcomeBack.
Label& AddGift(Object& body, int index, const char* name, const char* icon) {
    Object& well = AddWell(body, {Share(index, 3), Between(64, MediumButton + 2 * Gap)});
    Offers::AddShowpiece(well, {Middle(140), Top(Gap, 130)}, icon);
    Label& amount = AddLabel(well, {Inside(8), Bottom(8, 52)}, "", Offers::Amount);
    amount.object().name = name;
    return amount;
}

WelcomBackDialog& AddWelcomeBack(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<WelcomBackDialog>(
        menu, "Welcome back", {.title = {"WelcomBackSoldier"}, .bodyHeight = 380, .width = DialogWidth::Wide});
    AddText(body, {{}, Top(0, 56)}, Key{"HearAreSomeFreeResoueces"}, {.wraps = true});
    dialog.vip = &AddGift(body, 0, "Days", "BigVIP");
    dialog.gold = &AddGift(body, 1, "Gold", "Currency/Gold");
    dialog.cash = &AddGift(body, 2, "Cash", "Currency/Cash");
    AddAnswers(body, {{DialogResult::OK, "Claim", Tone::Go}});
    return dialog;
}

RateGameDialog& AddRating(GameMainMenu& menu) {
    constexpr int Stars = 5;
    constexpr float SwitchWidth = 96;
    auto [dialog, body] = AddMenuDialog<RateGameDialog>(menu, "Rating", {.bodyHeight = 340});
    Object& stars = AddBox(body, "Stars", {Middle(340), Top(0, 60)});
    for (int i = 0; i < Stars; ++i) AddPicture(stars, {Share(i, Stars)}, Pictures::Icon("Star"));
    dialog.message = &AddLabel(body, {{}, Top(68, 110)}, "", {.wraps = true});

    Object& line = AddWell(body, {{}, Bottom(MediumButton + Gap, 60)});
    // The end of the line is left free for the switch.
    AddText(line, {Between(PanelPadding, SwitchWidth + 2 * Gap)}, Key{"DoNotAskMeAgain"}, {.side = Side::Start});
    dialog.doNotAsk = &AddSwitch(line, "Do not ask", {End(PanelPadding, SwitchWidth)}, false);
    AddAnswers(body, {Later, {DialogResult::Yes, "RateNow", Tone::Go}});
    // The button is looked up by the text of its answer, so AddAnswers must run first, and a
    // change of that text must be repeated here.
    body.FindNamed("RateNow")->Need<Button>().clicked.Wire(&dialog, &RateGameDialog::Rate);
    return dialog;
}

Framework::Dialog& AddBlackMarketSuggestion(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog(menu, "Black market suggestion", {.title = {"BlackMarket"}, .bodyHeight = 340});
    Offers::AddShowpiece(body, {Middle(150), Top(0, 140)}, "Page/BlackMarket");
    AddText(body, {{}, Between(148, MediumButton + Gap)}, Key{"BlackMarketIsOpen"}, {.wraps = true});
    AddAnswers(body, {Later, {DialogResult::Yes, "Store", Tone::Buy}});
    return dialog;
}

} // namespace

void AddStartUpDialogs(Home& home) {
    GameMainMenu& menu = home.menu;
    auto& chain = menu.object().Add<StartUpDialogs>();
    menu.startUpDialogs = &chain;
    // Read during this call, so home.page must already be set up.
    chain.mainPageLoading = home.page.loading;
    chain.welcomBack = &AddWelcomeBack(menu);
    chain.versionInfo = &AddQuestion(menu, "What is new", {Answers::Ok}, DialogWidth::Wide);
    chain.rateDialog = &AddRating(menu);
    chain.blackMarketDialog = &AddBlackMarketSuggestion(menu);
}

} // namespace Olvex::Content::Menus
