/*
 * Runs the camp's small economy, one step per frame. Nothing happens until the time is
 * synchronized; then Open loads the stored economy or grants the starting cash. From then on each
 * frame pays if it is due, starts a training if there is cash for it, updates the sign and stores
 * the database if it has changed.
 */
#include "content/camp/Camp.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/Task.h"

namespace Olvex::Content {

using namespace Framework::Managers;
using Engine::NumberText::Format;

namespace {

void Say(const std::string& text) { Engine::Log::Plain("Camp: " + text); }

} // namespace

void Camp::HookEvents() { database->entityUpgraded.Add(this, &Camp::RiflemanTrained); }
// The database may be gone by the time the events are unhooked, hence the check.
void Camp::UnhookEvents() {
    if (database) database->entityUpgraded.Remove(this, &Camp::RiflemanTrained);
}

uint32_t Camp::money() const { return database->GetCurrencyCount(CurrencyType::Cash); }

// Storing comes last, so that the pay and the training of this frame go into the same save.
void Camp::FrameStep() {
    if (!isOpen_) {
        if (Framework::UniversalTime::isCurrentlySynced()) Open();
        return;
    }
    // There is at most one pay in a frame: after a pause of 5 s with an interval of 2 s, 10 cash
    // are added, not 20.
    if (payWatch_.isOver()) {
        payWatch_.Begin(payInterval);
        database->AddCurrency(CurrencyType::Cash, pay, Database::CurrencyChangeType::Application);
    }
    TrainOn();
    Show();
    if (database->isChanged()) Store();
}

void Camp::Open() {
    if (!save->economy.empty() && !database->Load(save->economy)) {
        Engine::Log::Error("The stored economy can't be read; the camp stays closed, and nothing is stored over it",
                           this);
        // isOpen_ stays false, so FrameStep can't reach Store and overwrite the text that couldn't
        // be read.
        return setEnabled(false);
    }
    isOpen_ = true;
    payWatch_.Begin(payInterval);
    if (save->economy.empty()) {
        database->AddCurrency(CurrencyType::Cash, startMoney, Database::CurrencyChangeType::Application);
        Say(Format("opened with {0} cash", money()));
        return;
    }
    Say(Format("open again with {0} cash, the rifleman at level {1}", money(), training->currentLevel()));
    for (const std::shared_ptr<Database::Task>& task : database->GetTasksById(training->id)) {
        const float left = task->timeLeftToComplete();
        Say(left > 0 ? Format("training goes on for {0:F0} s", left) : "the training is over");
    }
}

void Camp::TrainOn() {
    // A task that is still listed blocks the next one, so there is one training at a time.
    if (!training->canLevelUp() || !database->GetTasksById(training->id).empty()) return;
    if (!database->CanBuy(training->price())) return;
    // The price is taken when the task begins, so the message below already shows the reduced
    // cash.
    database->CreateTask({.name = "Train the rifleman",
                          .itemId = training->id,
                          .autoComplete = true,
                          .interval = training->duration(),
                          .repeatCount = 1,
                          .actionValue = 1,
                          .action = Database::TaskAction::UpgradeEntity,
                          .priceMode = Database::TaskPriceMode::BuyAtBegin,
                          .repeatPrice = training->price()});
    Say(Format("trains the rifleman for {0:F0} s; {1} cash left", training->duration(), money()));
}

void Camp::RiflemanTrained(int) { Say(Format("the rifleman has reached level {0}", training->currentLevel())); }

void Camp::Show() {
    const std::vector<std::shared_ptr<Database::Task>> tasks = database->GetTasksById(training->id);
    sign->setText(Format("Cash: {0}\nRifleman: level {1} of {2}\n{3}", money(), training->currentLevel(),
                         training->levelCount(), tasks.empty() ? "Saves for the next training" : "In training"));
    // The first task is enough, since TrainOn adds none while another is listed.
    progress->setFillAmount(tasks.empty() ? 0 : tasks.front()->totalProgress());
}

void Camp::Store() {
    // The text must be in place before the call to Save, because CommiteChanges copies it from
    // there into the profile.
    save->economy = database->Save();
    save->Save(false);
}

} // namespace Olvex::Content
