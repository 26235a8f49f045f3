#pragma once
#include <functional>
#include <stdexcept>

#include "engine/object.h"
#include "host/bridge.h"

class SceneObject;

// The host application's side of the bridge.
namespace Host {
using Answer = std::variant<std::monostate, int32_t, std::string>;
using Method = std::function<Answer(const GameCallJavaBridge::Arguments& args)>;
// A place to put the method; application.cpp fills in what this machine can do.
Method& MethodOf(const std::string& className, const std::string& method);
struct NoSuchMethod : std::runtime_error {
  using runtime_error::runtime_error;
};

// What another program has handed over when it started the game.
inline std::vector<std::string> launchArguments;

// The other way round, the host calls a method of the components on this object, with one text.
inline Handle<SceneObject> receivers;
bool SendMessage(const std::string& method, const std::string& text);  // false: nobody hears it
}  // namespace Host
