#include "game/hud/score/AccoladHud.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/widgets/icons/Icons.h"

namespace Olvex::Game {

void AccoladView::SetParameter(AccoladParameter accolade) const {
    icon->setParameter(accolade);
    name->setText(Framework::Localization::GetText(NameOf(accolade)));
    value->setText(Framework::Format::ConvertSigned(GameBoard::GetAccoladScoreFactor(accolade)));
    panel->object().setActive(true);
    panel->OutNow();
    panel->In();
}

bool AccoladView::isVisible() const { return panel->object().active(); }

void AccoladHud::Started() {
    GameEvents::accolad.Add(this, &AccoladHud::OnAccolad);
    GameEvents::battleEnded.Add(this, &AccoladHud::OnBattleEnded);
}

void AccoladHud::OnAccolad(bool player, AccoladParameter accolade) {
    if (!player || battleEnded_) return;
    if (const AccoladView* view = TakeView()) view->SetParameter(accolade);
}

AccoladView* AccoladHud::TakeView() {
    for (Engine::Ref<AccoladView>& view : views_) {
        if (view && view->isVisible()) continue;
        if (!view) view = &prefab->Copy(object()).Need<AccoladView>();
        return view.get();
    }
    return nullptr;
}

} // namespace Olvex::Game
