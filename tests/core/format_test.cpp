/*
 * Pins down the text that Format makes of a pattern with .NET-style places and its arguments. It
 * goes from plain filling through rounding to patterns that can't be read. The rule behind the
 * last group is that a bad place is left as written and nothing throws.
 */
#include "core/format.h"

#include <gtest/gtest.h>

using MUtils::Format;

TEST(Format, FillsPlaces) {
  EXPECT_EQ(Format("{0:00}:{1:00}:{2:00}", 25, 1, -5), "25:01:-05");
  EXPECT_EQ(Format("{0:D2}/{0:D4}", 7), "07/0007");
  EXPECT_EQ(Format("{1} of {0}", std::string("bag"), "sword"), "sword of bag");
  // The width applies to the formatted number: 3.5 becomes "3.50" and is padded to six, which adds
  // two spaces to the two in the pattern.
  EXPECT_EQ(Format("[{0}]  {1,6:N2}  {2}", "NET", 3.5, ""), "[NET]    3.50  ");
  EXPECT_EQ(Format("{0,-4}|{1}", 12, true), "12  |True");
  EXPECT_EQ(Format("{0}, {2}", std::vector<std::string>{"a", "b", "c"}), "a, c");
}

TEST(Format, WritesNumbersAsAReaderRounds) {
  struct {
    const char* format;
    double number;
    const char* text;
  } cases[] = {
      {"{0:N1}", 12.34, "12.3"},           {"{0:N1}", 1.25, "1.3"},   {"{0:N1}", -1.25, "-1.3"},  {"{0:N1}", 1234.56, "1,234.6"},
      {"{0:N2}", 0.005, "0.01"},           {"{0:0.#}", 2.0, "2"},     {"{0:0.#}", 2.06, "2.1"},   {"{0:0.##}", 0.999, "1"},
      {"{0:0.0}", 9.95, "10.0"},           {"{0:0.0}", -0.04, "0.0"}, {"{0:F}", 0.125, "0.13"},   {"{0:P}", 0.1234, "12.34 %"},
      {"{0:#,##0}", 1234567, "1,234,567"}, {"{0}", 0.1, "0.1"},       {"{0}", 1e9, "1000000000"}, {"{0}", 0.00012, "0.00012"},
      {"{0:0.0}%", 99.95, "100.0%"},       {"{0}", -0.5, "-0.5"},     {"{0:000}", 4.5, "005"},
  };
  // Ties go away from zero, and the decimal digits count, not the binary value: 9.95 is stored
  // slightly below itself, yet gives "10.0". A result of zero loses its minus.
  for (auto& one : cases) EXPECT_EQ(Format(one.format, one.number), one.text) << one.format << " of " << one.number;
  // INT64_MIN has no positive counterpart and doesn't survive a detour through a shorter integer.
  EXPECT_EQ(Format("{0} {0:N0}", INT64_MIN), "-9223372036854775808 -9,223,372,036,854,775,808");
  EXPECT_EQ(Format("{0}", 0.1f), "0.1");  // the digits that a float holds, no more
}

TEST(Format, NeverFails) {
  for (auto* text : {"{", "}", "{}", "{x}", "{9}", "{-1}", "{0", "a {1:00} b", "{99999999999999999999}", "{ 0}"})
    EXPECT_EQ(Format(text, 5), text);
  EXPECT_EQ(Format("{{0}} {0}", 5), "{0} 5");
  EXPECT_LT(Format("{0:D999999999} {0,999999999}", 5).size(), 500u);
  EXPECT_EQ(Format("no place", 5), "no place");
  EXPECT_EQ(Format("{0}"), "{0}");
}
