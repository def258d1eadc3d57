#include "features/league/Boards.h"

#include "core/GameRules.h"
#include "features/league/Look.h"
#include "game/requests/League.h"
#include "host/Labels.h"
#include "tessel/control/addPart.h"

namespace club::league {

using Columns = std::vector<std::pair<const char*, Value>>;
constexpr const char* clubColumn = "club";

struct Board {
  const char *tab, *type;
  // Field names: the reply's list of rows, and the club's id in each row
  const char *list, *id;
  Columns (*columns)(const Value& entry, size_t place);
};

namespace {

Columns standing(const Value& club, size_t) {
  const LeagueStanding standing{club};
  return {{"rank", standing.position() + 1},
          {clubColumn, findClub(standing.club()).name},
          {"played", club["win"].num() + club["fail"].num() + club["equal"].num()},
          {"won", club["win"].num()},
          {"drawn", club["equal"].num()},
          {"lost", club["fail"].num()},
          {"goals", standing.goals()},
          {"against", club["lose"].num()},
          {"difference", standing.difference()},
          {"points", standing.points()}};
}

Columns player(const Value& entry, size_t index, const char* counted) {
  const TopFootballer player{entry};
  return {{"rank", index + 1},
          {"player", player.name()},
          {clubColumn, findClub(player.club()).name},
          {counted, player.goals()}};
}

constexpr Board table{"scoreBtn", nullptr, nullptr, "id", standing},
    asked[] = {{"shootBtn", "shoot", "shooter", "tid",
                [](const Value& entry, size_t index) { return player(entry, index, "goals"); }},
               {"assistBtn", "assist", "assister", "tid",
                [](const Value& entry, size_t index) { return player(entry, index, "assists"); }}};

}  // namespace

LeaderboardsPage::LeaderboardsPage() {
  tabs->bindMenuItem(table.tab, [this] { show(table, League().standings()); });
  for (const Board& board : asked) tabs->bindLoadTask(board.tab, [this, &board] { return ask(&board); });
}

void LeaderboardsPage::initView() {
  tabs->selectMenuItem(table.tab);
  show(table, League().standings());
}

Task<bool> LeaderboardsPage::ask(const Board* board) {
  const Reply best = co_await req::leagueBoard(board->type);
  if (best.success) show(*board, best.val[board->list]);
  co_return best.success;
}

void LeaderboardsPage::show(const Board& board, const Value& entries) {
  content->clearChildren();
  for (size_t index = 0; index < clubs; ++index) {
    const auto row = addPart<Image>(*content, std::to_string(index));
    row->color = rowColor(index);
    if (index >= entries.size()) continue;
    const Value entry = entries[index];
    for (const auto& [name, value] : board.columns(entry, index)) {
      const auto text = addPart<Text>(*row, name);
      text->setUserText(value);
      if (name == clubColumn) text->color = nameColor(findClub(entry[board.id]).isOurs);
    }
  }
}

LABELS({"assistBtn", "most assists"}, {"scoreBtn", "table"}, {"shootBtn", "top scorers"},
       {"LeagueMain/difference", "diff"});
ROLES({"statistics/tabs", innerTabsRole});

}  // namespace club::league
