// Notices about substitutions and new tactics
#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {
namespace {

using namespace playback;

struct DeployedPanel final : MatchPanel {
  using MatchPanel::MatchPanel;
  Ui<Animator> animator{this, "animator", slides(0.4)};

  void onDeployed() override {
    constexpr double showTime = 3;  // in seconds
    showBriefly(*animator, showTime);
  }
};

PANEL(DeployedPanel, "deployedPanel", Layer::Notice);

struct SubstitutePanel final : MatchPanel {
  using MatchPanel::MatchPanel;
  Ui<Node> plate{this, "plate"};
  Ui<Text> athlete{plate, "athlete"};
  Ui<Node> arrowDown{plate, "arrowDown"}, arrowUp{plate, "arrowUp"};

  void onSubstitute(const std::vector<AthleteId>& on, const std::vector<AthleteId>& off) override {
    flipTask_ = run(flip(on, off));
  }

 private:
  TaskHandle flipTask_;

  Task<> flip(std::vector<AthleteId> on, std::vector<AthleteId> off) {
    show();
    for (size_t i = 0; i < on.size() && i < off.size(); ++i) {
      co_await present(off[i], false);
      co_await present(on[i], true);
    }
    hide();
  }

  Task<> present(AthleteId id, bool isComingOn) {
    constexpr double flipTime = 0.3, showTime = 1;  // in seconds
    const Value record = match.info->athlete(id);
    athlete->set(record["number"].text() + "  " + record["name"].text());
    arrowUp->show(isComingOn);
    arrowDown->show(!isComingOn);
    plate->scale.x = 0;
    co_await tween(*plate, flipTime).to(plate->scale.x, 1);
    co_await seconds(showTime);
    co_await tween(*plate, flipTime).to(plate->scale.x, 0);
  }
};

PANEL(SubstitutePanel, "substitutePanel", Layer::Notice);

LABELS({"substitutePanel", "substitution"});

ICON_LABELS({"substitutePanel/arrowDown", "off"}, {"substitutePanel/arrowUp", "on"},
            {"deployedPanel", "The changes are active."});

}  // namespace
}  // namespace club::match
