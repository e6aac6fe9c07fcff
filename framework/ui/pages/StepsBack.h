// What a page or a dialog is when it has steps of its own to go back.
#pragma once

namespace Olvex::Framework {

// The menu lets it take them first, and goes back from it when none is left.
class StepsBack {
public:
    virtual bool StepBack() = 0; // false: there was none

protected:
    ~StepsBack() = default;
};

} // namespace Olvex::Framework
