// Manages a stack of pages and, above it, a stack of dialogs.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

class BasePage;
class BlockScreen;
class Dialog;
class MenuPage;

// Belongs on a canvas or above one. Pages and dialogs are moved into containers of this menu, so that the newest is in
// front. The menu never destroys them.
class MenuManager : public DynamicBehaviour {
public:
    Engine::Ref<BlockScreen> dialogBlockScreen; // shown behind the open dialog; below the menu's object; may be none
    bool neverEmpty = false;                    // the last page stays open; going back from it only calls OnExit

    // ---- Opening and going back ----

    // The present page may refuse to be covered. Calls while the menu goes back are carried out afterwards.
    virtual void ShowPage(MenuPage& page);   // ignored if it is in the stack; logs an error if a dialog is open
    virtual void ShowDialog(Dialog& dialog); // logs an error if it is on top; throws InvalidOperation if it is covered
    void Show(BasePage* page);               // for pages and dialogs; ignores none

    // Closes the page or dialog on top if that allows it. If a requester is given, it must be the one on top.
    void Back() { Back(nullptr); }
    void Back(const BasePage* requester);

    Engine::Event<> exit; // raised when the player goes back from the last page

    // ---- The stacks ----

    MenuPage* topPage() const; // or none
    Dialog* topDialog() const; // or none
    int pageStackCount() const { return static_cast<int>(pages_.size()); }
    bool IsInStack(const BasePage& page) const;
    bool IsPending(const BasePage& page) const; // whether it waits to be shown after the current Back

    // ---- For pages that use the whole screen alone ----

    void IsolateTopPage(); // deactivates the pages below the top one
    void RestorePageStates();

    // Blocks touches for all pages that were opened before, but not for dialogs.
    void EnableTransparentBlockScreen();
    void DisableTransparentBlockScreen();
    Engine::CanvasRect& transparentBlockScreen();

    // ---- Canvas elements ----

    Engine::CanvasRect& GetRoot() const;
    Engine::CanvasRect& CreateChild(std::string name) const; // fills the root
    static void SetFullScreen(Engine::CanvasRect& rect);

    void Created() override;

protected:
    virtual void OnExit() { exit(); }

    static bool IsBackKeyDown();                                // back or menu key, in this frame
    void SwitchOffChildPages(const MenuPage* except = nullptr); // only direct children

private:
    using Stack = std::vector<Engine::Ref<BasePage>>; // the last one is on top

    static std::string GetStackString(const Stack& stack);
    std::string AlreadyInStack(const Dialog& dialog) const;
    BasePage* top() const; // of both stacks; may be none
    void DropTransientPages();
    void StepBack(const BasePage* requester);
    void RefreshBlockScreen();
    void RunPendingShows();

    Stack pages_;
    Stack dialogs_;
    Stack pending_;
    bool isGoingBack_ = false;
    std::vector<bool> pageStates_; // whether each page was active before IsolateTopPage
    Engine::Ref<Engine::Object> pagesContainer_;
    Engine::Ref<Engine::Object> dialogsContainer_;
    Engine::Ref<Engine::CanvasRect> transparentBlockScreen_;
};

} // namespace Olvex::Framework
