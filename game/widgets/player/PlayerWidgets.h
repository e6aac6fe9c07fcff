// Widgets that show the player's own standing and keep up with it. Each works on the label or image of its object.
#pragma once

#include <optional>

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

    uint32_t count() const { return count_; } // as last shown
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

// Before his first experience a player has no rank yet; these show him at the beginning of the first.
class XpFollower : public Framework::FollowsLanguage {
public:
    void FrameStep() override;

private:
    virtual void Show(int64_t xp) = 0; // in its first frame, and when the experience has changed
    void Follow() override { preXP_.reset(); }

    std::optional<int64_t> preXP_;
};

class PlayerRankBar : public XpFollower {
public:
    Engine::Ref<Engine::Label> text; // "120/800", within the rank; may be none

private:
    void Show(int64_t xp) override;
};

// Beside a RankIcon.
class PlayerRankIcon : public XpFollower {
    void Show(int64_t) override;
};

class PlayerRankText : public XpFollower {
    void Show(int64_t) override;
};

// Looks at the rank whenever it is switched on.
class RankLockButton : public Engine::Component {
public:
    int rank = 0; // from which on the button works
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Object> lock; // shown until then

    void Enabled() override;
};

// ---- What waits to be done ----

// A badge that counts whenever it is switched on, and hides at 0.
class ActionCount : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Object> actions;
    Engine::Ref<Engine::Label> count;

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

// Marks an object of which a component has the named operation "UpdateActionCount".
class ActionCountNotifier : public Engine::Component {
public:
    static void UpdateAll(); // after a purchase, a delivery or an upgrade
};

} // namespace Olvex::Game
