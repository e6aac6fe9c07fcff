// Lays out the groups again whose content or size has changed.
#pragma once

namespace Engine {

class CanvasRect;

// Runs once a frame in Stage::Layout. Groups that are directly nested are laid out together: widths are measured from
// the leaves up and placed from the root down, then heights.
class LayoutPass {
public:
    static void Run();
    static void LayOutNow(CanvasRect& rect); // together with all groups around it

    static void NoteWishes(CanvasRect& rect);  // call this when its wishes, children or group settings have changed
    static void NoteResized(CanvasRect& rect); // call this when its size may have changed

private:
    static CanvasRect* OutermostGroup(CanvasRect& rect);
    static void ComeDown(CanvasRect& rect);
    static void LayOut(CanvasRect& group);
};

} // namespace Engine
