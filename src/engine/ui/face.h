#pragma once
#include "engine/ui/skin.h"

// Random numbers that follow from a seed.
struct Draws {
  uint32_t seed;
  int Of(int count) {
    seed = seed * 1664525 + 1013904223;
    return static_cast<int>((seed >> 16) % static_cast<uint32_t>(count));
  }
  float Part() { return static_cast<float>(Of(1000)) / 1000; }
};

// A hero's features. With them he looks the same in his portrait and on the battlefield.
struct Face {
  float hue;  // of the cloth; the jewel has the opposite one
  Color cloth, skin, hair;
  int style;  // of the hair; from 3 on it is long
  int gear;   // a crown, a circlet, a horned helmet, a hood, or nothing
  int beard;  // 0: there is one, unless the hair is long
  static Face From(uint32_t seed);
};
