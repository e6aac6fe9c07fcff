/*
 * Builds the pause menu: the button that opens it, the page with the countdown and the choice to
 * go on or forfeit, and two notices for a battle that ended early. GamePauseMenu holds them all,
 * and PausePage gets the parts that it has to update. The mode of the battle is read while
 * building, so BattleManager must know it by then. At the end the director gets the finished menu.
 */
#include "content/hud/frame/Frame.h"
#include "content/menus/common/Displays.h"
#include "content/pictures/Pictures.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/frame/BattleTexts.h"
#include "game/hud/frame/GamePauseMenu.h"
#include "game/hud/frame/PausePage.h"

using namespace Engine;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

// The button is on the menu's canvas, so that it exists exactly as long as the menu can be used.
void AddPauseButton(GamePauseMenu& menu) {
    Object& screen = AddBox(menu.object(), "Battle");
    screen.Add<KeepsSides>();
    Object& place = AddSliding(screen, "Pause place", {PausePlace, Top(PanelPadding, ClockHeight)}, Edge::Top);
    AddIconButton(place, "Pause", {}, Tone::Quiet, Pictures::Icon("Sign/Pause"))
        .clicked.Wire(&menu, &GamePauseMenu::PauseGame);
}

void AddCountdown(Object& body, const Spot& spot, PausePage& page) {
    Object& countdown = AddBox(body, "Countdown", spot);
    // Decided once, when the page is built. An invasion shows a text in this place instead.
    countdown.setActive(!BattleManager::isInvasion());
    AddText(countdown, {{}, Top(0, 36)}, Key{"ForfeitIn"});
    page.timer = &AddValueOf<TimerText>(countdown, {{}, Top(40, 80)}, Pictures::Icon("Value/Time"),
                                        OverWorld(TextStyle::Hero, Side::Middle, Hue::Gold));
    page.timer->justNumber = true;
    // The streak matters in ranked battles alone. Its line fits below the others: the caption
    // takes 0 to 36, the time 40 to 120, and the streak 124 to 156, which is the whole
    // NoticeHeight.
    if (BattleManager::gameMode != GameMode::RankedBattle) return;
    AddTextOf<WinStreakText>(countdown, {{}, Bottom(0, 32)}, {.color = Hue::Muted}); // the streak that he would lose
}

// The page looks like a dialog, so that the battle stays visible.
PausePage& AddPausePage(GamePauseMenu& menu) {
    // Each button counts with one gap: one separates the two buttons, the other keeps Continue
    // away from the notice.
    constexpr float NoticeHeight = 156, Buttons = 2 * (MediumButton + Gap);
    auto& page = Menus::AddBareScreen<PausePage>(menu, "Pause page");
    // The title stays empty here, since the next line gives it a key that depends on the battle.
    const DialogParts window = AddDialog(page.object(), "Shade", "", NoticeHeight + Buttons);
    Keyed(window.title, Key{menu.pauseTime ? "GamePaused" : "Confirm_forfeitInvasion"}); // the latter suits any battle
    // Closing the window does the same as Continue, so leaving the page this way never forfeits.
    window.close.clicked.Wire(&page, &BasePage::Back);

    const Spot notice{{}, Top(0, NoticeHeight)};
    AddCountdown(window.body, notice, page);
    // Uses the same spot as the countdown, so just one of them may be visible. The page gets the
    // object and not the label, to switch it as a whole.
    page.invasionInfo = &AddText(window.body, notice, Key{"Confirm_forfeitInvasion_text"}, {.wraps = true}).object();

    AddTextButton(window.body, "Continue", {{}, Bottom(MediumButton + Gap, MediumButton)}, Tone::Go, Key{"Continue"})
        .clicked.Wire(&page, &BasePage::Back);
    Button& forfeit = AddButton(window.body, "Forfeit", {{}, Bottom(0, MediumButton)}, Tone::Danger, "");
    forfeit.object().Add<Costly>();
    forfeit.clicked.Wire(&page, &PausePage::Forfeit);
    // AddButton returns the button and not its label, so the label is looked up. It was built
    // empty, for PausePage to write into.
    page.forfeitText = forfeit.object().FindBelow<Label>(true);
    return page;
}

Dialog& AddCancelNotice(GamePauseMenu& menu, std::string name, const Key& reason) {
    // Leaving gives the same result as the single answer, OK, so the code that waits for the
    // dialog has one case to handle.
    auto [dialog, body] = AddMenuDialog<Dialog>(
        menu, std::move(name), {.title = Key{"BattleCanceled"}, .bodyHeight = 170, .leaving = DialogResult::OK});
    // Keeps the lower MediumButton + Gap of the body free for the answer.
    AddText(body, {{}, Between(0, MediumButton + Gap)}, reason, {.wraps = true});
    AddAnswers(body, {Answers::Ok});
    return dialog;
}

} // namespace

void AddPauseMenu(const HudLayers& layers) {
    auto& menu = MakeMenu<GamePauseMenu>("Pause menu");
    menu.object().Need<Canvas>().order = Order::PauseMenu;
    // Must be set before AddPausePage, which chooses its title by it.
    menu.pauseTime = !BattleManager::isMultiplayer(); // the other player's device would go on
    AddPauseButton(menu);
    menu.startPage = &AddPausePage(menu);
    menu.battleCanceled = &AddCancelNotice(menu, "Battle cancelled", Key{"OtherPlayerLeft"});
    menu.lineLost = &AddCancelNotice(menu, "Line lost", Key{"FailedCServer"});
    layers.director.pauseMenu = &menu.object();
}

} // namespace Olvex::Content::Huds
