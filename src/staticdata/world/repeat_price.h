#pragma once
#include "staticdata/table.h"

// What doing a thing for the n-th time costs, from a table of num and cost. After the last row its price stays.
template <class T>
int RepeatPrice(int time) {
  if (auto row = StaticTable<T>::GetTemplateVO(time)) return row->cost;
  auto rows = StaticTable<T>::Rows();
  auto last = std::max_element(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->num < b->num; });
  return last == rows.end() ? 0 : (*last)->cost;
}
