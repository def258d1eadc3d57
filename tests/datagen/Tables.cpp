#include "datagen/Tables.h"

#include <filesystem>

namespace club::datagen {
namespace {

void follow(const Value& value, std::string_view path, const std::string& place, const Visit& visitor) {
  if (path.empty()) return visitor(place, value);
  const size_t dot = path.find('.');
  const std::string step(path.substr(0, dot));
  const std::string_view rest = dot == path.npos ? "" : path.substr(dot + 1);
  const auto onwards = [&](const std::string& name, const Value& next) {
    follow(next, rest, place.empty() ? name : place + (place.find(' ') == place.npos ? ' ' : '.') + name,
           visitor);
  };
  if (step == "*") {
    for (size_t i = 0; i < value.items().size(); ++i) onwards(std::to_string(i), value[i]);
    for (const auto& [key, member] : value.entries()) onwards(key.text(), member);
  } else if (step == "@") {
    for (const auto& [key, member] : value.entries()) follow(key, rest, place, visitor);
  } else if (step == "=") {
    follow(value.text().substr(0, value.text().find('=')), rest, place, visitor);
  } else if (step == "#") {
    const std::string text = value.text();
    for (size_t from = 0; from < text.size();) {
      const size_t to = std::min(text.find('#', from), text.size());
      follow(text.substr(from, to - from), rest, place, visitor);
      from = to + 1;
    }
  } else if (const Value next = value.isList() ? value[std::stoul(step)] : value[step]; !next.isAbsent()) {
    onwards(step, next);
  }
}

}  // namespace

StaticTables& tables() {
  static StaticTables all(PROJECT_DIR "/data");
  return all;
}

bool shipped(std::string_view table) {
  return std::filesystem::exists(std::string(PROJECT_DIR "/data/") + std::string(table) + ".json");
}

void visit(std::string_view table, std::string_view path, const Visit& visitor) {
  const Value all = tables()[table];
  if (path == "@") return follow(all, path, "", visitor);
  follow(all, path.empty() ? "*" : "*." + std::string(path), "", visitor);
}

}  // namespace club::datagen
