// The page on which the player changes his soldier's outfit.
#pragma once

#include <array>

#include "game/database/equipment/MultipartEntity.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class AccessoryEntity;
class GlassesEntity;
class HelmetEntity;
class SoldierEntity;

// A selected item is only tried on in the preview. The player's record changes when he equips it.
class MySoldiersPage : public FadePage {
public:
    enum Tab { SoldiersTab, HelmetsTab, GlassesTab, AccessoriesTab };

    static MySoldiersPage* instance() { return instance_.get(); } // none until the page was first shown

    Engine::Ref<Framework::TabPanel> tabs;

    void Select(MultipartEntity& entity); // to be selected when the page opens next

    // ---- The selection. Each may be none. Setting one also puts it on in the preview, and always sends its event ----

    static SoldierEntity* selectedSoldier();
    static HelmetEntity* selectedHelmet();
    static GlassesEntity* selectedGlasses();
    static AccessoryEntity* selectedAccessory();
    static void setSelectedSoldier(SoldierEntity* soldier);
    static void setSelectedHelmet(HelmetEntity* helmet);
    static void setSelectedGlasses(GlassesEntity* glasses);
    static void setSelectedAccessory(AccessoryEntity* accessory);

    static inline Engine::Event<> soldierChanged, helmatChanged, glassesChanged, accessoryChanged;

    // The selection of a tab. Setting an item of another kind selects none.
    static MultipartEntity* SelectionOf(int tab);
    static void SetSelectionOf(int tab, MultipartEntity* entity);
    static void NotifyChange(int tab) { SetSelectionOf(tab, SelectionOf(tab)); }

    // ---- Accessories ----

    static bool IsAccessoryLoaded(uint8_t id); // whether the figure in the preview wears it
    // Puts the equipped accessories of the other slots back on. If `entity` was only tried on, takes it off and returns
    // true.
    static bool UnloadSelectedAccessory(const MultipartEntity* entity);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Created() override;
    void FrameStep() override;

private:
    using Outfit = std::array<uint8_t, 7>; // the ids of all equipped items, and the colour of the hair

    static Outfit OwnOutfit();
    Engine::Routine SelectEntityAfterShow();

    static inline Engine::Ref<MySoldiersPage> instance_;
    static inline std::array<Engine::Ref<MultipartEntity>, 4> selection_; // indexed by Tab

    int preSelectedTab_ = -1;
    Outfit selecteds_{}; // the outfit when the page was last shown
    Engine::Ref<MultipartEntity> preSelectedEntity_;
};

} // namespace Olvex::Game
