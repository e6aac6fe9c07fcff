// A menu: a stack of pages, and over it a stack of dialogs.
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

// It stands on a canvas, or has one below it. It moves what it shows into containers of its own, so that the newest
// lies in front, and never destroys any of it.
class MenuManager : public DynamicBehaviour {
public:
    Engine::Ref<BlockScreen> dialogBlockScreen; // between pages and dialogs while one is open; below the menu, or none
    bool neverEmpty = false;                    // going back from the last page leaves it there, and calls OnExit

    // ---- Going forth and back ----

    // What is on top may refuse to be covered. Asked for while the menu goes back, a show follows that step.
    virtual void ShowPage(MenuPage& page);   // nothing when it is in the stack; a logged error under a dialog
    virtual void ShowDialog(Dialog& dialog); // a logged error when it is on top, InvalidOperation when it is covered
    void Show(BasePage* page);               // of either kind, or none

    // Takes off what is on top, if that allows it. A requester must be on top itself.
    void Back() { Back(nullptr); }
    void Back(const BasePage* requester);

    Engine::Event<> exit; // the player has gone back from the last page

    // ---- The stacks ----

    MenuPage* topPage() const; // or none
    Dialog* topDialog() const; // or none
    int pageStackCount() const { return static_cast<int>(pages_.size()); }
    bool IsInStack(const BasePage& page) const;
    bool IsPending(const BasePage& page) const; // its show waits for the end of a back step

    // ---- For pages that need the screen to themselves ----

    void IsolateTopPage(); // switches off those below it
    void RestorePageStates();

    // Swallows the touches for all pages shown so far, not those for dialogs.
    void EnableTransparentBlockScreen();
    void DisableTransparentBlockScreen();
    Engine::CanvasRect& transparentBlockScreen();

    // ---- Its rectangles ----

    Engine::CanvasRect& GetRoot() const;
    Engine::CanvasRect& CreateChild(std::string name) const; // fills the root
    static void SetFullScreen(Engine::CanvasRect& rect);

    void Created() override;

protected:
    virtual void OnExit() { exit(); }

    static bool IsBackKeyDown();                                // or the menu key, in this frame
    void SwitchOffChildPages(const MenuPage* except = nullptr); // direct children only

private:
    using Stack = std::vector<Engine::Ref<BasePage>>; // the top comes last

    static std::string GetStackString(const Stack& stack);
    std::string AlreadyInStack(const Dialog& dialog) const;
    BasePage* top() const; // of both stacks, or none
    void DropTransientPages();
    void StepBack(const BasePage* requester);
    void RefreshBlockScreen();
    void RunPendingShows();

    Stack pages_;
    Stack dialogs_;
    Stack pending_;
    bool isGoingBack_ = false;
    std::vector<bool> pageStates_; // whether each was active before the top one was isolated
    Engine::Ref<Engine::Object> pagesContainer_;
    Engine::Ref<Engine::Object> dialogsContainer_;
    Engine::Ref<Engine::CanvasRect> transparentBlockScreen_;
};

} // namespace Olvex::Framework
