/*
 * Writes sample pictures and songs into the persistent folder and opens two browsers on them, side
 * by side. Each browser gets a list whose row pattern holds a tick, and Finish adds what both have
 * in common: the colours, the well below the list and the two buttons. The buttons call the
 * browser, whose events reach Picks, which shows the chosen files in the well or clears them. The
 * samples must be written before the browsers are built, as these are pointed at the files.
 */
#include "content/menus/Screens.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/Landscapes.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/screens/Stands.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/RawImage.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "framework/core/Utility.h"
#include "framework/ui/browsers/FileBrowser.h"
#include "framework/ui/browsers/MusicBrowser.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

// ---- The files that the browsers find ----

constexpr std::pair<const char*, Landscape> Photos[] = {{"Dawn.jpg", Landscape::Dawn},
                                                        {"Noon.png", Landscape::Noon},
                                                        {"Desert/Storm.jpg", Landscape::Storm},
                                                        {"Desert/Dusk.jpg", Landscape::Dusk},
                                                        {"Islands/Night.png", Landscape::Night}};

struct Song {
    const char* file;
    std::string_view title, artist, album;
};
// The samples cover awkward cases: no title, no artist, an album alone, text from right to left,
// and markup in an artist's name. Keep each field within 30 bytes, not letters; the Persian ones
// take two bytes a letter.
constexpr Song Songs[] = {{"rock anthem.mp3", "Rock Anthem", "The Tankers", ""},
                          {"last stand.mp3", "Last Stand", "The Tankers", ""},
                          {"Marches/victory.mp3", "سرود پیروزی", "گروه سنگر", ""},
                          {"Marches/across the river.mp3", "Across the River", "Brass of the 7th", ""},
                          {"Marches/homeward.mp3", "Homeward", "", "Songs of the Road"},
                          {"Radio/jingle.mp3", "", "", ""},
                          {"Radio/hard rock hour.mp3", "Hard Rock Hour", "<b>Radio</b> & Friends", ""},
                          {"Radio/night shift.mp3", "Night Shift", "Low Signal", ""}};

// A file with a little silence and an ID3 tag at its end.
std::vector<uint8_t> MakeSong(const Song& song) {
    std::vector<uint8_t> bytes(1024);
    const auto write = [&](std::string_view text, size_t length) {
        // Appends the text and fills up to length with zeros: "Rock Anthem" has 11 bytes and gets
        // 19 more. The result is the old size plus length in each case, so a longer text would be
        // cut.
        bytes.insert(bytes.end(), text.begin(), text.end());
        bytes.resize(bytes.size() + length - text.size());
    };
    // An ID3v1 tag is the last 128 bytes of a file: 3 + 3 * 30 + 35, where the 35 cover the fields
    // left empty.
    write("TAG", 3);
    for (const std::string_view field : {song.title, song.artist, song.album}) write(field, 30);
    write("", 35);
    return bytes;
}

std::string MakeSamples() {
    const std::string folder = Files::persistentFolder() + "/Showroom";
    const auto write = [&](const std::string& name, const std::vector<uint8_t>& bytes) {
        const std::string file = folder + "/" + name;
        // The name may hold a subfolder, so the folder to make is everything up to the last slash,
        // such as Pictures/Desert for Desert/Storm.jpg.
        Files::CreateFolder(file.substr(0, file.rfind('/')));
        Files::Write(file, bytes);
    };
    for (const auto& [name, landscape] : Photos) {
        const auto photo = PaintLandscape(landscape, 240);
        write(std::string("Pictures/") + name,
              std::string_view(name).ends_with("png") ? photo->EncodePng() : photo->EncodeJpeg());
    }
    for (const Song& each : Songs) write(std::string("Music/") + each.file, MakeSong(each));
    return folder;
}

// ---- Parts of both browsers ----

constexpr float ListTop = SmallButton + 2 * Gap;
// The 84 is the height of the well that Finish puts below the list, so change both together.
constexpr float ListBottom = 84 + MediumButton + 3 * Gap;

// Shows the picked files. It stands for the game that would use them.
class Picks : public Component {
public:
    Ref<Browser> browser;
    Ref<Label> text;
    Ref<Object> pictures; // null for music

    void Show() {
        const std::vector<std::string>& files = browser->selectedFiles();
        if (pictures) ShowPictures(files);
        std::string names;
        // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is kept.
        for (const std::string& file : files) names += (names.empty() ? "" : ", ") + file.substr(file.rfind('/') + 1);
        // For pictures the names give way, since both share the well; the note for an empty
        // selection appears in either browser.
        text->setText(files.empty() ? "Nothing is ticked" : pictures ? "" : names);
    }

    void Drop() {
        browser->setSelectedFiles({});
        Show();
    }

private:
    void ShowPictures(const std::vector<std::string>& files) {
        constexpr int most = 5;
        Utility::DestroyChildren(*pictures);
        for (int i = 0; i < std::min<int>(most, static_cast<int>(files.size())); ++i) {
            const auto texture = Assets::Create<Texture>();
            if (!texture->Decode(Files::ReadBytes(files[static_cast<size_t>(i)]))) continue;
            // The place comes from the index in the selection, so a file that can't be decoded
            // leaves its fifth of the well empty.
            AddBox(*pictures, "Picture", {Share(i, most)}).Add<RawImage>().setTexture(texture);
        }
    }
};

void Finish(Object& panel, Browser& browser, const Menus::List& list, BrowserItem& row) {
    browser.scrollView = &list.view;
    browser.oddBackColor = Color(0.78f, 0.86f, 1);
    row.background = list.row.FindBelow<Image>(true);

    auto& picks = panel.Add<Picks>();
    picks.browser = &browser;
    browser.select.Wire(&picks, &Picks::Show);
    browser.cancel.Wire(&picks, &Picks::Drop);
    Object& well = AddWell(panel, {Inside(), Bottom(MediumButton + PanelPadding + Gap, 84)});
    picks.text = &AddLabel(well, {Inside()}, "Tick some, and take them",
                           {.style = TextStyle::Small, .color = Hue::Muted, .wraps = true});
    // File names are shown as they are written, even if they hold something like "<b>".
    picks.text->setTags(false);
    AddButton(panel, "Cancel", {Share(0, 2, PanelPadding), Bottom(PanelPadding, MediumButton)}, Tone::Quiet, "Drop")
        .clicked.Wire(&browser, &Browser::CancelClick);
    AddButton(panel, "Select", {Share(1, 2, PanelPadding), Bottom(PanelPadding, MediumButton)}, Tone::Go, "Take")
        .clicked.Wire(&browser, &Browser::SelectClick);
}

// Adds a check mark. A tap anywhere on the spot sets or clears it for the row's file.
Object& AddTick(BrowserItem& row, const Spot& spot = {}) {
    // The Toggle takes the whole spot and not just the mark, which is 40 wide. For music that spot
    // is the whole row, for files the last 72, beside the part that opens the row.
    Object& box = AddBox(row.object(), "Tick", spot);
    CatchTouches(box);
    Object& place = AddBox(box, "Place", {End(PanelPadding, 40), Middle(40)});
    AddPlate(place, {}, Plates::Flat(8), Hue::Ink);
    row.checkmark = &box.Add<Toggle>();
    row.checkmark->mark = &AddPicture(place, Inset(5), Pictures::Icon("Sign/Check"));
    return box;
}

Label& AddFileText(Object& row, const char* name, const Spot& spot, const TextLook& look) {
    return Menus::AddPlayerText(row, name, spot, look);
}

// ---- The files ----

void AddFileBrowser(Object& panel, const std::string& folder) {
    // The panel is off while the browser is put together, so it doesn't run before its fields are
    // set.
    panel.setActive(false);
    auto& browser = panel.Add<FileBrowser>();
    AddIconButton(panel, "Up", {Start(PanelPadding, SmallButton), Top(PanelPadding, SmallButton)}, Tone::Plain,
                  Pictures::Icon("Arrow/Up"))
        .clicked.Wire(&browser, &FileBrowser::Up);

    Object& path =
        AddBox(panel, "Path", {Between(SmallButton + 2 * PanelPadding, PanelPadding), Top(PanelPadding, SmallButton)});
    Object& box = AddBox(path, "Parts");
    // Keeps the parts of the path in order from left to right, also in a language written from
    // right to left.
    box.Add<KeepsSides>();
    Object& way = AddLine(box, {}, Side::Start, 4);
    browser.pathContent = &way.Need<CanvasRect>();
    Object& part = Menus::AddPattern(panel, "Part");
    part.Add<Line>().setPadding({12, 12, 8, 8});
    auto& item = part.Add<BrowserPathItem>();
    item.background = &part.Add<Image>();
    item.background->setSprite(Plates::Flat(8));
    item.background->setKind(Image::Kind::Sliced);
    item.evenBackColor = Hue::Raised;
    item.oddBackColor = Hue::Line;
    item.text = &AddToLine(part, "", {.style = TextStyle::Small});
    item.text->setTags(false);
    part.Add<Button>().clicked.Wire(&item, &BrowserPathItem::Click);
    browser.pathItemPrefab = &part;

    const Menus::List list = Menus::AddList(panel, "Files", {Inside(), Between(ListTop, ListBottom)});
    auto& row = list.row.Add<BrowserListItem>();
    Object& open = AddBox(list.row, "Open", {Between(0, 72)});
    open.Add<Button>().clicked.Wire(&row, &BrowserListItem::Click);
    CatchTouches(open);
    AddTick(row, {End(0, 72)});
    row.imageIcon = &AddPicture(list.row, {Start(PanelPadding, 40), Middle(40)}, nullptr);
    row.text = &AddFileText(list.row, "Name", {Between(72, 72)}, {.side = Side::Start});
    browser.directoryIcon = Pictures::Icon("Sign/Folder");
    browser.defaultIcon = Pictures::Icon("Sign/Picture");
    Finish(panel, browser, list, row);
    // Finish has to come first, as it adds the Picks and the label in the well. With pictures set,
    // Show draws the files there instead of listing their names.
    panel.Need<Picks>().pictures = &AddBox(*panel.Need<Picks>().text->object().parent(), "Pictures", Inset(6));
    panel.setActive(true);
    // Comes last, when the list, the icons and the patterns for rows and path are in place to show
    // the folder.
    browser.setCurrentDirectory(folder + "/Pictures");
}

// ---- The music ----

void AddMusicBrowser(Object& panel, const std::string& folder) {
    panel.setActive(false);
    auto& browser = panel.Add<MusicBrowser>();
    browser.roots = {folder};
    InputField& field = AddField(panel, "Title", {Between(PanelPadding, 190), Top(PanelPadding, SmallButton)}, "Title");
    field.changed.Wire(&browser, &MusicBrowser::setItemFilter);
    AddButton(panel, "Search", {End(PanelPadding, 160), Top(PanelPadding, SmallButton)}, Tone::Plain, "Search")
        .clicked.Wire(&browser, &MusicBrowser::StartScan);
    browser.loading = &AddLabel(panel, {Inside(), Top(ListTop + 60, 40)}, "Searching...").object();

    const Menus::List list = Menus::AddList(panel, "Music", {Inside(), Between(ListTop, ListBottom)}, 76);
    auto& row = list.row.Add<MusicListItem>();
    // Title and artist are children of the tick's box, so a tap on them ticks the song; they leave
    // 72 free at the end for the mark.
    Object& tick = AddTick(row);
    row.title = &AddFileText(tick, "Title", {Between(PanelPadding, 72), Top(6, 36)}, {.side = Side::Start});
    row.artist = &AddFileText(tick, "Artist", {Between(PanelPadding, 72), Bottom(6, 30)},
                              {TextStyle::Small, Hue::Muted, Side::Start});
    Finish(panel, browser, list, row);
    panel.setActive(true);
    for (const Song& each : Songs) browser.Add(folder + "/Music/" + each.file); // as a search would, but at once
}

} // namespace

void BuildBrowsers() {
    MakeMainCamera();
    const std::string folder = MakeSamples();
    Object& canvas = MakeCanvas("Browsers").object();
    AddBackdrop(canvas);
    constexpr float top = 108;
    // The music panel takes 16 + 532 = 548 from the end, so the 560 left free here makes a gap of
    // 12.
    AddFileBrowser(AddPanel(canvas, "File browser", {Between(16, 560), Between(top, 16)}), folder);
    AddMusicBrowser(AddPanel(canvas, "Music browser", {End(16, 532), Between(top, 16)}), folder);
    MakeCaption("Pickers of files and of music", "Walk through the folders, search, tick, and take what is ticked.");
}

} // namespace Olvex::Content
