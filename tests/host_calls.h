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
