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
constexpr std::string_view prefix = "packed ",
                           alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr int bitsPerCharacter = 6, bitsPerByte = 8;
constexpr size_t maxLength = 64 << 20;

// Converts units of `from` bits to units of `to` bits.
template <class Emit>
void convertBits(std::string_view units, int from, int to, Emit emit) {
  uint32_t bits = 0;
  int pendingBits = 0;
  for (const char unit : units) {
    bits = bits << from | static_cast<uint8_t>(unit);
    pendingBits += from;
    while (pendingBits >= to) {
      pendingBits -= to;
      emit(bits >> pendingBits);
      bits &= (1U << pendingBits) - 1;
    }
  }
  if (from > to && pendingBits > 0) emit(bits << (to - pendingBits));
}

void requireIntact(bool isIntact) {
  if (!isIntact) throw std::runtime_error("A packed text is broken.");
}

}  // namespace

bool isCompressed(std::string_view text) { return text.starts_with(prefix); }

std::string compressText(std::string_view text) {
  uLongf size = compressBound(text.size());
  std::string bytes(size, '\0'), compressed = std::string(prefix) + std::to_string(text.size()) + ' ';
  requireIntact(compress(reinterpret_cast<Bytef*>(bytes.data()), &size,
                         reinterpret_cast<const Bytef*>(text.data()), text.size()) == Z_OK);
  bytes.resize(size);
  convertBits(bytes, bitsPerByte, bitsPerCharacter,
              [&](uint32_t character) { compressed += alphabet[character]; });
  return compressed;
}

std::string decompressText(std::string_view text) {
  const std::vector<std::string> words = split(text, " ");
  requireIntact(isCompressed(text) && words.size() == 3);
  uLongf length = std::strtoul(words[1].c_str(), nullptr, 10);
  requireIntact(length <= maxLength);
  std::string bits, bytes, result(length, '\0');
  for (const char character : words[2]) {
    requireIntact(alphabet.find(character) != alphabet.npos);
    bits += static_cast<char>(alphabet.find(character));
  }
  convertBits(bits, bitsPerCharacter, bitsPerByte, [&](uint32_t byte) { bytes += static_cast<char>(byte); });
  requireIntact(uncompress(reinterpret_cast<Bytef*>(result.data()), &length,
                           reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()) == Z_OK &&
                length == result.size());
  return result;
}

}  // namespace club
