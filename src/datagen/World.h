// The sources of generated tables: the lists of invented people, clubs and equipment in data/source/, random
// numbers, and all other tables of the game.
#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::datagen {

using namespace sides;

// A footballer that players can collect. He has a card for each of his qualities.
struct Person {
  std::string key;  // surname, and the start of his card ids
  std::string given;
  std::string nation;                  // a key of `Nation`
  std::vector<std::string> positions;  // codes such as "FC", best first
  std::vector<int> qualities;          // best first
  std::string cardId(int quality) const { return key + std::to_string(quality); }
  bool keeps() const { return positions.front() == "GK"; }
};

inline constexpr int facesPerCountry = 30;  // shared by the footballers of computer clubs

// A computer club. The ids of its footballers are `key` and two digits, from 01 to 16.
struct Club {
  std::string key, name, country;  // the country is a code such as "POR"
  std::string first, second;       // colours, "#rrggbb"
};

// A kind of equipment exists in all seven qualities. An id is the digit of the quality followed by `kind`.
struct EquipmentKind {
  std::string kind;  // the digit of the type and two more digits
  std::string name;
  std::string note;
};

class World {
 public:
  explicit World(std::filesystem::path data);

  std::vector<Person> people;
  std::vector<Club> clubs;
  std::vector<EquipmentKind> equipment;

  const Person& person(std::string_view key) const;  // throws if nobody has this key

  Value list(const std::string& name);  // data/source/<name>.json, with data for a single generator

  // Returns a table that this program generates, or else a table from data/.
  Value table(const std::string& name);

  std::string surname(Rng& rng, std::string_view nation) const;  // an invented surname that fits the nation
  std::string givenName(Rng& rng, std::string_view nation) const;

 private:
  struct Sound {
    std::vector<std::string> nations, starts, ends, given;
  };
  std::filesystem::path data_;
  StaticTables handwrittenTables_, sourceLists_;
  Value generatedTables_ = Value::record();
  std::vector<Sound> nameParts_;

  const Sound& namePartsOf(std::string_view nation) const;
};

using Rows = std::map<std::string, Value>;  // sorted by key
Value tableFromRows(const Rows& rows);

std::vector<std::string> words(const Value& text);             // separated by blanks
std::string twoDigits(int number);                             // 7 -> "07"
std::array<double, 3> colorChannels(std::string_view rrggbb);  // "#ff8000" -> 1, 0.502 and 0
std::string rgbaText(std::string_view rrggbb);                 // "#ff8000" -> "1.000,0.502,0.000,1.000"

template <class T>
void shuffle(Rng& rng, std::vector<T>& items) {
  for (size_t left = items.size(); left > 1; --left)
    std::swap(items[left - 1], items[static_cast<size_t>(rng.integer(0, static_cast<int>(left) - 1))]);
}

}  // namespace club::datagen
