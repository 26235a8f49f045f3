#pragma once
#include <compare>
#include <cstdint>
#include <string_view>

// A kind of news on the data-event bus. Each feature declares its own, in its ids.h:
//   DATA_TYPE(ArenaData)   // is EmDataType::ArenaData from here on
struct DataType {
  uint64_t id = 0;
  auto operator<=>(const DataType&) const = default;
  static consteval DataType Of(std::string_view name) {
    uint64_t id = 0xcbf29ce484222325;  // FNV-1a
    for (char letter : name) id = (id ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
    return {id};
  }
};
#define DATA_TYPE(name)                                 \
  namespace EmDataType {                                \
  inline constexpr DataType name = DataType::Of(#name); \
  }

DATA_TYPE(NONE)
