// Says that a routine is at work.
#pragma once

namespace Olvex::Framework {

// A local of the routine: the flag is on from here until the routine ends, also by an exception or by being stopped.
class BusyFlag {
public:
    explicit BusyFlag(bool& flag) : flag_(flag) { flag_ = true; }
    BusyFlag(const BusyFlag&) = delete;
    BusyFlag& operator=(const BusyFlag&) = delete;
    ~BusyFlag() { flag_ = false; }

private:
    bool& flag_;
};

} // namespace Olvex::Framework
