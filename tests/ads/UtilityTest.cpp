// Tests the folder of the ads library: safe file names, and downloaded pictures.
#include "ads/Utility.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"

using namespace Engine;
using Olvex::Advertisement::Utility;

// Checks that names given to the ads library lead only into its own folder, and that a picture
// file is either a usable picture or gone. Names are reduced to their last part and get a suffix
// and a new extension. Pictures are saved and loaded through the real files.
TEST(AdFiles, LieInTheirOwnFolder) {
    const std::string data = Files::persistentFolder();
    Files::CreateFolder(data + "/beside");
    Files::setPersistentFolder(data + "/beside/..");
    EXPECT_EQ(Utility::GetImageFile("path/pic.png", "_L"), data + "/Ad/pic_L.jpg");
    // Both kinds of slash separate folders, and only the last dot begins the extension, so
    // "pic..2" remains.
    EXPECT_EQ(Utility::GetNoteImageFile("a.b\\pic..2.png"), data + "/Ad/pic..2_Note.jpg");
    EXPECT_EQ(Utility::GetMovieFile("film", ""), data + "/Ad/film.mp4");
    EXPECT_EQ(Utility::GetRootPath("", "list.xml"), data + "/Ad/list.xml");
}

TEST(AdFiles, NoNameLeadsOutOfIt) {
    using namespace std::string_literals;
    Log::setEcho(false);
    // The suffix s keeps the zero byte in the last name. As a plain C string it would end before
    // it and be the same as the first.
    for (const std::string& name : {".."s, "../save"s, "a/../../save"s, "a\\..\\..\\save"s, "..\0"s}) {
        EXPECT_THROW(Utility::GetFilePath(name), ArgumentError) << name;
        EXPECT_THROW(Utility::GetRootPath(name, "film"), ArgumentError) << name;
        EXPECT_THROW(Utility::GetImageFile("pic", "/" + name + "/"), ArgumentError) << name;
        EXPECT_THROW(Utility::LoadTexture(Utility::rooPath() + "/" + name), ArgumentError) << name;
        EXPECT_FALSE(Utility::SaveTextureToFile(Texture(4, 4), Utility::rooPath() + "/" + name)) << name;
    }
}

TEST(AdFiles, ALastPartWithADotIsNoFolder) {
    const std::string root = Utility::rooPath();
    // Both kinds of slash and doubled ones are accepted. The dot in "c.txt" makes it a file, so
    // only a/b is created, while "b.d" is a folder because more follows.
    Utility::CreateDirectory(root + "\\a//b/c.txt");
    Utility::CreateDirectory(root + "/a/b.d/c");
    EXPECT_TRUE(Files::FolderExists(root + "/a/b") && Files::FolderExists(root + "/a/b.d/c"));
    EXPECT_FALSE(Files::FolderExists(root + "/a/b/c.txt"));
}

TEST(AdFiles, APictureStaysUntilAWholeNewOneIsThere) {
    Log::setEcho(false);
    const std::string file = Utility::GetImageFile("pic", "");
    EXPECT_FALSE(Utility::LoadTexture(file));
    EXPECT_TRUE(Utility::SaveTextureToFile(Texture(4, 4), file));
    EXPECT_TRUE(Utility::SaveTextureToFile(Texture(8, 3), file));
    // An empty texture can't be saved, and the attempt leaves the file of the 8 x 3 picture in
    // place, as the width below shows.
    EXPECT_FALSE(Utility::SaveTextureToFile(Texture(), file));
    EXPECT_EQ(Utility::LoadTexture(file)->width(), 8);
}

TEST(AdFiles, WhatIsNoPictureIsDeleted) {
    const std::string file = Utility::GetImageFile("pic", "");
    ASSERT_TRUE(Utility::SaveTextureToFile(Texture(8, 2), file));
    // Loading comes first and deletes the file that it refuses. A height of 2 is too small here,
    // while 3 was accepted above.
    EXPECT_FALSE(Utility::LoadTexture(file) || Files::Exists(file));
    Files::Write(file, "404 Not Found");
    EXPECT_FALSE(Utility::LoadTexture(file) || Files::Exists(file));
    // The file has only a few kilobytes, but the picture is too large.
    ASSERT_TRUE(Utility::SaveTextureToFile(Texture(5'000, 5'000), file));
    EXPECT_FALSE(Utility::LoadTexture(file) || Files::Exists(file));
}
