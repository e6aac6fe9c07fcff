// A player with a canvas, an IconHost and an IconMaker.
#pragma once

#include "content/menus/common/Hosts.h"
#include "content/widgets/Widgets.h"
#include "engine/canvas/Canvas.h"
#include "engine/picture/Display.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "tests/content/catalogue/leagues/InALeague.h"
#include "tests/framework/Rehearsal.h"

// Prepares the stage on which icon widgets are tested: the display's size, a canvas, and the hosts
// that load and make icons. Tests derive from it, build a widget with Make, and read what it shows
// with TextOf or PictureOf.
class WithHosts : public InALeague {
protected:
    WithHosts() {
        Engine::Display::SetSize(1280, 720);
        canvas = &Engine::Object::Make("Canvas").Add<Engine::Canvas>().object();
        Olvex::Content::Menus::MakeIconHost();
        Olvex::Content::Menus::MakeIconMaker().frameRate = 0;
    }

    // Creates a widget on a new object with a graphic.
    template <class Widget, class Graphic = Engine::Label>
    Widget& Make(const std::function<void(Widget&)>& configure = nullptr) {
        // The graphic is added before the widget, so the widget finds it on its object from the
        // start. TextOf needs a Label there and PictureOf an Image, so Graphic must match.
        return canvas->MakeChild().Add<Graphic>().object().template Add<Widget>(configure);
    }
    Engine::Label* NewLabel() { return &canvas->MakeChild().Add<Engine::Label>(); }

    static std::string TextOf(const Engine::Component& widget) { return widget.object().Need<Engine::Label>().text(); }
    static std::string PictureOf(const Engine::Component& widget) { // "" while it is hidden
        const auto& image = widget.object().Need<Engine::Image>();
        return image.enabled() ? image.sprite()->name : "";
    }

    Engine::Ref<Engine::Object> canvas;
};
