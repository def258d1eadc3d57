#include "features/arena/Fixture.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/arena/Arena.h"
#include "game/account/PlayerInfoModel.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"

namespace club::arena {
namespace {

struct Clubs {
  Value groupId;
  Value brief, calendar;
};

Value goalsIn(const Value& match, const char* field) {
  return Value::list({homeSide(match)[field], awaySide(match)[field]});
}

void showScore(Score& score, const Value& match) {
  const Value goals = goalsIn(match, "goal"), kicks = goalsIn(match, "goal_penalty");
  if (goals[0].isAbsent() || goals[1].isAbsent()) return score.set("VS");
  score.set(goals[0], goals[1], ":",
            wentToPenalties(match) ? "\n<color=#ffd200><size=16>" +
                                         trans("penalty_score", kicks[0], kicks[1]) + "</size></color>"
                                   : "");
}

// Forgets the clubs after the season, because the next one may reuse the group's id.
LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[arenaInfo.path].push_back([](const Reply& reply) {
    if (reply.val["arena"]["groupID"].text().empty()) service<Clubs>() = {};
  });
});

Task<> watch(Value match) {
  const Value version = match["version"];
  if (match::canReplay(version))
    co_await match::replay(arenaVideo(match["vid"]), version);
  else
    showToast("videoReplay_expired");
}

// Adds the matches at this depth of nested lists or records.
void addMatches(const Value& matches, const Value& nested, int depth) {
  if (depth == 0) return matches.push(nested);
  for (const Value& each : valuesInKeyOrder(nested)) addMatches(matches, each, depth - 1);
}

}  // namespace

Task<> ensureClubsAndCalendarLoaded() {
  const Value groupId = Season().record["groupID"];
  if (const Clubs& known = service<Clubs>(); known.brief.isRecord() && known.groupId == groupId) co_return;
  const Reply reply = co_await getArenaPlayersBrief();
  if (reply.success) service<Clubs>() = {groupId, reply.val["brief"], reply.val["match"]["list"]};
}

Value findClub(const Value& id) { return service<Clubs>().brief[id]; }

Color clubNameColor(const Value& id) {
  constexpr Color yellow{0.98, 0.92, 0.275};
  return id == PlayerInfoModel().getID() ? yellow : Color{};
}

void showClubName(Text& text, const Value& id) {
  text.setUserText(findClub(id)["name"]);
  text.color = clubNameColor(id);
}

Value kickOff(const Value& stage, int roundOrLeg) {
  for (const Value& row : tables()["ArenaScheduleIndex"].items())
    if (row["gameStage"] == stage && row["stageOrder"] == roundOrLeg - 1)
      return service<Clubs>().calendar[row["gameOrder"]]["time"];
  return {};
}

std::string kickOffText(const Value& stage, int roundOrLeg) {
  const Value time = kickOff(stage, roundOrLeg);
  return time.isAbsent() ? "" : formatTimestamp("calendar_time4", time);
}

std::string roundName(const Value& stage, int number, bool isOnlyRound) {
  return trans(stage.text()) + (isOnlyRound ? "" : trans("round_num", number));
}

Value matchesIn(const Value& board) {
  const Value matches = Value::list();
  addMatches(matches, board["group"], 3);  // groups, rounds, matches
  for (const char* stage : knockoutStages) addMatches(matches, board["out"][stage], 2);  // ties, legs
  return matches;
}

Value homeSide(const Value& match) { return match[match["h"] == 1 ? "t1" : "t2"]; }
Value awaySide(const Value& match) { return match[match["h"] == 1 ? "t2" : "t1"]; }

bool wentToPenalties(const Value& match) {
  const Value kicks = goalsIn(match, "goal_penalty");
  return !kicks[0].isAbsent() && !kicks[1].isAbsent() && (kicks[0].num() != 0 || kicks[1].num() != 0);
}

void FixtureView::initView(const Value& match) {
  const Value home = homeSide(match)["id"], away = awaySide(match)["id"];
  homeLogo->initView(findClub(home)["logo"]);
  visitLogo->initView(findClub(away)["logo"]);
  showClubName(*homeName, home);
  showClubName(*visitName, away);
  showScore(*score, match);
  video->show(match.has("vid"));
  video->onClick([match] { launch(watch(match)); });
}

LABELS({"visitName", "visitors"}, {"team/score", "#"}, {"bar/score", "#"}, {"first/score", "#"},
       {"second/score", "#"}, {"homeName", "home"});

}  // namespace club::arena
