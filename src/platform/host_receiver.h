#pragma once
#include <map>

#include "engine/component.h"
#include "host/bridge.h"

enum class LoginBy { Shop, Google, Facebook };

// Hears what a kit in the host says, and logs the player in with the proof that it gives. The host speaks to the component's
// entry operation: {"callbackType": "Login", "code": 0, "data": "..."}.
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

  // How the login centre hears of a login at the shop. The names in braces are login fields, `game` or `sign`.
  struct Login {
    std::string method;
    std::string data;      // what the host tells of a login, in its order; `uin` goes with the player's orders too
    std::string isSigned;  // whose digest, with the key that both know, is `sign`
    LoginBy by = LoginBy::Shop;
  };
  Login login;
  std::map<std::string, std::string> loginFields;  // of the last login, by their names in `data`; a channel may add others
  int successCode = 0;

  // What can't be read, or isn't known, changes nothing.
  void Receive(const std::string& text, const char* codeName = "code");
  // Kits of some phones say "0#data" and name the kind by the operation that they call.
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
