#pragma once
#include <string>

// Who has called whom, down to here: places in the program, as addr2line reads them.
std::string StackTrace();
