// Where the player dresses his soldier.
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

// What is selected is only tried on in the preview; the player's record changes when an item is equipped.
class MySoldiersPage : public FadePage {
public:
    enum Tab { SoldiersTab, HelmetsTab, GlassesTab, AccessoriesTab };

    static MySoldiersPage* instance() { return instance_.get(); } // none until it is first shown

    Engine::Ref<Framework::TabPanel> tabs;

    void Select(MultipartEntity& entity); // the next show opens on it

    // ---- The selection. Each may be none; to set one puts it on and raises its event, also without a change ----

    static SoldierEntity* selectedSoldier();
    static HelmetEntity* selectedHelmet();
    static GlassesEntity* selectedGlasses();
    static AccessoryEntity* selectedAccessory();
    static void setSelectedSoldier(SoldierEntity* soldier);
    static void setSelectedHelmet(HelmetEntity* helmet);
    static void setSelectedGlasses(GlassesEntity* glasses);
    static void setSelectedAccessory(AccessoryEntity* accessory);

    static inline Engine::Event<> soldierChanged, helmatChanged, glassesChanged, accessoryChanged;

    // The same by tab. An item of another kind selects none.
    static MultipartEntity* SelectionOf(int tab);
    static void SetSelectionOf(int tab, MultipartEntity* entity);
    static void NotifyChange(int tab) { SetSelectionOf(tab, SelectionOf(tab)); }

    // ---- Accessories ----

    static bool IsAccessoryLoaded(uint8_t id); // in the preview
    // Brings back what is worn in the other slots. True when this one was only tried on, and has been taken off.
    static bool UnloadSelectedAccessory(const MultipartEntity* entity);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Created() override;
    void FrameStep() override;

private:
    using Outfit = std::array<uint8_t, 7>; // and the colour of his hair

    static Outfit OwnOutfit();
    Engine::Routine SelectEntityAfterShow();

    static inline Engine::Ref<MySoldiersPage> instance_;
    static inline std::array<Engine::Ref<MultipartEntity>, 4> selection_; // by tab

    int preSelectedTab_ = -1;
    Outfit selecteds_{}; // as it was at the last show
    Engine::Ref<MultipartEntity> preSelectedEntity_;
};

} // namespace Olvex::Game
