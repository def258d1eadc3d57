// Sends reports to analytics:
//
//   report("Training");
//
// `REPORTS` lists reports on successful requests. They are sent before the reply changes the account:
//
//   REPORTS({"card/ascend", "CardReincarnation"},
//           {"guild/create", [](const Reply& made) { reportDiamondCost(made.val["cost"], "3"); }});
#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <string_view>

#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

struct ReportKind {
  std::string_view name, arguments;
};

inline constexpr ReportKind reportKinds[] = {
    {"SetUserId", "id:{1}"},
    // Currency reports. Arguments: what the currency came from or was spent on, the amount, and optionally an
    // `EconomyCategory`
    {"GetDiamond", "type:{1}, value:{2}"},
    {"ConsumeDiamond", "type:{1}, value:{2}"},
    {"GetBlackDiamond", "type:{1}, value:{2}"},
    {"ConsumeBlackDiamond", "type:{1}, value:{2}"},
    {"GetMoney", "type:{1}, value:{2}"},
    {"ConsumeMoney", "type:{1}, value:{2}"},
    {"GachaOne", "type:{1}, value:{2}"},
    {"GachaTen", "type:{1}, value:{2}"},
    // Other reports
    {"StoryMatchStart", "stage_no:{1}, power_value:{2}"},
    {"StoryMatchEnd", "stage_no:{1}, power_value:{3}, is_win:{2}"},
    {"StorySpecialMatchStart", "stage_no:{1}, power_value:{2}"},
    {"StorySpecialMatchEnd", "stage_no:{1}, power_value:{3}, is_win:{2}"},
    {"LeagueMatchStart", "league_level:{1}, power_value:{2}"},
    {"LeagueMatchEnd", "league_level:{1}, power_value:{3}, is_win:{2}"},
    {"GuildStoryMatchStart", "stage_no:{1}, power_value:{2}"},
    {"GuildStoryMatchEnd", "stage_no:{1}, power_value:{3}, is_win:{2}"},
    {"GuildStoryBuy", "stage_no:{1}, spend_point:{2}"},
    {"GuildWarChallenge", "is_win:{1}"},
    {"CardLevelUp", ""},
    {"CardGradeUp", ""},
    {"CardSkillUp", ""},
    {"CardPotential", ""},
    {"CardReincarnation", ""},
    {"CardSell", ""},
    {"Training", ""},
    {"StatiumDevelop", "facility:{1}"},
    {"MissionArchive", "mission_no:{1}"},
};

class ReportName {
 public:
  consteval ReportName(const char* name)
      : kind(std::ranges::find(reportKinds, std::string_view(name), &ReportKind::name)) {
    if (kind == std::end(reportKinds)) throw "no such report";
  }
  const ReportKind* kind;
};

void sendReport(const ReportKind& kind, const Args& arguments);

template <std::convertible_to<Value>... V>
void report(ReportName name, const V&... arguments) {
  sendReport(*name.kind, {Value(arguments)...});
}

// Categories for reports about diamonds
struct EconomyCategory {
  Value phylum, classfield, genus;
  operator Value() const;
};
// `use` and the sources are the publisher's codes for what the player has paid for or received.
void reportDiamondCost(const Value& cost, const char* use, const EconomyCategory& category = {});
void reportGains(const Value& contents, const char* diamondSource, const char* moneySource);

class Report {
 public:
  Report(std::string_view requestPath, ReportName name)
      : path(requestPath), send([name](const Reply&) { report(name); }) {}
  Report(std::string_view requestPath, std::function<void(const Reply&)> function)
      : path(requestPath), send(std::move(function)) {}
  std::string_view path;
  std::function<void(const Reply&)> send;
};

// An edition can replace this module.
struct CustomEvent : SharedObject {
  virtual void send(std::string_view name, const Args& arguments);
};

}  // namespace club

#define REPORTS(...) REGISTER(::club::Report, __VA_ARGS__)
