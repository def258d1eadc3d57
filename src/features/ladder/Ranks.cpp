// Who stands where on the ladder: now, in this season and in those before.
#include "features/ladder/Ladder.h"
#include "game/requests/Ladder.h"
#include "tessel/control/Timer.h"

namespace club::ladder {

rank::Board boardOfSeason(const Value& reply) {
  return {.rows = rank::rowsOf(reply["rank"]),
          .self = reply["self"],
          .score = "seasonScore",
          .ownScore = "seasonScore"};
}

namespace {

// Of a past season only his own honour is told.
rank::Board boardOf(const Value& reply, const std::string& season) {
  rank::Board board = boardOfSeason(reply);
  if (season == "season") {
    board.seasonEnd = endOf(reply["seasonCd"]);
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
    seasons = rank::seasonTabs("ladder", true, opening["list"]);
  }
  void refresh() override { show(boardOf(opening, "current")); }

  Task<std::optional<rank::Board>> ask(std::string season) override {
    const Reply told = co_await req::ladderRank(season);
    if (!told.success) co_return std::nullopt;
    rank::Board board = boardOf(told.val, season);
    if (season == "current" && board.self.absent()) board.self = opening["self"];
    if (!told.val.has("rank")) board.rows = view->board->rows();  // news of himself alone
    co_return board;
  }
};
SCREEN(Ranks, LadderRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRankBoard.prefab");

}  // namespace
}  // namespace club::ladder
