#include "tessel/Dialogs.h"

#include <algorithm>

#include "core/Device.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "tessel/SceneStack.h"
#include "tessel/dialog/Boxes.h"

namespace club {
namespace {

struct DialogLayer {
  const char* camera;
  int renderLayer;
};
constexpr DialogLayer inFront{"DialogCamera", 19}, behind{"UICamera", 5};

void setLayer(DialogFrame& frame, const DialogLayer& layer) {
  frame.canvas->camera = layer.camera;
  frame.renderLayer = layer.renderLayer;
}

std::vector<DialogFrame*> cameraDialogs() {
  std::vector<DialogFrame*> open;
  for (const auto& object : stage().root().children())
    if (auto* frame = dynamic_cast<DialogFrame*>(object.get());
        frame && !frame->isBeingDestroyed() && frame->canvas->mode == Canvas::Mode::Camera)
      open.push_back(frame);
  std::ranges::sort(open, std::greater(), &DialogFrame::order);
  return open;
}

}  // namespace

Dialogs& dialogs() { return service<Dialogs>(); }

std::shared_ptr<DialogFrame> Dialogs::showDialog(const std::string& path, const DialogOptions& options) {
  const auto frame = make<DialogFrame>(options.mode, options.overlaySortingOrder);
  frame->objectName = "Dialog";
  frame->closesOnOutsideTouch = options.closesOnOutsideTouch;
  frame->withShadow = options.withShadow;
  frame->letsTouchesThrough = options.letsTouchesThrough;
  frame->isWaitDialog = options.isWaitDialog;
  frame->ImgShadow->show(options.withShadow && (options.mode == DialogMode::Overlay || !canBlurScreen()));
  stage().root().add(frame);
  frame->content = resources().addChild(*frame, path);
  if (!frame->content) {
    echoError("a dialog can't be made from \"" + path + '"');
    frame->closeDialog();
  }
  if (const auto view = std::dynamic_pointer_cast<DialogView>(frame->content)) view->onOpened(frame);
  updateBlur();
  frame->pauseTouches();
  return frame;
}

void Dialogs::showDebugInfo(const Value& value) {
  const DialogOptions options{.mode = DialogMode::Overlay, .closesOnOutsideTouch = false};
  if (const auto dialog = showDialog<DebugDialog>(options)) dialog->text->set(dumpq(value));
}

std::shared_ptr<DialogFrame> Dialogs::topDialog() const {
  std::shared_ptr<DialogFrame> highest;
  for (const auto& object : stage().root().children())
    if (const auto frame = std::dynamic_pointer_cast<DialogFrame>(object);
        frame && frame->isVisible() && !frame->isBeingDestroyed() && !frame->letsTouchesThrough &&
        (!highest || frame->canvas->drawingOrder() >= highest->canvas->drawingOrder()))
      highest = frame;
  return highest;
}

void Dialogs::closeScreenDialogs() {
  for (const auto& object : std::vector(stage().root().children()))
    if (const auto frame = std::dynamic_pointer_cast<DialogFrame>(object);
        frame && !frame->isWaitDialog && !frame->letsTouchesThrough &&
        frame->lifetime == Lifetime::UntilSceneChange)
      frame->closeDialog();
}

int Dialogs::getCurrentDialogOrder() const {
  int highest = 0;
  for (const auto& object : stage().root().children())
    if (const auto* frame = dynamic_cast<const DialogFrame*>(object.get()))
      highest = std::max(highest, frame->automaticOrder);
  return highest;
}

// ---- Blur ----

bool Dialogs::canBlurScreen() const { return device().performanceLevel != PerformanceLevel::Low; }

// Dialogs without a shadow don't blur what is below them.
void Dialogs::updateBlur() {
  const auto open = cameraDialogs();
  const auto shadow = std::ranges::find_if(open, &DialogFrame::withShadow);
  const bool hasShadow = shadow != open.end();
  for (auto frame = open.begin(); frame != open.end(); ++frame)
    setLayer(**frame, hasShadow && frame <= shadow ? inFront : behind);
  isScreenBlurred_ = hasShadow && canBlurScreen();
}

}  // namespace club
