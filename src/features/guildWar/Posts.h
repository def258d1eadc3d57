// The thirteen posts of a guild, each with who guards it and how often it was seized. In a war they turn over
// one after the other; then those that were captured are marked.
#pragma once

#include "features/guildWar/GuildWar.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"
#include "tessel/control/addPart.h"

namespace club::guildWar {

struct PostView : VmButton {
  Ui<Animator> animator{
      this, "animator",
      Clips{{"GuardPosItem", 0.5}, {"GuardPosLogoGlow", 1, {}, {}, true}, {"GuardPosItemCapture", 0.5}}};
  Ui<Node> guarded{animator, "guarded"}, captureMark{animator, "captureMark"};
  Ui<CrestView> crest{guarded, "crest"};
  Ui<Text> name{guarded, "name"}, level{guarded, "level"}, seized{animator, "seized"};

  void initView(const Value& guard, bool isFighting);  // an entry of `guards`, absent where nobody is
};

class PostsView : public View {
 public:
  PostsView();
  Callback<int> chosen;  // its number, from 1

  void initView(const Value& guards, bool isFighting);

 private:
  Parts<PostView> posts_ = addParts<PostView>(*this, "post", posts);
  TaskHandle turning_;

  Task<> turn(Value guards);
};

inline bool isCaptured(const Value& guard) { return guard["seizeCnt"].num() >= seizuresToCapture; }

}  // namespace club::guildWar
