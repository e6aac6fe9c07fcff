// All leagues side by side: the one in the middle is large, and tells what it pays.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"
#include "framework/core/values/Lerp.h"
#include "framework/core/values/Smoothing.h"
#include "game/wire/LeagueId.h"

namespace Engine {
class ScrollView;
}
namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Game {

class LeagueIcon;
class LeagueIconArrenger;
class LeagueName;
class LeagueScoreText;

// A league on the strip.
class LeagueScaleIcon : public Engine::Component {
public:
    Engine::Ref<LeagueIcon> icon; // grows, and is faint, by its distance
    Framework::SmoothingParameters smoothing;

    float scrollPosition = 0; // of the strip, when this icon is in the middle
    float Distance() const;
    bool isInCenter() const;
    void Click(); // scrolls there

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::ScrollView> scroll_;
    Engine::Ref<LeagueIconArrenger> strip_;
    Framework::Smoothing scale_, alpha_;
    Framework::Lerp moveToPosition_;
};

// The content of a ScrollView, beside a LeagueListener. It shows the leagues up to two above the player's own, with an
// arrow from each to the next; three of them fit into the view. When a finger lets go it comes to rest at one.
class LeagueIconArrenger : public Engine::LayoutGroup {
public:
    Engine::Ref<Engine::Object> iconPrefab;  // with a LeagueScaleIcon
    Engine::Ref<Engine::Object> arrowPrefab; // an image that points to the right
    float iconFactor = 6;                    // how many times broader an icon's place is than an arrow's

    // Of the league in the middle.
    Engine::Ref<LeagueName> name;
    Engine::Ref<LeagueScoreText> score;
    Engine::Ref<Framework::Fading> myLeagueInfo; // unless it is the player's

    void UpdateContent();
    void Rebuild(int count);
    void Select(LeagueScaleIcon& icon);
    void DragEnd();

    void Measure(Engine::Axis axis) override;
    void Arrange(Engine::Axis axis) override;

    const Engine::NameTable* names() const override;
    void Created() override;
    void Enabled() override;

private:
    float unit() const; // an arrow's breadth
    std::vector<LeagueScaleIcon*> icons() const;
    Engine::Routine ShowOwnLeague();

    Engine::Ref<LeagueScaleIcon> selectedIcon_;
};

} // namespace Olvex::Game
