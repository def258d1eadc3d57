#include "datagen/World.h"

#include <algorithm>
#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "datagen/Generated.h"

namespace club::datagen {

World::World(std::filesystem::path data)
    : dataFolder_(data), handwrittenTables_(data), sourceLists_(data / "source") {
  for (const Value& row : list("People").items()) {
    CollectibleFootballer footballer{row["key"].text(), row["given"].text(), row["nation"].text(), {}, {}};
    for (const Value& code : row["positions"].items()) footballer.positions.push_back(code.text());
    for (const Value& quality : row["qualities"].items()) footballer.qualities.push_back(quality.toint());
    people.push_back(std::move(footballer));
  }
  for (const Value& row : list("Clubs").items())
    clubs.push_back({row["key"].text(), row["name"].text(), row["country"].text(), row["colours"][0].text(),
                     row["colours"][1].text()});
  for (const Value& row : list("EquipmentKinds").items())
    equipment.push_back({row["kind"].text(), row["name"].text(), row["note"].text()});
  for (const auto& [area, row] : list("Names").entries())
    nameParts_.push_back(
        {words(row["nations"]), words(row["starts"]), words(row["ends"]), words(row["given"])});
}

const CollectibleFootballer& World::footballer(std::string_view key) const {
  const auto found = std::ranges::find(people, key, &CollectibleFootballer::key);
  if (found == people.end()) throw std::out_of_range("nobody is called " + std::string(key));
  return *found;
}

Value World::list(const std::string& name) { return sourceLists_[name]; }

Value World::table(const std::string& name) {
  if (const Value existing = generatedTables_[name]; !existing.isAbsent()) {
    if (!existing.isList() && !existing.isRecord()) throw std::logic_error("table " + name + " needs itself");
    return existing;
  }
  const auto& all = allTableGenerators();
  const auto generator =
      std::ranges::find_if(all, [&](const TableGenerator& table) { return name == table.name; });
  if (generator == all.end()) return handwrittenTables_[name];
  generatedTables_.set(name, "being made");
  const Value table = makeTable(*generator, *this, dataFolder_);
  generatedTables_.set(name, table);
  return table;
}

const World::NameParts& World::namePartsOf(std::string_view nation) const {
  for (const NameParts& parts : nameParts_)
    if (std::ranges::find(parts.nations, nation) != parts.nations.end()) return parts;
  throw std::out_of_range("no names for " + std::string(nation));
}

std::string World::randomSurname(Rng& rng, std::string_view nation) const {
  const NameParts& parts = namePartsOf(nation);
  const std::string& start = pick(rng, parts.surnameStarts);
  return start + pick(rng, parts.surnameEnds);
}

std::string World::randomGivenName(Rng& rng, std::string_view nation) const {
  return pick(rng, namePartsOf(nation).givenNames);
}

Value tableFromRows(const Rows& rows) {
  const Value table = Value::record();
  for (const auto& [key, row] : rows) table.set(key, row);
  return table;
}

std::vector<std::string> words(const Value& text) {
  std::istringstream in(text.text());
  std::vector<std::string> all;
  for (std::string word; in >> word;) all.push_back(word);
  return all;
}

std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::array<double, 3> colorChannels(std::string_view hexColor) {
  const auto channel = [&](size_t start) {
    return std::stoi(std::string(hexColor.substr(start, 2)), nullptr, 16) / 255.0;
  };
  return {channel(1), channel(3), channel(5)};
}

std::string rgbaText(std::string_view hexColor) {
  const auto [red, green, blue] = colorChannels(hexColor);
  char text[32];
  std::snprintf(text, sizeof text, "%.3f,%.3f,%.3f,1.000", red, green, blue);
  return text;
}

}  // namespace club::datagen
