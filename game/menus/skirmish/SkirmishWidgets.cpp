/*
 * Draws the skirmish button with its slots, and the single rewards of a round. The button keeps no
 * state of its own but reads the rank and the slots anew: Check redraws it at the start, on a
 * change of language and after a completed task, while FrameStep only updates whether it can be
 * clicked. A reward slot is emptied first, and then the parts that suit the type of reward are
 * switched on. Its particle effect is a separate copy in the 3D scene, made when the slot is
 * enabled and destroyed when it is disabled.
 */
#include "game/menus/skirmish/SkirmishWidgets.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/values/MathHelper.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/VIPData.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::Format;

namespace {

constexpr std::string_view Highlight = "00A7FF";

bool IsUnlocked() { return GameDatabase::instance()->rank() >= Skirmishes::instance()->unlockRank; }

void Switch(const auto& part, bool on) { part->object().setActive(on); }

// The icon of a reward that works for some hours, or none for other rewards.
Ref<Sprite> IconOfLasting(RewardType type) {
    const IconHost& icons = *IconHost::instance();
    if (type == RewardType::HealthPowerBand) return icons.healthPowerBand;
    if (type == RewardType::DamagePowerband) return icons.damagePowerBand;
    if (type == RewardType::ReloadPowerband) return icons.reloadPowerBand;
    if (type == RewardType::VIP) return GameDatabase::instance()->vip->smallIcon.Load();
    return nullptr;
}

} // namespace

// ---- SkirmishButton ----

void SkirmishButton::Created() { GameDatabase::instance()->taskCompleted.Add(this, &SkirmishButton::OnTaskCompleted); }

// Other handlers of the same event fill the slot, maybe after this one. So the button is refreshed at the end of the
// frame.
void SkirmishButton::OnTaskCompleted(Framework::Managers::Database&, Framework::Managers::Database::Task&) {
    if (object().activeInTree()) Start(CheckAfterFrame());
}

Routine SkirmishButton::CheckAfterFrame() {
    co_await EndOfFrame();
    Check();
}

void SkirmishButton::Check() {
    const Skirmishes& skirmishes = *Skirmishes::instance();
    lock->setActive(!IsUnlocked());
    info->setActive(IsUnlocked());
    // Below the unlocking rank, the timer and the slots are left as they were. Only the lock, the
    // hint with the needed rank and the hidden count matter then.
    if (!IsUnlocked()) {
        if (count) Switch(count, false);
        return unlock->setText(TextFormat::GetUnlockAtRank(skirmishes.unlockRank));
    }
    timer->setElapsedTime(skirmishes.timeLeftToNextSlot());
    int left = skirmishes.count();
    // `left` counts down along the row. With 2 filled slots out of 3 it is 2, 1 and 0, so the
    // first two get the player's colour and the last one is grey.
    for (const Ref<Image>& slot : slots) slot->setColor(left-- > 0 ? Colors::PlayerColor.normal : Color::Grey);
    UpdateCount();
}

void SkirmishButton::UpdateCount() const {
    if (!count) return;
    Switch(count, true);
    count->setText("(" + Convert(Skirmishes::instance()->count()) + ")");
}

// Checked each frame, so a change of the rank or the slots takes effect here even if nobody calls
// Check.
void SkirmishButton::FrameStep() { object().Need<Button>().setInteractable(canPlay()); }

bool SkirmishButton::canPlay() const { return IsUnlocked() && Skirmishes::instance()->count() > 0; }

void SkirmishButton::Click() {
    // Tested again, since the state of the button dates from the last FrameStep.
    if (canPlay()) page->menu->Show(page.get());
}

// ---- SkirmishRewardSlot ----

void SkirmishRewardSlot::Enabled() {
    if (particle) Start(AddEffect());
}

Routine SkirmishRewardSlot::AddEffect() {
    co_await EndOfFrame(); // the slots are in their places only after the layout
    const Vector2 fromTop =
        Framework::MathHelper::GetScreenRect(object().Need<CanvasRect>(), GameMainMenu::instance()->canvas()).center();
    // The rectangle is measured from the top of the screen, but the ray needs the height from the
    // bottom. On a screen 1080 high, 300 from the top becomes 780.
    const Ray ray = Camera::Main()->ScreenRay({fromTop.x, Display::area().height - fromTop.y});
    // Stands 2 units from the ray's origin, so that it appears behind the slot on the screen, and
    // slightly raised.
    effect_ = &particle->Copy(ray.origin + ray.direction * 2 + Vector3::Up * 0.1f, particle->place().rotation());
    effect_->setActive(true);
}

void SkirmishRewardSlot::Disabled() {
    // Each enabling makes a new copy, so the old one must go or they would pile up.
    if (effect_) effect_->Destroy();
}

void SkirmishRewardSlot::Empty() const {
    object().setActive(false);
    Switch(icon, false);
    for (const Ref<Label>& label : {value, baseValue, textIcon}) Switch(label, false);
    warcardObject->setActive(false);
    for (const Ref<WarcardInfo>& card : warcards) Switch(card, false);
}

void SkirmishRewardSlot::SetDate(const RewardGenerator::Reward& reward) const {
    // Hides whatever an earlier reward has switched on, since the code below only switches on what
    // this one needs.
    Empty();
    object().setActive(true);
    const bool isMultiplied = reward.multiplier > 0;
    baseValue->setText(
        isMultiplied ? Convert(reward.value) + " x " + FormatColored(Convert(reward.multiplier), Highlight) : "");
    Switch(baseValue, isMultiplied);

    // Without a multiplier the value counts once. 600 x 3 gives 1800, and fractions are dropped:
    // 101 x 1.5 = 151.5 becomes 151.
    const int total = Round::Down(std::max(reward.multiplier, 1.0f) * static_cast<float>(reward.value));
    if (reward.type == RewardType::Cash) ShowValue(ConvertPrice(total), IconHost::GetCurrencyIcon(CurrencyType::Cash));
    if (reward.type == RewardType::Gold) ShowValue(ConvertPrice(total), IconHost::GetCurrencyIcon(CurrencyType::Gold));
    if (reward.type == RewardType::Warcard) ShowCards(reward.entityIds);
    // IconOfLasting returns a picture only for rewards measured in hours, so the other types skip
    // this line.
    if (const Ref<Sprite> picture = IconOfLasting(reward.type)) ShowValue(TextFormat::GetHours(total), picture);
    if (reward.type == RewardType::XP) {
        // Experience has no picture. Passing none hides the icon, and the text "XP" takes its
        // place.
        ShowValue(ConvertPrice(total), nullptr);
        textIcon->setText(FormatColored("XP", Highlight));
        Switch(textIcon, true);
    }
}

void SkirmishRewardSlot::ShowValue(const std::string& text, const Ref<Sprite>& picture) const {
    value->setText(text);
    Switch(value, true);
    icon->setSprite(picture);
    Switch(icon, static_cast<bool>(picture));
}

// Shows the cards like a fan.
void SkirmishRewardSlot::ShowCards(const std::vector<uint8_t>& ids) const {
    warcardObject->setActive(true);
    // Ids beyond the number of card widgets are ignored, and spare widgets stay hidden since
    // Empty.
    const size_t count = std::min(ids.size(), warcards.size());
    const float step = count == 2 ? 20 : 30; // degrees between two cards
    for (size_t i = 0; i < count; ++i) {
        WarcardEntity* card = Warcards::instance()->GetWarcard(ids[i]);
        // An id without a card hides its widget, but the place in the fan stays free.
        Switch(warcards[i], card != nullptr);
        warcards[i]->SetData(card);
        // Centres the fan around zero. Three cards stand at -30, 0 and 30 degrees, two at -10 and
        // 10, and a single one upright.
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        warcards[i]->place().setLocalEulerAngles({0, 0, step * fromMiddle});
    }
}

} // namespace Olvex::Game
