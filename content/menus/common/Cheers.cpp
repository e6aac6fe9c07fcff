/*
 * Draws confetti that falls once over its parent whenever its object is enabled. A frame merely
 * advances a clock: the place, turn and visibility of a piece follow from that clock and the
 * piece's number, so the pieces keep no state of their own.
 */
#include "content/menus/common/Cheers.h"

#include "content/widgets/Basics.h"
#include "engine/canvas/CanvasPen.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::Content::Menus {

namespace {

class Confetti : public Graphic {
public:
    void Enabled() override { time_ = 0; }
    void FrameStep() override {
        if (time_ >= Duration) return;
        time_ += Time::realFrameTime();
        NoteChange();
    }

    void Draw(CanvasPen& pen) const override {
        for (int piece = 0; piece < Pieces; ++piece) DrawPiece(pen, piece);
    }

private:
    static constexpr int Pieces = 110;
    static constexpr float LatestStart = 1.4f, ShortestFall = 1.5f, LongestFall = 2.6f; // seconds
    // After 1.4 + 2.6 = 4 seconds even a piece that starts last and falls slowest is gone, so
    // redrawing can stop.
    static constexpr float Duration = LatestStart + LongestFall;
    static constexpr Color Tints[] = {Hue::Gold, Hue::Chosen, Hue::Gain, Hue::White, Hue::Go, Hue::TooDear};

    // Multiples of fixed fractions scatter the pieces. Random numbers drawn for a decoration would change those of the
    // game.
    void DrawPiece(CanvasPen& pen, int piece) const {
        const auto scatter = [&](float stride) { return std::fmod(static_cast<float>(piece) * stride, 1.0f); };
        // Piece 1 starts after 1.4 * 0.671 = 0.94 seconds, falls for 1.5 + 1.1 * 0.5497 = 2.1
        // seconds and is gone at 3.04.
        const float age = time_ - LatestStart * scatter(0.6710f);
        const float fallen = age / Math::Lerp(ShortestFall, LongestFall, scatter(0.5497f));
        if (fallen <= 0 || fallen >= 1) return;

        const Rect area = rect().rect();
        const float turn = age * (3 + 4 * scatter(0.4142f)) + static_cast<float>(piece);
        const Vector2 middle = area.min() + Vector2::Scale(area.size(), {scatter(0.8192f), 1 - fallen}) +
                               Vector2(24 * std::sin(turn * 0.7f), 0);
        const Vector2 along = Vector2(std::cos(turn), std::sin(turn)) * 9;
        // The cosine narrows the piece to nothing and turns it over, as if a strip of paper were
        // tumbling.
        const Vector2 across = Vector2(-along.y, along.x) * (0.6f * std::cos(turn * 1.9f));
        const Vector2 corners[] = {middle - along - across, middle + along - across, middle + along + across,
                                   middle - along + across};
        pen.AddQuad(nullptr, corners, corners, Tints[static_cast<size_t>(piece) % std::size(Tints)]);
    }

    float time_ = 0; // seconds
};

} // namespace

Object& AddConfetti(Object& parent) {
    Object& box = Widgets::AddBox(parent, "Confetti");
    // The confetti covers the whole parent and would otherwise take the touches meant for what is
    // beneath.
    box.Add<Confetti>().catchesTouches = false;
    return box;
}

} // namespace Olvex::Content::Menus
