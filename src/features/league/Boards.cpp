#include "features/league/Boards.h"

#include "features/league/Look.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/control/addPart.h"

namespace club::league {

using Columns = std::vector<std::pair<const char*, Value>>;
constexpr const char* clubColumn = "club";

struct Board {
  const char *tab, *type;
  const char *listField, *clubIdField;
  Columns (*columns)(const Value& entry, size_t index);
};

namespace {

Columns clubColumns(const Value& club, size_t) {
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

Columns footballerColumns(const Value& entry, size_t index, const char* countColumn) {
  const TopFootballer footballer{entry};
  return {{"rank", index + 1},
          {"player", footballer.name()},
          {clubColumn, findClub(footballer.club()).name},
          {countColumn, footballer.count()}};
}

constexpr Board table{"scoreBtn", nullptr, nullptr, "id", clubColumns},
    requestedBoards[] = {
        {"shootBtn", "shoot", "shooter", "tid",
         [](const Value& entry, size_t index) { return footballerColumns(entry, index, "goals"); }},
        {"assistBtn", "assist", "assister", "tid",
         [](const Value& entry, size_t index) { return footballerColumns(entry, index, "assists"); }}};

}  // namespace

LeaderboardsPage::LeaderboardsPage() {
  tabs->bindMenuItem(table.tab, [this] { show(table, League().standings()); });
  for (const Board& board : requestedBoards)
    tabs->bindLoadTask(board.tab, [this, &board] { return load(&board); });
}

void LeaderboardsPage::initView() {
  tabs->selectMenuItem(table.tab);
  show(table, League().standings());
}

Task<bool> LeaderboardsPage::load(const Board* board) {
  const Reply reply = co_await leagueBoard(board->type);
  if (reply.success) show(*board, reply.val[board->listField]);
  co_return reply.success;
}

void LeaderboardsPage::show(const Board& board, const Value& entries) {
  content->clearChildren();
  for (size_t index = 0; index < clubsPerLeague; ++index) {
    const auto row = addPart<Image>(*content, std::to_string(index));
    row->color = rowColor(index);
    if (index >= entries.size()) continue;
    const Value entry = entries[index];
    for (const auto& [name, value] : board.columns(entry, index)) {
      const auto text = addPart<Text>(*row, name);
      text->setUserText(value);
      if (std::string_view(name) == clubColumn)
        text->color = nameColor(findClub(entry[board.clubIdField]).isOurs);
    }
  }
}

LABELS({"assistBtn", "most assists"}, {"scoreBtn", "table"}, {"shootBtn", "top scorers"},
       {"LeagueMain/difference", "diff"});
ROLES({"statistics/tabs", innerTabsRole});

}  // namespace club::league
