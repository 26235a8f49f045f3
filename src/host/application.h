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
// Where a host method is stored, to call or to replace it. application.cpp sets the methods that this machine supports.
Method& MethodOf(const std::string& className, const std::string& method);
struct NoSuchMethod : std::runtime_error {
  using runtime_error::runtime_error;
};

// The command line arguments from the program that has started the game.
inline std::vector<std::string> launchArguments;

// In the other direction, the host calls methods of the components on this object, with one text as the argument.
inline Handle<SceneObject> receivers;
bool SendMessage(const std::string& method, const std::string& text);  // false: no component has this method
}  // namespace Host
