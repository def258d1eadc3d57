// Rankings of the final duel, for the current and past seasons
#include "features/peak/Peak.h"
#include "features/rank/SeasonRanks.h"
#include "host/Labels.h"

namespace club::peak {
namespace {

constexpr const char* unranked = "peak_no_rank";

// Has the same objects as the ladder's rankings, but needs its own type for its own prefab.
struct PeakRanksView : rank::SeasonRanksView {};
struct PeakRanksCtrl : rank::SeasonRanksCtrl {
  using ViewType = PeakRanksView;
  PeakRanksCtrl() { viewPath = modules().prefabOf(typeid(PeakRanksView)); }

  Value seasonRanks;

  Task<> requestData() override {
    seasonRanks = (co_await peakSeasonRank()).val;
    const Value ids = Value::list();
    for (const auto& [id, rows] : seasonRanks["historyRankList"].entries()) ids.push(id);
    seasons = rank::rankingSeasons("peak", seasonRanks["rankList"].size() > 0, ids);
  }

  Task<std::optional<rank::RankTable>> loadTable(std::string season) override {
    if (season != "current") co_return tableOf(season);
    const Reply reply = co_await peakRank();
    if (!reply.success) co_return {};
    const Value liveRanks = reply.val,
                self = liveRanks["player"].isRecord() ? liveRanks["player"] : Value::record();
    self.set("daily", Ranks.read(args));
    co_return rank::RankTable{.rows = rank::rankedRows(liveRanks["rankList"]),
                              .self = self,
                              .ownScoreField = "daily",
                              .showsYesterdaysScore = true,
                              .unrankedTextKey = unranked,
                              .profile = &ShowRival};
  }
  rank::RankTable tableOf(const std::string& season) const {
    const bool isThisSeason = season == "season";
    rank::RankTable table{.rows = rank::rankedRows(isThisSeason ? seasonRanks["rankList"]
                                                                : seasonRanks["historyRankList"][season]),
                          .self = seasonRanks["player"],
                          .showsLevel = false,
                          .scoreField = "peakCount",
                          .ownScoreField = "peakCount",
                          .unrankedTextKey = unranked,
                          .profile = &ShowRival};
    if (!isThisSeason) table.self = rank::ownRow(table.rows);
    return table;
  }
};
SCREEN(Ranks, PeakRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakRankBoard.prefab");

LABELS({"PeakRankMainCtrl", "standings"});

}  // namespace
}  // namespace club::peak
