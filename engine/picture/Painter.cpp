#include "engine/picture/Painter.h"

#include "engine/picture/DrawingStage.h"

namespace Engine {

void Painter::Use(Painter* painter) {
    current_ = painter;
    DrawingStage::Current(); // makes the stage, so that frames are finished even without cameras
}

} // namespace Engine
