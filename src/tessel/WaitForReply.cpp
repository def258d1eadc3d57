// The dialog that shows "Loading" while the player waits for a reply.
#include "host/Labels.h"
#include "tessel/Dialogs.h"
#include "tessel/View.h"

namespace club {
namespace {

constexpr const char* prefab = "Assets/MorvaneRes/Game/UI/Common/Template/Loading/WaitForPost.prefab";
constexpr const char* texts[] = {"Loading", "Loading .", "Loading . .", "Loading . . ."};
constexpr double hiddenTime = 0.2, stepTime = 1;  // in seconds

struct WaitForReplyView : View {
  Ui<Text> txt{this, "txt"};

  void start() override { run(write()); }

  Task<> write() {
    txt->alpha = 0;
    txt->set(texts[0]);
    co_await seconds(hiddenTime, Clock::Real);
    txt->alpha = 1;
    for (size_t index = 1;; ++index) {
      co_await seconds(stepTime, Clock::Real);
      txt->set(texts[index % std::size(texts)]);
    }
  }
};
REGISTER_VIEW(WaitForReplyView, "", prefab);

// Hides the text, so that the terminal keeps the previous page for a moment.
LABELS({"WaitForPost", "please wait"}, {"WaitForPost/txt", hiddenLabel});

}  // namespace

std::shared_ptr<DialogFrame> Dialogs::showWaitDialog() {
  const auto frame = showDialog(prefab, {.mode = DialogMode::Overlay,
                                         .closesOnOutsideTouch = false,
                                         .withShadow = false,
                                         .isWaitDialog = true});
  resources().keepAcrossScenes(*frame);
  return frame;
}

}  // namespace club
