// Tests the file browser and the asset browser for developers.
#include <filesystem>
#include <thread>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/storage/Files.h"
#include "framework/ui/browsers/FileBrowser.h"
#include "framework/ui/browsers/MusicBrowser.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;

namespace {

// An empty name gives the folder itself with a slash behind it, which the test of the ticks uses
// to go back to the top.
std::string At(const std::string& name) { return Files::persistentFolder() + "/" + name; }

// The parent folders are made first, so a name such as "sub/e.jpg" needs no preparation. Putting
// the same name again replaces the content, which the test of the tags relies on.
void Put(const std::string& name, const std::string& content = "") {
    Files::CreateFolder(std::filesystem::path(At(name)).parent_path());
    Files::Write(At(name), content);
}

CanvasRect& Child(CanvasRect& parent) { return parent.object().MakeChild().Add<CanvasRect>(); }

// Rows of 20 in a view of 1000.
class Browsers : public testing::Test {
protected:
    Browsers() {
        CanvasRect& box = Child(Object::Make().Add<Canvas>().rect());
        // The height of a row is the size factor times the width of the list, here 0.04 x 500 =
        // 20, so 50 rows fill the height of 1000.
        box.setSize({500, 1000});
        box.object().Add<ScrollView>().content = &Child(box);
        list = &box.object().Add<DynamicScrollView>();
        list->itemSizeFactor = 0.04f;
    }

    // Builds the pattern from which the list makes its rows and returns the item on it. The
    // derived fixtures call this before they open a browser, so the prefab is in place when the
    // first entries arrive.
    template <class Item>
    Item& MakeRow() {
        Object& row = Templates::Make([] {
            auto& item = Object::Make().Add<CanvasRect>().object().Add<Item>();
            item.checkmark = &item.object().MakeChild().template Add<Toggle>();
            item.background = &item.object().template Add<Image>();
        });
        list->itemPrefab = &row;
        return row.Need<Item>();
    }

    // The list makes rows during a frame and only for what is in view, so a Frame has to pass
    // between filling the list and this call.
    template <class Item>
    Item& Row(int index) const {
        return list->GetObject(index)->Need<Item>();
    }

    Ref<DynamicScrollView> list;
};

// ---- Files ----

class Folders : public Browsers {
protected:
    Folders() {
        MakeRow<BrowserListItem>();
        browser = &Object::Make().Add<FileBrowser>([&](FileBrowser& made) { made.scrollView = list; });
    }

    // The names come from the data of the entries and not from the rows, so this works without a
    // Frame. A slash marks the folders.
    Lines Listed() const {
        Lines names;
        for (const RowData& entry : list->entries()) {
            const auto item = entry.As<FileBrowser::ItemData>();
            names.push_back(std::filesystem::path(item->path).filename().native() + (item->isDirectory ? "/" : ""));
        }
        return names;
    }

    Ref<FileBrowser> browser;
};

TEST_F(Folders, ListsWhatFits) {
    for (const char* name : {"a.jpg", "b.PNG", "c.txt", ".d.jpg", "sub/e.jpg", ".hidden/f.jpg"}) Put(name);
    // Folders come first whatever the filter, and names that start with a dot are left out.
    // Patterns heed the letter case, so "*.png" misses b.PNG. A file is listed once for each
    // pattern it fits: a.jpg fits both "a*" and "*.jpg" and comes twice. The empty part behind a
    // last semicolon adds nothing, while a filter that is empty as a whole lets the other files
    // through.
    const std::pair<const char*, Lines> cases[] = {{"*.jpg;*.png", {"sub/", "a.jpg"}},
                                                   {"*.jpg;", {"sub/", "a.jpg"}},
                                                   {"a*;*.jpg", {"sub/", "a.jpg", "a.jpg"}},
                                                   {"", {"sub/", "a.jpg", "b.PNG", "c.txt"}}};
    for (const auto& [filter, listed] : cases) {
        browser->filter = filter;
        // The folder is the same in each round, so setting it again has to list it anew for the
        // changed filter to count.
        browser->setCurrentDirectory(Files::persistentFolder());
        EXPECT_EQ(Listed(), listed) << filter;
    }
}

TEST_F(Folders, TicksStayFromFolderToFolder) {
    for (const char* name : {"one/a.jpg", "one/b.jpg", "two/c.jpg"}) Put(name);
    const auto enter = [&](const char* folder) {
        browser->setCurrentDirectory(At(folder));
        Frame();
    };
    enter("one");
    Row<BrowserListItem>(1).checkmark->setOn(true);
    enter("");
    // The top lists "one/" as row 0 and "two/" as row 1. A click on a folder enters it, and the
    // Frame then makes the rows of its files.
    Row<BrowserListItem>(1).Click();
    Frame();
    EXPECT_EQ(browser->currentDirectory(), At("two"));
    Row<BrowserListItem>(0).checkmark->setOn(true);
    // The selection holds full paths, so the tick made in the first folder is still there although
    // its row is gone.
    EXPECT_EQ(browser->selectedFiles(), (Lines{At("one/b.jpg"), At("two/c.jpg")}));
    enter("one");
    EXPECT_FALSE(Row<BrowserListItem>(0).isChecked());
    Row<BrowserListItem>(1).checkmark->setOn(false);
    EXPECT_EQ(browser->selectedFiles(), (Lines{At("two/c.jpg")}));
    // This replaces the selection instead of adding to it: c.jpg drops out, as the last check
    // shows.
    browser->setSelectedFiles({At("one/a.jpg")});
    EXPECT_TRUE(Row<BrowserListItem>(0).isChecked());
    // A change of the checkmark reaches the selection, but setChecked on the row changes only what
    // is seen.
    Row<BrowserListItem>(1).setChecked(true);
    EXPECT_TRUE(Row<BrowserListItem>(1).isChecked());
    EXPECT_EQ(browser->selectedFiles(), (Lines{At("one/a.jpg")})) << "the row only shows it";
}

TEST_F(Folders, GoUpToTheRoot) {
    Log::setEcho(false);
    const std::string folder = "/storage/emulated/0";
    // The parts are counted from the root: 0 is "/", 2 is "emulated" and 3 is the last folder, so
    // going to part 3 changes nothing.
    const std::pair<int, const char*> cases[] = {{3, "/storage/emulated/0"}, {2, "/storage/emulated"}, {0, "/"}};
    for (const auto& [part, leadsTo] : cases) {
        browser->setCurrentDirectory(folder);
        browser->GoToPathPart(part);
        EXPECT_EQ(browser->currentDirectory(), leadsTo);
    }
    browser->Up();
    EXPECT_EQ(browser->currentDirectory(), "/");
    browser->setCurrentDirectory(folder);
    browser->Up();
    EXPECT_EQ(browser->currentDirectory(), "/storage/emulated");
}

TEST_F(Folders, SurviveWhatCantBeRead) {
    Put("a.jpg");
    // The browser moves to the missing folder all the same, with an empty list and one message.
    // That is why Up leads from there to the folder that holds a.jpg.
    browser->setCurrentDirectory(At("missing"));
    EXPECT_TRUE(LoggedOnce("missing"));
    EXPECT_EQ(Listed(), Lines{});
    browser->Up();
    EXPECT_EQ(Listed(), Lines{"a.jpg"});
}

// ---- Music ----

// A music file with a tag at its end. The fields have a fixed length.
std::string Song(const std::string& title, const std::string& artist = "", const std::string& album = "") {
    // The tag has to be the last 128 bytes of the file: 3 for "TAG", three fields of 30, and 35
    // for the rest. The 8 bytes before it stand for the sound.
    std::string bytes = "silence TAG";
    for (std::string field : {title, artist, album}) {
        // Pads a short text with zeros and cuts a long one, even in the middle of a character.
        field.resize(30);
        bytes += field;
    }
    return bytes + std::string(35, '\0');
}

class Music : public Browsers {
protected:
    Music() {
        MakeRow<MusicListItem>();
        browser = &Open();
    }

    MusicBrowser& Open() const {
        return Object::Make().Add<MusicBrowser>([&](MusicBrowser& made) {
            made.scrollView = list;
            // The first root is never created, so each search also shows that a missing root does
            // no harm to the next one.
            made.roots = {At("none"), At("music")};
        });
    }

    void Search() const {
        // The search runs beside the test, which gives up its turn until the search has ended. The
        // Frame comes after that, so Shown can see the results.
        browser->StartScan();
        while (browser->isScaning()) std::this_thread::yield();
        Frame();
    }

    Lines Shown() const {
        Lines lines;
        for (const RowData& entry : list->entries()) {
            const auto file = entry.As<MusicBrowser::FileData>();
            lines.push_back(file->title() + " - " + file->artist());
        }
        return lines;
    }

    Ref<MusicBrowser> browser;
};

TEST_F(Music, IsNamedByItsTags) {
    // Each case holds the content, the name with useFileName on, and the name with it off, where
    // "" means not checked. A blank title gives way to the file name in small letters. A missing
    // artist or "-" gives way to the album, then to the title of the tag. With useFileName off the
    // title does not step in for the artist. The 31 bytes of the fifth title lose half a
    // character, and the remaining half is dropped. Control characters become spaces. Cutting off
    // 20 bytes leaves 116, too few for a tag.
    const std::tuple<std::string, std::string, std::string> cases[] = {
        {Song("Rock"), "Rock - Rock", "Rock - unknown artis"},
        {Song("   ", "", "An album"), "some song - An album", ""},
        {Song("Rock", "-", "An album"), "Rock - An album", ""},
        {Song("Rock", "Band", "An album"), "Rock - Band", ""},
        {Song(std::string(29, 'x') + "\u0633"), std::string(29, 'x') + " - " + std::string(29, 'x'), ""},
        {Song("A\x01\n<b>&\xFF", "B"), "A  <b>&\u0020- B", ""},
        {Song("Rock").substr(20), "some song - unknown artis", ""},
        {"TAG", "some song - unknown artis", ""},
    };
    for (const auto& [content, named, namedWithout] : cases) {
        // The cases share one path, so a search has to read a known file again instead of keeping
        // its old tags.
        Put("music/Some Song.mp3", content);
        browser->useFileName = true;
        Search();
        EXPECT_EQ(Shown(), Lines{named});
        if (namedWithout.empty()) continue;
        browser->useFileName = false;
        Search();
        EXPECT_EQ(Shown(), Lines{namedWithout});
    }
}

TEST_F(Music, IsSearchedLevelByLevelAndKept) {
    Put("music/deep/er/C & D.mp3", Song("C & D", "<both>"));
    Put("music/b.mp3", Song("B"));
    Put("music/Deep/A.mp3", Song("A"));
    Put("music/.hidden.mp3", Song("no"));
    // One link leads back up to a folder that is already being searched, the other is a second way
    // into "deep".
    std::filesystem::create_directory_symlink(At("music"), At("music/deep/er/back"));
    std::filesystem::create_directory_symlink(At("music/deep"), At("music/other way"));
    browser->filter = "*.mp3;?.mp3";
    Search();
    // Files near the root come first: b.mp3, then Deep/A.mp3, then those two folders down. "C & D"
    // is found through "deep" and through "other way", so it counts twice, while the link back up
    // adds nothing. A file that fits both patterns, such as b.mp3, counts once.
    const Lines all{"B - B", "A - A", "C & D - <both>", "C & D - <both>"};
    EXPECT_EQ(Shown(), all);
    EXPECT_EQ(Logged(), Lines{});

    // The next browser shows them without a new search, whatever their letter case, except for deleted files.
    Files::Delete(At("music/b.mp3"));
    // Empties the shared list, so that what is shown afterwards can only come from the next
    // browser.
    list->Clear();
    MusicBrowser& next = Open();
    Frame();
    EXPECT_EQ(Shown(), Lines(all.begin() + 1, all.end()));
    // Add refuses a path that is already known from the stored list.
    EXPECT_FALSE(next.Add(At("music/Deep/A.mp3")));
    EXPECT_NE(Files::ReadText(At("AudioFiles.xml")).find("C &amp; D"), std::string::npos);
}

TEST_F(Music, IsFilteredByTitle) {
    for (const char* title : {"Rock Anthem", "Jazz", "hard rock"})
        Put("music/" + std::string(title) + ".mp3", Song(title));
    Search();
    const auto shown = [&](const std::string& filter) {
        browser->setItemFilter(filter);
        Frame();
        std::string titles;
        for (const std::string& line : Shown()) titles += line.substr(0, 4) + " ";
        return titles;
    };
    // The text may stand anywhere in the title, in either letter case. When the filter is lifted,
    // Jazz comes behind the two that were still shown.
    EXPECT_EQ(shown("ROCK"), "Rock hard ");
    EXPECT_EQ(shown(""), "Rock hard Jazz ");
    EXPECT_EQ(shown("none"), "");
}

// The only file that even a user with all rights can't read.
TEST_F(Music, SurvivesWhatCantBeRead) {
    Put("music/damaged/b.mp3", Song("B"));
    Put("music/sound/c.mp3", Song("C"));
    std::filesystem::create_symlink("/proc/self/mem", At("music/damaged/a.mp3"));
    // A link to itself can't be followed, and the search passes over it without a message.
    std::filesystem::create_directory_symlink(At("music/round"), At("music/round"));
    Search();
    EXPECT_TRUE(LoggedOnce("a.mp3"));
    // The failed read costs the rest of its folder, so b.mp3 is missing too, but the search goes
    // on with the next folder.
    EXPECT_EQ(Shown(), Lines{"C - C"});
}

TEST_F(Music, SurvivesADamagedList) {
    Put("music/a.mp3", Song("A"));
    // An empty file, XML that breaks off, a negative length and a byte that isn't XML. Each gives
    // one message when the browser opens, and the search then starts from an empty list.
    for (const char* damaged :
         {"", "<Root><Files Lenght=\"2\"><I0><Path>", "<Root><Files Lenght=\"-1\"/></Root>", "\x01"}) {
        Put("AudioFiles.xml", damaged);
        Log::setEcho(false);
        browser = &Open();
        EXPECT_EQ(Logged().size(), 1u) << damaged;
        Search();
        EXPECT_EQ(Shown(), Lines{"A - A"});
        // The browser has to be gone before the next round damages the stored list again.
        browser->object().Destroy();
        Frame();
    }
}

TEST_F(Music, ClosesDuringASearch) {
    for (int i = 0; i < 300; ++i) Put("music/" + std::to_string(i % 7) + "/" + std::to_string(i) + ".mp3", Song("A"));
    // The browser is closed after 0 to 7 frames, so its end meets the search at different stages.
    // The second StartScan comes while the first may still be running.
    for (int frames = 0; frames < 8; ++frames) {
        MusicBrowser& closed = Open();
        closed.StartScan();
        closed.StartScan();
        Frames(frames, 0);
        closed.object().Destroy();
        Frame();
    }
    // A cancelled search must not cut short the one after it, which has to find all 300 files.
    browser->StartScan();
    browser->CancelClick();
    while (browser->isScaning()) std::this_thread::yield();
    Search(); // waits for the end of the stopped search first
    Frame();  // shows the rest of the rows
    EXPECT_EQ(Shown().size(), 300u);
    EXPECT_EQ(Logged(), Lines{});
}

} // namespace
