// A rope that hangs from a moving object.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Dynamics {

// Each section follows the one above it like a spring. The LineRenderer on the same object draws the rope. Its length
// may change at any time. Whenever the rope is enabled, it starts hanging straight down.
class SwingRope : public Engine::Component {
public:
    // Moves one section sideways, and with it all sections below.
    struct RopeWave {
        int nodeIndex = 0; // counted from the anchor, which has 0
        float speed = 0;
        float timeOffset = 0;
        Engine::Vector2 direction; // horizontal: x and z
        Engine::Curve curve;       // the sideways movement over time

        void SetDefault(); // back and forth along x, just below the anchor; keeps timeOffset
    };

    static constexpr float Telorance = 0.2f; // metres; a new section must be further from the anchor, except the lowest

    Engine::Ref<Engine::Object> topConnected; // the anchor; none: its own object
    Engine::Ref<Engine::Object> hangingSpot;  // placed at the lower end and turned towards the rope; may be none
    float ropeWidth = 0.2f;
    float ropeLength = 3;    // at least 0.1
    float sectionLength = 1; // of all sections but the highest, which has the rest
    float smoothing = 10;    // with higher values the sections reach their resting positions faster
    float waveSmoothing = 2;
    float springForce = 100; // speed, in metres a second, with which a stretched section returns

    std::string textureParameter = "_MainTex"; // the texture that is repeated along the rope; empty: none
    float tileFactor = 10;                     // repeats for each metre
    bool tileU = true;                         // repeat along u; false: along v

    std::vector<RopeWave> waves;
    float waveWeight = 1; // 0 to 1; a factor for all waves

    Engine::Vector3 GetPosition(float fraction) const; // fraction: 0 is the anchor, 1 the lower end
    void SetY(int index, float y);                     // of a section, counted from the lower end

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

private:
    struct RopeSection {
        LerpSmoothing3 position;
        float length = 0; // the distance to the section above
        LerpSmoothing waveWeight;
        std::optional<size_t> wave; // the last wave of this section; fades once no wave has its index
    };

    Engine::Vector3 anchor() const;
    void Rebuild();
    void ChooseWave(RopeSection& section, int nodeIndex) const;
    Engine::Vector3 SwayOf(const RopeSection& section) const;
    void Follow(RopeSection& section, const Engine::Vector3& above) const;
    void Draw();
    void Tile();

    std::vector<RopeSection> sections_; // from the lower end to the anchor
    Engine::Ref<Engine::LineRenderer> line_;
    float builtLength_ = 0;
    float builtTileFactor_ = 0;
};

} // namespace Olvex::Framework::Dynamics
