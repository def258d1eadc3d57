#include "libs/Debug.h"

#include <algorithm>
#include <cstdio>
#include <tuple>
#include <unordered_map>
#include <unordered_set>
#include <utility>

#include "libs/Text.h"

namespace club {
namespace {

// The log masks values whose names end in one of these words, such as "UserToken" or "access_token".
constexpr std::string_view secretNames[] = {
    "password",  "passwd",     "pwd",   "confirm", "token", "secret", "openkey", "loginkey",
    "login_key", "sessionkey", "uinfo", "morvid",  "udid",  "mac",    "imei",    "email"};
constexpr size_t maxNameLength = std::ranges::max(secretNames, {}, &std::string_view::size).size();
constexpr std::string_view mask = "***";

std::string plainText(const Value& value) {
  if (value.isAbsent()) return "nil";
  if (value.isList() || value.isRecord()) return "table";
  return value.kind() == Value::Kind::Object ? "object" : value.text();
}

}  // namespace

bool isSecret(std::string_view name) {
  const std::string lower = toLowerCase(name);
  return std::ranges::any_of(secretNames, [&](std::string_view ending) { return lower.ends_with(ending); });
}

namespace {

size_t backslashesBefore(std::string_view text, size_t position) {
  return position - (text.substr(0, position).find_last_not_of('\\') + 1);
}

std::pair<size_t, size_t> valueAfter(std::string_view text, size_t sign) {
  constexpr std::string_view ends = "\"'\\&,;}\r\n\t ";
  const size_t start = std::min(text.find_first_not_of(" \\", sign + 1), text.size());
  const char first = start < text.size() ? text[start] : ' ';
  if (first == '{' || first == '[')
    // A list or record may lack its closing bracket, so the rest of the text is masked.
    return {start, text.size()};
  if (first != '"' && first != '\'') return {start, std::min(text.find_first_of(ends, start), text.size())};

  // The value's opening quote may be escaped, as in {\"pwd\":\"x\"}. The value ends at the next quote that is
  // escaped in the same way. Each backslash of the value itself takes 2 * `escapes` + 2 backslashes.
  const size_t escapes = backslashesBefore(text, start);
  for (size_t end = start; (end = text.find(first, end + 1)) != text.npos;)
    if (const size_t escapesAtEnd = backslashesBefore(text, end); escapesAtEnd % (2 * escapes + 2) == escapes)
      return {start + 1, end - escapes};
  return {start + 1, text.size()};
}

}  // namespace

std::string maskSecrets(std::string_view text) {
  constexpr std::string_view padding = " \"'\\]";
  std::string result;
  size_t copiedUntil = 0;
  for (size_t sign = 0; (sign = text.find_first_of("=:", sign)) != text.npos; ++sign) {
    const size_t nameEnd = text.find_last_not_of(padding, sign - (sign > 0)) + 1;
    const size_t nameStart = nameEnd - std::min(nameEnd, maxNameLength);
    if (!isSecret(text.substr(nameStart, nameEnd - nameStart))) continue;
    const auto [value, end] = valueAfter(text, sign);
    if (value == end) continue;
    result.append(text.substr(copiedUntil, value - copiedUntil)).append(mask);
    copiedUntil = end;
    sign = end - 1;
  }
  return result.append(text.substr(copiedUntil));
}

namespace {

// Replaces control characters, so that text from servers and players can't control the terminal.
std::string withoutControlCharacters(std::string_view line) {
  std::string clean;
  clean.reserve(line.size());
  for (size_t index = 0; index < line.size();) {
    const std::string_view character = characterAt(line, index);
    index += character.size();
    clean += character == "\t" || isVisibleCharacter(character) ? character : "?";
  }
  return clean;
}

}  // namespace

void print(std::string_view line) { std::puts(withoutControlCharacters(maskSecrets(line)).c_str()); }

namespace {
thread_local ErrorCollector* newestCollector = nullptr;
}

ErrorCollector::ErrorCollector() : previous_(std::exchange(newestCollector, this)) {}
ErrorCollector::~ErrorCollector() { newestCollector = previous_; }

void printError(std::string_view line) {
  const std::string text = withoutControlCharacters(maskSecrets(line));
  if (newestCollector) newestCollector->errors.push_back(text);
  std::fflush(stdout);
  std::fprintf(stderr, "%s\n", text.c_str());
}

void echo(const std::vector<Value>& values) {
  std::vector<std::string> texts;
  bool isSecretValue = false;
  for (const Value& value : values) {
    texts.push_back(isSecretValue ? std::string(mask) : plainText(value));
    isSecretValue = isSecret(value.view());
  }
  print(join(texts, "\t"));
}

void echoInfo(std::string_view text) { print("[INFO] " + std::string(text)); }
void echoError(std::string_view text) { printError("[ERR] " + std::string(text)); }

void logException(std::string_view where, const std::exception_ptr& error) {
  std::string message = "unknown error";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& exception) {
    message = exception.what();
  } catch (...) {
  }
  echoError(std::string(where) + ": " + message);
}

namespace {

class Dump {
 public:
  explicit Dump(std::vector<std::string>& lines) : lines_(lines) {}

  void item(const Value& value, std::string_view name, size_t level, bool hasName, bool isSecretValue) {
    const std::string indent(4 * (level - 1), ' ');
    const std::string prefix = indent + (hasName ? std::string(name) + " = " : "");
    const std::string_view suffix = level > 1 ? "," : "";
    if (isSecretValue) return line(prefix, text(mask), suffix);
    if (!value.isList() && !value.isRecord()) return line(prefix, text(value), suffix);
    if (const auto found = lineNumbers_.find(value.identity()); found != lineNumbers_.end()) {
      markRepeated(found->second);
      return line(prefix, "'*" + std::to_string(found->second) + "*'", suffix);
    }
    line(prefix, "{", "");
    lineNumbers_[value.identity()] = lines_.size();
    entries(value, level + 1);
    line(indent, "}", suffix);
  }

 private:
  std::vector<std::string>& lines_;
  std::unordered_map<const void*, size_t> lineNumbers_;
  std::unordered_set<size_t> marked_;

  void line(std::string_view prefix, std::string_view middle, std::string_view suffix) {
    lines_.push_back(std::string(prefix).append(middle).append(suffix));
  }

  void markRepeated(size_t lineNumber) {
    if (marked_.insert(lineNumber).second)
      lines_[lineNumber - 1] += " --*" + std::to_string(lineNumber) + '*';
  }

  void entries(const Value& value, size_t level) {
    for (const Value& each : value.items()) item(each, {}, level, false, false);
    std::vector<Value::Entry> sorted;
    for (auto entry : value.entries()) sorted.push_back(std::move(entry));
    std::ranges::sort(sorted, {}, [](const auto& entry) {
      return std::tuple(entry.key.isText(), entry.key.isText() ? 0 : entry.key.num(), entry.key.text());
    });
    double nextIndex = 1;
    const bool isSequence =
        std::ranges::all_of(sorted, [&](const auto& entry) { return entry.key == nextIndex++; });
    for (const auto& [key, each] : sorted) item(each, keyText(key), level, !isSequence, isSecret(key.text()));
  }

  static std::string keyText(const Value& key) {
    const std::string name = key.text();
    if (key.isNumber()) return '[' + name + ']';
    const bool isPlain = !name.empty() && (isLetter(name[0]) || name[0] == '_');
    return isPlain ? name : "[\"" + name + "\"]";
  }

  static std::string text(const Value& value) {
    if (value.isNumber() || value.kind() == Value::Kind::Flag) return value.text();
    if (!value.isText()) return '\'' + plainText(value) + '\'';
    std::string quoted = "\"";
    for (const char c : value.text()) {
      if (c == '"' || c == '\\') quoted += '\\';
      quoted += c;
    }
    return quoted + '"';
  }
};

}  // namespace

std::vector<std::string> vardump(const Value& value, std::string_view name) {
  std::vector<std::string> lines;
  Dump(lines).item(value, name, 1, true, isSecret(name));
  return lines;
}

std::string dumpq(const Value& value, std::string_view name) { return join(vardump(value, name), "\n"); }

std::string dump(const Value& value, std::string_view name) {
  const std::string text = dumpq(value, name);
  print(text);
  return text;
}

}  // namespace club
