/*
 * Scrolls one offset for a whole grid of tiles and draws the grid on the developer screen.
 * FrameStep moves the offset and rebuilds the grid when the screen or partSize changes;
 * DeveloperStep draws from the result.
 */
#include "framework/presentation/effects/rain/RainScreen.h"

#include "engine/developer/DeveloperScreen.h"
#include "engine/math/Round.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Effects {

using Engine::DeveloperScreen;
using Engine::Vector2;

void RainScreen::Rebuild() {
    const Vector2 screen = Engine::Display::area().size();
    builtPartSize_ = partSize;
    // On a screen of 1920 by 1080 a partSize of 0.2 gives tiles of 300 pixels, in 9 columns and 6
    // rows.
    size_ = partSize * (screen.x + screen.y) * 0.5f;
    offset_ = Vector2::Zero;
    // Three more than fit, so that scrolling shows no gaps. None if a tile would be smaller than a pixel.
    const auto tilesOver = [this](float side) { return size_ >= 1 ? Engine::Round::Down(side / size_) + 3 : 0; };
    columns_ = tilesOver(screen.x);
    rows_ = tilesOver(screen.y);
}

void RainScreen::FrameStep() {
    if (Global::isGamePaused) return;
    if (screenSize_.IsChanged() || partSize != builtPartSize_) Rebuild();
    if (columns_ == 0) return;
    const Vector2 way = direction * (speed * Engine::Time::frameTime());
    // The offset wraps by exactly one tile, which leaves the look of the grid unchanged. The y
    // part is subtracted because direction.y points up and the offset down.
    offset_ = {Engine::Math::Repeat(offset_.x + way.x, size_), Engine::Math::Repeat(offset_.y - way.y, size_)};
}

void RainScreen::DeveloperStep() {
    if (!DeveloperScreen::painting() || !rainTexture) return;
    const Engine::Matrix4 upright = DeveloperScreen::matrix();
    const Vector2 tile(size_, size_);
    for (int column = 0; column < columns_; ++column) {
        for (int row = 0; row < rows_; ++row) {
            // Starting at -1 puts the first centre between -size_ and 0, so unrotated tiles cover
            // the left and top edges at any offset.
            const Vector2 center =
                Vector2(static_cast<float>(column - 1), static_cast<float>(row - 1)) * size_ + offset_;
            if (useRotation) DeveloperScreen::Turn(rotation, center);
            DeveloperScreen::DrawTexture({center - tile / 2, tile}, rainTexture);
            DeveloperScreen::setMatrix(upright);
        }
    }
}

} // namespace Olvex::Framework::Effects
