#pragma once
#include <bit>
#include <boost/pfr.hpp>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/clock.h"
#include "engine/object.h"

// How records travel: plain structs, members in wire order, every number big-endian. A text is a 32-bit count of bytes and its
// UTF-8, a list a 32-bit count and its elements.

// What every message and record ends with; the server may put more into it than this client knows.
struct Extension {
  int16_t optionalSize = 0;
  std::string optionalData;
};
// A time that servers tell as milliseconds from now. It counts down by itself from the moment it is read, also while the machine
// sleeps.
struct Countdown {
  using Sent = int64_t;  // the number that travels
  int64_t told = 0, since = Clock::MonotonicMs();
  Countdown(int64_t ms = 0) : told(ms) {}
  int64_t Left() const {  // ms, never below 0
    int64_t passed = Clock::MonotonicMs() - since;
    return told > passed ? told - passed : 0;
  }
  bool IsOver() const { return Left() == 0; }
};
// A Countdown that travels in 32 bits.
struct ShortCountdown : Countdown {
  using Sent = int32_t;
  using Countdown::Countdown;
};
// How long something has lasted, which servers tell in milliseconds. It goes on by itself from the moment it is read.
struct Elapsed {
  using Sent = int64_t;
  int64_t told = 0, since = Clock::MonotonicMs();
  Elapsed(int64_t ms = 0) : told(ms) {}
  int64_t Passed() const { return told + Clock::MonotonicMs() - since; }  // ms
};
// A member that does not travel.
template <class T>
struct Local {
  T value{};
  operator const T&() const { return value; }
  T& operator=(T to) { return value = std::move(to); }
};

struct BadData : std::runtime_error {
  using runtime_error::runtime_error;
};

namespace Converter {
template <class T>
constexpr T swapByteOrder(T value) {
  if constexpr (sizeof(T) == 8)
    return static_cast<T>(__builtin_bswap64(static_cast<uint64_t>(value)));
  else if constexpr (sizeof(T) == 4)
    return static_cast<T>(__builtin_bswap32(static_cast<uint32_t>(value)));
  else if constexpr (sizeof(T) == 2)
    return static_cast<T>(__builtin_bswap16(static_cast<uint16_t>(value)));
  else
    return value;
}
// From the machine's order to the wire's, and back.
template <class T>
constexpr T GetBigEndian(T value) {
  return std::endian::native == std::endian::big ? value : swapByteOrder(value);
}
}  // namespace Converter

namespace Wire {
template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = true;
// Countdown, ShortCountdown and Elapsed: they travel as one number, and go on by themselves.
template <class T>
constexpr bool isRunningTime = requires {
  typename T::Sent;
};
template <class T>
constexpr bool isPtr = false;
template <class T>
constexpr bool isPtr<Ptr<T>> = true;
template <class T>
struct Pointee {
  using type = T;
};
template <class T>
struct Pointee<Ptr<T>> {
  using type = T;
};
// The message that a handler takes: by value, by reference or as a Ptr.
template <class T>
using MessageOf = typename Pointee<std::remove_cvref_t<T>>::type;
// The requests that a message answers, where it isn't just the one before it in number: answers[] = {12700, 12702}.
template <class T>
std::span<const int16_t> AnswersOf() {
  if constexpr (requires { MessageOf<T>::answers; })
    return MessageOf<T>::answers;
  else
    return {};
}
template <class T>
constexpr bool isLocal = false;
template <class T>
constexpr bool isLocal<Local<T>> = true;
// A byte is unsigned and all wider numbers are signed, so a size() that was meant to be a 32-bit count doesn't compile.
template <class T>
constexpr bool isNumber = std::is_enum_v<T> || std::is_same_v<T, uint8_t> ||
                          (std::is_integral_v<T> && std::is_signed_v<T> && sizeof(T) > 1);

// A text from outside, in which a sign replaces all that isn't UTF-8.
std::string Utf8(std::string_view bytes);
}  // namespace Wire

// Reads one received message. Its bytes must outlive it.
class MsgReader {
 public:
  explicit MsgReader(std::string_view bytes) : left_(bytes) {}

  uint8_t readByte() { return Number<uint8_t>(); }
  int16_t readShort() { return Number<int16_t>(); }
  int32_t readInt() { return Number<int32_t>(); }
  int64_t readLong() { return Number<int64_t>(); }
  std::string readUTF();
  std::string_view readBytes(size_t count);  // fewer when the message ends before
  size_t Left() const { return left_.size(); }

  template <class T>
  void Read(T& to) {
    if constexpr (Wire::isNumber<T>)
      to = Number<T>();
    else if constexpr (std::is_same_v<T, std::string>)
      to = readUTF();
    else if constexpr (std::is_same_v<T, Extension>)
      ReadExtension(to);
    else if constexpr (Wire::isRunningTime<T>)
      to = T(Number<typename T::Sent>());
    else if constexpr (Wire::isList<T>) {
      int32_t count = std::max(readInt(), 0);  // a negative count means an empty list
      // An element takes a byte at least: a wrong count must not allocate.
      if (static_cast<size_t>(count) > left_.size()) throw BadData("a list's count goes beyond the message");
      to.clear();
      to.reserve(std::min(static_cast<size_t>(count), left_.size() / sizeof(typename T::value_type) + 1));
      while (count--) Read(to.emplace_back());
    } else if constexpr (Wire::isPtr<T>)
      Read(*(to = Make<typename T::element_type>()));
    else if constexpr (!Wire::isLocal<T>)
      boost::pfr::for_each_field(to, [this](auto& member) { Read(member); });
  }
  template <class T>
  T Read() {
    T made{};
    Read(made);
    return made;
  }

 private:
  template <class T>
  T Number() {
    T number;
    if (left_.size() < sizeof number) throw BadData("the message ends early");
    std::memcpy(&number, left_.data(), sizeof number);
    left_.remove_prefix(sizeof number);
    return Converter::GetBigEndian(number);
  }
  void ReadExtension(Extension& to);
  std::string_view left_;
};

// Appends to a buffer that keeps its room when it is emptied.
class BytesWriter {
 public:
  const std::string& Bytes() const { return bytes_; }
  void ClearStream() { bytes_.clear(); }
  void writeByte(uint8_t value) { Number(value); }
  void writeShort(int16_t value) { Number(value); }
  void writeUShort(uint16_t value) { Number(value); }
  void writeInt(int32_t value) { Number(value); }
  void writeLong(int64_t value) { Number(value); }
  void writeUTF(std::string_view text) {
    writeInt(static_cast<int32_t>(text.size()));
    writeBytes(text);
  }
  void writeBytes(std::string_view bytes) { bytes_ += bytes; }
  void PutInt(size_t offset, int32_t value);  // overwrites the number at that place

  template <class T>
  void Write(const T& from) {
    if constexpr (Wire::isNumber<T>)
      Number(from);
    else if constexpr (std::is_convertible_v<const T&, std::string_view>)
      writeUTF(from);
    else if constexpr (std::is_same_v<T, Extension>)
      WriteExtension(from);
    else if constexpr (Wire::isRunningTime<T>)
      Number(static_cast<typename T::Sent>(from.told));
    else if constexpr (Wire::isList<T>) {
      writeInt(static_cast<int32_t>(from.size()));
      for (auto& element : from) Write(element);
    } else if constexpr (Wire::isPtr<T>)
      Write(*from);
    else if constexpr (!Wire::isLocal<T>) {
      static_assert(std::is_aggregate_v<T>, "this type has no wire form");
      boost::pfr::for_each_field(from, [this](auto& member) { Write(member); });
    }
  }

 private:
  template <class T>
  void Number(T value) {
    value = Converter::GetBigEndian(value);
    bytes_.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  void WriteExtension(const Extension& from);
  std::string bytes_;
};
