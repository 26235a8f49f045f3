#pragma once
#include <cstdlib>

// What whoever starts the tests wants otherwise than usual: ANYBODY=7 plays with another chance.
inline int Chosen(const char* name, int otherwise) {
  auto* text = std::getenv(name);
  return text ? std::atoi(text) : otherwise;
}
