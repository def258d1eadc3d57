// A line-up that the player is editing
//
//   const auto edit = std::make_shared<LineUpEditor>();
//   const bool isMoved = edit->move({Group::Bench, 27}, {Group::Starter, 12});
//   if (!isMoved) showToast("formation_validType_hasSamePlayer");
//   saveButton->show(edit->hasChanges());
#pragma once

#include <string>
#include <vector>

#include "game/requests/LineUp.h"
#include "game/team/PlayerTeamsModel.h"
#include "game/team/Recommend.h"

namespace club::team {

enum class Group { Starter, Bench, Candidate };
struct CardPlace {
  Group group;
  int number;  // a position, a slot on the bench, or an index in the list of candidates
  bool operator==(const CardPlace&) const = default;
};

struct LineUpOptions {
  Request (*save)(const req::LineUp& lineUp);
  Request (*clear)(const Value& teamId, const Value& teamType);
  std::string teamType;
  std::string clearConfirmation;
  bool hasMultipleTeams = false;
  bool recommends = true;
  std::string title{}, condition{};
  std::string cannotClearReason{};
};
extern const LineUpOptions regularLineUpOptions;

struct LineUpViewSettings {
  SortType order = SortType::POWER;
  bool hidesPortrait = false, showsPartners = false;
};

class LineUpEditor : public SharedObject {
 public:
  explicit LineUpEditor(PlayerTeamsModel teams = PlayerTeamsModel(), CardSelectionRules cards = {},
                        LineUpOptions lineUpOptions = regularLineUpOptions);

  const LineUpOptions options;
  const PlayerTeamsModel saved;
  Value team;             // the edited copy of one of the saved teams
  Value matchId;          // the challenge of a special event, or absent for other line-ups
  int currentTeamId = 0;  // of the main team, which may be another one than `team`
  int selectedType = 0;   // the last tab that was open in the choice of formations

  void load(int teamId);
  void reload();  // call this when another screen may have changed the team
  bool hasChanges() const;
  std::string lineUpProblem() const;  // message key, or "" if the line-up can be saved
  std::string cannotClearMainTeamReason() const;
  void save();  // call this after the server has accepted the line-up

  Value pcidAt(const CardPlace& place) const;  // 0 if the place is empty
  // Returns false and changes nothing if the same footballer would be in the team twice.
  bool move(const CardPlace& from, const CardPlace& to);
  void remove(const CardPlace& from);
  void changeFormation(const Value& formationID);
  void recommend();
  void clear();
  std::vector<Value> newlyBenchedPcids() const;  // may contain 0 for an empty slot

  void updateCaptainAndTakers();
  bool keepsCaptainAndTakers = true;

  Candidates candidates;
  std::vector<std::string> positionFilter;
  void updateCandidates();

  LineUpViewSettings& viewSettings;

 private:
  const CardSelectionRules cardPool_;
  Value savedTeam_;
  int savedCurrentTeamId_ = 0;
  Value startersAtTakerUpdate_;

  Value seats(Group group) const { return team[group == Group::Starter ? "init" : "rep"]; }
  void seat(const CardPlace& place, const Value& pcid);
  void replaceCandidate(const CardPlace& place, const Value& pcid);
};

}  // namespace club::team
