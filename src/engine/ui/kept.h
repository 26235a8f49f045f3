#pragma once
#include <algorithm>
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
    if constexpr (std::is_convertible_v<T, std::string_view>)
      bytes = part;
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

// Things that are made when first asked for. When there are many, those that nobody asked for of late are forgotten.
template <class T>
class Kept {
 public:
  template <class F>
  const T& Get(uint64_t key, F&& make) {
    auto at = all_.find(key);
    if (at == all_.end()) {
      if (all_.size() >= most_) Forget();
      at = all_.emplace(key, Entry{make()}).first;
    }
    at->second.isWanted = true;
    return at->second.thing;
  }

  bool Has(uint64_t key) const { return all_.contains(key); }

 private:
  struct Entry {
    T thing;
    bool isWanted = true;
  };
  void Forget() {
    std::erase_if(all_, [](auto& entry) { return !entry.second.isWanted; });
    for (auto& [key, entry] : all_) entry.isWanted = false;
    most_ = std::max(few, all_.size() * 2);
  }
  static constexpr size_t few = 500;
  std::unordered_map<uint64_t, Entry> all_;
  size_t most_ = few;
};
