// The head coaches and their skills
#include <array>

#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

struct Boost {
  const char *name, *desc, *icon;
};
constexpr std::array<Boost, 7> boosts = {{
    {"Common Ground", "All players: every attribute +3%", "attack"},
    {"Room Outside", "Wingers: Dribble +8%", "dribbling"},
    {"Small Circles", "Midfielders: Pass +8%", "pass"},
    {"Cutting Edge", "Forwards: Shoot +8%", "attack"},
    {"Closed Shop", "Defenders: Tackle +8%", "defence"},
    {"Good Readers", "Defenders: Block +8%", "interception"},
    {"Main Man", "Best attacker: every attribute +10%", "attack"},
}};
constexpr int pairCount = 7;
constexpr std::array<int, pairCount> pairLevels = {1, 5, 10, 15, 20, 25, 30};
constexpr std::array<int, 3> talkWeights = {40, 35, 25};

std::string skillId(int coach, int number) { return std::to_string(100 * coach + number); }

Value skill(const Value& name, const Value& desc, const Value& icon, const Value& secondIcon = "") {
  return {{"skillName", name}, {"desc", desc}, {"picIndex", icon}, {"picIndex2", secondIcon}};
}

}  // namespace

Value makeChiefCoachTable(World& world, Rng&) {
  Value table = Value::record();
  int id = 0;
  for (const Value& coach : world.list("Coaches").items()) {
    ++id;
    Value skills = Value::list(), talk = Value::list();
    for (int pair = 1; pair <= pairCount; ++pair) {
      Value entry = {{"idx", pair},
                     {"id1", skillId(id, pair)},
                     {"id2", skillId(id, pairCount + pair)},
                     {"lvlLmt", pairLevels[static_cast<size_t>(pair) - 1]}};
      if (pair < pairCount) entry.set("asdLmt", pair);
      skills.push(entry);
    }
    for (size_t line = 0; line < talkWeights.size(); ++line)
      talk.push({{"probility", talkWeights[line]}, {"talk", coach["talk"][line]}});
    table.set(std::to_string(id), {{"coachName", coach["name"]},
                                   {"introduction", coach["introduction"]},
                                   {"desc", coach["desc"]},
                                   {"picIndex", "coach" + std::to_string(id)},
                                   {"hiddenCoach", 0},
                                   {"itemID", 300 + id},
                                   {"itemNumber", Value::list(std::vector<Value>(6, "40"))},
                                   {"maxLevel", 30},
                                   {"salaryBase", 10},
                                   {"unlock", ""},
                                   {"unlockDiamond", 0},
                                   {"skillInfo", skills},
                                   {"talkInfo", talk}});
  }
  return table;
}

Value makeChiefCoachSkillTable(World& world, Rng&) {
  const Value skills = world.table("Skills");
  Value table = Value::record();
  int id = 0;
  for (const Value& coach : world.list("Coaches").items()) {
    ++id;
    int skillCount = 0;
    const auto add = [&](const Value& newSkill) {
      ++skillCount;
      table.set(skillId(id, skillCount), newSkill);
    };
    for (const auto& [name, desc, icon] : boosts) add(skill(name, desc, icon));
    for (const Value& drill : coach["drills"].items()) {
      const std::string name = skills[drill.text()]["skillName"].text();
      std::string icon = drill.text();
      icon[0] = static_cast<char>(icon[0] - 'A' + 'a');
      add(skill("Drill: " + name, "Everyone with " + name + " uses it one level higher", icon));
    }
    // The match simulator expects the talent's id to end in 14.
    const Value talent = coach["talent"];
    add(skill(talent["name"], talent["desc"], talent["icon"], talent["icon"].text() + "_big"));
  }
  return table;
}

}  // namespace club::datagen
