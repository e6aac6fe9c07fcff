/*
 * Builds the weapon list of a class and keeps its rows, headers and badges current. A tab fills
 * its scroll view in Started, and InitializeItem later binds a row to a weapon or a header to a
 * type. A tapped row goes through its tab's Mark to MyWeaponsPage, whose weaponChanged event comes
 * back to the row of that weapon and to the selected tab button. Until Started has set class_, a
 * tab selects nothing on the page and a tab button counts nothing.
 */
#include "game/menus/weapons/WeaponLists.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::RowData;

namespace {

constexpr float HeaderSize = 0.2f; // relative to the height of a weapon's row

void ShowCount(Object& badge, Label& text, int count) {
    badge.setActive(count > 0);
    if (count > 0) text.setText(Framework::Format::Convert(count));
}

} // namespace

// ---- MyWeaponsTab ----

void MyWeaponsTab::Created() { scrollView->initialize.Add(this, &MyWeaponsTab::InitializeItem); }

void MyWeaponsTab::Enabled() {
    if (!selectedWeapon) selectedWeapon = Weapons::instance()->GetEquippedWeapon(classType);
    // When the tab is shown for the first time, this runs before Started and class_ is still null.
    // Started then makes the selection itself, once the list exists.
    if (selectedWeapon && class_) MyWeaponsPage::setSelectedWeapon(selectedWeapon.get());
}

void MyWeaponsTab::Started() {
    class_ = Weapons::instance()->GetClass(classType);
    for (const WeaponGroup& group : MakeGroups()) {
        // Headers are added as a WeaponGroup and rows as a WeaponEntity; InitializeItem tells them
        // apart by that type.
        scrollView->Add(std::make_shared<WeaponGroup>(group), headerPrefab, HeaderSize);
        for (const Ref<WeaponEntity>& weapon : group.weapons) scrollView->Add(weapon);
    }
    MyWeaponsPage::setSelectedWeapon(selectedWeapon.get());
}

std::vector<MyWeaponsTab::WeaponGroup> MyWeaponsTab::MakeGroups() const {
    std::vector<WeaponGroup> groups;
    for (const Ref<WeaponEntity>& weapon : *class_) {
        // Groups keep the order in which their types first appear: weapons of types A, B, A give A
        // with two weapons, then B with one. insert returns a new iterator because growing the
        // vector can invalidate the old one.
        auto group = std::ranges::find(groups, weapon->type, &WeaponGroup::type);
        if (group == groups.end()) group = groups.insert(group, {weapon->type, {}});
        group->weapons.push_back(weapon);
    }
    return groups;
}

void MyWeaponsTab::InitializeItem(Object& row, int, const RowData& data) {
    if (const auto group = data.As<WeaponGroup>()) return row.Need<MyWeaponHeader>().SetType(group->type);
    items_.emplace_back(&row.Need<MyWeaponItem>())->SetData(*this, *data.As<WeaponEntity>());
}

void MyWeaponsTab::Select(const MyWeaponItem* row) {
    if (row) Mark(row->weapon());
}

void MyWeaponsTab::Select(WeaponEntity* weapon) {
    // Looking up the id in this class and comparing the result rejects a weapon of another class.
    // Before Started a request is dropped, which is why GoTo waits some frames before it calls
    // this.
    if (!weapon || !class_ || class_->GetWeapon(weapon->weaponId) != weapon) return;
    Mark(weapon);
    scrollView->ScrollTo(weapon);
}

void MyWeaponsTab::Mark(WeaponEntity* weapon) {
    // Must come first: setSelectedWeapon sends weaponChanged, and the row then compares its weapon
    // with this field to draw the border.
    selectedWeapon = weapon;
    MyWeaponsPage::setSelectedWeapon(weapon);
    // The row that loses the selection ignores weaponChanged, so its border is removed here.
    UpdateContent();
}

void MyWeaponsTab::UpdateContent() {
    for (const Ref<MyWeaponItem>& item : items_) item->RefreshSelected();
}

// ---- MyWeaponHeader ----

void MyWeaponHeader::SetType(WeaponType type) {
    // Kept so that Follow can set the text again when the language changes.
    type_ = type;
    Follow();
}

void MyWeaponHeader::Follow() { header->setText(Framework::Localization::GetText(NameOf(type_))); }

// ---- MyWeaponItem ----

const NameTable* MyWeaponItem::names() const {
    static const NameTable table =
        NameTable(Component::names()).Operation("UpdateActionCount", &MyWeaponItem::UpdateActionCount);
    return &table;
}

void MyWeaponItem::Created() { MyWeaponsPage::weaponChanged.Add(this, &MyWeaponItem::OnWeaponChanged); }

void MyWeaponItem::OnWeaponChanged() {
    if (weapon() == MyWeaponsPage::selectedWeapon()) Refresh();
}

void MyWeaponItem::SetData(MyWeaponsTab& tab, WeaponEntity& weapon) {
    tab_ = &tab;
    weapon_ = &weapon;
    object().name = weapon.object().name;
    Refresh();
}

bool MyWeaponItem::isSelected() const { return selectedBorder->active(); }
void MyWeaponItem::setIsSelected(bool on) { selectedBorder->setActive(on); }

void MyWeaponItem::Click() {
    object().Need<PoundSmallController>().pound->Set();
    Framework::SoundManager::Play("Click");
    tab_->Select(this);
}

void MyWeaponItem::Refresh() {
    // Enabled can call this before SetData has given the row a weapon.
    if (!weapon_) return;
    icon->setSprite(weapon_->icon.Load());
    title->setText(weapon_->uiName());
    UpdateText();
    UpdateActionCount();
    RefreshSelected();
}

void MyWeaponItem::UpdateText() {
    const bool isLocked = weapon_->isLocked();
    lock->setActive(isLocked);
    name->object().parent()->setActive(isLocked || !weapon_->isBought());
    currency->object().parent()->setActive(!isLocked);
    // A locked weapon shows the rank it needs and no currency. An unlocked one that is not bought
    // shows the offer with its currency.
    if (isLocked) return name->setText(TextFormat::GetRank(weapon_->realUnlockRank()));
    if (weapon_->isBought()) return;
    currency->setCurrency(weapon_->buyPrice.currency);
    name->setText(Texts::BuyNow());
}

void MyWeaponItem::UpdateActionCount() {
    if (weapon_) ShowCount(*notification, *notificationText, weapon_->actionCount());
}

void MyWeaponItem::RefreshSelected() {
    if (tab_) setIsSelected(weapon_ == tab_->selectedWeapon);
    // A class's first weapon is equipped from the start, even before it is bought.
    equipped->setActive(weapon_->isBought() && weapon_->isEquipped());
    // Buying changes the selected weapon, so a plain refresh of the marks must renew its text as
    // well.
    if (isSelected()) UpdateText();
}

// ---- MyWeaponTabButton ----

const NameTable* MyWeaponTabButton::names() const {
    static const NameTable table =
        NameTable(TabButton::names()).Operation("UpdateActionCount", &MyWeaponTabButton::UpdateActionCount);
    return &table;
}

void MyWeaponTabButton::Enabled() {
    TabButton::Enabled();
    UpdateActionCount();
}

void MyWeaponTabButton::Started() {
    class_ = Weapons::instance()->GetClass(classType);
    UpdateActionCount();
    MyWeaponsPage::weaponChanged.Add(this, &MyWeaponTabButton::OnWeaponChanged);
}

void MyWeaponTabButton::OnWeaponChanged() {
    // The selected weapon is taken to belong to the selected tab, so the other buttons skip the
    // recount.
    if (isSelected()) UpdateActionCount();
}

void MyWeaponTabButton::UpdateActionCount() {
    if (!class_) return;
    int sum = 0;
    // Weapons with 1, 0 and 2 actions give a badge of 3; a sum of 0 hides it.
    for (const Ref<WeaponEntity>& weapon : *class_) sum += weapon->actionCount();
    ShowCount(*notification, *notificationText, sum);
}

} // namespace Olvex::Game
