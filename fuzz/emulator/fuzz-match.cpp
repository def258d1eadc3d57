// Searches for records and operations that break a match, and stops at the first:
//   fuzz-match NEW_INPUTS testdata tests/emulator/finds
// Minimise a find with `-minimize_crash=1` and store it in the last folder. A test replays the files there.
#include <cstdint>
#include <random>

#include "emulator/HardUse.h"

namespace {

constexpr int frames = 300;

// Unusual values for any field
constexpr std::string_view notable[] = {"0",    "1",    "-1",   "2",   "3",    "26",     "47",    "0.5",
                                        "89.5", "120",  "1e-9", "300", "9999", "999999", "1e15",  "1e308",
                                        "null", "true", "\"\"", "[]",  "{}",   "[2, 1]", "\"7\"", "\"A01\""};

struct Span {
  std::size_t begin, length;
};

// Returns the position of a random value without nested values.
Span anyValue(const std::string& text, std::mt19937& random) {
  constexpr std::string_view before = ":[,", after = ",]}";
  const std::size_t from = text.find_first_of(before, random() % text.size());
  if (from == std::string::npos) return {0, 0};
  const std::size_t end = text.find_first_of(after, from + 1);
  return {from + 1, (end == std::string::npos ? text.size() : end) - from - 1};
}

}  // namespace

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

// Random changes of bytes mostly give invalid JSON. So this function usually replaces one value with another.
extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  std::mt19937 random(seed);
  if (size == 0 || random() % 8 == 0) return LLVMFuzzerMutate(data, size, maxSize);
  std::string text(data, data + size);
  for (auto changes = random() % 4 + 1; changes > 0; --changes) {
    const Span source = anyValue(text, random), target = anyValue(text, random);
    const std::string value = random() % 2 ? std::string(notable[random() % std::size(notable)])
                                           : text.substr(source.begin, source.length);
    text.replace(target.begin, target.length, value);
  }
  if (text.size() > maxSize) return LLVMFuzzerMutate(data, size, maxSize);
  std::copy(text.begin(), text.end(), data);
  return text.size();
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  emulator::playHard({reinterpret_cast<const char*>(data), size}, frames);
  return 0;
}
