// The bar from which the player plays the warcards of his deck.
#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class FadingCanvas;
class FixedHorizontalLayoutGroup;
class ImageFillTimer;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class UserData;
class WarcardsHudItem;

// A card that is tapped grows in the middle of the screen and is played there; then the bar stays closed for a while.
// For a player who has no cards yet it stays as it was built.
class WarcardsHud : public Engine::Component {
public:
    // Whom the sides' buddy cards call. They are fetched when a ranked battle begins, and may be none.
    static inline std::shared_ptr<UserData> playerBuddy;
    static inline std::shared_ptr<UserData> opponentBuddy;

    Engine::Ref<Engine::Object> prefab;    // with a WarcardsHudItem
    Engine::Ref<Engine::Object> canvas;    // where a card is played
    Engine::Ref<Engine::Object> button;    // the handle of the closed bar, with an InOutTransform
    Engine::Ref<Engine::Object> content;   // holds the cards, with a FixedHorizontalLayoutGroup
    Engine::Ref<Engine::Object> contentIn; // each slides the cards when it is switched on
    Engine::Ref<Engine::Object> contentOut;
    Engine::Ref<Framework::FadingCanvas> reload; // over the handle, between two cards
    Engine::Ref<Framework::ImageFillTimer> reloadFill;

    bool isOpen() const { return isOpen_; } // also while it closes
    void Open();                            // not between two cards
    void Close();
    bool Select(WarcardsHudItem& item); // false while another is being played

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    void RebuildCards();
    void OnDeckChanged();
    void LoadPlayersBuddy();
    void LoadOpponentsBuddy();

    Engine::Routine Opening();
    Engine::Routine Closing();
    void Slide(bool in);

    Engine::Routine Executing(Engine::Ref<WarcardsHudItem> item);
    Framework::InOutTransform& TakeOut(WarcardsHudItem& item);
    void BeginReload();

    Engine::Ref<Framework::InOutTransform> buttonIO_;
    Engine::Ref<Framework::FixedHorizontalLayoutGroup> layoutGroup_;
    bool isOpening_ = false;
    bool isOpen_ = false;
    bool isClosing_ = false;
    bool isExecuting_ = false;
    Framework::TimeWatch reloadWatch_;
    Framework::TimeWatch reopenWatch_; // after that, while its gauge fades away
};

} // namespace Olvex::Game
