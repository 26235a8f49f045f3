#pragma once
#include <map>

#include "engine/component.h"
#include "host/bridge.h"

enum class LoginBy { Shop, Google, Facebook };

// Receives the messages of a kit in the host, and logs the player in with the proof that the kit sends. The host calls the
// component's entry operation with a text: {"callbackType": "Login", "code": 0, "data": "..."}.
//
//   class FaceBookCallback : public HostReceiver {
//    public:
//     FaceBookCallback() {
//       login = {.method = "loginFaceBookyx.py?sdkToken={id}&...&safeMd5={sign}", .data = "id|token",
//                .isSigned = "token|game|id"};
//       On("FacebookLogin", &FaceBookCallback::OnLoginResult);
//     }
//     void OnFaceBookGameSdkCallback(const std::string& text) { Receive(text); }
//   };
class HostReceiver : public Component {
 public:
  explicit HostReceiver(std::string hostClass = "") : sdk(std::move(hostClass)) {}
  std::string UIN;  // the player's id at the shop

 protected:
  const GameCallJavaBridge sdk;

  // The request that tells the login centre of a login at the shop. The names in braces are login fields, `game` or `sign`.
  struct Login {
    std::string method;
    std::string data;      // names of the fields that the host sends, in their order; `uin` goes with the player's orders too
    std::string isSigned;  // fields whose digest, with the shared key, is `sign`
    LoginBy by = LoginBy::Shop;
  };
  Login login;
  std::map<std::string, std::string> loginFields;  // of the last login, by their names in `data`; a channel may add others
  int successCode = 0;

  // Calls the handler for a message of the host. A message that can't be read, or has no handler, changes nothing.
  void Receive(const std::string& text, const char* codeName = "code");
  // For kits that send "0#data" and tell the kind of the message by the operation that they call.
  void ReceivePlain(const std::string& callbackType, const std::string& text);
  template <class T>
  void On(const std::string& callbackType, void (T::*handler)(int code, const std::string& data)) {
    handlers_[callbackType] = [self = static_cast<T*>(this), handler](int code, auto& data) { (self->*handler)(code, data); };
  }
  void OnLoginResult(int code, const std::string& data);
  void OnPayResult(int code, const std::string& data);
  bool TakeLogin(const std::string& data);
  virtual void CompleteLogin() {}  // adds the fields that only the host knows
  void SendLoginResultToServer();

 private:
  std::map<std::string, std::function<void(int code, const std::string& data)>> handlers_;
};
