#pragma once
#include "net/messages.h"

// A reply that says nothing but whether the request succeeded. Its handler is a function without parameters:
//   On(15105, Bare<GC_Click_Best_ChargeFee>);
struct BareReply {
  int32_t feedback = 0;
  Extension extension;
};
template <void (*handler)()>
void Bare(const BareReply&) {
  handler();
}
