// The thirteen posts on a war map, each with its guard
#pragma once

#include "features/guildWar/GuildWar.h"
#include "game/club/CrestView.h"
#include "rules/GameRules.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/addPart.h"

namespace club::guildWar {

struct GuardView : View {
  Ui<CrestView> crest{this, "crest"};
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  void initView(const Guard& guard, const char* levelMark = "Lv");
};

struct PostView : VmButton {
  Ui<Animator> animator{this, "animator",
                        Clips{{"GuardPosItem", 0.5},
                              {.name = "GuardPosLogoGlow", .length = 1, .loops = true},
                              {"GuardPosItemCapture", 0.5}}};
  Ui<GuardView> guarded{animator, "guarded"};
  Ui<Node> unguarded{animator, "unguarded"};
  Ui<Node> captureMark{animator, "captureMark"};
  Ui<Text> seized{animator, "seized"};

  void initView(const Guard& guard, bool isFighting);
};

class PostsView : public View {
 public:
  PostsView();
  Callback<int> onSelect;

  void initView(const Value& guards, bool isFighting);

 private:
  Parts<PostView> posts = addParts<PostView>(*this, "post", guardPostCount);
  TaskHandle revealAnimation_;

  Task<> revealPosts(Value guards);
};

}  // namespace club::guildWar
