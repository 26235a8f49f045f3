#pragma once
#include "staticdata/table.h"

// The price of doing something for the n-th time, from a table with the columns num and cost. After the last row the price stays
// the same.
template <class T>
int RepeatPrice(int time) {
  if (auto row = StaticTable<T>::GetTemplateVO(time)) return row->cost;
  auto rows = StaticTable<T>::Rows();
  auto last = std::max_element(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->num < b->num; });
  return last == rows.end() ? 0 : (*last)->cost;
}
