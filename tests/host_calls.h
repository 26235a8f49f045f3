#pragma once
#include <string>
#include <vector>

// Takes the place of a method of the host for as long as it stands, and keeps what it was last given.
class HostCalls {
 public:
  HostCalls(std::string className, std::string method);
  ~HostCalls();
  static inline std::vector<std::string> last;

 private:
  std::string className_, method_;
};

// What the device keeps of payments that weren't finished. A test's player has the key of the one before.
void ForgetOrders();
