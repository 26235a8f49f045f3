#include "net/wire.h"

namespace {
// How many bytes the character at the front takes; 0 when it is none.
size_t CharacterLength(std::string_view bytes) {
  auto at = [&](size_t i) { return i < bytes.size() ? static_cast<uint8_t>(bytes[i]) : uint8_t{0}; };
  uint8_t first = at(0), second = at(1);
  if (first < 0x80) return 1;
  size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
  for (size_t i = 1; i < length; ++i)
    if ((at(i) & 0xC0) != 0x80) return 0;
  // The rest are longer than need be, halves of pairs, or beyond the last character.
  bool wrong = first < 0xC2 || first > 0xF4 || (first == 0xE0 && second < 0xA0) || (first == 0xED && second > 0x9F) ||
               (first == 0xF0 && second < 0x90) || (first == 0xF4 && second > 0x8F);
  return wrong ? 0 : length;
}
}  // namespace

std::string Wire::Utf8(std::string_view bytes) {
  std::string text;
  while (!bytes.empty()) {
    size_t good = 0;
    while (good < bytes.size()) {
      size_t length = CharacterLength(bytes.substr(good));
      if (length == 0) break;
      good += length;
    }
    text += bytes.substr(0, good);
    if (good < bytes.size()) {
      text += "\xEF\xBF\xBD";
      ++good;
    }
    bytes.remove_prefix(good);
  }
  return text;
}

std::string MsgReader::readUTF() {
  int32_t count = readInt();
  if (count < 0) throw BadData("a text of negative length");
  return Wire::Utf8(readBytes(static_cast<size_t>(count)));
}
std::string_view MsgReader::readBytes(size_t count) {
  auto bytes = left_.substr(0, count);
  left_.remove_prefix(bytes.size());
  return bytes;
}
void MsgReader::ReadExtension(Extension& to) {
  to.optionalSize = readShort();
  to.optionalData = to.optionalSize > 0 ? readBytes(static_cast<size_t>(to.optionalSize)) : std::string_view();
}

void BytesWriter::PutInt(size_t offset, int32_t value) {
  value = Converter::GetBigEndian(value);
  bytes_.replace(offset, sizeof value, reinterpret_cast<const char*>(&value), sizeof value);
}
void BytesWriter::WriteExtension(const Extension& from) {
  // A size that does not agree with the data would misframe all that follows.
  bool whole = from.optionalSize > 0 && from.optionalData.size() == static_cast<size_t>(from.optionalSize);
  writeShort(whole ? from.optionalSize : int16_t{0});
  if (whole) writeBytes(from.optionalData);
}
