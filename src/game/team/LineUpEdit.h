// A line-up that is being edited. Only `save` changes the saved line-up.
//
//   const auto edit = std::make_shared<LineUpEdit>();
//   if (!edit->move({Group::Bench, 27}, {Group::Starter, 12})) showToast(samePlayer);
//   saveButton->show(edit->changed());
//
// Power and chemistry reflect every change immediately.
#pragma once

#include <string>
#include <vector>

#include "game/requests/LineUp.h"
#include "game/team/PlayerTeamsModel.h"
#include "game/team/Recommend.h"

namespace club::team {

enum class Group { Starter, Bench, Candidate };
struct Place {
  Group group;
  int number;  // a position, a slot on the bench, or an index in the list of candidates
  bool operator==(const Place&) const = default;
};

struct LineUpRules {
  Request (*save)(const req::LineUp& lineUp);
  Request (*clear)(const Value& teamId, const Value& teamType);
  std::string teamType;           // the server's name for this kind of line-up
  std::string clearConfirmation;  // key of the question before clearing
  bool hasSeveralTeams = false;   // the teams are on tabs, and one of them plays
  bool recommends = true;
  std::string title{}, condition{};  // the purpose of the line-up, and the condition for its cards
  std::string cannotClearReason{};   // key of a text; "" if the line-up can be cleared
};
extern const LineUpRules accountRules;

struct LineUpViewSettings {
  SortType order = SortType::POWER;
  bool levels = false, partners = false;
};

class LineUpEdit : public Shared {
 public:
  explicit LineUpEdit(PlayerTeamsModel teams = PlayerTeamsModel(), CardPool cards = {},
                      LineUpRules lineUpRules = accountRules);

  const LineUpRules rules;
  const PlayerTeamsModel saved;
  Value team;            // a copy; use the functions below to change it
  Value matchId;         // the special event's match, which reduces the power of some cards
  int nowTeamId = 0;     // the team that will play after saving
  int selectedType = 0;  // the selected tab in the dialog for formations

  void load(int teamId);
  void reload();  // another screen may have changed the saved team
  bool changed() const;
  std::string cannotSaveReason() const;   // key of a text, or ""
  std::string cannotClearReason() const;  // key of a text, or ""
  void save();                            // call this after the server has accepted the line-up

  Value pcidAt(const Place& place) const;  // 0 if the place is empty
  // Returns false if a footballer would be in the team twice.
  bool move(const Place& from, const Place& to);
  void remove(const Place& from);
  void changeFormation(const Value& formationID);
  void recommend();
  void clear();
  // Returns cards that weren't on the saved bench, with a 0 for each empty slot if that bench was full.
  std::vector<Value> newBenchCards() const;

  void updateKeyPlayers();
  bool keepsKeyPlayers = true;  // while they are in the starting eleven

  // Cards outside the team. A swap doesn't sort them again; `updateCandidates` does.
  Candidates candidates;
  // Position codes to show; empty for all
  std::vector<std::string> positionFilter;
  void updateCandidates();

  LineUpViewSettings& look;  // shared by all editors, and kept after they close

 private:
  const CardPool cardPool_;
  Value savedTeam_;
  int savedTeamId_ = 0;
  Value startersAtKeyPlayerUpdate_;

  Value seats(Group group) const { return team[group == Group::Starter ? "init" : "rep"]; }
  void seat(const Place& place, const Value& pcid);
  void replaceCandidate(const Place& place, const Value& pcid);
};

}  // namespace club::team
