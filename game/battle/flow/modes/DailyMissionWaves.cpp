// Missions with three waves. After each wave there are a pause and a countdown, and before a boss also his own timer.
#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/database/army/Units.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"

namespace Olvex::Game {

using namespace Framework;
using Format::Convert;
namespace NumberText = Engine::NumberText;

namespace {

constexpr int LastWave = DailyMissionManager::WaveCount - 1;
constexpr int WaveGrowth = 2; // units
constexpr const char* Red = "FF0000";
constexpr float BossHealth = 5; // times the usual health of such a unit

// Seconds.
constexpr float FirstBanner = 3;
constexpr float WaveInterval = 2;
constexpr float Countdown = 7;
constexpr int HeardFrom = 3; // seconds before its end at which the countdown begins to tick
constexpr float BannerExit = 1.5f;
constexpr float BossDelay = 10;

UnitNames BossKind() { return SaveGame::profile().dailyMissions.heroicBoss(); }

int WholeSecondsLeft(const TimeWatch& watch) { return Engine::Round::Down<int>(watch.timeLeft()); }

std::string Announcement(int waveIndex, bool isBossWave, int seconds) {
    if (isBossWave) return NumberText::Format(Texts::BossWaveInFormat(), Convert(seconds), Red);
    return NumberText::Format(Texts::WaveInFormat(), Convert(waveIndex + 1), Convert(seconds), Red);
}

} // namespace

// Looks after the boss and a finished wave first, since both can end the mission. Then just one of
// countdown, wait for the boss or fight has its turn, so the stream sends nobody during the
// countdown and the wait.
void DailyMissionManager::UpdateWaves() {
    // The index stays at -1 until the first update of the running battle.
    if (waveIndex_ < 0) BeginFirstWave();
    if (bossSpawned_) WatchBoss();
    if (!ended_ && killCount_ >= waveUnitCount_) CloseWave();
    if (ended_) return;

    // The boss's timer is already begun during the countdown, so this check has to come before the
    // next one.
    if (nextWaveWatch_.isEnabled()) return CountDown();
    if (bossWatch_.isEnabled()) return AwaitBoss();
    FightWave();
}

// ---- From wave to wave ----

void DailyMissionManager::BeginFirstWave() {
    waveIndex_ = killCount_ = spawnedCount_ = 0;
    display_.isBannerShown = display_.waves.front().isShown = true;
    display_.waveNumber = Convert(1);
    display_.waveCenter = NumberText::Format(Texts::WaveStartedFormat(), Convert(1), Red);
    Hud::Get().ShowFirstWave();
    Start(ReportWaveAfter(FirstBanner));
}

void DailyMissionManager::FightWave() {
    if (!bossSpawned_) {
        display_.state = NumberText::Format(Texts::UnitsFormat(), Convert(killCount_), Convert(waveUnitCount_));
        // Kills may exceed the count, and the count may be 0, hence the two limits. With 3 of 8
        // killed the bar stands at 5 / 8 = 0.625.
        const int left = std::max(waveUnitCount_ - killCount_, 0);
        display_.bar = static_cast<float>(left) / static_cast<float>(std::max(waveUnitCount_, 1));
    }
    // Without a boss the stream stops at the size of the wave. Beside him it goes on for as long
    // as he lives.
    if (bossSpawned_ || spawnedCount_ < waveUnitCount_) Spawn();
}

// Called at each update once enough units are dead, so the interval watch tells the steps apart.
// If it isn't enabled, it begins, and the end of the wave is raised this one time. Once it is
// over, it is ended, which makes it ready for the next wave, and that wave is announced.
void DailyMissionManager::CloseWave() {
    if (waveIndex_ == LastWave) {
        // A boss wave can't be won by numbers; it takes the death of the boss.
        if (!isBossWave()) End(true);
    } else if (!waveIntervalWatch_.isEnabled()) {
        waveIntervalWatch_.Begin(WaveInterval);
        GameEvents::RaiseWaveEnded();
    } else if (waveIntervalWatch_.isOver()) {
        waveIntervalWatch_.End();
        AnnounceNextWave();
    }
}

void DailyMissionManager::AnnounceNextWave() {
    // Down to the increment below, waveIndex_ still means the wave just cleared. After the first
    // wave the banner's cleared part gets the number 1, and waveNumber then becomes 2.
    display_.waves.at(static_cast<size_t>(waveIndex_)).isPassed = true;
    display_.waveLeft = NumberText::Format(Texts::WaveFormat(), Convert(waveIndex_ + 1));
    display_.waveRight = Format::FormatColored(Texts::Cleared(), Colors::PlayerColor.normal);
    if (Localization::isRightToLeft()) std::swap(display_.waveLeft, display_.waveRight);

    killCount_ = spawnedCount_ = 0;
    // A mission that begins with 8 units has 10 in its second wave and 12 in its third.
    waveUnitCount_ += WaveGrowth;
    if (++waveIndex_ == LastWave) ++stream_.maxAlive;
    nextWaveWatch_.Begin(Countdown);
    nextWaveSeconds_ = WholeSecondsLeft(nextWaveWatch_);

    display_.waveNumber = Convert(waveIndex_ + 1);
    display_.waveCenter = Announcement(waveIndex_, isBossWave(), nextWaveSeconds_ + 1);
    // Has to follow the setting of waveNumber, which AnnounceBoss clears in favour of the icon.
    if (isBossWave()) AnnounceBoss();
    Hud::Get().ShowNextWave();
}

void DailyMissionManager::CountDown() {
    // There is no return in this branch: the last pass goes on below, where it begins the boss's
    // timer for the last time.
    if (nextWaveWatch_.isOver()) {
        nextWaveWatch_.End();
        display_.waves.at(static_cast<size_t>(waveIndex_)).isShown = true;
        Hud::Get().ResumeWave();
        Start(ReportWaveAfter(BannerExit));
    }
    display_.state.clear();
    display_.bar = 1;

    // Updates come several times a second, but text and sound follow only when the whole second
    // changes: between 3.1 and 2.9 seconds left the number goes from 3 to 2.
    if (const int seconds = WholeSecondsLeft(nextWaveWatch_); std::exchange(nextWaveSeconds_, seconds) != seconds) {
        if (seconds <= HeardFrom) Hud::Get().PlayTimeStep();
        display_.waveCenter = Announcement(waveIndex_, isBossWave(), seconds);
    }
    if (!isBossWave()) return;
    // Since the delay counts from the end of the countdown, he comes no sooner than 7 + 10 = 17
    // seconds after his announcement.
    bossWatch_.Begin(BossDelay); // begins again at each update until the countdown ends
    display_.fill = Display::Fill::White;
    display_.state = Texts::BossHealth();
}

// Raises nothing after the battle's end, where the event would start the battle's music again.
Engine::Routine DailyMissionManager::ReportWaveAfter(float seconds) {
    co_await Engine::Seconds(seconds);
    if (BattleManager::battleEnable) GameEvents::RaiseWaveStarted();
}

// ---- The boss ----

bool DailyMissionManager::isBossWave() const {
    return waveIndex_ == LastWave && mission_->battleType() == DailyMissionBattleType::SurviveWavesAndBoss;
}

void DailyMissionManager::AnnounceBoss() {
    const UnitEntity* kind = Units::instance()->GetUnit(BossKind());
    if (kind) display_.bossIcon = kind->icon;
    display_.waves.back().isBoss = true;
    display_.waveNumber.clear();
    // Noted before he can come, so that IsBoss can rule these units out later.
    for (const Engine::Ref<Actor>& unit : ActorManager::EnemyFriends()) leftOver_.push_back(unit->controllerId);
}

// If no spawner can take the boss, each update tries again. On the guest's device he comes when the host sends him.
void DailyMissionManager::AwaitBoss() {
    display_.state = Texts::BossIncoming();
    display_.bar = 1 - bossWatch_.percent();
    if (!bossWatch_.isOver()) return;
    // A guest passes here without sending anything. For the host, success only means that the boss
    // is queued, so boss_ stays empty until FindBoss sees him.
    bossSpawned_ = !BattleManager::isServer() || UnitStream::Send(Units::instance()->GetUnit(BossKind()));
    if (!bossSpawned_) return;

    // With the watch ended, UpdateWaves goes on to FightWave from the next update.
    bossWatch_.End();
    display_.fill = Display::Fill::Red;
    display_.state = Texts::BossHealth();
    display_.bar = 1;
}

// Looks for the boss at each update until he is there, and from then on shows his health.
// OnUnitKilled may have noticed his death earlier, but End lets only the first call count.
void DailyMissionManager::WatchBoss() {
    if (!boss_) FindBoss();
    if (!boss_) return;
    if (boss_->isDead()) return End(true);
    display_.bar = boss_->health()->currentHealth() / boss_->health()->maxHealth;
}

void DailyMissionManager::FindBoss() {
    const std::vector<UnitActor*> units = ActorManager::GetEnemyFriends<UnitActor>(false);
    const auto found = std::ranges::find_if(units, [this](const UnitActor* unit) { return IsBoss(*unit); });
    if (found == units.end()) return;
    boss_ = *found;
    // Leaves the health of a dead boss alone, because WatchBoss asks next whether he is dead.
    if (boss_->isDead()) return;
    // A unit with 200 health gets 1000. This happens once, as FindBoss is only called while boss_
    // is empty.
    const float full = BossHealth * boss_->health()->maxHealth;
    boss_->health()->Reset(full, full);
}

// The boss is the first of his kind who comes in his wave. Others may be left from before, like a helicopter's crew.
bool DailyMissionManager::IsBoss(const UnitActor& unit) const {
    // Once he is found, only that very unit counts, so another of his kind sent beside him can't
    // end the mission. Until then his kind and the noted ids decide, which lets OnUnitKilled
    // recognise a boss who dies before an update has found him.
    if (boss_) return boss_ == &unit;
    return bossSpawned_ && unit.unitId() == BossKind() && std::ranges::count(leftOver_, unit.controllerId) == 0;
}

} // namespace Olvex::Game
