/*
 * Paints a sign green or grey and, if it has a label, writes the matching word.
 */
#include "game/widgets/player/OnlineState.h"

#include "engine/canvas/Graphic.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

void OnlineState::SetOnline(bool online) {
    constexpr Engine::Color Green{0, 1, 0, 1}, Grey{0.4f, 0.4f, 0.4f, 1};
    for (Engine::Graphic* graphic : object().FindAllBelow<Engine::Graphic>(true)) {
        // Replaces the whole colour, alpha included, so a graphic's earlier tint is lost.
        graphic->setColor(online ? Green : Grey);
    }
    if (text) text->setText(online ? Texts::Online() : Texts::Offline());
}

} // namespace Olvex::Game
