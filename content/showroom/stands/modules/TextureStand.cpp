/*
 * Shows textures that scroll, play as a sheet of pictures or are made from typed text.
 * PaintTexture fills a texture from a function of x and y, and AddPicture hangs it in an exhibit.
 * The typed word takes a longer way: TypedWord gathers the key strokes, has the TextToTexture on
 * its own object render the word when it has changed, and hands the results to the materials of
 * two exhibits.
 */
#include "content/models/Paint.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "engine/text/Text.h"
#include "framework/presentation/modules/TextToTexture.h"
#include "framework/presentation/modules/TextureSheetAnimation.h"
#include "framework/presentation/modules/UVShift.h"

using namespace Engine;
using namespace Olvex::Framework::Modules;

namespace Olvex::Content {

namespace {

// Adds an upright picture whose texture isn't shaded.
MeshRenderer& AddPicture(Object& exhibit, const Vector2& size, const Ref<Texture>& texture) {
    Object& picture = exhibit.MakeChild("Picture");
    picture.place().setLocalPosition({0, size.y / 2 + 0.1f, 0});
    MeshBuilder shape;
    shape.AddQuad(size);
    MeshRenderer& renderer = Show(picture, shape);
    renderer.setMaterial(MakePlainMaterial(Shader::Blend::Opaque));
    renderer.material()->setTexture(texture);
    return renderer;
}

Ref<Texture> PaintTexture(int width, int height, const std::function<Color(float x, float y)>& paint) {
    const auto texture = Assets::Create<Texture>(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Asks for the colour at the middle of the pixel, so x and y stay above 0 and below 1.
            // PaintBurst relies on that: x * 4 stays below 4, and its column at 3 or less.
            texture->setPixel(x, y,
                              paint((x + 0.5f) / static_cast<float>(width), (y + 0.5f) / static_cast<float>(height)));
        }
    }
    return texture;
}

// ---- A belt of arrows ----

void ShowShift(Object& exhibit) {
    const auto belt = PaintTexture(128, 64, [](float x, float y) {
        // Each whole step of along is one arrow, and x * 2 fits exactly two into the texture, so
        // it repeats without a seam. The distance from mid-height bends the stripe: at x = 0.3,
        // along is 1.1 and amber at y = 0.5, but 0.82 and ink at y = 0.9.
        const float along = x * 2 - std::abs(y - 0.5f) * 0.7f + 0.5f;
        const bool edge = std::abs(y - 0.5f) > 0.44f;
        return edge ? Paint(0x4a4f5a) : along - std::floor(along) < 0.45f ? Range::Amber : Range::Ink;
    });
    MeshRenderer& renderer = AddPicture(exhibit, {3, 1.2f}, belt);
    renderer.material()->setTextureScale({2, 1});
    renderer.object().Add<UVShift>().speed = {-0.6f, 0};
}

// ---- A sheet of sixteen pictures: a burst that opens and fades ----

Color PaintBurst(float x, float y) {
    constexpr int Side = 4;
    // Rows count down from the largest y. At x = 0.3 and y = 0.9, column is 1, row is 0 and age is
    // 1 / 15.
    const int column = static_cast<int>(x * Side), row = Side - 1 - static_cast<int>(y * Side);
    const float age = static_cast<float>(row * Side + column) / (Side * Side - 1);
    const Vector2 at((x * Side - static_cast<float>(column)) * 2 - 1,
                     (y * Side - static_cast<float>(Side - 1 - row)) * 2 - 1);
    const float angle = std::atan2(at.y, at.x);
    // The radius is at most 0.95 * 0.96, about 0.91, so no burst reaches into the next picture. It
    // is at least 0.19, so the division by edge below is never by zero.
    const float edge = (0.25f + 0.7f * std::sqrt(age)) * (0.86f + 0.1f * std::sin(angle * 7 + age * 3));
    // Stays 0 until age is a third, then grows up to edge, which leaves the last picture all but
    // empty.
    const float hollow = edge * std::max(0.0f, age * 1.5f - 0.5f);
    const float distance = at.length();
    if (distance > edge || distance < hollow) return Range::Ink;
    const Color fire = Color::Lerp(Paint(0xfff3c0), Paint(0xf0622a), distance / edge + age * 0.4f);
    return Color::Lerp(fire, Paint(0x5a5560), age * age);
}

void ShowSheet(Object& exhibit, const Ref<Texture>& sheet, bool playing) {
    MeshRenderer& renderer = AddPicture(exhibit, Vector2::One * 2, sheet);
    if (!playing) return;
    renderer.object().Add<TextureSheetAnimation>([&](TextureSheetAnimation& module) {
        module.renderers = {&renderer};
        module.loop = true;
        module.duration = 1.4f;
    });
}

// ---- A word that is typed ----

class TypedWord : public Component {
public:
    Ref<Material> picture;
    Ref<Material> slopes;

    void FrameStep() override {
        const std::string before = word_;
        for (const KeyStroke& stroke : Input::strokes()) Take(stroke);
        if (isShown_ && word_ == before) return;
        isShown_ = true;
        auto& module = *Find<TextToTexture>();
        module.Render(word_);
        picture->setTexture(module.diffuse());
        slopes->setTexture(module.normalMap());
    }

private:
    void Take(const KeyStroke& stroke) {
        constexpr size_t Longest = 8;
        // The last character may take several bytes, so the word is cut where that character
        // begins. The limit of 8 counts characters too, not bytes.
        if (stroke.key == KeyCode::Backspace) word_.resize(CharacterBefore(word_, word_.size()));
        if (CountCharacters(word_) < Longest) word_ += stroke.text;
    }

    std::string word_ = "TYPE";
    bool isShown_ = false;
};

// Makes the word that is rendered into a texture. It lies far below the ground, where its camera sees nothing else.
TypedWord& AddWriter() {
    Object& writer = Object::Make("Writer");
    writer.place().setPosition({0, -500, 0});
    auto& camera = writer.Add<Camera>();
    camera.setEnabled(false);
    camera.orthographic = true;
    camera.orthographicSize = 1;
    camera.far = 10;
    auto& module = writer.Add<TextToTexture>();
    module.width = 512;
    module.height = 256;
    module.generateNormalMap = true;
    // Board and texture are both twice as wide as high, like the pictures in the hall, so the
    // letters aren't stretched. At 5 in front of the writer the board lies within the camera's far
    // limit of 10.
    Range::AddText(Range::AddBoard(writer, "Word", {0, 0, 5}, {4, 2}), "", 78);
    return writer.Add<TypedWord>();
}

} // namespace

void BuildTextures() {
    Exhibition hall("Textures that move, play and are written",
                    "Type a word, or take it back: it becomes a picture, and slopes.", 5, 3);
    ShowShift(hall.Next("UVShift", "the belt itself stands still"));
    TypedWord& writer = AddWriter();
    writer.picture = AddPicture(hall.Next("TextToTexture", "a photograph of a text"), {2.6f, 1.3f}, nullptr).material();
    writer.slopes = AddPicture(hall.Next("Its normal map", "as if it were carved"), {2.6f, 1.3f}, nullptr).material();
    // Painted once for both exhibits; each of the sixteen pictures gets 128 by 128 pixels.
    const auto sheet = PaintTexture(512, 512, PaintBurst);
    ShowSheet(hall.Next("One texture", "with sixteen pictures"), sheet, false);
    ShowSheet(hall.Next("TextureSheetAnimation", "plays them"), sheet, true);
}

} // namespace Olvex::Content
