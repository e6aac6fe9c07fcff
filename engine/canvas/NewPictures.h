// Pictures are painted when they are first drawn. A page with many new ones would stand still meanwhile: so a frame
// paints only some of them, and a sign stands in the place of each that is still to come.
#pragma once

#include "engine/base/Ref.h"

namespace Engine {

class Sprite;

class NewPictures {
public:
    // From now on a frame begins no further picture after so many seconds of painting. Before, each frame paints all.
    static void Spread(const Ref<Sprite>& sign, double seconds = 0.004);

    static bool hasTurn(); // whether this frame may paint one more
    static void Paint(Sprite& sprite);
    static const Ref<Sprite>& sign() { return sign_; }

private:
    static inline double mostSeconds_ = 0; // 0: no limit
    static inline Ref<Sprite> sign_;
    static inline double seconds_ = 0; // of painting in the frame
    static inline uint64_t frame_ = 0;
};

} // namespace Engine
