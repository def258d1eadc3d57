// The game's static tables: cards, items, kits, stages and everything else that ships with the client.
//
// A table is one file data/<Name>.json: a record of rows by key, or a list. It is loaded on first use, and
// all readers share it. Keys are strings, even if they consist of digits; `row` also accepts a number.
//
//   tables["Card"]["Welgarth1"]["name"].text();
//   tables.row("CardLevel", 7)["cumCardExp"].num();
//
// A row can define numbered members in short form, under `series`:
//
//   "series": {"power": {"factor": 125, "offset": 10}}      power1 to power100, each 125 x (level + 10)
//   "series": {"power": {"values": [330, 660, 1000]}}       power1 to power3; higher levels repeat power3
//
// "text": true in such a rule turns the number into a string. Rules can also be inside lists and records.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "libs/Value.h"

namespace club {

inline constexpr int seriesLength = 100;

struct TableError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class StaticTables {
 public:
  // Tables in data/distribute/<edition> replace the normal tables of the same name.
  explicit StaticTables(std::filesystem::path data, std::vector<std::string> editions = {});

  Value operator[](std::string_view name);
  Value row(std::string_view name, const Value& key);

  // At login, the client sends the highest ids of six tables. The server returns new or corrected rows, which
  // last until `reload`.
  Value highestRowIds();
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
