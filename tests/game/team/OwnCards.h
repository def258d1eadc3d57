// Cards with a power that the test chooses, and line-ups of them.
//
//   OwnCards cards;
//   const Value keeper = cards.add("Ann4", {"GK"}, 900);  // its `pcid`
//   cards.lineUp({{"26", keeper}}, {{"27", sub}});        // saved, in formation 1
#pragma once

#include <string>
#include <vector>

#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardStrength.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/Account.h"

namespace club {

struct OwnCards {
  OwnCards() { applyAccount({{"cards", Value::list()}}); }

  // The id's last digit is the quality, and the rest is the footballer.
  Value add(const std::string& cid, const std::vector<std::string>& positions, double power,
            const Value& more = Value::record()) {
    const Value codes = Value::list(), pcid = ++last_;
    for (const std::string& code : positions) codes.push(code);
    const Value row = {{"ID", cid},
                       {"baseID", cid.substr(0, cid.size() - 1)},
                       {"quality", cid.back() - '0'},
                       {"name2", cid},
                       {"position", codes}};
    const bool keepsGoal = positions[0] == "GK";
    for (const auto attribute : NormalPlayerAttribute) row.set(attribute, keepsGoal ? 0 : power / 5);
    for (const auto attribute : GoalKeeperAttribute) row.set(attribute, keepsGoal ? power / 5 : 0);
    tables()["Card"].set(cid, row);
    const Value record = {{"pcid", pcid}, {"cid", cid}, {"lvl", 1}, {"skills", Value::list()}};
    for (const auto& [field, value] : more.entries()) record.set(field, value);
    PlayerCardsMapModel().addCardData(record);
    return pcid;
  }

  static void lineUp(const Value& init, const Value& rep = Value::record(), int formation = 1) {
    const Value team = {{"tid", 0}, {"formationID", formation}, {"init", init}, {"rep", rep}};
    PlayerTeamsModel::initFrom({{"currTid", 0}, {"teams", Value::list({team})}});
  }

 private:
  int last_ = 100;
};

// Eleven footballers called A to K in formation 1, from the attack to the defence. L and M are on the bench,
// N and O outside the team. Earlier letters are stronger.
struct FullTeam : OwnCards {
  Value a, b, keeper, l, m, n, o;

  FullTeam() {
    const Value init = Value::record(), rep = Value::record();
    int number = 0;
    const auto next = [&] {
      const std::string cid{static_cast<char>('A' + number), '4'};
      const double power = 3000 - 100 * number++;
      return add(cid, {cid == "K4" ? "GK" : "FC"}, power);
    };
    for (const char* position : {"2", "4", "8", "12", "14", "18", "21", "22", "24", "25", "26"})
      init.set(position, next());
    for (const char* slot : {"27", "28"}) rep.set(slot, next());
    a = init["2"], b = init["4"], keeper = init["26"], l = rep["27"], m = rep["28"], n = next(), o = next();
    lineUp(init, rep);
  }
};

}  // namespace club
