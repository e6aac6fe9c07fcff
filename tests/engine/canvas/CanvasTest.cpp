// Tests the canvas: size, order, groups, masks and touches.
#include "engine/canvas/Canvas.h"

#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace {

// A canvas of 1000 by 500.
class CanvasTest : public testing::Test {
protected:
    static Canvas& MakeCanvas() {
        // The size is set before the canvas exists, so each test begins with the same screen
        // whatever the test before it left behind.
        Display::SetSize(1000, 500);
        return Object::Make("Canvas").Add<Canvas>();
    }
    static void RunFrame() { World::Current().RunFrame(0.02); }
    // An image with this distance from the lower left corner, and this size.
    static Image& AddImage(Object& parent, const Rect& place) {
        auto& image = parent.MakeChild().Add<Image>();
        // Both anchors are the parent's lower left corner, so the offsets are the corners of the
        // given rectangle in the parent's units.
        image.rect().Set({0, 0}, {0, 0}, place.min(), place.max());
        return image;
    }

    Canvas& canvas = MakeCanvas();
    Object& root = canvas.object();
};

TEST_F(CanvasTest, FillsTheScreenOrTheCamerasView) {
    Image& corner = AddImage(root, {0, 0, 10, 10});
    // Runs a frame so that the canvas adapts to its settings, then gives the image's rectangle in
    // screen pixels, from its lower left and upper right corners.
    const auto shown = [&] {
        RunFrame();
        const auto corners = corner.rect().worldCorners();
        return Rect::FromCorners(canvas.ToScreen(corners[0]), canvas.ToScreen(corners[2]));
    };
    EXPECT_EQ(canvas.rect().size(), Vector2(1000, 500));
    EXPECT_EQ(shown(), Rect(0, 0, 10, 10));
    canvas.scale = 2;
    EXPECT_EQ(shown(), Rect(0, 0, 20, 20));
    // A design height takes the place of the scale: 1000 / 250 = 4 pixels per unit, so 10 units
    // cover 40 pixels and the canvas is 2000 / 4 = 500 units wide.
    canvas.designHeight = 250;
    Display::SetSize(2000, 1000);
    EXPECT_EQ(shown(), Rect(0, 0, 40, 40));
    EXPECT_EQ(canvas.rect().size(), Vector2(500, 250));

    auto& camera = Object::Make().Add<Camera>();
    // A position and rotation without any symmetry, so that a canvas which did not follow the
    // camera would show.
    camera.place().Set({5, 6, 7}, Quaternion::Euler(10, 120, 0));
    canvas.mode = Canvas::Mode::Camera;
    canvas.camera = &camera;
    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        const Rect seen = shown();
        EXPECT_NEAR(seen.x, 0, 0.05f);
        EXPECT_NEAR(seen.y, 0, 0.05f);
        EXPECT_NEAR(seen.xMax(), 40, 0.05f);
        // In the camera's own space, z is the distance ahead of it, so the canvas must stand at
        // its set distance for both kinds of projection.
        EXPECT_NEAR(camera.place().PointToLocal(corner.place().position()).z, canvas.distance, 0.01f);
        // The image covers 40 pixels, so these two points lie just inside and just outside its
        // right edge.
        EXPECT_EQ(canvas.Pick({39, 39}), &corner);
        EXPECT_EQ(canvas.Pick({41, 39}), nullptr);
    }
    camera.area = {0, 0, 0, 0}; // nothing is visible, and there must be no exception
    RunFrame();
    camera.area = {0, 0, 1, 1};
    // The canvas must recover from the empty view and not keep a broken size or scale.
    EXPECT_NEAR(shown().xMax(), 40, 0.05f);
}

TEST_F(CanvasTest, HasRoomForItsDesignOnAnyScreen) {
    // Each side that is given allows a scale of screen size over design size, and the smaller
    // scale wins, so that the whole design fits. For 200 by 200 these are 400 / 200 = 2 and 800 /
    // 200 = 4; with 2 the canvas measures 200 by 400. A side of 0 makes no demand.
    const struct {
        float width, height; // the size for which the canvas is designed
        Vector2 size;        // the canvas's size on a screen of 400 by 800
    } cases[] = {{0, 200, {100, 200}}, {200, 0, {200, 400}}, {200, 200, {200, 400}}, {50, 200, {100, 200}}};
    Display::SetSize(400, 800);
    for (const auto& [width, height, size] : cases) {
        canvas.designWidth = width;
        canvas.designHeight = height;
        RunFrame();
        EXPECT_EQ(canvas.rect().size(), size);
    }
}

TEST_F(CanvasTest, GroupsPassTheirSettingsDown) {
    Image& outer = AddImage(root, {0, 0, 100, 100});
    Image& inner = AddImage(outer.object(), {0, 0, 100, 100});
    auto& outerGroup = outer.object().Add<CanvasGroup>();
    auto& innerGroup = inner.object().Add<CanvasGroup>();
    outerGroup.setAlpha(0.5f);
    innerGroup.setAlpha(0.5f);
    inner.setColor(Color::Red.withAlpha(0.8f));
    const auto alphas = [&] {
        std::vector<int> alphas;
        // An image here is one quad of four vertices, so a step of four reads one alpha per image,
        // parents first.
        for (size_t i = 0; i < canvas.picture().vertices.size(); i += 4) {
            alphas.push_back(canvas.picture().vertices[i].color.a);
        }
        return alphas;
    };
    // Alphas multiply on the way down: 0.5 * 255 gives 128, and 0.8 * 0.5 * 0.5 * 255 gives 51.
    EXPECT_EQ(alphas(), (std::vector<int>{128, 51}));

    outerGroup.setInteractable(false);
    EXPECT_FALSE(CanvasGroup::IsInteractable(inner.object()));
    outerGroup.setAlpha(0);
    // What is fully transparent because of a group leaves no vertices at all, and the inner image
    // vanishes with the outer one.
    EXPECT_EQ(alphas(), std::vector<int>());
    innerGroup.ignoresParents = true;
    EXPECT_TRUE(CanvasGroup::IsInteractable(inner.object()));
    // The new color does not bring the outer image back, since its group still has alpha 0. The
    // inner one now counts just its own group: 0.8 * 0.5 * 255 = 102.
    outer.setColor(Color::Blue);
    EXPECT_EQ(alphas(), std::vector<int>{102});
}

TEST_F(CanvasTest, PicksTheForemostThatCatchesTouches) {
    Image& back = AddImage(root, {0, 0, 500, 500});
    Image& panel = AddImage(root, {100, 100, 200, 200});
    // On the canvas the panel covers 100 to 300 on both axes and the child 200 to 400. So (250,
    // 250) hits both, while (350, 350) hits the child and the back image.
    Image& child = AddImage(panel.object(), {100, 100, 200, 200}); // extends beyond the panel
    // A transparent image is still there for touches; catchesTouches decides, not the color.
    child.setColor(Color::Clear);
    const Vector2 onBoth{250, 250};
    const Vector2 beyond{350, 350};
    EXPECT_EQ(canvas.Pick(onBoth), &child);
    EXPECT_EQ(canvas.Pick(beyond), &child);
    EXPECT_EQ(canvas.Pick({600, 10}), nullptr);

    auto& mask = panel.object().Add<Mask>();
    // The mask cuts off touches as it cuts off the picture: beyond the panel the child can't be
    // hit.
    EXPECT_EQ(canvas.Pick(beyond), &back);
    EXPECT_EQ(canvas.Pick(onBoth), &child);
    mask.setEnabled(false);
    child.catchesTouches = false;
    EXPECT_EQ(canvas.Pick(onBoth), &panel);
    child.catchesTouches = true;

    auto& group = panel.object().Add<CanvasGroup>();
    // The group's setting covers the panel and the child below it, so the touch falls through to
    // the back.
    group.catchesTouches = false;
    EXPECT_EQ(canvas.Pick(onBoth), &back);
    group.catchesTouches = true;
    panel.place().setLocalEulerAngles({0, 0, 45});
    // The panel turns about its centre, (200, 200). Its old corner region lies about 134 from
    // there, but in this direction the turned panel reaches only 100.
    EXPECT_EQ(canvas.Pick({105, 105}), &back);
    // A scale of 0 leaves no area to hit, and picking must cope with a place that can't be
    // inverted.
    panel.place().setLocalScale({0, 0, 1});
    EXPECT_EQ(canvas.Pick({200, 200}), &back);
    panel.place().setLocalScale({1, 1, 1});
    // Later siblings lie in front of earlier ones.
    back.object().MoveLast();
    EXPECT_EQ(canvas.Pick(onBoth), &back);
    back.object().setActive(false);
    auto& inner = panel.object().Add<Canvas>();
    inner.setEnabled(false); // also hides everything below it
    EXPECT_EQ(canvas.Pick(onBoth), nullptr);
}

TEST_F(CanvasTest, HigherOrdersLieInFront) {
    auto& other = Object::Make().Add<Canvas>();
    Image& front = AddImage(other.object(), {0, 0, 100, 100});
    Image& back = AddImage(root, {0, 0, 100, 100});
    RunFrame();
    // With equal orders the canvas that was made later is in front.
    EXPECT_EQ(Canvas::PickFromAll({50, 50}), &front);
    canvas.order = 1;
    EXPECT_EQ(Canvas::PickFromAll({50, 50}), &back);
    // The list runs from back to front, so the canvas with order 1 is last.
    EXPECT_EQ(Canvas::all(), (std::vector<Canvas*>{&other, &canvas}));
    other.object().setParent(&root); // becomes a part of this canvas
    EXPECT_EQ(Canvas::all(), std::vector<Canvas*>{&canvas});
    // The inner canvas is now the last child of the root, so its image lies in front of its
    // sibling.
    EXPECT_EQ(canvas.Pick({50, 50}), &front);
}

TEST_F(CanvasTest, PictureIsMadeAnewOnlyAfterAChange) {
    Image& image = AddImage(root, {0, 0, 100, 100});
    auto& label = image.object().MakeChild().Add<Label>();
    label.setText("Hello");
    Object& below = label.object().MakeChild();
    below.Add<CanvasRect>();
    uint32_t version = canvas.picture().version;
    const auto changed = [&] {
        RunFrame();
        // The exchange stores the new version and returns the old one, so each call compares with
        // the call before it.
        return std::exchange(version, canvas.picture().version) != canvas.picture().version;
    };
    // Takes in the first making of the picture, which is not a change to be tested.
    changed();
    EXPECT_FALSE(changed());
    // The changes build on each other, so their order matters. From "parent" on, the image is
    // disabled and the label has left the canvas, yet the version must still go up. The last one
    // doubles screen and scale together: the canvas stays 600 by 250 units and only the pixels per
    // unit change.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"text", [&] { label.setText("World"); }},
        {"color", [&] { label.setColor(Color::Red); }},
        {"place", [&] { image.rect().setAnchoredPosition({200, 200}); }},
        {"rotation", [&] { image.place().setLocalEulerAngles({0, 0, 5}); }},
        {"rotation again", [&] { image.place().setLocalEulerAngles({0, 0, 10}); }},
        {"component", [&] { image.setEnabled(false); }},
        {"object", [&] { label.object().setActive(false); }},
        {"parent", [&] { label.object().SetParent(nullptr, false); }},
        {"screen", [&] { Display::SetSize(1200, 500); }},
        {"design", [&] { canvas.designHeight = 250; }},
        {"sharpness", [&] { Display::SetSize(2400, 1000); }},
    };
    for (const auto& [what, change] : changes) {
        change();
        EXPECT_TRUE(changed()) << what;
        // A second frame without a change must not make the picture again.
        EXPECT_FALSE(changed()) << what;
    }
}

TEST_F(CanvasTest, ImagesShowTheirPictureInParts) {
    const Ref<Texture> texture = Assets::Create<Texture>(100, 100);
    const Ref<Sprite> sprite = Assets::Create<Sprite>(texture);
    sprite->area = {0, 0, 50, 50};
    sprite->border = {10, 10, 10, 10};
    Image& image = AddImage(root, {0, 0, 200, 100});
    image.setSprite(sprite);
    // The corners of all quads relative to the image, and their total area.
    const auto bounds = [&] {
        const CanvasPicture& picture = canvas.picture();
        Vector2 min{1e6f, 1e6f};
        Vector2 max = -min;
        float area = 0;
        for (size_t i = 0; i < picture.vertices.size(); ++i) {
            const auto point = [&](size_t at) {
                // Vertices are relative to the centre of the canvas; half its size moves the
                // origin to the lower left corner, where the image begins.
                return Vector2(picture.vertices[at].position.x + 500, picture.vertices[at].position.y + 250);
            };
            min = Vector2::Min(min, point(i));
            max = Vector2::Max(max, point(i));
            const Vector2 a = point(i);
            // The last corner of a quad connects back to its first.
            const Vector2 b = point(i % 4 == 3 ? i - 3 : i + 1);
            // Adds the signed area between an edge and the x axis. Overlapping quads count twice
            // and gaps not at all, so the sum reveals both where the bounds alone would not.
            area += (b.x - a.x) * (b.y + a.y) / 2; // positive for clockwise quads
        }
        return std::tuple(Rect::FromCorners(min, max), std::round(area), picture.vertices.size() / 4);
    };
    using Bounds = std::tuple<Rect, float, size_t>;
    EXPECT_EQ(bounds(), Bounds({0, 0, 200, 100}, 20000, 1));
    // Vertex 2 is the upper right corner. The sprite takes up 50 of the texture's 100 pixels,
    // hence 0.5.
    EXPECT_EQ(canvas.picture().vertices[2].uv, Vector2(0.5f, 0.5f));
    image.setKeepsAspect(true);
    // The square sprite fits into 200 by 100 as 100 by 100, with 50 left free on both sides.
    EXPECT_EQ(bounds(), Bounds({50, 0, 100, 100}, 10000, 1));
    image.setKeepsAspect(false);
    image.setKind(Image::Kind::Sliced);
    EXPECT_EQ(bounds(), Bounds({0, 0, 200, 100}, 20000, 9));
    // The first of the nine quads is the lower left corner piece, which ends at the border: 10 /
    // 100 = 0.1.
    EXPECT_EQ(canvas.picture().vertices[2].uv, Vector2(0.1f, 0.1f));
    image.setKind(Image::Kind::Tiled);
    // Tiles of 50 by 50 fill the image in four columns and two rows.
    EXPECT_EQ(bounds(), Bounds({0, 0, 200, 100}, 20000, 8));

    image.setKind(Image::Kind::Filled);
    image.setFillAmount(0.25f);
    EXPECT_EQ(bounds(), Bounds({0, 0, 50, 100}, 5000, 1));
    image.setFillOrigin(Image::FillOrigin::Right);
    EXPECT_EQ(bounds(), Bounds({150, 0, 50, 100}, 5000, 1));
    image.setFillMethod(Image::FillMethod::Vertical);
    image.setFillOrigin(Image::FillOrigin::Top);
    EXPECT_EQ(bounds(), Bounds({0, 75, 200, 25}, 5000, 1));
    image.setFillMethod(Image::FillMethod::Radial);
    // The sweep is cut where it passes a corner of the image, so this quarter consists of two
    // quads.
    EXPECT_EQ(bounds(), Bounds({100, 50, 100, 50}, 5000, 2)); // the quarter between the top and the right
    image.setFillAmount(1);
    // A full turn starts in the middle of the top edge and passes all four corners, which makes
    // five quads.
    EXPECT_EQ(bounds(), Bounds({0, 0, 200, 100}, 20000, 5));
}

TEST_F(CanvasTest, ASlicedImageWithoutRoomDrawsNothing) {
    const Ref<Sprite> sprite = Assets::Create<Sprite>(Assets::Create<Texture>(100, 100));
    // The negative width puts the right edge left of the left one, and no reversed quads may come
    // of it.
    Image& image = AddImage(root, {0, 0, -20, 100});
    image.setSprite(sprite);
    image.setKind(Image::Kind::Sliced);
    EXPECT_TRUE(canvas.picture().vertices.empty());
}

TEST_F(CanvasTest, CopiesLiveOnTheirOwn) {
    Object& original = Templates::Make([] {
        Object& row = Object::Make();
        row.Add<Label>().setText("H"); // the label exists before its rectangle
        row.MakeChild().Add<Image>().rect().FillParent();
    });
    Object& copy = original.Copy(root);
    // Only the copy is resized. Its image must follow the copied parent, not the original, which
    // keeps its 100 by 100.
    copy.Find<CanvasRect>()->Set({0, 0}, {0, 0}, {0, 0}, {200, 100});
    EXPECT_EQ(copy.children()[0]->Find<Image>()->rect().size(), Vector2(200, 100));
    // The copied label must use the copied rectangle and not bring a second one.
    EXPECT_EQ(copy.FindAll<CanvasRect>().size(), 1u);
    EXPECT_EQ(original.Find<CanvasRect>()->size(), Vector2(100, 100));
    // One quad for the letter and one for the image.
    EXPECT_EQ(canvas.picture().vertices.size(), 8u);
    copy.Destroy();
    RunFrame();
    EXPECT_EQ(canvas.picture().vertices.size(), 0u);
}

TEST_F(CanvasTest, MasksAndEffectsChangeWhatIsDrawn) {
    Image& panel = AddImage(root, {100, 100, 100, 100});
    panel.object().Add<Mask>();
    AddImage(panel.object(), {50, 50, 100, 100});
    AddImage(panel.object(), {100, 0, 100, 100}); // outside the mask
    const CanvasPicture& picture = canvas.picture();
    // The panel itself is drawn unclipped in the first part; what lies below it shares a second
    // part with the mask's clip.
    ASSERT_EQ(picture.parts.size(), 2u);
    EXPECT_FALSE(picture.parts[0].clip);
    // The clip is relative to the centre of the canvas: 100 - 500 = -400 and 100 - 250 = -150.
    EXPECT_EQ(picture.parts[1].clip, Rect(-400, -150, 100, 100));
    // Only the image that overlaps the mask is left, with four vertices; the one outside is
    // dropped.
    EXPECT_EQ(picture.parts[1].end - picture.parts[1].begin, 4u);

    auto& label = panel.object().MakeChild().Add<Label>();
    label.setText("H");
    label.setColor(Color::White.withAlpha(0.5f));
    label.object().Add<OutlineEffect>().setColor(Color::Black);
    // Brings the picture up to date; the reference taken above then shows the new content.
    canvas.picture();
    // Two images make 8 vertices. The letter follows nine times: eight copies for the outline,
    // then the text itself.
    ASSERT_EQ(picture.vertices.size(), 8u + 9 * 4);
    EXPECT_EQ(picture.vertices[8].color, ByteColor(0, 0, 0, 32)); // an outline fades faster than its text
    // Vertex 40 is 8 + 8 * 4, the first after the outline: the text comes last and so lies on top.
    EXPECT_EQ(picture.vertices[40].color, ByteColor(255, 255, 255, 128));
}

} // namespace
