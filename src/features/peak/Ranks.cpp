// Rankings of the final duel: live, for this season, and for past seasons
#include "features/peak/Peak.h"
#include "features/rank/SeasonRanks.h"
#include "game/requests/Peak.h"
#include "host/Labels.h"

namespace club::peak {
namespace {

constexpr const char* unranked = "peak_no_rank";

struct PeakRanksView : rank::SeasonRanksView {};
struct PeakRanksCtrl : rank::SeasonRanksCtrl {
  using ViewType = PeakRanksView;
  PeakRanksCtrl() { viewPath = modules().prefabOf(typeid(PeakRanksView)); }

  Value past;

  Task<> aheadRequest() override {
    past = (co_await req::peakSeasonRank()).val;
    const Value ids = Value::list();
    for (const auto& [id, rows] : past["historyRankList"].entries()) ids.push(id);
    seasons = rank::rankingSeasons("peak", past["rankList"].size() > 0, ids);
  }

  Task<std::optional<rank::RankTable>> ask(std::string season) override {
    if (season != "current") co_return boardOf(season);
    const Reply told = co_await req::peakRank();
    if (!told.success) co_return {};
    const Value now = told.val, self = now["player"].isRecord() ? now["player"] : Value::record();
    self.set("daily", Ranks.read(args));
    co_return rank::RankTable{.rows = rank::rankedRows(now["rankList"]),
                              .self = self,
                              .ownScore = "daily",
                              .unranked = unranked,
                              .profile = &ShowRival};
  }
  rank::RankTable boardOf(const std::string& season) const {
    const bool isThis = season == "season";
    rank::RankTable board{
        .rows = rank::rankedRows(isThis ? past["rankList"] : past["historyRankList"][season]),
        .self = past["player"],
        .showsLevel = false,
        .score = "peakCount",
        .ownScore = "peakCount",
        .unranked = unranked,
        .profile = &ShowRival};
    if (!isThis) board.self = rank::playerRow(board.rows);
    return board;
  }
};
SCREEN(Ranks, PeakRanksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakRankBoard.prefab");

LABELS({"PeakRankMainCtrl", "standings"});

}  // namespace
}  // namespace club::peak
