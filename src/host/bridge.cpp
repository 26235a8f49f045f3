/*
 * Connects game and host by name in both directions. Calls from the game go through Call, which
 * looks up the function stored under class and method name, while SendMessage hands a text to the
 * components on `receivers`. Registration and lookup share the one map in MethodOf.
 */
#include "engine/hook.h"
#include "host/application.h"

#include <map>

#include "engine/scene_object.h"
#include "engine/script.h"

Host::Method& Host::MethodOf(const std::string& className, const std::string& method) {
  // Made on first use, so code that runs during static initialisation can already register
  // methods.
  static auto* methods = new std::map<std::pair<std::string, std::string>, Method>;
  // An unknown pair gets an empty function here, which Call then reports as NoSuchMethod.
  return (*methods)[{className, method}];
}

static Host::Answer Call(const std::string& className, const std::string& apiName, const GameCallJavaBridge::Arguments& args) {
  Log::Info("Call api:" + apiName);
  auto& method = Host::MethodOf(className, apiName);
  return method ? method(args) : throw Host::NoSuchMethod("the host has no " + className + "." + apiName);
}
template <class T>
static T Ask(const std::string& className, const std::string& apiName, const GameCallJavaBridge::Arguments& args) try {
  // Only a missing method gives the default; an answer of another type throws
  // std::bad_variant_access.
  return std::get<T>(Call(className, apiName, args));
} catch (const Host::NoSuchMethod&) { return {}; }

void GameCallJavaBridge::CallMethodReturnVoid(const std::string& apiName, const Arguments& args) const {
  Call(javaClassNameStr, apiName, args);
}
int32_t GameCallJavaBridge::CallMethodReturnInt(const std::string& apiName, const Arguments& args) const {
  return Ask<int32_t>(javaClassNameStr, apiName, args);
}
std::string GameCallJavaBridge::CallMethodReturnString(const std::string& apiName, const Arguments& args) const {
  return Ask<std::string>(javaClassNameStr, apiName, args);
}

bool Host::SendMessage(const std::string& method, const std::string& text) {
  bool isHeard = receivers && receivers->Tell(method, Store(text));
  if (!isHeard) Log::Warning("no component has the method that the host calls: " + method);
  return isHeard;
}
ANSWERS(Script::speakAsHost, Host::SendMessage);
