// A line-up that is being edited. The saved line-up changes only when `save` is called.
//
//   const auto edit = std::make_shared<LineUpEdit>();
//   if (!edit->move({Group::Bench, 27}, {Group::Starter, 12})) showToast(samePlayer);
//   saveButton->show(edit->changed());
//
// The strength of the cards is calculated for the edited line-up, so power and chemistry follow every change.
// Screens can pass a `LineUpEdit` to each other, because it is a `Shared` object.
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

// The rules of a line-up editor: how to save the line-up, and which actions to offer
struct LineUpRules {
  Request (*save)(const req::LineUp& lineUp);
  Request (*clear)(const Value& teamId, const Value& teamType);
  std::string teamType;              // the server's name for this kind of line-up
  std::string clearConfirmation;     // key of the question that the player must confirm
  bool hasSeveralTeams = false;      // the teams are on tabs, and one of them plays
  bool recommends = true;            // offers to choose the cards automatically
  std::string title{}, condition{};  // the purpose of the line-up, and the condition for its cards
  std::string cannotClearReason{};   // key of the reason why the line-up can't be cleared now; "" if it can
};
extern const LineUpRules accountRules;

// The player's display settings, shared by all line-up editors
struct LineUpViewSettings {
  SortType order = SortType::POWER;  // order of the candidates
  bool levels = false, partners = false;
};

class LineUpEdit : public Shared {
 public:
  // Starts with the current team.
  explicit LineUpEdit(PlayerTeamsModel teams = PlayerTeamsModel(), CardPool cards = {},
                      LineUpRules lineUpRules = accountRules);

  const LineUpRules rules;
  const PlayerTeamsModel saved;
  Value team;            // a copy of the saved team; use the functions below to change the copy
  Value matchId;         // the special event's match, which reduces the power of some cards
  int nowTeamId = 0;     // the team that will play after saving
  int selectedType = 0;  // the selected tab in the dialog for formations

  void load(int teamId);  // loads the saved team and drops all changes
  void reload();          // reloads the saved team, which another screen may have changed
  bool changed() const;
  std::string cannotSaveReason() const;   // key of the reason why the line-up can't be saved, or ""
  std::string cannotClearReason() const;  // key of the reason why the line-up can't be cleared, or ""
  void save();                            // call this function after the server has accepted the line-up

  Value pcidAt(const Place& place) const;  // 0 if the place is empty
  // Swaps two cards; returns false if a footballer would be in the team twice
  bool move(const Place& from, const Place& to);
  void remove(const Place& from);
  void changeFormation(const Value& formationID);
  void recommend();
  void clear();
  // Returns the cards that have come to the bench since the team was saved. If the bench was full, also
  // returns 0 for each empty slot.
  std::vector<Value> newBenchCards() const;

  // Selects the key players again if the starters have changed since the last selection.
  void updateKeyPlayers();
  bool keepsKeyPlayers = true;  // whether key players keep their roles while they are in the starting eleven

  // The cards outside the team. Swapping a card keeps their order, and `updateCandidates` sorts them again.
  Candidates candidates;
  // Shows only candidates with one of these positions. Empty for all candidates
  std::vector<std::string> positionFilter;
  void updateCandidates();

  LineUpViewSettings& look;  // shared by all editors, and kept after closing

 private:
  const CardPool cardPool_;
  Value savedTeam_;
  int savedTeamId_ = 0;
  Value startersAtSelection_;  // the starters at the last selection of the key players

  Value seats(Group group) const { return team[group == Group::Starter ? "init" : "rep"]; }
  void seat(const Place& place, const Value& pcid);
  void replaceCandidate(const Place& place, const Value& pcid);
};

}  // namespace club::team
