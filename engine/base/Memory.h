// Settings for how the process gets memory from the system and returns it.
#pragma once

namespace Engine {

// For the program and for benchmarks. Every frame of a software renderer frees megabytes, and so do records that are
// sent. If that memory went back to the system, using it again would cause page faults.
void KeepFreedMemory();

} // namespace Engine
