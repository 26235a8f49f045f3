/*
 * Prepares and recycles the writers of requests, and gathers the readers of replies. A writer goes
 * from ObtainWriter through its fields to SendPackage, which completes it and gives it to
 * NetService. Reader modules only enter a function at first; GetObservers runs it later to fill
 * the table.
 */
#include "net/messages.h"

#include "engine/log.h"
#include "net/service.h"

void MsgWriter::Init(int16_t msgID) {
  // Serials run from 0 to 9999 and then start again at 0.
  serialID = std::exchange(serialNumber, static_cast<int16_t>((serialNumber + 1) % SERIAL_NUMBER_MAX));
  messageID = msgID;
  msgNeedShowLoading = true;
  sendException = false;
  sendTimes = 0;
  asked = Asked::Begin();
  ClearStream();
  writeShort(serialID);
  writeInt(NetService::uniqueId);
  writeInt(0);  // the length, see Finish
  writeShort(msgID);
}
void MsgWriter::Finish() {
  // The serial takes 2 bytes and the unique id 4. The length counts from here, so a request of 20
  // bytes says 14; fields written after Finish would not be counted.
  constexpr size_t lengthAt = 6;
  PutInt(lengthAt, static_cast<int32_t>(Bytes().size() - lengthAt));
}

// Unused writers. The one that came back first is used first.
static std::vector<std::unique_ptr<MsgWriter>>& WriterQueue() {
  static std::vector<std::unique_ptr<MsgWriter>> writers;
  return writers;
}
std::unique_ptr<MsgWriter> CGMessage::ObtainWriter(int16_t msgID) {
  auto& pool = WriterQueue();
  std::unique_ptr<MsgWriter> writer;
  if (pool.empty())
    writer = std::make_unique<MsgWriter>();
  else {
    writer = std::move(pool.front());
    pool.erase(pool.begin());
  }
  writer->Init(msgID);
  return writer;
}
void CGMessage::RecycleWriter(std::unique_ptr<MsgWriter> writer) { WriterQueue().push_back(std::move(writer)); }

Asked CGMessage::SendPackage(std::unique_ptr<MsgWriter> writer, bool needWait) {
  writer->msgNeedShowLoading = needWait;
  writer->Finish();
  // Copied first, because the writer is given away in the next step.
  Asked asked = writer->asked;
  NetService::SendPackage(std::move(writer));
  return asked;
}

namespace {
struct Registry {
  std::vector<void (*)()> modules;
  std::unordered_map<int32_t, GCMessage::Reader> readers;
};
Registry& State() {
  // Made on first use: modules enter from static initializers, whose order across source files
  // isn't fixed.
  static Registry registry;
  return registry;
}
constexpr int32_t success = 1000;
}  // namespace

bool (*GCMessage::ShowGCMessageError)(int32_t) = [](int32_t feedback) {
  if (feedback != success) Log::Warning(Str("the server answered with code ", feedback));
  return feedback != success;
};

bool GCMessage::Enter(void (*collectObservers)()) {
  State().modules.push_back(collectObservers);
  return true;
}
const std::unordered_map<int32_t, GCMessage::Reader>& GCMessage::GetObservers() {
  // The exchange empties the list, so a module is collected once, and one that enters later is
  // picked up by the next call.
  for (auto collect : std::exchange(State().modules, {})) collect();
  return State().readers;
}
void GCMessage::Register(int32_t msgID, Reader reader) {
  // On a duplicate the later reader wins.
  if (!State().readers.insert_or_assign(msgID, std::move(reader)).second) Log::Error(Str("two readers for message ", msgID));
}
