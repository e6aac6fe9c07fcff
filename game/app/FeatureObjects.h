// Markers for the objects of a scene that belong only to some builds, stores or situations. They hide what does not
// apply; nobody calls them.
#pragma once

#include "ads/MarketType.h"
#include "engine/objects/Object.h"
#include "game/app/Features.h"

namespace Olvex::Game {

// Without the feature its object stays hidden, whoever shows it.
template <const bool& feature>
class FeatureObject : public Engine::Component {
public:
    void Created() override { Check(); }
    void Enabled() override { Check(); }

private:
    void Check() {
        if (!feature) object().setActive(false);
    }
};

using AssignmentObject = FeatureObject<Features::assignments>;
using BeardObject = FeatureObject<Features::beards>;
using CoopObject = FeatureObject<Features::coop>;
using DailyMissionObject = FeatureObject<Features::dailyMissions>;
using DebugObject = FeatureObject<Features::debug>;
using DeveloperObject = FeatureObject<Features::developer>;
using GooglePlayObject = FeatureObject<Features::googlePlay>;
using HeroicDailyMissionObject = FeatureObject<Features::heroicDailyMissions>;
using InvasionObject = FeatureObject<Features::invasions>;
using NotMyketObject = FeatureObject<Features::notMyket>;
using PackObject = FeatureObject<Features::packs>;
using PersianObject = FeatureObject<Features::persian>;
using PlayWithFriendsObject = FeatureObject<Features::playWithFriends>;
using SkirmishObject = FeatureObject<Features::skirmishes>;
using SquadObject = FeatureObject<Features::squads>;
using TapsellObject = FeatureObject<Features::tapsell>;
using TapsellPlusObject = FeatureObject<Features::tapsellPlus>;
using TestObject = FeatureObject<Features::test>;
using WarcardObject = FeatureObject<Features::warcards>;

// Of two objects it shows the one for a build with warcards, or for one without. The other stays as it is.
class WarcardObject2 : public Engine::Component {
public:
    Engine::Ref<Engine::Object> yes;
    Engine::Ref<Engine::Object> no;

    void Created() override { Show(); }
    void Enabled() override { Show(); }

private:
    void Show() const;
};

// Shown only in the build for this store, and only where an AppSetting says so.
class MarketObject : public Engine::Component {
public:
    Advertisement::MarketType market = Advertisement::MarketType::Global;

    void Created() override;
    void Enabled() override;
};

// Hidden in a scene that begins early in the boot camp.
class BootcampDisableObject : public Engine::Component {
public:
    int maxBootCamp = 0; // the last step at which it is, as a BootcampState

    void Started() override;
};

// Shows one of two objects, by how the app is shipped.
class SplitAppObject : public Engine::Component {
public:
    bool isApplicationBinarySplitted = false; // into a package and an expansion file
    Engine::Ref<Engine::Object> defaultObject;
    Engine::Ref<Engine::Object> splitted;

    void Created() override;
};

// Hides its target in the battles of daily missions, and shows it in all others.
class DailyMissionDisableObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target; // none: its own object

    void Created() override;
    void Enabled() override;
};

} // namespace Olvex::Game
