/*
 * Reads settings, turns texts into numbers and numbers into texts, encodes bytes and measures the
 * width of texts. Trim and Split hand out views into the caller's text, and the readers of numbers
 * and settings build on them; ReadKeyTexts copies what it keeps, so its result outlives the file.
 * Functions that look at letters take them off the front of a view with NextLetter until it is
 * empty.
 */
#include "core/text.h"

#include <openssl/evp.h>

#include <cmath>

#include "core/localization.h"
#include "engine/log.h"
#include "engine/utf8.h"

namespace {
constexpr char lowerHex[] = "0123456789abcdef", upperHex[] = "0123456789ABCDEF";

// The width as the servers count it. A character beyond 0xffff is two units of 16 bits, each of them 2 wide.
int WidthOf(char32_t letter) { return letter <= 254 ? 1 : letter <= 0xffff ? 2 : 4; }

// The number's digits, cut and not rounded.
std::string Cut(double number, int decimals) {
  auto text = FormatValue(number).Text();
  auto dot = text.find('.');
  // 12.345 with one decimal gives 12.3. substr stops at the end of the text, so missing decimals
  // aren't filled up with zeros.
  return dot == text.npos ? text : text.substr(0, dot + 1 + static_cast<size_t>(decimals));
}
}  // namespace

namespace MUtils {
KeyTexts ReadKeyTexts(std::string_view file) {
  KeyTexts texts;
  // Trim leaves bytes above 127 alone, so a byte order mark would otherwise become part of the
  // first key.
  if (file.starts_with("\xEF\xBB\xBF")) file.remove_prefix(3);
  for (auto line : Split(file, "\r\n")) {
    line = Trim(line);
    auto equals = line.find('=');
    if (line.starts_with("//") || equals == line.npos) continue;
    auto key = Trim(line.substr(0, equals)), value = Trim(line.substr(equals + 1));
    if (key.empty() || value.empty()) continue;
    std::string text(value);
    // Comes after Trim, so that a line break written at the end of a text survives.
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    texts.insert_or_assign(std::string(key), std::move(text));
  }
  return texts;
}

std::string_view Trim(std::string_view text) {
  // Where char is signed, the bytes of letters beyond ASCII are negative and would count as blanks
  // without the first test.
  auto blank = [](char c) { return c >= 0 && c <= ' '; };
  while (!text.empty() && blank(text.front())) text.remove_prefix(1);
  while (!text.empty() && blank(text.back())) text.remove_suffix(1);
  return text;
}
// "a,,b" gives a, an empty piece and b; an empty text gives one empty piece, not none.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
  std::vector<std::string_view> pieces;
  for (size_t at; (at = text.find_first_of(separators)) != text.npos; text.remove_prefix(at + 1))
    pieces.push_back(text.substr(0, at));
  pieces.push_back(text);
  return pieces;
}

// "12x" and a number beyond 32 bits are logged and give defValue; blanks alone give it silently.
int32_t PraseInt(std::string_view str, int32_t defValue) {
  str = Trim(str);
  auto number = Parse<int32_t>(str);
  if (!number && !str.empty()) Log::Error(Str("Exception str=", str, " is no number"));
  return number.value_or(defValue);
}
// Keeps each number at its place: "3,,x" gives 3, 0, 0. An empty text is tested for because Split
// would return one empty piece, which would count as 0.
std::vector<int32_t> SplitToIntList(std::string_view strTemp, std::string_view separator) {
  std::vector<int32_t> numbers;
  if (!strTemp.empty())
    for (auto piece : Split(strTemp, separator)) numbers.push_back(Parse<int32_t>(piece).value_or(0));
  return numbers;
}
// "3,,x" gives only 3, so places aren't kept; the other two pieces are logged.
std::vector<int32_t> GetIntArrayInString(std::string_view str, char separator) {
  std::vector<int32_t> numbers;
  if (str.empty()) return numbers;
  for (auto piece : Split(str, {&separator, 1}))
    if (auto number = Parse<int32_t>(piece))
      numbers.push_back(*number);
    else
      Log::Info(Str("\"", piece, "\" in ", str, " is no number"));
  return numbers;
}

std::string Md5(std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
  std::string text;
  for (unsigned i = 0; i < size; ++i) text += {lowerHex[digest[i] >> 4], lowerHex[digest[i] & 15]};
  return text;
}
std::string Get16Md5Str(std::string_view text) { return Md5(text).substr(8, 16); }
std::string UrlEncode(std::string_view str) {
  std::string out;
  for (unsigned char c : str) {
    // strchr also finds the zero that ends its list, so the last test is needed to write a zero
    // byte as %00.
    if (c < 128 && (std::isalnum(c) || std::strchr("-_.!~*'()", c)) && c)
      out += static_cast<char>(c);
    else
      out += {'%', upperHex[c >> 4], upperHex[c & 15]};
  }
  return out;
}

// 12345 gives 12.3 kilo, 1234567 gives 1.23 million, 123456789 gives 123 million and 1234567890
// gives 12.3 billion. Below 10000, and so for negative numbers of any size, all digits are
// written.
std::string FormatNumber(int64_t number) {
  constexpr int64_t kilo = 1000, million = 1000000, billion = 100000000;  // the unit "billion" counts hundreds of millions
  auto fraction = static_cast<double>(number);
  auto single = static_cast<float>(number);
  auto in = [](const char* unit, const std::string& text) { return NorvikLocalization::Get(unit, text); };
  if (number < 10000) return std::to_string(number);
  if (number < 100000) return in("kilo", Cut(single / kilo, 1));
  if (number < 1000000) return in("kilo", std::to_string(number / kilo));
  if (number < 10000000) return in("million", Cut(single / million, 2));
  if (number < 100000000) return in("million", Cut(fraction / million, 1));
  if (number < 1000000000) return in("million", std::to_string(number / million));
  if (number < 10000000000) return in("billion", Cut(fraction / billion, 1));
  return in("billion", std::to_string(number / billion));
}
std::string GetPercentString(float up) { return Format("{0:N1}%", up / 100); }
std::string GetUPPERNum(int whatday) { return NorvikLocalization::Get("UPPER_NUM_" + std::to_string(whatday)); }
int MathRound(double dou) {
  int whole = static_cast<int>(dou);
  return dou - whole >= 0.5 ? whole + 1 : whole;
}
int GetRandomInt(int min, int max) { return Random::Decided().Whole(min, max); }

bool IsEmailAddress(std::string_view str_handset) {
  constexpr std::string_view inLabels = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-";
  // These are the letters and digits, so _ and - must stay at the end of inLabels.
  constexpr std::string_view inName = inLabels.substr(0, 62);
  auto madeOf = [](std::string_view text, std::string_view these) {
    return !text.empty() && text.find_first_not_of(these) == text.npos;
  };
  auto at = str_handset.find('@');
  if (at == str_handset.npos || !madeOf(str_handset.substr(0, at), inName)) return false;
  auto labels = Split(str_handset.substr(at + 1), ".");
  // a@b fails for its single label, a@b..c for the empty one, and a second @ because no label may
  // hold it.
  return labels.size() > 1 && std::all_of(labels.begin(), labels.end(), [&](auto label) { return madeOf(label, inLabels); });
}
bool IsNumber(std::string_view str_number) { return str_number.find_first_not_of("0123456789") == str_number.npos; }
bool IsChinese(std::string_view str) {
  char32_t last = 0;
  while (!str.empty()) last = NextLetter(str);
  return last >= 0x4e00 && last <= 0x9fa5;
}

int GetCharactorCount(std::string_view str) {
  int width = 0;
  while (!str.empty()) width += WidthOf(NextLetter(str));
  return width;
}
// With a limit of 5, letters of the widths 1, 1, 2 and 2 reach 6 at the last one, so the first
// three stay and the suffix follows. The suffix isn't counted: the result may be wider than the
// limit.
std::string TruncateString(std::string_view orgText, int maxCharactorCount, std::string_view suffix) {
  int width = 0;
  for (auto left = orgText; !left.empty();) {
    size_t fits = orgText.size() - left.size();
    width += WidthOf(NextLetter(left));
    if (width > maxCharactorCount) return std::string(orgText.substr(0, fits)).append(suffix);
  }
  return std::string(orgText);
}
// "12" with "n_" gives "n_1n_2"; an empty content still gives "n_" once.
std::string Join(std::string_view content, std::string_view joinStr) {
  if (content.empty()) return std::string(joinStr);
  std::string out;
  while (!content.empty()) {
    out += joinStr;
    AppendLetter(out, NextLetter(content));
  }
  return out;
}
}  // namespace MUtils
