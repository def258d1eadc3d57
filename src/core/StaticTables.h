// The game's static tables: cards, items, kits, stages and all else that ships with the client.
//
// A table is one file data/<Name>.json, a record of rows by key text or a plain list. It loads on first use
// and is shared by all readers. Keys are texts, also where they are digits: `row` takes a number as well.
//
//   tables["Card"]["Welgarth1"]["name"].text();
//   tables.row("CardLevel", 7)["cumCardExp"].num();
//
// A long series stands short in its file, as `series` of its row, and its members are put in on loading:
//   "series": {"power": {"factor": 125, "offset": 10}}      power1 to power100, each 125 x (level + 10)
//   "series": {"power": {"values": [330, 660, 1000]}}       power1 to power3, and the last up to power100
// "text": true in such a rule writes the number as a text. Rules may stand inside lists and records.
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

// A table that ships with the client is missing or broken: there is no going on without it.
struct TableError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class StaticTables {
 public:
  // An edition's flag names a folder data/distribute/<flag>, whose tables stand in for those of the same
  // name.
  explicit StaticTables(std::filesystem::path data, std::vector<std::string> editions = {});

  Value operator[](std::string_view name);  // throws a TableError
  Value row(std::string_view name, const Value& key);

  // The server may correct and add rows of six tables at login. It is told the highest id of each, and its
  // rows hold until `reload`.
  Value highestIds();
  void patch(const Value& update);

  void reload() { tables_.clear(); }

 private:
  std::filesystem::path folder_;
  std::vector<std::string> editions_;
  std::unordered_map<std::string, Value> tables_;

  std::filesystem::path pathOf(const std::string& name) const;
};

// A table from its file's text, with all series put in.
Value readTable(std::string_view text, const std::string& name);

double highestId(const Value& table);  // the largest key that is a number, else 0

}  // namespace club
