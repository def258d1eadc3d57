// A *please wait* dialog during a match, and a view for tips
#pragma once

#include "tessel/View.h"

namespace club::native {
inline constexpr const char* MatchUIDataBridge_OnHideMatchTips = "MatchUIDataBridge_OnHideMatchTips";
inline constexpr const char* MatchUIDataBridge_OnShowMatchTips = "MatchUIDataBridge_OnShowMatchTips";
}  // namespace club::native

namespace club::match {

// The text is drawn in three layers, so that it is readable on any background
struct MatchTipsView : View {
  Ui<Text> blackTipText{this, "blackTipText"}, grayTipText{this, "grayTipText"},
      whiteTipText{this, "whiteTipText"};

  void initView(const std::string& tip) {
    for (const auto& layer : {&*blackTipText, &*grayTipText, &*whiteTipText}) layer->set(tip);
  }
};

}  // namespace club::match
