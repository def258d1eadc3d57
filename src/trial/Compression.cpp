#include "trial/Compression.h"

#include <zlib.h>

#include <cstdint>
#include <cstdlib>
#include <stdexcept>
#include <vector>

#include "libs/Text.h"

namespace club {
namespace {

// The format is "packed", the original length, and the compressed bytes with six bits per character. JSON
// doesn't need to escape any of these characters.
constexpr std::string_view mark = "packed ",
                           signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr int ofSign = 6, ofByte = 8;  // bits
constexpr size_t longest = 64 << 20;

// Converts units of `from` bits to units of `to` bits, highest bits first. Encoding pads the last unit with
// zeros.
template <class Take>
void cut(std::string_view units, int from, int to, Take take) {
  uint32_t bits = 0;
  int pendingBits = 0;
  for (const char unit : units) {
    bits = bits << from | static_cast<uint8_t>(unit);
    for (pendingBits += from; pendingBits >= to; bits &= (1U << pendingBits) - 1)
      take(bits >> (pendingBits -= to));
  }
  if (from > to && pendingBits > 0) take(bits << (to - pendingBits));
}

void need(bool isWhole) {
  if (!isWhole) throw std::runtime_error("A packed text is broken.");
}

}  // namespace

bool isCompressed(std::string_view text) { return text.starts_with(mark); }

std::string compressText(std::string_view text) {
  uLongf size = compressBound(text.size());
  std::string bytes(size, '\0'), compressed = std::string(mark) + std::to_string(text.size()) + ' ';
  need(compress(reinterpret_cast<Bytef*>(bytes.data()), &size, reinterpret_cast<const Bytef*>(text.data()),
                text.size()) == Z_OK);
  bytes.resize(size);
  cut(bytes, ofByte, ofSign, [&](uint32_t sign) { compressed += signs[sign]; });
  return compressed;
}

std::string decompressText(std::string_view text) {
  const std::vector<std::string> words = split(text, " ");
  need(isCompressed(text) && words.size() == 3);
  uLongf length = std::strtoul(words[1].c_str(), nullptr, 10);
  need(length <= longest);
  std::string bits, bytes, all(length, '\0');
  for (const char sign : words[2]) {
    need(signs.find(sign) != signs.npos);
    bits += static_cast<char>(signs.find(sign));
  }
  cut(bits, ofSign, ofByte, [&](uint32_t byte) { bytes += static_cast<char>(byte); });
  need(uncompress(reinterpret_cast<Bytef*>(all.data()), &length, reinterpret_cast<const Bytef*>(bytes.data()),
                  bytes.size()) == Z_OK &&
       length == all.size());
  return all;
}

}  // namespace club
