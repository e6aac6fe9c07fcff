// The interface of pages and dialogs that handle some steps back themselves.
#pragma once

namespace Olvex::Framework {

// The menu calls StepBack first, and closes the page only when that returns false.
class StepsBack {
public:
    virtual bool StepBack() = 0; // false if there is no step left

protected:
    ~StepsBack() = default;
};

} // namespace Olvex::Framework
