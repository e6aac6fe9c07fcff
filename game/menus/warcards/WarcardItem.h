// The faces of warcards in lists and slots.
#pragma once

#include "engine/objects/Routine.h"
#include "game/widgets/items/WarcardInfo.h"

namespace Engine {
class CanvasGroup;
}

namespace Olvex::Game {

class RankIcon;
class TimerText;
class WarcardItem;

// What a row asks of the list that it stands in.
class IWarcadsView {
public:
    virtual bool IsSelected(const WarcardItem& item) const = 0;
    virtual void Select(WarcardItem& item) = 0;
    virtual int CountFree(const WarcardEntity& card) const; // copies; those in a craft slot are none

protected:
    ~IWarcadsView() = default;
};

// A row of a list. It shows the copies that are free.
class WarcardItem : public WarcardInfo {
public:
    Engine::Ref<Engine::CanvasGroup> canvas; // dims it
    Engine::Ref<Engine::Object> border;      // while it is selected
    Engine::Ref<Engine::Object> disable;     // a mask over it

    // ---- Each may be none ----

    Engine::Ref<Engine::Object> countBg; // without it the row does not count, and can always be tapped
    Engine::Ref<Engine::Label> count;
    Engine::Ref<Engine::Object> button;
    Engine::Ref<Engine::Object> dropButton;
    Engine::Ref<Engine::Label> rank; // of a buddy, like the icon
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<TimerText> timer; // until the player can lend his own figure again

    using WarcardInfo::SetData;
    virtual void SetData(WarcardEntity* card, IWarcadsView* container);
    virtual void RefreshUI();

    bool isDisable() const;
    void setIsDisable(bool on);

    void Select();
    void Drop(); // all copies, from the collection only; the player is asked

    void Enabled() override;

private:
    void ShowOwner();
    Engine::Routine WaitForPortrait();

    Engine::Ref<IWarcadsView> container_;
};

// A small card in a slot of the deck or of the craft. Empty, it shows what lies behind it.
class WarcardSlot : public WarcardInfo {
public:
    Engine::Ref<Engine::Object> face; // all that is seen of a card

    void SetData(WarcardEntity* card) override { SetData(card, false); }
    virtual void SetData(WarcardEntity* card, bool isLocked);
};

} // namespace Olvex::Game
