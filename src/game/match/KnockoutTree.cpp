#include "game/match/KnockoutTree.h"

#include <tuple>
#include <utility>

#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr Color red{1, 0, 0}, plain;

constexpr struct {
  const char* name;
  int clubs;
} rounds[] = {{"16to8", 16}, {"8to4", 8}, {"semi", 4}};

constexpr struct {
  const char *name, *side;
} halves[] = {{"low", "l"}, {"up", "r"}};

// The id of the player's team starts with c. All other ids are keys of the table `TeamTotal`.
bool isOwn(const Value& team) { return team["tid"].text().starts_with('c'); }

void addName(Node& owner, const std::string& name, const Value& team) {
  const auto text = addPart<Text>(owner, name);
  text->setUserText(isOwn(team) ? PlayerInfoModel().getName()
                                : tables()["TeamTotal"][team["tid"]]["teamName"].text());
  text->color = isOwn(team) ? red : plain;
}

void addLine(Node& owner, const std::string& name, bool isWon) {
  addPart<Image>(owner, name)->color = isWon ? red : plain;
}

Value teamAt(const Value& ties, int index) { return ties[(index - 1) / 2][0][index % 2 == 1 ? "t1" : "t2"]; }
bool wonAt(const Value& ties, int index) { return teamAt(ties, index)["advance"] == 1; }

}  // namespace

void KnockoutTree::initView(const Value& draw) {
  clearChildrenNow();
  const bool hasRoundOf16 = draw["low"]["scores"].has("16to8") && draw["up"]["scores"].has("16to8");
  for (const auto& [round, clubs] : rounds) {
    const auto lines = addPart<Node>(*this, "l" + std::to_string(clubs)),
               names = addPart<Node>(*this, "t" + std::to_string(clubs));
    names->show(clubs == (hasRoundOf16 ? 16 : 8));
    for (const auto& [half, side] : halves)
      for (int index = 1; index <= clubs / 2; ++index) {
        const Value ties = draw[half]["scores"][round];
        addLine(*lines, side + std::to_string(index), wonAt(ties, index));
        addLine(*lines, side + ("v" + std::to_string(index)), wonAt(ties, index));
        if (names->isShown()) addName(*names, side + std::to_string(index), teamAt(ties, index));
      }
  }
}

void MiniTree::init(const Value& draw) {
  clearChildrenNow();
  const Value low = draw["low"], up = draw["up"];
  const bool isSemifinal = up.has("final") || up.has("semi");
  const char* round = isSemifinal ? "semi" : up.has("8to4") ? "8to4" : "16to8";
  // Returns the player's tie and the tie of the next opponent, or nothing if the player isn't in `half`.
  // The winners of ties 0 and 1 meet, and so do the winners of ties 2 and 3.
  const auto findOwnTie = [&](const Value& half, const Value& otherHalf) -> std::pair<Value, Value> {
    const Value ties = half[round];
    for (size_t i = 0; i < ties.size(); ++i)
      if (isOwn(ties[i][0]["t1"]) || isOwn(ties[i][0]["t2"]))
        return {ties[i], isSemifinal ? otherHalf[round][0] : ties[i ^ 1]};
    return {};
  };
  auto [left, right] = findOwnTie(low, up);
  if (left.isAbsent()) std::tie(right, left) = findOwnTie(up, low);

  const Value ties = Value::list({left, right}), finalTie = Value::list({up["final"][0]});
  for (int index = 1; index <= 4; ++index) {
    const std::string number = std::to_string(index);
    addLine(*this, "l4_l" + number, wonAt(ties, index));
    addLine(*this, "l4_r" + number, wonAt(ties, index));
    if (!left.isAbsent() && !right.isAbsent()) addName(*this, "team" + number, teamAt(ties, index));
  }
  for (const int index : {1, 2}) addLine(*this, "l2_l" + std::to_string(index), wonAt(finalTie, index));
  addLine(*this, "l1_l1", wonAt(finalTie, 1) || wonAt(finalTie, 2));
}

}  // namespace club
