// Pictures are painted when they are first drawn. Many new ones at once would freeze the game, so each frame paints
// only some of them and shows a placeholder (`sign`) for the rest.
#pragma once

#include "engine/base/Ref.h"

namespace Engine {

class Sprite;

class NewPictures {
public:
    // Limits the seconds that each frame spends on painting; the other pictures wait for the next frames. Without this
    // call each frame paints all.
    static void Spread(const Ref<Sprite>& sign, double seconds = 0.004);

    static bool hasTurn(); // whether this frame has time to paint one more
    static void Paint(Sprite& sprite);
    static const Ref<Sprite>& sign() { return sign_; }

private:
    static inline double mostSeconds_ = 0; // 0: no limit
    static inline Ref<Sprite> sign_;
    static inline double seconds_ = 0; // spent on painting in this frame
    static inline uint64_t frame_ = 0;
};

} // namespace Engine
