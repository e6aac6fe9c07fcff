/*
 * Takes a card through its states: hidden, on offer, chosen or dropped, and hidden again. The
 * optional candidate_ tells whether the offer still stands: SetData fills it and Select empties
 * it. ResetAll is the common base state, from which SetData starts and to which ShowSpawning
 * returns. Parts of the card appear and disappear by running their animations between time 0 and 1
 * in either direction.
 */
#include "game/hud/units/UnitHud.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/materials/Sprite.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/ColorAnimationBase.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/values/Fills.h"
#include "game/database/army/UnitEntity.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/widgets/icons/Icons.h"

namespace Olvex::Game {

using Engine::Seconds;
using Framework::ComponentAnimation;

namespace {

constexpr float UnrollTime = 0.5f; // seconds

void Play(ComponentAnimation& animation) {
    animation.setEnabled(true);
    animation.Replay();
}

void PlayBackwards(ComponentAnimation& animation) {
    animation.setEnabled(true);
    animation.Reverse();
}

// Shows one moment of the animation without playing it. It is disabled so that it doesn't move on
// from there.
void Hold(ComponentAnimation& animation, float time) {
    animation.setEnabled(false);
    animation.SetTime(time);
}

} // namespace

// ---- SelectedUnitTypeHud ----

void SelectedUnitTypeHud::Show(UnitCategory category) {
    object().setActive(true);
    header->setText(Framework::Localization::GetText(NameOf(category)));
    icon->setUnitType(category);
    fillTimer->Fill(UnrollTime);
}

void SelectedUnitTypeHud::Hide() { fillTimer->Clear(UnrollTime); }

// ---- On offer ----

void UnitHud::Join(UnitSpawnerHud& bar, int index) {
    spawnerHud_ = &bar;
    index_ = index;
    inOut_ = Find<Framework::InOutTransform>();
    blinkAnimation_ = icon->Find<Framework::ColorAnimationBase>();
    // Comes last, because it uses the two optional animations found above.
    ResetAll();
}

void UnitHud::ResetAll() {
    object().setActive(false);
    candidate_.reset();
    if (inOut_) inOut_->InNow();
    SetBlink(false);
    // Has to follow SetBlink, which sets the icon's colour itself.
    Paint(EnableColor);
    ShowEnergy(0);
    // Time 1 hides these parts, and SetData plays two of them backwards from here. The timer's
    // animation runs the other way, so it is held at 0.
    for (const Animation& part : {iconInOut, energyInOut, unitTypeOut}) Hold(*part, 1);
    Hold(*spawnTimeIn, 0);
    spawnTimer->image().setFillAmount(0);
    spawnTimeIn->object().setActive(false);
    selectedUnitType->object().setActive(false);
    selectedBorder->setActive(false);
    ShowButton({});
}

void UnitHud::SetData(const UnitCandidate& candidate) {
    // Removes what an earlier offer left behind, such as the border or the blinking, before the
    // new group is stored.
    ResetAll();
    object().setActive(true);
    candidate_ = candidate;
    icon->setSprite(candidate.entity->icon.Load());
    unitType->setUnitType(candidate.entity->category);
    xCount->setText(candidate.count > 1 ? "×" + Framework::Format::Convert(candidate.count) : "");
    // Two units that cost 3 each light six heads.
    ShowEnergy(candidate.count * candidate.entity->energyCost);
    PlayBackwards(*iconInOut);
    PlayBackwards(*energyInOut);
    Hold(*unitTypeOut, 0);
}

void UnitHud::UpdateSelectibility(bool isSelectable) {
    if (!candidate_) return;
    Paint(isSelectable ? EnableColor : DisableColor);
    ShowButton(isSelectable);
}

void UnitHud::SetBlink(bool on) {
    // The animation may have stopped at any colour, so the icon is put back to white first.
    icon->setColor(Engine::Color::White);
    if (!blinkAnimation_) return;
    blinkAnimation_->setEnabled(on);
    if (on) blinkAnimation_->Replay();
}

void UnitHud::ShowEnergy(int points) {
    // With 2 points and four heads the comparisons see 2, 1, 0 and -1, so the first two are shown.
    // Points beyond the number of heads have no effect.
    for (const auto& head : energyHeads) head->setActive(points-- > 0);
}

void UnitHud::ShowButton(std::optional<bool> isSelectable) {
    // An empty optional equals neither true nor false, which hides both objects.
    button->setActive(isSelectable == true);
    refusal->setActive(isSelectable == false);
}

void UnitHud::Paint(const Engine::Color& color) {
    iconBackground->setColor(color);
    icon->setColor(color);
}

// ---- Chosen, or not ----

void UnitHud::Click() { spawnerHud_->SelectUnit(index_); }

void UnitHud::Select(bool chosen) {
    constexpr float StillIn = 0.4f;
    // Taking the group out ends the offer, so a second call returns below and UpdateSelectibility
    // no longer repaints the card.
    const std::optional<UnitCandidate> group = std::exchange(candidate_, std::nullopt);
    if (!group) return;
    SetBlink(false);
    selectedBorder->setActive(chosen);
    ShowButton({});
    // From this time on the icon counts as hidden, and playing the animation again would bring it
    // back. The chosen card keeps its icon until its cooldown has passed.
    if (!chosen && iconInOut->currentTime() < StillIn) Play(*iconInOut);
    Play(*energyInOut);
    Play(*unitTypeOut);
    if (chosen) Start(ShowSpawning(*group));
}

// Receives the group by value, because candidate_ is already empty and the routine outlives the
// call.
Engine::Routine UnitHud::ShowSpawning(UnitCandidate group) {
    co_await Seconds(1);
    if (inOut_) {
        inOut_->Out();
        co_await Seconds(0.5);
    }
    spawnTimeIn->object().setActive(true);
    Play(*spawnTimeIn);
    // Three units with a cooldown of 4 seconds fill the timer in 12.
    spawnTimer->Fill(static_cast<float>(group.count * group.entity->cooldown));
    selectedUnitType->Show(group.entity->category);

    // The full duration is waited for after Spawn, so time spent in the loop keeps the card in
    // place longer.
    const float duration = spawnTimer->duration();
    while (!spawnerHud_->isReadyToSpawn()) co_await Seconds(0.1);
    spawnerHud_->Spawn();
    co_await Seconds(duration);

    Play(*iconInOut);
    selectedUnitType->Hide();
    PlayBackwards(*spawnTimeIn);
    // Gives the closing animations time before ResetAll jumps to their end.
    co_await Seconds(1);
    ResetAll();
}

} // namespace Olvex::Game
