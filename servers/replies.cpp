/*
 * Turns JSON into the bytes of replies. ReplyByFile takes each key of the file as a message id: an
 * id entered with EnterMessage goes to its typed sender, while the values of any other are encoded
 * in their order by Write and WriteRecord and sent to the present player.
 */
#include "servers/replies.h"

#include "engine/files.h"

namespace {
// Being local to a function, the map exists as soon as a static variable of another file enters
// its message.
std::map<int, void (*)(JsonValue)>& Messages() {
  static std::map<int, void (*)(JsonValue)> all;
  return all;
}

void Write(BytesWriter& to, JsonValue value);
void WriteRecord(BytesWriter& to, JsonValue fields) {
  for (auto& field : fields.Parts()) Write(to, field.value);
  // The empty extensions, which the JSON leaves out.
  to.writeShort(0);
}
void Write(BytesWriter& to, JsonValue value) {
  if (value.IsText()) return to.writeUTF(value.Text());
  // For example [[1, "a"], [2, "b"]] becomes the count 2, then 1, "a", 0 and 2, "b", 0.
  if (value.IsList()) {
    BytesWriter elements;
    auto parts = value.Parts();
    for (auto& part : parts) part.value.IsList() ? WriteRecord(elements, part.value) : Write(elements, part.value);
    to.writeInt(static_cast<int32_t>(parts.size()));
    return to.writeBytes(elements.Bytes());
  }
  if (!value.IsRecord()) return to.writeInt(static_cast<int32_t>(value.Whole()));
  for (auto& [kind, held] : value.Parts())
    if (kind == "byte")
      to.writeByte(static_cast<uint8_t>(held.Whole()));
    else if (kind == "short")
      to.writeShort(static_cast<int16_t>(held.Whole()));
    else if (kind == "long")
      to.writeLong(held.Whole());
    else if (kind == "record")
      WriteRecord(to, held);
    else
      throw BadData("a value is called " + std::string(kind));
}
}  // namespace

bool GameServer::EnterMessage(int id, void (*send)(JsonValue)) { return Messages().emplace(id, send).second; }

bool GameServer::ReplyByFile(const std::string& file) {
  auto text = Files::Read(file);
  if (!text) return false;
  JsonDocument document(*text);
  for (auto& [name, written] : document.Root().Parts()) {
    int id = std::stoi(std::string(name));
    if (auto message = Messages().find(id); message != Messages().end()) {
      message->second(written);
      continue;
    }
    BytesWriter bytes;
    bytes.writeInt(1000);
    WriteRecord(bytes, written);
    Me().Send(id, bytes.Bytes());
  }
  return true;
}
