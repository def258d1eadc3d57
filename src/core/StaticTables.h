// The game's tables, such as cards, items and stages. Each table is a file data/<Name>.json.
// Don't change the rows, because all readers share them.
//
//   tables["Card"]["Welgarth1"]["name"].text();
//   tables.row("CardLevel", 7)["cumCardExp"].num();
//
// In a table's file, `series` generates numbered members of a row, such as power1 to power100:
//
//   "series": {"power": {"factor": 125, "offset": 10}}      power7 is 125 x (7 + 10)
//   "series": {"power": {"values": [330, 660, 1000]}}       power3 to power100 are 1000
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "libs/Value.h"

namespace club {

inline constexpr int valuesPerSeries = 100;

struct TableError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class StaticTables {
 public:
  // Tables in data/distribute/<edition> replace the normal tables of the same name.
  explicit StaticTables(std::filesystem::path data, std::vector<std::string> editions = {});

  Value operator[](std::string_view name);
  Value row(std::string_view name, const Value& key);

  // The client sends these ids at login to get newer rows for `patch`.
  Value highestPatchableRowIds();
  void patch(const Value& update);

  void reload() { tables_.clear(); }

 private:
  std::filesystem::path folder_;
  std::vector<std::string> editions_;
  std::unordered_map<std::string, Value> tables_;

  std::filesystem::path pathOf(const std::string& name) const;
};

Value parseTable(std::string_view text, const std::string& name);

double highestId(const Value& table);

}  // namespace club
