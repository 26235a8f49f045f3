#pragma once
#include <string_view>

class SceneObject;
struct ClassInfo;
struct Operation;

// Templates, tables and messages call operations by name. A name that nobody knows is an error in the log.
bool IsOperation(std::string_view name);                                      // of any component class
void EnterOperation(ClassInfo& info, const char* name, Operation operation);  // one more, besides those that COMPONENT names
// Says so when an object is to be told something and none of its components can hear it. Null and "" are nobody and nothing.
void ExpectOperation(const SceneObject* object, std::string_view name);
