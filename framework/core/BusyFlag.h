// Keeps a flag on for as long as a routine or a function is at work.
#pragma once

namespace Olvex::Framework {

// Make one at the start of it. The flag is on until it ends, also by an exception or by being stopped.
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
