/*
 * Builds the start-up scene: a squad with its machines in the village, and in front of it a canvas
 * with title, progress text, a strip for a promoted app and four dialogs. The InitializeGame
 * component on that canvas runs the start and gets each of these pieces except the title through a
 * field. The dialogs answer with a DialogResult; texts that depend on what happens during the
 * start are empty here.
 */
#include "content/catalogue/Goals.h"
#include "content/menus/Screens.h"
#include "content/menus/common/EmailPanel.h"
#include "content/models/figures/Puppet.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/pictures/Pictures.h"
#include "content/scenes/SceneParts.h"
#include "content/scenes/Viewfinder.h"
#include "content/startup/StartUp.h"
#include "content/startup/Title.h"
#include "engine/canvas/Canvas.h"
#include "engine/picture/Camera.h"
#include "framework/presentation/audio/SoundManagerClip.h"
#include "game/app/LegalButtons.h"
#include "game/app/startup/InitializeGame.h"
#include "game/menus/account/BanDialog.h"
#include "game/menus/account/RestoreSaveDialog.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Menus;
using namespace Widgets;
using Framework::DialogResult;
using Game::InitializeGame;
using Game::UnitNames;

namespace {

// ---- The background: a squad and its machines in the village ----

Object& MakeOnTheSquare(const Vector3& position, float heading) {
    Object& object = Object::Make("Parade");
    object.setTag("Player");
    object.place().Set(position, Quaternion::Euler(0, heading, 0));
    return object;
}

// The camera looks along z, so a heading of 180 faces it. Figures at negative x have less (150,
// 165) and those at positive x more (200, 210), which turns them all a little towards the middle.
void BuildParade() {
    Scenery::Build(Game::BattleScene::Village);
    Puppet::Make(MakeOnTheSquare({-2.7f, 0, -12.6f}, 150), FigureModel::Of(UnitNames::ShooterLMGSoldier));
    Puppet::Make(MakeOnTheSquare({-1.5f, 0, -13.4f}, 165), FigureModel::Of(UnitNames::DefenderRifleSoldier));
    Puppet::Make(MakeOnTheSquare({1.7f, 0, -13.3f}, 200), FigureModel::Of(UnitNames::RusherShotgun));
    Puppet::Make(MakeOnTheSquare({3, 0, -12.3f}, 210), FigureModel::Of(UnitNames::ExplosiveGrenadeSoldier));
    Machines::Add(MakeOnTheSquare({0.3f, 0, -6}, 200), UnitNames::ExplosiveTank);
    Machines::Add(MakeOnTheSquare({-9.5f, 6.5f, 6}, 140), UnitNames::ShooterHelicopter);

    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 42;
    camera.far = 300;
    // The view tilts 6 degrees upwards from a height of 0.9, so that the helicopter, 6.5 high and
    // about 24 away, comes into the picture above the squad.
    camera.place().Set({0, 0.9f, -18.2f}, Quaternion::Euler(-6, 0, 0));
}

// ---- Dialogs ----

template <class Legal>
void AddLegalButton(Object& body, int index, const char* key) {
    // The key serves as the button's name and as its text. Index 0 or 1 picks the left or right
    // half in reading order.
    Button& button = AddTextButton(body, key, {Share(index, 2), Top(150, SmallButton)}, Tone::Quiet, Key{key});
    // Legal sits on the button's own object and needs nothing but a Click method that can be
    // wired.
    button.clicked.Wire(&button.object().Add<Legal>(), &Legal::Click);
}

Framework::Dialog& AddPrivacyDialog(InitializeGame& init) {
    auto [dialog, body] = AddMenuDialog(
        init, "Privacy", {Key{"SPLASH_SCREEN_PRIVACY_POLICY"}, 290, DialogWidth::Wide, DialogResult::None});
    AddText(body, {{}, Top(0, 140)}, Key{"SPLASH_SCREEN_TERMS_OF_SERVICE_MESSAGE"}, {.wraps = true});
    AddLegalButton<Game::PrivacyButton>(body, 0, "SPLASH_SCREEN_PRIVACY_POLICY");
    AddLegalButton<Game::TermsButton>(body, 1, "SPLASH_SCREEN_TERMS");
    // The one answer at the foot. The two buttons above carry no DialogResult, so reading the
    // documents doesn't count as accepting.
    AddAnswers(body, {{DialogResult::OK, "Accept", Tone::Go}});
    return dialog;
}

Game::TimerText& AddCountDown(Object& parent, const Span& down) {
    // TimerText goes onto the label's own object, so text and countdown live and vanish together.
    auto& timer = AddLabel(parent, {{}, down}, "", {.style = TextStyle::Button, .color = Hue::Go})
                      .object()
                      .Add<Game::TimerText>();
    timer.emptyOnZero = timer.realtime = true;
    return timer;
}

Game::RestoreSaveDialog& AddRestoreDialog(InitializeGame& init) {
    auto [dialog, body] = AddMenuDialog<Game::RestoreSaveDialog>(
        init, "Restore", {Key{"WelcomeCommander"}, 330, DialogWidth::Wide, DialogResult::None});
    // A dialog of its own beside this one, so that a notice can appear while the restore dialog
    // stays open.
    dialog.infoDialog = &AddQuestion(init, "Restore notice", {Answers::Ok});

    Button& begin = AddTextButton(body, "New game", {Middle(420), Top(20, LargeButton)}, Tone::Go, Key{"NewGame"});
    // Beginning a new game answers No, since the question is whether to restore a save. The button
    // for e-mail gives no answer but calls the dialog.
    begin.object().Add<Framework::DialogButton>().result = DialogResult::No;
    AddText(body, {{}, Bottom(100, 40)}, Key{"HaveYouCloudSaved?"}, {.color = Hue::Muted});
    AddTextButton(body, "By e-mail", {Middle(420), Bottom(20, MediumButton)}, Tone::Quiet, Key{"RestoreByEmail"})
        .clicked.Wire(&dialog, &Game::RestoreSaveDialog::TryEnableByEmail);
    AddEmailPanel(dialog, body);

    // The box hangs in verifyOptions, which isn't set in this function itself, so keep it after
    // AddEmailPanel. Its height of 84 is just the 48 of the text and the 36 of the timer.
    dialog.delay = &AddBox(*dialog.verifyOptions, "Delay", {Inside(), Top(158, 84)});
    AddText(*dialog.delay, {{}, Top(0, 48)}, Key{"RestoreDelayMSG"}, {.style = TextStyle::Small, .wraps = true});
    dialog.delayTimer = &AddCountDown(*dialog.delay, Bottom(0, 36));
    return dialog;
}

Game::BanDialog& AddBanDialog(InitializeGame& init) {
    auto [dialog, body] = AddMenuDialog<Game::BanDialog>(init, "Ban", {{}, 270, DialogWidth::Wide, DialogResult::None});
    // The dialog gets a way back to InitializeGame, which the other dialogs here do without.
    dialog.init = &init;
    dialog.message = &AddLabel(body, {{}, Top(0, 60)}, "", {.wraps = true});
    dialog.message2 = &AddLabel(body, {{}, Top(64, 70)}, "", {.color = Hue::Muted, .wraps = true});
    dialog.timer = &AddCountDown(body, Top(144, 40));
    // The button says "Quit", yet its result is OK. Whoever reads the result has to take OK as
    // leaving the game.
    AddAnswers(body, {{DialogResult::OK, "Quit", Tone::Danger}});
    return dialog;
}

Framework::Dialog& AddMessage(InitializeGame& init) {
    auto [dialog, body] = AddMenuDialog(init, "Question", {{}, 220, DialogWidth::Wide, DialogResult::None});
    // The text ends a button's height and one Gap above the foot, so a long message doesn't run
    // under the answers.
    dialog.message = &AddLabel(body, {{}, Between(0, MediumButton + Gap)}, "", {.wraps = true});
    AddAnswers(body, {Answers::No, Answers::Yes});
    return dialog;
}

// A panel at the foot, between the squad's feet and above the texts about the progress of the start.
Image& AddPromotedApp(Object& canvas, InitializeGame& init) {
    // The picture keeps the shape 16:9 within the insets: (92 - 16) * 16 / 9 is about 135. The
    // strip adds 144 to that: two insets before the text, 120 for the text and one inset behind
    // it.
    constexpr float height = 92, inset = 8, pictureWidth = (height - 2 * inset) * 16 / 9;
    Object& strip = AddPanel(canvas, "Promoted app", {Middle(pictureWidth + 144), Bottom(50, height)});
    strip.setActive(false);
    Image& picture = AddPicture(strip, {Start(inset, pictureWidth), Inside(inset)}, Pictures::Icon("Transparent"));
    picture.object().name = "Poster";
    // The Button added below has no face of its own, so the picture must catch the touches for it.
    picture.catchesTouches = true;
    picture.object().Add<Button>().clicked.Wire(&init, &InitializeGame::OpenAdLink);
    picture.object().Add<Framework::ButtonSound>();
    AddText(strip, {Between(pictureWidth + 2 * inset, inset), Inside(4)}, Key{"OtherGames"},
            {.style = TextStyle::Small, .color = Hue::Muted, .wraps = true});
    return picture;
}

} // namespace

// The application's lasting objects come first, then the scene loader and the background, and last
// the canvas. If the splash has run before, BuildApplication finds most of its work done.
void BuildInitGame() {
    BuildApplication();
    BuildSceneLoader();
    BuildParade();

    Object& canvas = MakeCanvas("Start-up").object();
    canvas.Add<Viewfinder>().shape = WideScreen;
    canvas.Add<Game::LoadingMusic>();
    auto& init = canvas.Add<InitializeGame>();
    init.log = false;
    // The field named background gets the small poster in the strip, not the village behind the
    // canvas.
    init.background = &AddPromotedApp(canvas, init);
    AddTitle(canvas, Top(Margin, TitleHeight));
    init.info = &AddLabel(canvas, {Middle(900), Bottom(2, 40)}, "", {.style = TextStyle::Button, .outlined = true});
    init.info->object().name = "Info";
    // This dialog is filled anew for each question; the three below have one purpose each.
    init.dialog = &AddMessage(init);
    init.privacyDialog = &AddPrivacyDialog(init);
    init.restoreSave = &AddRestoreDialog(init);
    init.banDialog = &AddBanDialog(init);
}

} // namespace Olvex::Content
