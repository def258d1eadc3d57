#include "game/team/Tactics.h"

namespace club::team {
namespace {

void makeNumber(const Value& record, const char* field) {
  if (record.has(field)) record.set(field, record[field].toint());
}

}  // namespace

Value normalizedTactics(const Value& tactics) {
  const Value all = tactics.isRecord() ? tactics.clone() : Value::record();
  if (all.size() == 0) {
    for (const char* graded : gradedTactics) all.set(graded, middleGrade);
    all.set("attackEmphasisDetail", WingTactic::Both);
  }
  for (const char* graded : gradedTactics) makeNumber(all, graded);
  makeNumber(all, "attackEmphasisDetail");
  for (const char* group : sideTactics)
    all.set(group, {{"left", all[group]["left"].toint()}, {"right", all[group]["right"].toint()}});
  return all;
}

}  // namespace club::team
