/*
 * Assembles the scene of the main menu in a fixed order: first the services, then the stage, then
 * the menu object with its dialogs, and last the main page. MakeShell is the way in, and the other
 * functions are its steps. The dialogs are stored in the GameMainMenu, and the caller gets a Home,
 * to which the screens add their buttons. Afterwards the Till works on its own, driven by events
 * of the database.
 */
#include "content/menus/shell/Shell.h"

#include "content/catalogue/Goals.h"
#include "content/menus/common/Chrome.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Hosts.h"
#include "content/menus/shell/Stage.h"
#include "content/startup/StartUp.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/database/GameDatabase.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using Olvex::Framework::DialogResult;
using Olvex::Game::GameMainMenu;

namespace Olvex::Content::Menus {

namespace {

// Plays a sound for each payment and each finished upgrade in the menus.
class Till : public Component {
public:
    void Created() override {
        // The instance is used unchecked, so the database must exist before BuildServices makes
        // the till.
        auto& database = *Game::GameDatabase::instance();
        database.currencyChanged.Add(this, &Till::OnCurrencyChanged);
        database.entityUpgraded.Add(this, &Till::OnUpgraded);
    }

private:
    using Database = Framework::Managers::Database;

    void OnCurrencyChanged(Database&, Framework::Managers::CurrencyType, int64_t change, Database::CurrencyChangeType) {
        // Only payments sound: a change of -50 plays it, while a gain of 200 or a change of 0
        // stays silent.
        if (change < 0) Framework::SoundManager::Play("Pay");
    }
    void OnUpgraded(int) { Framework::SoundManager::Play("Upgrade"); }
};

void BuildServices() {
    BuildApplication();
    BuildSceneLoader();
    BuildConnectionCheck();
    BuildServerState();
    BuildDeviceIdReporter();
    Object::Make("Input").Add<Framework::IO::InputManager>();
    Object::Make("Till").Add<Till>();
    MakeIconHost();
    MakeIconMaker();
}

Framework::Dialog& AddLoadingDialog(GameMainMenu& menu) {
    auto [dialog, body] =
        AddMenuDialog<Framework::Dialog>(menu, "Loading", {.bodyHeight = 170, .leaving = DialogResult::None});
    AddSpinner(body, {Middle(170), Top(-20, 170)});
    AddText(body, {{}, Bottom(0, 36)}, Key{"PleaseWait"}, {.color = Hue::Muted});
    return dialog;
}

Framework::Dialog& AddQuitDialog(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog(menu, "Quit", {.title = {"Quit"}, .leaving = DialogResult::No});
    // Leaves the height of the answers plus a gap free at the foot, so that a long text wraps
    // above the buttons.
    AddText(body, {{}, Between(0, MediumButton + Gap)}, Key{"QuitGameMSG"}, {.wraps = true});
    AddAnswers(body, {Answers::No, Answers::Yes});
    return dialog;
}

// Adds a picture to the question's title, for questions that have one.
void AddPictureToTitle(Framework::Dialog& question) {
    constexpr float size = 64;
    Object& bar = *question.title->object().parent();
    // Starts transparent, so that a question without a picture shows only its title.
    question.icon = &AddPicture(bar, {Widgets::Start(Gap, size), Middle(size)}, Pictures::Icon("Transparent"));
}

void AddSharedDialogs(GameMainMenu& menu) {
    AddInfoDialog(menu);
    menu.askSmall = &AddQuestion(menu, "Small question", {Answers::No, Answers::Yes});
    menu.askMedium = &AddQuestion(menu, "Medium question", {Answers::No, Answers::Yes}, DialogWidth::Wide);
    // Only the wide question gets a picture; the small one has no `icon` from here.
    AddPictureToTitle(*menu.askMedium);
    menu.loadingDialog = &AddLoadingDialog(menu);
    menu.quitDialog = &AddQuitDialog(menu);
    menu.serverConnectError = &AddServerErrorDialog(menu);
}

} // namespace

Home MakeShell() {
    BuildServices();
    BuildStage();
    auto& menu = MakeMenu<GameMainMenu>("Menu");
    AddBlockScreen(menu);
    AddSharedDialogs(menu);
    menu.indicator = &AddItemIndicator(menu.object());
    menu.disableScreen = &AddDisableScreen(menu.object());
    menu.disableScreen->setActive(true);
    return AddHome(menu);
}

} // namespace Olvex::Content::Menus
