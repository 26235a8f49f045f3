#pragma once
#include <functional>
#include <memory>
#include <unordered_map>

#include "net/asked.h"
#include "net/wire.h"

// The protocol is divided into modules, one for each feature. What the client asks stands in the module's sender, a line each:
//   void ChargefeeCGMessage::CG_Show_ChargeFee(int64_t giftKey, bool needWait) { return Send(15100, needWait, giftKey); }
// What the server says is declared by the module's reader, a line each too; the handler's parameter is the message:
//   MESSAGES(ChargefeeGCMessage);
//   void ChargefeeGCMessage::CollectObservers() {
//     On(15101, ChargefeeGCHandler::GC_Show_ChargeFee);
//   }

// One request: its bytes, and how its sending goes.
//   serial 16 bits, the player's unique id 32, length 32 (of itself and all that follows), message id 16, fields, extension
class MsgWriter : public BytesWriter {
 public:
  static constexpr int16_t SERIAL_NUMBER_MAX = 10000;
  static inline int16_t serialNumber = 0;  // of the next request

  void Init(int16_t msgID);
  void Finish();  // enters the length

  int16_t messageID = 0, serialID = 0;
  // Of the transport.
  bool msgNeedShowLoading = true;  // the loading indicator covers the screen until the answer
  bool sendException = false;      // the last sending failed, or the patience is used up
  int16_t sendTimes = 0;
  int64_t sendNumber = 0;            // of the last sending, among all
  double sendRealtime = 0;           // of the last sending, seconds
  int64_t sendTimeOnserverTime = 0;  // the same on the server's clock
  Asked asked;                       // how it ends
};

// The base of the senders: class ChargefeeCGMessage : CGMessage { public: static Asked CG_...(..., bool needWait); };
class CGMessage {
 public:
  static std::unique_ptr<MsgWriter> ObtainWriter(int16_t msgID);
  static void RecycleWriter(std::unique_ptr<MsgWriter> writer);  // its buffer serves a later request

  // One request, which the server's half answers by the same name: LotteryCGMessage::CG_Lottery(id, times);
  template <int16_t messageId, class... Fields>
  struct Request {
    static constexpr int16_t id = messageId;
    Asked operator()(const Fields&... fields, bool needWait = true) const { return Send(id, needWait, fields...); }
  };

 protected:
  // Numbers go as wide as their type.
  template <class... T>
  static Asked Send(int16_t msgID, bool needWait, const T&... fields) {
    auto writer = ObtainWriter(msgID);
    (writer->Write(fields), ...);
    writer->Write(Extension());
    return SendPackage(std::move(writer), needWait);
  }

 private:
  static Asked SendPackage(std::unique_ptr<MsgWriter> writer, bool needWait);
};

// The base of the readers.
class GCMessage {
 public:
  using SocketCallbackFunc = std::function<void(MsgReader&)>;
  static const std::unordered_map<int32_t, SocketCallbackFunc>& GetObservers();

  // Tells the player what a reply code means; false for success. The notices stand on a higher floor, which installs this.
  static bool (*ShowGCMessageError)(int32_t feedback);
  static inline bool isRefused = false;  // a message of the reply that is being read reported a failure

  static bool Enter(void (*collectObservers)());

 protected:
  // A reply that reports a failure doesn't reach its handler. One that keeps the message takes it as Ptr<GC_..._Msg>.
  template <class Message>
  static void On(int32_t msgID, void (*handler)(Message)) {
    Register(msgID, [handler](MsgReader& reader) {
      auto message = reader.Read<std::decay_t<Message>>();
      int32_t feedback;
      if constexpr (Wire::isPtr<std::decay_t<Message>>)
        feedback = message->feedback;
      else
        feedback = message.feedback;
      if (ShowGCMessageError(feedback))
        isRefused = true;
      else
        handler(static_cast<Message>(std::move(message)));
    });
  }
  // The same for a message that has its number in it, as wireId.
  template <class Message>
  static void On(void (*handler)(Message)) {
    On(Wire::IdOf<Message>, handler);
  }
  // A reply without a handler: only its result code is checked.
  static void On(int32_t msgID) {
    Register(msgID, [](MsgReader& reader) { isRefused |= ShowGCMessageError(reader.readInt()); });
  }

 private:
  static void Register(int32_t msgID, SocketCallbackFunc read);
};

// Declares a reader module and enters it; its CollectObservers follows.
#define MESSAGES(Module)            \
  class Module : GCMessage {        \
   public:                          \
    static void CollectObservers(); \
  };                                \
  [[maybe_unused]] static const bool messages_##Module = GCMessage::Enter(&Module::CollectObservers)
