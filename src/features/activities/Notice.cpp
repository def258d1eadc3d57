// The page of activities that only tell something, and of those that this client doesn't know.
#include "features/activities/Page.h"

namespace club::activities {
namespace {

struct NoticeCtrl : PageOf<PageView> {
  void refresh() override { showPeriod(); }
};
SCREEN(pages::Notice, NoticeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/NoticeBoard.prefab");

}  // namespace
}  // namespace club::activities
