/*
 * Gathers the registrations of the separate content areas behind one call. Scenes are handed to
 * the engine as a name and a pointer to the function that builds them, while audio, soldiers,
 * units, weapons, cards, maps, menus, texts and pictures each bring a registering function of
 * their own.
 */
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
#include "content/menus/loading/LoadingScenes.h"
#include "content/menus/soldier/LootModels.h"
#include "content/pictures/Pictures.h"
#include "content/showroom/Kit.h"
#include "content/showroom/Showroom.h"
#include "content/showroom/range/Range.h"
#include "content/startup/StartUp.h"
#include "content/texts/Texts.h"
#include "engine/objects/Scene.h"

namespace Olvex::Content {

void Register() {
    RegisterStartUp();
    Menus::RegisterLoadingScenes();
    // These names are the keys under which the engine knows the scenes, so a name changed here
    // must also change wherever the scene is asked for.
    Engine::Scenes::Register("MainMenu", &Menus::BuildMainMenu);
    Engine::Scenes::Register("Kit", &Kit::Build);
    Engine::Scenes::Register("Range", &Range::Build);
    Engine::Scenes::Register("Showroom", &Showroom::Build);

    RegisterAudio();
    RegisterSoldiers();
    RegisterUnits();
    RegisterCommanderWeapons();
    Cards::Register();
    Crates::Register();
    RegisterMaps();
    RegisterHud();
    Menus::RegisterPieces();
    Menus::RegisterLootModels();
    RegisterTexts();
    Pictures::Register();
}

} // namespace Olvex::Content
