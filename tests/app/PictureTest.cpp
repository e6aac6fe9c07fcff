// Tests the program's option that saves a picture of the game.
#include "app/Picture.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace {

class Dawn : public Component {
public:
    // The colour changes exactly at the moment the test asks for, so a picture taken one frame too
    // early would be black.
    void FrameStep() override { object().Need<Camera>().background = Time::now() < 2 ? Color::Black : Color::Red; }
};

TEST(Picture, ShowsTheGameAtAMoment) {
    Scenes::Register("Dawn", [] {
        Object& object = Object::Make();
        object.Add<Camera>();
        object.Add<Dawn>();
    });
    // The picture takes its size from the display.
    Display::SetSize(64, 36);
    const std::string file = Files::persistentFolder() + "/dawn.png";
    const char* arguments[] = {"--scene", "Dawn", "--picture", file.c_str(), "--at", "2"};
    Olvex::App::TakePicture(Olvex::App::CommandLine::Parse(arguments));
    Texture picture;
    picture.Read(Files::ReadBytes(file));
    EXPECT_EQ(picture.width(), 64);
    EXPECT_EQ(picture.pixel(5, 5), Color::Red);
    // Together with the red pixel this limits the moment from both sides: the game has reached 2
    // seconds and stopped there, instead of running on.
    EXPECT_LT(Time::now(), 2.1f);
}

} // namespace
