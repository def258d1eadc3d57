// Rankings of the ladder: live, for this season, and for past seasons
#include "features/ladder/Ladder.h"
#include "game/requests/Ladder.h"
#include "tessel/control/Timer.h"

namespace club::ladder {

rank::RankTable seasonTable(const Value& reply) {
  return {.rows = rank::rankedRows(reply["rank"]),
          .self = reply["self"],
          .score = "seasonScore",
          .ownScore = "seasonScore"};
}

namespace {

// Past seasons show only the player's own honour, because the server doesn't send the other managers' honour.
rank::RankTable boardOf(const Value& reply, const std::string& season) {
  rank::RankTable board = seasonTable(reply);
  if (season == "season") {
    board.seasonEndTime = endTimeAfter(reply["seasonCd"]);
    return board;
  }
  board.score = "";
  if (season == "current")
    board.ownScore = "";
  else
    board.profile = nullptr;
  return board;
}

struct LadderRanksCtrl : rank::SeasonRanksCtrl {
  Value opening;

  Task<> aheadRequest() override {
    opening = (co_await req::ladderRankList()).val;
    seasons = rank::rankingSeasons("ladder", true, opening["list"]);
  }
  void refresh() override { show(boardOf(opening, "current")); }

  Task<std::optional<rank::RankTable>> ask(std::string season) override {
    const Reply told = co_await req::ladderRank(season);
    if (!told.success) co_return std::nullopt;
    rank::RankTable board = boardOf(told.val, season);
    if (season == "current" && board.self.isAbsent()) board.self = opening["self"];
    // Without `rank`, the reply contains only the player's own rank
    if (!told.val.has("rank")) board.rows = view->board->rows();
    co_return board;
  }
};
SCREEN(Ranks, LadderRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRankBoard.prefab");

}  // namespace
}  // namespace club::ladder
