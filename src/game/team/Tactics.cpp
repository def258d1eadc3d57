#include "game/team/Tactics.h"

namespace club::team {
namespace {

void makeNumber(const Value& record, const char* field) {
  if (record.has(field)) record.set(field, record[field].toint());
}

}  // namespace

Value normalizedTactics(const Value& tactics) {
  const Value result = tactics.isRecord() ? tactics.clone() : Value::record();
  if (result.size() == 0) {
    for (const char* tactic : gradedTactics) result.set(tactic, middleGrade);
    result.set("attackEmphasisDetail", WingTactic::Both);
  }
  for (const char* tactic : gradedTactics) makeNumber(result, tactic);
  makeNumber(result, "attackEmphasisDetail");
  for (const char* group : sideTactics)
    result.set(group, {{"left", result[group]["left"].toint()}, {"right", result[group]["right"].toint()}});
  return result;
}

}  // namespace club::team
