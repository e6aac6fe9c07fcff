// Widgets that show a league or a division by its id. Each works on the label or image of its object.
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
    Id initialId = Id::None; // taken at its start, unless another has been set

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

// Hidden for what is no league.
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
    bool general = false; // "Gold" for "Gold II"

    static std::string GetName(LeagueId id, bool general);

protected:
    void Rebuild() override;
};

// The cash for a battle; empty for what is no league.
class LeagueScoreText : public LeagueIdDepended {
public:
    bool suspend = false; // instead, that for the first place at the season's end
    bool withSign = false;
    Engine::Ref<Engine::Label> squad; // shows the squad's points for a battle; may be none

protected:
    void Rebuild() override;
};

// ---- Divisions ----

using DivisionIdDepended = IdDepended<DivisionId>;

class DivisionIcon : public DivisionIdDepended {
public:
    Engine::Ref<Engine::Label> name;
    std::vector<Engine::Ref<Engine::Image>> arrows; // one more shows in each higher division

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

// What is at stake; it switches its object off unless the battle is a ranked one.
class WinLoseMedalInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Label> win, lose;

    void Started() override;
};

// The tip above a league's table, which fills it.
class GetMedalToAdvanceLeagueHeader : public Engine::Component {
public:
    Engine::Ref<Engine::Label> getText, text;
    Engine::Ref<Engine::Image> icon;
};

} // namespace Olvex::Game
