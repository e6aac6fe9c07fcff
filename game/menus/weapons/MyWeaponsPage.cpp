/*
 * Holds the one selected weapon that the lists, action panels and value panels share, and moves it
 * when the page opens or the tab changes. The selection is static: setSelectedWeapon stores and
 * saves the weapon, sends weaponChanged and then shows its model. Opening the page or changing the
 * tab goes through SelectWeapon, whose routine GoTo spreads the work over several frames, while a
 * tapped row calls setSelectedWeapon at once. FrameStep watches the selected weapon's upgrade and
 * repeats the notification when its time is over.
 */
#include "game/menus/weapons/MyWeaponsPage.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/core/values/MathHelper.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/weapons/WeaponLists.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;
namespace MathHelper = Framework::MathHelper;

namespace {

bool IsTab(int tab) { return tab >= 0 && tab < std::ssize(WeaponClassNames); }

int TabOf(const WeaponEntity& weapon) {
    const int tab = static_cast<int>(weapon.weaponClass().type);
    return IsTab(tab) ? tab : 0;
}

// The saved number holds one weapon id per tab, a byte for each. If byte 2 holds 7, tab 2 gives
// the weapon with id 7; a byte of 0 means that nothing is remembered there.
WeaponEntity* RememberedIn(int tab) {
    const uint8_t id = IsTab(tab) ? MathHelper::GetByte(PrefsData::selectedWeapons(), tab) : 0;
    return id == 0 ? nullptr : Weapons::instance()->GetWeapon(id);
}

} // namespace

// ---- The selected weapon ----

void MyWeaponsPage::setSelectedWeapon(WeaponEntity* weapon) {
    selectedWeapon_ = weapon;
    upgradingTask_ = weapon ? weapon->GetUpgradeTask() : nullptr;
    taskProgressChecked_ = false;
    if (weapon) weapon->ReadActions();
    SaveSelected(weapon);
    weaponChanged();
    MenuObjectPreview* preview = MenuObjectPreview::instance();
    if (preview && selectedWeapon_) preview->SetPath(selectedWeapon_->menuPath());
}

void MyWeaponsPage::SaveSelected(const WeaponEntity* weapon) {
    if (!weapon) return;
    const int remembered = MathHelper::ReplaceByte(PrefsData::selectedWeapons(), TabOf(*weapon), weapon->weaponId);
    // Repeated notifications for the same weapon end here without writing the prefs. The saved tab
    // then stays as it was, too, so merely visiting a tab does not change it.
    if (remembered == PrefsData::selectedWeapons()) return;
    PrefsData::selectedWeapons = remembered;
    PrefsData::preSelectedWPTab = TabOf(*weapon);
    PrefsData::Save();
}

// ---- The page ----

void MyWeaponsPage::Created() {
    FadePage::Created();
    tabs->selectedTabChanged.Add(this, &MyWeaponsPage::OnTabChanged);
}

void MyWeaponsPage::FrameStep() {
    FadePage::FrameStep();
    const auto task = upgradingTask_.lock();
    if (!task || taskProgressChecked_ || task->totalProgress() < 1) return;
    // NotifyChange runs setSelectedWeapon, which clears taskProgressChecked_. The flag must
    // therefore be set afterwards, or the panels would be notified again in the next frame.
    NotifyChange();
    taskProgressChecked_ = true;
}

void MyWeaponsPage::Show(bool wasInStack) {
    // This comes before the tabs are activated and select their own weapons. After a dialog the page returns to the
    // weapon shown before. Then its list stays where it is, since the next tap is meant for what the player sees.
    const bool returns = wasInStack && !preSelectedWeapon;
    if (returns) preSelectedWeapon = selectedWeapon_;
    WeaponEntity* weapon = TakeWeaponToOpenOn();
    FadePage::Show(wasInStack);
    // After FadePage::Show, so that this weapon replaces what the tabs selected while they were
    // activated.
    if (weapon) SelectWeapon(TabOf(*weapon), weapon, !returns);

    MenuObjectPreview& preview = *MenuObjectPreview::instance();
    preview.rotationEnable = true;
    preview.ResetRotation();
    preview.RemoveHeadOffset();
}

void MyWeaponsPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    if (byDialog) return;
    StopRoutines();
    // A stopped GoTo does not reach its last line. Without this reset, OnTabChanged would go on
    // ignoring that tab.
    headingFor_ = -1;
    upgradingTask_.reset(); // otherwise the end of the upgrade would show the model again while the page fades
    MenuObjectPreview::instance()->SetPath("");
}

WeaponEntity* MyWeaponsPage::TakeWeaponToOpenOn() {
    // The exchange clears the request, so it counts for one opening.
    if (preSelectedWeapon) return std::exchange(preSelectedWeapon, nullptr).get();
    WeaponEntity* remembered = RememberedIn(PrefsData::preSelectedWPTab());
    return remembered ? remembered : Weapons::GetMostImportantWeapon();
}

MyWeaponsTab& MyWeaponsPage::ListOf(int tab) const {
    return tabs->tabs[static_cast<size_t>(tab)]->Need<MyWeaponsTab>();
}

void MyWeaponsPage::OnTabChanged() {
    const int tab = tabs->selectedTab();
    // setSelectedTab in GoTo leads back here. Reacting to it would stop that routine and put the
    // remembered weapon in place of the requested one.
    if (tab != headingFor_) SelectWeapon(tab, RememberedIn(tab));
}

void MyWeaponsPage::SelectWeapon(int tab, WeaponEntity* weapon, bool scrolls) {
    if (!weapon || !IsTab(tab)) return;
    StopRoutines(); // only the last selection counts
    Start(GoTo(tab, weapon, scrolls));
}

// A tab that is shown for the first time needs some frames before its panels react and its list can scroll.
Routine MyWeaponsPage::GoTo(int tab, Ref<WeaponEntity> weapon, bool scrolls) {
    headingFor_ = tab;
    // Set before the tab is switched, because MyWeaponsTab::Enabled selects this weapon as soon as
    // the tab is shown.
    ListOf(tab).selectedWeapon = weapon;
    tabs->setSelectedTab(tab);
    co_await EndOfFrame();
    setSelectedWeapon(weapon.get());
    co_await NextFrame();
    co_await NextFrame();
    NotifyChange();
    co_await EndOfFrame();
    // Reads the tab and the weapon again, since the player may have tapped another row during the
    // frames waited above.
    if (scrolls) ListOf(tabs->selectedTab()).Select(selectedWeapon());
    headingFor_ = -1;
}

void MyWeaponsPageListener::Send() { SelectionPanel::UpdateAllOn(object()); }

// ---- MyWeaponIcon ----

void MyWeaponIcon::Enabled() {
    if (const WeaponEntity* weapon = FindWeapon()) object().Need<Image>().setSprite(weapon->icon.Load());
}

const WeaponEntity* MyWeaponIcon::FindWeapon() {
    if (const WeaponEntity* important = showImportant ? Weapons::GetMostImportantWeapon() : nullptr) return important;
    const Saved<uint8_t>* slot = Weapons::SlotOf(*SaveGame::profile().player(), classType);
    const uint8_t id = slot ? (*slot)() : 1;
    if (const WeaponEntity* carried = Weapons::instance()->GetWeapon(id)) return carried;
    Log::Warning(NumberText::Format("Can not find weapon id '{0}'", int{id}), this);
    return Weapons::instance()->GetDefaultWeapon(classType);
}

} // namespace Olvex::Game
