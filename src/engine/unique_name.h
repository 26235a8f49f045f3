#pragma once

// A name that stands but once in a file, for what a macro declares there.
#define UNIQUE_NAME(name) UNIQUE_NAME_(name, __COUNTER__)
#define UNIQUE_NAME_(name, number) UNIQUE_NAME__(name, number)
#define UNIQUE_NAME__(name, number) name##number
