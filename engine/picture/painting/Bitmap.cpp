/*
 * Corrects the colours of pixels in place and keeps their alpha. DivideByAlpha may run only once
 * on the same pixels, as a second run would brighten them again.
 */
#include "engine/picture/painting/Bitmap.h"

namespace Engine {

void Bitmap::DivideByAlpha() {
    for (ByteColor& pixel : pixels) {
        if (pixel.a == 0 || pixel.a == 255) continue;
        // Half of alpha is added to round to the nearest: 64 at alpha 128 becomes (16320 + 64) /
        // 128 = 128.
        for (uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b}) {
            *channel = static_cast<uint8_t>(std::min((*channel * 255 + pixel.a / 2) / pixel.a, 255));
        }
    }
}

// Two sweeps, one from each corner: a pixel looks at the two neighbours that its sweep has passed.
void Bitmap::SpreadColors() {
    std::vector<int> distances(pixels.size());
    // Width plus height is more than the steps between any two pixels, so it marks those not
    // reached yet. If all are transparent, nothing changes.
    for (size_t i = 0; i < pixels.size(); ++i) distances[i] = pixels[i].a > 0 ? 0 : width + height;
    const auto look = [&](int at, int neighbour) {
        const auto to = static_cast<size_t>(at);
        const auto from = static_cast<size_t>(neighbour);
        if (distances[from] + 1 >= distances[to]) return;
        distances[to] = distances[from] + 1;
        pixels[to] = {pixels[from].r, pixels[from].g, pixels[from].b, 0};
    };
    for (int y = 0, at = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x, ++at) {
            if (x > 0) look(at, at - 1);
            if (y > 0) look(at, at - width);
        }
    }
    for (int y = 0, at = width * height - 1; y < height; ++y) {
        for (int x = 0; x < width; ++x, --at) {
            if (x > 0) look(at, at + 1);
            if (y > 0) look(at, at + width);
        }
    }
}

} // namespace Engine
