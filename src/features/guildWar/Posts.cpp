#include "features/guildWar/Posts.h"

#include "host/Words.h"

namespace club::guildWar {
namespace {

constexpr double betweenTurns = 0.05;  // seconds

Value guardOf(const Value& guards, size_t place) { return guards[std::to_string(place + 1)]; }

}  // namespace

void PostView::initView(const Value& guard, bool isFighting) {
  const int seizures = guard["seizeCnt"].toint();
  guarded->show(guard.has("name"));
  name->say(guard["name"]);
  level->set("Lv" + guard["lvl"].text());
  crest->initView(guard["logo"]);
  captureMark->show(isFighting && isCaptured(guard));
  seized->show(isFighting && seizures < seizuresToCapture);
  seized->set(std::to_string(seizures) + "/" + std::to_string(seizuresToCapture));
}

PostsView::PostsView() {
  for (size_t place = 0; place < posts_.size(); ++place)
    posts_[place]->onClick([this, place] { chosen(static_cast<int>(place) + 1); });
}

void PostsView::initView(const Value& guards, bool isFighting) {
  turning_.stop();
  for (size_t place = 0; place < posts_.size(); ++place) {
    posts_[place]->initView(guardOf(guards, place), isFighting);
    posts_[place]->animator->show(!isFighting);
    if (!isFighting) posts_[place]->animator->play("GuardPosLogoGlow");
  }
  if (isFighting) turning_ = run(turn(guards));
}

Task<> PostsView::turn(Value guards) {
  std::vector<Answer<bool>> turned;
  for (const auto& post : posts_) {
    co_await seconds(betweenTurns);
    post->animator->show();
    turned.push_back(post->animator->play("GuardPosItem"));
  }
  for (size_t place = 0; place < posts_.size(); ++place) {
    co_await turned[place];
    if (!isCaptured(guardOf(guards, place))) posts_[place]->animator->play("GuardPosLogoGlow");
  }
  for (size_t place = 0; place < posts_.size(); ++place)
    if (isCaptured(guardOf(guards, place))) posts_[place]->animator->play("GuardPosItemCapture");
}

SIGNS({"captureMark", "(captured)"});

}  // namespace club::guildWar
