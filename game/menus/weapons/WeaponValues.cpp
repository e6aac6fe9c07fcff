/*
 * Turns the selected weapon's figures into bars and a power text, compared with the weapon
 * equipped in the same class. BarOf and ReloadBarOf gather a value, its bounds, the gain of the
 * next level and the shares of the bar into a Data, which MyWeaponStateBar::SetData draws without
 * knowing what it measures. The sign of colorState carries the comparison: above zero is better,
 * below is worse, and near zero is even. Both panels read the weapon anew from MyWeaponsPage in
 * UpdateContent, so they show a new level as soon as they are notified.
 */
#include "game/menus/weapons/WeaponValues.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;
using WeaponInfo = WeaponEntity::WeaponInfo;

namespace {

constexpr float Negligible = 0.01f;

bool IsWhole(float value) { return std::abs(value - std::trunc(value)) < 0.05f; }
int Whole(float value) { return Round::TowardsZero<int>(value); }
// Gives 1, 0 or -1, so the colour depends on which value is larger and not on how far they are
// apart.
float Compare(float first, float second) { return static_cast<float>((first > second) - (first < second)); }

std::string ValueText(float value) {
    return IsWhole(value) ? Format::ConvertPrice(Whole(value)) : Format::Convert(value, "F1");
}

std::string PlusText(float plus) {
    // No gain gives an empty text rather than a signed zero.
    if (plus == 0) return {};
    return IsWhole(plus) ? Format::ConvertSigned(Whole(plus)) : Format::ConvertSigned(plus, "F1");
}

std::string MaxText(int max) { return TextFormat::InReadingOrder(Texts::MaxLower(), Format::ConvertPrice(max)); }
std::string MinText(float min) { return TextFormat::InReadingOrder(Texts::MinLower(), Format::Convert(min, "F1")); }

bool IsEven(float colorState) { return std::abs(colorState) < Negligible; }

Color ColorOf(float colorState) {
    if (IsEven(colorState)) return Colors::PlayerColor.normal;
    return colorState < 0 ? Colors::RedText.normal : Colors::GreenText.normal;
}

const WeaponEntity& RivalOf(const WeaponEntity& weapon) {
    // This can be the weapon itself. The comparison is then even, and SetData hides the marker.
    return *Ref(Weapons::instance()->GetEquippedWeapon(weapon.weaponClass().type));
}

// A value for which more is better.
struct Count {
    // A function instead of a text, so that BarOf fetches the title each time it builds a bar. The
    // member pointers below let the same code serve attack, ammo and magazine.
    const std::string& (*title)();
    int WeaponInfo::* value;
    int (WeaponEntity::*min)() const;
    int (WeaponEntity::*max)() const;
    int (WeaponClass::*best)() const;
};
constexpr Count Attack{Texts::Attack, &WeaponInfo::attack, &WeaponEntity::minAttack, &WeaponEntity::maxAttack,
                       &WeaponClass::maxAttack};
constexpr Count Ammo{Texts::Ammo, &WeaponInfo::ammo, &WeaponEntity::minAmmo, &WeaponEntity::maxAmmo,
                     &WeaponClass::maxAmmo};
constexpr Count Magazine{Texts::Magazine, &WeaponInfo::magazine, &WeaponEntity::minMagazine, &WeaponEntity::maxMagazine,
                         &WeaponClass::maxMagazine};

// With 40 now, 46 at the next level, a rival at 50 and a class best of 80, plus is 6, percent 0.5,
// position 0.625 and colorState -1, which is red. The class best is a divisor and must not be
// zero.
MyWeaponStateBar::Data BarOf(const WeaponEntity& weapon, const Count& count) {
    const auto in = [&](const WeaponInfo& info) { return static_cast<float>(info.*count.value); };
    const float own = in(weapon.GetUpgradeInfo().current);
    const float gain = in(weapon.GetUpgradeInfo().next) - own;
    const float rival = in(RivalOf(weapon).GetUpgradeInfo().current);
    const auto best = static_cast<float>((weapon.weaponClass().*count.best)());
    return {.title = count.title(),
            .value = own,
            .min = static_cast<float>((weapon.*count.min)()),
            .max = static_cast<float>((weapon.*count.max)()),
            .plus = gain,
            .percent = own / best,
            .position = rival / best,
            .isUpgrading = gain > 0 && weapon.GetUpgradeTask(),
            .colorState = Compare(own, rival)};
}

// Reload times are cut to tenths at each level, so the bounds are, too.
MyWeaponStateBar::Data ReloadBarOf(const WeaponEntity& weapon) {
    const float own = weapon.currentReloadTime();
    const float change = weapon.GetUpgradeInfo().deltaReload();
    const float rival = RivalOf(weapon).currentReloadTime();
    const float best = Weapons::CutToTenths(weapon.weaponClass().minReload());
    // Less is better here, so min holds the longest time and max the shortest. With a class best
    // of 1.5, an own time of 3 and a rival at 2, percent is 0.5, position 0.25 and colorState -1.
    // A time equal to the class best gives an empty bar. The comparison has its arguments swapped,
    // so that a shorter own time comes out positive.
    return {.title = Texts::Reload(),
            .value = own,
            .min = Weapons::CutToTenths(weapon.maxReload()),
            .max = Weapons::CutToTenths(weapon.minReload()),
            .plus = change,
            .percent = 1 - best / own,
            .position = 1 - best / rival,
            .isUpgrading = change < -Negligible && weapon.GetUpgradeTask(),
            .colorState = Compare(rival, own)};
}

} // namespace

void MyWeaponStateBar::SetData(const Data& data) {
    title->setText(data.title);
    value->setText(ValueText(data.value));
    // Bounds in falling order mark a value for which less is better. For reload times from 3 down
    // to 2, the label shows 2.0 as the minimum.
    max->setText(data.min <= data.max ? MaxText(Whole(data.max)) : MinText(data.max));
    plus->setText(PlusText(data.plus));
    fill->setFillAmount(data.percent);
    upgrading->setActive(data.isUpgrading);

    const bool isEven = IsEven(data.colorState);
    fill->setColor(ColorOf(data.colorState));
    value->setColor(isEven ? Color::White : ColorOf(data.colorState));
    position->object().setActive(!isEven);
    if (isEven) return;
    // Both anchors get the same x, which puts the marker at that share of its parent's width. Its
    // height and offsets are kept.
    position->Set({data.position, position->anchorMin().y}, {data.position, position->anchorMax().y},
                  position->offsetMin(), position->offsetMax());
}

void MyWeaponState::UpdateContent() {
    const WeaponEntity* weapon = MyWeaponsPage::selectedWeapon();
    if (!weapon) return;
    name->setText(weapon->uiName());
    const EntityUpgrade& upgrade = weapon->upgrade();
    level->setText(Format::Convert(upgrade.currentLevel()) + "/" + Format::Convert(upgrade.levelCount()));

    const WeaponClassType classType = weapon->weaponClass().type;
    const bool isHandgun = classType == WeaponClassType::Handgun;
    attack->SetData(BarOf(*weapon, Attack));
    empty->setActive(isHandgun);
    magazine->object().setActive(!isHandgun);
    // Explosives show their ammo in the bar that other classes use for the magazine. Handguns show
    // the empty object in its place.
    if (!isHandgun) magazine->SetData(BarOf(*weapon, classType == WeaponClassType::Explosive ? Ammo : Magazine));
    reload->SetData(ReloadBarOf(*weapon));
}

void MyWeaponPowerState::UpdateContent() {
    const WeaponEntity* weapon = MyWeaponsPage::selectedWeapon();
    if (!weapon) return;
    const int gain = weapon->GetUpgradeInfo().deltaPower();
    max->setText(MaxText(weapon->maxPower()));
    value->setText(Format::Convert(weapon->currentPower()));
    // The difference is a whole number, so a single point is enough for a colour: 120 against 130
    // gives -10 and red.
    value->setColor(ColorOf(static_cast<float>(weapon->currentPower() - RivalOf(*weapon).currentPower())));
    plus->setText(Format::ConvertSigned(gain));
    upgrading->setActive(gain >= 1 && weapon->GetUpgradeTask());
}

} // namespace Olvex::Game
