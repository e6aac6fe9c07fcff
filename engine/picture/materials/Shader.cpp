/*
 * Asks the current painter about this shader; without a painter the answer is yes.
 */
#include "engine/picture/materials/Shader.h"

#include "engine/picture/Painter.h"

namespace Engine {

bool Shader::supported() const {
    const Painter* painter = Painter::current();
    return !painter || painter->Supports(*this);
}

} // namespace Engine
