#include "core/StaticTables.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "libs/Json.h"

namespace club {
namespace {

constexpr const char* patchableTables[] = {"Item",      "ItemContent", "Paster",
                                           "RedPacket", "Medal",       "ExchangeItem"};

std::string fileText(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw TableError("no table file " + file.string());
  std::ostringstream text;
  text << stream.rdbuf();
  return std::move(text).str();
}

// Calculates a member of a `series`. With `"text": true`, the table contains strings instead of numbers.
Value valueAtLevel(const Value& rule, int level) {
  if (rule.isList()) {
    Value items = Value::list();
    for (const Value& item : rule.items()) items.push(valueAtLevel(item, level));
    return items;
  }
  if (!rule.isRecord()) return rule;
  const Value factor = rule["factor"], values = rule["values"];
  if (factor.isAbsent() && !values.isList()) {
    Value members = Value::record();
    for (const auto& [key, value] : rule.entries()) members.set(key, valueAtLevel(value, level));
    return members;
  }
  const Value value = values.isList() ? values[std::min<size_t>(level, values.size()) - 1]
                                      : Value(factor.num() * (level + rule["offset"].num()));
  return rule["text"].isTruthy() ? Value(value.text()) : value;
}

// Many rows have the same series, so each series is calculated only once.
class SeriesReader {
 public:
  Value membersOf(const Value& series) {
    Value& members = membersBySeries_[toJson(series)];
    if (members.isAbsent()) {
      members = Value::record();
      for (const auto& [stem, rule] : series.entries())
        for (int level = 1; level <= valuesPerSeries; ++level)
          members.set(stem.text() + std::to_string(level), valueAtLevel(rule, level));
    }
    return members;
  }

 private:
  std::unordered_map<std::string, Value> membersBySeries_;
};

}  // namespace

Value parseTable(std::string_view text, const std::string& name) {
  std::string error;
  const Value table = parseJson(text, &error);
  if (!table.isRecord() && !table.isList()) throw TableError("table " + name + ": " + error);
  SeriesReader reader;
  for (const auto& [key, row] : table.entries())
    if (row.has("series")) {
      const Value series = row.take("series");
      table.set(key, Value::joinDisjointRecords(row, reader.membersOf(series)));
    }
  return table;
}

double highestId(const Value& table) {
  double highest = 0;
  for (const auto& [key, row] : table.entries()) highest = std::max(highest, key.num());
  return highest;
}

StaticTables::StaticTables(std::filesystem::path data, std::vector<std::string> editions)
    : folder_(std::move(data)), editions_(std::move(editions)) {}

std::filesystem::path StaticTables::pathOf(const std::string& name) const {
  for (const std::string& edition : editions_)
    if (auto path = folder_ / "distribute" / edition / (name + ".json"); std::filesystem::exists(path))
      return path;
  return folder_ / (name + ".json");
}

Value StaticTables::operator[](std::string_view name) {
  const std::string key(name);
  if (const auto found = tables_.find(key); found != tables_.end()) return found->second;
  return tables_[key] = parseTable(fileText(pathOf(key)), key);
}

Value StaticTables::row(std::string_view name, const Value& key) { return (*this)[name][key.text()]; }

Value StaticTables::highestPatchableRowIds() {
  Value ids = Value::record();
  for (const char* name : patchableTables) ids.set(name, highestId((*this)[name]));
  return ids;
}

void StaticTables::patch(const Value& update) {
  for (const char* name : patchableTables) {
    const Value table = (*this)[name];
    for (const auto& [key, row] : update[name].entries())
      if (row.isRecord()) table.set(key.text(), row);
  }
}

}  // namespace club
