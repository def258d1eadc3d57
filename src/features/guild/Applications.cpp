// Managers who would like to join the guild. Officers accept or reject them.
#include "core/Format.h"
#include "features/guild/Guild.h"
#include "features/guild/MemberLine.h"
#include "features/guild/Pages.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

struct ApplicationRow : MemberLine {
  Ui<Text> time{this, "time"};
  Ui<TerminalOnlyText> asked{this, "asked"};
  Ui<Node> answer{this, "answer"};
  Ui<VmButton> btnAccept{answer, "btnComfirm"}, btnRefuse{answer, "btnCancel"};

  void initView(const Value& applicant) {
    MemberLine::initView(applicant);
    const double secondsAgo = applicant["reqLastTime"].num();
    const Duration elapsed = toDuration(secondsAgo);
    time->set(format("%02.0f:%02.0f", elapsed.hour, elapsed.minute));  // intended: without the days
    asked->set(formatLoginTime(secondsAgo));
  }
};

struct ApplicationsView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  Ui<ListView<ApplicationRow>> applicants{this, "applicants",
                                          ListLayout{.view = {700, 400}, .cell = {700, 90}}};
};

struct ApplicationsCtrl : CtrlOf<ApplicationsView> {
  void init() override {
    view->applicants->fill = [this](ApplicationRow& row, const Value& applicant) {
      row.btnAccept->onClick([this, applicant] { run(decide(applicant["_id"], true)); });
      row.btnRefuse->onClick([this, applicant] { run(decide(applicant["_id"], false)); });
    };
  }
  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Reply applicants = co_await getRequestList();
    if (applicants.success) view->applicants->refresh(applicants.val);
  }

  Task<> decide(Value pid, bool isAccepted) {
    const Reply reply = co_await (isAccepted ? guildAccept(pid) : guildRefuse(pid));
    if (!isDone(reply)) co_return;
    std::vector<Value> remaining = view->applicants->items();
    std::erase_if(remaining, [&](const Value& applicant) { return applicant["_id"] == pid; });
    view->applicants->replace(std::move(remaining));
  }
};
SCREEN(Applications, ApplicationsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildRequest.prefab");

LABELS({"answer/btnCancel", "reject"}, {"answer/btnComfirm", "accept"}, {"GuildRequest", "applications"},
       {"GuildRequest/time", hiddenLabel}, {"applicants", "requests"}, {"GuildRequest/asked", "applied #"});

}  // namespace
}  // namespace club::guild
