// Icons with pictures from the IconHost, shown in the image of their object.
#pragma once

#include "engine/objects/Component.h"
#include "game/battle/flow/results/AccoladParameter.h"
#include "game/database/Economy.h"
#include "game/database/army/UnitCategory.h"

namespace Engine {
class Image;
class Sprite;
} // namespace Engine

namespace Olvex::Game {

class HostedIcon : public Engine::Component {
public:
    Engine::Image& image() const;

protected:
    // Hides the image if there is no picture, since it would be a white box.
    void ShowOrHide(const Engine::Ref<Engine::Sprite>& picture) const;
};

class CurrencyIcon : public HostedIcon {
public:
    CurrencyType currency() const { return currency_; }
    void setCurrency(CurrencyType currency);

private:
    CurrencyType currency_ = CurrencyType::Cash;
};

class UnitTypeIcon : public HostedIcon {
public:
    UnitCategory unitType() const { return unitType_; }
    void setUnitType(UnitCategory unitType);

private:
    UnitCategory unitType_{};
};

class RankIcon : public HostedIcon {
public:
    bool high = false; // the large badge

    int rank() const { return rank_; } // -1 until it is set
    void setRank(int rank);            // a rank outside the list gets the nearest badge

private:
    int rank_ = -1;
};

class AccoladIcon : public HostedIcon {
public:
    AccoladParameter parameter() const { return parameter_; }
    void setParameter(AccoladParameter parameter);
    bool isLoaded() const;

private:
    AccoladParameter parameter_{};
};

// The emblem of a squad.
class SquadIcon : public HostedIcon {
public:
    static constexpr int Unknown = -1;

    int emblem() const { return emblem_; }
    void setEmblem(int emblem);

    void Created() override;

private:
    int emblem_ = 0;
};

// Always hidden, since there are no pictures for regions.
class RegionIcon : public HostedIcon {
public:
    void Created() override;
};

} // namespace Olvex::Game
