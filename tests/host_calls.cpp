/*
 * Swaps a method of the host for a recorder that turns its arguments into text and answers with
 * nothing.
 */
#include "tests/host_calls.h"

#include "engine/log.h"
#include "host/application.h"
#include "host/secrets.h"

// There is one slot for the replaced method, so one HostCalls must end before the next begins.
static Host::Method& Before() {
  static Host::Method before;
  return before;
}
HostCalls::HostCalls(std::string className, std::string method) : className_(std::move(className)), method_(std::move(method)) {
  Before() = std::exchange(Host::MethodOf(className_, method_), [](auto& given) -> Host::Answer {
    last.clear();
    for (auto& one : given) last.push_back(std::visit([](auto& value) { return Str(value); }, one));
    return {};
  });
}
HostCalls::~HostCalls() { Host::MethodOf(className_, method_) = Before(); }
void ForgetOrders() {
  for (auto* kept : {"orders", "receipts"}) Host::SetSecret(kept, "");
}
