// Widgets that show the player's own values and follow their changes, in the label or image of their object.
#pragma once

#include <optional>

#include "framework/core/TimeWatch.h"
#include "framework/managers/Database.h"
#include "framework/ui/localized/FollowsLanguage.h"
#include "game/database/Economy.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Olvex::Game {

class PlayerName : public Framework::FollowsLanguage {
public:
    void Created() override;

private:
    void Follow() override;
};

class UserIdText : public Engine::Component {
public:
    void Enabled() override;
};

class CurrencyText : public Engine::Component {
public:
    CurrencyType currency = CurrencyType::Cash;

    uint32_t count() const { return count_; } // the value shown last
    void setCount(uint32_t count);
    void UpdateText();

    void Started() override;

private:
    using Database = Framework::Managers::Database;
    void OnCurrencyChanged(Database&, CurrencyType changed, int64_t, Database::CurrencyChangeType);

    uint32_t count_ = 0;
};

enum class PowerType : int32_t { Rank, Weapon, Unit, All };

class PowerText : public Framework::FollowsLanguage {
public:
    PowerType powerType = PowerType::Rank;

    void Started() override;
    void FrameStep() override;

private:
    void Follow() override;
    int Power() const;

    int shown_ = 0;
};

// ---- The rank ----

// A player without any experience has no rank yet. These widgets show him at the beginning of rank 1.
class XpFollower : public Framework::FollowsLanguage {
public:
    void FrameStep() override;

private:
    virtual void Show(int64_t xp) = 0; // called in the first frame, and whenever the experience has changed
    void Follow() override { preXP_.reset(); }

    std::optional<int64_t> preXP_;
};

class PlayerRankBar : public XpFollower {
public:
    Engine::Ref<Engine::Label> text; // the experience within the rank, such as "120/800"; may be none

private:
    void Show(int64_t xp) override;
};

// Needs a RankIcon on the same object.
class PlayerRankIcon : public XpFollower {
    void Show(int64_t) override;
};

class PlayerRankText : public XpFollower {
    void Show(int64_t) override;
};

// Checks the rank whenever its object is activated.
class RankLockButton : public Engine::Component {
public:
    int rank = 0; // the rank that enables the button
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Object> lock; // shown while the rank is too low

    void Enabled() override;
};

// ---- Badges for things that the player can do ----

// Shows a number, counted whenever the object is activated. Hidden if it is 0.
class ActionCount : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Object> actions;
    Engine::Ref<Engine::Label> count;

    const Engine::NameTable* names() const override; // "UpdateActionCount" counts again

private:
    virtual int Sum() const = 0;
    void Follow() override;
};

class UnitsActionCount : public ActionCount {
    int Sum() const override;
};

class WeaponsActionCount : public ActionCount {
    int Sum() const override;
};

// Calls the operation "UpdateActionCount" on its object once a second, since upgrades end while the player looks on.
class ActionCountNotifier : public Engine::Component {
public:
    static void UpdateAll(); // at once: call it after a purchase, a delivery or an upgrade

    void FrameStep() override;

private:
    void Update() const;

    Framework::TimeWatch tick_;
};

} // namespace Olvex::Game
