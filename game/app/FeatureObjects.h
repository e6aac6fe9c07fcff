// Components that hide their object where it doesn't belong: in other builds, other stores or certain battles. They
// work by themselves and are never called.
#pragma once

#include "ads/MarketType.h"
#include "engine/objects/Object.h"
#include "game/app/Features.h"

namespace Olvex::Game {

// Hides its object whenever somebody shows it in a build without the feature.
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

// Shows `yes` in a build with warcards and `no` in one without. The other object is left as it is.
class WarcardObject2 : public Engine::Component {
public:
    Engine::Ref<Engine::Object> yes;
    Engine::Ref<Engine::Object> no;

    void Created() override { Show(); }
    void Enabled() override { Show(); }

private:
    void Show() const;
};

// Shows its object only in the build for this store. Without an AppSetting the object stays hidden.
class MarketObject : public Engine::Component {
public:
    Advertisement::MarketType market = Advertisement::MarketType::Global;

    void Created() override;
    void Enabled() override;
};

// Hides its object if the player has not got beyond `maxBootCamp` in the boot camp when the scene starts.
class BootcampDisableObject : public Engine::Component {
public:
    int maxBootCamp = 0; // the last BootcampState in which the object is hidden

    void Started() override;
};

// Shows one of two objects, depending on whether the app ships as one file or as two.
class SplitAppObject : public Engine::Component {
public:
    bool isApplicationBinarySplitted = false; // whether the app is a package with a separate expansion file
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
