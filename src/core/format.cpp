/*
 * Fills the places of a text with values and writes numbers in the format that each place asks
 * for. FormatWith finds the places and asks FormatValue::Text for each value. Text turns a number
 * into a Decimal, then either reads the format as a letter with digits or hands it to
 * WritePattern. Both ways end in Decimal::Write, which rounds and lays out the digits, so rounding
 * is the same for all formats.
 */
#include "core/format.h"

#include <charconv>
#include <cmath>

namespace {
// A number as its decimal digits, so that rounding is what a reader would do by hand.
class Decimal {
 public:
  // The minus sign is cut off as text, so even the smallest int64_t needs no negation. negative_
  // must stay declared before digits_, which uses it.
  explicit Decimal(int64_t number) : negative_(number < 0), digits_(std::to_string(number).substr(negative_)) {
    point_ = static_cast<int>(digits_.size());
  }
  // With precision 7, 1234.5 is printed as 1.234500e+03, which gives the digits 1234500 and point_
  // 4. 0.05 gives 5000000 and point_ -1.
  Decimal(double number, int precision) : negative_(number < 0) {
    char text[40];
    std::snprintf(text, sizeof text, "%.*e", precision - 1, std::abs(number));  // d.ddde+xx
    digits_ = std::string(1, text[0]) + std::string(text + 2, precision - 1);
    point_ = std::atoi(text + precision + 2) + 1;
  }

  void Shift(int places) { point_ += places; }

  // Changes the digits by rounding them, so a Decimal is good for one call. leastWhole and
  // leastDecimals pad with zeros; decimals beyond leastDecimals stay only up to the last one that
  // isn't zero.
  std::string Write(int leastWhole, int leastDecimals, int mostDecimals, bool grouped = false) {
    Round(mostDecimals);
    std::string whole = digits_.substr(0, std::max(point_, 0));
    whole.append(std::max(point_ - static_cast<int>(digits_.size()), 0), '0');
    // A whole part of zero becomes empty here, and only leastWhole brings a 0 back: 0.5 is ".5"
    // with leastWhole 0.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    whole.insert(0, std::max(leastWhole - static_cast<int>(whole.size()), 0), '0');
    std::string decimals(std::max(-point_, 0), '0');
    if (static_cast<int>(digits_.size()) > point_) decimals += digits_.substr(std::max(point_, 0));
    decimals.resize(std::max<size_t>(decimals.find_last_not_of('0') + 1, leastDecimals), '0');

    // What is rounded to zero loses its sign: -0.004 with two decimals is "0.00".
    bool sign = negative_ && (whole + decimals).find_first_not_of('0') != std::string::npos;
    // Going from right to left keeps the positions still to come valid: 1234567 becomes 1234,567
    // and then 1,234,567.
    if (grouped)
      for (int i = static_cast<int>(whole.size()) - 3; i > 0; i -= 3) whole.insert(i, 1, ',');
    return (sign ? "-" : "") + whole + (decimals.empty() ? "" : "." + decimals);
  }

 private:
  void Round(int decimals) {
    // The number of digits that stay. Below 0, even the first digit lies too far right to round
    // up, and nothing is left.
    int keep = point_ + decimals;
    if (keep >= static_cast<int>(digits_.size())) return;
    bool up = keep >= 0 && digits_[keep] >= '5';
    digits_.resize(std::max(keep, 0));
    for (int i = keep - 1; up && i >= 0; --i) {
      up = digits_[i] == '9';
      digits_[i] = up ? '0' : static_cast<char>(digits_[i] + 1);
    }
    // The carry went past the first digit: 9.99 with one decimal turns 99 into 00, then into 100
    // with the point one place further, which is 10.0.
    if (up) {
      digits_.insert(0, "1");
      ++point_;
    }
  }

  bool negative_;
  std::string digits_;
  int point_;  // how many digits stand before the decimal point; may be negative or go beyond the digits
};

// More than the smallest double needs with 15 digits, so nothing is rounded off.
constexpr int allDecimals = 400;

// "00", "0.#", "#,##0.00": a run of places, with other text around it.
std::string WritePattern(Decimal number, std::string_view pattern) {
  // The pattern must contain a 0 or #, which Text checks before it calls this.
  auto from = pattern.find_first_of("0#");
  auto to = pattern.find_last_of("0#") + 1;
  auto places = pattern.substr(from, to - from);
  auto dot = places.find('.');
  auto count = [](std::string_view in, std::string_view of) {
    return static_cast<int>(std::count_if(in.begin(), in.end(), [&](char c) { return of.find(c) != of.npos; }));
  };
  auto whole = places.substr(0, dot), decimals = dot == places.npos ? "" : places.substr(dot + 1);
  // The sign itself stays in the text around the places: 0.256 with "0.#%" becomes "25.6%".
  if (pattern.find('%') != pattern.npos) number.Shift(2);
  auto text = number.Write(count(whole, "0"), count(decimals, "0"), count(decimals, "0#"), count(whole, ",") > 0);
  return std::string(pattern.substr(0, from)) + text + std::string(pattern.substr(to));
}
}  // namespace

std::string FormatValue::Text(std::string_view format) const {
  if (kind_ == Kind::Text) return std::string(text_);
  bool whole = kind_ == Kind::Whole;
  if (!whole && !std::isfinite(fraction_)) return std::isnan(fraction_) ? "NaN" : fraction_ < 0 ? "-Infinity" : "Infinity";
  // As many digits as the type surely holds. With 15 digits the float 0.1f would show as
  // 0.100000001490116.
  auto number = whole ? Decimal(whole_) : Decimal(fraction_, kind_ == Kind::Single ? 7 : 15);

  char kind = format.empty() ? 'G' : format[0];
  // A letter followed by nothing but digits is a named format, so the 0 in "D10" doesn't make it a
  // pattern.
  bool named = std::isalpha(static_cast<unsigned char>(kind)) && format.find_first_not_of("0123456789", 1) == format.npos;
  if (!named && format.find_first_of("0#") != format.npos) return WritePattern(number, format);
  int digits = -1;
  // Reads two digits at most, which limits the padding to 99 places.
  if (named && format.size() > 1) std::from_chars(format.data() + 1, format.data() + std::min<size_t>(format.size(), 3), digits);
  int decimals = digits < 0 ? 2 : digits;
  switch (kind) {
    case 'D':
      return number.Write(std::max(digits, 1), 0, 0);
    case 'N':
      return number.Write(1, decimals, decimals, true);
    case 'F':
      return number.Write(1, decimals, decimals);
    case 'P':
      number.Shift(2);
      return number.Write(1, decimals, decimals, true) + " %";
    default:
      return number.Write(1, 0, allDecimals);
  }
}

namespace MUtils {
std::string FormatWith(std::string_view text, std::span<const FormatValue> values) {
  std::string out;
  out.reserve(text.size() + values.size() * 8);
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    // A doubled brace is written once and its second half skipped. A brace that opens no complete
    // place is written as it is.
    bool twice = i + 1 < text.size() && text[i + 1] == c;
    auto end = c == '{' && !twice ? text.find('}', i) : text.npos;
    if ((c == '{' || c == '}') && twice) ++i;
    if (end == text.npos) {
      out += c;
      continue;
    }
    auto place = text.substr(i + 1, end - i - 1);
    auto colon = std::min(place.find(':'), place.size());
    // A comma after the colon belongs to the format, as in {0:#,##0}. In {1,6:N2} the index is 1,
    // the width 6 and the format N2.
    auto comma = std::min(place.find(','), colon);
    size_t index = 0;
    int width = 0;
    auto [read, error] = std::from_chars(place.data(), place.data() + comma, index);
    if (comma < colon) std::from_chars(place.data() + comma + 1, place.data() + colon, width);
    if (error != std::errc() || read != place.data() + comma || index >= values.size()) {
      // Only the brace is written; the loop then copies the rest of the place like other text.
      out += c;
      continue;
    }
    auto value = values[index].Text(colon < place.size() ? place.substr(colon + 1) : std::string_view());
    // The limit keeps a text with a huge width from filling the memory. A positive width puts the
    // blanks before the value, a negative one after it.
    size_t wanted = std::min(std::abs(width), 200), blanks = wanted > value.size() ? wanted - value.size() : 0;
    if (width > 0) out.append(blanks, ' ');
    out += value;
    if (width < 0) out.append(blanks, ' ');
    // Goes on behind the place, so braces inside a value are not read as places.
    i = end;
  }
  return out;
}
}  // namespace MUtils
