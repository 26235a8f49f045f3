#pragma once
#include <algorithm>
#include <cstdint>
#include <string_view>
#include <unordered_map>

#include "engine/clock.h"

// A hash of everything that decides how a drawn thing looks.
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

// Counts the memory that its owner takes.
class Weight {
 public:
  explicit Weight(size_t bytes) : bytes_(bytes) {
    all += bytes_;
    everything += bytes_;
  }
  Weight(const Weight& other) : Weight(other.bytes_) {}
  Weight& operator=(const Weight&) = delete;
  ~Weight() { all -= bytes_; }
  static inline size_t all = 0;
  static inline size_t everything = 0;  // all memory that was ever taken, including what has been freed

 private:
  size_t bytes_;
};

// Drawn things that are kept because they may be needed again. Their memory, with the renderer's copies, stays below a limit: the
// things that haven't been used for the longest time are deleted. Those used in the present frame stay.
class KeptThings {
 public:
  // Enough for the city, the map and a fight, between which players go to and fro.
  static constexpr size_t most = size_t{128} << 20;

 protected:
  KeptThings();
  ~KeptThings() = default;                   // they live as long as the program
  static void MakeRoom();                    // called before something new is made
  virtual void ForgetBefore(int frame) = 0;  // deletes what was last used before this frame
};

// Things that are made when first asked for.
template <class T>
class Remembered : KeptThings {
 public:
  template <class F>
  const T& Get(uint64_t key, F&& make) {
    auto at = all_.find(key);
    if (at == all_.end()) {
      MakeRoom();
      at = all_.emplace(key, Entry{make()}).first;
    }
    at->second.askedAt = Clock::FrameCount();
    return at->second.thing;
  }

  bool Has(uint64_t key) const { return all_.contains(key); }
  void Forget(uint64_t key) { all_.erase(key); }

 private:
  struct Entry {
    T thing;
    int askedAt = 0;
    Weight weight{sizeof(Entry)};
  };
  void ForgetBefore(int frame) override {
    std::erase_if(all_, [frame](auto& entry) { return entry.second.askedAt < frame; });
  }
  std::unordered_map<uint64_t, Entry> all_;
};
