#pragma once
#include <array>
#include <functional>
#include <memory>
#include <span>
#include <unordered_map>

#include "net/asked.h"
#include "net/form.h"

// The protocol is divided into modules, one for each feature. What the client asks stands in the module's sender, a line each:
//   static constexpr Request<15100, int64_t> CG_Show_ChargeFee{"giftKey"};
// What the server says is declared by the module's reader, a line each too; the handler's parameter is the message:
//   MESSAGES(ChargefeeGCMessage);
//   void ChargefeeGCMessage::CollectObservers() {
//     On(ChargefeeGCHandler::GC_Show_ChargeFee);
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
  // Used by the transport.
  bool msgNeedShowLoading = true;  // the loading indicator covers the screen until the answer
  bool sendException = false;      // the last sending failed, or several had no answer
  int16_t sendTimes = 0;
  int64_t sendNumber = 0;            // of the last sending, among all
  double sendRealtime = 0;           // of the last sending, seconds
  int64_t sendTimeOnserverTime = 0;  // the same on the server's clock
  Asked asked;                       // how it ends
};

// The base of the senders: class ChargefeeCGMessage : CGMessage { public: static constexpr Request<...> CG_...{...}; };
class CGMessage {
 public:
  static std::unique_ptr<MsgWriter> ObtainWriter(int16_t msgID);
  static void RecycleWriter(std::unique_ptr<MsgWriter> writer);  // its buffer serves a later request

  // One request, which the server's half answers by the same name:
  //   static constexpr Request<11702, int32_t, int32_t> CG_Lottery{"id", "times"};
  //   LotteryCGMessage::CG_Lottery(id, times);
  template <int16_t messageId, class... Fields>
  struct Request {
    static constexpr int16_t id = messageId;
    std::array<const char*, sizeof...(Fields)> names;  // of the fields

    template <class... Names>
    requires(sizeof...(Names) == sizeof...(Fields)) constexpr explicit Request(Names... names) : names{names...} {}
    Asked operator()(const Fields&... fields, bool needWait = true) const { return Send(id, needWait, fields...); }

    std::string Form(Wire::Records& records) const {  // the fields in words
      std::string form;
      size_t i = 0;
      ((form += Str(i == 0 ? "" : ", ", Wire::FormOf<Fields>(records), ' ', names[i]), ++i), ...);
      return form;
    }
  };

 protected:
  // Each number is sent in the width of its type.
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

// A reply of which only the code matters: using GC_Click_Best_ChargeFee_Msg = BareReply<15105>;
template <int16_t number, int16_t... requests>
struct BareReply {
  static constexpr int16_t wireId = number;
  static constexpr std::array<int16_t, sizeof...(requests)> answers{requests...};
  int32_t feedback = 0;
  Extension extension;
};

// The base of the readers.
class GCMessage {
 public:
  struct Reader {
    std::function<bool(MsgReader&)> read;  // also calls the handler, unless the message reports a failure: then it returns false
    std::span<const int16_t> answers;      // the requests that it answers; empty: the one whose number comes before its own
    std::string (*form)(Wire::Records&);   // its name, and in words what it holds
  };
  static const std::unordered_map<int32_t, Reader>& GetObservers();

  // Tells the player what a reply code means; false for success. The notices stand on a higher floor, which installs this.
  static bool (*ShowGCMessageError)(int32_t feedback);

  static bool Enter(void (*collectObservers)());

 protected:
  // Names the handler of a message, whose struct says its number. A handler that keeps the message takes a Ptr<GC_..._Msg>.
  template <class Message>
  static void On(void (*handler)(Message)) {
    using M = std::decay_t<Message>;
    auto read = [handler](MsgReader& reader) {
      auto message = reader.Read<M>();
      int32_t feedback;
      if constexpr (Wire::isPtr<M>)
        feedback = message->feedback;
      else
        feedback = message.feedback;
      if (ShowGCMessageError(feedback)) return false;
      handler(static_cast<Message>(std::move(message)));
      return true;
    };
    Register(Wire::MessageOf<Message>::wireId, {read, Wire::AnswersOf<Message>(), Wire::FormOf<Wire::MessageOf<Message>>});
  }
  // For a message of which only the code matters: On<GC_Click_Best_ChargeFee_Msg>(OpenDetails); or without a handler.
  template <class Message>
  static void On(void (*handler)() = [] {}) {
    auto read = [handler](MsgReader& reader) {
      if (ShowGCMessageError(reader.readInt())) return false;
      handler();
      return true;
    };
    Register(Wire::MessageOf<Message>::wireId, {read, Wire::AnswersOf<Message>(), Wire::FormOf<Wire::MessageOf<Message>>});
  }

 private:
  static void Register(int32_t msgID, Reader reader);
};

// Declares a reader module and enters it; its CollectObservers follows.
#define MESSAGES(Module)            \
  class Module : GCMessage {        \
   public:                          \
    static void CollectObservers(); \
  };                                \
  [[maybe_unused]] static const bool messages_##Module = GCMessage::Enter(&Module::CollectObservers)
