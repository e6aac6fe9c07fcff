// Tests the list of soldiers in the roster's scene.
#include "tests/content/roster/RosterPage.h"

#include <gtest/gtest.h>

#include "content/Content.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Scene.h"
#include "tests/engine/canvas/Finger.h"

using namespace Engine;
using Olvex::Content::RosterPage;

namespace {

class Roster : public testing::Test {
protected:
    // The scene has to be registered before it is loaded, and the page can be found only after
    // that. One frame runs before a test taps or measures anything.
    Roster() {
        Olvex::Content::Register();
        Scenes::Register("Roster", &Olvex::Content::BuildRoster);
        Scenes::Load("Roster");
        page = World::Current().Find<RosterPage>();
        Finger::RunFrame();
    }
    ~Roster() override { World::Current().End(); }

    // The path starts at the page's object and has to exist, as the result is dereferenced at
    // once.
    Object& Find(const std::string& path) const { return *page->object().FindPath(path); }
    void Tap(const std::string& path) const { Finger::Tap(Find(path).Need<Button>()); }
    size_t soldiers() const { return Find("List/Content").children().size(); }

    Ref<RosterPage> page;
};

TEST_F(Roster, IsScrolledByAFingerAlsoFromAButton) {
    const auto& view = *Find("List").Find<ScrollView>();
    EXPECT_EQ(view.scrollPosition().y, 1);
    const Vector2 onButton = Finger::MiddleOf(Find("List/Content/Ingrid/Dismiss").Need<Button>());
    // The finger moves by 400 only; the rest of the way to 0 has to come from the gliding in the
    // hundred frames after it.
    Finger::Drag(onButton, onButton + Vector2(0, 400));
    for (int i = 0; i < 100; ++i) Finger::RunFrame();
    EXPECT_EQ(view.scrollPosition().y, 0) << "it glides on to the end";
    EXPECT_FALSE(page->dialog->active()) << "a drag is no tap";
}

TEST_F(Roster, DismissesWhomThePlayerTaps) {
    Tap("List/Content/Dave/Dismiss");
    ASSERT_TRUE(page->dialog->active());
    // If this tap got through, it would open the question for Sara. The count of twelve after No
    // shows that neither she nor Dave has left.
    Tap("List/Content/Sara/Dismiss"); // it is covered by the dialog
    Tap("Dialog/Panel/No");
    EXPECT_FALSE(page->dialog->active());
    EXPECT_EQ(soldiers(), 12u);

    Tap("List/Content/Dave/Dismiss");
    Tap("Dialog/Panel/Yes");
    EXPECT_EQ(soldiers(), 11u);
    EXPECT_EQ(Find("List/Content").Child("Dave"), nullptr);
}

} // namespace
