// Lays the groups out again whose content or size has changed.
#pragma once

namespace Engine {

class CanvasRect;

// Runs once a frame in Stage::Layout and does nothing while nothing has changed. Groups that stand directly in one
// another are laid out together: widths are measured from the leaves up, then placed from the root down; then heights.
class LayoutPass {
public:
    static void Run();
    static void LayOutNow(CanvasRect& rect); // the whole of the groups that it belongs to

    static void NoteWishes(CanvasRect& rect);  // its wishes, its children or its groups' settings have changed
    static void NoteResized(CanvasRect& rect); // it may have another size

private:
    static CanvasRect* OutermostGroup(CanvasRect& rect);
    static void ComeDown(CanvasRect& rect);
    static void LayOut(CanvasRect& group);
};

} // namespace Engine
