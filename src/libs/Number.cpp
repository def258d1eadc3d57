#include "libs/Number.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace club {
namespace {

constexpr std::string_view blanks = " \t\n\v\f\r";

std::string_view trimmed(std::string_view text) {
  const size_t first = text.find_first_not_of(blanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

constexpr std::string_view decimal = "0123456789.", hexadecimal = "0123456789abcdefABCDEF.";

}  // namespace

std::string formatNumber(double number) {
  char buffer[32];
  const bool isWhole = std::fabs(number) <= maxExactInteger && number == std::trunc(number);
  const auto end = isWhole ? std::to_chars(buffer, std::end(buffer), static_cast<long long>(number))
                           : std::to_chars(buffer, std::end(buffer), number, std::chars_format::general, 14);
  return {buffer, end.ptr};
}

std::string formatWithCommas(double number) {
  std::string text = formatNumber(number);
  const size_t first = text.starts_with('-') ? 1 : 0;
  const size_t end = std::min(text.find_first_not_of("0123456789", first), text.size());
  for (size_t position = end; position > first + 3; position -= 3) text.insert(position - 3, ",");
  return text;
}

std::optional<double> parseNumber(std::string_view text) {
  text = trimmed(text);
  const bool isNegative = text.starts_with('-');
  if (isNegative || text.starts_with('+')) text.remove_prefix(1);
  const bool isHex = text.starts_with("0x") || text.starts_with("0X");
  if (isHex) text.remove_prefix(2);
  // The standard parser would accept "inf", "nan" and a second minus sign.
  if (text.find_first_of(isHex ? hexadecimal : decimal) != 0) return {};

  double number = 0;
  const auto format = isHex ? std::chars_format::hex : std::chars_format::general;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, format);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return isNegative ? -number : number;
}

double roundedDown(double number) { return std::floor(number + 0.000001); }
double rounded(double number) { return roundedDown(number + 0.5); }

}  // namespace club
