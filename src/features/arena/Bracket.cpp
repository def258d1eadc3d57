// The Talmira League's knockout bracket
#include <algorithm>
#include <cmath>
#include <optional>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/arena/Arena.h"
#include "features/arena/BracketLayout.h"
#include "features/arena/Fixture.h"
#include "features/arena/Pages.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/addPart.h"

namespace club::arena {
namespace {

using namespace bracket;

constexpr double unknownAlpha = 0.6;
constexpr double snapTime = 0.3, lineWidth = 4;

// ---- A tie ----

struct ClubInTie {
  Value first, second;
  int slot;
  bool wasHomeFirst, hasTwoLegs, hadShootOut;

  bool hasAdvanced() const { return first["advance"] == 1 || second["advance"] == 1; }
};

struct TieLine : View {
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  Ui<Node> firstH{this, "firstH"}, firstA{this, "firstA"}, secondH{this, "secondH"}, secondA{this, "secondA"};
  Ui<Text> firstScore{this, "firstScore"}, secondScore{this, "secondScore"};
  Ui<Node> win{this, "win"};
  Ui<Node> through{this, "through"};

  void initView(const ClubInTie& club, bool isFirstRound) {
    const Value id = club.first["id"];
    const bool isKnown = !id.isAbsent(), hasLegMarks = isKnown && club.hasTwoLegs;
    logo->show(isKnown);
    if (isKnown) {
      logo->initView(findClub(id)["logo"]);
      showClubName(*name, id);
    } else {
      name->set(isFirstRound ? trans("team_match_pos" + std::to_string(club.slot)) : "");
      name->color = {};
    }
    for (Node* mark : {&*firstH, &*secondA}) mark->show(hasLegMarks && club.wasHomeFirst);
    for (Node* mark : {&*firstA, &*secondH}) mark->show(hasLegMarks && !club.wasHomeFirst);
    firstScore->set(club.first["goal"]);
    secondScore->set(club.second["goal"]);
    win->show(club.hadShootOut && club.hasAdvanced());
    through->show(club.hasAdvanced());
    alpha = isKnown ? 1 : unknownAlpha;
  }
};

struct TieView : View {
  Ui<TieLine> upper{this, "bar1"}, lower{this, "bar2"};
  Ui<Image> lineX{this, "lineImageX"}, lineY{this, "lineImageY"};

  void initView(const Value& tie, int number, bool isFirstRound) {
    const Value first = tie[0], second = tie[1];
    const bool hadShootOut = wentToPenalties(first) || wentToPenalties(second);
    const auto clubOf = [&](const char* firstSide, const char* secondSide, int slot, bool wasHomeFirst) {
      return ClubInTie{first[firstSide], second[secondSide], slot, wasHomeFirst, tie.size() > 1, hadShootOut};
    };
    // The club that is `t1` in the first leg is `t2` in the second leg.
    upper->initView(clubOf("t1", "t2", 2 * number - 1, first["h"] == 1), isFirstRound);
    lower->initView(clubOf("t2", "t1", 2 * number, second["h"] == 0), isFirstRound);
  }
};

// ---- A round ----

struct RoundColumn : View {
  Ui<Text> round{this, "round"}, time{this, "time"};
  Ui<Node> ties{this, "teams"};

  void initView(const char* stage, const Value& board, bool isFirstRound) {
    round->set(trans(stage));
    time->set(timesOf(stage));
    for (int i = 0; i < static_cast<int>(ties->children().size()); ++i)
      tie(i).initView(board[stage][i], i + 1, isFirstRound);
  }

  void layOut(int roundNumber, double leftmostColumn) {
    const BracketColumn column = columnLayout(roundNumber, leftmostColumn);
    position.x = (roundNumber - leftmostColumn) * columnWidth;
    size.y = column.height;
    for (int i = 0; i < static_cast<int>(ties->children().size()); ++i) {
      TieView& tieView = tie(i);
      tieView.position.y = column.first - column.gap * i;
      tieView.lineY->size.y = column.gap + lineWidth;
      for (Image* line : {&*tieView.lineX, &*tieView.lineY}) line->color.a = column.lineAlpha;
    }
  }

 private:
  TieView& tie(int i) { return static_cast<TieView&>(*ties->children()[i]); }

  static std::string timesOf(const char* stage) {
    const Value first = kickOff(stage, 1), second = kickOff(stage, 2);
    if (first.isAbsent()) return "";
    const auto clock = [](const Value& time) {
      const DateTime date = dateTimeOf(time);
      return format("%02d:%02d", date.hour, date.minute);
    };
    const std::string gap = "   ";
    return formatTimestamp("calendar_time5", first) + gap + clock(first) +
           (second.isAbsent() ? "" : gap + clock(second));
  }
};

// ---- The tree ----

class BracketTree : public View {
 public:
  Ui<Image> cup{this, "cup"};

  BracketTree() {
    size = {visibleColumnCount * columnWidth, viewHeight};
    for (int round = 1; round <= roundCount; ++round) {
      const auto column = addPart<RoundColumn>(*this, "round" + std::to_string(round));
      // A vertical line joins the two ties whose winners play each other next.
      for (int i = 0; i < tieCountInRound(round); ++i)
        addPart<TieView>(*column->ties, std::to_string(i))
            ->lineY->show(i % 2 == 0 && tieCountInRound(round) > 1);
      columns_.push_back(column);
    }
    moveTo(1);
  }

  void initView(const Value& board) {
    for (size_t i = 0; i < columns_.size(); ++i) columns_[i]->initView(knockoutStages[i], board, i == 0);
  }

  void onBeginDrag(const PointerEvent&) override { dragDirection_ = 0; }
  void onDrag(const PointerEvent& event) override {
    if (dragDirection_ == 0 && event.movement.x != 0) {
      dragDirection_ = event.movement.x < 0 ? 1 : -1;
      if (snapping_) snapping_->kill();
    }
    scrollY_ += event.movement.y;
    moveTo(leftmostColumn_ - event.movement.x / columnWidth);
  }
  void onEndDrag(const PointerEvent&) override {
    if (dragDirection_ == 0) return;
    const double from = leftmostColumn_,
                 to = dragDirection_ > 0 ? std::ceil(leftmostColumn_) : std::floor(leftmostColumn_);
    if (from == to) return;
    snapping_ = tween(*this, snapTime).onProgress([this, from, to](double progress) {
      moveTo(from + (to - from) * progress);
    });
  }

 private:
  Parts<RoundColumn> columns_;
  double leftmostColumn_ = 1, scrollY_ = 0;
  int dragDirection_ = 0;  // fixed by the first sideways movement of a drag
  std::optional<Tween> snapping_;

  void moveTo(double leftmostColumn) {
    constexpr double last = bracket::columnCount - visibleColumnCount + 1;
    leftmostColumn_ = std::clamp(leftmostColumn, 1.0, last);
    const double hiddenHeight = bracketHeight(leftmostColumn_) - viewHeight;
    scrollY_ = std::clamp(scrollY_, 0.0, hiddenHeight);
    for (int round = 1; round <= roundCount; ++round) {
      RoundColumn& column = *columns_[round - 1];
      column.layOut(round, leftmostColumn_);
      column.ties->position.y = scrollY_ - hiddenHeight / 2;  // `scrollY_` is 0 at the top
    }
    cup->position.x = (bracket::columnCount - leftmostColumn_) * columnWidth;
  }
};

struct BracketView : View {
  Ui<BracketTree> tree{this, "scrollView"};
};

struct BracketCtrl : CtrlOf<BracketView> {
  void refresh() override {
    const auto [board, zone] = BracketPage.read(args);
    view->tree->cup->sprite = findZone(zone).cup();
    view->tree->initView(board);
  }
};
SCREEN(BracketPage, BracketCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaOutPage.prefab");

LABELS({"ArenaOutPage", "knockout"}, {"ArenaOutPage/name", "#"}, {"firstScore", "#"}, {"secondScore", "+ #"});

ICON_LABELS({"ArenaOutPage/win", "on penalties"}, {"through", "(through)"}, {"round4/through", "(champion)"},
            {"firstH", "(first leg at home)"}, {"firstA", ""}, {"secondH", ""}, {"secondA", ""});

}  // namespace
}  // namespace club::arena
