/*
 * Copies the crate manager's fill and total to the gauge in each frame, and answers two battle
 * events with signs. An announced crate shows the incoming sign; a crate that was hit shows its
 * bonus or the theft, depending on who hit it and whose it was. Slow motion has a routine of its
 * own, because its sign follows the time scale and not a fixed duration.
 */
#include "game/hud/score/ScoreStreakHud.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"

namespace Olvex::Game {

using Engine::RealSeconds;

namespace {

// Reactivates the sign, so that each piece of news is shown for the full time.
void Announce(Engine::Object& sign) {
    sign.setActive(false);
    sign.setActive(true);
}

// Money with a positive value becomes a signed amount; anything else, including money with the
// value 0, becomes a localized name. The type is used as an index, so BonusTypeNames must keep the
// order of the enum.
std::string TextOf(BonusType type, int value) {
    const bool isMoney = type == BonusType::Cash || type == BonusType::Gold;
    if (isMoney && value > 0) return Framework::Format::ConvertSigned(value);
    return Framework::Localization::GetText("Bonus" + std::string(BonusTypeNames[static_cast<size_t>(type)]));
}

} // namespace

void ScoreStreakHud::Started() {
    instance_ = this;
    GameEvents::incomingScoreStreak.Add(this, &ScoreStreakHud::OnIncomingScoreStreak);
    GameEvents::scoreStreak.Add(this, &ScoreStreakHud::OnScoreStreak);
    slowMotion->object().setActive(false);
    bonus->setActive(false);
    crateStolen->setActive(false);
}

void ScoreStreakHud::FrameStep() {
    const ScoreBoxManager* crates = ScoreBoxManager::instance();
    if (!crates) return;
    fill->setFillAmount(crates->playerFill());
    counter->setValue(crates->playerTotalAccolad());
}

void ScoreStreakHud::ShowBonus(BonusType type, int value, bool player) const {
    Announce(*bonus);
    bonusIcon->setSprite(ScoreBoxBonus::GetIcon(type, player));
    // A bonus without an icon is announced by its text alone.
    bonusIcon->setEnabled(bonusIcon->sprite() != nullptr);
    bonusText->setText(TextOf(type, value));
}

void ScoreStreakHud::OnIncomingScoreStreak(bool player) {
    if (!player) return;
    icon->Replay();
    Announce(*incomming);
}

void ScoreStreakHud::OnScoreStreak(const ScoreStreakInfo& crate) {
    if (crate.isPlayer) incomming->setActive(false);
    // A hit by the player's side shows the bonus, whoever owned the crate. The theft sign needs a
    // crate of the player that someone else hit; an opponent hitting his own crate shows neither.
    if (crate.hitter == ActorType::Player || crate.hitter == ActorType::PlayerFriend) {
        ShowBonus(crate.bonus, crate.value, true);
    } else if (crate.isPlayer) {
        Announce(*crateStolen);
    }
    // Slow motion affects the time scale for both sides, so its sign doesn't depend on the hitter.
    if (crate.bonus != BonusType::SlowMotion) return;
    StopRoutines(); // an earlier one would hide the sign
    Start(ShowSlowMotion());
}

Engine::Routine ScoreStreakHud::ShowSlowMotion() {
    constexpr float NearlyNormal = 0.95f; // a time scale from which on the sign is hidden
    slowMotion->object().setActive(true);
    slowMotion->FadeToOne(false);
    // This wait runs in game time: at a time scale of 0.5 it lasts two real seconds. The later
    // ones use real time.
    co_await Engine::Seconds(1); // longer during another slow motion, as is the delay of the new one
    co_await RealSeconds(slowMotion->fadeOutTime + 1);
    while (Engine::Time::scale() < NearlyNormal) co_await RealSeconds(0.1);
    slowMotion->FadeToZero(false);
    // The object stays active until the fade has had time to finish, or the sign would vanish
    // abruptly.
    co_await RealSeconds(slowMotion->fadeInTime + 0.5);
    slowMotion->object().setActive(false);
}

} // namespace Olvex::Game
