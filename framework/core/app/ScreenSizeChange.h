// Notices when the size of the screen changes.
#pragma once

namespace Olvex::Framework {

class ScreenSizeChange {
public:
    bool IsChanged(); // since it was last asked; true the first time
    void Reset();     // takes the present size for known

    int width() const { return width_; } // pixels, as last seen
    int height() const { return height_; }

private:
    int width_ = 0;
    int height_ = 0;
};

} // namespace Olvex::Framework
