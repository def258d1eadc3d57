#include "match/demoMatch/ScriptedMatchSetup.h"

#include "core/Lang.h"
#include "core/Tables.h"

namespace club::demoMatch {

std::shared_ptr<match::MatchInfoModel> scriptedMatch(const std::string& table) {
  const Value record = tables()[table].clone();
  record["baseInfo"].set("tips", trans(record["baseInfo"]["tips"].text()));
  for (const char* side : {"player", "opponent"})
    record[side].set("teamName", trans(record[side]["teamName"].text()));
  const auto info = std::make_shared<match::MatchInfoModel>();
  info->isDemoMatch = true;
  info->initFrom(record);
  return info;
}

}  // namespace club::demoMatch
