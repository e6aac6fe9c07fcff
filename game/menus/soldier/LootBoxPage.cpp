/*
 * Runs the loot box page as a chain of routines, of which step_ holds the current one. PrepareNext
 * presents a box and waits, a swipe starts Swipe, which draws a part, saves it and shows it, and
 * OfferWayOn then leads to the next box or to the exit. OpenAll skips the presentation and gathers
 * the parts of all remaining boxes in a list. The stock of boxes lives in PrefsData, while
 * isBoxShown_ hides the presented box from the count until it is opened. DestroyObject and
 * DisableUI clear the stage before a new step builds on it.
 */
#include "game/menus/soldier/LootBoxPage.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/sound/SoundClip.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/presentation/modules/Rotator.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/Dialog.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/soldier/LootBox.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuBackground.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/icons/PreviewParams.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::IO;
using Framework::SoundManager;
using Framework::Modules::Rotator;
namespace Format = Framework::Format;

namespace {

constexpr Vector3 BoxPlace{0, 100, 300};         // far away from the rest of the scene
// A full turn takes 360 / 80 = 4.5 seconds for a box and 36 seconds for a figure, both in the same
// direction.
constexpr float BoxSpeed = -80, ItemSpeed = -10; // degrees a second
constexpr float FigureTurn = 205;                // degrees, so that the figure ends up facing the player
constexpr int BackSlot = 2;               // the slot of accessories on the back; the figure turns round to show them
constexpr float HighlightDistance = 2.5f; // metres from the camera

std::string OutOf(int count, int all) { return Format::Convert(count) + " / " + Format::Convert(all); }
std::string Gain(int cash) { return "+" + Format::ConvertPrice(cash); }

// The group's number is the index into MultipartGroupNames, so the enum and that table must keep
// the same order.
const std::string& KindOf(const MultipartEntity& item) {
    return Framework::Localization::GetText(MultipartGroupNames[static_cast<size_t>(item.group())]);
}

// The count is raised before the event, so listeners already see the new part.
void AddPart(MultipartEntity& item) {
    item.setCount(item.count() + 1);
    GameEvents::RaiseLootboxGained(item);
}

// Returns the cash paid for a duplicate part, or 0 if the part was needed.
int PayForDuplicate(const MultipartEntity& item) {
    // The part must have been added before this call, since the duplicate count is meant to
    // include it. Zero means that this part just completed the item, so it earns nothing.
    if (item.duplicateCount() <= 0) return 0;
    const int cash = GameDatabase::GetLootboxDuplicateReward(item.duplicateCount());
    GameDatabase::instance()->AddCurrency(CurrencyType::Cash, cash);
    return cash;
}

// Boxes won in battles are used up first.
void TakeBox() {
    // The order reward, VIP, bought must match ShowWhoseBox(), or the title would name a different
    // box from the one used up.
    if (PrefsData::rewardLootBoxe()) {
        PrefsData::rewardLootBoxe = false;
    } else if (PrefsData::vipLootBoxe()) {
        PrefsData::vipLootBoxe = false;
    } else {
        PrefsData::boughtLootBoxes = PrefsData::boughtLootBoxes() - 1;
    }
}

void PutOn(MultipartEntity& item) {
    item.Equip();
    SaveGame::profile().player()->DestroyIcons(); // they show the previous outfit
}

// Groups other than helmets and glasses end up at the accessory loader. Whole characters must not
// come here; ShowItem() copies a model for them instead.
SoldierSlotLoader* LoaderFor(MultipartGroup group, const Object& figure) {
    if (group == MultipartGroup::Helmet) return figure.FindBelow<HelmetLoader>();
    if (group == MultipartGroup::Glasses) return figure.FindBelow<GlassesLoader>();
    return figure.FindBelow<AccessoryLoader>();
}

} // namespace

// ---- Opening and closing ----

int LootBoxPage::lootboxLeft() {
    // Each flag counts as 0 or 1. With 2 bought boxes, a reward box and one box on show, this
    // gives 2 + 1 + 0 - 1 = 2.
    return PrefsData::boughtLootBoxes() + PrefsData::rewardLootBoxe() + PrefsData::vipLootBoxe() - isBoxShown_;
}

// The detector starts disabled and is enabled only once a box has risen and spins, so an early
// swipe can't open it.
void LootBoxPage::Created() {
    MenuPage::Created();
    allContent->initialize.Add(this, &LootBoxPage::InitializeItem);
    swipeDetector_ = InputManager::Add<SwipeGestureDetector>();
    (*swipeDetector_)->setSwipesToDetect(SwipeDirection::Right);
    (*swipeDetector_)->setIsEnabled(false);
    (*swipeDetector_)->swipe.Add(this, &LootBoxPage::OnSwipe);
}

void LootBoxPage::Destroyed() {
    InputManager::Remove(*swipeDetector_);
    // The flag is static and outlives the page. Left set, it would make lootboxLeft() one too low
    // for other screens.
    isBoxShown_ = false;
}

void LootBoxPage::Show() {
    // Counted before the first box is shown, so that the total includes it.
    total_ = lootboxLeft();
    menu->Show(this);
}

void LootBoxPage::WatchVideo() { InterstitialUI::Watch(VideoPlace::ExtraLootbox, this, &LootBoxPage::GrantForVideo); }

void LootBoxPage::GrantForVideo() {
    PrefsData::boughtLootBoxes = PrefsData::boughtLootBoxes() + 1;
    SaveGame::myInstance()->Save(false);
    movieEnable_ = false;
    // A page that isn't open yet counts the new box itself in Show(). An open page already has its
    // total, so it is raised by one here and the page moves on to the new box.
    if (!isInStack()) return Show();
    ++total_;
    Next();
}

// If the page was only covered by a dialog, it continues where it was.
void LootBoxPage::Show(bool wasInStack) {
    MenuPage::Show(wasInStack);
    // The exchange also clears the flag, so the next ordinary opening runs the full setup below.
    if (std::exchange(isUnderDialog_, false)) return;
    hasFailed_ = false;
    counter->setText("");
    GameMainMenu::instance()->topBar->object().setActive(false);
    menu->IsolateTopPage();
    MenuBackground::Set(MenuBackground::BackgroundType::RollingSunRay);
    MenuObjectPreview::instance()->LendCamera(true);
    Run(PrepareNext());
}

void LootBoxPage::Hide(bool pushToStack, bool byDialog) {
    MenuPage::Hide(pushToStack, byDialog);
    isUnderDialog_ = byDialog;
    // Under a dialog the running step, the camera and the models stay as they are. Otherwise the
    // rest undoes what Show(bool) set up: the top bar, the isolated page and the lent camera.
    if (byDialog) return;
    GameMainMenu::instance()->topBar->object().setActive(true);
    menu->RestorePageStates();
    MenuObjectPreview::instance()->LendCamera(false);
    allContent->Clear();
    (*swipeDetector_)->setIsEnabled(false);
    DestroyObject();
}

bool LootBoxPage::AllowHideBy(const BasePage& page) {
    // While a box is being opened, only a dialog may cover the page, because the page can resume
    // after one.
    return !isBusy_ || dynamic_cast<const Framework::Dialog*>(&page);
}

// ---- Opening one box ----

// The buttons appear shortly before a step is over. So the old step is stopped, or its end would disturb the new one.
void LootBoxPage::Run(Routine step) {
    Stop(step_);
    step_ = Start(std::move(step));
}

void LootBoxPage::Next() {
    // The next button appears half a second before Swipe() clears isBusy_. Checking the panel too
    // lets a quick tap count, and Run() then stops the rest of the old step.
    if (lootboxLeft() > 0 && (!isBusy_ || nextPanel->active())) Run(PrepareNext());
}

Routine LootBoxPage::PrepareNext() {
    // This comes first because it clears isBoxShown_. A box still marked as shown would be missing
    // from the count below, and the last one would look like none.
    DestroyObject();
    DisableUI();
    isBusy_ = lootboxLeft() > 0;
    if (!isBusy_) {
        mainTitle->setText(Texts::LootBoxes());
        co_return OfferWayOn();
    }
    // The box is still in PrefsData here. It is only hidden from the count, so leaving before the
    // swipe doesn't cost the player a box.
    ShowWhoseBox();
    isBoxShown_ = true;
    flash->Flash();
    co_await Seconds(0.5);

    // The box is copied from the prefab once and then reused; DestroyObject() merely hides it.
    if (!lootBox_) lootBox_ = &prefab->Copy().Need<LootBox>();
    lootBox_->place().setPosition(BoxPlace);
    lootBox_->object().setActive(true);
    lootBox_->ReUp();
    Present(lootBox_->object());
    openLootbox->setActive(true);
    co_await Seconds(lootBox_->upDuration());

    Spin(&lootBox_->object(), BoxSpeed);
    (*swipeDetector_)->setIsEnabled(true);
    // The loop has no exit of its own. It ends when a swipe makes Run() stop this routine and
    // start Swipe().
    while (true) { // repeated, because the window's size may change
        const Vector2 screen = Display::area().size();
        (*swipeDetector_)->boundaryFrame = Rect(0, 0, screen.x, screen.y / 2);
        (*swipeDetector_)->FitToScreen();
        co_await NextFrame();
    }
}

void LootBoxPage::ShowWhoseBox() {
    // Once a reward box has been shown, the offer of a video stays on through the boxes that
    // follow, until GrantForVideo() withdraws it.
    movieEnable_ |= PrefsData::rewardLootBoxe();
    mainTitle->setText(PrefsData::rewardLootBoxe() ? Texts::LBRewarded()
                       : PrefsData::vipLootBoxe()  ? Texts::VIPLBRewarded()
                                                   : Texts::BoughtLootbox());
}

void LootBoxPage::OnSwipe(GestureDetector&, const SwipeGestureEventArgs&) {
    // A dialog doesn't disable the detector, so swipes made over it are ignored here.
    if (!isUnderDialog_) Run(Swipe());
}

// Disabling the detector first keeps a second swipe from restarting this routine halfway. isBusy_
// stays true until the end, which blocks the way back while the part is drawn and shown.
Routine LootBoxPage::Swipe() {
    (*swipeDetector_)->setIsEnabled(false);
    openLootbox->setActive(false);
    lootBox_->Open();
    co_await Seconds(1);

    DestroyObject();
    flash->Flash();
    co_await Seconds(0.2);

    // The || stops at the first failure, so ShowItem() doesn't run with a part that Draw() failed
    // to deliver.
    if (!Attempt(1, &LootBoxPage::Draw) || !Attempt(2, &LootBoxPage::ShowItem)) co_return;
    co_await Seconds(0.3);

    if (!Attempt(3, &LootBoxPage::ShowResult)) co_return;
    co_await Seconds(1);

    OfferWayOn();
    co_await Seconds(0.5);
    isBusy_ = false;
}

// After an exception the player may leave the page and keeps his other boxes.
bool LootBoxPage::Attempt(int part, void (LootBoxPage::*step)()) {
    try {
        (this->*step)();
        return true;
    } catch (const std::exception& fault) {
        Log::Error("LootboxPage null exception at part " + std::to_string(part) + " " + fault.what(), this);
    }
    isBusy_ = false;
    // AllowBack() normally refuses while boxes remain. This flag lifts that until the page is
    // opened anew.
    hasFailed_ = true;
    closePanel->setActive(true);
    return false;
}

// Saves the part, the cash and the used box together, so that none of them can be lost.
void LootBoxPage::Draw() {
    generatedLootbox_ = GameDatabase::instance()->GetLootbox();
    // The order matters: the payment depends on the duplicate count after the part is added, and
    // Save() must come after all three changes.
    AddPart(*generatedLootbox_);
    duplicateCash_ = PayForDuplicate(*generatedLootbox_);
    TakeBox();
    SaveGame::myInstance()->Save(false);
}

void LootBoxPage::ShowItem() {
    const MultipartEntity& item = *generatedLootbox_;
    Ref<Object> figure;
    // A soldier gets a model of his own, kept in loadedObject_ so that DestroyObject() can destroy
    // it. Other items are worn by the shared ghost.
    if (item.group() == MultipartGroup::Character) {
        figure = loadedObject_ = &MakeFigure(Templates::at(item.menuPath()));
    } else {
        figure = &CreateGhost();
        Ref(LoaderFor(item.group(), *figure))->LoadSlot(item.localId, 0);
    }
    // Items on the back use 205 - 180 = 25 degrees instead of 205, which shows the figure from
    // behind.
    figure->place().Set(BoxPlace,
                        Quaternion::Euler(0, item.wearingSlot == BackSlot ? FigureTurn - 180 : FigureTurn, 0));
    Present(*figure);
    Spin(figure.get(), ItemSpeed);
    SpawnHighlight();

    icon->setSprite(item.icon.Load());
    title->setText(item.uiName());
    subTitle->setText(KindOf(item));
    // The opened box has left the stock by now. With a total of 3, the first box leaves 2 and the
    // text is "1 / 3".
    counter->setText(OutOf(total_ - lootboxLeft(), total_));
}

void LootBoxPage::ShowResult() {
    const MultipartEntity& item = *generatedLootbox_;
    titlePanel->setActive(true);
    // The duplicate count tells the cases apart: below 0 parts are still missing, 0 means just
    // completed, and above 0 the part was superfluous and was paid for. An item's very first part
    // gets a sound of its own.
    if (item.duplicateCount() < 0) {
        SoundManager::Play(item.count() == 1 ? promoted : incomplete);
        parts->setText(OutOf(item.count(), item.parts()));
        unlockedParts->setActive(true);
    } else if (item.duplicateCount() == 0) {
        completedPanel->setActive(true);
        SoundManager::Play(completed);
    } else {
        duplicateScore->setText(Gain(duplicateCash_));
        duplicatePanel->setActive(true);
        SoundManager::Play(promoted);
    }
}

void LootBoxPage::OfferWayOn() {
    // The close button appears only when no box is left, in line with AllowBack(). The video is
    // offered at that point too, not between boxes.
    if (lootboxLeft() > 0) return nextPanel->setActive(true);
    closePanel->setActive(true);
    movieButton->setActive(movieEnable_);
}

void LootBoxPage::Equip() {
    if (generatedLootbox_) PutOn(*generatedLootbox_);
    // The buttons stay hidden until DestroyObject() shows them again for the next item.
    for (const Ref<Object>& button : equips) button->setActive(false);
}

// ---- Opening all boxes ----

void LootBoxPage::OpenAll() {
    // The next panel marks the moment when a part is saved and boxes remain. Without this check, a
    // box could be opened here while Swipe() is still drawing from it.
    if (!nextPanel->active()) return;
    // Swipe() may still be in its last half second and must not go on beside the list.
    Stop(step_);
    DestroyObject();
    DisableUI();
    allContent->Clear();
    // Cleared together with the visible list, since AddToList() looks here for rows to add to.
    lootBoxes_->clear();
    allPanel->setActive(true);
    flash->Flash();

    // The number is taken once, before the loop, because drawing doesn't reduce the stock. The
    // stock is emptied afterwards in one go and saved together with the parts.
    for (int left = lootboxLeft(); left > 0; --left) AddToList(*Ref(GameDatabase::instance()->GetLootbox()));
    PrefsData::boughtLootBoxes = 0;
    PrefsData::rewardLootBoxe = false;
    PrefsData::vipLootBoxe = false;
    SaveGame::myInstance()->Save(false);

    isBusy_ = false;
    mainTitle->setText(Texts::LootBoxes());
    counter->setText(OutOf(total_, total_));
    OfferWayOn();
    SpawnHighlight();
}

// The list creates its rows in a later frame. By then the sums are complete.
void LootBoxPage::AddToList(MultipartEntity& entity) {
    auto& rows = *lootBoxes_;
    auto row = std::ranges::find(rows, &entity, [](const auto& each) { return each->entity.get(); });
    // Equal items share a row: three boxes with the same item give one row with a count of 3 and
    // the sum of the cash. insert() returns a valid iterator to the new row, which the lines below
    // need, as the vector may have moved its elements.
    if (row == rows.end()) {
        row = rows.insert(row, std::make_shared<LootBoxData>(LootBoxData{this, &entity}));
        allContent->Add(*row);
    }
    AddPart(entity);
    ++(*row)->count;
    (*row)->score += PayForDuplicate(entity);
}

void LootBoxPage::InitializeItem(Object& row, int, const Framework::RowData& data) {
    auto& item = row.Need<LootBoxItem>();
    item.data = data.As<LootBoxData>();
    // This link back lets RefreshEquipButtons() reach the visible row. It stays empty for rows the
    // list hasn't created yet, and those read the current state when they appear.
    item.data->item = &item;
    row.name = item.data->entity->object().name;
    item.UpdateState(*item.data->entity, item.data->count, item.data->score);
}

void LootBoxPage::RefreshEquipButtons() {
    for (const std::shared_ptr<LootBoxData>& row : *lootBoxes_) {
        if (row->item) row->item->SetAsEquipped(row->entity->isEquipped());
    }
}

// ---- The figure in front of the camera ----

// The figure doesn't load what the player wears.
Object& LootBoxPage::MakeFigure(const Object& model) {
    Object& figure = model.Copy();
    for (SoldierSlotLoader* loader : figure.FindAllBelow<SoldierSlotLoader>()) loader->autoLoad = false;
    return figure;
}

Object& LootBoxPage::CreateGhost() {
    // The ghost is made on first use and kept. DestroyObject() resets its slots, so it starts each
    // item without the last one.
    if (!ghost_) ghost_ = &MakeFigure(*ghostCharacter);
    ghost_->setActive(true);
    return *ghost_;
}

void LootBoxPage::Present(Object& model) {
    auto* figure = model.Find<MenuIdleAnimatorManager>();
    // A model without this animator, as a box may be, keeps its pose. The camera is then aimed at
    // BoxPlace, so callers must put the model there.
    if (figure && &model == ghost_.get()) {
        figure->GoToBindPose(); // in this pose nothing hides the items
    } else if (figure) {
        figure->GoToBigIconPose();
    }
    MenuObjectPreview::LookAt(*Camera::Main(), model.Need<PreviewParams>(), BoxPlace);
}

void LootBoxPage::Spin(Object* model, float speed) {
    // One Rotator serves the box and the figures, so a new target replaces the old one.
    auto& rotator = object().Need<Rotator>();
    rotator.target = model;
    rotator.speed = speed;
    rotator.setEnabled(model != nullptr);
}

void LootBoxPage::SpawnHighlight() {
    const Place& eye = Camera::Main()->place();
    Framework::CacheManager::Spawn(hightlightPrefab.get(), eye.position() + eye.forward() * HighlightDistance,
                                   eye.rotation());
}

void LootBoxPage::DestroyObject() {
    // The rotator lets go of its target before that model is hidden or destroyed.
    Spin(nullptr);
    isBoxShown_ = false;
    if (lootBox_) lootBox_->object().setActive(false);
    // Only the copied soldier is destroyed, and the reference is emptied first. The box and the
    // ghost are kept for reuse.
    if (loadedObject_) std::exchange(loadedObject_, nullptr)->Destroy();
    if (ghost_) {
        for (SoldierSlotLoader* loader : ghost_->FindAllBelow<SoldierSlotLoader>(true)) loader->LoadSlot(0, 0);
        ghost_->setActive(false);
    }
    for (const Ref<Object>& button : equips) button->setActive(true);
}

void LootBoxPage::DisableUI() {
    for (const Ref<Object>& panel : {openLootbox, titlePanel, unlockedParts, completedPanel, duplicatePanel, nextPanel,
                                     closePanel, movieButton, allPanel}) {
        // Panels that aren't assigned are skipped.
        if (panel) panel->setActive(false);
    }
}

// ---- LootBoxItem ----

void LootBoxItem::UpdateState(const MultipartEntity& entity, int count, int cash) {
    icon->setSprite(entity.icon.Load());
    title->setText(entity.uiName());
    subTitle->setText(KindOf(entity));
    plus->setText(Format::ConvertSigned(count));
    // A locked item shows its progress, such as "3 / 5"; an unlocked one shows the text for
    // completed items, even if it has spare parts.
    state->setText(entity.isLocked() ? OutOf(entity.count(), entity.parts()) : Texts::Completed());
    score->setText(Gain(cash));
    duplicatePanel->setActive(cash > 0);
    equipState->setActive(!entity.isLocked());
    SetAsEquipped(entity.isEquipped());
}

void LootBoxItem::SetAsEquipped(bool isEquipped) { equipButton->setActive(!isEquipped); }

void LootBoxItem::Equip() {
    PutOn(*data->entity);
    // All rows are refreshed, not just this one, because the item worn before may be in the list
    // too and needs its button back.
    data->owner->RefreshEquipButtons();
}

} // namespace Olvex::Game
