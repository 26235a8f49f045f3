#pragma once
#include <cstdint>
#include <string_view>
#include <unordered_map>

// One number for all that makes a drawn thing look as it does.
template <class... A>
uint64_t Key(const A&... parts) {
  uint64_t key = 0x9e3779b97f4a7c15;
  auto add = [&key](const auto& part) {
    using T = std::decay_t<decltype(part)>;
    std::string_view bytes;
    if constexpr (std::is_convertible_v<T, std::string_view>) bytes = part;
    else {
      static_assert(std::is_trivially_copyable_v<T>);
      bytes = {reinterpret_cast<const char*>(&part), sizeof part};
    }
    key = (key ^ std::hash<std::string_view>()(bytes)) * 0xff51afd7ed558ccd;
    key ^= key >> 32;
  };
  (add(parts), ...);
  return key;
}

// Things that are made when first asked for and forgotten when nobody asked for a while.
template <class T>
class Kept {
 public:
  template <class F>
  T& Get(uint64_t key, F&& make) {
    auto at = all_.find(key);
    if (at == all_.end()) at = all_.emplace(key, Entry{make(), 0}).first;
    at->second.age = 0;
    return at->second.thing;
  }
  // Call it now and then: what was not asked for since the last few calls goes.
  void ForgetUnused() {
    for (auto at = all_.begin(); at != all_.end();) at = ++at->second.age > 5 ? all_.erase(at) : std::next(at);
  }

 private:
  struct Entry { T thing; int age; };
  std::unordered_map<uint64_t, Entry> all_;
};
