#include "emulator/harness/Record.h"

#include <charconv>
#include <cstdio>

#include "emulator/skills/SkillTable.h"

namespace emulator {
namespace {

// ---- JSON. `record` writes the fields that `fill` adds, and `list` the items that `addItem` writes ----

class Json {
 public:
  std::string text;

  void add(double value) {
    char digits[32];
    text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
  }
  void add(int value) { text += std::to_string(value); }
  void add(std::int64_t value) { text += std::to_string(value); }
  void add(bool value) { text += value ? "true" : "false"; }
  void add(Role role) { add(number(role)); }
  void add(std::string_view value) {
    text += '"';
    for (const char c : value) {
      if (static_cast<unsigned char>(c) < ' ') {
        char code[8];
        std::snprintf(code, sizeof code, "\\u%04x", c);
        text += code;
      } else {
        if (c == '"' || c == '\\') text += '\\';
        text += c;
      }
    }
    text += '"';
  }
  void add(const char* value) { add(std::string_view(value)); }

  template <class Value>
  void add(std::string_view key, const Value& value) {
    startKey(key), add(value);
  }
  template <class Value>
  void add(std::string_view key, const std::optional<Value>& value) {
    if (value) add(key, *value);
  }
  template <class Fill>
  void record(std::string_view key, Fill fill) {
    startKey(key), record(fill);
  }
  template <class Fill>
  void record(Fill fill) {
    text += '{', fill(), text += '}';
  }
  template <class List, class Add>
  void list(std::string_view key, const List& items, Add addItem) {
    startKey(key);
    text += '[';
    for (const auto& item : items) separate(), addItem(item);
    text += ']';
  }

 private:
  void separate() {
    if (text.back() != '{' && text.back() != '[') text += ", ";
  }
  void startKey(std::string_view key) { separate(), add(key), text += ": "; }
};

// ---- Sides ----

void addAbilities(Json& json, const Abilities& abilities) {
  for (std::size_t i = 0; i < abilityCount; ++i) {
    if (abilities.*allAbilities[i] != 0) json.add(abilityNames[i], abilities.*allAbilities[i]);
  }
}

std::vector<Role> rolesOf(std::uint32_t bits) {
  std::vector<Role> roles;
  for (int role = 1; role <= roleCount; ++role) {
    if (bits >> role & 1) roles.push_back(static_cast<Role>(role));
  }
  return roles;
}

void addOwnAbilities(Json& json, const AthleteRecord& athlete) {
  for (std::size_t i = 0; i < abilityCount; ++i) {
    const double value = athlete.abilities.*allAbilities[i], bonus = athlete.bonus.*allAbilities[i];
    if (bonus == 0) {
      json.add(abilityNames[i], value);
    } else {
      json.record(abilityNames[i], [&] { json.add("value", value), json.add("bonus", bonus); });
    }
  }
}

void addAthlete(Json& json, const AthleteRecord& athlete) {
  json.text += '\n';
  json.record([&] {
    json.add("name", athlete.name);
    json.add("id", athlete.id);
    json.add("role", athlete.role);
    if (athlete.trainedRoleBits)
      json.list("adeptRole", rolesOf(athlete.trainedRoleBits), [&](Role role) { json.add(role); });
    if (athlete.foot) json.add("foot", std::string_view(&athlete.foot, 1));
    json.record("abilities", [&] { addOwnAbilities(json, athlete); });
    json.record("skills", [&] {
      for (const SkillRecord& skill : athlete.skills) json.add(skillIdText(skill.id), skill.level);
    });
  });
}

void addTakers(Json& json, const CaptainAndTakers& takers) {
  json.add("captain", takers.captain);
  json.add("cornerKicker", takers.cornerKicker);
  json.add("penaltyKicker", takers.penaltyKicker);
  json.add("freeKickShooter", takers.freeKickShooter);
  json.add("freeKickPasser", takers.freeKickPasser);
}

void addTactics(Json& json, const Tactics& tactics) {
  const auto wings = [&](const char* key, WingInstructions orders) {
    json.record(key, [&] { json.add("left", orders.left), json.add("right", orders.right); });
  };
  json.record("tactics", [&] {
    json.add("attackEmphasis", tactics.attackEmphasis);
    json.add("attackEmphasisDetail", tactics.attackEmphasisDetail);
    json.add("attackMentality", tactics.attackMentality);
    json.add("defenseMentality", tactics.defenseMentality);
    json.add("passTactic", tactics.passTactic);
    json.add("attackRhythm", tactics.attackRhythm);
    wings("sideTactic", tactics.sideTactic);
    wings("sideGuardTactic", tactics.sideGuardTactic);
    wings("sideMidFieldTactic", tactics.sideMidFieldTactic);
  });
}

void addStaff(Json& json, const StaffBonus& staff) {
  json.record("coachBonus", [&] {
    for (std::size_t i = 0; i < positionCodes.size(); ++i) {
      json.record(positionCodes[i], [&] { addAbilities(json, staff.coach[i]); });
    }
  });
  json.record("trainerBonus", [&] {
    for (std::size_t i = 0; i < positionCodes.size(); ++i) json.add(positionCodes[i], staff.trainer[i]);
  });
}

void addTeam(Json& json, const char* key, const TeamRecord& team) {
  json.record(key, [&] {
    json.add("name", team.name);
    json.add("role", team.role == TeamRole::Attack ? "Attack" : "Defend");
    json.add("field", team.sign == 1 ? "north" : "south");
    json.add("formation", team.formation);
    addTakers(json, team.takers);
    addTactics(json, team.tactics);
    addStaff(json, team.staff);
    json.add("power", team.power);
    json.list("coachSkill", team.coachSkill, [&](int talent) { json.add(talent); });
    json.list("athletes", team.athletes, [&](const AthleteRecord& athlete) { addAthlete(json, athlete); });
  });
}

// ---- The match ----

void addQuest(Json& json, const QuestCondition& quest) {
  json.record("questCondition", [&] {
    if (quest.beginScore) json.list("beginScore", *quest.beginScore, [&](int goals) { json.add(goals); });
    json.add("beginTime", quest.beginTime);
    json.add("winGap", quest.winGap);
    json.add("loseGap", quest.loseGap);
    json.add("winGoal", quest.winGoal);
    json.add("loseGoal", quest.loseGoal);
  });
}

void addBaseInfo(Json& json, const MatchOptions& info) {
  json.record("baseInfo", [&] {
    json.add("randSeed", info.randSeed);
    json.add("matchTime", info.matchTime);
    json.add("allowManualOperation", int(info.allowManualOperation));
    if (info.preRace) {
      json.record("preRace", [&] {
        json.add("player", (*info.preRace)[0]);
        json.add("opponent", (*info.preRace)[1]);
      });
    }
    json.add("home", info.home);
    addQuest(json, info.questCondition);
    if (const auto& technology = info.technology) {
      json.add("weatherTech", technology->weather);
      json.add("weatherTechLvl", technology->weatherLevel);
      json.add("grassTech", technology->grass);
      json.add("grassTechLvl", technology->grassLevel);
    }
    json.add("isReplay", info.isReplay);
  });
}

// ---- Operations ----

void addLineUp(Json& json, const LineUpChange& change) {
  json.add("formation", change.formation);
  json.list("roles", change.roles, [&](Role role) { json.add(role); });
  addTakers(json, change.takers);
}

void addPoint(Json& json, const char* key, Vec2 point) {
  json.record(key, [&] { json.add("x", point.x), json.add("y", point.y); });
}

void addShot(Json& json, const AimedShot& shot) {
  json.record("shoot", [&] {
    addPoint(json, "target", shot.target);
    json.add("targetH", shot.targetHeight);
    addPoint(json, "control", shot.control);
    json.add("duration", shot.duration);
    json.add("isHigh", shot.isHigh);
  });
}

void addManual(Json& json, const ManualChoice& choice) {
  json.record("manual", [&] {
    json.add("type", int(choice.type));
    json.add("targetOnfieldId", choice.targetOnfieldId);
    json.add("directionIndex", choice.directionIndex);
  });
}

void addOperation(Json& json, int frame, const Operation& operation) {
  json.record(std::to_string(frame), [&] {
    if (operation.tactics) addTactics(json, *operation.tactics);
    if (operation.lineUp) addLineUp(json, *operation.lineUp);
    if (operation.shoot) addShot(json, *operation.shoot);
    if (operation.manual) addManual(json, *operation.manual);
  });
}

}  // namespace

std::string toJson(const Initializer& initializer) {
  Json json;
  json.record([&] {
    addBaseInfo(json, initializer.baseInfo);
    addTeam(json, "player", initializer.player);
    addTeam(json, "opponent", initializer.opponent);
    json.record("ops", [&] {
      for (const auto& [frame, operation] : initializer.ops) addOperation(json, frame, operation);
    });
  });
  return json.text + "\n";
}

}  // namespace emulator
