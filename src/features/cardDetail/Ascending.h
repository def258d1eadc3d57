// Base controller for pages about a card's rebirth (`ascend` in the code). The page's view has the functions
// `showCard`, `showMaterial` and `celebrate`, and the buttons `btnChoose` and `btnAscend`.
#pragma once

#include "core/Lang.h"
#include "features/cardDetail/Parts.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"

namespace club::cardDetail {

inline constexpr int maxAscensions = 5;

inline constexpr Endpoint cardAscend{"card/ascend", "pcid", "targetPcid"};

template <class V>
class AscendingCtrl : public CtrlOf<V> {
 public:
  void init() override {
    this->view->btnChoose->onClick([this] { go(Material, card_.getPcid(), materialPcid_); });
    this->view->btnAscend->onClick([this] {
      UISoundManager::play("Player/encourageSound", 1);
      if (!materialPcid_.isAbsent()) this->run(ascend());
    });
  }
  void refresh() override {
    const auto [id, squad] = AscendPage.read(this->args);
    card_ = findCard(id, squad);
    materialPcid_ = {};
    if (!card_.exists()) return;
    this->view->showCard(card_);
    this->view->showMaterial(nullptr);
  }
  void onEnterScene() override {
    this->whileShown.on(MaterialChosen, [this](const Value& pcid) {
      const CardModel copy = CardModel::owned(pcid);
      if (!copy.exists()) return;
      materialPcid_ = pcid;
      this->view->showMaterial(&copy);
    });
  }

 private:
  CardModel card_;
  Value materialPcid_;

  Task<> ascend() {
    const CardModel copy = CardModel::owned(materialPcid_);
    const std::string question = trans("ascend_uses_up", copy.getName(), copy.getLevel());
    if (!co_await askToConfirm("reborn_confirm", question)) co_return;
    // A copy, because the reply changes the record in place
    const CardModel before = CardModel::owned(card_.record.clone());
    const Reply reply = co_await cardAscend(card_.getPcid(), materialPcid_);
    if (reply.success) this->view->celebrate(before, card_);
  }
};

}  // namespace club::cardDetail
