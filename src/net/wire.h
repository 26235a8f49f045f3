#pragma once
#include <boost/pfr.hpp>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"

// How records travel: plain structs, members in wire order, every number big-endian.

// What every message and record ends with; the server may put more into it than this client knows.
struct Extension {
  int16_t optionalSize = 0;
  std::string optionalData;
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

namespace Wire {
template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = true;
template <class T>
constexpr bool isPtr = false;
template <class T>
constexpr bool isPtr<Ptr<T>> = true;
template <class T>
constexpr bool isLocal = false;
template <class T>
constexpr bool isLocal<Local<T>> = true;
template <class T>
constexpr bool isNumber = (std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>;

// Text that came from outside, with what is no UTF-8 replaced.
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
  std::string readBytes(size_t count);  // fewer when the message ends before
  size_t Left() const { return left_.size(); }

  template <class T>
  void Read(T& to) {
    if constexpr (Wire::isNumber<T>) to = static_cast<T>(Number<Width<T>>());
    else if constexpr (std::is_same_v<T, std::string>) to = readUTF();
    else if constexpr (std::is_same_v<T, Extension>) ReadExtension(to);
    else if constexpr (Wire::isList<T>) {
      int32_t count = readInt();
      // An element takes a byte at least: a wrong count must not allocate.
      if (count < 0 || static_cast<size_t>(count) > left_.size()) throw BadData("a list's count goes beyond the message");
      to.clear();
      to.reserve(count);
      while (count--) Read(to.emplace_back());
    } else if constexpr (Wire::isPtr<T>) Read(*(to = Make<typename T::element_type>()));
    else if constexpr (!Wire::isLocal<T>) boost::pfr::for_each_field(to, [this](auto& member) { Read(member); });
  }
  template <class T>
  T Read() {
    T made{};
    Read(made);
    return made;
  }

 private:
  template <class T>
  using Width = std::conditional_t<sizeof(T) == 1, uint8_t, std::conditional_t<sizeof(T) == 2, int16_t, std::conditional_t<sizeof(T) == 4, int32_t, int64_t>>>;
  template <class T>
  T Number() {
    if (left_.size() < sizeof(T)) throw BadData("the message ends early");
    uint64_t number = 0;
    for (size_t i = 0; i < sizeof(T); ++i) number = number << 8 | static_cast<uint8_t>(left_[i]);
    left_.remove_prefix(sizeof(T));
    return static_cast<T>(number);
  }
  void ReadExtension(Extension& to);
  std::string_view left_;
};

// Appends big-endian values to a buffer that keeps its room when it is emptied.
class BytesWriter {
 public:
  const std::string& Bytes() const { return bytes_; }
  void ClearStream() { bytes_.clear(); }
  void writeByte(uint8_t value) { Number(value); }
  void writeShort(int16_t value) { Number(value); }
  void writeUShort(uint16_t value) { Number(value); }
  void writeInt(int32_t value) { Number(value); }
  void writeLong(int64_t value) { Number(value); }
  void writeUTF(std::string_view text) { writeInt(static_cast<int32_t>(text.size())), writeBytes(text); }
  void writeBytes(std::string_view bytes) { bytes_ += bytes; }
  void PutInt(size_t offset, int32_t value);  // over what was written there

  template <class T>
  void Write(const T& from) {
    if constexpr (Wire::isNumber<T>) Number(from);
    else if constexpr (std::is_convertible_v<const T&, std::string_view>) writeUTF(from);
    else if constexpr (std::is_same_v<T, Extension>) WriteExtension(from);
    else if constexpr (Wire::isList<T>) {
      writeInt(static_cast<int32_t>(from.size()));
      for (auto& element : from) Write(element);
    } else if constexpr (Wire::isPtr<T>) Write(*from);
    else if constexpr (!Wire::isLocal<T>) {
      static_assert(std::is_aggregate_v<T>, "this type has no wire form");
      boost::pfr::for_each_field(from, [this](auto& member) { Write(member); });
    }
  }

 private:
  template <class T>
  void Number(T value) {
    char bytes[sizeof(T)];
    auto number = static_cast<uint64_t>(value);
    for (size_t i = sizeof(T); i--; number >>= 8) bytes[i] = static_cast<char>(number);
    bytes_.append(bytes, sizeof(T));
  }
  void WriteExtension(const Extension& from);
  std::string bytes_;
};
