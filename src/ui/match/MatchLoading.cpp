// Between the screen that starts a match and the match itself.
#include "tessel/SceneStack.h"
#include "tessel/View.h"

namespace club::match {
namespace {

constexpr double shownFor = 3;  // s

class MatchLoading : public View {
  void start() override {
    scenes().clearSceneCache();  // the match needs the memory
    run(goOn());
  }
  Task<> goOn() {
    co_await seconds(shownFor);
    co_await scenes().change("ui/controllers/match/MatchCtrl", {}, When::OverFrames);
  }
};
REGISTER_VIEW(MatchLoading, "ui/scene/match/loading/MatchLoading",
              "Assets/MorvaneRes/Game/UI/Match/Loading/MatchLoading.tessel");

}  // namespace
}  // namespace club::match
