/*
 * Builds the scenes that are shown while a battle or the main menu is loading. Registration hands
 * over one builder for each scene name. Both builders call MakeLoading first, which sets up the
 * application, the camera, the canvas and the foot with its progress bar, and then fill the space
 * above the foot with their own contents. Progress and MapCard bring in the changing data, the
 * former in each late step and the latter once at the start.
 */
#include "content/menus/loading/LoadingScenes.h"

#include "content/catalogue/Goals.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Hosts.h"
#include "content/menus/loading/Versus.h"
#include "content/scenes/SceneParts.h"
#include "content/startup/StartUp.h"
#include "content/startup/Title.h"
#include "engine/objects/Scene.h"
#include "game/app/SceneLoader.h"
#include "game/hud/loading/BackToMenuLoadingScreen.h"
#include "game/hud/loading/LoadingScreen.h"
#include "game/presentation/sounds/MusicManager.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using Olvex::Framework::DialogResult;
using Olvex::Game::SceneLoader;

namespace Olvex::Content::Menus {

namespace {

// Includes the progress bar: the bar takes ThinBar at the very bottom, then comes a gap, and the
// tip gets what is left of the 84.
constexpr float FootHeight = 84;
constexpr Spot AboveFoot{{}, Between(0, FootHeight + Gap)};

// Carries the loading's progress over to the bar. It looks for the bar on its own object, so it
// has to be added to the bar's object and not to the canvas.
class Progress : public Component {
public:
    Ref<Framework::Loading> loading;

    void LateStep() override { object().Need<Bar>().Show(loading->progress()); }
};

class MapCard : public Component {
public:
    Ref<Image> picture;
    Ref<Label> name;

    // Reads the battle scene a single time, so the scene must be chosen, and known to SceneLoader,
    // before this component starts.
    void Started() override {
        const SceneLoader::BattleSceneData& map = *SceneLoader::GetSceneData(SceneLoader::battleScene());
        picture->setSprite(map.icon.Load());
        name->setText(map.uiName());
    }
};

// The common parts of both scenes: a background, and at the bottom a tip above the progress bar.
template <class Loading>
Screen<Loading> MakeLoading(float seconds) {
    BuildApplication();
    BuildSceneLoader();
    MakeMainCamera();
    Object& canvas = MakeMenu<Framework::MenuManager>("Loading").object();
    AddBackdrop(canvas);
    auto& loading = canvas.Add<Loading>();
    // Limits how fast the progress may grow, which gives the scene a minimum duration. With 1.5
    // seconds the limit is about 0.67 per second, so going from 0 to 1 takes at least 1.5 seconds
    // even if loading is quicker.
    loading.maxProgressSpeed = 1 / seconds;

    Object& body = AddWithinMargins(canvas, "Body", Inside(PanelPadding));
    Object& foot = AddWell(body, {{}, Bottom(ThinBar + Gap, FootHeight - ThinBar - Gap)});
    AddPicture(foot, {Start(Gap, 36), Middle(36)}, Pictures::Icon("Sign/Info")).setColor(Hue::Go);
    AddTextOf<Game::HintText>(foot, {Inside(60)}, {.wraps = true}).object().name = "Hint";
    AddBar(body, {{}, Bottom(0, ThinBar)}, 0, {.color = Hue::Go}).object().Add<Progress>().loading = &loading;
    return {loading, body};
}

Object& AddMapCard(Object& body) {
    Object& tips = AddBox(body, "Tips", AboveFoot);
    // Negative offsets go up. The heading runs from -285 to -235 around the middle and the panel
    // below from -214 to 286, which leaves 21 between them.
    AddText(tips, {{}, Middle(50, -260)}, Key{"ppForBattle"}, {.style = TextStyle::Title, .outlined = true});
    Object& panel = AddPanel(tips, "Map", {Middle(760), Middle(500, 36)});
    auto& card = panel.Add<MapCard>();
    card.picture = &AddPicture(panel, {Inside(), Between(PanelPadding, 70)}, Pictures::Icon("Transparent"));
    card.name = &AddLabel(panel, {{}, Bottom(Gap, 50)}, "", {.style = TextStyle::Title, .color = Hue::Go});
    return tips;
}

void BuildLoading() {
    MakeIconHost();
    MakeIconMaker();
    auto [screen, body] = MakeLoading<Game::LoadingScreen>(1.5f); // seconds at least, to see the opponent
    screen.object().Add<Game::LoadingMusic>(); // on the way back the music of the battle's end goes on
    // Both panels take the same space above the foot and would cover each other. The screen gets
    // both, so that it can decide which one is seen.
    screen.battlePanel = &AddVersus(body, AboveFoot);
    screen.tipsPanel = &AddMapCard(body);
}

Object& AddBusySign(Object& parent, const Spot& spot) {
    Object& sign = AddRow(parent, "Server busy", spot);
    AddPicture(sign, {Start(PanelPadding, 44), Middle(44)}, Pictures::Icon("Value/Time"));
    AddText(sign, {Between(72, PanelPadding)}, Key{"ServerIsUpdatingWaitMSG"}, {.wraps = true});
    return sign;
}

// The player must answer. There is no closing button, since it would count as No and end the game.
Framework::Dialog& AddRetryQuestion(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog(menu, "No answer", {{}, 280, DialogWidth::Wide, DialogResult::None});
    AddPicture(body, {Middle(90), Top(0, 90)}, Pictures::Icon("Sign/Offline"));
    dialog.message = &AddLabel(body, {{}, Between(96, MediumButton + Gap)}, "", {.wraps = true});
    AddAnswers(body, {Answers::No, Answers::Yes});
    return dialog;
}

void BuildWayBack() {
    auto [screen, body] = MakeLoading<Game::BackToMenuLoadingScreen>(1);
    BuildServerState();
    BuildConnectionCheck();

    Object& middle = AddBox(body, "Middle", AboveFoot);
    AddGlow(middle, {Middle(1000), Middle(560, -90)}, Hue::Plain.withAlpha(0.45f));
    AddTitle(middle, Middle(TitleHeight, -110));
    AddSpinner(middle, {Middle(150), Middle(150, 80)});
    AddText(middle, {{}, Middle(36, 160)}, Key{"LoadingPW"}, {.color = Hue::Muted});
    screen.serverBusy = &AddBusySign(middle, {Middle(760), Bottom(0, 80)});

    // MakeLoading added the screen to the menu's own canvas object, which is why the manager can
    // be found beside it.
    screen.dialog = &AddRetryQuestion(screen.object().Need<Framework::MenuManager>());
}

} // namespace

void RegisterLoadingScenes() {
    Scenes::Register("Loading", &BuildLoading);
    Scenes::Register("BackToMainMenu", &BuildWayBack);
}

} // namespace Olvex::Content::Menus
