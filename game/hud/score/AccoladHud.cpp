/*
 * Shows the accolades that the player earns during a battle. An accolade that is still on display
 * is counted up in its view; another one takes a free view. The views are copied from the prefab
 * when first needed and then used again.
 */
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

void AccoladView::SetParameter(AccoladParameter accolade) {
    accolade_ = accolade;
    count_ = 1;
    icon->setParameter(accolade);
    name->setText(Framework::Localization::GetText(NameOf(accolade)));
    ShowSum();
    panel->object().setActive(true);
    // Puts a reused panel back to its hidden position, so that it moves in from there.
    panel->OutNow();
    panel->In();
}

void AccoladView::Repeat() {
    ++count_;
    ShowSum();
    panel->object().setActive(false); // restarts the time for which the panel is shown
    panel->object().setActive(true);
}

void AccoladView::ShowSum() {
    repeats->setActive(count_ > 1);
    count->setText("×" + Framework::Format::Convert(count_));
    // The whole sum is shown, not the last gain: three accolades worth 50 each give 150.
    value->setText(Framework::Format::ConvertSigned(count_ * GameBoard::GetAccoladScoreFactor(accolade_)));
}

// accolade_ outlives the display, so a hidden view must not count as showing it.
bool AccoladView::Shows(AccoladParameter accolade) const { return isVisible() && accolade_ == accolade; }
bool AccoladView::isVisible() const { return panel->object().active(); }

void AccoladHud::Started() {
    GameEvents::accolad.Add(this, &AccoladHud::OnAccolade);
    GameEvents::battleEnded.Add(this, &AccoladHud::OnBattleEnded);
}

void AccoladHud::OnAccolade(bool player, AccoladParameter accolade) {
    if (!player || battleEnded_) return;
    const auto same = std::ranges::find_if(views_, [&](const auto& view) { return view && view->Shows(accolade); });
    if (same != views_.end()) return (*same)->Repeat();
    // If all views are taken, the accolade isn't shown.
    if (AccoladView* view = TakeView()) view->SetParameter(accolade);
}

AccoladView* AccoladHud::TakeView() {
    for (Engine::Ref<AccoladView>& view : views_) {
        if (view && view->isVisible()) continue;
        // An empty place is filled on first use, and the copy stays in views_ for later accolades.
        if (!view) view = &prefab->Copy(object()).Need<AccoladView>();
        return view.get();
    }
    return nullptr;
}

} // namespace Olvex::Game
