// Tests the controls and pictures of developers' screens.
#include "engine/developer/DeveloperControls.h"

#include "engine/canvas/CanvasPicture.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"
#include "tests/engine/developer/DeveloperTest.h"

using namespace Engine;

namespace {

using Controls = DeveloperControls;
using Screen = DeveloperScreen;

// Runs the test's code in its frame step.
class Page : public Component {
public:
    // Must be set before the next frame, since calling an empty std::function throws. It runs once
    // for each event and once more for painting, so it can run several times in a frame.
    std::function<void()> step;

    void DeveloperStep() override { step(); }
};

class DeveloperScreenTest : public DeveloperTest {
protected:
    // Each call adds a page of its own. Steps usually capture locals of the test by reference, so
    // those must outlive the last frame that is run.
    static void Show(std::function<void()> step) { Object::Make().Add<Page>().step = std::move(step); }
    // The text and all the keys go into one frame and the releases into a second one. Keys are
    // pressed in the order given, so Left followed by Backspace deletes the character before the
    // one at the end.
    static void Type(const std::string& text, std::initializer_list<KeyCode> keys = {}) {
        if (!text.empty()) Input::Type(text);
        for (const KeyCode key : keys) Input::Press(key);
        RunFrame();
        for (const KeyCode key : keys) Input::Release(key);
        RunFrame();
    }
    // Looks through what the last frame drew, for a shape with exactly this text. The pointer goes
    // into the list of shapes, so use it before another frame is run.
    static const DeveloperShape* Find(const std::string& text) {
        for (const DeveloperShape& shape : Screen::shapes()) {
            if (shape.text == text) return &shape;
        }
        return nullptr;
    }
};

TEST_F(DeveloperScreenTest, AFormIsFilledIn) {
    // The controls are given the current value and return the new one, so the values have to be
    // kept here between the calls.
    struct {
        std::string name, password = "ab";
        bool sound = false;
        float volume = 50;
        int quality = 0;
        int sent = 0;
        int held = 0;
    } form;
    Show([&] {
        // Names the control that follows, so that the test can ask for the focus and set it by
        // this name. The password field has no name, which is why the focus reads as empty while
        // it is being filled in.
        Controls::NameNext("Name");
        form.name = Controls::TextField({0, 0, 200, 30}, form.name, 5);
        form.password = Controls::PasswordField({0, 30, 200, 30}, form.password, U'•');
        form.sound = Controls::Toggle({0, 60, 200, 30}, form.sound, {"Sound", {}, "Music too"});
        // The handle's middle travels 200 of the 212, from 6 to 206. At a volume of 50 it is at
        // 106, and dragging it by 50 adds 25.
        form.volume = Controls::Slider({0, 90, 212, 30}, Axis::Horizontal, form.volume, 0, 100);
        const DeveloperContent qualities[] = {{"Low", {}, ""}, {"Medium", {}, ""}, {"High", {}, ""}};
        // Two columns put the third choice alone into a second row, which begins at 150.
        form.quality = Controls::Grid({0, 120, 200, 60}, form.quality, qualities, 2);
        // Holds for the controls drawn after it, so it has to be set back before the next button,
        // which must work without a name.
        Screen::setEnabled(!form.name.empty());
        if (Controls::Button({0, 180, 200, 30}, {"Send", {}, ""})) ++form.sent;
        Screen::setEnabled(true);
        if (Controls::RepeatButton({0, 210, 200, 30}, {"Hold", {}, ""})) ++form.held;
    });
    Click(10, 190);
    EXPECT_EQ(form.sent, 0); // refused, because the name is missing

    Click(10, 10);
    EXPECT_EQ(Controls::focused(), "Name");
    // Six characters are typed into a field for five, so the question mark is dropped. The é takes
    // two bytes in UTF-8 but counts as one character. Left then moves the cursor before the
    // exclamation mark, and Backspace removes the a.
    Type("Réza!?");
    Type("", {KeyCode::Left, KeyCode::Backspace});
    EXPECT_EQ(form.name, "Réz!");
    EXPECT_TRUE(Find("Réz!"));
    // Clicking to the right of the text puts the cursor at its end, so the c is added after ab.
    Click(190, 40);
    Type("c");
    EXPECT_EQ(form.password, "abc");
    EXPECT_TRUE(Find("•••"));
    EXPECT_EQ(Controls::focused(), "");
    Controls::Focus("Name");
    Type("", {KeyCode::Backspace});
    EXPECT_EQ(form.name, "Réz");

    Click(10, 70);
    EXPECT_TRUE(form.sound);
    // The mouse still rests on the toggle after the click, which is what makes its hint appear.
    EXPECT_TRUE(Find("Music too"));
    Drag({106, 100}, {156, 100}); // drags the slider's handle
    EXPECT_EQ(form.volume, 75);
    Click(6, 100);
    EXPECT_EQ(form.volume, 0);
    Click(10, 170);
    EXPECT_EQ(form.quality, 2);
    Click(10, 190);
    EXPECT_EQ(form.sent, 1);
    Drag({10, 190}, {10, 250}); // released outside the button
    EXPECT_EQ(form.sent, 1);
    Drag({10, 220}, {10, 220});
    EXPECT_EQ(form.held, 3); // once for the press and once for each of two frames
}

TEST_F(DeveloperScreenTest, EventsAreSeenOnceUntilTheyAreUsed) {
    std::vector<std::string> seen;
    // Painting is left out because it happens in each frame whatever the input. Used events are
    // left out too, although the pages are still called for them.
    const auto note = [&](const std::string& who) {
        const DeveloperEvent& event = *Screen::event();
        if (event.kind == DeveloperEvent::Kind::Paint || event.used) return;
        // Indexed by the value of the kind, so the order must be the same as in the enumeration.
        const char* kinds[] = {"", "down", "up", "move", "drag", "wheel", "context", "key", "key up"};
        seen.push_back(who + kinds[static_cast<int>(event.kind)]);
    };
    Show([&] {
        note("1 ");
        DeveloperEvent& event = *Screen::event();
        // Applies to the release of the key as well, so the second page notes neither of the two.
        if (event.isKey() && event.key == KeyCode::Tab) event.used = true;
        if (event.kind == DeveloperEvent::Kind::MouseDown) {
            seen.push_back(std::to_string(event.clicks));
            EXPECT_EQ(event.position, Vector2(10, 20));
        }
    });
    Show([&] { note("2 "); });
    const auto take = [&] { return std::exchange(seen, {}); };
    using Seen = std::vector<std::string>;

    Type("", {KeyCode::Tab});
    EXPECT_EQ(take(), (Seen{"1 key", "1 key up"}));
    // Typed text arrives as a key event without a release, as no key was pressed.
    Type("a");
    EXPECT_EQ(take(), (Seen{"1 key", "2 key"}));

    // One finger works like the mouse. A second one is ignored.
    Input::PutFinger(3, {10, 280});
    // Neither putting down nor lifting the second finger shows up in the events below.
    Input::PutFinger(4, {50, 50});
    Input::LiftFinger(4);
    RunFrame();
    Input::LiftFinger(3);
    RunFrame();
    RunFrame();
    EXPECT_EQ(take(), (Seen{"1 down", "1", "2 down", "1 up", "2 up"}));
    // The finger was at this point too, as 300 - 280 = 20. So no move is noted, and the next press
    // counts as the second click.
    MoveMouse(10, 20);
    Input::Press(KeyCode::MouseRight);
    Input::Scroll({0, 1});
    RunFrame();
    // Both pages see an event before either sees the next one. The right button causes a press and
    // then a context event.
    EXPECT_EQ(take(), (Seen{"1 down", "2", "2 down", "1 context", "2 context", "1 wheel", "2 wheel"}));
}

TEST_F(DeveloperScreenTest, AWindowHasItsOwnPlaces) {
    Rect window(100, 100, 150, 100);
    Vector2 scroll;
    int clicked = -1;
    Show([&] {
        // The window returns its rectangle, which dragging changes, and it has to be passed in
        // again at the next call. Inside the function places count from the window's upper left
        // corner.
        window = Controls::Window(window, {"Rows", {}, ""}, [&] {
            scroll = Controls::BeginScroll({0, 20, 150, 80}, scroll, {0, 0, 100, 300});
            for (int i = 0; i < 10; ++i) {
                // Rows are placed within the content of 300, whatever the scroll position is. The
                // view moves and clips them.
                const Rect row(0, 30.0f * static_cast<float>(i), 100, 30);
                if (Controls::Button(row, {std::to_string(i), {}, ""})) clicked = i;
            }
            // Must come before the drag area, whose place counts from the window and not from the
            // scrolled content.
            Controls::EndScroll();
            Controls::DragWindow({0, 0, 150, 20});
        });
    });
    // This is 55 below the window's top and 35 below the view's, and rows are 30 high.
    Click(110, 155); // on the second row
    EXPECT_EQ(clicked, 1);
    Drag({110, 110}, {160, 60});
    EXPECT_EQ(window, Rect(150, 50, 150, 100));
    Click(160, 75);
    EXPECT_EQ(clicked, 0);
    // It lies 105 below the window's top, just beyond its height of 100. Without clipping the
    // third row would be hit.
    Click(160, 155); // the row at this point is hidden
    EXPECT_EQ(clicked, 0);

    MoveMouse(160, 75);
    Input::Scroll({0, -1});
    RunFrame();
    // One notch scrolls by 40. The same point in the view, 5 below its top, is then at 45 in the
    // content, which is in the second row.
    EXPECT_EQ(scroll, Vector2(0, 40));
    Click(160, 75);
    EXPECT_EQ(clicked, 1);
    Drag({292, 75}, {292, 149}); // drags the scroll bar
    // The end of the way: 300 of content less the 80 that are visible.
    EXPECT_EQ(scroll, Vector2(0, 220));
    Click(160, 149);
    EXPECT_EQ(clicked, 9);
    // The view starts 20 below the window's top at 50. Its width of 150 is reduced by 16 for the
    // scroll bar.
    EXPECT_EQ(Find("9")->clip, Rect(150, 70, 134, 80));
}

TEST_F(DeveloperScreenTest, PicturesAreFittedTurnedAndOrdered) {
    const Ref<Texture> texture = Assets::Create<Texture>(200, 100);
    Show([&] {
        Screen::setColor(Color::Red.withAlpha(0.5f));
        Screen::DrawTexture({0, 0, 100, 100}, texture, Screen::Fit::Inside);
        Screen::DrawTexture({0, 0, 100, 100}, texture, Screen::Fit::Crop);
        Screen::BeginGroup({10, 20, 390, 280});
        // The point counts from the group, so it is at 100, 100 on the screen. The box drawn next
        // starts 50 above that point and, turned clockwise, ends up 40 to 50 to the right of it.
        Screen::Turn(90, {90, 80});
        Screen::setDepth(5);
        Screen::DrawTexture({90, 30, 20, 10}, texture);
        Screen::EndGroup();
    });
    Show([&] { Controls::Label({0, 0, 400, 300}, {"Hi", {}, ""}); });
    RunFrame();
    const std::vector<DeveloperShape>& shapes = Screen::shapes();
    ASSERT_EQ(shapes.size(), 4u);
    // The shapes are sorted by depth, and the greater depth comes first. This one was drawn third.
    EXPECT_EQ(shapes[0].depth, 5); // drawn behind the others
    // The texture is twice as wide as high. Fitted inside it gets half the height and is centred,
    // while cropping shows the middle half of its width.
    EXPECT_EQ(shapes[1].place, Rect(0, 25, 100, 50));
    EXPECT_EQ(shapes[2].uv, Rect(0.25f, 0, 0.5f, 1));
    EXPECT_EQ(shapes[3].text, "Hi");
    // Color and rotation set by the first page don't carry over to the second.
    EXPECT_EQ(shapes[3].color, Color::White);

    // For the painter y points upwards, so the rotated text is to the right of its point.
    const CanvasPicture& picture = Screen::picture();
    ASSERT_EQ(picture.vertices.size(), 5 * 4u); // three boxes and two letters in one buffer
    Vector2 min(400, 300);
    Vector2 max;
    for (size_t i = 0; i < 4; ++i) {
        min = Vector2::Min(min, picture.vertices[i].position.xy());
        max = Vector2::Max(max, picture.vertices[i].position.xy());
    }
    EXPECT_EQ(min, Vector2(140, 180));
    EXPECT_EQ(max, Vector2(150, 200));
    EXPECT_EQ(picture.vertices[0].color, ByteColor(255, 0, 0, 128));
    // Boxes begin with a lower corner. The second box ends at 75 from the top, which is 225 from
    // the bottom.
    EXPECT_EQ(picture.vertices[4].position.y, 225);
    EXPECT_GT(picture.vertices[12].position.y, 280); // not rotated, at the top
    EXPECT_GT(picture.vertices[13].position.y, picture.vertices[12].position.y);

    // Lets the buffers grow to their final size first. After that a frame that draws the same must
    // not allocate any memory.
    for (int i = 0; i < 3; ++i) RunFrame();
    const size_t before = allocations();
    RunFrame();
    EXPECT_EQ(allocations(), before);
}

} // namespace
