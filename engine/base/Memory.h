// How the process keeps its memory.
#pragma once

namespace Engine {

// For the program and whatever measures it: a software renderer frees megabytes in every frame, and so do records on
// their way. Given back to the system, they would return as page faults.
void KeepFreedMemory();

} // namespace Engine
