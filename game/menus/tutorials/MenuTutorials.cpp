/*
 * Decides from the saved profile, the rank and the units whether each tutorial of the menu is due.
 * The two purchase tutorials share Prepare, which also changes state: it may give the player money
 * and aims the first page at the item on screen. The special pages open a dialog when their step
 * begins, and one of them closes it again.
 */
#include "game/menus/tutorials/MenuTutorials.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/state/BootcampState.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr int BattlesBeforeCategories = 8;
constexpr int BattlesBeforeCustomization = 13;
constexpr int UnitsToChooseFrom = 9;
constexpr int LastRankToBeTaught = 29;

BootcampState Camp() { return SaveGame::profile().bootcamp(); }

} // namespace

// ---- Between the battles of the boot camp ----

bool FirstPurchase::Prepare(BootcampState nextCamp, const Price& price) {
    if (!dialog->isVisible() || Camp() != nextCamp) return false;
    GameDatabase& economy = *GameDatabase::instance();
    if (!economy.CanBuy(price)) {
        // Adds the whole price and not just the missing part. Once the player can pay, a repeated
        // check adds nothing more.
        economy.AddCurrency(price.currency, price.count);
    }
    if (const auto* item = dialog->content->FindBelow<RankupRewardItem>(true)) {
        // The target is taken from the reward found in the dialog, so it can't be set in advance.
        // The tutorial must have at least one page.
        Framework::TutorialPage& first = *pages.front();
        first.targetButton = item->details->Find<Button>();
        first.targetMask = item->details->Find<CanvasRect>();
        first.hideOnTarget = false;
    }
    return true;
}

bool BuyFirstGrenade::IsAvailable() {
    return Prepare(BootcampState::Camp2, Ref(Weapons::instance()->GetWeapon(WeaponNames::Grenade))->buyPrice);
}

bool BuyFirstUnit::IsAvailable() {
    return Prepare(BootcampState::Camp3, Ref(Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier))->buyPrice);
}

// ---- After the boot camp ----

bool ChangeName::IsAvailable() {
    const std::string name = SaveGame::profile().player()->playerName();
    // The name counts as unchanged while it contains the default word anywhere, so a player who
    // keeps that word in a new name is still asked.
    return Camp() == BootcampState::Completed && name.find(UserData::Fighter()) != std::string::npos;
}

bool GetInvitationCode::IsAvailable() {
    return Camp() == BootcampState::Completed && !SaveGame::profile().getInvitationCode();
}

bool Customization::IsAvailable() { return SaveGame::profile().battleCounter() >= BattlesBeforeCustomization; }

bool SelectActiveUnits::IsAvailable() {
    // The last rank is included: at rank 29 the tutorial can still appear, at rank 30 no longer.
    return Camp() >= BootcampState::Completed && Units::instance()->numberOfUnlockedUnits() >= UnitsToChooseFrom &&
           GameDatabase::instance()->rank() <= LastRankToBeTaught;
}

bool UnitCategories::IsAvailable() { return SaveGame::profile().battleCounter() >= BattlesBeforeCategories; }

// ---- Steps ----

void ShowDialogPage::OnShow() {
    TutorialPage::OnShow();
    dialog->ShowDialog();
}

void UnitCategoriesPage::OnShow() {
    TutorialPage::OnShow();
    dialog->setActive(true);
}

void UnitCategoriesPage::OnHide() {
    TutorialPage::OnHide();
    dialog->setActive(false);
}

} // namespace Olvex::Game
