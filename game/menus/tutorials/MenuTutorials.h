// The conditions for each tutorial of the main menu, and their special steps.
#pragma once

#include "framework/ui/tutorial/Tutorial.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

class FadeDialog;
class RankUpDialog;
enum class BootcampState : int32_t;

// ---- Between the battles of the boot camp ----

// Begins when the player sees the first item of his new rank. If he can't pay for it, IsAvailable gives him the money.
class FirstPurchase : public Framework::Tutorial {
public:
    Engine::Ref<RankUpDialog> dialog;

protected:
    bool Prepare(BootcampState nextCamp, const Price& price);
};

class BuyFirstGrenade : public FirstPurchase {
public:
    bool IsAvailable() override;
};

class BuyFirstUnit : public FirstPurchase {
public:
    bool IsAvailable() override;
};

// ---- After the boot camp ----

class ChangeName : public Framework::Tutorial {
public:
    bool IsAvailable() override;
};

class GetInvitationCode : public Framework::Tutorial {
public:
    bool IsAvailable() override;
};

class Customization : public Framework::Tutorial {
public:
    bool IsAvailable() override;
};

class SelectActiveUnits : public Framework::Tutorial {
public:
    bool IsAvailable() override;
};

class UnitCategories : public Framework::Tutorial {
public:
    bool IsAvailable() override;
};

// ---- Steps ----

class InfoTutorialPage : public Framework::TutorialPage {};

class ShowDialogPage : public Framework::TutorialPage {
public:
    Engine::Ref<FadeDialog> dialog; // stays open after the step

    void OnShow() override;
};

class UnitCategoriesPage : public Framework::TutorialPage {
public:
    Engine::Ref<Engine::Object> dialog; // active only during the step

    void OnShow() override;
    void OnHide() override;
};

} // namespace Olvex::Game
