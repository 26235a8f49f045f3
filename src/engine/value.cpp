/*
 * Logs a warning when a value is read as the wrong type, with demangled type names.
 */
#include "engine/value.h"

#include <cxxabi.h>

namespace {
std::string Readable(const std::type_info& type) {
  int status = 0;
  // __cxa_demangle allocates with malloc, so free has to release the name.
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
  return status == 0 ? name.get() : type.name();
}
}  // namespace

void LogWrongValue(const Value& held, const std::type_info& wanted) {
  Log::Warning(Str("a value of kind ", Readable(held.type()), " was read as ", Readable(wanted)));
}
