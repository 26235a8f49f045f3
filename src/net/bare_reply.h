#pragma once
#include "net/messages.h"

// Of some replies only the code matters. Their handlers take nothing:
//   On(15105, Bare<GC_Click_Best_ChargeFee>);
struct BareReply {
  int32_t feedback = 0;
  Extension extension;
};
template <void (*handler)()>
void Bare(const BareReply&) {
  handler();
}
