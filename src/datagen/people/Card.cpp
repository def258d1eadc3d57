// The cards: one for each quality of a player, from the same life and playing style, so that the better card
// is the same man at a better age.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <numeric>
#include <set>

#include "datagen/people/Friends.h"
#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

constexpr std::array outfieldAttributes = {"pass", "dribble", "shoot", "intercept", "steal"};
constexpr std::array keeperAttributes = {"goalkeeping", "anticipation", "commanding", "composure",
                                         "launching"};
constexpr int attributeCount = 5;

struct Quality {
  int attributes;                  // sum of the five at level 1, give or take a tenth
  int cheapest, dearest;           // value on the transfer market
  int potential;                   // what training can add
  int pieces, universalPieces;     // that make the card
  int mysteryPrice;                // in diamonds
  double scouted;                  // share of the cards that scouts can find,
  int firstScoutLevel, lastLevel;  // and the level of the scout building that it takes
};
constexpr Quality qualities[] = {
    {},
    {12, 50000, 90000, 0, 10, 5, 0, 1, 1, 1},
    {18, 120000, 220000, 0, 20, 10, 0, 1, 1, 3},
    {27, 300000, 550000, 0, 30, 20, 0, 0.8, 2, 5},
    {40, 750000, 1300000, 250, 50, 50, 400, 0.6, 4, 8},
    {60, 1800000, 3000000, 900, 80, 150, 1800, 0.35, 7, 10},
    {85, 4200000, 6000000, 1900, 120, 400, 8000, 0.12, 9, 10},
    {115, 8000000, 10000000, 4000, 200, 1000, 0, 0, 0, 0},
};
constexpr int priceStep = 10000;
constexpr int mostSkills = 6;
constexpr double plusShare = 0.35;  // of the cards between a player's best and his youngest

// `nation` of cards is for people to read; where it differs from the key.
const std::map<std::string, std::string> nationNames = {
    {"CotedIvoire", "Ivory Coast"}, {"SouthKorea", "South Korea"}, {"NorthernIreland", "Northern Ireland"},
    {"CostaRica", "Costa Rica"},    {"CongoDR", "DR Congo"},       {"Czech", "Czech Republic"},
    {"Bosnia", "Bosnia"},
};

const std::map<std::string, std::vector<int>> shirtNumbers = {
    {"GK", {1, 1, 12, 13, 23, 31}}, {"DR", {2, 2, 22, 12, 32}},  {"DL", {3, 3, 13, 23, 33}},
    {"DC", {4, 5, 6, 15, 24, 44}},  {"DMC", {6, 4, 16, 8, 26}},  {"MC", {8, 8, 6, 18, 14, 28}},
    {"ML", {11, 17, 7, 27}},        {"MR", {7, 17, 11, 37}},     {"AMC", {10, 10, 20, 21, 8}},
    {"FL", {11, 7, 17, 77, 21}},    {"FR", {7, 11, 17, 71, 27}}, {"FC", {9, 9, 10, 19, 29, 99}},
};

const char* lineOf(const std::string& position) {
  if (position == "GK") return "GK";
  if (position.front() == 'F') return "FW";
  return position == "DL" || position == "DC" || position == "DR" ? "DF" : "MF";
}

std::string linesOf(const std::vector<std::string>& positions) {
  std::string lines;
  for (const std::string& position : positions)
    if (lines.find(lineOf(position)) == lines.npos)
      lines += (lines.empty() ? "" : "#") + std::string(lineOf(position));
  return lines;
}

template <class T>
void shuffle(Rng& rng, std::vector<T>& items) {
  for (size_t left = items.size(); left > 1; --left)
    std::swap(items[left - 1], items[static_cast<size_t>(rng.integer(0, static_cast<int>(left) - 1))]);
}

std::vector<std::string> textsOf(const Value& list) {
  std::vector<std::string> texts;
  for (const Value& item : list.items()) texts.push_back(item.text());
  return texts;
}

Value listOf(const std::vector<std::string>& texts) {
  Value list = Value::list();
  for (const std::string& text : texts) list.push(text);
  return list;
}

// Shares out a sum in whole numbers, none below 1.
std::array<int, attributeCount> spread(int sum, const std::array<double, attributeCount>& shares) {
  const double all = std::accumulate(shares.begin(), shares.end(), 0.0);
  std::array<int, attributeCount> parts;
  std::array<double, attributeCount> rest;
  for (int i = 0; i < attributeCount; ++i) {
    const double exact = 1 + (sum - attributeCount) * shares[i] / all;
    parts[i] = static_cast<int>(exact);
    rest[i] = exact - parts[i];
  }
  for (int left = sum - std::accumulate(parts.begin(), parts.end(), 0); left > 0; --left) {
    const auto most = std::ranges::max_element(rest);
    ++parts[static_cast<size_t>(most - rest.begin())];
    *most = 0;
  }
  return parts;
}

// What all cards of a player have in common.
struct Player {
  const Person& person;
  std::array<double, attributeCount> shares{};
  double strength = 0;  // -1 to 1: where he stands among the cards of a quality
  bool hasFriends = false;
  std::vector<std::string> skills{}, numbers{};
  Value grid{}, birthday{};
  std::string growth{}, foot{}, profile{};
};

// Slots for his four strongest attributes; ids 1 to 4 and 5 are the outfield set, 6 to 10 the goalkeeper's.
Value gridOf(const std::array<double, attributeCount>& shares, bool keeps) {
  constexpr const char* outfield[] = {"1", "2", "3", "5", "4"};
  std::array<int, attributeCount> order = {0, 1, 2, 3, 4};
  std::ranges::sort(order, std::greater{}, [&](int attribute) { return shares[attribute]; });
  Value grid = Value::list();
  for (int slot = 0; slot < 4; ++slot)
    grid.push(keeps ? std::to_string(6 + order[slot]) : std::string(outfield[order[slot]]));
  return grid;
}

std::vector<std::string> skillsOf(const Value& style, Rng& rng) {
  std::vector<std::string> skills = textsOf(style["signature"]), more = textsOf(style["more"]);
  shuffle(rng, more);
  skills.insert(skills.end(), more.begin(), more.end());
  return skills;
}

std::vector<std::string> numbersOf(const Person& person, Rng& rng) {
  std::vector<int> wanted = shirtNumbers.at(person.positions.front());
  shuffle(rng, wanted);
  std::vector<std::string> numbers;
  for (const int number : wanted)
    if (const std::string text = std::to_string(number); std::ranges::find(numbers, text) == numbers.end())
      numbers.push_back(text);
  numbers.resize(3);
  return numbers;
}

std::string footOf(const Person& person, const Value& life, Rng& rng) {
  if (life.has("foot")) return life["foot"].text();
  const char side = person.positions.front().back();
  return rng.coin(side == 'L' ? 0.85 : side == 'R' ? 0.04 : 0.22) ? "L" : "R";
}

Player playerOf(const Person& person, const Value& life, const Value& style, bool hasFriends, Rng& rng) {
  Player player{.person = person, .hasFriends = hasFriends};
  for (int i = 0; i < attributeCount; ++i) player.shares[i] = style["shares"][i].num() * rng.real(0.88, 1.12);
  player.strength = rng.real(-1, 1);
  player.skills = skillsOf(style, rng);
  player.numbers = numbersOf(person, rng);
  player.grid = gridOf(player.shares, person.keeps());
  const int year = rng.integer(1983, 1997), month = rng.integer(1, 12), day = rng.integer(1, 28);
  player.birthday = Value::list(
      {life.has("born") ? life["born"].text() : std::to_string(year), twoDigits(month), twoDigits(day)});
  // Forwards and creators grow in attack, all others in defence.
  const auto& [pass, dribble, shoot, intercept, steal] = player.shares;
  player.growth = !person.keeps() && dribble + shoot > intercept + steal ? "A" : "D";
  player.foot = footOf(person, life, rng);
  player.profile = life["profile"].text();
  return player;
}

// Equipment of each kind, as lists by the digit of its type.
using Kinds = std::map<char, std::vector<std::string>>;

Kinds kindsFor(World& world, int stage) {
  Kinds kinds;
  if (stage < 7) {
    for (const EquipmentKind& equipment : world.equipment)
      kinds[equipment.kind.front()].push_back(equipment.kind);
    return kinds;
  }
  // The best equipment comes from guild challenges only.
  for (const auto& [id, challenge] : world.table("GuildChallengeBase").entries())
    for (const Value& kind : challenge["eqsBase"].items()) kinds[kind.text().front()].push_back(kind.text());
  return kinds;
}

// What he wears before each upgrade: something to put on, to eat and to run in, and gear or a badge.
Value equipmentPlan(const std::vector<Kinds>& kinds, int stages, Rng& rng) {
  Value plan = Value::record();
  for (int stage = 1; stage <= stages; ++stage) {
    const Kinds& all = kinds[static_cast<size_t>(stage)];
    Value worn = Value::list();
    for (int slot = 0; slot < 4; ++slot) {
      const char type = slot < 3                             ? static_cast<char>('1' + slot)
                        : all.contains('4') && rng.coin(0.4) ? '4'
                                                             : '5';
      worn.push({{"eid", std::to_string(stage) + pick(rng, all.at(type))}, {"slot", slot}});
    }
    plan.set(std::to_string(stage), worn);
  }
  return plan;
}

Value skillList(const Player& player, int quality, const std::string& id) {
  const bool chemistry = player.hasFriends && quality >= lowestChemistryQuality;
  const int own = std::min(quality, mostSkills) - (chemistry ? 1 : 0);
  Value skills = listOf({player.skills.begin(), player.skills.begin() + own});
  if (chemistry) skills.push(chemistrySkillId(id));
  return skills;
}

// A plus card is a season to remember: a little stronger than his others, and never drawn.
bool isPlus(const Person& person, int quality, Rng& rng) {
  const bool between = quality < person.qualities.front() && quality > person.qualities.back();
  return rng.coin(plusShare) && between && (quality == 5 || quality == 6);
}

Value cardRow(const Player& player, int quality, const Value& model, const std::vector<Kinds>& kinds,
              Rng& rng) {
  const Person& person = player.person;
  const Quality& level = qualities[quality];
  const std::string id = person.cardId(quality);
  const auto nationName = nationNames.find(person.nation);
  const bool plus = isPlus(person, quality, rng);
  const bool legend = quality == 7 && person.qualities.size() == 1;
  const bool special = plus || legend;

  Value row = {{"ID", id},
               {"baseID", person.key},
               {"name", person.given + " " + person.key},
               {"name2", person.key},
               {"nation", nationName == nationNames.end() ? person.nation : nationName->second},
               {"nationIcon", person.nation},
               {"quality", quality},
               {"qualitySpecial", plus ? 1 : 0},
               {"mainPosition", linesOf(person.positions)},
               {"position", listOf(person.positions)},
               {"foot", player.foot},
               {"height", model["height"]},
               {"birthday", player.birthday},
               {"profile", player.profile},
               {"pictureID", id},
               {"modelID", "M" + person.key}};

  const double strength = plus ? 1 : player.strength;
  const auto values =
      spread(static_cast<int>(std::lround(level.attributes * (1 + 0.1 * strength))), player.shares);
  for (int i = 0; i < attributeCount; ++i) row.set(outfieldAttributes[i], person.keeps() ? 1 : values[i]);
  for (int i = 0; i < attributeCount; ++i) row.set(keeperAttributes[i], person.keeps() ? values[i] : 1);

  const double price = level.cheapest + (level.dearest - level.cheapest) * (strength + 1) / 2;
  const bool scouted = rng.coin(level.scouted) && !special;
  const int scoutLevel = rng.integer(level.firstScoutLevel, level.lastLevel);
  row.set("grouthType", player.growth);
  row.set("skill", skillList(player, quality, id));
  row.set("grid", player.grid);
  row.set("equipBase", equipmentPlan(kinds, quality, rng));
  row.set("price", std::lround(price / priceStep) * priceStep);
  row.set("potential", level.potential);
  row.set("cardPiece", level.pieces);
  row.set("generalPiece", level.universalPieces);
  row.set("mysteryPrice", level.mysteryPrice);
  row.set("packageWeight", special ? 0 : 100);
  row.set("transferCondition", special ? "condition" : scouted ? std::to_string(scoutLevel) : "none");
  row.set("transferWeight", scouted ? 100 : 0);
  row.set("numberPriority", quality);
  row.set("numberPreference", listOf(player.numbers));
  row.set("valid", 1);
  return row;
}

}  // namespace

Value makeCard(World& world, Rng& rng) {
  const Value lives = world.list("Profiles"), styles = world.list("PlayingStyles");
  const Value models = world.table("CardModel");
  std::set<const Person*> friends;
  for (const FriendGroup& group : friendGroups(world))
    friends.insert(group.people.begin(), group.people.end());
  std::vector<Kinds> kinds(1);
  for (int stage = 1; stage <= 7; ++stage) kinds.push_back(kindsFor(world, stage));

  std::map<std::string, Value> rows;
  for (const Person& person : world.people) {
    const Value life = lives[person.key];
    const Player player =
        playerOf(person, life, styles[life["style"].text()], friends.contains(&person), rng);
    for (const int quality : person.qualities)
      rows[person.cardId(quality)] = cardRow(player, quality, models["M" + person.key], kinds, rng);
  }
  Value table = Value::record();
  for (const auto& [id, row] : rows) table.set(id, row);
  return table;
}

}  // namespace club::datagen
