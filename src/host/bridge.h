#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

// The game runs inside a host application, which owns the shop's login and payment, the device's services and its notifications.
// The game calls the static methods of the host's classes by name:
//   static const GameCallJavaBridge bridge("com.calderwyn.qmvd.NotificationUtil");
//   bridge.CallMethodReturnVoid("CancelNotifycation", {id, title, content, kind});
class GameCallJavaBridge {
 public:
  using Arguments = std::vector<std::variant<std::string, int32_t, int64_t, float, bool>>;
  explicit GameCallJavaBridge(std::string javaClassName) : javaClassNameStr(std::move(javaClassName)) {}
  // Where the host has no such method, a void call throws and the others answer 0 or an empty text. What the method itself throws
  // reaches the caller.
  void CallMethodReturnVoid(const std::string& apiName, const Arguments& args = {}) const;
  int32_t CallMethodReturnInt(const std::string& apiName, const Arguments& args = {}) const;
  std::string CallMethodReturnString(const std::string& apiName, const Arguments& args = {}) const;

 private:
  std::string javaClassNameStr;
};
