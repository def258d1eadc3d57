// The line-up editor for special events
#include "features/lineup/LineUpCtrl.h"
#include "features/specialEvents/SpecialEvents.h"
#include "game/card/SpecialEventFit.h"
#include "host/Labels.h"

namespace club::specialEvents {
namespace {

const team::LineUpOptions lineUpOptions = {
    .save = [](const req::LineUp& lineUp) { return req::saveLineUp("specific/saveTeam", lineUp); },
    .clear = [](const Value& teamId, const Value&) -> Request { return specificClearTeam(teamId); },
    .teamType = "specific",
    .clearConfirmation = "special_events_clear_formation_content",
    .recommends = false};

struct EventLineUpView : lineup::LineUpView {};
struct EventLineUpCtrl : lineup::LineUpCtrlOf<EventLineUpView> {};
SCREEN(EventLineUp, EventLineUpCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/SpecialEventsFormationPage.prefab");

}  // namespace

Task<> openLineUpEditor(Challenge challenge) {
  const SpecialEvent event = challenge.event();
  const Reply team = co_await specificGetTeam(event.id);
  if (!team.success) co_return;
  const CardSelectionRules pool{.priority = [id = challenge.id](const CardModel& card) {
    return specialEventFit(card, id).suits() ? 1 : 0;
  }};
  const auto editor = std::make_shared<team::LineUpEditor>(lineUpOf(event, team.val), pool, lineUpOptions);
  editor->matchId = challenge.id;
  go(EventLineUp, editor);
}

LABELS({"SpecialEventsFormationCtrl", "line-up"});

}  // namespace club::specialEvents
