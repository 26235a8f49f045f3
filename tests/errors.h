#pragma once
#include <string>

// An error line in the log fails the test in which it comes. One that the test is about is announced by a part of it, and fails
// the test when it doesn't come:
//
//   ExpectError("the preferences were damaged");
void ExpectError(std::string part);
// For tests that look at the error lines themselves, or do so much nonsense that nobody can announce them.
void ExpectAnyErrors();

void JudgeErrors();  // in all tests from now on
