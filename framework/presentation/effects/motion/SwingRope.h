// A rope that hangs from something that moves.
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

// Each section follows the one above it, as on a spring. It is drawn by the line renderer of its object, and its length
// may change in every frame. Whenever it is switched on, it begins by hanging straight down.
class SwingRope : public Engine::Component {
public:
    // Sways one section, and with it all below.
    struct RopeWave {
        int nodeIndex = 0; // counted from the anchor, which is 0
        float speed = 0;
        float timeOffset = 0;
        Engine::Vector2 direction; // on the ground: x and z
        Engine::Curve curve;       // how far

        void SetDefault(); // to and fro along x, just below the anchor; keeps its time offset
    };

    static constexpr float Telorance = 0.2f; // no section but the lowest is made nearer to the anchor

    Engine::Ref<Engine::Object> topConnected; // the anchor; none: its own object
    Engine::Ref<Engine::Object> hangingSpot;  // is put at the lower end, looking up the rope; may be none
    float ropeWidth = 0.2f;
    float ropeLength = 3;    // at least 0.1
    float sectionLength = 1; // the highest one takes what is left over
    float smoothing = 10;    // the share of the way to its rest that a section goes in a second
    float waveSmoothing = 2;
    float springForce = 100; // metres a second at which a stretched section is pulled back

    std::string textureParameter = "_MainTex"; // the texture that is repeated along it; empty: none
    float tileFactor = 10;                     // times a metre
    bool tileU = true;                         // else along its v axis

    std::vector<RopeWave> waves;
    float waveWeight = 1; // 0 to 1, on all of them

    Engine::Vector3 GetPosition(float fraction) const; // from 0, the anchor, to 1, the lower end
    void SetY(int index, float y);                     // of a section, counted from the lower end

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

private:
    struct RopeSection {
        LerpSmoothing3 position;
        float length = 0; // up to the next one
        LerpSmoothing waveWeight;
        std::optional<size_t> wave; // the last that it had, which dies away
    };

    Engine::Vector3 anchor() const;
    void Rebuild();
    void ChooseWave(RopeSection& section, int nodeIndex) const;
    Engine::Vector3 SwayOf(const RopeSection& section) const;
    void Follow(RopeSection& section, const Engine::Vector3& above) const;
    void Draw();
    void Tile();

    std::vector<RopeSection> sections_; // from the lower end up to the anchor
    Engine::Ref<Engine::LineRenderer> line_;
    float builtLength_ = 0;
    float builtTileFactor_ = 0;
};

} // namespace Olvex::Framework::Dynamics
