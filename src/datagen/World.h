// The source data of the generated tables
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

using sides::pick;
using sides::Rng;

struct CollectibleFootballer {
  std::string key;  // the surname; the footballer's card ids begin with it
  std::string givenName;
  std::string nation;
  std::vector<std::string> positions;  // codes such as "FC", best first
  std::vector<int> qualities;          // of the cards, best first
  std::string cardId(int quality) const { return key + std::to_string(quality); }
  bool isGoalkeeper() const { return positions.front() == "GK"; }
};

inline constexpr int looksPerCountry = 30;

// A computer-controlled club. Its footballers' ids are `key` followed by 01 to 16.
struct Club {
  std::string key, name, country;
  std::string firstColor, secondColor;  // as "#rrggbb"
};

// A kind of equipment, available in seven qualities. Its ids consist of the quality and `kind`: "3104" is
// kind "104" in quality 3.
struct EquipmentKind {
  std::string kind;
  std::string name;
  std::string note;
};

class World {
 public:
  explicit World(std::filesystem::path data);

  std::vector<CollectibleFootballer> people;
  std::vector<Club> clubs;
  std::vector<EquipmentKind> equipment;

  const CollectibleFootballer& footballer(std::string_view key) const;

  Value list(const std::string& name);  // reads data/source/<name>.json

  Value table(const std::string& name);

  std::string randomSurname(Rng& rng, std::string_view nation) const;
  std::string randomGivenName(Rng& rng, std::string_view nation) const;

 private:
  struct NameParts {
    std::vector<std::string> nations, surnameStarts, surnameEnds, givenNames;
  };
  std::filesystem::path dataFolder_;
  StaticTables handwrittenTables_, sourceLists_;
  Value generatedTables_ = Value::record();
  std::vector<NameParts> nameParts_;

  const NameParts& namePartsOf(std::string_view nation) const;
};

using Rows = std::map<std::string, Value>;
Value tableFromRows(const Rows& rows);

std::vector<std::string> words(const Value& text);
std::string twoDigits(int number);
std::array<double, 3> colorChannels(std::string_view hexColor);  // 1, 0.502 and 0 for "#ff8000"
std::string rgbaText(std::string_view hexColor);                 // "1.000,0.502,0.000,1.000" for "#ff8000"

template <class T>
void shuffle(Rng& rng, std::vector<T>& items) {
  for (size_t count = items.size(); count > 1; --count)
    std::swap(items[count - 1], items[static_cast<size_t>(rng.integer(0, static_cast<int>(count) - 1))]);
}

}  // namespace club::datagen
