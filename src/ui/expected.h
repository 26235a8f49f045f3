#pragma once

// Whether the server's next news will tell of something that the player has asked for. Once the server has refused a request,
// nothing is expected any more.
class Expected {
 public:
  Expected(bool is = false) : since_(is ? refusals : -1) {}
  operator bool() const { return since_ == refusals; }
  static inline int refusals = 0;  // so far

 private:
  int since_;
};
