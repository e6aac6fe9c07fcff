// When each tutorial of the main menu is due, and the kinds of step that they have beside the plain one.
#pragma once

#include "framework/ui/tutorial/Tutorial.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

class FadeDialog;
class RankUpDialog;
enum class BootcampState : int32_t;

// ---- Between the battles of the boot camp ----

// It begins at the first item of the new rank. To find it available also sees to it that the player can pay.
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

// ---- After it ----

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
    Engine::Ref<FadeDialog> dialog; // it outlasts the step

    void OnShow() override;
};

class UnitCategoriesPage : public Framework::TutorialPage {
public:
    Engine::Ref<Engine::Object> dialog; // on for as long as the step lasts

    void OnShow() override;
    void OnHide() override;
};

} // namespace Olvex::Game
