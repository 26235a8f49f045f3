/*
 * Scrambles bodies on their way out and restores them on their way in. Encode puts a header byte
 * in front that names the key set and steers the rotation and the XOR, so Decode needs only the
 * bytes and the same keys. The stages run as rotate, multiply, XOR, complement, and Decode undoes
 * them from last to first. After Init, Encode uses the new keys, while bodies marked with the
 * built-in ones can still be read.
 */
#include "net/data_helper.h"

#include <snappy.h>

#include <algorithm>
#include <cstdlib>

#include "core/keys.h"
#include "engine/log.h"
#include "net/wire.h"

namespace {
constexpr uint8_t handedOutBit = 0x80;
constexpr size_t longestBody = 8 << 20;

// Takes two bytes at a time as a number, multiplies it, and writes the product as digits of six bits, lowest first. The two bits
// above a digit tell where a number starts and whether it came from one byte or two.
std::string Multiply(std::string_view bytes, const ScramblerKeys& keys) {
  std::string digits;
  digits.reserve(bytes.size() * 3 / 2 + 2);
  for (size_t i = 0; i < bytes.size(); i += 2) {
    bool pair = i + 1 < bytes.size();
    uint64_t number = static_cast<uint8_t>(bytes[i]) | (pair ? static_cast<uint8_t>(bytes[i + 1]) << 8 : 0);
    auto product = static_cast<uint32_t>(number * static_cast<uint32_t>(keys.e) % static_cast<uint32_t>(keys.pq));
    // With pq = 65537 and e = 2 the bytes 1, 1 make 257 and the product 514, which is 8 * 64 + 2:
    // the digits are 0x42 and 0x88. High zero digits are left out.
    digits += static_cast<char>((product & 0x3F) | (pair ? 0x40 : 0));
    for (int marker = 0x80; product >>= 6; marker = 0xC0) digits += static_cast<char>((product & 0x3F) | marker);
  }
  return digits;
}
std::string Divide(std::string_view digits, const ScramblerKeys& keys) {
  std::string bytes;
  bytes.reserve(digits.size());
  for (size_t i = 0; i < digits.size();) {
    auto first = static_cast<uint8_t>(digits[i++]);
    uint64_t product = first & 0x3F;
    // A digit without the top bit starts the next number. Digits after the third are passed over,
    // so a damaged body can't shift too far.
    for (int shift = 6; i < digits.size() && (digits[i] & 0x80); ++i, shift += 6)
      if (shift <= 12) product |= static_cast<uint64_t>(digits[i] & 0x3F) << shift;
    // With d = 32769 the 514 from the example comes back as 257, since 2 * 32769 is 1 modulo
    // 65537.
    uint64_t number = product * static_cast<uint32_t>(keys.d) % static_cast<uint32_t>(keys.pq);
    bool pair = first & 0x40;
    if (number >> (pair ? 16 : 8)) throw BadData("a damaged body");  // Multiply makes no such number
    bytes += static_cast<char>(number);
    if (pair) bytes += static_cast<char>(number >> 8);
  }
  return bytes;
}

void Xor(std::string& bytes, const ScramblerKeys& keys, uint8_t header) {
  if (keys.key.empty()) return;
  // The start is a multiple of 4 up to 60. For the key ABCDEF and header 5 it is 20, so the stream
  // reads CDEFAB, or backward BAFEDC. The 2 * length keeps the unsigned index from going below
  // zero.
  size_t length = keys.key.size(), start = (header & 0x0F) << 2;
  std::string stream(keys.KeyLength(), '\0');
  for (size_t i = 0; i < stream.size(); ++i)
    stream[i] = keys.key[(keys.stages & ScramblerKeys::Backward ? start + 2 * length - 1 - i : start + i) % length];
  for (size_t i = 0, at = 0; i < bytes.size(); ++i, at = at + 1 == stream.size() ? 0 : at + 1) bytes[i] ^= stream[at];
}
}  // namespace

size_t ScramblerKeys::KeyLength() const {
  size_t shorter = (stages & Shorter16 ? 16 : 0) + (stages & Shorter8 ? 8 : 0);
  // Capped because size_t would wrap: 20 bytes shortened by 24 give 0.
  return key.size() - std::min(key.size(), shorter);
}
bool ScramblerKeys::CanMultiply() const {
  // Every product must fit into three digits, and every pair of bytes must come back.
  return pq >= 65536 && pq <= 262144 && e > 0 && d > 0 && static_cast<int64_t>(e) * d % pq == 1;
}

DataHelper::DataHelper()
    : DataHelper({.stages = static_cast<uint8_t>(Keys::Number("scrambler.stages")),
                  .pq = Keys::Number("scrambler.pq"),
                  .e = Keys::Number("scrambler.e"),
                  .d = Keys::Number("scrambler.d")},
                 Keys::Number("scrambler.xorKey")) {}

// complement_ lies between 1 and 255: 300 and -300 both give 255 - 45 = 210. Widening first lets
// abs take the lowest int32_t.
DataHelper::DataHelper(ScramblerKeys builtIn, int32_t xorKey)
    : builtIn_(std::move(builtIn)), complement_(static_cast<uint8_t>(255 - std::abs(int64_t{xorKey}) % 255)) {
  if (!(builtIn_.stages & ScramblerKeys::Multiply) || builtIn_.CanMultiply()) return;
  Log::Error("the built-in keys are not usable: bodies travel as they are");
  builtIn_.stages = 0;
}

// Both checks come before the assignment, so refused keys leave the former ones in use. A used
// length of 0 would give Xor no stream to read.
bool DataHelper::Init(ScramblerKeys handedOut) {
  if ((handedOut.stages & ScramblerKeys::Multiply) && !handedOut.CanMultiply()) return false;
  if ((handedOut.stages & ScramblerKeys::Xor) && handedOut.KeyLength() == 0) return false;
  handedOut_ = std::move(handedOut);
  return true;
}

std::string DataHelper::Encode(std::string_view body, int serial) const {
  auto& keys = handedOut_ ? *handedOut_ : builtIn_;
  // For serial 200 and handed-out keys this is 0x48 | 0x80 = 0xC8. Its low six bits are 8, and 8 %
  // 5 is 3, so HELLO is rotated to LOHEL.
  auto header = static_cast<uint8_t>((serial & 0x7F) | (handedOut_ ? handedOutBit : 0));
  std::string bytes(body);
  if ((keys.stages & ScramblerKeys::Rotate) && !bytes.empty())
    std::rotate(bytes.begin(), bytes.begin() + (header & 0x3F) % bytes.size(), bytes.end());
  // This changes the length, so the rotation must come before it: Decode takes the remainder by
  // the plain body's length.
  if (keys.stages & ScramblerKeys::Multiply) bytes = Multiply(bytes, keys);
  if (keys.stages & ScramblerKeys::Xor) Xor(bytes, keys, header);
  if (keys.stages & ScramblerKeys::Complement) Complement(bytes);
  // Goes in last and unscrambled, because Decode must read it before it can undo anything.
  bytes.insert(bytes.begin(), static_cast<char>(header));
  return bytes;
}

std::string DataHelper::Decode(std::string_view scrambled) const {
  if (scrambled.empty()) return {};
  auto header = static_cast<uint8_t>(scrambled[0]);
  auto& keys = (header & handedOutBit) && handedOut_ ? *handedOut_ : builtIn_;
  std::string bytes(scrambled.substr(1));
  if (keys.stages & ScramblerKeys::Complement) Complement(bytes);
  if (keys.stages & ScramblerKeys::Xor) Xor(bytes, keys, header);
  if (keys.stages & ScramblerKeys::Multiply) bytes = Divide(bytes, keys);
  if ((keys.stages & ScramblerKeys::Rotate) && !bytes.empty())
    std::rotate(bytes.begin(), bytes.end() - (header & 0x3F) % bytes.size(), bytes.end());
  return bytes;
}

// Its own inverse modulo 256, so both directions share it: with 210, the byte 250 becomes 216 and
// 216 becomes 250.
void DataHelper::Complement(std::string& bytes) const {
  for (auto& byte : bytes) byte = static_cast<char>(complement_ - static_cast<uint8_t>(byte));
}

std::string DataHelper::compress(std::string_view body) {
  std::string compressed;
  snappy::Compress(body.data(), body.size(), &compressed);
  return compressed;
}
std::optional<std::string> DataHelper::uncompress(std::string_view body) {
  size_t length = 0;
  std::string whole;
  // The claimed length is checked before Uncompress makes room for it.
  if (!snappy::GetUncompressedLength(body.data(), body.size(), &length) || length > longestBody) return {};
  if (!snappy::Uncompress(body.data(), body.size(), &whole)) return {};
  return whole;
}
