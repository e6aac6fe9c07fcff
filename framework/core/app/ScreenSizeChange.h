// Notices when the size of the screen changes.
#pragma once

namespace Olvex::Framework {

class ScreenSizeChange {
public:
    bool IsChanged(); // since the last call; true the first time
    void Reset();     // remembers the present size, so that IsChanged is false

    int width() const { return width_; } // pixels, as last seen
    int height() const { return height_; }

private:
    int width_ = 0;
    int height_ = 0;
};

} // namespace Olvex::Framework
