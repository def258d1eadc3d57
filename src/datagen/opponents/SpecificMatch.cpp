// The matches and rewards of special events
#include "core/ItemList.h"
#include "datagen/opponents/Tables.h"

namespace club::datagen {
namespace {

struct Level {
  int power;
  int attenuation;  // percentage of power that footballers lose if they don't suit the event
  int energy;
  int diamonds;  // for the first win
  int money;     // for every win
  const char* item;
  int itemCount;
  int starCharms;
};
constexpr Level levels[] = {
    {1500, 20, 10, 50, 50000, "1002", 2, 1},     {6000, 30, 12, 80, 100000, "1002", 4, 1},
    {25000, 40, 14, 120, 180000, "1003", 2, 2},  {60000, 50, 16, 180, 300000, "1003", 4, 3},
    {120000, 60, 18, 250, 450000, "1004", 1, 4}, {220000, 70, 20, 400, 650000, "1004", 2, 5},
};

std::string matchId(int event, int level) { return std::to_string(event) + twoDigits(level); }
std::string firstReward(const std::string& match) { return "First" + match; }
std::string winMoney(int level) { return "Money" + std::to_string(level); }
std::string winItems(int level) { return "Items" + std::to_string(level); }
std::string winCharms(int level) { return "Charms" + std::to_string(level); }

void addPlayerRules(const Value& row, const Value& rules, const Value& positions) {
  for (int number = 1; const Value& rule : rules.items()) {
    const std::string player = "player" + std::to_string(number);
    const Value locations = Value::list();
    for (const Value& letters : rule["positions"].items())
      for (const Value& location : positions[letters]["pos"].items()) locations.push(location.text());
    row.set(player + "Location", locations);
    row.set(player + "Skill", rule["skills"].clone());
    ++number;
  }
}

}  // namespace

Value makeSpecialEventMatchTable(World& world, Rng&) {
  const Value positions = world.table("Letter2NumPos");
  Value table = Value::record();
  for (int event = 1; const Value& source : world.list("SpecialEvents").items()) {
    for (int number = 1; const Level& level : levels) {
      const std::string id = matchId(event, number);
      const Value row = {{"matchId", id},
                         {"id", event},
                         {"title", source["title"]},
                         {"titleEnglish", source["titleEnglish"]},
                         {"desc", source["desc"]}};
      if (source.has("nation")) row.set("nation", source["nation"].clone());
      addPlayerRules(row, source["places"], positions);
      row.set("attenuation", level.attenuation);
      row.set("coachPage", source["coach"]);
      row.set("preID", number > 1 ? matchId(event, number - 1) : "");
      row.set("openAbility", level.power);
      row.set("energyCost", level.energy);
      row.set("firstReward", firstReward(id));
      // Rewards for each win, with their probabilities in percent
      row.set("cleanReward", Value::list({winMoney(number) + "=100", winItems(number) + "=100",
                                          winCharms(number) + "=100"}));
      table.set(id, row);
      ++number;
    }
    ++event;
  }
  return table;
}

Value makeSpecialEventRewardTable(World& world, Rng&) {
  Value table = Value::record();
  const auto add = [&](const std::string& key, const Value& contents) {
    table.set(key, {{"contents", contents}});
  };
  for (int number = 1; const Level& level : levels) {
    add(winMoney(number), {{"m", level.money}});
    add(winItems(number), {{"item", makeItemList(level.item, level.itemCount)}});
    add(winCharms(number), {{"bs", level.starCharms}});
    ++number;
  }
  for (int event = 1; const Value& source : world.list("SpecialEvents").items()) {
    for (int number = 1; const Level& level : levels) {
      const Value card = source["cards"][static_cast<size_t>(number) - 1];
      add(firstReward(matchId(event, number)), {{"d", level.diamonds}, {"card", makeItemList(card)}});
      ++number;
    }
    ++event;
  }
  return table;
}

}  // namespace club::datagen
