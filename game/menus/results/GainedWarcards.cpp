/*
 * Presents the cards won in the battle in three places: a full-screen animation, a badge with
 * their number and a tab. They share no state but the results of the GameBoard, read through
 * Gained.
 */
#include "game/menus/results/GainedWarcards.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/widgets/items/WarcardInfo.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

const std::vector<Ref<WarcardEntity>>& Gained() { return GameBoard::instance()->results.warcards; }

} // namespace

Routine GainedWarcardAnimation::Play() {
    co_await Seconds(0.5);
    // The loop runs over a copy, because it is suspended between cards, and a change to the
    // results in the meantime could make its iterators invalid.
    for (const Ref<WarcardEntity>& card : std::vector(Gained())) {
        const Ref<Object> item = &prefab->Copy(object());
        Framework::MenuManager::SetFullScreen(item->Need<CanvasRect>());
        item->Need<GainedWarcardAnimItem>().info->SetData(card.get());
        co_await Seconds(interval);
    }
    co_await Seconds(1);
    // The wait after it leaves the fade a second before the object is switched off. With 3 cards
    // at 2 seconds each the whole routine takes 8.5 seconds, and without cards 2.5.
    object().Need<Framework::Fading>().FadeToZero(false);
    co_await Seconds(1);
    nextTab->setSelectedTab(0);
    object().setActive(false);
}

void GainedWarcardsIcon::Started() {
    badge->setActive(!Gained().empty());
    text->setText(Framework::Format::Convert(static_cast<int>(Gained().size())));
}

void WarcardsTab::Started() {
    gained->setActive(!Gained().empty());
    if (Gained().empty()) return;
    sequence->Add(nullptr);
    for (const Ref<WarcardEntity>& card : Gained()) {
        Object& item = prefab->Copy(*content);
        item.Need<WarcardInfo>().SetData(card.get());
        sequence->Add(&item);
    }
}

} // namespace Olvex::Game
