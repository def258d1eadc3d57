// Converts numbers to text and back, regardless of the locale.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace club {

// 2^53: larger doubles can't represent every integer
inline constexpr double maxExactInteger = 9007199254740992;

// Rounds fractions to 14 significant digits, so 0.1 + 0.2 prints as 0.3.
std::string formatNumber(double number);
std::string formatWithCommas(double number);  // 1,234,567.8

std::optional<double> parseNumber(std::string_view text);

// Both functions correct imprecise sums first, so that 2.9999999 becomes 3.
double roundedDown(double number);
double rounded(double number);  // rounds halves up

}  // namespace club
