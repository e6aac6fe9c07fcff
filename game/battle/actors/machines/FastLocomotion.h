// Moves a unit in a quick dash, with a trail of ghost images.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class SoundClip;
class SoundSource;
struct NavigationPath;
} // namespace Engine

namespace Olvex::Game {

// Enabled only during a dash. A unit that runs into somebody goes on on foot.
class FastLocomotion : public Engine::Component {
public:
    float speed = 30; // metres a second
    float delay = 0;  // seconds before it sets off
    Engine::Ref<Engine::SoundSource> source;
    Engine::Ref<Engine::SoundClip> clip; // played when the unit sets off

    // If no path is found, it uses that of its navigation agent, if the agent has one within half a second.
    void GoTo(const Engine::Vector3& target);
    void Stop(); // at its current position, even before it has set off

    void FrameStep() override;
    void Disabled() override { EndDash(); }

private:
    Engine::Routine FindWay(Engine::Vector3 target);
    void Dash(const Engine::NavigationPath& path);
    bool IsThrownBack() const; // by somebody in his way
    void EndDash();
    void ShowTrail(bool show) const;

    std::vector<Engine::Vector3> corners_;
    size_t next_ = 0;
    Engine::Vector3 reached_; // its position in the last frame
};

} // namespace Olvex::Game
