// The warcards in lists and slots.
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

// What a row needs of the list that contains it.
class IWarcadsView {
public:
    virtual bool IsSelected(const WarcardItem& item) const = 0;
    virtual void Select(WarcardItem& item) = 0;
    virtual int CountFree(const WarcardEntity& card) const; // how many copies can be used; those in a craft slot can't

protected:
    ~IWarcadsView() = default;
};

// A row of a list, with the number of copies that can be used.
class WarcardItem : public WarcardInfo {
public:
    Engine::Ref<Engine::CanvasGroup> canvas; // dims the row
    Engine::Ref<Engine::Object> border;      // shown while the row is selected
    Engine::Ref<Engine::Object> disable;     // a mask that covers the row

    // ---- Each may be none ----

    Engine::Ref<Engine::Object> countBg; // without it the row shows no number and can always be tapped
    Engine::Ref<Engine::Label> count;
    Engine::Ref<Engine::Object> button;
    Engine::Ref<Engine::Object> dropButton;
    Engine::Ref<Engine::Label> rank; // this and rankIcon are for squad mates' cards
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<TimerText> timer; // the time until the player can lend his own figure again

    using WarcardInfo::SetData;
    virtual void SetData(WarcardEntity* card, IWarcadsView* container);
    virtual void RefreshUI();

    bool isDisable() const;
    void setIsDisable(bool on);

    void Select();
    void Drop(); // removes all copies from the collection, after a question

private:
    void ShowOwner();
    void ShowRefillTime() const;

    Engine::Ref<IWarcadsView> container_;
};

// A small card in a slot of the deck or of a craft.
class WarcardSlot : public WarcardInfo {
public:
    Engine::Ref<Engine::Object> face; // the parent of all parts of the card; hidden while the slot is empty

    void SetData(WarcardEntity* card) override { SetData(card, false); }
    virtual void SetData(WarcardEntity* card, bool isLocked);
};

} // namespace Olvex::Game
