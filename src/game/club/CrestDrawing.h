// Draws a crest in layers, with animations. Most screens use `CrestView` instead.
#pragma once

#include "tessel/View.h"

namespace club {

class CrestDrawing : public View {
 public:
  void initView(const Value& crest, bool withBase = false);

  void playAppearAnimation() { play("TeamLogoAnimation"); }
  void playAppearAnimationWithImageOnly() { play("TeamLogoImageOnlyAnimation"); }
  void playDisappearAnimation() { play("TeamLogoLeaveAnimation"); }

 private:
  Ui<Node> base{this, "base"}, shadow{this, "shadow"};
  // A crest that is a single picture. `image1` is its copy on the base.
  Ui<Image> image{this, "image"}, image1{this, "image1"};
  Ui<Image> maskImage{this, "maskImage"};
  Ui<Image> board{this, "board"}, border{this, "border"}, icon{this, "icon"}, ribbon{this, "ribbon"};
  Ui<Animator> animator{
      this, "animator",
      Clips{
          {"TeamLogoAnimation", 0.5}, {"TeamLogoImageOnlyAnimation", 0.5}, {"TeamLogoLeaveAnimation", 0.5}}};

  void play(const char* state);
};

}  // namespace club
