#include "servers/replies.h"

#include "engine/files.h"

namespace {
std::map<int, void (*)(int, JsonValue)>& Messages() {
  static std::map<int, void (*)(int, JsonValue)> all;
  return all;
}

void Write(BytesWriter& to, JsonValue value);
void WriteRecord(BytesWriter& to, JsonValue fields) {
  fields.Each([&](auto&, JsonValue field) { Write(to, field); });
  to.writeShort(0);
}
void Write(BytesWriter& to, JsonValue value) {
  if (value.IsText()) return to.writeUTF(value.Text());
  if (value.IsList()) {
    BytesWriter elements;
    int32_t count = 0;
    value.Each([&](auto&, JsonValue element) {
      element.IsList() ? WriteRecord(elements, element) : Write(elements, element);
      ++count;
    });
    to.writeInt(count);
    return to.writeBytes(elements.Bytes());
  }
  if (!value.IsRecord()) return to.writeInt(static_cast<int32_t>(value.Whole()));
  value.Each([&](auto& kind, JsonValue held) {
    if (kind == "byte")
      to.writeByte(static_cast<uint8_t>(held.Whole()));
    else if (kind == "short")
      to.writeShort(static_cast<int16_t>(held.Whole()));
    else if (kind == "long")
      to.writeLong(held.Whole());
    else if (kind == "record")
      WriteRecord(to, held);
    else
      throw BadData("a value is called " + kind);
  });
}
}  // namespace

bool GameServer::EnterMessage(int id, void (*send)(int, JsonValue)) { return Messages().emplace(id, send).second; }

bool GameServer::ReplyByFile(const std::string& file) {
  auto text = Files::Read(file);
  if (!text) return false;
  JsonDocument(*text).Root().Each([&](auto& id, JsonValue written) {
    if (auto message = Messages().find(std::stoi(id)); message != Messages().end())
      return message->second(std::stoi(id), written);
    BytesWriter bytes;
    bytes.writeInt(1000);
    WriteRecord(bytes, written);
    Me().Send(std::stoi(id), bytes.Bytes());
  });
  return true;
}
