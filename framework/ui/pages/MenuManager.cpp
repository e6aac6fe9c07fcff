/*
 * Keeps pages and dialogs on two stacks, moves the newest to the front and hides what it covers. A
 * dialog counts as above the pages, so going back empties the dialog stack first. ShowPage and
 * ShowDialog ask the present top whether it may be covered, hide it, push the new one and call its
 * Show; StepBack reverses this and shows what was uncovered. While Back runs, new shows wait in
 * pending_, since they would change the stacks in the middle of the step.
 */
#include "framework/ui/pages/MenuManager.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "framework/core/BusyFlag.h"
#include "framework/ui/pages/BlockScreen.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/pages/StepsBack.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Object;
using Engine::Ref;

namespace {

void PutInFront(Object& object, Object& container) {
    object.setParent(&container);
    object.MoveLast();
}

// Lets a page that has steps of its own use up the step back; true means that the page stays open.
bool StepBackWithin(BasePage& page) {
    auto* steps = dynamic_cast<StepsBack*>(&page);
    return steps && steps->StepBack();
}

bool Holds(const std::vector<Ref<BasePage>>& stack, const BasePage& page) {
    return std::ranges::any_of(stack, [&](const Ref<BasePage>& each) { return each.get() == &page; });
}

} // namespace

void MenuManager::Created() {
    DynamicBehaviour::Created();
    if (dialogBlockScreen && !dialogBlockScreen->object().IsBelow(object())) {
        Engine::Log::Error("DialogBlockScreen must be child of MenuManager", this);
    }
    // Later siblings are drawn in front, so this order of creation puts the block screen over the
    // pages but behind the dialogs.
    pagesContainer_ = &CreateChild("Pages").object();
    if (dialogBlockScreen) dialogBlockScreen->object().MoveLast();
    dialogsContainer_ = &CreateChild("Dialogs").object();
    RefreshBlockScreen();
}

bool MenuManager::IsBackKeyDown() {
    return Engine::Input::WentDown(Engine::KeyCode::Escape) || Engine::Input::WentDown(Engine::KeyCode::Menu);
}

void MenuManager::SwitchOffChildPages(const MenuPage* except) {
    for (Object* child : std::vector(object().children())) {
        const MenuPage* page = child->Find<MenuPage>();
        if (page && page != except) child->setActive(false);
    }
}

// ---- Opening ----

void MenuManager::Show(BasePage* page) {
    if (auto* menuPage = dynamic_cast<MenuPage*>(page)) return ShowPage(*menuPage);
    if (auto* dialog = dynamic_cast<Dialog*>(page)) ShowDialog(*dialog);
}

void MenuManager::ShowPage(MenuPage& page) {
    if (isGoingBack_) return pending_.push_back(&page);
    if (&page == topPage()) return;
    if (const Dialog* dialog = topDialog()) {
        return Engine::Log::Error("can not show a page(" + page.object().name + ") when showing a dialog(" +
                                      dialog->object().name + ").(page stack: " + GetStackString(pages_) + ")",
                                  this);
    }
    if (IsInStack(page) || (topPage() && !topPage()->AllowHideBy(page))) return;

    // With A below and B on top, where B isn't hideable, showing C leaves A and C. A already got
    // its Hide when B covered it, hence the check for visibility in the next step.
    DropTransientPages();
    if (MenuPage* covered = topPage(); covered && covered->isVisible()) covered->Hide(true, false);
    pages_.push_back(&page);
    PutInFront(page.object(), *pagesContainer_);
    page.Show(false);
}

void MenuManager::DropTransientPages() {
    for (MenuPage* page = topPage(); page && !page->hideable && page->AllowBack(); page = topPage()) {
        pages_.pop_back();
        page->Hide(false, false);
    }
}

void MenuManager::ShowDialog(Dialog& dialog) {
    if (isGoingBack_) return pending_.push_back(&dialog);
    if (&dialog == topDialog()) return Engine::Log::Error(AlreadyInStack(dialog), this);
    BasePage* covered = top();
    if (covered && !covered->AllowHideBy(dialog)) return;
    // Thrown before anything is hidden or pushed, so the stacks stay as they were.
    if (IsInStack(dialog)) throw Engine::InvalidOperation(AlreadyInStack(dialog));

    if (covered) covered->Hide(true, true);
    dialogs_.push_back(&dialog);
    PutInFront(dialog.object(), *dialogsContainer_);
    RefreshBlockScreen();
    dialog.Show(false);
}

// ---- Going back ----

void MenuManager::Back(const BasePage* requester) {
    if (isGoingBack_) return StepBack(requester); // called by a handler: waiting pages are shown after the outer call
    {
        const BusyFlag goingBack(isGoingBack_);
        StepBack(requester);
    }
    // Runs after the flag is released; otherwise Show would put the pages back into pending_.
    RunPendingShows();
}

// A requester that isn't on top closes nothing, but with neverEmpty and one lone page OnExit is
// called for any requester. Otherwise the page may first use up the step itself, then AllowBack
// decides. The entry is popped before Hide, so handlers already see the stack without it.
void MenuManager::StepBack(const BasePage* requester) {
    BasePage* leaving = top();
    const bool isAnswered = requester && requester == topDialog(); // then it closes, whatever is open in it
    if (neverEmpty && pages_.size() == 1 && dialogs_.empty()) {
        OnExit();
    } else if (leaving && (!requester || requester == leaving) && (isAnswered || !StepBackWithin(*leaving)) &&
               leaving->AllowBack()) {
        (dialogs_.empty() ? pages_ : dialogs_).pop_back();
        // An exception in Hide must not prevent the page below from being shown.
        Engine::Log::Contain("leaving a page", leaving, [leaving] { leaving->Hide(false, false); });
        if (BasePage* uncovered = top()) {
            uncovered->Show(true);
        } else {
            OnExit();
        }
    }
    RefreshBlockScreen();
}

void MenuManager::RefreshBlockScreen() {
    if (!dialogBlockScreen) return;
    if (dialogs_.empty()) return dialogBlockScreen->Unblock();
    dialogBlockScreen->Block();
}

void MenuManager::RunPendingShows() {
    // pending_ is emptied first, because a Show can lead to another Back, which collects waiting
    // pages of its own. A page destroyed in the meantime gives none, which Show ignores.
    for (const Ref<BasePage>& page : std::exchange(pending_, {})) {
        Engine::Log::Contain("a show that waited for a back step", page.get(), [&] { Show(page.get()); });
    }
}

// ---- The stacks ----

MenuPage* MenuManager::topPage() const {
    // The cast holds because only ShowPage adds to pages_, and it takes a MenuPage.
    return pages_.empty() ? nullptr : static_cast<MenuPage*>(pages_.back().get());
}

Dialog* MenuManager::topDialog() const {
    return dialogs_.empty() ? nullptr : static_cast<Dialog*>(dialogs_.back().get());
}

BasePage* MenuManager::top() const {
    if (dialogs_.empty()) return topPage();
    return topDialog();
}

bool MenuManager::IsInStack(const BasePage& page) const { return Holds(pages_, page) || Holds(dialogs_, page); }
bool MenuManager::IsPending(const BasePage& page) const { return Holds(pending_, page); }

// Puts the top first: pages Main and Shop, opened in this order, give "Shop/Main/".
std::string MenuManager::GetStackString(const Stack& stack) {
    std::string names;
    for (const Ref<BasePage>& page : stack) names.insert(0, page->object().name + "/");
    return names;
}

std::string MenuManager::AlreadyInStack(const Dialog& dialog) const {
    return "This page(" + dialog.object().name + ") is already in stack.(page stack: " + GetStackString(pages_) +
           ", dialog stack: " + GetStackString(dialogs_) + ")";
}

// ---- Pages that use the whole screen alone ----

void MenuManager::IsolateTopPage() {
    pageStates_.clear();
    // With three pages this records and switches off the first two. Written as i + 1 because
    // size() - 1 would wrap around for an empty stack.
    for (size_t i = 0; i + 1 < pages_.size(); ++i) {
        Object& page = pages_[i]->object();
        pageStates_.push_back(page.active());
        page.setActive(false);
    }
}

void MenuManager::RestorePageStates() {
    // States are matched by position, so they fit only while the pages below are the same. The
    // smaller size is the limit, since the stack can have become shorter in between.
    for (size_t i = 0; i < std::min(pages_.size(), pageStates_.size()); ++i) {
        pages_[i]->object().setActive(pageStates_[i]);
    }
}

CanvasRect& MenuManager::transparentBlockScreen() {
    if (!transparentBlockScreen_) {
        transparentBlockScreen_ = &CreateChild("TransparentBlockScreen");
        Object& screen = transparentBlockScreen_->object();
        screen.setActive(false);
        screen.Add<Engine::Image>().setColor(Engine::Color::White.withAlpha(0));
    }
    return *transparentBlockScreen_;
}

void MenuManager::EnableTransparentBlockScreen() {
    CanvasRect& screen = transparentBlockScreen();
    // Goes in front of the pages opened so far; a page shown later is put in front of it.
    // FillParent comes after this, as it relates to the new parent.
    PutInFront(screen.object(), *pagesContainer_);
    screen.FillParent();
    screen.object().setActive(true);
}

void MenuManager::DisableTransparentBlockScreen() { transparentBlockScreen().object().setActive(false); }

// ---- Canvas elements ----

CanvasRect& MenuManager::GetRoot() const {
    const auto* canvas = object().FindBelow<Engine::Canvas>();
    return canvas ? canvas->rect() : object().Need<CanvasRect>();
}

CanvasRect& MenuManager::CreateChild(std::string name) const {
    auto& child = GetRoot().object().MakeChild(std::move(name)).Add<CanvasRect>();
    SetFullScreen(child);
    return child;
}

void MenuManager::SetFullScreen(CanvasRect& rect) {
    rect.FillParent();
    rect.setPivot({0.5f, 0.5f});
}

} // namespace Olvex::Framework
