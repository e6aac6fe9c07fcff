// A camp that trains its rifleman.
#pragma once

#include "content/camp/CampSave.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/managers/Database.h"
#include "framework/managers/EntityUpgrade.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Content {

// Earns money, spends it on one training after the other, and shows how it stands. Trainings go on while the program
// is closed. There is no more to the game yet.
class Camp : public Framework::DynamicBehaviour {
public:
    Engine::Ref<CampSave> save;
    Engine::Ref<Framework::Managers::Database> database;
    Engine::Ref<Framework::Managers::EntityUpgrade> training;
    Engine::Ref<Engine::Label> sign;
    Engine::Ref<Engine::Image> progress; // of the training, as its fill amount
    int startMoney = 100;
    int pay = 10;          // for each pay interval on duty
    float payInterval = 2; // seconds

    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void Open();
    void TrainOn();
    void RiflemanTrained(int upgradeId);
    void Show();
    void Store();
    uint32_t money() const;

    bool isOpen_ = false;
    Framework::TimeWatch payWatch_;
};

} // namespace Olvex::Content
