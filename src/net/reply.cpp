/*
 * Splits a reply into blocks, each a serial, a count byte and that many messages. The caller gets
 * the blocks only if no step throws.
 */
#include "net/reply.h"

#include "core/td_debug.h"
#include "net/wire.h"

std::vector<ReceiveMessage> ReceiveMessage::ReadBlocks(std::string_view bytes) {
  MsgReader reader(bytes);
  std::vector<ReceiveMessage> blocks;
  while (reader.Left() >= sizeof(int16_t)) {
    auto& block = blocks.emplace_back(ReceiveMessage{reader.readShort(), {}, {}});
    if (reader.Left() == 0) throw BadData(Str("异常，流水号=", block.serialID, " 长度=", bytes.size()));
    for (int count = reader.readByte(); count > 0; --count) {
      // A length of 10 leaves 4 bytes of content. In 64 bits the subtraction can't overflow, and a
      // negative result is caught before the cast to size_t.
      int64_t length = reader.readInt() - int64_t{6};  // the length counts itself and the id
      auto id = reader.readShort();
      if (length < 0 || static_cast<size_t>(length) > reader.Left()) throw BadData("a message goes beyond the reply");
      block.msgs.push_back({id, std::string(reader.readBytes(static_cast<size_t>(length)))});
    }
  }
  return blocks;
}
