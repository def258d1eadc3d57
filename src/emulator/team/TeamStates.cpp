#include "emulator/team/TeamStates.h"

#include "emulator/state/Team.h"
#include "emulator/team/TeamLines.h"
#include "emulator/team/TeamRuns.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {

void execute(Team& team) {
  if (team.state == TeamState::Idle) return;
  if (team.state == TeamState::Attack) {
    updateOffTheBallTargetsStatus(team);
    updateRunningForwardAthletes(team);
    updateOffsideLine(team);
    updateArea(team);
  } else {
    team.offsideLine = 0;
    updateArea(team);
    updateBackLine(team);
  }
}

void changeState(Team& team, TeamState state) {
  team.state = state;
  if (state == TeamState::Attack) {
    onPossessionGained(team);
    updateOffsideLine(team);
  } else if (state == TeamState::Defend) {
    onPossessionLost(team);
  }
  team.hasJudgedSignalFireTurret = false;
}

}  // namespace emulator
