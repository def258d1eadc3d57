// The line-up editor for the Talmira League
#include "core/Lang.h"
#include "features/arena/Arena.h"
#include "features/lineup/LineUpCtrl.h"
#include "host/Labels.h"

namespace club::arena {
namespace {

constexpr int newTeamFormation = 10;

constexpr Scene<void(Value edit)> ArenaTeam{"ui/controllers/arena/formation/ArenaFormationPageCtrl"};

constexpr Color titleColors[std::size(zones)][2] = {{rgb(255, 255, 255), rgb(160, 190, 220)},
                                                    {rgb(255, 245, 180), rgb(235, 170, 40)},
                                                    {rgb(255, 200, 120), rgb(150, 80, 30)},
                                                    {rgb(240, 225, 255), rgb(170, 130, 240)}};

struct ArenaTeamView : lineup::LineUpView {};

struct ArenaTeamCtrl : lineup::LineUpCtrlOf<ArenaTeamView> {
  void refresh() override {
    LineUpCtrl::refresh();
    const auto& [upper, lower] = titleColors[findZone(editor->options.teamType).number - 1];
    view->title->gradient = {{0, upper}, {1, lower}};
  }
};
SCREEN(ArenaTeam, ArenaTeamCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaFormationPage.prefab");

LABELS({"ArenaFormationPage", "line-up"});

team::LineUpOptions optionsOf(const Zone& zone) {
  return {.save = [](const req::LineUp& lineUp) { return req::saveLineUp("arena/saveTeam", lineUp); },
          .clear = [](const Value&, const Value& teamType) -> Request { return arenaClearTeam(teamType); },
          .teamType = zone.key,
          .clearConfirmation = "clear_formation_content",
          .title = zone.name(),
          .condition = trans("arena_" + std::string(zone.key) + "_condition"),
          .cannotClearReason = Season().record["zone"] == zone.key ? "clear_fail" : ""};
}

Task<> editTeam(std::string key) {
  const Zone& zone = findZone(key);
  const Reply reply = co_await arenaGetTeam(zone.key);
  if (!reply.success) co_return;
  const CardSelectionRules cardPool{
      .mayPlay = [&zone](const CardModel& card) { return card.getCardQuality() <= zone.maxCardQuality; }};
  go(ArenaTeam,
     std::make_shared<team::LineUpEditor>(PlayerTeamsModel(normalizedTeams(reply.val, newTeamFormation)),
                                          cardPool, optionsOf(zone)));
}
ROUTE(EditArenaTeam, editTeam);

}  // namespace
}  // namespace club::arena
