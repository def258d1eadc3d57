#include "match/demoMatch/ScriptedMatchSetup.h"

#include "core/Lang.h"
#include "core/Tables.h"

namespace club::demoMatch {

Value scriptedMatchSetup(const std::string& table) {
  const Value record = tables()[table].clone();
  record["baseInfo"].set("tips", trans(record["baseInfo"]["tips"].text()));
  for (const char* side : {"player", "opponent"})
    record[side].set("teamName", trans(record[side]["teamName"].text()));
  return record;
}

}  // namespace club::demoMatch
