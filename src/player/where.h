#pragma once
#include <algorithm>
#include <vector>

#include "engine/object.h"

// The elements of a list for which `test` is true.
template <class T>
std::vector<Ptr<T>> Where(const std::vector<Ptr<T>>& all, auto test) {
  std::vector<Ptr<T>> found;
  std::copy_if(all.begin(), all.end(), std::back_inserter(found), [&](auto& one) { return test(*one); });
  return found;
}
