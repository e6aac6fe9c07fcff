#include "engine/picture/Painter.h"

#include "engine/picture/DrawingStage.h"

namespace Engine {

void Painter::Use(Painter* painter) {
    current_ = painter;
    DrawingStage::Current(); // also without cameras there are frames to finish
}

} // namespace Engine
