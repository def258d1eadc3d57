// What generated tables are made from: the lists of invented people, clubs and equipment in data/source/,
// chance, and every other table of the game.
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

using namespace sides;  // for whom most of the tables are made

// A player whom users collect, on one card for each of his qualities.
struct Person {
  std::string key;  // surname, and first part of his card ids
  std::string given;
  std::string nation;                  // a key of `Nation`
  std::vector<std::string> positions;  // codes such as "FC", best first
  std::vector<int> qualities;          // best first
  std::string cardId(int quality) const { return key + std::to_string(quality); }
  bool keeps() const { return positions.front() == "GK"; }
};

inline constexpr int looksPerCountry = 30;  // that the players of computer clubs share

// A computer club. Its players are `key` and two digits, from 01 to 16.
struct Club {
  std::string key, name, country;  // the country is a code such as "POR"
  std::string first, second;       // colours, "#rrggbb"
};

// A kind of equipment exists in all seven qualities; its ids are the quality digit and `kind`.
struct EquipmentKind {
  std::string kind;  // the digit of its type and two more
  std::string name;
  std::string note;
};

class World {
 public:
  explicit World(std::filesystem::path data);

  std::vector<Person> people;
  std::vector<Club> clubs;
  std::vector<EquipmentKind> equipment;

  const Person& person(std::string_view key) const;  // throws for a key that nobody has

  Value list(const std::string& name);  // data/source/<name>.json, for a generator's own lists

  // Any table: generated, if this program makes it, else as it lies in data/.
  Value table(const std::string& name);

  std::string surname(Rng& rng, std::string_view nation) const;  // invented, as players of that nation sound
  std::string givenName(Rng& rng, std::string_view nation) const;

 private:
  struct Sound {
    std::vector<std::string> nations, starts, ends, given;
  };
  std::filesystem::path data_;
  StaticTables writtenTables_, sourceLists_;
  Value generatedTables_ = Value::record();
  std::vector<Sound> sounds_;

  const Sound& soundsOf(std::string_view nation) const;
};

using Rows = std::map<std::string, Value>;  // by the key, which sorts them
Value tableOf(const Rows& rows);

std::vector<std::string> words(const Value& text);          // parted by blanks
std::string twoDigits(int number);                          // 7 -> "07"
std::array<double, 3> channelsOf(std::string_view rrggbb);  // "#ff8000" -> 1, 0.502 and 0
std::string colourText(std::string_view rrggbb);            // "#ff8000" -> "1.000,0.502,0.000,1.000"

template <class T>
void shuffle(Rng& rng, std::vector<T>& items) {
  for (size_t left = items.size(); left > 1; --left)
    std::swap(items[left - 1], items[static_cast<size_t>(rng.integer(0, static_cast<int>(left) - 1))]);
}

}  // namespace club::datagen
