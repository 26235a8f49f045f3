#pragma once
#include <string_view>

class SceneObject;
struct ClassInfo;
struct Operation;

// Templates, tables and messages call operations by name. An unknown name is logged as an error.
bool IsOperation(std::string_view name);                                      // whether any component class has it
void EnterOperation(ClassInfo& info, const char* name, Operation operation);  // adds an operation to those that COMPONENT names
// Logs an error if none of the object's components has this operation. Null and "" are ignored.
void ExpectOperation(const SceneObject* object, std::string_view name);
