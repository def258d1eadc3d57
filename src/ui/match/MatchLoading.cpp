// Between the screen that starts a match and the match itself.
#include "tessel/SceneStack.h"
#include "tessel/View.h"

namespace club::match {
namespace {

constexpr double shownFor = 3;  // s

class MatchLoading : public View {
  void start() override {
    res().clearSceneCache();  // the match needs the memory
    run(goOn());
  }
  Task<> goOn() {
    co_await seconds(shownFor);
    co_await res().changeSceneAsync("ui/controllers/match/MatchCtrl");
  }
};
REGISTER_VIEW(MatchLoading, "ui/scene/match/loading/MatchLoading",
              "Assets/MorvaneRes/Game/UI/Match/Loading/MatchLoading.tessel");

}  // namespace
}  // namespace club::match
