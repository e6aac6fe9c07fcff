// Tests the menus and dialogs of the developers' interface.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/ui/gui/GameMenu.h"
#include "framework/ui/gui/controls/Box.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;
using Olvex::Framework::DialogResult;
using Olvex::Framework::Global;

namespace {

// Records its events, and accepts a change only when the test allows it.
class Screen : public Frame {
public:
    // Shared by a test's screens, so the story keeps the order of events across them.
    std::string& story;
    // The event handlers return this. When entering or hiding returns false, the menu repeats that
    // call in its next update.
    bool isReady = true;
    bool cancels = false;

    Screen(const std::string& name, std::string& story) : Frame(name), story(story) {
        dialog.Add(this, &Screen::HearAnswer);
    }

protected:
    bool OnEnter() override { return Note("enters"); }
    bool OnShow() override { return Note("is back"); }
    bool OnHide() override { return Note("hides"); }
    // Cancelling is separate from the result. A cancelled Back is forgotten, whereas an answered
    // dialog is asked again in the next update.
    bool OnLeave(bool& cancel) override {
        cancel = cancels;
        return Note("leaves");
    }

private:
    bool Note(const std::string& what) const {
        story += name + " " + what + (isReady ? ". " : "? ");
        return isReady;
    }
    // Runs on the screen below an answered dialog. The answer is written as its number, so OK from
    // Sure reads "Sure1".
    void HearAnswer(Frame& answered) {
        story += name + " hears " + answered.name + std::to_string(static_cast<int>(answered.dialogResult)) + ". ";
    }
};

class MenuTest : public testing::Test {
protected:
    std::string TakeStory() { return std::exchange(story_, ""); }
    std::string Update() {
        menu.Update();
        return TakeStory();
    }
    std::shared_ptr<Screen> Make(const std::string& name) { return std::make_shared<Screen>(name, story_); }

private:
    // Declared ahead of the screens, which refer to it, so it is made before them and destroyed
    // after them.
    std::string story_;

protected:
    std::shared_ptr<Screen> a = Make("A"), b = Make("B"), ask = Make("Ask"), sure = Make("Sure");
    Menu menu{{a, b, ask, sure}};
};

// A step that isn't ready holds up those behind it, but finished steps aren't repeated: once A has
// hidden, only B is asked again. The waiting dialog then opens in the same update in which B
// enters, and B isn't hidden by it.
TEST_F(MenuTest, OneThingHappensInAFrame) {
    menu.ShowFrame("A");
    EXPECT_EQ(Update(), "A enters. ");
    menu.ShowFrame("A");
    EXPECT_EQ(Update(), "");
    menu.ShowFrame("B");
    menu.ShowDialog("Ask");
    a->isReady = false;
    EXPECT_EQ(Update(), "A hides? ");
    a->isReady = true;
    b->isReady = false;
    EXPECT_EQ(Update(), "A hides. B enters? ");
    EXPECT_EQ(Update(), "B enters? ");
    b->isReady = true;
    EXPECT_EQ(Update(), "B enters. Ask enters. ");

    menu.ShowDialog("Sure");
    Update();
    EXPECT_THROW(menu.Back(), InvalidOperation);
    EXPECT_THROW(menu.ShowFrame("A"), InvalidOperation);
    EXPECT_THROW(menu.ShowDialog("Ask"), ArgumentError); // the dialog is open already
    EXPECT_THROW(menu.ShowDialog("Nobody"), ArgumentError);
    // Setting the result is what closes a dialog. Sure refuses once and stays open, then leaves in
    // the next update without being given a new result. Ask hears that answer, and B hears the one
    // from Ask.
    sure->dialogResult = DialogResult::OK;
    sure->cancels = true;
    EXPECT_EQ(Update(), "Sure leaves. ");
    sure->cancels = false;
    EXPECT_EQ(Update(), "Sure leaves. Ask hears Sure1. ");
    ask->dialogResult = DialogResult::No;
    EXPECT_EQ(Update(), "Ask leaves. B hears Ask7. ");

    // The cancelled Back isn't tried again, so the second update is silent and Back has to be
    // called once more. A was only hidden, so it gets OnShow and not OnEnter.
    menu.Back();
    b->cancels = true;
    EXPECT_EQ(Update(), "B leaves. ");
    EXPECT_EQ(Update(), "");
    b->cancels = false;
    menu.Back();
    EXPECT_EQ(Update(), "B leaves. A is back. ");
}

// With an exit dialog set, Back on the last frame opens that dialog instead of leaving. Even the
// answer Yes keeps A in place, so the test unsets the dialog and calls Back again.
TEST_F(MenuTest, TheLastFrameMayAskFirst) {
    menu.ShowFrame("A");
    Update();
    menu.exitDialog = "Sure";
    menu.Back();
    EXPECT_EQ(Update(), "Sure enters. ");
    sure->dialogResult = DialogResult::Yes;
    Update();
    menu.exitDialog.reset();
    menu.Back();
    EXPECT_EQ(Update(), "A leaves. ");
    EXPECT_EQ(menu.topFrame(), nullptr);
}

TEST_F(MenuTest, GoingBackFromNowhereHoldsNothingUp) {
    menu.ShowFrame("A");
    Update();
    menu.Back();
    menu.Clear();
    menu.ShowFrame("A"); // removed before it can appear
    // C++ doesn't fix the order in which these three calls run, but it makes no difference, since
    // just one of them returns text.
    EXPECT_EQ(Update() + Update() + Update(), "A enters. ");
}

TEST_F(MenuTest, AFrameHasOneMenu) {
    // This frame already belongs to the fixture's menu.
    EXPECT_THROW(Menu({a}), ArgumentError);
    EXPECT_THROW(Menu({}), ArgumentError);
    EXPECT_THROW(Menu({Make("C"), nullptr}), MissingArgument);
    EXPECT_THROW(Make(""), ArgumentError);
}

// ---- In a scene ----

class Page : public MenuFrame {
public:
    int clicks = 0;

    // Fills its frame with a button named after the page's object, so clicks count for the page
    // that took them and the drawn text tells the frames apart. It refers to the page, which must
    // outlive it.
    class Surface : public Box {
    public:
        explicit Surface(Page& page) : page_(page) {}

    protected:
        void Render() override {
            if (DeveloperControls::Button(renderArea(), {page_.object().name, {}, ""})) ++page_.clicks;
        }

    private:
        Page& page_;
    };

protected:
    std::shared_ptr<Frame> CreateUI(const std::string& name) override {
        auto frame = std::make_shared<Frame>(name);
        frame->controls().Add<Surface>(*this);
        return frame;
    }
};

class GameMenuTest : public testing::Test {
protected:
    GameMenuTest() { Display::SetSize(1280, 720); }

    static void RunFrame() { World::Current().RunFrame(0.02); }
    static void Press(KeyCode key) {
        Input::Press(key);
        RunFrame();
        Input::Release(key);
        RunFrame();
    }
    // The page goes on a child of the menu's object, and the child's name is the one ShowDialog is
    // given.
    Page& AddPage(const std::string& name, FrameLocation location = FrameLocation::Fill) {
        return object.MakeChild(name).Add<Page>([=](Page& page) { page.location = location; });
    }

    Object& object = Object::Make("Menu");
};

// At (640, 360) the three frames overlap. A centered one is 300 by 400, so it begins at (1280 -
// 300) / 2 = 490 and (720 - 400) / 2 = 160. The point (10, 10) is therefore over the main frame
// alone, which still gets no click while dialogs are open.
TEST_F(GameMenuTest, TheNewestDialogAloneTakesInput) {
    Page& main = AddPage("MainFrame");
    Page& ask = AddPage("Ask", FrameLocation::Center);
    Page& sure = AddPage("Sure", FrameLocation::Center);
    auto& menu = object.Add<GameMenu>();
    menu.showOnAwake = true;
    for (int i = 0; i < 2; ++i) RunFrame();
    EXPECT_EQ(ask.frame()->position(), Rect(490, 160, 300, 400));
    Input::MoveMouse({640, 360});
    const auto clicks = [&] {
        Press(KeyCode::MouseLeft);
        return std::tuple(main.clicks, ask.clicks, sure.clicks);
    };
    EXPECT_EQ(clicks(), std::tuple(1, 0, 0));
    menu.menu()->ShowDialog("Ask");
    RunFrame();
    EXPECT_EQ(clicks(), std::tuple(1, 1, 0));
    menu.menu()->ShowDialog("Sure");
    RunFrame();
    EXPECT_EQ(clicks(), std::tuple(1, 1, 1));
    EXPECT_EQ(DeveloperScreen::shapes().back().text, "Sure");
    Input::MoveMouse({10, 10}); // only the covered control is at this point
    EXPECT_EQ(clicks(), std::tuple(1, 1, 1));

    Display::SetSize(720, 1280);
    RunFrame();
    EXPECT_EQ(ask.frame()->position(), Rect(210, 440, 300, 400));
    EXPECT_EQ(main.frame()->position(), Rect(0, 0, 720, 1280));
}

TEST_F(GameMenuTest, ThePauseMenuHoldsTheGame) {
    AddPage("MainFrame");
    AddPage("Ask");
    auto& menu = object.Add<PauseMenu>();
    menu.pauseTime = true;
    Object& cursor = Object::Make("Cursor");
    menu.cursor = &cursor;
    RunFrame();
    EXPECT_FALSE(cursor.active());
    // A scale other than 1 shows that the end of a pause restores the earlier value instead of
    // setting 1.
    Time::setScale(0.5f);
    const auto holds = [&] {
        EXPECT_EQ(Global::isGamePaused, menu.isVisible());
        EXPECT_EQ(Sound::paused(), menu.isVisible());
        EXPECT_EQ(cursor.active(), menu.isVisible());
        EXPECT_EQ(Time::scale(), menu.isVisible() ? 0 : 0.5f);
        return menu.isVisible();
    };
    Press(KeyCode::Escape);
    EXPECT_TRUE(holds());
    menu.menu()->ShowDialog("Ask");
    RunFrame();
    Press(KeyCode::Escape); // no effect, because the dialog needs an answer
    menu.menu()->topDialog()->dialogResult = DialogResult::OK;
    RunFrame();
    EXPECT_TRUE(holds());
    Press(KeyCode::Escape);
    EXPECT_FALSE(holds());

    menu.PauseGame();
    RunFrame();
    Global::cutSceneEnable = true;
    RunFrame();
    EXPECT_FALSE(holds());

    // Here the menu is destroyed without being closed first, and the game must not stay paused.
    menu.PauseGame();
    object.Destroy();
    RunFrame();
    EXPECT_FALSE(Global::isGamePaused);
    EXPECT_EQ(Time::scale(), 0.5f);
}

TEST_F(GameMenuTest, IsShownBeforeItsFirstFrame) {
    AddPage("MainFrame");
    auto& menu = object.Add<PauseMenu>();
    menu.PauseGame();
    for (int i = 0; i < 2; ++i) RunFrame();
    EXPECT_TRUE(menu.menu()->topFrame()); // otherwise there would be no way back
}

TEST_F(GameMenuTest, AMenuWithoutFramesSaysSo) {
    Log::setEcho(false);
    object.Add<GameMenu>().showOnAwake = true;
    RunFrame();
    // The test stops here if nothing was logged, because the next line needs a last message.
    ASSERT_FALSE(Log::recent().empty());
    EXPECT_EQ(Log::recent().back().message, "Can not find any MenuFrame as child of GameMenu");
}

} // namespace
