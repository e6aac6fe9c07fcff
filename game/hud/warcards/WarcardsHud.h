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

// A tapped card grows in the middle of the screen and is played there. After that the bar stays closed for a while. If
// the player has no cards, the bar does nothing.
class WarcardsHud : public Engine::Component {
public:
    // The squad mates whom the buddy cards of both sides call, or none. Loaded when a ranked battle begins.
    static inline std::shared_ptr<UserData> playerBuddy;
    static inline std::shared_ptr<UserData> opponentBuddy;

    Engine::Ref<Engine::Object> prefab;    // a template with a WarcardsHudItem
    Engine::Ref<Engine::Object> canvas;    // the parent of a card that is being played
    Engine::Ref<Engine::Object> button;    // the handle that opens the bar; needs an InOutTransform
    Engine::Ref<Engine::Object> content;   // the parent of the cards; needs a FixedHorizontalLayoutGroup
    Engine::Ref<Engine::Object> contentIn; // activating one of the two slides the cards in or out
    Engine::Ref<Engine::Object> contentOut;
    Engine::Ref<Framework::FadingCanvas> reload; // covers the handle while no card can be played
    Engine::Ref<Framework::ImageFillTimer> reloadFill;

    bool isOpen() const { return isOpen_; } // true also while it closes
    void Open();                            // no effect while no card can be played
    void Close();
    bool Select(WarcardsHudItem& item); // plays the card; false while another one is being played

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
    Framework::TimeWatch reopenWatch_; // the time after the reload in which its gauge fades out
};

} // namespace Olvex::Game
