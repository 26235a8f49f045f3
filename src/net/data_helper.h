#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The keys with which client and server scramble what they send.
struct ScramblerKeys {
  // The stages that run, and how the key is read.
  enum : uint8_t {
    Multiply = 0x80,
    Complement = 0x40,
    Rotate = 0x20,
    Xor = 0x10,
    Backward = 0x04,
    Shorter16 = 0x02,
    Shorter8 = 0x01
  };
  uint8_t stages = 0;
  int32_t pq = 0, e = 0, d = 0;  // of the multiplication: e * d is 1 modulo pq
  std::string key;               // of the XOR; without one that stage changes nothing

  size_t KeyLength() const;  // of the part that is used
  bool CanMultiply() const;  // and undo the multiplication
};

// What happens to the bodies of requests and replies: they are compressed, and then scrambled against reading in passing. The
// first byte of a scrambled body tells by which keys: the built-in ones, or those that the server hands out after each login.
// Client and server each have one of these a login.
class DataHelper {
 public:
  DataHelper();  // with the built-in keys of the settings
  DataHelper(ScramblerKeys builtIn, int32_t xorKey);

  // Takes the keys that the server handed out; false, and nothing changes, when they could not be undone.
  bool Init(ScramblerKeys handedOut);
  std::string Encode(std::string_view body, int serial) const;
  std::string Decode(std::string_view scrambled) const;  // throws BadData where it sees that the body is damaged

  static std::string compress(std::string_view body);
  static std::optional<std::string> uncompress(std::string_view body);  // none when it is damaged or too long

 private:
  void Complement(std::string& bytes) const;

  ScramblerKeys builtIn_;
  std::optional<ScramblerKeys> handedOut_;
  uint8_t complement_;
};
