#include "content/Content.h"

#include "content/battle/Audio.h"
#include "content/battle/Crates.h"
#include "content/battle/cards/Cards.h"
#include "content/battle/maps/Maps.h"
#include "content/battle/soldiers/Soldiers.h"
#include "content/battle/units/Units.h"
#include "content/battle/weapons/CommanderWeapons.h"
#include "content/hud/BattleHud.h"
#include "content/menus/MainMenuScene.h"
#include "content/menus/common/Pieces.h"
#include "content/pictures/Pictures.h"
#include "content/practice/Practice.h"
#include "content/scenes/Scenes.h"
#include "content/showroom/Kit.h"
#include "content/showroom/range/Range.h"
#include "content/skirmish/SoldierStates.h"
#include "content/skirmish/Templates.h"
#include "content/startup/StartUp.h"
#include "content/texts/Texts.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Assets.h"

namespace Olvex::Content {

void Register() {
    RegisterStartUp();
    Engine::Scenes::Register("MainMenu", &Menus::BuildMainMenu);
    Engine::Scenes::Register("Gallery", &BuildGallery);
    Engine::Scenes::Register("Kit", &Kit::Build);
    Engine::Scenes::Register("Range", &Range::Build);
    Engine::Scenes::Register("Roster", &BuildRoster);
    Engine::Scenes::Register("Skirmish", &BuildSkirmish);

    Practice::Register();
    Engine::Templates::Register("Skirmish/Blue soldier", &BuildBlueSoldier);
    Engine::Templates::Register("Skirmish/Red soldier", &BuildRedSoldier);
    Engine::Templates::Register("Skirmish/Bullet", &BuildBullet);

    Engine::Assets::Register<Engine::AnimatorController>("Skirmish/Soldier", &BuildSoldierStates);
    RegisterAudio();
    RegisterSoldiers();
    RegisterUnits();
    RegisterCommanderWeapons();
    Cards::Register();
    Crates::Register();
    RegisterMaps();
    RegisterHud();
    Menus::RegisterPieces();
    RegisterTexts();
    Pictures::Register();
}

} // namespace Olvex::Content
