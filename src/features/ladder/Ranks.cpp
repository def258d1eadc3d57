// The ladder's current and past rankings
#include "features/ladder/Ladder.h"
#include "tessel/control/Timer.h"

namespace club::ladder {

rank::RankTable seasonTable(const Value& reply) {
  return {.rows = rank::rankedRows(reply["rank"]),
          .self = reply["self"],
          .scoreField = "seasonScore",
          .ownScoreField = "seasonScore"};
}

namespace {

// `season` is "current" for the live ranking by place, "season" for the ranking by this season's points, or the
// id of a past season.
rank::RankTable boardOf(const Value& reply, const std::string& season) {
  rank::RankTable board = seasonTable(reply);
  const bool isLive = season == "current", isThisSeason = season == "season";
  if (isThisSeason) board.seasonEndsAt = endTimeAfter(reply["seasonCd"]);
  if (!isThisSeason) board.scoreField = "";
  if (isLive) board.ownScoreField = "";
  if (!isLive && !isThisSeason) board.profile = nullptr;
  return board;
}

struct LadderRanksCtrl : rank::SeasonRanksCtrl {
  Value firstReply;

  Task<> requestData() override {
    firstReply = (co_await ladderRankList()).val;
    seasons = rank::rankingSeasons("ladder", true, firstReply["list"]);
  }
  void refresh() override { show(boardOf(firstReply, "current")); }

  Task<std::optional<rank::RankTable>> loadTable(std::string season) override {
    const Reply reply = co_await ladderRank(season);
    if (!reply.success) co_return std::nullopt;
    rank::RankTable board = boardOf(reply.val, season);
    // The server may leave out parts of the reply. Intended: without rows, those of the previous tab stay.
    if (season == "current" && board.self.isAbsent()) board.self = firstReply["self"];
    if (!reply.val.has("rank")) board.rows = view->board->rows();
    co_return board;
  }
};
SCREEN(Ranks, LadderRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRankBoard.prefab");

}  // namespace
}  // namespace club::ladder
