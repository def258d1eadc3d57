#include "features/rank/SeasonRanks.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "libs/Order.h"
#include "tessel/control/Timer.h"

namespace club::rank {
namespace {

constexpr Color ownColor = rgb(255, 224, 0), othersColor;

}  // namespace

std::vector<Value> rankedRows(const Value& managers) {
  std::vector<Value> rows = toList(managers, "pid").elements();
  std::ranges::stable_sort(rows, {}, numericField("rank"));
  return rows;
}

Value ownRow(const std::vector<Value>& rows) {
  const auto playerEntry =
      std::ranges::find(rows, PlayerInfoModel().getID(), [](const Value& row) { return row["pid"]; });
  return playerEntry == rows.end() ? Value() : *playerEntry;
}

// ---- The board ----

void RankBoard::initView(const RankTable& table) {
  managers->fill = [table](Row& row, const Value& manager) { row.initView(manager, table); };
  managers->refresh(table.rows);
  ownLine->initView(table);
}

void RankBoard::Row::initView(const Value& manager, const RankTable& table) {
  const Value pid = manager["pid"], sid = manager["sid"];
  const bool isOwn = pid == PlayerInfoModel().getID();
  place->initView(manager["rank"], "ladder_rank");
  club->initView(manager);
  club->level->show(table.showsLevel);
  club->name->color = isOwn ? ownColor : othersColor;
  club->btnViewDetail->show(table.profile != nullptr);
  club->btnViewDetail->onClick([pid, sid, profile = table.profile] { go(*profile, pid, sid); });
  score->show(!table.scoreField.empty());
  score->set(manager[table.scoreField].num());
  ownMark->show(isOwn);
  stripe->show(!isOwn && manager["rank"].toint() % 2 == 0);
}

void RankBoard::OwnLine::initView(const RankTable& table) {
  const PlayerInfoModel me;
  const Value self = table.self,
              placeholder = table.unrankedTextKey.empty() ? "" : trans(table.unrankedTextKey);
  name->setUserText(self.has("name") ? self["name"] : Value(me.getName()));
  const Value ownLevel = self.has("lvl") ? self["lvl"] : Value(me.getLevel());
  level->set(trans("friends_manager_item_level", ownLevel), ownLevel.text());
  level->show(table.showsLevel);
  rank->set(self["rank"].num() > 0 ? self["rank"] : placeholder);
  score->show(!table.ownScoreField.empty());
  yesterday->show(table.showsYesterdaysScore);
  score->set(self.has(table.ownScoreField) ? self[table.ownScoreField] : placeholder);
}

// ---- The screen ----

std::vector<Season> rankingSeasons(const std::string& mode, bool includesThisSeason, const Value& pastIds) {
  std::vector<Season> seasons{{"current", trans(mode + "_realTimeRank")}};
  if (includesThisSeason) seasons.push_back({"season", trans(mode + "_curSeasonRank")});
  for (const Value& id : pastIds.items())
    seasons.push_back({id.text(), trans(mode + "_oldSeasonRank", id.text())});
  return seasons;
}

void SeasonRanksCtrl::onEnterScene() {
  view->seasons->createMenuItems<SeasonTab>(
      seasons, [](SeasonTab& tab, const Season& season) { tab.label->set(season.name); },
      [this](const Season&, size_t index) {
        run(choose(index));
        return true;  // leaves the selection of the tab to `choose`
      });
  if (!seasons.empty()) run(choose(0));
}

Task<> SeasonRanksCtrl::choose(size_t index) {
  const Season season = seasons[index];
  const std::optional<RankTable> table = co_await loadTable(season.type);
  if (!table) co_return;
  view->seasons->selectMenuItem(index);
  view->title->set(season.name);
  show(*table);
}

void SeasonRanksCtrl::show(const RankTable& table) {
  view->board->initView(table);
  view->seasonTimeLeft->show(!table.seasonEndsAt.isAbsent());
  countdown_ = whileShown.run(countDown(table.seasonEndsAt, [this](double secondsLeft) {
    view->seasonTimeLeft->set(secondsLeft > 0 ? trans("rank_seasonLeft", formatTimeWithDays(secondsLeft))
                                              : trans("rank_seasonOver"));
  }));
}

LABELS({"ownLine", "you"});

}  // namespace club::rank
