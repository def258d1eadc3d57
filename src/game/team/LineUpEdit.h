// A line-up that is being edited. Nothing reaches the saved one before `save`.
//
//   const auto edit = std::make_shared<LineUpEdit>();
//   if (!edit->move({Group::Bench, 27}, {Group::Starter, 12})) showToast(samePlayer);
//   saveButton->enable(edit->changed());
//
// Its cards are judged with it as their team, so that power and chemistry follow every change. As it's a
// `Shared`, a screen that makes room for another can hand it on to itself.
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
  int number;  // a position, a bench slot, or the place in the list of candidates from 0
  bool operator==(const Place&) const = default;
};

// How the editor saves it, and what it offers
struct LineUpRules {
  Request (*save)(const req::LineUp& lineUp);
  Request (*clear)(const Value& teamId, const Value& teamType);
  std::string teamType;              // as the server calls such line-ups
  std::string clearQuestion;         // the key of a text
  bool hasSeveralTeams = false;      // on tabs, and one of them plays
  bool recommends = true;            // offers to choose the players
  std::string title{}, condition{};  // what it is for, and who may play
  std::string keeps{};               // why it can't be cleared now, told once he wants to: the key of a text
};
extern const LineUpRules accountRules;

// How the player wants to see line-ups, whichever he edits
struct LineUpLook {
  SortType order = SortType::POWER;  // of the cards outside
  bool levels = false, partners = false;
};

class LineUpEdit : public Shared {
 public:
  // Begins with the team that plays.
  explicit LineUpEdit(PlayerTeamsModel teams = PlayerTeamsModel(), CardPool cards = {},
                      LineUpRules lineUpRules = accountRules);

  const LineUpRules rules;
  const PlayerTeamsModel saved;
  Value team;            // a copy of the saved one, to read; below is what may be done to it
  Value matchId;         // of the special event for which it is, as not everybody suits every match
  int nowTeamId = 0;     // the team that plays from now on
  int selectedType = 0;  // as in `PlayerTeamsModel`

  void load(int teamId);  // begins anew, with what is saved
  void follow();          // takes over how the team is saved now
  bool changed() const;
  std::string problem() const;       // why it can't be saved, as the key of a text, or ""
  std::string clearRefusal() const;  // likewise
  void save();                       // when the server has taken it

  Value pcidAt(const Place& place) const;         // 0 where nobody is
  bool move(const Place& from, const Place& to);  // they swap; false if a player would be there twice
  void remove(const Place& from);
  void changeFormation(const Value& formationID);
  void recommend();
  void clear();
  std::vector<Value> newOnBench() const;  // who was not there when it was saved, and 0 for new gaps

  // Chooses who holds the special roles, if others start now than when they were chosen.
  void updateKeyPlayers();
  bool keepsKeyPlayers = true;  // holders who still start

  // The cards outside the team. An exchange leaves their order as it is, `updateCandidates` makes it anew.
  WaitPlayers candidates;
  std::vector<std::string> positionFilter;  // only who plays at one of these; everybody without any
  void updateCandidates();

  LineUpLook& look;  // stays as it is when he leaves

 private:
  const CardPool cards_;
  Value savedTeams_;  // the team as it was saved
  int savedTeamId_ = 0;
  Value updatedFor_;  // the starters for whom the key players were chosen

  Value seats(Group group) const { return team[group == Group::Starter ? "init" : "rep"]; }
  void seat(const Place& place, const Value& pcid);
  void returnToCandidates(const Place& place, const Value& pcid);
};

}  // namespace club::team
