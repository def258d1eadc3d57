#include "match/commentary/VoicePacks.h"

#include "core/Lang.h"
#include "core/Scope.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/Audio.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/StoreKeys.h"
#include "tessel/Update.h"
#include "tessel/VmButton.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::stored {
inline constexpr StoreKey CommentResList{"commentResList", Persistence::File};  // downloaded commentary packs
}  // namespace club::stored

namespace club::commentary {
namespace {

constexpr const char* builtIn = "default";

struct Pack {
  const char *key, *icon, *title;
  const char* sample;
};
constexpr Pack packs[] = {
    {builtIn, "Assets/MorvaneRes/Game/UI/Scene/CommentSetting/Images/DefaultIcon.png", "默认语音包",
     "Assets/MorvaneRes/Game/Audio/Commentary/Lzandrel_p.mp3"},
    {"commentTarquell", "Assets/MorvaneRes/Game/UI/Scene/CommentSetting/Images/GirlTQL.png", "妹子语音包",
     "Assets/MorvaneRes/Game/Audio/commentTarquell/TQLTest.mp3"},
};

}  // namespace

namespace CommentResManager {

std::string getCurrentVoicePack() {
  const Value pack = stored::SelectedVoicePack.get();
  return pack.isAbsent() ? builtIn : pack.text();
}

void setCurrentVoicePack(const std::string& pack) {
  if (pack == getCurrentVoicePack()) return;
  stored::SelectedVoicePack.set(pack);
  send(CommentResManager_SetCurrentUseCommentIndex, pack);
}

Value getDownloadedVoicePacks() {
  const Value list = stored::CommentResList.get();
  return list.isAbsent() ? Value::list() : list;
}

StatusType getVoicePackStatus(const std::string& pack) {
  if (pack == getCurrentVoicePack()) return StatusType::IN_USE;
  const bool isDownloaded = pack == builtIn || getDownloadedVoicePacks().hasElement(pack);
  return isDownloaded ? StatusType::LOCAL : StatusType::NONE;
}

}  // namespace CommentResManager

using namespace CommentResManager;

namespace {

std::string packageOf(const std::string& pack) { return "res" + pack; }

class CommentItemView : public View {
 public:
  Ui<Image> icon{this, "icon"};
  Ui<Text> title{this, "title"};
  Ui<Node> availableTips{this, "availableTips"}, inUseLabel{this, "inUseLabel"};
  Ui<VmButton> btnDownload{this, "btnDownload"}, btnUse{this, "btnUse"};
  Ui<Image> progressBar{this, "progressBar"};
  Ui<Text> progressText{progressBar, "progressText"};

  void initView(const Pack& pack) {
    pack_ = pack.key;
    icon->sprite = resources().loadRes(pack.icon);
    title->set(trans(pack.title));
    refresh();
  }

  void start() override {
    btnUse->onClick([this] { setCurrentVoicePack(pack_); });
    btnDownload->onClick([this] { run(download()); });
    listeners_.on(CommentResManager_SetCurrentUseCommentIndex, [this] { refresh(); });
  }

 private:
  std::string pack_;
  Scope listeners_{this};

  void refresh() {
    const StatusType status = getVoicePackStatus(pack_);
    btnDownload->show(status == StatusType::NONE);
    btnUse->show(status == StatusType::LOCAL);
    inUseLabel->show(status == StatusType::IN_USE);
    availableTips->show(status != StatusType::NONE);
    progressBar->hide();
  }

  Task<> download() {
    if (getVoicePackStatus(pack_) != StatusType::NONE) {
      showBox({.content = "已经存在此语音包！",
               .button1Text = "continue",
               .onButton1Clicked = [this] { refresh(); },
               .hideCloseIcon = true});
      co_return;
    }
    const bool isNew = co_await modules()
                           .make<Updater>("tessel/update")
                           ->fetchPackage(packageOf(pack_), [this](std::string kind, Value value) {
                             return showStep(std::move(kind), std::move(value));
                           });
    co_await waitForNextEndOfFrame();
    if (isNew) {
      const Value list = getDownloadedVoicePacks();
      list.push(pack_);
      stored::CommentResList.set(list);
    } else {
      showToast("下载失败！");
    }
    refresh();
  }

  Task<> showStep(std::string kind, Value value) {
    if (kind == "cnt" && !value["quiet"].isTruthy()) {
      const Deferred<bool> agreed;
      showBox({.title = "开始下载",
               .content = downloadNotice(value["bytes"].num()),
               .button1Text = "continue",
               .onButton1Clicked = [agreed] { agreed.give(true); },
               .hideCloseIcon = true});
      co_await agreed;
    } else if (kind == "key") {
      btnDownload->hide();
      progressBar->show();
    } else if (kind == "percent") {
      progressText->set(percentText(value.num()));
      progressBar->fill = value.num();
    } else if (kind == "unzip" || kind == "unzipprog") {
      progressText->set(trans("解压中..."));
    } else if (kind == "error") {
      progressText->set(trans("下载失败！"));
    }
  }
};
REGISTER_VIEW(CommentItemView, "ui/scene/commentSetting/CommentItemView",
              "Assets/MorvaneRes/Game/UI/Scene/CommentSetting/CommentItem.prefab");

std::vector<Pack> packsOnOffer() {
  const auto updater = modules().make<Updater>("tessel/update");
  std::vector<Pack> all(std::begin(packs), std::end(packs));
  std::erase_if(all, [&](const Pack& pack) {
    return getVoicePackStatus(pack.key) == StatusType::NONE && !updater->canFetchPackage(packageOf(pack.key));
  });
  return all;
}

class CommentSettingView : public DialogView {
 public:
  Ui<VmButton> closeBtn{this, "close"};
  Ui<Node> scorllContent{this, "scorllContent"};

  void start() override {
    refill<CommentItemView>(*scorllContent, packsOnOffer());
    closeBtn->onClick([this] {
      for (const Pack& pack : packs)
        if (pack.key == getCurrentVoicePack()) audio().getPlayer("commentTest")->playAudio(pack.sample);
      close();
    });
  }
};
REGISTER_VIEW(CommentSettingView, "ui/scene/commentSetting/CommentSettingView",
              "Assets/MorvaneRes/Game/UI/Scene/CommentSetting/CommentSetting.prefab");

Task<> showVoicePacks() {
  dialogs().showDialog<CommentSettingView>({.closesOnOutsideTouch = false});
  co_return;
}
ROUTE(VoicePacks, showVoicePacks);

LABELS({"CommentSetting", "voices"}, {"CommentSetting/progressText", ""});

ICON_LABELS({"inUseLabel", "(active)"}, {"availableTips", ""});

}  // namespace

}  // namespace club::commentary
