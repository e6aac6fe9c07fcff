// Opens the loot boxes that wait: one by one, each with a swipe, or all at once into a list.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/ui/pages/MenuPage.h"

namespace Engine {
class Image;
class Label;
class SoundClip;
} // namespace Engine
namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework
namespace Olvex::Framework::IO {
class GestureDetector;
class SwipeGestureDetector;
struct SwipeGestureEventArgs;
} // namespace Olvex::Framework::IO

namespace Olvex::Game {

class FlashScreen;
class LootBox;
class LootBoxItem;
class MultipartEntity;

// It has the screen and the camera to itself. Its object has a Rotator, which turns the box and what was in it.
class LootBoxPage : public Framework::MenuPage {
public:
    struct LootBoxData { // a row of the list
        Engine::Ref<LootBoxPage> owner;
        Engine::Ref<MultipartEntity> entity;
        Engine::Ref<LootBoxItem> item = nullptr; // none until it is seen
        int count = 0;                           // parts
        int score = 0;                           // cash for those that were not needed
    };

    // ---- Panels ----

    Engine::Ref<Engine::Object> openLootbox; // asks for the swipe
    Engine::Ref<Engine::Object> titlePanel;
    Engine::Ref<Engine::Object> unlockedParts, completedPanel, duplicatePanel; // one of them follows the title
    Engine::Ref<Engine::Object> nextPanel, closePanel;                         // and then one of these
    Engine::Ref<Engine::Object> movieButton;                                   // offers one more box for a video
    Engine::Ref<Engine::Object> allPanel;
    Engine::Ref<Framework::DynamicScrollView> allContent;
    std::vector<Engine::Ref<Engine::Object>> equips; // buttons
    Engine::Ref<FlashScreen> flash;

    Engine::Ref<Engine::Label> mainTitle, counter;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title, subTitle, parts, duplicateScore;

    // ---- Templates and sounds ----

    Engine::Ref<Engine::Object> prefab;         // of the box
    Engine::Ref<Engine::Object> ghostCharacter; // wears what is not a soldier himself
    Engine::Ref<Engine::Object> hightlightPrefab;
    Engine::Ref<Engine::SoundClip> promoted, incomplete, completed;

    // ---- For other screens ----

    static int lootboxLeft(); // the one that lies before the player is not among them
    void Show();

    // ---- For its buttons ----

    void Next();
    void OpenAll();
    void WatchVideo();    // for one more box
    void GrantForVideo(); // it has been watched to its end
    void Equip();
    void RefreshEquipButtons(); // of the list

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isBusy_ && (hasFailed_ || lootboxLeft() < 1); }
    bool AllowHideBy(const BasePage& page) override;

    void Created() override;
    void Destroyed() override;

private:
    void Run(Engine::Routine step);
    Engine::Routine PrepareNext();
    void ShowWhoseBox();
    void OnSwipe(Framework::IO::GestureDetector&, const Framework::IO::SwipeGestureEventArgs&);
    Engine::Routine Swipe();
    bool Attempt(int part, void (LootBoxPage::*step)());
    void Draw();
    void ShowItem();
    void ShowResult();
    void OfferWayOn();

    void AddToList(MultipartEntity& entity);
    void InitializeItem(Engine::Object& row, int, const Framework::RowData& data);

    Engine::Object& MakeFigure(const Engine::Object& model);
    Engine::Object& CreateGhost();
    void Present(Engine::Object& model);
    void Spin(Engine::Object* model, float speed = 0); // degrees a second; none: nothing turns
    void SpawnHighlight();
    void DestroyObject();
    void DisableUI();

    static inline bool isBoxShown_ = false; // it waits in the record until it is opened

    int total_ = 0;
    int duplicateCash_ = 0; // for the last part
    bool isBusy_ = false; // from the taking of a box until a moment after its part was shown
    bool hasFailed_ = false;
    bool isUnderDialog_ = false;
    bool movieEnable_ = false;
    Engine::RoutineId step_;

    Engine::Ref<LootBox> lootBox_;
    Engine::Ref<Engine::Object> ghost_;
    Engine::Ref<Engine::Object> loadedObject_; // a soldier who was won
    Engine::Ref<MultipartEntity> generatedLootbox_;
    Engine::Transient<std::shared_ptr<Framework::IO::SwipeGestureDetector>> swipeDetector_;
    Engine::Transient<std::vector<std::shared_ptr<LootBoxData>>> lootBoxes_;
};

// A row of its list: all that the boxes held of one item.
class LootBoxItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title, subTitle, plus, score, state;
    Engine::Ref<Engine::Object> duplicatePanel;
    Engine::Ref<Engine::Object> equipState, equipButton; // the button covers the sign that the item is worn
    std::shared_ptr<LootBoxPage::LootBoxData> data;

    void UpdateState(const MultipartEntity& entity, int count, int cash);
    void SetAsEquipped(bool isEquipped);
    void Equip();
};

} // namespace Olvex::Game
