// A strip with the icons of all leagues. The league in the middle is enlarged and shows its rewards.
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

// The icon of a league on the strip.
class LeagueScaleIcon : public Engine::Component {
public:
    Engine::Ref<LeagueIcon> icon; // large in the middle of the view, small and faint elsewhere
    Framework::SmoothingParameters smoothing;

    float scrollPosition = 0; // the strip's scroll position at which this icon is in the middle
    float Distance() const;
    bool isInCenter() const;
    void Click(); // scrolls to this icon

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::ScrollView> scroll_;
    Engine::Ref<LeagueIconArrenger> strip_;
    Framework::Smoothing scale_, alpha_;
    Framework::Lerp moveToPosition_;
};

// Arranges the icons in a ScrollView. Needs a LeagueListener on the same object. Shows the leagues up to two above the
// player's own, with arrows between them. Three icons fit into the view, and after a drag the strip stops with an icon
// in the middle.
class LeagueIconArrenger : public Engine::LayoutGroup {
public:
    Engine::Ref<Engine::Object> iconPrefab;  // a template with a LeagueScaleIcon
    Engine::Ref<Engine::Object> arrowPrefab; // a template with an image that points to the right
    float iconFactor = 6;                    // how many times as wide as an arrow the cell of an icon is

    // Texts about the league in the middle.
    Engine::Ref<LeagueName> name;
    Engine::Ref<LeagueScoreText> score;
    Engine::Ref<Framework::Fading> myLeagueInfo; // hidden while the player's own league is in the middle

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
    float unit() const; // the width of an arrow
    std::vector<LeagueScaleIcon*> icons() const;
    Engine::Routine ShowOwnLeague();

    Engine::Ref<LeagueScaleIcon> selectedIcon_;
    Zub::Service::LeagueId ownLeague_{}; // of the last update
};

} // namespace Olvex::Game
