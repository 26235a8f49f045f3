#include "net/wire.h"

std::string Wire::Utf8(std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size());
  for (size_t i = 0; i < bytes.size();) {
    auto byte = static_cast<uint8_t>(bytes[i]);
    size_t length = byte < 0x80 ? 1 : byte >= 0xC2 && byte < 0xE0 ? 2 : byte >= 0xE0 && byte < 0xF0 ? 3 : byte >= 0xF0 && byte < 0xF5 ? 4 : 0;
    size_t good = 1;
    while (good < length && i + good < bytes.size() && (bytes[i + good] & 0xC0) == 0x80) ++good;
    auto second = good > 1 ? static_cast<uint8_t>(bytes[i + 1]) : uint8_t{0x80};
    bool whole = length > 0 && good == length && !(byte == 0xE0 && second < 0xA0) && !(byte == 0xED && second > 0x9F) &&
                 !(byte == 0xF0 && second < 0x90) && !(byte == 0xF4 && second > 0x8F);
    if (whole) text += bytes.substr(i, length);
    else text += "\xEF\xBF\xBD";
    i += whole ? length : 1;
  }
  return text;
}

std::string MsgReader::readUTF() {
  int32_t count = readInt();
  if (count < 0) throw BadData("a text of negative length");
  return Wire::Utf8(readBytes(static_cast<size_t>(count)));
}
std::string MsgReader::readBytes(size_t count) {
  std::string bytes(left_.substr(0, count));
  left_.remove_prefix(bytes.size());
  return bytes;
}
void MsgReader::ReadExtension(Extension& to) {
  to.optionalSize = readShort();
  to.optionalData = to.optionalSize > 0 ? readBytes(static_cast<size_t>(to.optionalSize)) : std::string();
}

void BytesWriter::PutInt(size_t offset, int32_t value) {
  for (size_t i = 4; i--; value >>= 8) bytes_.at(offset + i) = static_cast<char>(value);
}
void BytesWriter::WriteExtension(const Extension& from) {
  // A size that does not agree with the data would misframe all that follows.
  bool whole = from.optionalSize > 0 && from.optionalData.size() == static_cast<size_t>(from.optionalSize);
  writeShort(whole ? from.optionalSize : int16_t{0});
  if (whole) writeBytes(from.optionalData);
}
