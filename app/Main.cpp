/*
 * Starts the program: main parses the command line, Run prepares everything in a fixed order, and
 * then either Play runs the game or a single picture is taken. The data folder has to be chosen
 * before it is locked, and locked before the content, language and servers are set up. After the
 * game the folder is released first, while the servers may run on for other games. Errors travel
 * up as exceptions to main, which turns them into exit codes.
 */
#include <csignal>
#include <iostream>
#include <optional>

#include "app/DataFolder.h"
#include "app/MainLoop.h"
#include "app/Picture.h"
#include "content/Content.h"
#include "content/pictures/Pictures.h"
#include "content/showroom/Kit.h"
#include "content/showroom/Showroom.h"
#include "engine/base/Errors.h"
#include "engine/base/Memory.h"
#include "engine/canvas/NewPictures.h"
#include "engine/drawing/Window.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/text/Localization.h"
#include "servers/Servers.h"
#include "servers/ads/AdNetworks.h"

using namespace Olvex;

namespace {

void Play(const App::CommandLine& line) {
    std::optional<Engine::Window> window;
    std::string unseen = "without a window";
    try {
        // A window that can't be opened doesn't end the program: the reason goes into the printed
        // line, and the game runs unseen.
        if (!line.fast) window.emplace("Olvex");
    } catch (const Engine::InvalidOperation& error) {
        unseen += std::string(": ") + error.what();
    }
    Engine::NewPictures::Spread(Content::Pictures::Icon("Sign/Loading"));
    // Declared after the window, to which it keeps a plain pointer, so that it is destroyed first.
    // Its destructor saves the game before Play returns.
    App::MainLoop loop(line, window ? &*window : nullptr);
    std::cout << "Scene " << line.scene << (window ? "" : ", " + unseen) << std::endl;
    loop.Run();
    std::cout << Engine::Time::frame() << " frames, " << Engine::Time::realNow() << " seconds" << std::endl;
}

void ChooseLanguage(const App::CommandLine& line) {
    using Framework::Localization;
    if (line.language) {
        Localization::setSelectedLanguage(*line.language);
        Localization::RememberLanguage();
    } else if (!Localization::isLanguageRemembered()) {
        std::cout << "The game starts in Persian; --language English chooses another language for good." << std::endl;
    }
}

// From now on Ctrl+C ends the program at once, since the game has saved everything.
void ServeGuests(Servers::Running& servers) {
    if (servers.HasGuests()) {
        std::cout << "Another game uses the servers of this one. They run on until it ends; Ctrl+C ends them now."
                  << std::endl;
    }
    // The handlers of HearSignals only set a flag for MainLoop, which has ended, so with them
    // Ctrl+C would have no effect here.
    std::signal(SIGINT, SIG_DFL);
    std::signal(SIGTERM, SIG_DFL);
    servers.ServeGuests();
}

void Run(const App::CommandLine& line) {
    Engine::KeepFreedMemory();
    if (!line.dataFolder.empty()) {
        // Must come before the DataFolder, whose constructor takes its path from here.
        Engine::Files::setPersistentFolder(line.dataFolder);
        Engine::Files::setDocumentsFolder(line.dataFolder + "/Documents");
    }
    std::optional<App::DataFolder> folder(std::in_place);
    Engine::Display::SetSize(line.width, line.height);
    App::MainLoop::HearSignals();
    Content::Register();
    ChooseLanguage(line);
    if (!line.sheet.empty()) Content::Kit::Choose(line.sheet);
    Content::Showroom::Choose(line.stand);
    std::optional<Servers::Running> servers;
    if (line.fast || !line.picture.empty()) {
        if (Servers::HasAccountElsewhere()) {
            throw Engine::InvalidOperation("the player in '" + Engine::Files::persistentFolder() +
                                           "' has his account with other servers, which can't be used with --fast or "
                                           "--picture: name another folder with --data");
        }
        Servers::Use(); // within the program, since a fast run can't wait for real connections
    } else {
        servers.emplace();
        if (!servers->remark().empty()) std::cout << servers->remark() << std::endl;
    }
    std::optional<Servers::AdNetworks> networks; // only the showroom uses them
    if (line.scene == "Showroom") {
        networks.emplace();
        networks->bannerPicture = Engine::Assets::folder() + "/adverts/Convoy-small.jpg";
    }
    // Ends the set-up lock and begins to follow the folder if it is moved, so the servers must be
    // ready by now.
    folder->EndSetUp();
    // No guests are served after a picture, since servers is always empty in this case.
    if (!line.picture.empty()) return App::TakePicture(line);
    Play(line);
    folder.reset(); // its player may come back while the servers are still needed
    if (servers) ServeGuests(*servers);
}

} // namespace

int main(int count, char** arguments) {
    try {
        // Leaves out the program's name. Without further arguments the span is empty and the
        // defaults of CommandLine apply.
        const App::CommandLine line = App::CommandLine::Parse({arguments + 1, arguments + count});
        if (line.help) {
            std::cout << App::CommandLine::Help();
        } else {
            Run(line);
        }
        return 0;
    } catch (const Engine::ArgumentError& error) {
        // A scene that doesn't exist ends here too, since the constructor of MainLoop throws the
        // same type.
        std::cerr << "olvex: " << error.what() << "; --help lists the options" << std::endl;
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "olvex: " << error.what() << std::endl;
        return 1;
    }
}
