// What an engine that plays the match itself may ask of the display: a notice that the match waits, and a
// tip.
#pragma once

#include "tessel/View.h"

namespace club::native {
inline constexpr const char* MatchUIDataBridge_OnHideMatchTips = "MatchUIDataBridge_OnHideMatchTips";
inline constexpr const char* MatchUIDataBridge_OnShowMatchTips = "MatchUIDataBridge_OnShowMatchTips";
}  // namespace club::native

namespace club::match {

// Three layers of one text, so that it reads on any ground
struct MatchTipsView : View {
  Ui<Text> blackTipText{this, "blackTipText"}, grayTipText{this, "grayTipText"},
      whiteTipText{this, "whiteTipText"};

  void initView(const std::string& tip) {
    for (const auto& layer : {&*blackTipText, &*grayTipText, &*whiteTipText}) layer->set(tip);
  }
};

}  // namespace club::match
