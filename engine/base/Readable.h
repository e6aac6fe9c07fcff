// Names of the compiler as they stand in the code.
#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

std::string Readable(const char* name); // of a class or an operation; another text comes back as it is
inline std::string Readable(const std::type_info& type) { return Readable(type.name()); }

} // namespace Engine
