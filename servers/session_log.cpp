/*
 * Remembers the answers of a session, so that a repeated request can get the same block again.
 * Give packs the waiting messages into a new answer and drops the oldest ones; Find looks among
 * those kept, and IsPast recognizes serials from before them.
 */
#include "servers/session_log.h"

#include <algorithm>

#include "net/messages.h"
#include "net/system_module.h"

// Searches from the newest, because serials begin again and the later answer counts.
const SessionLog::Answer* SessionLog::Find(int16_t serial) const {
  auto found = std::find_if(answers.rbegin(), answers.rend(), [&](auto& answer) { return answer.serial == serial; });
  return found == answers.rend() ? nullptr : &*found;
}
bool SessionLog::IsPast(int16_t serial) const {
  constexpr int all = MsgWriter::SERIAL_NUMBER_MAX;  // the highest serial; after it they begin again
  // Measures how far the serial lies behind the dropped one, around the end of the range. If `all`
  // were 1000 and `forgotten` 5, serial 998 would be 7 behind and past, but serial 10 would be 995
  // behind and new.
  return forgotten >= 0 && (forgotten - serial + all) % all < all / 2;
}

void SessionLog::Give(int16_t serial, std::string request, std::vector<int16_t> unconfirmed) {
  // The present serial stays although its answer is only added below.
  std::erase_if(unconfirmed, [&](int16_t one) { return one != serial && !Find(one); });
  BytesWriter confirmation, block;
  confirmation.Write(GC_Aync_Request_Msg{1000, unconfirmed});
  auto count = std::min<size_t>(waiting.size(), 254);  // the message holds the number in one byte
  block.writeShort(serial);
  block.writeByte(static_cast<uint8_t>(count + 1));
  auto write = [&](int16_t id, const std::string& bytes) {
    block.writeInt(static_cast<int32_t>(bytes.size()) + 6);
    block.writeShort(id);
    block.writeBytes(bytes);
  };
  for (size_t i = 0; i < count; ++i) write(waiting[i].id, waiting[i].bytes);
  write(13001, confirmation.Bytes());
  waiting.erase(waiting.begin(), waiting.begin() + static_cast<ptrdiff_t>(count));
  answers.push_back({serial, std::move(request), block.Bytes()});

  constexpr size_t least = 8, most = 100, mostBytes = 1 << 20;
  size_t size = 0;
  for (auto& answer : answers) size += answer.request.size() + answer.block.size();
  // Eight answers stay however large they are; from nine on the size counts too.
  while (answers.size() > most || (answers.size() > least && size > mostBytes)) {
    auto& first = answers.front();
    size -= first.request.size() + first.block.size();
    forgotten = first.serial;
    answers.pop_front();
  }
}

std::string SessionLog::Bytes() const {
  BytesWriter to;
  auto write = [&](int16_t number, const std::string& bytes) {
    to.writeShort(number);
    to.writeUTF(bytes);
  };
  to.writeInt(forgotten);
  to.writeInt(static_cast<int32_t>(waiting.size()));
  for (auto& [id, bytes] : waiting) write(id, bytes);
  for (auto& [serial, request, block] : answers) {
    write(serial, request);
    to.writeUTF(block);
  }
  return to.Bytes();
}
SessionLog SessionLog::Read(std::string_view bytes) {
  MsgReader from(bytes);
  // Reads any bytes, not only valid UTF-8.
  auto text = [&] { return std::string(from.readBytes(static_cast<size_t>(from.readInt()))); };
  SessionLog line;
  line.forgotten = from.readInt();
  for (int left = from.readInt(); left > 0; --left) {
    auto id = from.readShort();
    line.waiting.push_back({id, text()});
  }
  // The number of answers isn't stored, so they must remain the last part that Bytes writes.
  while (from.Left() > 0) {
    auto serial = from.readShort();
    auto request = text();
    line.answers.push_back({serial, request, text()});
  }
  return line;
}
