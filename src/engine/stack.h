#pragma once
#include <string>

// The functions that led to this call, as places in the program that addr2line can read.
std::string StackTrace();
