// Widgets that show a league or division by its id, in the label or image of their object.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/wire/LeagueId.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

using Zub::Service::DivisionId;
using Zub::Service::LeagueId;

template <class Id>
class IdDepended : public Framework::FollowsLanguage {
public:
    Id initialId = Id::None; // used at the start if no other id was set

    Id shownId() const { return id_; }
    void setShownId(Id id) {
        id_ = id;
        Rebuild();
    }

    void Started() override {
        if (id_ == Id::None && initialId != Id::None) setShownId(initialId);
    }

protected:
    virtual void Rebuild() = 0;

private:
    void Follow() override {
        if (id_ != Id::None) Rebuild();
    }

    Id id_ = Id::None;
};

// ---- Leagues ----

using LeagueIdDepended = IdDepended<LeagueId>;

// Hidden for an invalid id.
class LeagueIcon : public LeagueIdDepended {
public:
    bool high = false; // the large badge

    Engine::Image* image() const; // or none

    void Created() override { Rebuild(); }

protected:
    void Rebuild() override;
};

class LeagueName : public LeagueIdDepended {
public:
    bool general = false; // shows "Gold" instead of "Gold II"

    static std::string GetName(LeagueId id, bool general);

protected:
    void Rebuild() override;
};

// Shows the cash for a battle in this league, or nothing for an invalid id.
class LeagueScoreText : public LeagueIdDepended {
public:
    bool suspend = false; // shows the cash for the first place of a season instead
    bool withSign = false;
    Engine::Ref<Engine::Label> squad; // shows the squad points for a battle; may be none

protected:
    void Rebuild() override;
};

// ---- Divisions ----

using DivisionIdDepended = IdDepended<DivisionId>;

class DivisionIcon : public DivisionIdDepended {
public:
    Engine::Ref<Engine::Label> name;
    std::vector<Engine::Ref<Engine::Image>> arrows; // division 8 shows one of them, division 1 shows eight

protected:
    void Rebuild() override;
};

class DivisionNumberText : public DivisionIdDepended {
protected:
    void Rebuild() override;
};

class DivisionRewardText : public DivisionIdDepended {
public:
    bool withSign = false;

protected:
    void Rebuild() override;
};

// ---- Medals ----

// Shows the medals that can be won or lost. In other than ranked battles its object is deactivated.
class WinLoseMedalInfo : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> win, lose;

private:
    void Follow() override;
};

// A tip above a league's table. The table's board fills it.
class GetMedalToAdvanceLeagueHeader : public Engine::Component {
public:
    Engine::Ref<Engine::Label> getText, text;
    Engine::Ref<Engine::Image> icon;
};

} // namespace Olvex::Game
