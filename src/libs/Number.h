// Numbers as text and back, the same on every machine and in every locale.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace club {

inline constexpr double maxExactInteger = 9007199254740992;  // 2^53: beyond it a double skips whole numbers

// Whole numbers print without a decimal point, all others with up to 14 digits: 0.1 + 0.2 shows as 0.3.
std::string numberText(double number);
std::string withThousands(double number);  // 1,234,567.8

// Decimal or hexadecimal notation with white space around it; anything else is no number.
std::optional<double> parseNumber(std::string_view text);

double ceilEx(double number, double step);  // the next multiple of the step
// Its bits, the lowest first; none for 0 and below, or without an end
std::vector<bool> getMaskTable(double number);

}  // namespace club
