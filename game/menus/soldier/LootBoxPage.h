// The page that opens the player's loot boxes: one at a time with a swipe, or all at once in a list.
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

// Uses the whole screen and the camera. Needs a Rotator on the same object, which turns the box and its contents.
class LootBoxPage : public Framework::MenuPage {
public:
    struct LootBoxData { // a row in the list of opened boxes
        Engine::Ref<LootBoxPage> owner;
        Engine::Ref<MultipartEntity> entity;
        Engine::Ref<LootBoxItem> item = nullptr; // the row's component; none until the row becomes visible
        int count = 0;                           // how many parts the boxes contained
        int score = 0;                           // the cash for duplicate parts
    };

    // ---- Panels ----

    Engine::Ref<Engine::Object> openLootbox; // asks the player to swipe
    Engine::Ref<Engine::Object> titlePanel;
    Engine::Ref<Engine::Object> unlockedParts, completedPanel, duplicatePanel; // one of them is shown after the title
    Engine::Ref<Engine::Object> nextPanel, closePanel;                         // and finally one of these
    Engine::Ref<Engine::Object> movieButton; // offers another box for watching a video
    Engine::Ref<Engine::Object> allPanel;
    Engine::Ref<Framework::DynamicScrollView> allContent;
    std::vector<Engine::Ref<Engine::Object>> equips; // the buttons to equip the item
    Engine::Ref<FlashScreen> flash;

    Engine::Ref<Engine::Label> mainTitle, counter;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title, subTitle, parts, duplicateScore;

    // ---- Templates and sounds ----

    Engine::Ref<Engine::Object> prefab;         // a template for the box
    Engine::Ref<Engine::Object> ghostCharacter; // a neutral figure that wears the items
    Engine::Ref<Engine::Object> hightlightPrefab;
    Engine::Ref<Engine::SoundClip> promoted, incomplete, completed;

    // ---- Called by other screens ----

    static int lootboxLeft(); // without the box that is just being shown
    void Show();

    // ---- Called by the page's buttons ----

    void Next();
    void OpenAll();
    void WatchVideo();    // to get another box
    void GrantForVideo(); // called after the video
    void Equip();
    void RefreshEquipButtons(); // in the list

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
    void Spin(Engine::Object* model, float speed = 0); // `speed`: degrees a second; without a model nothing turns
    void SpawnHighlight();
    void DestroyObject();
    void DisableUI();

    static inline bool isBoxShown_ = false; // a shown box is counted in the player's record until it is opened

    int total_ = 0;
    int duplicateCash_ = 0; // paid for the last part, if it was a duplicate
    bool isBusy_ = false;   // from the moment a box is taken until just after its part is shown
    bool hasFailed_ = false;
    bool isUnderDialog_ = false;
    bool movieEnable_ = false;
    Engine::RoutineId step_;

    Engine::Ref<LootBox> lootBox_;
    Engine::Ref<Engine::Object> ghost_;
    Engine::Ref<Engine::Object> loadedObject_; // a soldier from a box
    Engine::Ref<MultipartEntity> generatedLootbox_;
    Engine::Transient<std::shared_ptr<Framework::IO::SwipeGestureDetector>> swipeDetector_;
    Engine::Transient<std::vector<std::shared_ptr<LootBoxData>>> lootBoxes_;
};

// A row in the list of opened boxes, with all parts of one item.
class LootBoxItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title, subTitle, plus, score, state;
    Engine::Ref<Engine::Object> duplicatePanel;
    Engine::Ref<Engine::Object> equipState, equipButton; // the button covers the sign that the item is equipped
    std::shared_ptr<LootBoxPage::LootBoxData> data;

    void UpdateState(const MultipartEntity& entity, int count, int cash);
    void SetAsEquipped(bool isEquipped);
    void Equip();
};

} // namespace Olvex::Game
