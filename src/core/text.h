#pragma once
#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/format.h"
#include "engine/color.h"
#include "engine/random.h"

// Texts by key, found without making a string of the key.
struct TextHash : std::hash<std::string_view> {
  using is_transparent = void;
};
using KeyTexts = std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>;

// Texts, numbers in texts, and numbers as players read them.
namespace MUtils {
// A file of settings or of a language's texts: a line is "key = text", with \n for a line break, or a comment after //. What has
// no key or no text is left out, and of two lines with one key the later counts.
KeyTexts ReadKeyTexts(std::string_view file);
std::string_view Trim(std::string_view text);  // of blanks and control characters
// Splits at any of the separators; empty pieces stay. The pieces are parts of the text, which must outlive them.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);
template <class T>
requires std::is_same_v<std::remove_const_t<T>, std::string> std::vector<std::string_view> Split(T&& passing,
                                                                                                 std::string_view separators)
= delete;

// The number that the text is, blanks around it allowed; none when it is anything else.
template <class T>
std::optional<T> Parse(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}
int32_t PraseInt(std::string_view str, int32_t defValue);  // logs what is neither a number nor empty
std::vector<int32_t> SplitToIntList(std::string_view strTemp, std::string_view separator);  // what is no number counts as 0
std::vector<int32_t> GetIntArrayInString(std::string_view str, char separator);             // what is no number is left out

std::string Md5(std::string_view bytes);         // 32 digits
std::string Get16Md5Str(std::string_view text);  // the middle 16 digits of its MD5, with which requests are signed
std::string UrlEncode(std::string_view str);     // for every value that is put into an address

std::string FormatNumber(int64_t number);  // as players read a large count: 12.3 thousand
inline std::string FormatNumberless(int64_t number) { return FormatNumber(number); }
std::string GetPercentString(float up);  // of hundredths of a percent
std::string GetUPPERNum(int whatday);    // a small number in words
int MathRound(double dou);               // rounds halves up; below 0 it cuts the fraction off
int GetRandomInt(int min, int max);      // min to max - 1

bool IsEmailAddress(std::string_view str_handset);
bool IsNumber(std::string_view str_number);  // digits only, or nothing
bool IsChinese(std::string_view str);        // whether it ends with a Chinese character

// The width of a text for the limits of names and messages: a Chinese character counts 2, a Latin one 1.
int GetCharactorCount(std::string_view str);
std::string TruncateString(std::string_view orgText, int maxCharactorCount, std::string_view suffix);
// Puts joinStr before each character: the names of the sprites that a number is made of.
std::string Join(std::string_view content, std::string_view joinStr);

inline Color HexToColor(std::string_view hexColor) { return ParseColor(hexColor.substr(0, 6)); }

template <class List>
void Shuffle(List& list) {
  for (size_t left = list.size(); left > 1; --left)
    std::swap(list[left - 1], list[Random::Seen().Whole(0, static_cast<int>(left))]);
}
}  // namespace MUtils
