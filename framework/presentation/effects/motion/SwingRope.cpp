/*
 * Simulates a hanging rope as a chain of points, each drawn towards a place straight below the one
 * above it. The chain is stored from the lower end upwards, and its last entry is the anchor. A
 * frame step rebuilds the chain if the length has changed, pins the anchor and then works
 * downwards, because each section needs the new position of the one above. Waves shift a section's
 * target sideways, and the sections below follow. The result goes to the hanging object and the
 * LineRenderer.
 */
#include "framework/presentation/effects/motion/SwingRope.h"

#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Time.h"

namespace Olvex::Framework::Dynamics {

using Engine::Time;
using Engine::Vector3;

namespace {

constexpr float ShortestRope = 0.1f;
constexpr float ShortestSection = 0.01f;

} // namespace

void SwingRope::RopeWave::SetDefault() {
    constexpr float Even = Engine::CurveKey::EvenWeight;
    nodeIndex = 1;
    speed = 1;
    direction = Engine::Vector2::Right;
    // Swings 0.2 to each side. The first and last keys have the same value, so the loop closes
    // without a jump.
    curve = {{0, 0, 1.016595f, 1.016595f, 0, 0.1875131f},
             {0.25f, 0.2f},
             {0.5f, 0, -1.10327f, -1.10327f, Even, 0.1635354f},
             {0.75f, -0.2f},
             {1, 0, 1.210909f, 1.210909f, 0.155252f, 0}};
    curve.before = curve.after = Engine::WrapMode::Loop;
}

Vector3 SwingRope::anchor() const { return (topConnected ? topConnected->place() : place()).position(); }

// Walks down from the anchor. In a rope of 3 with sections of 1, a fraction of 0.5 is a way of
// 1.5: the first section uses up 1, and the point lies halfway along the second. Beyond the end,
// the result is the lower end.
Vector3 SwingRope::GetPosition(float fraction) const {
    if (sections_.empty()) return place().position();
    float wayLeft = fraction * builtLength_;
    for (size_t upper = sections_.size() - 1; upper > 0; --upper) {
        const RopeSection& lower = sections_[upper - 1];
        if (wayLeft <= lower.length) {
            return Vector3::Lerp(sections_[upper].position.current(), lower.position.current(), wayLeft / lower.length);
        }
        wayLeft -= lower.length;
    }
    return sections_.front().position.current();
}

void SwingRope::SetY(int index, float y) {
    if (index < 0 || index >= std::ssize(sections_)) throw Engine::OutOfRange("the rope has no such section");
    LerpSmoothing3& position = sections_[static_cast<size_t>(index)].position;
    position.Reset({position.current().x, y, position.current().z});
}

// Resets the rope: if its object comes from a pool, the sections must not move in from their old positions.
void SwingRope::Enabled() {
    if (auto* line = Find<Engine::LineRenderer>()) line->setCount(0);
    sections_.clear();
    builtLength_ = 0;
}

void SwingRope::Started() {
    line_ = Find<Engine::LineRenderer>();
    if (line_) line_->inWorld = true;
    Rebuild();
}

void SwingRope::FrameStep() {
    // Enabled sets builtLength_ to 0, so this also rebuilds the chain it has cleared. The code
    // below needs at least two entries.
    if (std::max(ropeLength, ShortestRope) != builtLength_) Rebuild();
    ropeLength = builtLength_;
    if (tileFactor != builtTileFactor_) Tile();

    sections_.back().position.Reset(anchor());
    for (size_t above = sections_.size() - 1; above > 0; --above) {
        // The highest hanging section gets index 1, so a wave with index 0 moves nothing.
        ChooseWave(sections_[above - 1], static_cast<int>(sections_.size() - above));
        Follow(sections_[above - 1], sections_[above].position.current());
    }
    if (hangingSpot) {
        hangingSpot->place().setPosition(sections_[0].position.current());
        hangingSpot->place().LookAt(sections_[1].position.current());
    }
    Draw();
}

// Sections are added and removed at the top. The others keep their horizontal positions.
void SwingRope::Rebuild() {
    ropeLength = std::max(ropeLength, ShortestRope);
    const bool shorter = ropeLength < std::exchange(builtLength_, ropeLength);
    const float spacing = std::max(sectionLength, ShortestSection);
    // With sections of 1, a length of 3.1 gives 3 sections, the highest 1.1 long; 3.3 gives 4, the
    // highest 0.3 long. At least one remains even in the shortest rope.
    const int hanging = std::max(1, Engine::Round::Up((ropeLength - Telorance) / spacing));
    const Vector3 top = anchor();

    RopeSection paidOut;
    paidOut.position.Reset(top);
    sections_.resize(static_cast<size_t>(hanging) + 1, paidOut);
    for (int i = 0; i < hanging; ++i) {
        const float depth = ropeLength - static_cast<float>(i) * spacing;
        sections_[static_cast<size_t>(i)].length = i == hanging - 1 ? depth : spacing;
        if (i > 0 || !shorter) SetY(i, top.y - depth); // not if the rope got shorter: the spring pulls the end up
    }
    // After shortening, the last entry is a former hanging section, so it is made the anchor anew.
    sections_.back() = paidOut;
    Tile();
}

void SwingRope::ChooseWave(RopeSection& section, int nodeIndex) const {
    const auto found = std::ranges::find(waves, nodeIndex, &RopeWave::nodeIndex);
    // Without a match the old wave is kept, so that it can fade out instead of stopping suddenly.
    if (found != waves.end()) section.wave = found - waves.begin();
    section.waveWeight.target = found != waves.end() ? Engine::Math::Clamp01(waveWeight) : 0;
}

Vector3 SwingRope::SwayOf(const RopeSection& section) const {
    // `waves` is public and may have shrunk since the index was stored.
    if (section.waveWeight.current() <= 0 || !section.wave || *section.wave >= waves.size()) return Vector3::Zero;
    const RopeWave& wave = waves[*section.wave];
    const float sway = wave.curve.at(wave.timeOffset + Time::now() * wave.speed) * section.waveWeight.current();
    return Vector3(wave.direction.x, 0, wave.direction.y) * sway;
}

void SwingRope::Follow(RopeSection& section, const Vector3& above) const {
    const Vector3 now = section.position.current();
    // A section of length 1 that hangs 1.5 below its neighbour has to return by 0.5. With a
    // springForce of 10 and frames of 0.02 s, it covers 0.2 of that in this frame.
    const Vector3 withinReach = above + Vector3::ClampLength(now - above, section.length);
    section.position.setCurrent(Vector3::MoveTowards(now, withinReach, springForce * Time::frameTime()));
    // Comes before SwayOf, which reads the updated weight.
    section.waveWeight.Update(waveSmoothing);
    section.position.target = above + Vector3::Down * section.length + SwayOf(section);
    section.position.Update(smoothing);
}

void SwingRope::Draw() {
    if (!line_) return;
    line_->startWidth = line_->endWidth = ropeWidth;
    line_->setCount(sections_.size());
    for (size_t i = 0; i < sections_.size(); ++i) line_->setPoint(i, sections_[i].position.current());
}

void SwingRope::Tile() {
    // Stored even if there is nothing to tile, or FrameStep would try again in each frame.
    builtTileFactor_ = tileFactor;
    if (textureParameter.empty() || !line_ || !line_->material()) return;
    const float times = ropeLength * tileFactor;
    line_->OwnMaterial().setTextureScale(textureParameter,
                                         tileU ? Engine::Vector2(times, 1) : Engine::Vector2(1, times));
}

} // namespace Olvex::Framework::Dynamics
