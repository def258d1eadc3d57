#include "game/team/Tactics.h"

namespace club::team {
namespace {

void convertToInt(const Value& record, const char* field) {
  if (record.has(field)) record.set(field, record[field].toint());
}

}  // namespace

Value normalizedTactics(const Value& tactics) {
  const Value result = tactics.isRecord() ? tactics.clone() : Value::record();
  if (result.size() == 0) {
    for (const char* tactic : gradedTactics) result.set(tactic, middleTacticSetting);
    result.set("attackEmphasisDetail", WingTactic::Both);
  }
  for (const char* tactic : gradedTactics) convertToInt(result, tactic);
  convertToInt(result, "attackEmphasisDetail");
  for (const char* group : sideTactics)
    result.set(group, {{"left", result[group]["left"].toint()}, {"right", result[group]["right"].toint()}});
  return result;
}

}  // namespace club::team
