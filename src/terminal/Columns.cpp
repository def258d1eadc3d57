#include "terminal/Columns.h"

#include <algorithm>
#include <cstdint>
#include <span>

#include "libs/Text.h"

namespace club::terminal {
namespace {

struct Signs {
  uint32_t first, last;
};

// In the order of their numbers
constexpr Signs wide[] = {
    {0x1100, 0x115F},   {0x231A, 0x231B},   {0x2329, 0x232A},   {0x23E9, 0x23EC},   {0x23F0, 0x23F0},
    {0x23F3, 0x23F3},   {0x25FD, 0x25FE},   {0x2614, 0x2615},   {0x2648, 0x2653},   {0x267F, 0x267F},
    {0x2693, 0x2693},   {0x26A1, 0x26A1},   {0x26AA, 0x26AB},   {0x26BD, 0x26BE},   {0x26C4, 0x26C5},
    {0x26CE, 0x26CE},   {0x26D4, 0x26D4},   {0x26EA, 0x26EA},   {0x26F2, 0x26F3},   {0x26F5, 0x26F5},
    {0x26FA, 0x26FA},   {0x26FD, 0x26FD},   {0x2705, 0x2705},   {0x270A, 0x270B},   {0x2728, 0x2728},
    {0x274C, 0x274C},   {0x274E, 0x274E},   {0x2753, 0x2755},   {0x2757, 0x2757},   {0x2795, 0x2797},
    {0x27B0, 0x27B0},   {0x27BF, 0x27BF},   {0x2B1B, 0x2B1C},   {0x2B50, 0x2B50},   {0x2B55, 0x2B55},
    {0x2E80, 0x303E},   {0x3041, 0xA4CF},   {0xA960, 0xA97F},   {0xAC00, 0xD7A3},   {0xF900, 0xFAFF},
    {0xFE10, 0xFE19},   {0xFE30, 0xFE6F},   {0xFF01, 0xFF60},   {0xFFE0, 0xFFE6},   {0x16FE0, 0x1B2FF},
    {0x1F004, 0x1F004}, {0x1F0CF, 0x1F0CF}, {0x1F18E, 0x1F18E}, {0x1F191, 0x1F19A}, {0x1F1E6, 0x1F64F},
    {0x1F680, 0x1F6FF}, {0x1F7E0, 0x1F7F0}, {0x1F900, 0x1FAFF}, {0x20000, 0x3FFFD}};
constexpr Signs marks[] = {{0x300, 0x36F},    {0x483, 0x489},   {0x591, 0x5BD},   {0x610, 0x61A},
                           {0x64B, 0x65F},    {0x6D6, 0x6DC},   {0x93C, 0x93C},   {0x941, 0x948},
                           {0x94D, 0x94D},    {0xE31, 0xE31},   {0xE34, 0xE3A},   {0xE47, 0xE4E},
                           {0x1160, 0x11FF},  {0x1AB0, 0x1AFF}, {0x1DC0, 0x1DFF}, {0x20D0, 0x20FF},
                           {0x302A, 0x302D},  {0x3099, 0x309A}, {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F},
                           {0xE0100, 0xE01EF}};
constexpr uint32_t asEmoji = 0xFE0F;  // makes a wide picture of the sign before it, such as a heart

bool isAmong(std::span<const Signs> all, uint32_t sign) {
  const auto next = std::ranges::upper_bound(all, sign, {}, &Signs::first);
  return next != all.begin() && sign <= std::prev(next)->last;
}

// A sign with its marks
struct Seen {
  size_t bytes = 0, columns = 0;
};

bool isPlain(std::string_view text, size_t at) { return at >= text.size() || (text[at] & 0x80) == 0; }

Seen signAt(std::string_view text, size_t at) {
  if (isPlain(text, at) && isPlain(text, at + 1)) return {1, 1};  // nearly all are
  const std::string_view sign = characterAt(text, at);
  const uint32_t code = codePoint(sign);
  Seen seen{sign.size(), isAmong(marks, code) ? 0u : isAmong(wide, code) ? 2u : 1u};
  while (at + seen.bytes < text.size()) {
    const std::string_view mark = characterAt(text, at + seen.bytes);
    if (mark.size() == 1 || !isAmong(marks, codePoint(mark))) break;
    if (codePoint(mark) == asEmoji) seen.columns = 2;
    seen.bytes += mark.size();
  }
  return seen;
}

}  // namespace

size_t columnsOf(std::string_view text) {
  size_t columns = 0;
  for (size_t at = 0; at < text.size();) {
    const Seen sign = signAt(text, at);
    columns += sign.columns;
    at += sign.bytes;
  }
  return columns;
}

std::string_view beginningOf(std::string_view text, size_t columns) {
  size_t end = 0;
  while (end < text.size()) {
    const Seen sign = signAt(text, end);
    if (sign.columns > columns) break;
    columns -= sign.columns;
    end += sign.bytes;
  }
  return text.substr(0, end);
}

}  // namespace club::terminal
