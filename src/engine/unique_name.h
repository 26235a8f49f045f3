#pragma once

// A name that is unique within its file, for declarations in macros.
#define UNIQUE_NAME(name) UNIQUE_NAME_(name, __COUNTER__)
#define UNIQUE_NAME_(name, number) UNIQUE_NAME__(name, number)
#define UNIQUE_NAME__(name, number) name##number
